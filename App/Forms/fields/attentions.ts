/** What a factory has to mind: `{ name: 'factory_attention', ...factoryAttention }`. */
export const factoryAttention = {
  label: '工厂注意事项',
  placeholder: '请列出工厂需要注意的事项',
  type: 'tags',
  of: 'factory_attention',
} as const;

/** What a warehouse has to mind. */
export const warehouseAttention = {
  label: '仓库注意事项',
  placeholder: '请列出仓库需要注意的事项',
  type: 'tags',
  of: 'warehouse_attention',
} as const;

import type { PurchaseCardFragment } from '@/Data/generated/graphql';
import { getTextWithPrefix } from '@/Utilities/texts';

type Variant = Pick<
  PurchaseCardFragment['items'][number]['productVariant'],
  'name' | 'variantCode' | 'material'
>;

/** Travels with a purchase from its list through all screens that are opened for it. */
export const fromPurchaseList = 'RawClothReceptionsPurchase';

/** What was bought is called after its variant; from the list on, a material is called after itself. */
export function nameOfGoods({ name, variantCode, material }: Variant, route?: string) {
  if (route === fromPurchaseList && material) return material.name + getTextWithPrefix(material.color);
  return name + (variantCode === name ? '' : getTextWithPrefix(variantCode));
}

/** What the purchases of a kind are called, in the order of the list. */
export const purchaseKinds = [
  { id: 'finished', title: '成品采购' },
  { id: 'intermediary', title: '半成品采购' },
  { id: 'raw', title: '坯布采购' },
  { id: 'material', title: '物料采购' },
] as const;

/** The mill's number of a raw cloth; materials come in lots. */
export const numberLabel = (variantCategory?: string | null) =>
  variantCategory === 'material' ? '批号' : '坯号';

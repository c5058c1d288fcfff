/*
 * Adds the category, the warehouse and the position to the form for opened goods. The queries and
 * props named in composeGpl feed both the defaults and the options. A chosen warehouse carries its
 * whole record along, and the position picker draws its tree from there, so the warehouse has to
 * be chosen first.
 */
import { CascadePickerField } from '@/Components/Sheets/CascadePickerField';
import { fetchProductVariantCategory } from '@/Data/enumQueries';
import type { DetailedWarehousesQuery } from '@/Data/generated/graphql';
import { props } from '@/Data/withData';
import { type Choice, extendForm } from '@/Forms/defineForm';
import { plainOptions } from '@/Forms/queryOptions';
import { enumOptions } from '@/Forms/recordOptions';
import { fetchDetailedWarehouses } from '@/Screens/Warehouse/queries';
import { type OpenedGoods, openedGoods } from '../openedGoods';

export type OpeningStock = OpenedGoods & {
  variantCategory?: Choice;
  warehouseId: Choice;
  /** Zone, shelf and position. */
  stockPosition: string[];
};

type Warehouses = { warehouses?: DetailedWarehousesQuery['warehouses'] };

/**
 * Gives undefined until the warehouses are there. The record goes into data because the position
 * picker reads its children from it.
 */
const warehouseOptions = ({ warehouses }: Warehouses) =>
  warehouses?.map((data): Choice => ({ value: data.id, label: data.name, data }));

/** Stock of one product that was there before: rolls at a position, or a quantity in a warehouse. */
export const openingStockFormDefinition = extendForm(openedGoods)<OpeningStock>()({
  name: '创建库存',
  composeGpl: [fetchDetailedWarehouses, fetchProductVariantCategory, props<{ isFromMenu: boolean }>()],
  defaults: {
    // The first warehouse of the list stands there from the start; an empty list leaves the field
    // empty.
    warehouseId: ({ warehouses }) => warehouseOptions(warehouses)?.[0],
    variantCategory: ({ productVariantCategory }) =>
      enumOptions(productVariantCategory)?.find(({ value }) => value === 'raw'),
  },
  layout: [
    [
      'variantCategory',
      'warehouseId',
      'stockPosition',
      'productVariant',
      'initialQuantity',
      'initialBatchCount',
      'unit',
    ],
  ],
  fields: [
    {
      name: 'variantCategory',
      isSent: false,
      label: '产品类别',
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('productVariantCategory')),
      // Who has come from a report or a list has chosen it there.
      showIf: ({ getProps }) => getProps('isFromMenu'),
      // The product belongs to the category it was picked from, so it would no longer fit after a
      // change.
      onChange: ({ form }) => form.setFieldsValue({ productVariant: undefined }),
    },
    {
      name: 'warehouseId',
      label: '仓库',
      required: true,
      type: 'choice',
      options: ({ getProps }) =>
        plainOptions(getProps('warehouses'), warehouseOptions(getProps('warehouses'))),
    },
    {
      name: 'stockPosition',
      label: '仓位',
      placeholder: '请选择仓位',
      required: true,
      goesWith: ['warehouseId'],
      // Shown just where stock is kept by roll. The rule looks at the third entry alone: a zone
      // and a shelf without a position, two entries, are refused.
      showIf: ({ getProps }) => getProps('byRoll'),
      rules: [{ check: ([, , position]) => !!position, message: '请选择仓位' }],
      // Without a warehouse, or with one that has no children, the picker gets an empty list.
      // Labels are joined by blanks, as in 成品仓A区 A1 A1-1.
      render: ({ input, form }) => (
        <CascadePickerField
          {...input}
          horizontal
          format={(labels) => labels.join(' ')}
          data={form.getFieldValue('warehouseId')?.data?.children ?? []}
        />
      ),
    },
  ],
});

import type { OrderItemFragment } from '@/Data/generated/graphql';
import { labelStyleOption, unitOption } from '@/Forms/recordOptions';
import { unitFor } from '@/Utilities/figure';

/** What there is to change of a line. */
export const lineToEdit = (item: OrderItemFragment) => ({
  id: item.id,
  quantity: item.quantity,
  quantityUnit: unitOption(item.quantityUnitLabel),
  /** The texts of its units. */
  unit: unitFor(item, 'quantity'),
  price: item.price,
  priceUnit: unitFor(item, 'price'),
  batchCount: item.batchCount,
  shippedQuantity: item.shippedQuantity,
  labelStyle: item.labelStyles.map(labelStyleOption),
  attrs: item.customValues,
});

export type LineToEdit = ReturnType<typeof lineToEdit>;

import type { OrderItemFragment } from '@/Data/generated/graphql';
import { labelStyleOption, unitOption } from '@/Forms/recordOptions';
import { typeToLabel } from '@/Utilities/labels';

/** What there is to change of a line. */
export const lineToEdit = (item: OrderItemFragment) => ({
  id: item.id,
  quantity: item.quantity,
  quantityUnit: unitOption(item.quantityUnitLabel),
  /** The texts of its units. */
  unit: typeToLabel(item.quantityUnitLabel),
  price: item.price,
  priceUnit: typeToLabel(item.priceUnitLabel),
  batchCount: item.batchCount,
  shippedQuantity: item.shippedQuantity,
  labelStyle: item.labelStyles.map(labelStyleOption),
  attrs: item.customValues,
});

export type LineToEdit = ReturnType<typeof lineToEdit>;

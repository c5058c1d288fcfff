import type { LooseStock } from '@/Components/Inputs/LooseStockModal';
import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';
import { useData } from '@/Data/withData';
import type { Take } from '../takes';

/** How much a line wants, and has by now. */
const fetchWantedOfLine = query({
  property: 'wantedOfLine',
  document: graphql(`
    query wantedOfLine($id: ID!, $sold: Boolean!, $sent: Boolean!, $returned: Boolean!) {
      sold: shipmentItem(id: $id) @include(if: $sold) { id quantity batchQuantity quantityUnitLabel { ...label } }
      sent: rawClothsShipmentItem(id: $id) @include(if: $sent) {
        id quantity batchQuantity quantityUnitLabel { ...label }
      }
      returned: purchaseRefundItem(id: $id) @include(if: $returned) {
        id quantity batchQuantity quantityUnitLabel { ...label }
      }
    }
  `),
  start: 'onDemand',
});

type LineType = 'ShipmentItem' | 'RawClothsShipmentItem' | 'PurchaseRefundItem';

/** What goods that are kept without rolls fill of a line, for `useSubmit`: two keepers may take them for the same one. */
export function useTakenWithoutRolls(type: LineType, id: string) {
  const { wantedOfLine } = useData([fetchWantedOfLine], {});
  return async ({ quantity }: LooseStock): Promise<Take[]> => {
    const { sold, sent, returned } = await wantedOfLine.ask({
      id,
      sold: type === 'ShipmentItem',
      sent: type === 'RawClothsShipmentItem',
      returned: type === 'PurchaseRefundItem',
    });
    const line = sold ?? sent ?? returned;
    if (!line || !quantity) return [];
    const { quantity: whole, batchQuantity, quantityUnitLabel: unit } = line;
    // No roll is cut for it: the last ones of several vats bring a little more.
    const more = whole / 10;
    return [{ id, name: '待出仓数量', left: whole - (batchQuantity ?? 0), by: quantity, unit, more }];
  };
}

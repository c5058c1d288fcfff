import type { LooseStock } from '@/Components/Inputs/LooseStockModal';
import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';
import { useData } from '@/Data/withData';
import { roughly, type Take } from '../takes';

// How much a line wants, and has by now. Some can only be read with their document.

const fetchSoldLine = query({
  property: 'soldLine',
  document: graphql(`
    query soldLine($id: ID!) {
      shipmentItem(id: $id) { id quantity batchQuantity quantityUnitLabel { ...label } }
    }
  `),
  start: 'onDemand',
});

const fetchSentLines = query({
  property: 'sentLines',
  document: graphql(`
    query sentLines($id: ID!) {
      rawClothsShipment(id: $id) {
        id
        items { id quantity batchQuantity quantityUnitLabel { ...label } }
      }
    }
  `),
  start: 'onDemand',
});

const fetchReturnedLines = query({
  property: 'returnedLines',
  document: graphql(`
    query returnedLines($id: ID!) {
      purchaseRefund(id: $id) {
        id
        items { id quantity batchQuantity quantityUnitLabel { ...label } }
      }
    }
  `),
  start: 'onDemand',
});

type LineType = 'ShipmentItem' | 'RawClothsShipmentItem' | 'PurchaseRefundItem';

/** What goods that are kept without rolls fill of a line, for `useSubmit`: two keepers may take them for the same one. */
export function useTakenWithoutRolls(type: LineType, id: string, documentId = '') {
  const data = useData([fetchSoldLine, fetchSentLines, fetchReturnedLines], {});

  async function lineNow() {
    if (type === 'ShipmentItem') return (await data.soldLine.ask({ id })).shipmentItem;
    const document =
      type === 'RawClothsShipmentItem'
        ? (await data.sentLines.ask({ id: documentId })).rawClothsShipment
        : (await data.returnedLines.ask({ id: documentId })).purchaseRefund;
    return document?.items.find((item) => item.id === id);
  }

  return async ({ quantity }: LooseStock): Promise<Take[]> => {
    const line = await lineNow();
    // Of goods that are asked for by their rolls alone, nobody has said how much that is.
    if (!line?.quantity || !quantity) return [];
    const { quantity: whole, batchQuantity, quantityUnitLabel: unit } = line;
    const left = whole - (batchQuantity ?? 0);
    return [{ id, name: '待出仓数量', left, by: quantity, unit, more: roughly(whole) }];
  };
}

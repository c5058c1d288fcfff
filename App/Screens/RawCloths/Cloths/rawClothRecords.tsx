/*
 * Turns single records of a raw cloth into cards: purchases, receptions, shipments to factories,
 * usages and stock held at factories. Each function takes one row and returns a RecordCard that
 * leads to the page behind it, so it can serve as the draw function of a list. Purchases and
 * receptions come from paged queries of their own, the other three from lists inside the raw
 * cloth's variant.
 */
import { RecordCard } from '@/Components/Display/RecordCard';
import type {
  RawClothProductQuery,
  RawClothsReceptionPurchaseItemsQuery,
  ReceptionItemsByProductVariantQuery,
} from '@/Data/generated/graphql';
import { usedOf } from '@/Forms/stockLine/stockTexts';
import { openReception } from '@/Screens/IncomingStorage/openReception';
import { navigate } from '@/Store/navigation';
import { formatTime } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';

// A raw cloth as it went through the company: a card for each record of each kind.

type Variant = NonNullable<RawClothProductQuery['productVariant']>;
/**
 * The row types are picked out of the generated queries, so a card that reads a field its query
 * does not select fails to compile.
 */
type Purchased = RawClothsReceptionPurchaseItemsQuery['rawClothsReceptionItems']['nodes'][number];
type Received = ReceptionItemsByProductVariantQuery['receptionItems']['nodes'][number];

/**
 * The foot shared by the cards. It accepts anything with a creation time, be it a reception, a
 * shipment or a usage, and leaves out a creator that is null.
 */
const madeBy = ({ creator, createdAt }: { creator?: { name: string } | null; createdAt: string }) =>
  [creator?.name, formatTime(createdAt)].filter(Boolean).join('  ·  ');

/**
 * `||` and not `??`, so an empty number also reads 暂无. Without a factoryNumber the entry in `rows`
 * is falsy instead of a pair.
 */
export const drawPurchased = (item: Purchased) => (
  <RecordCard
    record={item}
    title={item.reception.shipperName}
    badges={[[typeToLabel(item.reception.shipperTypeLabel)]]}
    rows={[
      ['坯号', item.rawNum || '暂无'],
      item.factoryNumber && ['纺织厂编号', item.factoryNumber],
      ['采购数量', figure(item, 'quantity')],
    ]}
    foot={madeBy(item.reception)}
    onPress={() => navigate('RawClothReceptionPurchaseDetail', { data: { id: item.reception.id } })}
  />
);

export function drawReceived(item: Received) {
  // The reception supplies the warehouse, the supplier and the foot. It is handed to openReception
  // whole, where the other cards pass on just an id.
  const { reception } = item;
  return (
    <RecordCard
      record={item}
      title={reception.warehouse?.name}
      rows={[
        [
          ['坯号', item.dyeVatNumber || '暂无'],
          ['供应商', reception.supplier?.name],
        ],
        ['实发数量', `${item.expectedBatchCount} 匹 ${figure(item, 'expectedQuantity')}`],
        ['签收数量', `${item.receivedBatchCount} 匹 ${figure(item, 'receivedQuantity')}`],
      ]}
      foot={madeBy(reception)}
      onPress={() => openReception(reception)}
    />
  );
}

/**
 * The quantity shown is batchQuantity if it is set and not zero, otherwise receivedQuantity.
 * figure gets the name of the field, not its value, so the choice is made between names.
 */
export const drawSent = (item: Variant['rawClothsShipmentItems'][number]) => (
  <RecordCard
    record={item}
    title={item.shipment.factory?.name}
    rows={[
      [
        ['坯号', item.rawNum || '暂无'],
        ['发货仓库', item.shipment.warehouse?.name],
      ],
      item.factoryNumber && ['纺织厂编号', item.factoryNumber],
      ['实发数量', figure(item, item.batchQuantity ? 'batchQuantity' : 'receivedQuantity')],
    ]}
    foot={madeBy(item.shipment)}
    onPress={() => navigate('RawClothShipmentDetail', { data: { id: item.shipment.id } })}
  />
);

/**
 * A usage without a production has neither title nor press handler, since there is no page to
 * open. The `!` is needed because TypeScript does not carry the check on usage.production into the
 * arrow function. The amount is read from what usedOf returns, not from the usage directly.
 */
export const drawUsed = (usage: Variant['rawClothsUsages'][number]) => (
  <RecordCard
    record={usage}
    title={usage.production?.sn}
    rows={[
      [
        ['坯号', usage.rawClothsStock?.rawNum || '暂无'],
        ['投料数量', figure(usedOf(usage), 'quantity')],
      ],
      usage.dyeVatNumber && ['缸号', usage.dyeVatNumber],
    ]}
    foot={madeBy(usage)}
    onPress={
      usage.production
        ? () => navigate('ProductionDetail', { data: { id: usage.production!.id } })
        : undefined
    }
  />
);

/**
 * Has no foot, because the query selects neither creator nor time for a stock. The page is opened
 * with the id of the stock, not that of the variant.
 */
export const drawHeld = (stock: Variant['rawClothsStocks'][number]) => (
  <RecordCard
    record={stock}
    title={stock.factory.name}
    rows={[
      [
        ['坯号', stock.rawNum || '暂无'],
        ['当前剩余', figure(stock, 'quantity')],
      ],
    ]}
    onPress={() => navigate('RawClothInFactory', { data: { id: stock.id } })}
  />
);

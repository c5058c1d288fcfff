import { RecordCard } from '@/Components/Display/RecordCard';
import type {
  RawClothProductQuery,
  RawClothsReceptionPurchaseItemsQuery,
  ReceptionItemsByProductVariantQuery,
} from '@/Data/generated/graphql';
import { openReception } from '@/Screens/IncomingStorage/openReception';
import { navigate } from '@/Store/navigation';
import { formatTime } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';

// A raw cloth as it went through the company: a card for each record of each kind.

type Variant = NonNullable<RawClothProductQuery['productVariant']>;
type Purchased = RawClothsReceptionPurchaseItemsQuery['rawClothsReceptionItems']['nodes'][number];
type Received = ReceptionItemsByProductVariantQuery['receptionItems']['nodes'][number];

const madeBy = ({ creator, createdAt }: { creator?: { name: string } | null; createdAt: string }) =>
  [creator?.name, formatTime(createdAt)].filter(Boolean).join('  ·  ');

export const drawPurchased = (item: Purchased) => (
  <RecordCard
    record={item}
    title={item.reception.shipperName}
    badges={[[typeToLabel(item.reception.shipperTypeLabel)]]}
    rows={[
      ['坯号', item.rawNum || '暂无'],
      item.factoryNumber && ['纺织厂编号', item.factoryNumber],
      ['采购数量', `${item.quantity ?? 0} ${typeToLabel(item.quantityUnitLabel)}`],
    ]}
    foot={madeBy(item.reception)}
    onPress={() => navigate('RawClothReceptionPurchaseDetail', { data: { id: item.reception.id } })}
  />
);

export function drawReceived(item: Received) {
  const { reception } = item;
  const amount = (rolls: number | null, quantity: number | null) =>
    `${rolls ?? 0} 匹 ${quantity ?? 0} ${typeToLabel(item.quantityUnitLabel)}`;
  return (
    <RecordCard
      record={item}
      title={reception.warehouse?.name}
      rows={[
        [
          ['坯号', item.dyeVatNumber || '暂无'],
          ['供应商', reception.supplier?.name],
        ],
        ['实发数量', amount(item.expectedBatchCount, item.expectedQuantity)],
        ['签收数量', amount(item.receivedBatchCount, item.receivedQuantity)],
      ]}
      foot={madeBy(reception)}
      onPress={() => openReception(reception)}
    />
  );
}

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
      [
        '实发数量',
        `${item.batchQuantity || item.receivedQuantity || 0} ${typeToLabel(item.quantityUnitLabel)}`,
      ],
    ]}
    foot={madeBy(item.shipment)}
    onPress={() => navigate('RawClothShipmentDetail', { data: { id: item.shipment.id } })}
  />
);

export const drawUsed = (unit: string) => (usage: Variant['rawClothsUsages'][number]) => (
  <RecordCard
    record={usage}
    title={usage.production?.sn}
    rows={[
      [
        ['坯号', usage.rawClothsStock?.rawNum || '暂无'],
        ['投料数量', `${usage.quantity ?? 0} ${unit}`],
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

export const drawHeld = (unit: string) => (stock: Variant['rawClothsStocks'][number]) => (
  <RecordCard
    record={stock}
    title={stock.factory.name}
    rows={[
      [
        ['坯号', stock.rawNum || '暂无'],
        ['当前剩余', `${stock.quantity ?? 0} ${unit}`],
      ],
    ]}
    onPress={() => navigate('RawClothInFactory', { data: { id: stock.id } })}
  />
);

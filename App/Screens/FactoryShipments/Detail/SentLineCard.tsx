import { GoodsLineCard } from '@/Components/Display/GoodsLineCard';
import type { RawClothsShipmentFragment } from '@/Data/generated/graphql';
import { numberLabel } from '@/Screens/Purchases/boughtGoods';
import { navigate, opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { figure, unitFor } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, getPercentage } from '@/Utilities/numbers';
import { nameOfSent } from '../nameOfSent';

export type SentLine = RawClothsShipmentFragment['items'][number];

type Props = {
  line: SentLine;
  shipmentId: string;
  /** Whether anything is recorded as sent for the shipment: then a line without it has sent nothing. */
  isRecorded: boolean;
  variantCategory?: string | null;
  /** Takes its goods from the warehouse, as long as the shipment is being picked. */
  pick?: (line: SentLine) => void;
  /** The same by labels, where it goes both ways. */
  scan?: (line: SentLine) => void;
  look?: () => void;
};

/** A line of a shipment to a factory: how much of it has left, and what the factory has signed for. */
export function SentLineCard(props: Props) {
  const { line, shipmentId, isRecorded, variantCategory, pick, scan, look } = props;
  const { productVariant: variant, quantity, batchQuantity, status } = line;
  const sent = batchQuantity ?? line.receivedQuantity ?? 0;
  const rolls = (count?: number | null) => !!count && `${count} 匹`;
  const signed = `${line.receiver?.name ?? ''} 签收 ${figure(line, 'receivedQuantity')}, ${line.receivedBatchCount ?? 0} 匹`;

  const sign = opens('RawClothShipmentDetailShipShipmentItem', {
    id: line.id,
    shipmentId,
    unit: unitFor(line, 'quantity'),
    rawNum: line.rawNum,
    batchCount: line.shippedCount,
    factoryNumber: line.factoryNumber,
    quantity: batchQuantity ?? (isRecorded ? 0 : quantity),
    variantCode: variant?.name,
    note: line.note,
  });
  const openGoods = () =>
    navigate('RawClothDetail', { data: { id: variant!.id, rawClothId: variant!.rawCloth?.id } });
  return (
    <GoodsLineCard
      name={nameOfSent(line)}
      badges={[
        [typeToLabel(line.statusLabel), status === 'delivered' ? 'green' : 'blue'],
        status === 'delivered' && [signed.trim(), 'green'],
      ]}
      images={variant?.availableImages ?? []}
      values={{
        [numberLabel(variantCategory)]: line.rawNum,
        纺织厂编号: line.factoryNumber,
        需求匹数: rolls(line.batchCount),
        匹数: rolls(line.shippedCount),
        签收说明: line.note,
        '实发 / 需求数量': `${floatNumberToFixed(sent)} / ${figure(line, 'quantity')}`,
      }}
      percentage={floatNumberToFixed(getPercentage(sent, quantity))}
      large={{
        ...(pick && { 配货: sends('updateRawClothsShipment', () => pick(line)) }),
        ...(scan && { 扫码配货: sends('updateRawClothsShipment', () => scan(line)) }),
        ...(status === 'shipped' && { 完善签收数量: sign }),
      }}
      main="配货"
      then={status === 'shipped' ? '完善签收数量' : undefined}
      onPress={pick && sends('updateRawClothsShipment', () => pick(line))}
      look={look}
      onName={variant ? openGoods : undefined}
    />
  );
}

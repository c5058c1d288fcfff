import { RecordCard } from '@/Components/Display/RecordCard';
import type { FactoryStockHistoryFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { type Places, placeOf, pushPlaces } from '@/Utilities/recordPlaces';
import { quantityText } from '@/Utilities/rollQuantities';

type Props = {
  record: FactoryStockHistoryFragment & { stock: { rawNum?: string | null } };
  direction: 'in' | 'out';
};

const places: Places = { ...pushPlaces, RawClothsTransfer: { route: 'RawClothsTransferDetail' } };

/** What came into the stock of a factory, or left it, and by which document. */
export function HistoryCard({ record, direction }: Props) {
  const { trackable, stock } = record;
  const isIn = direction === 'in';
  const moved = (quantity: number) => quantityText(isIn ? quantity : -quantity, stock.quantityUnitLabel);
  const place = trackable && placeOf(places, trackable);
  const open = () => {
    const [route, params] = place!;
    navigate(route, params);
  };
  return (
    <RecordCard
      record={record}
      rows={[
        ['来源任务：', trackable?.number],
        (record.quantity || !record.defectiveQuantity) && [
          isIn ? '入库数量：' : '出库数量：',
          moved(record.quantity),
        ],
        record.defectiveQuantity && ['次品数量：', moved(record.defectiveQuantity)],
        stock.rawNum && ['缸号：', stock.rawNum],
        ['创建人：', record.creator?.name],
        ['创建时间：', formatDate(record.createdAt, 'YYYY-MM-DD HH:mm')],
      ]}
      onPress={place ? open : undefined}
    />
  );
}

/*
 * Draws one movement in or out of a factory's stock and links it to the document that caused it.
 * The direction chooses the label and the sign of the figures, and the type of the document
 * decides whether there is a screen to open.
 */
import { RecordCard } from '@/Components/Display/RecordCard';
import type { FactoryStockHistoryFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { type Places, placeOf, pushPlaces } from '@/Utilities/recordPlaces';

type Props = {
  record: FactoryStockHistoryFragment & { stock: { rawNum?: string | null } };
  direction: 'in' | 'out';
};

/**
 * The entry for transfers comes after the spread, so it wins over one of the same name in
 * pushPlaces.
 */
const places: Places = { ...pushPlaces, RawClothsTransfer: { route: 'RawClothsTransferDetail' } };

/** What came into the stock of a factory, or left it, and by which document. */
export function HistoryCard({ record, direction }: Props) {
  const { trackable, stock } = record;
  const isIn = direction === 'in';
  // The unit is taken from the stock and set on a copy of the record, because figure looks for it
  // beside the number.
  const move = { ...record, quantityUnitLabel: stock.quantityUnitLabel };
  // Outgoing movements have their sign turned, so a recorded -30 is shown as 30. A missing figure
  // counts as 0. The row for the ordinary quantity is dropped only when that is empty and there
  // are defective goods to show instead.
  const moved = (name: 'quantity' | 'defectiveQuantity') =>
    figure(move, name, (record[name] ?? 0) * (isIn ? 1 : -1));
  // A server may tell by the type of the answer what it is.
  const type = trackable?.type ?? trackable?.__typename;
  const place = trackable && type ? placeOf(places, { ...trackable, type }) : undefined;
  // The assertion holds because this handler is attached only when a place was found; otherwise
  // the card cannot be pressed.
  const open = () => {
    const [route, params] = place!;
    navigate(route, params);
  };
  return (
    <RecordCard
      record={record}
      rows={[
        ['来源任务：', trackable?.number ?? trackable?.sn],
        (record.quantity || !record.defectiveQuantity) && [
          isIn ? '入库数量：' : '出库数量：',
          moved('quantity'),
        ],
        record.defectiveQuantity && ['次品数量：', moved('defectiveQuantity')],
        stock.rawNum && ['缸号：', stock.rawNum],
        ['创建人：', record.creator?.name],
        ['创建时间：', formatDate(record.createdAt, 'YYYY-MM-DD HH:mm')],
      ]}
      onPress={place ? open : undefined}
    />
  );
}

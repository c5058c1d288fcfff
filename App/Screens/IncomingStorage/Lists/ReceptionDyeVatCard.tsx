/*
 * Draws one dye vat of a reception as a card: badges for the reception's state, rows for goods and
 * quantities, and pictures. A tap opens the reception to which the vat belongs.
 */
import { RecordCard } from '@/Components/Display/RecordCard';
import type { ReceptionDyeVatsQuery } from '@/Data/generated/graphql';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { openReception } from '../openReception';

/**
 * The list casts its rows to this type, so the compiler vouches for the id but nothing checks it
 * at run time.
 */
export type ReceptionDyeVat = ReceptionDyeVatsQuery['receptionDyeVats']['nodes'][number] & { id: string };

type Props = {
  data: ReceptionDyeVat;
};

/** What a reception brings of one dye vat: as it was sent, signed for, measured and labelled. */
export function ReceptionDyeVatCard({ data }: Props) {
  // Both can be missing, hence the optional chaining below; without a reception a tap does
  // nothing.
  const { reception, receptionItem: line } = data;
  const variant = line?.productVariant;
  // A reception still on its way has no arrival to show, so its creation time stands in.
  const time = reception?.status === 'delivering' ? reception.createdAt : reception?.arrivedAt;
  // The line's own pictures come first; with none, those of the variant are shown.
  return (
    <RecordCard
      record={data}
      badges={[
        [typeToLabel(reception?.statusLabel), 'blue'],
        [typeToLabel(reception?.receptionTypeLabel), 'orange'],
        [reception?.creator?.name],
        [formatDate(time, 'YYYY-MM-DD | HH:mm')],
      ]}
      rows={[
        ['入仓单号', reception?.number],
        reception?.order && ['关联订单', reception.order.orderNumber],
        ['缸号', data.vatNum || '暂无'],
        ['工厂', reception?.factoryName || '暂无'],
        ['货号', variant?.name],
        ['颜色', variant?.variantCode],
        ['坯布', variant?.rawCloth?.name],
        ['出厂数量', figure(data, 'expectedQuantity')],
        ['签收数量', figure(data, 'receivedQuantity')],
        ['测量数量', figure(data, 'actualQuantity')],
        ['不干胶数量', figure(data, 'labelQuantity')],
      ]}
      images={line?.images.length ? line.images : variant?.availableImages}
      onPress={() => reception && openReception(reception)}
    />
  );
}

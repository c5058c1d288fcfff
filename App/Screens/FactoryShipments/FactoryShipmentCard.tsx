/*
 * Draws a shipment as a card: its number, a coloured badge for its status, its rows, the pictures
 * of its goods and its lines to unfold. The rows for tags, order, time and goods depend on their
 * value and hand over something falsy when it is missing, whereas the sender falls back from
 * warehouse to shipper to a fixed text. Pressing the card passes the record along with its kind of
 * goods to the detail screen.
 */
import type { ToneBadge } from '@/Components/Display/Badges';
import { RecordCard, type Selection } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import type { FactoryShipmentCardFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { namesOf } from '@/Utilities/texts';
import { nameOfSent } from './nameOfSent';

type Shipment = FactoryShipmentCardFragment;

type Props = Selection<Shipment> & { data: Shipment };

/** Green once the factory has them. */
export const sentBadge = ({ status, statusLabel }: Pick<Shipment, 'status' | 'statusLabel'>): ToneBadge => [
  typeToLabel(statusLabel),
  status === 'delivered' ? 'green' : 'blue',
];

/** Goods sent to a factory: from where, to which one, and what. */
export function FactoryShipmentCard({ data, ...selection }: Props) {
  const { items, variantCategory, tags, order, handledAt } = data;
  // The second line only tells whether there are more: two lines give the first name with 等, one
  // gives the bare name, and an empty shipment has no product row.
  const [first, another] = items;
  return (
    <RecordCard
      {...selection}
      record={data}
      title={data.number}
      badges={[sentBadge(data)]}
      rows={[
        ['产品来源：', data.warehouse?.name || data.rawClothsReception?.shipperName || '采购发厂'],
        ['发往工厂：', data.factory?.name],
        tags.length > 0 && ['标签：', namesOf(tags, '/')],
        order && ['关联订单：', order.orderNumber],
        handledAt && ['流转时间：', formatDate(handledAt)],
        first && ['产品：', nameOfSent(first) + (another ? ' 等' : '')],
      ]}
      images={data.skuImages}
      unfolds={{
        count: items.length,
        // The lines are built when this is called, while the count beside it is known beforehand.
        draw: () =>
          items.map((item, index) => (
            <RecordLine
              key={item.id}
              index={index}
              title={nameOfSent(item)}
              rows={[
                ['数量', figure(item, 'quantity')],
                ['匹数', `${item.batchCount ?? 0} 匹`],
              ]}
            />
          )),
      }}
      foot={`${data.creator?.name ?? ''}  ${formatDate(data.createdAt, 'YYYY-MM-DD HH:mm')}`.trim()}
      onPress={() => navigate('RawClothShipmentDetail', { data, variantCategory })}
    />
  );
}

/*
 * Draws a shipment as a RecordCard with a coloured title, badges for its state, its totals and,
 * when unfolded, its lines with a button for the quality report. The same fragment feeds the card,
 * the badges and the screen that a press opens. rolls() adds the expected number of rolls to the
 * total and to each line alike.
 */
import type { ToneBadges } from '@/Components/Display/Badges';
import { ColouredTitle } from '@/Components/Display/ColouredTitle';
import { QualityReportButton } from '@/Components/Display/QualityReportButton';
import { RecordCard, type Selection } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import type { ShipmentCardFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';

type Shipment = ShipmentCardFragment;

type Props = Selection<Shipment> & {
  data: Shipment;
  /** Opened in place of the shipment's detail. */
  route?: string;
  /** Handed on to the opened screen. */
  shipmentVariable?: unknown;
  /** Leaves the customer out: the number of the shipment stands for him. */
  hideCustomer?: boolean;
};

/**
 * Null, undefined and 0 all give an empty text, so nothing trails the quantity; 12 gives " / 12匹".
 */
const rolls = (count?: number | null) => (count ? ` / ${count}匹` : '');

/**
 * The first two badges are there for each shipment. The others leave a falsy entry in the array
 * when their condition fails, so its length doesn't tell how many are shown.
 */
export const shipmentBadges = (shipment: ShipmentCardFragment): ToneBadges => [
  [typeToLabel(shipment.statusLabel), 'blue'],
  [typeToLabel(shipment.batchCategoryLabel), 'blue'],
  shipment.refunds.length > 0 && ['有退货', 'orange'],
  shipment.mergedAt && ['合并', 'orange'],
  shipment.free && ['免费', 'orange'],
];

/** A shipment among others, with what it brings. */
export function ShipmentRecordCard(props: Props) {
  const { data: shipment, route = 'OutStorageDetail', shipmentVariable, hideCustomer, ...selection } = props;
  const { items } = shipment;
  return (
    <RecordCard
      {...selection}
      record={shipment}
      title={
        <ColouredTitle color={shipment.colorTag}>
          {hideCustomer ? shipment.number : shipment.customerName}
        </ColouredTitle>
      }
      badges={shipmentBadges(shipment)}
      rows={[
        ['出仓单号', shipment.number],
        ['合计', shipment.totalMergedQuantities.join(', ') + rolls(shipment.expectedBatchCount)],
        shipment.shippedAt && ['发货日期', formatDate(shipment.shippedAt)],
      ]}
      images={shipment.images}
      foot={`${shipment.creator?.name ?? ''}  ${formatDate(shipment.createdAt, 'YYYY-MM-DD HH:mm:ss')}`}
      unfolds={{
        count: items.length,
        // Taking id and productVariant out leaves the item's own fields, from which figure() reads
        // the quantity. Images of the item go before those of its variant, and an empty list
        // counts as none. A missing title shows as "-", and a variant without a type label gets
        // the general "规格".
        draw: () =>
          items.map(({ id, productVariant: variant, ...item }, index) => (
            <RecordLine
              key={id}
              index={index}
              title={variant.name}
              rows={[
                ['品名', variant.title || '-'],
                ['数量', `${figure(item, 'quantity')}${rolls(item.expectedBatchCount)}`],
                ['坯布', variant.rawCloth?.name],
                [typeToLabel(variant.variantTypeLabel) || '规格', variant.variantCode],
                item.aliasName && ['款号', item.aliasName],
              ]}
              images={item.images?.length ? item.images : variant.images}
              side={<QualityReportButton itemId={id} itemType="ShipmentItem" />}
            />
          )),
      }}
      onPress={() => navigate(route, { data: shipment, shipmentVariable })}
    />
  );
}

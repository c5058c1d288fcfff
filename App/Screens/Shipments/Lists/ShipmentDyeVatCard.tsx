/*
 * Draws one dye vat as a card that stands for its shipment: title, badges, images and selection
 * are the shipment's, while number, rolls and quantity are the vat's. Unfolded, it lists the lines
 * of the whole shipment and not just the one this vat belongs to. A press opens the shipment, too.
 */
import { RecordCard, type Selection } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import type { ShipmentCardFragment, ShipmentDyeVatsQuery } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { shipmentBadges } from '../ShipmentRecordCard';

export type ShipmentDyeVat = ShipmentDyeVatsQuery['shipmentDyeVats']['nodes'][number] & { id: string };

/** What is selected is the shipment, with all its vats. */
type Props = Selection<ShipmentCardFragment> & {
  data: ShipmentDyeVat;
  /** Opened in place of the shipment's detail. */
  route?: string;
  /** Handed on to the opened screen. */
  shipmentVariable?: unknown;
};

/** What has left of one dye vat. */
export function ShipmentDyeVatCard(props: Props) {
  // What is left after the named props is the selection. It is spread first on the card, so the
  // props written out there win over it.
  const { data: vat, route = 'OutStorageDetail', shipmentVariable, ...selection } = props;
  // Without a shipment item there is no shipment to name, select or open, so nothing is drawn.
  if (!vat.shipmentItem) return null;
  const { shipment, productVariant: variant } = vat.shipmentItem;
  // Either date may be missing, and the `&&` below then leaves no pair for its row.
  const { items, orderedAt, shippedAt } = shipment;
  return (
    <RecordCard
      {...selection}
      record={shipment}
      title={shipment.customerName}
      badges={shipmentBadges(shipment)}
      rows={[
        ['出仓单号', shipment.number],
        ['货号', variant.name],
        ['颜色', variant.variantCode],
        ['缸号', vat.vatNum],
        ['匹数', vat.batchCount],
        ['数量', figure(vat, 'quantity')],
        orderedAt && ['下单日期', formatDate(orderedAt)],
        shippedAt && ['发货日期', formatDate(shippedAt)],
      ]}
      images={shipment.images}
      foot={`${shipment.creator?.name ?? ''}  ${formatDate(shipment.createdAt, 'YYYY-MM-DD HH:mm:ss')}`}
      unfolds={{
        count: items.length,
        // Lines without images show none, unlike the rows of customers, which fall back on the
        // variant's. Where the kind of variant has no label, 规格 stands in.
        draw: () =>
          items.map(({ productVariant, images, ...line }, index) => (
            <RecordLine
              key={line.id}
              index={index}
              title={productVariant.name}
              rows={[
                ['品名', productVariant.title || '-'],
                ['数量', figure(line, 'quantity')],
                ['坯布', productVariant.rawCloth?.name],
                [typeToLabel(productVariant.variantTypeLabel) || '规格', productVariant.variantCode],
              ]}
              images={images ?? []}
            />
          )),
      }}
      onPress={() => navigate(route, { data: shipment, shipmentVariable })}
    />
  );
}

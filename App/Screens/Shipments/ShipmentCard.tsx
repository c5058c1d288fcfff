/*
 * Draws a shipment as a RecordCard with its status, total quantity and number of lines, and
 * unfolds into one RecordLine per item. A press opens the given route with the whole record as
 * data. Selection props pass through to RecordCard, spread first so that the card's own props win
 * over them.
 */
import { RecordCard, type Selection } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import type { ShipmentCardFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';

type Props = Selection<ShipmentCardFragment> & {
  data: ShipmentCardFragment;
  route?: string;
  /** Leaves the customer out: the number of the shipment stands for him. */
  hideCustomer?: boolean;
};

/** A shipment among others: to whom it goes, how much it holds, and what. */
export function ShipmentCard({ data, route = 'OutStorageDetail', hideCustomer, ...selection }: Props) {
  const { items, creator } = data;
  return (
    <RecordCard
      {...selection}
      record={data}
      title={hideCustomer ? data.number : data.customerName}
      badges={[[typeToLabel(data.statusLabel), 'blue']]}
      rows={[
        ['数量：', data.totalQuantitiesWithUnit],
        ['产品数：', items.length],
      ]}
      images={data.images}
      unfolds={{
        count: items.length,
        // Lines are built when draw is called, not with the card. Available images of the variant
        // go first; with an empty list its general images are shown.
        draw: () =>
          items.map(({ id, productVariant: variant }, index) => (
            <RecordLine
              key={id}
              index={index}
              rows={[
                ['货号', variant.name],
                [typeToLabel(variant.variantTypeLabel), variant.variantCode],
              ]}
              images={variant.availableImages.length ? variant.availableImages : variant.images}
            />
          )),
      }}
      foot={`${creator?.name ?? ''}  ${formatDate(data.createdAt, 'YYYY-MM-DD  |  HH:mm:ss')}`.trim()}
      onPress={() => navigate(route, { data })}
    />
  );
}

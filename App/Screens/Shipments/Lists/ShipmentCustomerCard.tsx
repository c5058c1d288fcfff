/*
 * Draws a group of shipments as one card. Folded, it joins the numbers, quantities and images of
 * the whole group; unfolded, it has a line for each shipment. A press opens the customer's detail
 * with the group itself and a filter made of its status and customer.
 */
import { RecordCard } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import type { CustomerShipmentsQuery } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';

/**
 * The `id` is added by the type alone and isn't made here, so the rows passed in must bring it.
 */
export type CustomerShipments = CustomerShipmentsQuery['customerShipments']['nodes'][number] & {
  id: string;
};

/** The shipments of one customer that stand in one status. */
export function ShipmentCustomerCard({ data: group }: { data: CustomerShipments }) {
  // The customer may be missing. The card then has no title and can't be pressed, as there is no
  // id to filter by.
  const { customer, statusLabel, shipments } = group;
  return (
    <RecordCard
      record={group}
      title={customer?.name}
      badges={[[typeToLabel(statusLabel), 'blue']]}
      rows={[
        ['出仓单号', shipments.map(({ number }) => number).join(', ')],
        ['数量', shipments.flatMap(({ totalMergedQuantities }) => totalMergedQuantities).join(', ')],
      ]}
      images={shipments.flatMap(({ images }) => images)}
      unfolds={{
        count: shipments.length,
        // A shipment without images of its own shows those of its variant.
        draw: () =>
          shipments.map(({ id, number, creator, createdAt, images, ...shipment }, index) => (
            <RecordLine
              key={id}
              index={index}
              title={`出仓单号 ${number}`}
              rows={[
                ['创建人', creator?.name ?? '-'],
                ['数量', shipment.totalMergedQuantities.join(', ')],
                ['创建时间', formatDate(createdAt, 'YYYY-MM-DD HH:mm')],
              ]}
              images={images.length ? images : shipment.productVariant?.images}
            />
          )),
      }}
      onPress={
        customer
          ? () =>
              navigate('CustomerShipmentDetail', {
                defaultFilterValue: { status: statusLabel.name, customerId: customer.id, perPage: 100 },
                data: group,
              })
          : undefined
      }
    />
  );
}

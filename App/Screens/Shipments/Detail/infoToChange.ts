import type { ShipmentFragment } from '@/Data/generated/graphql';

/** What there is to correct of a shipment: its form shows the fields that are named here. */
export const infoToChange = ({
  id,
  shippedAt,
  taxInclusive,
  contact,
  address,
  customer,
}: ShipmentFragment) => ({
  id,
  ...(shippedAt && { shippedAt }),
  taxInclusive,
  ...(customer && {
    contactId: contact,
    ...(contact?.mobile && { connector_phone: contact.mobile }),
    addressId: address,
  }),
});

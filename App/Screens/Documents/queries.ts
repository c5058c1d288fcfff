import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';

export const deleteDocument = mutation(
  graphql(`mutation deleteDocument($input: IdInput!) { deleteDocument(input: $input) { success } }`),
);

export const fetchShipmentForNotice = query({
  property: 'shipment',
  document: graphql(`
    query shipmentForNotice($id: ID!) {
      shipment(id: $id) {
        id customerName receiverName receiverMobile addressText note shippedAt
        invoiceTitle { id title }
        order { id orderNumber invoiceTitle { id title } }
        sellers { id name }
        items {
          id quantity price
          quantityUnitLabel { ...label }
          priceUnitLabel { ...label }
          productVariant { id title name variantCode }
        }
      }
    }
  `),
  variables: ({ route }) => ({ id: route.params?.data?.id as string | undefined }),
  fetchPolicy: 'cache-and-network',
});

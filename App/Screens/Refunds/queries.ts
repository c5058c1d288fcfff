import { enumeration } from '@/Data/enumQueries';
import type { RefundStatuses } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';
import { paramsOf } from '@/Store/navigation';

/** The refunds of one order or customer where the screen names it, or of the record from which the list was opened. */
export const fetchRefunds = query({
  property: 'refunds',
  document: graphql(`
    query refunds {
      refunds @narrowed {
        nodes { ...refundCard }
        pageInfo { ...pageInfo }
      }
      refundsMeta @narrowed {
        totalCount
        returnStatusCounts { value count }
        repairStatusCounts { value count }
      }
    }
  `),
  variables: ({ route, props }) => {
    const { refundType: refundableType, refundTypeId: refundableId } = paramsOf<'Refunds'>(route);
    const orderNumber: string | undefined = props.orderNumber || undefined;
    return {
      page: 1,
      perPage: 10,
      orderBy: newestFirst,
      orderNumber,
      customerId: props.customerId as string | undefined,
      ...(refundableType && refundableId ? { refundableType, refundableId } : undefined),
    };
  },
  fetchPolicy: 'cache-and-network',
  pages: 'refunds',
});

/** One refund, as the route names it. */
export const fetchRefund = query({
  document: graphql(`query refund($id: ID!) { refund(id: $id) { ...refund } }`),
  variables: ({ route }) => ({ id: (route.params?.id ?? route.params?.data?.id) as string }),
  fetchPolicy: 'cache-and-network',
});

const statusesDocument = graphql(`
  query refundStatuses($name: RefundStatuses!) { orphanEnumItems(name: $name) { name description } }
`);

/** The statuses that one type of refund passes through, with their texts. */
export const statuses = <const P extends string>(property: P, name: RefundStatuses) =>
  query({ property, document: statusesDocument, variables: () => ({ name }), fetchPolicy: 'cache-first' });

export const fetchRefundReturnStatus = statuses('refundReturnStatus', 'RefundReturnStatus');
export const fetchRefundRepairStatus = statuses('refundRepairStatus', 'RefundRepairStatus');

/** What can be done with one type of refund, with its texts. */
export const refundReturnAction = enumeration('refundReturnActions', 'RefundReturnAction');
export const refundRepairAction = enumeration('refundRepairActions', 'RefundRepairAction');

/** A shipment whose goods come back. */
export const fetchShipmentToRefund = query({
  property: 'shipmentToRefund',
  document: graphql(`
    query shipmentToRefund($id: ID!) {
      shipment(id: $id) {
        id exchangeRate
        currencyUnitLabel { ...label }
        items {
          id quantity price quantityUnit aliasName labelQuantity shippedQuantity
          quantityUnitLabel { ...label }
          currencyUnitLabel { ...label }
          productVariant { ...baseProductVariant product { ...soldProduct } }
        }
        refunds {
          id inStoredAt creationAuditing { id status }
          items { id quantity batchQuantity quantityUnitLabel { ...label } shipmentItem { id } }
        }
      }
    }
  `),
  variables: ({ route }) => ({ id: route.params?.data?.id as string }),
});

export const createRefund = mutation('createRefund', 'refund { id } error { message }');

export const updateRefund = mutation('updateRefund');

export const updateRefundReturnStatus = mutation('updateRefundReturnStatus');

export const updateRefundRepairStatus = mutation('updateRefundRepairStatus');

export const createRefundInternDeduction = mutation('createRefundInternDeduction');

export const deleteRefund = mutation('deleteRefund');

// Rolls that go back. `refundItemId` also names the line of a purchase refund, where the goods go to the supplier.

/** Makes new rolls of goods that come back without a code. */
export const allocReturnToStock = mutation(
  'allocReturnToStock',
  'batchCloths { id code unifieldLabelValue unifieldLabelUnitLabel { ...label } }',
);

export const returnBatchClothToStock = mutation('returnBatchClothToStock');

export const returnBatchClothToShipper = mutation('returnBatchClothToShipper');

export const batchCancelReturnFromRefund = mutation('batchCancelReturnFromRefund');

export const batchCancelReturnFromPurchaseRefund = mutation('batchCancelReturnFromPurchaseRefund');

import { graphql } from '@/Data/graphql';
import { query, type Source } from '@/Data/query';
import { setting } from '@/Data/settingQueries';

// One shipment, one of its lines, and what their pages ask for beside them.

/** A page that steps from one shipment to the next tells which it shows; else it is that of the route. */
const shown = ({ props, route }: Source) => ({
  id: (props.id ?? route.params?.data?.id) as string | undefined,
});

/** The whole shipment, for those who approve it or take goods back. */
export const fetchShipment = query({
  document: graphql(`
    query shipment($id: ID!) {
      shipment(id: $id) {
        ...shipment
        items { ...shipmentItem }
        activities { ...activity }
      }
    }
  `),
  variables: shown,
});

/** A shipment without its lines, as it stands when it is asked for. */
export const findShipment = query({
  document: graphql(`query findShipment($id: ID!) { shipment(id: $id) { ...shipment } }`),
  start: 'onDemand',
});

/** The head of a shipment's page, with what is picked for it in all. */
export const fetchShipmentBase = query({
  property: 'shipment',
  document: graphql(`
    query shipmentBase($id: ID!) {
      shipment(id: $id) { ...shipment activities { ...activity } }
      batchClothsMeta(shipmentId: $id) { counts }
      batchCloths(shipmentId: $id, perPage: 1) { totalBalanceQuantitySummary { format } }
    }
  `),
  variables: shown,
  fetchPolicy: 'cache-and-network',
});

export const fetchShipmentProducts = query({
  property: 'shipmentProducts',
  document: graphql(`
    query shipmentProducts($id: ID!) {
      shipment(id: $id) {
        id
        currencyUnitLabel { ...label }
        items { ...shipmentItem }
      }
    }
  `),
  variables: shown,
  fetchPolicy: 'cache-and-network',
});

/** Where a shipment stands by now: others move it, too. */
export const fetchShipmentStatus = query({
  property: 'shipmentStatus',
  document: graphql(`query shipmentStatus($id: ID!) { shipment(id: $id) { id status } }`),
  start: 'onDemand',
});

export const fetchNextShipment = query({
  document: graphql(`query nextShipment($id: ID!) { nextShipment(id: $id) { id } }`),
  start: 'onDemand',
});

export const fetchShipmentPriceChanges = query({
  property: 'shipmentPriceChanges',
  document: graphql(`
    query shipmentPriceChanges($id: ID!) {
      shipment(id: $id) {
        id
        currencyUnitLabel { ...label }
        priceChanges {
          id price createdAt
          unit { ...label }
          operator { id name }
          dataChangeAttributes { column previousValue currentValue createdAt }
          productVariant { ...baseProductVariant rawCloth { id name } }
        }
      }
    }
  `),
  variables: shown,
  fetchPolicy: 'cache-and-network',
});

// One line

export const fetchShipmentItem = query({
  document: graphql(`
    query shipmentItem($id: ID!) {
      shipmentItem(id: $id) {
        ...shipmentItem
        batchCloths { id children { id } }
        shipment {
          id status batchCategory
          warehouse { id name defaultPosition { id } firstPosition { id } }
        }
      }
    }
  `),
  variables: ({ route }) => ({ id: route.params?.product?.id as string | undefined }),
});

/** What the shipment of a line has been billed at, and what has been paid on it. */
export const fetchBillOfLine = query({
  property: 'billOfLine',
  document: graphql(`
    query billOfLine($id: ID!) {
      shipmentItem(id: $id) {
        id
        shipment {
          id
          receivable {
            id amount receivedAmount deductionAmount remainderAmount
            currencyUnitLabel { ...label }
          }
        }
      }
    }
  `),
  variables: ({ route: { params } }) => (params?.receivable ? { id: params.data?.id as string } : undefined),
});

// For documents

/** What the company wants on its documents. */
export const fetchShipmentSetting = query({
  property: 'shipmentSetting',
  document: graphql(`
    query shipmentSetting(
      $printNameCode: SettingCode!, $remainderCode: SettingCode!, $billRemainderCode: SettingCode!,
      $latestCode: SettingCode!, $customAttrCode: SettingCode!, $currentRemainderAmountCode: SettingCode!,
      $latestRefundCode: SettingCode!
    ) {
      printName: setting(code: $printNameCode) { flag val }
      remainder: setting(code: $remainderCode) { flag val }
      billRemainder: setting(code: $billRemainderCode) { flag val }
      latest: setting(code: $latestCode) { flag val }
      customAttr: setting(code: $customAttrCode) { flag val }
      currentRemainderAmount: setting(code: $currentRemainderAmountCode) { flag val }
      latestRefund: setting(code: $latestRefundCode) { flag val }
    }
  `),
  variables: () => ({
    printNameCode: 'shipment_print_name' as const,
    remainderCode: 'shipment_show_remainder' as const,
    billRemainderCode: 'shipment_bill_show_remainder' as const,
    latestCode: 'shipment_show_latest' as const,
    customAttrCode: 'shipment_show_custom_attr' as const,
    currentRemainderAmountCode: 'shipment_show_current_remainder' as const,
    latestRefundCode: 'shipment_show_latest_refund' as const,
  }),
  fetchPolicy: 'cache-and-network',
});

/** Whether new prices of a line wait for an approval. */
export const needShipmentEditAuditing = setting('needShipmentEditAuditing', 'shipment_item_edit_auditing');

export const fetchShipmentsMemos = query({
  property: 'fetchShipmentsMemos',
  document: graphql(`
    query shipmentsMemos($sourceId: ID!, $category: String!) {
      memos(sourceId: $sourceId, category: $category) { id name }
    }
  `),
  start: 'onDemand',
});

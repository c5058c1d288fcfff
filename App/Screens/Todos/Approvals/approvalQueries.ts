/*
 * Holds the queries behind the approvals: one that counts what is pending of each kind, and one
 * for each kind that loads its pages. The counts use the type of the record as alias, and those
 * aliases are the keys that `ApprovalKind.type` may have; a page of one is enough there, as just
 * the total is read. The lists all ask for pending approvals of a fixed type, and share their
 * variables and paging through `waiting`. What they select under `auditable` is what the functions
 * in `approvalKinds` can read, so a selection and its kind must be changed together. The
 * approval's own fields come from the `auditing` fragment.
 */
import { graphql } from '@/Data/graphql';
import { query, type Source } from '@/Data/query';
import { newestFirst } from '@/Data/variables';
import { purchasesOf } from '../../Purchases/queries';

// Approvals are asked for by the kind of record they are about: one operation can't select all kinds, since they call
// different things by the same name.

/** The pages of what waits of one kind. */
const waiting = {
  // Starts with the first ten, newest first. The filters are spread last, so they can add
  // variables or replace these; without filters the spread adds nothing. With `{ nameCont: '云' }`
  // the variables become page 1, ten per page, the order and that name. A filter has an effect
  // only if the operation declares a variable of its name.
  variables: ({ props: { filters } }: Source) => ({ page: 1, perPage: 10, orderBy: newestFirst, ...filters }),
  pages: 'auditings',
} as const;

/** How much waits of each kind, by the type of its records. */
export const approvalCounts = query({
  property: 'approvalCounts',
  document: graphql(`
    query approvalCounts($rawClothsReception: RawClothsReceptionAuditingFilter) {
      Customer: auditings(page: 1, perPage: 1, status: pending, auditableType: "Customer") { pageInfo { totalCount } }
      StockCheck: auditings(page: 1, perPage: 1, status: pending, auditableType: "StockCheck") { pageInfo { totalCount } }
      Order: auditings(page: 1, perPage: 1, status: pending, auditableType: "Order") { pageInfo { totalCount } }
      Shipment: auditings(page: 1, perPage: 1, status: pending, auditableType: "Shipment") { pageInfo { totalCount } }
      Factory: auditings(page: 1, perPage: 1, status: pending, auditableType: "Factory") { pageInfo { totalCount } }
      Supplier: auditings(page: 1, perPage: 1, status: pending, auditableType: "Supplier") { pageInfo { totalCount } }
      Product: auditings(page: 1, perPage: 1, status: pending, auditableType: "Product") { pageInfo { totalCount } }
      BatchCloth: auditings(page: 1, perPage: 1, status: pending, auditableType: "BatchCloth") { pageInfo { totalCount } }
      Refund: auditings(page: 1, perPage: 1, status: pending, auditableType: "Refund") { pageInfo { totalCount } }
      PurchaseRefund: auditings(page: 1, perPage: 1, status: pending, auditableType: "PurchaseRefund") { pageInfo { totalCount } }
      Production: auditings(page: 1, perPage: 1, status: pending, auditableType: "Production") { pageInfo { totalCount } }
      StrikeOff: auditings(page: 1, perPage: 1, status: pending, auditableType: "StrikeOff") { pageInfo { totalCount } }
      Pattern: auditings(page: 1, perPage: 1, status: pending, auditableType: "Pattern") { pageInfo { totalCount } }
      RawCloth: auditings(page: 1, perPage: 1, status: pending, auditableType: "RawCloth") { pageInfo { totalCount } }
      Receivable: auditings(page: 1, perPage: 1, status: pending, auditableType: "Receivable") { pageInfo { totalCount } }
      ReceivableItem: auditings(page: 1, perPage: 1, status: pending, auditableType: "ReceivableItem") { pageInfo { totalCount } }
      Deposit: auditings(page: 1, perPage: 1, status: pending, auditableType: "Deposit") { pageInfo { totalCount } }
      Payable: auditings(page: 1, perPage: 1, status: pending, auditableType: "Payable") { pageInfo { totalCount } }
      SkipDepositsApplication: auditings(page: 1, perPage: 1, status: pending, auditableType: "SkipDepositsApplication") { pageInfo { totalCount } }
      SpotOrderShipment: auditings(page: 1, perPage: 1, status: pending, auditableType: "SpotOrderShipment") { pageInfo { totalCount } }
      RawClothsReception: auditings(
        page: 1, perPage: 1, status: pending, auditableType: "RawClothsReception",
        rawClothsReception: $rawClothsReception
      ) { pageInfo { totalCount } }
    }
  `),
  // Narrows the count of purchases by the route, through the one variable of this operation; the
  // other counts take nothing from it.
  variables: ({ route }) => ({ rawClothsReception: purchasesOf(route) }),
});

/**
 * The one list here with filters. Both variables are optional, and one that is left out does not
 * narrow the result. `connectorId` selects by the salesperson in charge, whose names the card
 * shows as `connectors`. The ids of connectors and tags are selected beside their names, though
 * the card reads the names alone.
 */
export const customerAuditings = query({
  property: 'customerAuditings',
  document: graphql(`
    query customerAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder, $nameCont: String, $connectorId: ID) {
      auditings(
        page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "Customer",
        customer: { nameCont: $nameCont, connectorId: $connectorId }
      ) {
        nodes {
          ...auditing
          auditable { ... on Customer { id name connectors { id name } tags { id name } } }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/**
 * `orderStanding` is selected for `standingOf`, while `dueAt` and `completedAt` decide whether the
 * order is late. Of the colour just the id is asked for, because the card only needs to know
 * whether there is one. The order is handed on whole to its detail screen, so a field that the
 * card does not use may still be read there.
 */
export const orderAuditings = query({
  property: 'orderAuditings',
  document: graphql(`
    query orderAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "Order") {
        nodes {
          ...auditing
          auditable {
            ... on Order {
              id orderNumber customerName dueAt completedAt createdAt totalQuantities
              delAuditing { id }
              ...orderStanding
              sellers { id name }
              images { ...attachmentSimple }
              items { id productVariant { ...baseProductVariant color { id } } }
            }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/**
 * The edited values and the price unit belong to the approval, not to the shipment, and stand
 * beside the fragment for that reason; `editedPrice` needs both. Of the refunds the ids are
 * enough, since only their number matters. Pictures are selected twice, for the item and for its
 * variant, because the card falls back from one to the other. The shipment goes whole to its
 * detail screen, as the order does.
 */
export const shipmentAuditings = query({
  property: 'shipmentAuditings',
  document: graphql(`
    query shipmentAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "Shipment") {
        nodes {
          ...auditing
          editChanges { previousValue currentValue }
          priceUnitLabel { ...label }
          auditable {
            ... on Shipment {
              id customerName createdAt totalQuantitiesWithUnit
              delAuditing { id }
              statusLabel { ...label }
              batchCategoryLabel { ...label }
              creator { id name }
              refunds { id }
              images { ...attachmentSimple }
              items {
                id
                statusLabel { ...label }
                images { ...attachmentSimple }
                productVariant {
                  id name
                  images { ...attachmentSimple }
                  color { id code }
                  factoryPattern { id variantCode color }
                }
              }
            }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/**
 * The types of a factory are selected without an id, as their names are merely joined into one
 * text. The time and the creator of the factory are not needed: its kind has no heading of its own
 * and so shows who asked.
 */
export const factoryAuditings = query({
  property: 'factoryAuditings',
  document: graphql(`
    query factoryAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "Factory") {
        nodes {
          ...auditing
          auditable { ... on Factory { id name connectors { id name } factoryTypes { name } } }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/**
 * Selects the contact details directly, because the supplier's card opens no further screen and
 * has to show all that is needed for the decision.
 */
export const supplierAuditings = query({
  property: 'supplierAuditings',
  document: graphql(`
    query supplierAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "Supplier") {
        nodes {
          ...auditing
          auditable { ... on Supplier { id name phone email note connectors { id name } } }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/**
 * `skusCount` is a ready number from the server, so the variants need not be loaded to be counted.
 */
export const productAuditings = query({
  property: 'productAuditings',
  document: graphql(`
    query productAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "Product") {
        nodes {
          ...auditing
          auditable { ... on Product { id name skusCount images { ...attachmentSimple } } }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/**
 * The value and its unit are separate fields, and `figure` is given the record with the name
 * `unifieldLabelValue`, so that spelling must stay the same in the selection and in the card. The
 * code is selected for the detail screen as well, which is opened by it. The pictures shown are
 * those of the variant.
 */
export const batchClothAuditings = query({
  property: 'batchClothAuditings',
  document: graphql(`
    query batchClothAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "BatchCloth") {
        nodes {
          ...auditing
          auditable {
            ... on BatchCloth {
              id code createdAt unifieldLabelValue
              delAuditing { id }
              unifieldLabelUnitLabel { ...label }
              qcStatusLabel { ...label }
              stockStatusLabel { ...label }
              productVariant { ...baseProductVariant rawCloth { id name } }
            }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/**
 * All fields of the refund come from the `refundCard` fragment. The sums, the returned quantities,
 * the items and the customer that the card reads must therefore be part of that fragment, and a
 * change to it also changes what this list loads.
 */
export const refundAuditings = query({
  property: 'refundAuditings',
  document: graphql(`
    query refundAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "Refund") {
        nodes {
          ...auditing
          auditable { ... on Refund { ...refundCard } }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/**
 * There are two units: the currency belongs to the total amount of the refund, and each item has a
 * unit for its own quantity. `totalQuantity` needs none, since the card prints it as it comes. The
 * creator and the time are there for the heading.
 */
export const purchaseRefundAuditings = query({
  property: 'purchaseRefundAuditings',
  document: graphql(`
    query purchaseRefundAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "PurchaseRefund") {
        nodes {
          ...auditing
          auditable {
            ... on PurchaseRefund {
              id number shipperName totalAmount totalQuantity reason createdAt
              shipperTypeLabel { ...label }
              currencyUnitLabel { ...label }
              creator { id name }
              items {
                id quantity
                quantityUnitLabel { ...label }
                productVariant { ...baseProductVariant }
              }
            }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/**
 * The unit is needed even when `quantity` is empty, because the card then shows it alone. The
 * customer is a plain name here and not a record, so there is no id to open him by.
 */
export const productionAuditings = query({
  property: 'productionAuditings',
  document: graphql(`
    query productionAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "Production") {
        nodes {
          ...auditing
          auditable {
            ... on Production {
              id sn quantity customerName dueAt
              quantityUnitLabel { ...label }
              productVariant { ...baseProductVariant }
            }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/**
 * Customer, creator and time together make the heading that `ofCustomer` builds; without one of
 * them the kind no longer compiles. The pictures of the record serve when the approval has none of
 * its own to give, that is, when its `images` is null.
 */
export const strikeOffAuditings = query({
  property: 'strikeOffAuditings',
  document: graphql(`
    query strikeOffAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "StrikeOff") {
        nodes {
          ...auditing
          auditable {
            ... on StrikeOff {
              id number dueAt createdAt
              customer { id name }
              creator { id name }
              producers { id name }
              noticers { id name }
              images { ...attachmentSimple }
            }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/**
 * Designer, colourist and drafter may each be missing, and the card then leaves out their rows.
 * The factory patterns are selected for their codes, which are joined into one row.
 */
export const patternAuditings = query({
  property: 'patternAuditings',
  document: graphql(`
    query patternAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "Pattern") {
        nodes {
          ...auditing
          auditable {
            ... on Pattern {
              id name createdAt
              creator { id name }
              factoryPatterns { id variantCode }
              tags { id name }
              designer { id name }
              colorer { id name }
              drafter { id name }
              images { ...attachmentSimple }
            }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/**
 * The variant is selected for its id alone, which the detail screen gets beside the id of the raw
 * cloth.
 */
export const rawClothAuditings = query({
  property: 'rawClothAuditings',
  document: graphql(`
    query rawClothAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "RawCloth") {
        nodes {
          ...auditing
          auditable { ... on RawCloth { id name alias rawProductVariant { id } } }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/**
 * The currency goes with `amount`, which the card formats by `figure`. No pictures are selected
 * for the record, as the card shows those of the approval.
 */
export const receivableAuditings = query({
  property: 'receivableAuditings',
  document: graphql(`
    query receivableAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "Receivable") {
        nodes {
          ...auditing
          auditable {
            ... on Receivable {
              id amount reason createdAt
              customer { id name }
              creator { id name }
              fundType { id name }
              currencyUnitLabel { ...label }
            }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/**
 * The server calls a received payment `ReceivableItem`, and both the type asked for and the key of
 * its count follow that name. Of the receivable it belongs to, type and number are enough to name
 * the linked order or shipment. `receiveableType` and `receiveableNumber` are spelled as the
 * schema has them; another spelling would be refused as an unknown field.
 */
export const receivedPaymentAuditings = query({
  property: 'receivedPaymentAuditings',
  document: graphql(`
    query receivedPaymentAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "ReceivableItem") {
        nodes {
          ...auditing
          auditable {
            ... on ReceivableItem {
              id amount title note createdAt receivedAt
              customer { id name }
              creator { id name }
              receivableItemType { name }
              receivable { id receiveableType receiveableNumber }
              currencyUnitLabel { ...label }
              account { id name }
            }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/**
 * Both `receiverName` and the customer are selected, because the card shows the receiver if there
 * is one and the customer otherwise. The order serves for its number at the left of the heading.
 */
export const depositAuditings = query({
  property: 'depositAuditings',
  document: graphql(`
    query depositAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "Deposit") {
        nodes {
          ...auditing
          auditable {
            ... on Deposit {
              id amount title note receivedAt receiverName
              currencyUnitLabel { ...label }
              order { id orderNumber }
              customer { id name }
              account { id name }
              operator { id name }
            }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/**
 * The currency is needed without an amount too, since the card then shows the unit alone. Pictures
 * are selected on the payable, because its card takes them from there and not from the approval.
 */
export const payableAuditings = query({
  property: 'payableAuditings',
  document: graphql(`
    query payableAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "Payable") {
        nodes {
          ...auditing
          auditable {
            ... on Payable {
              id receiverName amount reason repay
              payableType { id name }
              currencyUnitLabel { ...label }
              images { ...attachmentSimple }
            }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/**
 * The reason exists twice: this one belongs to the application, and the card reads it from there,
 * not from the approval. The order is selected for its number, which stands in the first row and
 * is blank without an order.
 */
export const applicationAuditings = query({
  property: 'applicationAuditings',
  document: graphql(`
    query applicationAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "SkipDepositsApplication") {
        nodes {
          ...auditing
          auditable {
            ... on SkipDepositsApplication {
              id note reason
              applicationTypeLabel { ...label }
              order { id orderNumber }
            }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/**
 * The items are selected by id alone, since the card only counts them. The quantity arrives as
 * text with its unit, so no unit label is needed beside it. The sellers and the customer fill the
 * heading.
 */
export const spotOrderShipmentAuditings = query({
  property: 'spotOrderShipmentAuditings',
  document: graphql(`
    query spotOrderShipmentAuditings($page: Int, $perPage: Int, $orderBy: AuditingOrder) {
      auditings(
        page: $page, perPage: $perPage, orderBy: $orderBy, status: pending, auditableType: "SpotOrderShipment"
      ) {
        nodes {
          ...auditing
          auditable {
            ... on SpotOrderShipment {
              id number createdAt totalDemandQuantityWithUnit
              customer { id name }
              sellers { id name }
              items { id }
            }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  ...waiting,
});

/*
 * Lets screens offer the server's enumerations as options, read through GraphQL introspection with
 * one shared document. `enumeration` ties a property to the name of a type in the contract, and
 * the wrappers below differ in nothing but these two. The name is a plain string that the compiler
 * doesn't check against the contract: for a type that doesn't exist, `__type` answers null. The
 * test beside this file finds such names, and values without a description, which would leave an
 * option without its label.
 */
import { graphql } from './graphql';
import { query } from './query';

// The server's enumerations. `enumValues` serve as options as they come, in the server's order.

const document = graphql(`
  query enumeration($name: String!) {
    __type(name: $name) { enumValues { name description value: name label: description } }
  }
`);

/** Offers the values of one of the contract's enumerations. */
export const enumeration = <const P extends string>(property: P, name: string) =>
  query({ property, document, variables: () => ({ name }), fetchPolicy: 'cache-first' });

/**
 * The aliases give each value twice: one called `M` and described as `米` would come as name and
 * value `M`, description and label `米`.
 */
export const fetchQuantityUnitTypes = enumeration('quantityUnitTypes', 'QuantityUnit');
/**
 * Asks for the same enumeration as `fetchQuantityUnitTypes` under another property. The variables
 * are equal too, so under `cache-first` an answer already in the cache can serve both.
 */
export const quantityUnits = enumeration('quantityUnits', 'QuantityUnit');
/**
 * Lengths and weights are enumerations of their own in the contract; nothing is filtered out of
 * `QuantityUnit` here.
 */
export const fetchQuantityLengthUnitTypes = enumeration('quantityLengthUnitTypes', 'QuantityLengthUnit');
export const fetchQuantityWeightUnitTypes = enumeration('quantityWeightUnitTypes', 'QuantityWeightUnit');
export const fetchQuantityModeTypes = enumeration('quantityModeTypes', 'QuantityMode');
export const widthUnits = enumeration('widthUnits', 'WidthUnit');
export const gramWeightUnits = enumeration('gramWeightUnits', 'GramWeightUnit');
export const currencyUnits = enumeration('currencyUnits', 'CurrencyUnit');
export const priceUnits = enumeration('priceUnits', 'PriceUnit');
/**
 * The same values as `priceUnits`, under a property of its own.
 */
export const priceInputUnit = enumeration('priceInputUnit', 'PriceUnit');

export const fetchColorTag = enumeration('colorTag', 'ColorTag');
export const fetchInternDeductionTypes = enumeration('internDeductionTypes', 'InternDeductionType');
export const fetchProductVariantCategory = enumeration('productVariantCategory', 'ProductVariantCategory');
export const fetchShipperType = enumeration('shipperType', 'ShipperType');
export const fetchShipmentBatchCategory = enumeration('shipmentBatchCategory', 'ShipmentBatchCategory');
export const fetchRawClothsReceptionType = enumeration('rawClothsReceptionType', 'RawClothsReceptionType');
export const fetchRawClothsReceptionBillingType = enumeration(
  'rawClothsReceptionBillingType',
  'RawClothsReceptionBillingType',
);
export const fetchPurchaseRefundType = enumeration('purchaseRefundType', 'PurchaseRefundType');
export const batchClothStockStatus = enumeration('batchClothStockStatus', 'BatchClothStockStatus');
export const batchClothQcStatus = enumeration('batchClothQcStatus', 'BatchClothQcStatus');
export const fetchProductionStatuses = enumeration('productionStatuses', 'ProductionStatus');
export const fetchProductionFlowType = enumeration('productionFlowType', 'ProductionFlowType');

export const fetchCustomerTypes = enumeration('customerTypes', 'CustomerType');
export const fetchChannelTypes = enumeration('channelTypes', 'ChannelType');
export const fetchFactoryTypes = enumeration('factoryTypes', 'FactoryType');
export const roleTypeQuery = enumeration('roleTypeQuery', 'RoleType');
/**
 * The property needn't resemble the type: here `positionTypes` stands for `EmployeePosition`. Only
 * the second argument reaches the server.
 */
export const fetchPositionTypes = enumeration('positionTypes', 'EmployeePosition');
export const fetchNotificationTypes = enumeration('notificationTypes', 'NotificationCategory');

export const depositType = enumeration('depositType', 'DepositType');
export const freightPayMethod = enumeration('freightPayMethod', 'FreightPayMethod');
export const receivableStatus = enumeration('receivableStatus', 'ReceivableStatus');
/**
 * Despite the property's name, this gives all values of `ReceivableItemType` and marks none as the
 * default.
 */
export const receivableItemDefaultType = enumeration('receivableItemDefaultType', 'ReceivableItemType');
export const payableStatus = enumeration('payableStatus', 'PayableStatus');
export const payableItemDefaultType = enumeration('payableItemDefaultType', 'PayableItemType');
export const fetchPayableReceiverTypes = enumeration('payableReceiverTypes', 'PayableReceiverType');

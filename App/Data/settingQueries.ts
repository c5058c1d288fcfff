/*
 * Declares the queries by which screens learn the company's settings, the permits of a role, and
 * the types and pictures that the company has defined. Two builders do most of the work: each ties
 * one shared document to a code or resource, and to the property under which a screen finds the
 * answer. The remaining queries have documents of their own, because they ask for several things
 * at once or depend on the route.
 */
import { paramsOf } from '@/Store/navigation';
import type { PermissionResource, SettingCode } from './generated/graphql';
import { graphql } from './graphql';
import { mutation } from './mutation';
import { query } from './query';

// How the company has set up the system, and what the signed-in staff member's role may do. `permits.ts` reads both.

const settingDocument = graphql(`query setting($code: SettingCode!) { setting(code: $code) { flag val } }`);

/**
 * The `const` type parameter keeps the property as a literal type, so that a wrapped screen is
 * typed by that very name. For example, `setting('simpleMode', 'simple_mode')` sends `{ code:
 * 'simple_mode' }`, and its `flag` and `val` arrive under `simpleMode`.
 */
export const setting = <const P extends string>(property: P, code: SettingCode) =>
  query({ property, document: settingDocument, variables: () => ({ code }), fetchPolicy: 'cache-first' });

const permissionDocument = graphql(`
  query permission($resource: PermissionResource!) {
    permission(resource: $resource) { id permits { label name value } }
  }
`);

/**
 * The property matters beyond the screen's own use: `useIsPermitted` takes the finished query and
 * finds the permits by its `property`. Two resources under one property could not be used
 * together.
 */
export const permission = <const P extends string>(property: P, resource: PermissionResource) =>
  query({
    property,
    document: permissionDocument,
    // Independent of the route, so the same resource is asked for with the same variables wherever
    // it is used.
    variables: () => ({ resource }),
    fetchPolicy: 'cache-a-while',
  });

/**
 * Both values come from the field `setting`, so they need aliases to stand side by side in one
 * answer. A screen reads `multiCurrency` and `mainCurrencyUnit` here, not `setting`.
 */
export const fetchCurrencySetting = query({
  property: 'currencySetting',
  document: graphql(`
    query currencySetting {
      multiCurrency: setting(code: multi_currency) { flag val }
      mainCurrencyUnit: setting(code: main_currency_unit) { flag val }
    }
  `),
  fetchPolicy: 'cache-first',
});

/**
 * The first text is the name that screens read, the second the code that the server knows.
 * Changing the first breaks the screens that read it, changing the second asks for another
 * setting.
 */
export const widthUnitSetting = setting('widthUnitSetting', 'width_unit');
export const gramWeightUnitSetting = setting('gramWeightUnitSetting', 'gram_weight_unit');
export const autoNetWeightSetting = setting('autoNetWeightSetting', 'auto_net_weight');
export const batchClothWarehouseStockMode = setting(
  'batchClothWarehouseStockMode',
  'batch_cloth_warehouse_stock_mode',
);
export const warehouseStockDetailMode = setting('warehouseStockDetailMode', 'warehouse_stock_detail_mode');
export const receptionLengthWeightCoefficientConvertSetting = setting(
  'receptionLengthWeightCoefficientConvertSetting',
  'reception_length_weight_coefficient_convert',
);
/**
 * The same object under a second name, not a second query. A screen that lists both names is
 * refused, since they share one property.
 */
export const fetchReceptionLengthWeightCoefficientConvertSetting =
  receptionLengthWeightCoefficientConvertSetting;
export const productionPlushMode = setting('productionPlushMode', 'production_plush_mode');
export const productionQcRoughMode = setting('productionQcRoughMode', 'production_qc_rough_mode');
export const productionCreateZeroQuantity = setting(
  'productionCreateZeroQuantity',
  'production_create_zero_quantity',
);
export const purchaseCreateZeroQuantity = setting(
  'purchaseCreateZeroQuantity',
  'purchase_create_zero_quantity',
);
/**
 * The property lacks the `fetch` and `Setting` of the exported name: screens read
 * `autoUseRawClothLossRate`.
 */
export const fetchAutoUseRawClothLossRateSetting = setting(
  'autoUseRawClothLossRate',
  'auto_use_raw_cloth_loss_rate',
);
/** A generated article number is kept as a product at once. */
export const autoSaveProduct = setting('autoSaveProduct', 'auto_save_product');
/** Switched on, variants carry no raw cloth. */
export const skuNeedRawClothSetting = setting('skuNeedRawClothSetting', 'sku_need_raw_cloth');
export const fetchShipmentNoticersSetting = setting('shipmentNoticersSetting', 'shipment_noticers');
export const digitalProductionSetting = setting('digitalProductionSetting', 'digital_production');
export const simpleMode = setting('simpleMode', 'simple_mode');

export const updateSetting = mutation('updateSetting');

/**
 * Permits are kept per resource, and an order, its items, a product and its variants are resources
 * of their own: a permit for one says nothing about the others.
 */
export const AppDashboardPermission = permission('AppDashboardPermission', 'AppDashboard');
export const factoryPermission = permission('factoryPermission', 'Factory');
export const supplierPermission = permission('supplierPermission', 'Supplier');
export const orderPermission = permission('orderPermission', 'Order');
export const orderItemPermission = permission('orderItemPermission', 'OrderItem');
export const productPermission = permission('productPermission', 'Product');
export const productVariantPermission = permission('productVariantPermission', 'ProductVariant');
export const productVariantProcedurePermission = permission(
  'productVariantProcedurePermission',
  'ProductVariantProcedure',
);
export const rawClothPermission = permission('rawClothPermission', 'RawCloth');
export const shipmentPermission = permission('shipmentPermission', 'Shipment');
export const shipmentItemPermission = permission('shipmentItemPermission', 'ShipmentItem');
export const refundPermission = permission('refundPermission', 'Refund');
export const payableItemPermission = permission('payableItemPermission', 'PayableItem');
export const receivableItemPermission = permission('receivableItemPermission', 'ReceivableItem');

/** The plain text fields of the order type or shipment type that the form's route names. */
export const orderCustomAttrs = query({
  document: graphql(`
    query customAttrs($attachableType: CustomAttrAttachableType!, $attachableId: ID!) {
      customAttrs(attachableType: $attachableType, attachableId: $attachableId) { nodes { id name } }
    }
  `),
  // An order type comes as an option with a `value`, a shipment type as the bare id. With
  // `orderType: { value: '7' }` and `formType: 'Order'`, the fields of `OrderType` '7' are asked
  // for.
  variables: ({ route }) => {
    const { orderType, shipmentType, formType } = paramsOf<'product'>(route);
    // An order type goes first. As `??` passes over only null and undefined, an empty `value` does
    // not fall back to the shipment type.
    const attachableId: string | undefined = orderType?.value ?? shipmentType;
    // `$attachableId` is required, so without an id no variables are given at all. An empty text
    // counts as no id.
    if (!attachableId) return undefined;
    // The kind follows from the form alone, not from which id was found: whatever is not an
    // `Order` form asks for a shipment type.
    return {
      attachableType: formType === 'Order' ? ('OrderType' as const) : ('ShipmentType' as const),
      attachableId,
    };
  },
});

/**
 * The optional columns come along with each type, so they are at hand when the user picks another
 * one.
 */
export const fetchShipmentTypes = query({
  document: graphql(
    `query shipmentTypes { shipmentTypes { id name optionalColumns { ...optionalColumn } } }`,
  ),
  fetchPolicy: 'cache-a-while',
});

export const fetchRawClothsReceptionTypes = query({
  document: graphql(`
    query rawClothsReceptionTypes { rawClothsReceptionTypes { id name optionalColumns { ...optionalColumn } } }
  `),
  fetchPolicy: 'cache-a-while',
});

/** The pictures with which the company greets its staff. */
export const fetchSplashScreens = query({
  document: graphql(`
    query splashScreens { splashScreens { nodes { id image { ...attachmentSimple } routeType route } } }
  `),
  fetchPolicy: 'cache-first',
});

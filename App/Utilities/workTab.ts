/*
 * Holds the fixed entries of the Work menu as plain data, and derives from them the type of the
 * pages that a role can be given. The table passes through `groups`, which returns it unchanged
 * but keeps the literal name of each route in its type. `Page` reads those names back and joins
 * them with a few that have no entry here. A route that is added to the table therefore widens
 * `Page` by itself, and one that is renamed or removed changes what code using `Page` may name.
 * The table itself filters nothing by role.
 */
import type { WorkPictureName } from '@/Images/WorkPicture';

/**
 * One entry of the menu. Neither `route` nor `icon` identifies it: `RawBatchCloths` stands in
 * several entries that differ by their `params`, and `produceManage` is the icon of two. A key for
 * a list has to take in more than one of these fields.
 */
export type MenuEntry<R = string> = {
  icon: WorkPictureName;
  text: string;
  /**
   * The parameter `R` carries the literal route names from the table to `Page`. Where it is left
   * out, any string will do, so such an entry says nothing about which routes exist.
   */
  route: R;
  /**
   * `defaultFilterValue` holds the filter that an entry hands to its route; other names stand
   * beside it, such as `type: 'stock'`, which sets the stock of raw cloth apart from the plain
   * list on the same route.
   */
  params?: { defaultFilterValue?: object; [name: string]: unknown };
};

/**
 * Wraps a single category as complete `params`: `ofKind('raw')` gives `{ defaultFilterValue: {
 * variantCategory: 'raw' } }`. Entries that filter by more than this, such as a category together
 * with a status, write their `params` out.
 */
const ofKind = (variantCategory: string) => ({ defaultFilterValue: { variantCategory } });
/**
 * Only the filter, not yet wrapped as `params`, so that an entry can spread it and add
 * `showShippedPrice`. Two other entries hold this very object, so a change to it at run time would
 * show in both.
 */
const samples = { batchCategory: 'samples' };

/**
 * The keys that the table must have, no more and no fewer. `Page` goes through the same union, so
 * the routes of a group that is added here and in the table count as pages without a further
 * change.
 */
type Group = 'sample' | 'order' | 'purchase' | 'produce' | 'storage' | 'finance';

/**
 * Does nothing at run time; it is there for inference. `R` becomes the union of all the route
 * names in the table, while the `Record` still demands every group and checks each entry. If the
 * table were annotated with plain `MenuEntry[]` instead, its routes would widen to `string`, and
 * `Page` would then accept any text, misspelt names included.
 */
const groups = <R extends string>(menu: Record<Group, MenuEntry<R>[]>) => menu;

/**
 * The entries of the Work menu that every company has, beside those made of its order types and production categories.
 * They show in this order, to roles that may open their routes, as soon as the routes have their screens.
 */
export const workTab = groups({
  sample: [
    { icon: 'offers', text: '询样单', route: 'Offers' },
    { icon: 'batchOffers', text: '扫码询样', route: 'BatchAddOfferItems' },
    { icon: 'strikeOffs', text: '打样', route: 'StrikeOffs' },
    {
      icon: 'sampleBatchCloths',
      text: '样品布匹',
      route: 'RawBatchCloths',
      params: { defaultFilterValue: { sample: true } },
    },
    {
      icon: 'sampleStockReport',
      text: '样品在库报表',
      route: 'WarehouseStockReport',
      params: ofKind('sample'),
    },
    {
      icon: 'sampleShipments',
      text: '样品出仓单',
      route: 'OutStorages',
      params: { defaultFilterValue: samples },
    },
    {
      icon: 'sampleWarehouseShipments',
      text: '样品发货统计',
      route: 'CustomerShipmentReport',
      params: { defaultFilterValue: samples },
    },
    {
      icon: 'sampleWarehouseFinancialShipments',
      text: '样品发货金额',
      route: 'CustomerShipmentReport',
      params: { defaultFilterValue: { ...samples, showShippedPrice: true } },
    },
  ],
  order: [
    {
      icon: 'products',
      text: '产品',
      route: 'Products',
      params: { defaultFilterValue: { variantCategories: ['finished', 'intermediary'] } },
    },
    { icon: 'productVariants', text: '规格', route: 'ProductVariantList' },
    { icon: 'color', text: '色号', route: 'Colors' },
    { icon: 'pattern', text: '花型', route: 'PatternList' },
    { icon: 'productCategories', text: '产品分类', route: 'ProductCategories' },
    { icon: 'preorders', text: '预占单', route: 'PreorderList' },
    { icon: 'refund', text: '退货单', route: 'Refunds' },
    { icon: 'statistics', text: '统计报表', route: 'StatisticsReport' },
  ],
  purchase: [
    { icon: 'rawClothReceptionsPurchase', text: '产品采购', route: 'RawClothReceptionsPurchase' },
    { icon: 'purchaseRefunds', text: '采购退货', route: 'PurchaseRefunds' },
    { icon: 'rawCloths', text: '坯布', route: 'RawClothList' },
    {
      icon: 'rawClothsProductVariants',
      text: '坯布库存',
      route: 'RawClothList',
      params: { type: 'stock' },
    },
  ],
  produce: [
    { icon: 'selfProductions', text: '内部生产', route: 'SelfProductions' },
    // Whoever may open it sees production plans on the newer pages everywhere.
    { icon: 'productions', text: '新版生产计划', route: 'NewProductions' },
    { icon: 'orders', text: '订单跟进', route: 'ProduceOrders' },
    { icon: 'produceManage', text: '产品跟进', route: 'OrdersWithProduction' },
    { icon: 'produceManage', text: '生产进度', route: 'OrdersWithProductions' },
    {
      icon: 'rawClothShipments',
      text: '发厂单',
      route: 'RawClothShipments',
      params: { defaultFilterValue: { variantCategory: 'raw', status: 'shipped' } },
    },
    { icon: 'factoryExitOrders', text: '工厂出厂', route: 'FactoryExitOrderWizard' },
    { icon: 'rawClothsTransfers', text: '转厂单', route: 'RawClothsTransferList' },
    { icon: 'factories', text: '在厂成品', route: 'ProductVariantsWithStock' },
    { icon: 'productionReport', text: '生产报告', route: 'ProductionReport' },
  ],
  storage: [
    { icon: 'batchCloths', text: '成品布匹', route: 'RawBatchCloths', params: ofKind('finished') },
    {
      icon: 'intermediaryBatchCloths',
      text: '半成品布匹',
      route: 'RawBatchCloths',
      params: ofKind('intermediary'),
    },
    { icon: 'rawBatchCloths', text: '坯布布匹', route: 'RawBatchCloths', params: ofKind('raw') },
    { icon: 'receptions', text: '入仓单', route: 'IncomingStorageList' },
    { icon: 'incomingStorage', text: '布匹上架', route: 'IncomingStorageByPosition' },
    { icon: 'shipments', text: '出仓单', route: 'OutStorages' },
    { icon: 'spotOrders', text: '现货出仓单', route: 'SpotOrderShipments' },
    { icon: 'transferShipments', text: '成品调仓单', route: 'TransferShipments' },
    { icon: 'warehouse', text: '仓库', route: 'Warehouses' },
    { icon: 'stockCheck', text: '仓位盘点', route: 'StockCheck' },
    { icon: 'packages', text: '布匹打包', route: 'BatchClothPackaging' },
    { icon: 'merge', text: '合匹', route: 'MergeCloth' },
    { icon: 'divide', text: '分匹', route: 'DivideClothSelect' },
    {
      icon: 'sampleCut',
      text: '剪样',
      route: 'DivideClothSelect',
      params: { sample: true },
    },
    { icon: 'qualityControl', text: '打卷日报', route: 'BatchClothsList' },
    {
      icon: 'stockReport',
      text: '成品在库报表',
      route: 'WarehouseStockReport',
      params: ofKind('finished'),
    },
    { icon: 'rawStockReport', text: '坯布在库报表', route: 'WarehouseStockReport', params: ofKind('raw') },
    { icon: 'openingStock', text: '期初库存', route: 'CreateWarehouseStock' },
    { icon: 'categoryStock', text: '分类库存', route: 'CategoryStockReport' },
    { icon: 'warehouseShipments', text: '发货统计', route: 'CustomerShipmentReport' },
  ],
  finance: [
    { icon: 'receivables', text: '应收款', route: 'Receivables' },
    { icon: 'receivableItems', text: '回款', route: 'ReceivableItems' },
    { icon: 'receipts', text: '应收统计', route: 'ReceivableStatistics' },
    { icon: 'payables', text: '应付款', route: 'Payables' },
    { icon: 'payableItems', text: '付款记录', route: 'PayableItems' },
    { icon: 'payments', text: '应付统计', route: 'PayableStatistics' },
    { icon: 'processingPayables', text: '加工应付', route: 'ProcessingPayables' },
    { icon: 'purchasePayables', text: '采购应付', route: 'RawClothReceptionPurchasePayables' },
    { icon: 'deposits', text: '定金', route: 'Deposits' },
    { icon: 'accounts', text: '账户管理', route: 'Accounts' },
    {
      icon: 'warehouseFinancialShipments',
      text: '发货金额',
      route: 'CustomerShipmentReport',
      params: { defaultFilterValue: { showShippedPrice: true } },
    },
  ],
});

/** The pages that a role can be given: those of the Work menu, and what stands outside it. */
export type Page =
  | (typeof workTab)[Group][number]['route']
  | 'Order'
  | 'SampleOrder'
  | 'Productions'
  | 'SampleProductions'
  | 'SampleSelfProductions'
  | 'CustomerList'
  | 'RepayPayables';

/**
 * Decides which kinds of documents a role works with, and to which kinds each change belongs. The
 * first lists hold page names and are spread into `documentPages`; the later ones hold kinds and
 * are shared by the entries of `changes`. `kindsOf` looks up a change by name, and a list it gives
 * can go to `worksWithOne`, which accepts the role if one kind matches by page or by permit.
 * `seesTurnover` stands apart and reads only the role's name and permits. Nothing here changes at
 * run time, so an edit to a shared list reaches every entry built on it.
 */
const orders = ['Order', 'SampleOrder'] as const;
/**
 * Products and factory patterns share this very list, so a page added here opens both kinds.
 */
const goods = ['Products', 'ProductVariantList', 'Colors', 'PatternList', 'ProductCategories'] as const;
/**
 * The order pages are part of it, but not the other way round. A role with only `Order` works with
 * `Production` too; one with only `Productions` doesn't work with `Order`, so it may ask for
 * `updateOrder`, whose list names `Production`, but not for `deleteOrder`.
 */
const plans = [
  ...orders,
  'Productions',
  'SelfProductions',
  'SampleProductions',
  'SampleSelfProductions',
  'NewProductions',
  'ProduceOrders',
  'OrdersWithProduction',
  'OrdersWithProductions',
] as const;
/**
 * Five kinds take these pages in: `RawCloth`, `Factory`, `RawClothsReception`, `PurchaseRefund`
 * and `RawClothsShipment`.
 */
const purchases = ['RawClothReceptionsPurchase', 'PurchaseRefunds', 'RawClothList'] as const;
/**
 * Transfers of raw cloth have no kind of their own. Whoever opens only `RawClothsTransferList` may
 * still create one, because the page counts for `Factory`.
 */
const toFactories = [
  'RawClothShipments',
  'FactoryExitOrderWizard',
  'RawClothsTransferList',
  'ProductVariantsWithStock',
] as const;
/**
 * Counts for `BatchCloth`, `RawClothsShipment` and `TransferShipment`. `Reception` has only
 * `IncomingStorageList` from here: a role with just `StockCheck` may ask for `createReception`,
 * whose list names `BatchCloth`, but not for `deleteReception`.
 */
const warehouse = [
  'OutStorages',
  'IncomingStorageList',
  'IncomingStorageByPosition',
  'RawBatchCloths',
  'BatchClothsList',
  'Warehouses',
  'StockCheck',
  'BatchClothPackaging',
  'MergeCloth',
  'DivideClothSelect',
  'CreateWarehouseStock',
  'CategoryStockReport',
] as const;
/**
 * `Deposits` and `Accounts` stand in `payables` as well. A role that opens just one of them works
 * with both receivables and payables, and through the spreads below also with `Customer`,
 * `Factory` and `Reimbursement`.
 */
const receivables = [
  'Receivables',
  'ReceivableItems',
  'ReceivableStatistics',
  'Deposits',
  'Accounts',
] as const;
/**
 * `RawClothReceptionPurchasePayables` is also named under `RawClothsReception`, but it is missing
 * from `purchases`: it gives no hold on raw cloths or purchase refunds.
 */
const payables = [
  'Payables',
  'PayableItems',
  'PayableStatistics',
  'ProcessingPayables',
  'RawClothReceptionPurchasePayables',
  'Deposits',
  'Accounts',
] as const;

/**
 * From which pages of the Work menu each kind of documents is worked with. Who may open none of them looks at a document
 * that he has found by its code, and changes nothing, unless he is named on it or holds a permit for that kind.
 */
export const documentPages = {
  Order: orders,
  Preorder: ['PreorderList'],
  Offer: ['Offers', 'BatchAddOfferItems', ...orders],
  StrikeOff: ['StrikeOffs', ...plans],
  Product: goods,
  FactoryPattern: goods,
  RawCloth: purchases,
  Customer: ['CustomerList', 'OutStorages', ...orders, ...receivables],
  /** Suppliers, too. */
  Factory: [...toFactories, ...plans, ...purchases, ...payables, 'OutStorages'],
  Production: plans,
  RawClothsReception: [...purchases, 'RawClothReceptionPurchasePayables'],
  PurchaseRefund: purchases,
  RawClothsShipment: [...toFactories, ...plans, ...purchases, ...warehouse],
  Reception: ['IncomingStorageList'],
  BatchCloth: warehouse,
  Shipment: ['OutStorages'],
  SpotOrderShipment: ['SpotOrderShipments', 'OutStorages'],
  TransferShipment: ['TransferShipments', ...warehouse],
  // Keepers take back what they have shipped.
  Refund: ['Refunds', 'OutStorages'],
  Receivable: receivables,
  Payable: payables,
  Reimbursement: ['RepayPayables', ...payables],
  /** The company's own affairs are its leaders'. */
  Company: [],
} as const;

/**
 * Taken from the table's keys, so a new kind needs its pages there before a change can name it. An
 * empty list, as for `Company`, is matched by no page: only `root` or a permit for that kind gets
 * through.
 */
export type Kind = keyof typeof documentPages;

/**
 * What the checks read of a role. Pages and permits are alternatives: one match in either is
 * enough, and missing permissions count as none.
 */
type Role = {
  /**
   * Exactly `root` passes both checks without a page or a permit. A role without a name is judged
   * by the rest.
   */
  name?: string;
  /** Of the Work menu, those that it opens. */
  pages: readonly string[];
  /**
   * A permit counts only while its `value` is true. `worksWithOne` drops `Item` from the end of
   * the resource, so `PayableItem.create` counts for `Payable`, and it skips names that begin with
   * `view_`. `seesTurnover` compares the resource whole and wants just `view_price`, so
   * `OrderItem.view_price` doesn't count there.
   */
  permissions?: readonly { resource: string; permits: readonly { name: string; value: boolean }[] }[];
};

/**
 * Whether a role works with documents of one of these kinds: it leads the company, opens one of their pages, or holds a
 * permit for more than to look at them, such as `Shipment.pass_ship` or `PayableItem.create`.
 */
export const worksWithOne = ({ name, pages, permissions = [] }: Role, kinds: readonly Kind[]) =>
  name === 'root' ||
  kinds.some(
    (kind) =>
      documentPages[kind].some((page) => pages.includes(page)) ||
      permissions.some(
        ({ resource, permits }) =>
          resource.replace(/Item$/, '') === kind &&
          permits.some((permit) => permit.value && !permit.name.startsWith('view_')),
      ),
  );

// Several trades have a hand in most documents: who packs an order's rolls also leads the order on.
const orderSteps = ['Order', 'Production', 'Shipment'] as const;
/**
 * Covers the work on a preorder but not its removal. A role with only `OutStorages` gets in
 * through `Shipment`: it may finish or cancel a preorder, while `deletePreorder` asks for
 * `Preorder` itself.
 */
const preorders = ['Preorder', 'Shipment'] as const;
/**
 * Deleting is included here, unlike with preorders. The pages of `Offer` contain those of orders,
 * so `Order` alone is enough as well.
 */
const offers = ['Offer', 'Shipment'] as const;
/**
 * `StrikeOff` takes in all pages of `plans`, so whoever opens orders or productions may change
 * samples too. Creating strike-offs and `updateSample` have wider lists of their own.
 */
const samples = ['StrikeOff', 'Shipment'] as const;
// Whoever chooses goods makes those that are missing.
const products = [
  'Product',
  'Order',
  'Production',
  'RawCloth',
  'BatchCloth',
  'Preorder',
  'Offer',
  'StrikeOff',
] as const;
/**
 * Also stands for suppliers, for the stocks and transfers of raw cloth and for broadcasts.
 * `Reception` matters for a role that opens only `IncomingStorageList`, a page that `Factory`
 * doesn't have.
 */
const factories = ['Factory', 'Reception'] as const;
/**
 * The name of an address or contact change doesn't tell whether a customer or a factory is meant,
 * so the kinds of both sides are accepted.
 */
const contacts = ['Customer', ...factories] as const;
/**
 * `Reception` lets in whoever opens only `IncomingStorageList`: that role may ask for
 * `passProduction`, but not for `deleteProduction`, which names `Production` alone.
 */
const planSteps = ['Production', 'Reception'] as const;
/**
 * Also a part of `expenses`, so a kind added here may then change and delete payables, too. The
 * financial update of a reception's item goes by `bills` instead.
 */
const purchaseSteps = ['RawClothsReception', 'Reception', 'Order', 'Production'] as const;
/**
 * Through `BatchCloth` the warehouse pages are enough, through `Payable` those of the payables.
 * `createBatchCloth` spreads this list as well.
 */
const purchaseRefunds = ['PurchaseRefund', 'BatchCloth', 'Payable'] as const;
/**
 * The base of `fromFactories`, so what is added here also counts for bringing goods in from
 * factories. `deleteReception` doesn't use it and asks for `Reception` alone.
 */
const receptions = ['Reception', 'BatchCloth', 'Production', 'RawClothsReception', 'Payable'] as const;
/** Who looks after the goods in factories brings them in. */
const fromFactories = [...receptions, 'RawClothsShipment'] as const;
/**
 * The base of `picking` and of most changes to single rolls. Where it is spread beside other lists
 * a kind may come twice, as `BatchCloth` does in `createBatchCloth`; that changes nothing, since
 * one match is enough.
 */
const rolls = ['BatchCloth', 'Order', 'Production', 'Reception', 'TransferShipment'] as const;
/**
 * For dividing, holding and taking rolls out of stock. A role with only `OutStorages` gets in
 * because that page stands in `warehouse`; taken out there, it would no longer open any kind named
 * here.
 */
const picking = [...rolls, 'Preorder', 'RawClothsShipment', 'PurchaseRefund'] as const;
/**
 * Whoever opens only `Receivables` may price or update a shipment through `Receivable`, but
 * `deleteShipment` names `Shipment` alone, which needs `OutStorages` or a permit.
 */
const shipments = ['Shipment', 'Order', 'Production', 'Receivable'] as const;
/**
 * By pages this means `SpotOrderShipments`, `OutStorages` or one of the order pages.
 */
const spotOrders = ['SpotOrderShipment', 'Order'] as const;
// The permits to approve, ship and receive are those for shipments.
const transfers = ['TransferShipment', 'Order', 'Shipment'] as const;
/**
 * Also spread into the changes that create rolls or put them into stock, so a kind added here
 * gains those too. `deleteRefund` asks for `Refund` itself.
 */
const refunds = ['Refund', 'Receivable'] as const;
/**
 * The pages of `Customer` already contain those of the other three kinds. These still count for
 * permits: a role that holds just `Receivable.create` gets in only because `Receivable` is named.
 */
const debts = ['Receivable', 'Customer', 'Order', 'Shipment'] as const;
/**
 * Either side is enough, as the `Accounts` page belongs to both. `deposits` builds on this list.
 */
const accounts = ['Receivable', 'Payable'] as const;
/**
 * For the deposits themselves. Their recipes go by `orderSteps`, so a role with only the
 * `Deposits` page may create a deposit, but not a recipe for one.
 */
const deposits = [...accounts, ...orderSteps, 'RawClothsReception'] as const;
/**
 * `Production` comes twice, once through `purchaseSteps`, without effect. `createPayable` adds
 * `Reimbursement`: a role with only `RepayPayables` may create a payable, but not update or delete
 * it. Items of payables have a shorter list.
 */
const expenses = ['Payable', 'Production', 'StrikeOff', ...purchaseSteps] as const;
/** Bookkeepers price what others have moved. */
const bills = ['Payable', 'Production', 'Reception'] as const;

/**
 * Stands in the table in place of a list. It is a text and has no `some`, so whoever calls
 * `kindsOf` must tell it apart before passing the result on as kinds.
 */
const everybody = 'everybody';

/** Whether a role is told how much the company has sold for: it needs the amounts of the dashboard or of orders. */
export const seesTurnover = ({ name, permissions = [] }: Omit<Role, 'pages'>) =>
  name === 'root' ||
  permissions.some(
    ({ resource, permits }) =>
      (resource === 'AppDashboard' || resource === 'Order') &&
      permits.some((permit) => permit.value && permit.name === 'view_price'),
  );

/**
 * Every change that the app can ask for, and to which kinds of documents it belongs: who works with one of these may ask for
 * it. What follows by itself needs the rights of who began: 生产入仓 completes a plan.
 */
const changes = {
  // These two and `saveOptionalValues` belong to the record on which the file or the value hangs.
  createAttachment: everybody,
  deleteAttachment: everybody,

  // What comes back may have lost its label.
  createBatchCloth: [...rolls, ...refunds, ...purchaseRefunds],
  updateBatchCloth: rolls,
  batchUpdateBatchCloths: [...rolls, ...shipments],
  deleteBatchCloth: rolls,
  batchDeleteBatchCloth2: rolls,
  unpackBatchCloth: rolls,
  divideBatchCloth: picking,
  mergeBatchCloth: rolls,
  holdBatchClothStock: picking,
  releaseBatchClothStock: picking,
  putBatchClothIntoStock: [...rolls, ...refunds],
  putOrderBatchClothsIntoStock: rolls,
  getBatchClothOutOfStock: picking,
  putBatchClothBackToStock: picking,
  packBatchCloths: rolls,
  unpackBatchCloths: rolls,
  updatePackageNumber: rolls,
  createDefect: rolls,
  batchDeleteDefects: rolls,

  printBatchCloth: everybody,
  batchPrintBatchCloth: everybody,
  sendPrintCommand: everybody,
  batchSendPrintCommands: everybody,

  saveOptionalValues: everybody,
  updateOptionalColumn: ['Order', 'Shipment', 'Reception', 'Customer', 'Factory', 'Product'],

  createCustomer: ['Customer'],
  updateCustomer: ['Customer'],
  deleteCustomer: ['Customer'],
  mergeCustomers: ['Customer'],
  scanCustomer: everybody,
  createCurrencyAccount: ['Customer'],
  createAddress: contacts,
  updateAddress: contacts,
  deleteAddress: contacts,
  batchSortAddresses: contacts,
  createContact: contacts,
  updateContact: contacts,
  deleteContact: contacts,

  sendDeviceCommand: everybody,
  upgradeFirmware: everybody,
  updateWifi: ['Company'],
  connectWifi: ['Company'],

  createFactory: [...factories, ...products],
  updateFactory: factories,
  mergeFactories: factories,
  mergeSuppliers: factories,
  createRawClothsStock: factories,
  createRawClothsChange: [...factories, 'BatchCloth'],
  completeRawClothsStock: factories,
  restoreRawClothsStock: factories,
  batchCreateRawClothsUsages: factories,

  createRawClothsShipment: ['RawClothsShipment'],
  updateRawClothsShipment: ['RawClothsShipment'],
  updateRawClothsShipmentStatus: ['RawClothsShipment'],
  backToPickingRawClothsShipment: ['RawClothsShipment'],
  markRawClothsShipmentAsDelivered: ['RawClothsShipment'],
  markRawClothsShipmentItemAsDelivered: ['RawClothsShipment'],
  revertDeliveredRawClothsShipment: ['RawClothsShipment'],
  deleteRawClothsShipment: ['RawClothsShipment'],
  createRawClothsTransfer: factories,
  createRawClothsTransferFromProduction: factories,
  markRawClothsTransferAsArrived: factories,
  deleteRawClothsTransfer: factories,

  createReception: receptions,
  batchCreateReceptions2: receptions,
  batchCreateReceptionsFromRawClothsStock: fromFactories,
  createReceptionFromRawClothsStock: fromFactories,
  batchCreateReceptionsFromProductionWithStock: fromFactories,
  batchPutIntoRawClothsStocks: fromFactories,
  batchCreateRawClothsTransfers: factories,
  batchCreateRawClothsTransferFromProduction: factories,
  markReceptionAsArrived: receptions,
  finishReception: receptions,
  updateReception: receptions,
  updateReceptionItem: receptions,
  batchUpdateReceptionItemDetailPrice: bills,
  updateRawClothsTransferFinancialQuantity: bills,
  updateReceptionItemStock: receptions,
  deleteReception: ['Reception'],
  deleteReceptionItem: receptions,
  batchDeleteReceptions: receptions,
  allocBatchClothToReception: receptions,

  // Also with samples, by whoever has them made or chooses them.
  createShipment: [...shipments, 'Offer', 'Preorder', 'StrikeOff', 'Product'],
  createShipmentFromOrder: [...shipments, 'Offer', 'Preorder'],
  batchCreateShipments2: shipments,
  createLogisticsCompany: ['Shipment', 'Order', 'Receivable', 'RawClothsShipment'],

  createOffer: offers,
  updateOffer: offers,
  updateOfferItem: offers,
  deleteOffer: offers,
  deleteOfferItem: offers,
  batchDeleteOffers: offers,

  createWarehouseStock: [...rolls, 'RawCloth'],
  batchCreateBatchCloths: [...rolls, 'RawCloth'],

  createOrder: ['Order', 'Offer', 'Customer'],
  batchCreateOrders: ['Order', 'Offer', 'Customer'],
  updateOrder: orderSteps,
  deleteOrder: ['Order'],
  passOrderStatus: orderSteps,
  updateSubStatusHistories: orderSteps,
  followOrder: everybody,
  unfollowOrder: everybody,
  createShipmentFromOrderAuto: ['Order'],
  updateOrderItem: ['Order'],
  updateOrderItemPriceAndQuantity: ['Order'],
  deleteOrderItem: ['Order'],
  updateOrderStatusTransition: orderSteps,
  createDepositRecipe: orderSteps,
  updateDepositRecipe: orderSteps,

  createPayable: [...expenses, 'Reimbursement'],
  updatePayable: expenses,
  deletePayable: expenses,
  createPayableItem: ['Payable', 'RawClothsReception'],
  bulkCreatePayableItems: ['Payable', 'RawClothsReception'],
  deletePayableItem: ['Payable', 'RawClothsReception'],
  createDeposit: deposits,
  useDeposit: deposits,
  assignDeposit: deposits,
  deleteDeposit: deposits,
  createSkipDepositsApplication: deposits,
  batchUpdateRawClothsTransfersDetailPrice: bills,
  batchUpdateProductionDetailPrice: bills,
  batchUpdateSampleActualPrice: bills,

  batchGetBatchClothOutOfStock: picking,
  pickPackage: picking,
  unpickPackage: picking,
  batchDivideAndPickingBatchCloth: picking,

  createPreorder: ['Preorder', 'Shipment', 'Order'],
  finishPreorder: preorders,
  cancelPreorder: preorders,
  updatePreorderItem: preorders,
  deletePreorder: ['Preorder'],
  deletePreorderItem: ['Preorder'],
  allocBatchClothToPreorder: preorders,
  divideAndHoldingBatchCloth: preorders,

  createProductionType: planSteps,
  createProcedureType: planSteps,
  updateProcedureType: planSteps,

  createProduction: planSteps,
  createProductionsFromOrderAuto: planSteps,
  batchCreateProductions: [...planSteps, 'Offer'],
  updateProduction: planSteps,
  deleteProduction: ['Production'],
  updateProductionStatus: planSteps,
  updateProductionStatuses: [...planSteps, 'RawClothsShipment'],
  resetProductionToPending: planSteps,
  updateProductionFlowType: planSteps,
  createSubordinateProductionFirst: planSteps,
  createSubordinateProduction: planSteps,
  followProduction: everybody,
  unfollowProduction: everybody,
  batchCreateReceptions: receptions,
  batchCreateShipments: shipments,
  passProduction: planSteps,
  updateProcedure: planSteps,
  batchUpdateProcedures: planSteps,
  createOrUpdateDyeVatProgress: planSteps,
  createDigitalDyeVatProgress: planSteps,
  updateDigitalDyeVatProgress: planSteps,
  deleteDyeVatProgress: planSteps,
  deleteAllDyeVatProgresses: planSteps,
  createRawClothsUsage: planSteps,
  updateRawClothsUsage: planSteps,
  deleteRawClothsUsage: planSteps,
  returnBatchClothToFactory: planSteps,
  batchCancelReturnFromProduction: planSteps,

  createProduct: products,
  updateProduct: products,
  deleteProduct: products,
  batchDeleteProducts: products,
  createProductVariant: products,
  batchCreateProductVariants: products,
  updateProductVariant: products,
  mergeProductVariants: products,
  replaceRawCloth: products,
  createColor: products,
  updateColor: products,
  createOrUpdateFactoryColor: products,
  deleteFactoryColor: products,
  createPattern: products,
  deletePattern: products,
  createFactoryPattern: products,
  batchCreateFactoryPatterns: products,
  updateFactoryPattern: products,
  createOrUpdateFactoryPatternColor: products,
  updateFactoryPatternColor: products,
  createQualityControlTask: products,
  createProductCategory: products,
  updateProductCategory: products,
  deleteProductCategory: products,
  deleteProductVariant: products,
  deleteColor: products,
  deleteFactoryPattern: products,
  deleteFactoryPatternColor: products,

  createPurchaseRefund: purchaseRefunds,
  updatePurchaseRefundReturnStatus: purchaseRefunds,
  updatePurchaseRefundFinancialStatus: purchaseRefunds,
  updatePurchaseRefundExchangeStatus: purchaseRefunds,
  updatePurchaseRefundItemStock: purchaseRefunds,

  createRawClothsReceptionPurchase: purchaseSteps,
  updateRawClothsReception: purchaseSteps,
  updateRawClothsReceptionItem: purchaseSteps,
  updateRawClothsReceptionItemPrice: purchaseSteps,
  updateFinancialRawClothsReceptionItem: bills,
  receiveRawClothsReception: purchaseSteps,
  markRawClothsReceptionAsArrived: purchaseSteps,
  revertArrivedRawClothsReception: purchaseSteps,
  deleteRawClothsReception: purchaseSteps,
  deleteRawClothsReceptionAllQcTasks: purchaseSteps,

  createRawCloth: products,
  updateRawCloth: products,
  deleteRawCloth: products,
  createRawClothOffer: products,
  updateRawClothOffer: products,
  deleteRawClothOffer: products,
  createSupplier: factories,

  createInvoiceTitle: ['Receivable', 'Order', 'Customer'],
  createReceivable: debts,
  updateReceivable: debts,
  mergeReceivable: debts,
  createReceivableItem: debts,
  bulkCreateReceivableItems: debts,
  deleteReceivable: debts,
  deleteReceivableItem: debts,
  createAccount: accounts,
  updateAccount: accounts,
  createAccountChange: accounts,
  createAccountTransfer: accounts,
  deleteOrganizationAccount: contacts,

  createRefund: refunds,
  updateRefund: refunds,
  deleteRefund: ['Refund'],
  updateRefundReturnStatus: refunds,
  updateRefundRepairStatus: refunds,
  createRefundInternDeduction: refunds,
  allocReturnToStock: refunds,
  returnBatchClothToStock: refunds,
  returnBatchClothToShipper: purchaseRefunds,
  batchCancelReturnFromRefund: refunds,
  batchCancelReturnFromPurchaseRefund: purchaseRefunds,

  batchCreateStrikeOffs: ['StrikeOff', 'Shipment', 'Offer'],
  updateStrikeOff: samples,
  updateStrikeOffStatus: samples,
  deleteStrikeOff: samples,
  updateSample: [...samples, 'Payable'],

  updateShipmentStatus: shipments,
  batchUpdateShipmentsStatus: shipments,
  updateShipmentItemStatus: shipments,
  backToPickingShipment: shipments,
  directShipShipment: shipments,
  shipShipment: shipments,
  updateShipment: shipments,
  createShipmentInternDeduction: shipments,
  mergeShipment: shipments,
  cancelMergeShipment: shipments,
  deleteShipment: ['Shipment'],
  createShipmentItem: shipments,
  batchCreateShipmentItem: shipments,
  updateShipmentItem: shipments,
  batchUpdateShipmentItemPrices: shipments,
  updateShipmentItemStock: [...shipments, 'RawClothsShipment'],
  deleteShipmentItem: shipments,

  sendSmsCode: everybody,
  signInUser: everybody,
  refreshToken: everybody,
  checkRefreshToken: everybody,
  signInQR: everybody,
  signOutUser: everybody,

  actionSpotOrderShipment: spotOrders,
  updateSpotOrderShipment: spotOrders,
  batchClothsAllocateShipmentFromCustomerDemandOrder: spotOrders,
  cancelAllocShipmentFromCustomerDemandOrder: spotOrders,

  createEmployee: ['Company'],
  updateEmployee: everybody,
  updateEmployeeLeft: ['Company'],
  createRole: ['Company'],
  updateRole: ['Company'],
  createOrUpdatePermissions: ['Company'],
  updateSetting: ['Company'],
  createTrace: everybody,
  createBroadcast: factories,
  updateBroadcast: factories,
  deleteBroadcast: factories,

  createTodo: everybody,
  updateTodo: everybody,
  assignTodo: everybody,
  deleteTodo: everybody,
  toggleTodo: everybody,
  markNotificationAsRead: everybody,
  markAllNotificationAsRead: everybody,
  updateAuditingStatus2: everybody,
  createComment: everybody,
  // Only steps of plans show what was said about them with a way to delete it.
  deleteComment: planSteps,
  deleteDocument: debts,

  createTransferShipment: transfers,
  updateTransferShipment: transfers,
  updateTransferShipmentStatus: transfers,
  shipTransferShipment: transfers,
  batchCreateTransferShipmentItem: transfers,
  deleteTransferShipment: transfers,
  deleteTransferShipmentItem: transfers,

  createStockCheck: rolls,
  deleteStockCheck: rolls,
  checkBatchCloth: rolls,
  batchCheckBatchCloths: rolls,
  transferBatchCloth: rolls,
  completeStockCheck: rolls,
} as const satisfies Record<string, readonly Kind[] | typeof everybody>;

/**
 * The exact names in the table. They survive because `satisfies` checks the entries without
 * widening the type; with a plain `Record<string, …>` annotation this would be any string, and a
 * misspelt change would compile.
 */
export type Change = keyof typeof changes;

/** Undefined for a change that is missing in the table. */
export const kindsOf = (change: string): readonly Kind[] | typeof everybody | undefined =>
  changes[change as Change];

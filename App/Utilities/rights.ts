import type { Page } from './workTab';

// Who may ask for which change. The server refuses by these tables, and the app doesn't offer what they refuse: steps of
// the daily work have wide lists, what can't be taken back has one owner, and a permit opens what it names.

type Pages = readonly Page[];

// The pages of the Work menu, by trade.
const sales: Pages = ['Order'];
const preorders: Pages = ['PreorderList'];
const offers: Pages = ['Offers', 'BatchAddOfferItems'];
const samples: Pages = ['StrikeOffs'];
const customers: Pages = ['CustomerList'];
const goods: Pages = ['Products', 'ProductVariantList', 'Colors', 'PatternList', 'ProductCategories'];
const purchases: Pages = ['RawClothReceptionsPurchase', 'PurchaseRefunds', 'RawClothList'];
const production: Pages = [
  'Productions',
  'SelfProductions',
  'NewProductions',
  'ProduceOrders',
  'OrdersWithProduction',
  'OrdersWithProductions',
];
const factories: Pages = [
  'RawClothShipments',
  'FactoryExitOrderWizard',
  'RawClothsTransferList',
  'ProductVariantsWithStock',
];
const receptions: Pages = ['IncomingStorageList'];
const refunds: Pages = ['Refunds'];
const stock: Pages = [
  'IncomingStorageByPosition',
  'BatchClothsList',
  'Warehouses',
  'StockCheck',
  'BatchClothPackaging',
  'MergeCloth',
  'DivideClothSelect',
  'CreateWarehouseStock',
  'CategoryStockReport',
];
const spotOrders: Pages = ['SpotOrderShipments'];
const transfers: Pages = ['TransferShipments'];
const accounts: Pages = ['Deposits', 'Accounts'];
const receivables: Pages = ['Receivables', 'ReceivableItems', 'ReceivableStatistics', ...accounts];
const payables: Pages = [
  'Payables',
  'PayableItems',
  'PayableStatistics',
  'ProcessingPayables',
  'RawClothReceptionPurchasePayables',
  ...accounts,
];

// These pages also show samples to who sells them: they open steps, and make nobody an owner.
const orders: Pages = [...sales, 'SampleOrder'];
const plans: Pages = [...production, 'SampleProductions', 'SampleSelfProductions'];
const warehouse: Pages = [...stock, 'RawBatchCloths'];
const shipments: Pages = ['OutStorages'];

// Several trades have a hand in most documents: who packs an order's rolls also leads the order on.
const followers = [...orders, ...plans];
const keepers = [...receptions, ...warehouse, ...shipments];
const planners = [...followers, ...receptions];
const buyers: Pages = [...purchases, ...planners, 'RawClothReceptionPurchasePayables'];
const receivers = [...followers, ...purchases, ...factories, ...payables, ...keepers];
const handlers = [...followers, ...keepers, ...transfers];
const senders = [...followers, ...purchases, ...factories, ...keepers];
const pickers = [...senders, ...preorders, ...transfers];
const sellers = [...orders, ...customers, ...offers, ...preorders];
const shippers = [...followers, ...shipments, ...receivables];
const choosers = [...goods, ...followers, ...purchases, ...keepers, ...preorders, ...offers, ...samples];
const contacts = [
  ...sellers,
  ...followers,
  ...purchases,
  ...factories,
  ...shipments,
  ...receptions,
  ...receivables,
  ...payables,
];
// Factories and suppliers are the partners of those who have cloth made or buy it.
const partners = [...planners, ...purchases, ...factories, ...shipments, ...payables];
const nobody: Pages = [];

export type Words<S extends string, Found = never> = S extends `${infer Word} ${infer Rest}`
  ? Words<Rest, Found | Word>
  : Found | S;

/** What can't be taken back isn't a step: it belongs into `finals`. */
type Step<S extends string> =
  Extract<Words<S>, `${'delete' | 'batchDelete' | 'merge'}${string}`> extends never
    ? unknown
    : { belongsInto: 'finals' };

const by = <const S extends readonly string[]>(pages: Pages, ...changes: S & Step<S[number]>) =>
  [pages, ...(changes as S)] as const;

/** The daily work, by the pages from which it is done. What follows by itself needs the rights of who began. */
const steps = [
  by(contacts, 'createAddress updateAddress batchSortAddresses createContact updateContact'),
  // Most forms take a new company of these by its name.
  by(
    [...contacts, ...goods, ...warehouse, ...samples, ...refunds, ...transfers],
    'updateOptionalColumn createLogisticsCompany createInvoiceTitle',
  ),
  // Where a customer is chosen, his phone may be missing.
  by([...sellers, ...shipments, ...receivables], 'createCustomer updateCustomer createCurrencyAccount'),
  // Where goods come in or are planned, so are their codes.
  by(
    [...choosers, ...receivers],
    'createFactory createSupplier updateColor updateProductVariant createOrUpdateFactoryPatternColor',
  ),
  by(partners, 'updateFactory createBroadcast updateBroadcast'),

  // Whoever chooses goods makes those that are missing.
  by(
    choosers,
    'createProduct updateProduct createProductCategory updateProductCategory createQualityControlTask',
    'createProductVariant batchCreateProductVariants',
    'createColor createOrUpdateFactoryColor',
    'createPattern createFactoryPattern batchCreateFactoryPatterns updateFactoryPatternColor',
    'updateRawCloth createRawClothOffer updateRawClothOffer',
  ),

  by([...sellers, ...samples, ...shipments, ...receivables], 'createOrder batchCreateOrders'),
  by(orders, 'updateOrderItem updateOrderItemPriceAndQuantity'),
  by(
    [...followers, ...shipments],
    'updateOrder passOrderStatus updateSubStatusHistories updateOrderStatusTransition',
    'createDepositRecipe updateDepositRecipe',
  ),
  by([...orders, ...preorders, ...shipments], 'createPreorder'),
  by(
    [...preorders, ...shipments],
    'updatePreorderItem allocBatchClothToPreorder divideAndHoldingBatchCloth',
    'finishPreorder cancelPreorder',
  ),
  by([...orders, ...offers, ...shipments], 'createOffer updateOffer updateOfferItem'),
  by([...followers, ...offers, ...samples, ...shipments], 'batchCreateStrikeOffs updateStrikeOffStatus'),
  by([...followers, ...samples, ...shipments, ...payables], 'updateSample'),

  by([...planners, ...offers], 'createProduction createProductionsFromOrderAuto batchCreateProductions'),
  by(
    planners,
    'updateProduction updateProductionStatus updateProductionFlowType passProduction',
    'createSubordinateProductionFirst createSubordinateProduction createProductionType',
    'createProcedureType updateProcedureType updateProcedure batchUpdateProcedures',
    'createOrUpdateDyeVatProgress createDigitalDyeVatProgress updateDigitalDyeVatProgress',
    'returnBatchClothToFactory batchCancelReturnFromProduction',
  ),
  // Keepers feed plans, and send away or take in what has become of them.
  by([...planners, ...keepers], 'createRawClothsUsage updateRawClothsUsage'),
  by(receivers, 'updateProductionStatuses batchCreateRawClothsUsages'),

  by(
    buyers,
    'createRawClothsReceptionPurchase updateRawClothsReception receiveRawClothsReception',
    'updateRawClothsReceptionItem updateRawClothsReceptionItemPrice',
    'markRawClothsReceptionAsArrived revertArrivedRawClothsReception',
  ),
  by(
    [...purchases, ...payables, ...keepers],
    'createPurchaseRefund updatePurchaseRefundReturnStatus updatePurchaseExchangeStatus',
    'updatePurchaseFinancialStatus updatePurchaseRefundItemStock',
    'returnBatchClothToShipper batchCancelReturnFromPurchaseRefund',
  ),

  by(
    receivers,
    'createReception batchCreateReceptions batchCreateReceptions2 createReceptionFromRawClothsStock',
    'batchCreateReceptionsFromRawClothsStock batchCreateReceptionsFromProductionWithStock',
    'markReceptionAsArrived finishReception updateReception updateReceptionItem updateReceptionItemStock',
    'allocBatchClothToReception createRawClothsChange batchPutIntoRawClothsStocks',
    'createRawClothsStock completeRawClothsStock restoreRawClothsStock',
    'createRawClothsTransfer createRawClothsTransferFromProduction markRawClothsTransferAsArrived',
    'batchCreateRawClothsTransfers batchCreateRawClothsTransferFromProduction',
  ),
  by(
    senders,
    'createRawClothsShipment updateRawClothsShipment updateRawClothsShipmentStatus',
    'backToPickingRawClothsShipment revertDeliveredRawClothsShipment',
    'markRawClothsShipmentAsDelivered markRawClothsShipmentItemAsDelivered',
  ),

  // What comes back may have lost its label.
  by([...pickers, ...refunds, ...receivables, ...payables], 'createBatchCloth putBatchClothIntoStock'),
  by([...pickers, ...receivables], 'updateBatchCloth batchUpdateBatchCloths'),
  by(
    handlers,
    'packBatchCloths unpackBatchCloth unpackBatchCloths updatePackageNumber createDefect',
    'putOrderBatchClothsIntoStock transferBatchCloth',
    'createStockCheck checkBatchCloth batchCheckBatchCloths completeStockCheck',
  ),
  by(
    pickers,
    'createWarehouseStock batchCreateBatchCloths divideBatchCloth batchDivideAndPickingBatchCloth',
    'holdBatchClothStock releaseBatchClothStock pickPackage unpickPackage',
    'getBatchClothOutOfStock batchGetBatchClothOutOfStock putBatchClothBackToStock',
  ),
  by([...pickers, ...receivables], 'updateShipmentItemStock'),

  // Also with samples, by whoever has them made or chooses them.
  by(
    [...shippers, ...sellers, ...samples, ...goods],
    'createShipment createShipmentFromOrder batchCreateShipments2',
  ),
  by(
    shippers,
    'batchCreateShipments createShipmentItem batchCreateShipmentItem',
    'updateShipment updateShipmentStatus batchUpdateShipmentsStatus updateShipmentItemStatus',
    'updateShipmentItem batchUpdateShipmentItemPrices createShipmentInternDeduction',
    'backToPickingShipment directShipShipment shipShipment',
  ),
  by([...orders, ...shipments, ...spotOrders], 'actionSpotOrderShipment updateSpotOrderShipment'),
  by(
    [...orders, ...keepers, ...transfers],
    'createTransferShipment batchCreateTransferShipmentItem',
    'updateTransferShipment updateTransferShipmentStatus shipTransferShipment',
  ),
  by(
    [...refunds, ...shipments, ...receivables],
    'createRefund updateRefund updateRefundReturnStatus updateRefundRepairStatus createRefundInternDeduction',
    'allocReturnToStock returnBatchClothToStock batchCancelReturnFromRefund',
  ),

  by(
    [...orders, ...customers, ...shipments, ...receivables],
    'createReceivable updateReceivable createReceivableItem bulkCreateReceivableItems',
  ),
  by([...buyers, ...samples, ...payables], 'updatePayable'),
  // The others claim back what they have laid out themselves.
  by([...buyers, ...samples, ...payables, 'RepayPayables'], 'createPayable'),
  by([...purchases, ...payables], 'createPayableItem bulkCreatePayableItems'),
  by(
    [...purchases, ...shippers, ...payables],
    'createDeposit useDeposit assignDeposit createSkipDepositsApplication',
  ),
  by([...receivables, ...payables], 'createAccount updateAccount createAccountChange createAccountTransfer'),
  // Bookkeepers price what others have moved.
  by(
    [...planners, ...payables],
    'batchUpdateReceptionItemDetailPrice batchUpdateRawClothsTransfersDetailPrice',
    'batchUpdateProductionDetailPrice batchUpdateSampleActualPrice',
    'updateFinancialRawClothsReceptionItem updateRawClothsTransferFinancialQuantity',
  ),

  // Only a permit opens these: see `permits`.
  by(
    nobody,
    'createShipmentFromOrderAuto createRawCloth updateFactoryPattern updateStrikeOff',
    'batchClothsAllocateShipmentFromCustomerDemandOrder cancelAllocShipmentFromCustomerDemandOrder',
  ),
  // The company's own affairs are its leaders'.
  by(
    nobody,
    'createEmployee updateEmployeeLeft createRole updateRole createOrUpdatePermissions updateSetting',
    'updateWifi connectWifi',
  ),
] as const;

/** What can't be taken back: voids, merges and plans that begin anew. It is up to those who work with such records. */
const finals = [
  [sales, 'deleteOrder deleteOrderItem'],
  [preorders, 'deletePreorder deletePreorderItem'],
  [offers, 'deleteOffer deleteOfferItem batchDeleteOffers'],
  [samples, 'deleteStrikeOff'],
  [customers, 'deleteCustomer mergeCustomers'],
  // Only contacts of those with whom the role works: see `bearers`.
  [contacts, 'deleteAddress deleteContact'],
  [partners, 'deleteOrganizationAccount'],
  [
    goods,
    'deleteProduct batchDeleteProducts deleteProductVariant mergeProductVariants deleteProductCategory',
    'deleteColor deleteFactoryColor deletePattern deleteFactoryPattern deleteFactoryPatternColor',
  ],
  [
    purchases,
    'deleteRawCloth deleteRawClothOffer replaceRawCloth mergeSuppliers',
    'deleteRawClothsReception deleteRawClothsReceptionAllQcTasks',
  ],
  [
    production,
    'deleteProduction resetProductionToPending deleteRawClothsUsage deleteDyeVatProgress',
    'deleteAllDyeVatProgresses deleteComment mergeFactories deleteBroadcast',
  ],
  [factories, 'deleteRawClothsShipment deleteRawClothsTransfer'],
  [receptions, 'deleteReception deleteReceptionItem batchDeleteReceptions'],
  [
    [...stock, ...receptions],
    'deleteBatchCloth batchDeleteBatchCloth2 mergeBatchCloth batchDeleteDefects',
    'deleteShipment deleteShipmentItem mergeShipment cancelMergeShipment',
  ],
  [stock, 'deleteStockCheck'],
  [transfers, 'deleteTransferShipment deleteTransferShipmentItem'],
  [refunds, 'deleteRefund'],
  [receivables, 'deleteReceivable deleteReceivableItem mergeReceivable deleteDocument'],
  [payables, 'deletePayable deletePayableItem'],
  [accounts, 'deleteDeposit'],
] as const;

/** Whoever may ask for these changes works with the customer, or with the factory or supplier, that a contact leads to. */
export const bearers = {
  Customer: 'updateCustomer',
  Factory: 'updateFactory',
  Supplier: 'updateFactory',
} as const;

/** Whoever made a record, sells, buys or looks after it, or was given that step, may also take it back. */
export const owners = [
  'creator',
  'operator',
  'sellers',
  'buyers',
  'connectors',
  'assignees',
  'allocEmployees',
] as const;

/** What a permit opens to its holder, whatever else he may open; those that aren't here only show more. */
const permits = {
  'Customer.update_billing_interval': 'updateCustomer',
  'FactoryPattern.update': 'updateFactoryPattern',
  'OrderItem.update_price': 'updateOrderItemPriceAndQuantity',
  'PayableItem.create': 'createPayableItem bulkCreatePayableItems',
  'Product.update_price': 'updateProduct updateProductVariant',
  'Production.update_raw_cloths_usage': 'updateRawClothsUsage',
  'PurchaseRefund.approve': 'updatePurchaseRefundReturnStatus',
  'RawCloth.create': 'createRawCloth',
  'RawClothsReception.destroy': 'deleteRawClothsReception',
  'RawClothsReceptionItem.update': 'updateRawClothsReceptionItem updateRawClothsReceptionItemPrice',
  'Receivable.update_core': 'updateReceivable',
  'ReceivableItem.create': 'createReceivableItem bulkCreateReceivableItems',
  'Refund.approve': 'updateRefundReturnStatus',
  'Shipment.approve': 'updateShipmentStatus batchUpdateShipmentsStatus updateTransferShipmentStatus',
  'Shipment.pass_ship':
    'createShipmentFromOrderAuto ' +
    'shipShipment directShipShipment batchUpdateShipmentsStatus shipTransferShipment',
  'Shipment.pass_receive': 'updateShipmentStatus batchUpdateShipmentsStatus updateTransferShipmentStatus',
  'ShipmentItem.update_price': 'updateShipmentItem batchUpdateShipmentItemPrices',
  'ShipmentItem.update_quantity_unit': 'updateShipmentItem',
  'SpotOrderShipment.allocate_functions':
    'actionSpotOrderShipment ' +
    'batchClothsAllocateShipmentFromCustomerDemandOrder cancelAllocShipmentFromCustomerDemandOrder',
  'SpotOrderShipment.pass_ship': 'actionSpotOrderShipment',
  'SpotOrderShipment.sales_functions': 'actionSpotOrderShipment updateSpotOrderShipment',
  'StrikeOff.approve': 'updateStrikeOffStatus',
  'StrikeOff.confirm': 'updateStrikeOffStatus',
  'StrikeOff.update': 'updateStrikeOff updateSample',
} as const;

/** The first three belong to the record on which the file or the value hangs. */
const everybodys = [
  'createAttachment deleteAttachment saveOptionalValues',
  'sendSmsCode signInUser refreshToken checkRefreshToken signInQR signOutUser',
  'printBatchCloth batchPrintBatchCloth sendPrintCommand batchSendPrintCommands sendDeviceCommand upgradeFirmware',
  'scanCustomer followOrder unfollowOrder followProduction unfollowProduction createTrace updateEmployee',
  'createTodo updateTodo assignTodo deleteTodo toggleTodo markNotificationAsRead markAllNotificationAsRead',
  'updateAuditingStatus2 createComment',
] as const;

type ChangesIn<Rows extends readonly (readonly [Pages, ...string[]])[]> = Rows[number] extends infer Row
  ? Row extends readonly [Pages, ...infer Changes extends string[]]
    ? Words<Changes[number]>
    : never
  : never;

/** Every change that the app can ask for. */
export type Change = ChangesIn<typeof steps | typeof finals> | Words<(typeof everybodys)[number]>;

type Role = {
  name?: string;
  /** Of the Work menu, those that it opens. */
  pages: readonly string[];
  permissions?: readonly { resource: string; permits: readonly { name: string; value: boolean }[] }[];
};

const words = (text: string) => text.split(' ').filter(Boolean);
const everybody = new Set(everybodys.flatMap(words));
const isFinalChange = new Set(finals.flatMap(([, ...changes]) => changes.flatMap(words)));
const pagesFor = new Map(
  [...steps, ...finals].flatMap(([pages, ...changes]) => {
    const opening = new Set<string>(pages);
    return changes.flatMap(words).map((change) => [change, opening] as const);
  }),
);

/** Whether somebody has said whose a change is. */
export const isSorted = (change: string) => everybody.has(change) || pagesFor.has(change);

/** Whether a change can't be taken back. Whatever leads to it is red. */
export const isFinal = (change: string) => isFinalChange.has(change);

/** Whether those who are named on a record may ask for the change there, too: not for what only a permit opens. */
export const isOpenToNamed = (change: string) => !!pagesFor.get(change)?.size;

/** Whether a role may ask for a change on any record; one that nobody has sorted is its leaders'. */
export function mayAsk({ name, pages, permissions = [] }: Role, change: string) {
  if (name === 'root' || everybody.has(change)) return true;
  const opening = pagesFor.get(change);
  const opens = ({ resource, permits: given }: NonNullable<Role['permissions']>[number]) =>
    given.some(
      (permit) =>
        permit.value &&
        words(permits[`${resource}.${permit.name}` as keyof typeof permits] ?? '').includes(change),
    );
  return pages.some((page) => opening?.has(page)) || permissions.some(opens);
}

/** Whether a role is told how much the company has sold for: it needs the amounts of the dashboard or of orders. */
export const seesTurnover = ({ name, permissions = [] }: Omit<Role, 'pages'>) =>
  name === 'root' ||
  permissions.some(
    ({ resource, permits }) =>
      (resource === 'AppDashboard' || resource === 'Order') &&
      permits.some((permit) => permit.value && permit.name === 'view_price'),
  );

/*
 * Checks which variables a query wrapper chooses for its first request; nothing is sent. A row of
 * the table holds a wrapper, the way its screen was opened, and the variables wanted. One test
 * turns the opening into a source of route, props and state, hands it to `options.variables` and
 * compares the result. The rest of the state comes from the real store, and the clock is frozen,
 * as the month queries reckon from today.
 */
import type { QueryWrapper, Source } from '@/Data/query';
import { findCloth } from '@/Screens/BatchCloths/queries';
import { fetchOrderItemForCustomerDetail } from '@/Screens/Orders/orderItemQueries';
import { fetchOrders } from '@/Screens/Orders/queries';
import {
  fetchAllProductsPaginationWithoutVariants,
  fetchAllProductsSimple,
  fetchSimpleProductsPagination,
} from '@/Screens/Products/queries';
import {
  fetchAllFinishedProductVariant,
  fetchAllFinishedProductVariantForCreateOrder,
  fetchProductVariantsByIds,
} from '@/Screens/Products/variantQueries';
import store from '@/Store/store';
import { fetchOrderWithBatchCloths, fetchQcReport } from '../App/Screens/Documents/queries';
import {
  fetchPayableMonthTransactions,
  fetchReceivableMonthTransactions,
} from '../App/Screens/Documents/Statements/transactionQueries';
import { fetchBatchClothMetaForPickedBatchClothDetail } from '../App/Screens/Picking/queries';

/**
 * What is left out counts differently: `props` and `shown` become empty objects in the test, but
 * `params` stays undefined. A row with `{}` therefore also proves that the wrapper copes with a
 * route without params. `shown` replaces single entries of the print settings and leaves the
 * others as the store has them.
 */
type Opening = { params?: object; props?: object; shown?: object };

/**
 * The order wanted of `fetchOrders` when the screen names none.
 */
const newest = { field: 'CreatedAt', direction: 'DESC' };
/**
 * Both rows that use this get both shippers, so that `shipperType` alone decides between f1 and
 * s1.
 */
const shippers = { factoryShipperId: { value: 'f1' }, supplierId: { value: 's1' } };

/** What a screen asks for first, by how it was opened. */
const openings: [QueryWrapper, Opening, object][] = [
  [fetchSimpleProductsPagination, {}, { variantCategory: 'finished' }],
  [
    fetchSimpleProductsPagination,
    { params: { defaultFilterValue: { variantCategories: ['intermediary'], variantCategory: 'raw' } } },
    { variantCategory: 'intermediary' },
  ],
  [
    fetchAllProductsPaginationWithoutVariants,
    {
      props: { initialData: { defaultFilterValue: { perPage: 5, variantCategories: ['raw'] } } },
      params: { defaultFilterValue: { variantCategories: ['material'] } },
    },
    { page: 1, perPage: 5, variantCategories: ['material'] },
  ],
  [fetchAllProductsSimple, {}, { perPage: 20 }],
  [fetchAllProductsSimple, { props: { productsPerPage: 50 } }, { perPage: 50 }],
  [fetchAllFinishedProductVariant, { props: { initialData: { sample: false } } }, { sample: false }],
  [
    fetchAllFinishedProductVariant,
    { props: { warehouseId: 'own' }, params: { warehouseId: 'route', productId: 'p1' } },
    { warehouseId: 'own', productId: 'p1', variantCategories: ['finished', 'intermediary'] },
  ],
  [fetchAllFinishedProductVariantForCreateOrder, {}, { sample: undefined, stockStatuses: undefined }],
  [
    fetchAllFinishedProductVariantForCreateOrder,
    { props: { initialData: { formType: 'Shipment' } } },
    { stockStatuses: ['in_stock'] },
  ],
  [
    fetchAllFinishedProductVariantForCreateOrder,
    { props: { initialData: { sample: 'samples' } } },
    { sample: true },
  ],
  [
    fetchAllFinishedProductVariantForCreateOrder,
    { props: { initialData: { sample: 'goods' } } },
    { sample: false },
  ],
  [
    fetchProductVariantsByIds,
    { params: { shipperType: { value: 'Factory' }, ...shippers } },
    { shipperId: 'f1' },
  ],
  [
    fetchProductVariantsByIds,
    { params: { shipperType: { value: 'Supplier' }, ...shippers } },
    { shipperId: 's1' },
  ],

  [
    fetchBatchClothMetaForPickedBatchClothDetail,
    { params: { metaValue: { ids: [], packageIds: ['p1'] } } },
    { packageIds: ['p1'], packed: true },
  ],

  [fetchOrders, {}, { page: 1, perPage: 10, completed: false, productVariantId: null, orderBy: newest }],
  [
    fetchOrders,
    { params: { defaultFilterValue: { completed: null, orderTypeId: 't1' } } },
    { completed: null, orderTypeId: 't1' },
  ],
  [fetchOrderItemForCustomerDetail, { params: { id: '', colorId: '' } }, { customerId: null, colorId: null }],
  [
    fetchOrderWithBatchCloths,
    { shown: { numberSort: true } },
    { id: '', orderBy: { field: 'VatCount', direction: 'ASC' } },
  ],
  [fetchOrderWithBatchCloths, { shown: { numberSort: true, needShowDyeVat: true } }, { orderBy: undefined }],
  [
    fetchQcReport,
    { params: { itemType: 'OrderItem' }, shown: { orderItem_vatNum: false, orderItem_note: true } },
    {
      columns: expect.not.arrayContaining(['vat_num']),
      mode: 'simple',
      orderBy: { field: 'VatCount', direction: 'ASC' },
    },
  ],
  [
    fetchQcReport,
    { params: { itemType: 'ShipmentItem' }, shown: { needPicture: true, needShowDyeVatMode: true } },
    { itemColumns: ['image'], mode: 'grouped', orderBy: null },
  ],
  [fetchReceivableMonthTransactions, {}, { year: 2025, month: 12, reportType: 'receivable' }],
  [fetchPayableMonthTransactions, {}, { year: 2025, month: 12, reportType: 'payable' }],
  [findCloth, { params: { code: '2603090001', id: '1' } }, { code: '2603090001', deleted: null, pack: null }],
];

// Months count from 0, so today is 31 January 2026, and the month before it lies in another year:
// both month queries must answer 12 and 2025, not 0 and 2026. Imports run before this hook, so a
// module that reads the clock while it loads still sees the real time.
beforeAll(() => jest.useFakeTimers({ now: new Date(2026, 0, 31) }));

// Rows are told by their index. Where props and params both name a value, the row fixes which one
// wins: in the third, the props' 5 per page stays while the route's `material` replaces `raw`, but
// a `warehouseId` of the props beats the one of the route.
test.each(openings)('opening %#', ({ options }, { params, props = {}, shown = {} }, expected) => {
  const saved = store.getState();
  // Copies each level on the way down to `payload` instead of writing into the store, so that the
  // settings of one row don't reach the next.
  const state = {
    ...saved,
    printSetting: { ...saved.printSetting, payload: { ...saved.printSetting.payload, ...shown } },
  };
  const source = { route: { key: '', name: '', params }, props, state } as Source;
  // Compares only the keys that the row lists, so a row can keep to the variables it is about. A
  // key listed as undefined is checked too: the row fails if the variable holds a value.
  expect(options.variables!(source)).toMatchObject(expected);
});

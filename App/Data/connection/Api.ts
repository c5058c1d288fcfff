/*
 * Turns method calls into HTTP requests to one base address, and the answers into a `Reply`. A
 * named method fills its path, through `at` where an argument stands in it, and goes by `get`,
 * `post` or `put`, or straight to `client`, which adds the headers, sends the request with
 * `fetchWithin` and judges the body. A request that fails there is logged and comes back with `ok`
 * false, so callers have to look at `ok` before they use `data`. Of the two clients made here, the
 * default one sends the session's token and `passportAPI` doesn't.
 */
import { API_URL, DEVICE_UUID, PASSPORT_URL } from '@/Platform/settings';
import { readSession } from '../session';
import { fetchWithin, fresh, patience } from './http';

type Id = string | number;
type Values = Record<string, unknown>;

/** `ok` only when the exchange succeeded and the body tells of a success, too. */
export type Reply = { ok: boolean; status: string; data: any };

/**
 * A path with arguments: typed or scanned ones, which must not lead elsewhere. A lone "." or ".." would, even encoded
 * once.
 */
const at = (parts: TemplateStringsArray, ...ids: Id[]) =>
  String.raw(
    { raw: parts },
    ...ids.map((id) => encodeURIComponent(id).replace(/^\.\.?$/, (dots) => '%252E'.repeat(dots.length))),
  );

/**
 * Leaves out what is undefined or null, but keeps 0, false and an empty text: `{ page: 0, state:
 * undefined }` gives `?page=0`. With nothing left it gives an empty text, so that the path doesn't
 * end in a bare question mark.
 */
function search(query: Values = {}) {
  const given = Object.entries(query).filter(([, value]) => value !== undefined && value !== null);
  return given.length ? `?${new URLSearchParams(given.map(([name, value]) => [name, String(value)]))}` : '';
}

/**
 * Runs for each request, not once per client. Without a token the result is falsy, and spreading
 * that into the headers adds nothing.
 */
const asUser = async () => {
  const { token } = await readSession();
  return token && { Authorization: `Bearer ${token}` };
};

/**
 * Every endpoint of the business server's REST interface. None rejects: a request that failed gives a reply that isn't
 * `ok`. `identify` gives the headers that tell who asks; forms carry pictures.
 */
export function restClient(base: string, identify?: typeof asUser) {
  // The path has to be encoded already: it is sent as it comes, apart from its leading slashes.
  async function client(method: string, path: string, body?: Values | FormData): Promise<Reply> {
    const isForm = body instanceof FormData;
    // The boundary of a form stands in its content type, which only `fetch` knows.
    const headers = {
      ...fresh,
      ...(await identify?.()),
      ...(body && !isForm && { 'Content-Type': 'application/json' }),
    };
    // Base and path meet at exactly one slash, whether the base ends in none or several: `base//`
    // and `/api/v1/colors` give `base/api/v1/colors`.
    const address = `${base.replace(/\/+$/, '')}/${path.replace(/^\/+/, '')}`;
    // Without a body `JSON.stringify` gives undefined, so a GET, or a PUT such as
    // `cancelOutStorage`, carries none.
    const request = { method, headers, body: isForm ? body : JSON.stringify(body) };
    try {
      // The `await` matters: without it a rejection would pass by the `catch` below and reach the
      // caller. The body is parsed in the callback, so one that isn't JSON counts as a failed
      // request as well.
      return await fetchWithin(patience, address, request, async (response) => {
        const data = await response.json();
        // The body's `status` goes before its `code`, and as text, so that 200 and '200' are
        // alike. An HTTP 200 with `{ code: 500 }` gives the status '500' and isn't `ok`; a body
        // with neither gives '' and isn't `ok`, either.
        const status = String(data?.status ?? data?.code ?? '');
        // `data` is handed over on a refusal, too, so that the caller can read what the server
        // says about it.
        return { ok: response.ok && status === '200', status, data };
      });
    } catch (error) {
      console.warn(path, error);
      // An empty status with undefined `data` is also what a failed connection looks like, so
      // nothing may be read from `data` here.
      return { ok: false, status: '', data: undefined };
    }
  }

  // Adds a question mark of its own whenever `query` has something in it. The methods below whose
  // path already has one therefore pass no `query`.
  const get = (path: string, query?: Values) => client('GET', path + search(query));
  const post = (path: string, body: Values | FormData) => client('POST', path, body);
  const put = (path: string, body?: Values | FormData) => client('PUT', path, body);

  return {
    client,
    login: (account: Values) => post('/api/v1/sessions/login', account),
    logout: () => client('DELETE', '/api/v1/sessions/logout'),
    scanLogin: (login: Values) => put('/api/v1/login_status/login', login),
    sendSMSCode: (mobile: string) => post('/api/v1/sessions', { mobile, device_uuid: DEVICE_UUID }),
    getNotification: () => get('/api/v1/notifications'),
    getStaff: () => get('/api/v1/staffs/get_current_staff'),
    getOrders: (query?: Values) => get('/api/v1/orders.json', query),
    getOrganizations: () => get('/api/v1/customers?organization_type=customer'),
    getAddressesByOrgId: (id: Id) => get(at`/api/v1/customers/${id}/addresses.json`),
    getContactsByOrgId: (id: Id) => get(at`/api/v1/customers/${id}/contacts.json`),
    getStaffs: () => get('/api/v1/staffs'),
    getSalers: () => get('/api/v1/staffs?role_name=sales'),
    getOrderType: () => get('/api/v1/order_types'),
    // `at` encodes arguments behind the question mark, too: an id `a&b=c` arrives as `a%26b%3Dc`
    // and can't add a parameter.
    getProductStockInfo: (id: Id) => get(at`/api/v1/products/stock_info?id=${id}`),
    getOrderIndex: () => get('/api/v1/orders/simple_index'),
    getProductCategories: () => get('/api/v1/product_categories/categories.json?level=1'),
    getRawCloths: () => get('/api/v1/raw_cloths/simple_index'),
    getFlowerPatterns: () => get('/api/v1/flower_patterns/simple_index'),
    setFlowerPattern: (id: Id, changes: Values) => put(at`/api/v1/flower_patterns/${id}`, changes),
    getSubProducts: (id: Id) => get(at`/api/v1/product_categories/categories.json?level=2&id=${id}`),
    getSubProductTypes: (id: Id) => get(at`/api/v1/product_categories/product_categories.json?id=${id}`),
    getProducts: (id: Id) => get(at`/api/v1/products.json?category_id=${id}`),
    setProductInfo: (id: Id, changes: Values) => put(at`/api/v1/products/${id}`, changes),
    getProductStock: (id: Id) => get(at`/api/v1/products/${id}/stock_check?yard_count=1`),
    createOrder: (order: Values) => post('/api/v1/orders', order),
    createBatchCloth: (cloth: Values) => post('/api/v1/batch_cloths', cloth),
    getOutStorage: (query?: Values) => get('/api/v1/out_storage_requests', query),
    getOutStorageDetail: (id: Id) => get(at`/api/v1/out_storage_requests/${id}`),
    getIncomingStorage: (query?: Values) => get('/api/v1/goods_receive_records', query),
    getIncomingStorageTitleCount: () => get('/api/v1/goods_receive_records/counts.json'),
    getIncomingStoragTrashed: (query?: Values) => get('/api/v1/goods_receive_records/trashed', query),
    // The id goes through `search` instead of `at`; `URLSearchParams` encodes it.
    getGoodsReceiveRecord: (id: Id) => get('/api/v1/goods_receive_records/get_goods_receive_record', { id }),
    // The form reaches `client` as it is. Made into JSON it would lose its pictures.
    uploadRelationProductImage: (form: FormData) =>
      put('/api/v1/goods_receive_records/upload_relation_product_image', form),
    uploadExpressImage: (form: FormData) => put('/api/v1/goods_receive_records/upload_express_image', form),
    updateRealQty: (quantities: Values) => put('/api/v1/goods_receive_records/update_real_qty', quantities),
    searchBatchCloths: (uuid: Id) => get(at`/api/v1/batch_cloths/search?uuid=${uuid}`),
    incomeStorage: (request: Values) => put('/api/v1/batch_cloths/in_storage_request', request),
    outStorageComplete: (request: Values) =>
      put('/api/v1/out_storage_requests/out_storage_complete', request),
    batchClothOutStorage: (request: Values) =>
      put('/api/v1/out_storage_requests/set_batch_cloth_out_storage', request),
    outStorageFinish: (request: Values) =>
      put('/api/v1/out_storage_requests/out_storage_finish_allocate', request),
    itemOutStorageFinish: (id: Id) =>
      put(at`/api/v1/out_storage_requests/out_storage_item_complete?id=${id}`),
    mergeCloth: (uuids: Id[]) => post('/api/v1/batch_cloths/merge', { uuids }),
    // Passes on these three fields and drops whatever else the caller's object holds. The spelling
    // of the names is part of the request.
    divideCloth: ({ uuid, seperate_yard, remain_yard_count }: Values) =>
      post('/api/v1/batch_cloths/divide', { uuid, seperate_yard, remain_yard_count }),
    // The cloth is named in the address, under `uuid`, and the new length goes into the body
    // inside `batch_cloth_params`. An undefined `yard_count` would vanish from the JSON and leave
    // that object empty.
    updateCloth: ({ id, yard_count }: { id: Id; yard_count: unknown }) =>
      put(at`/api/v1/batch_cloths/update?uuid=${id}`, { batch_cloth_params: { yard_count } }),
    cancelOutStorage: (id: Id) => put(at`/api/v1/out_storage_requests/cancel?id=${id}`),
    checkProductStatus: (query?: Values) => get('/api/v1/batch_cloths/product_check_status', query),
    getDrivers: () => get('/api/v1/organizations/driver_list'),
    ship: (shipment: Values) => put('/api/v1/out_storage_requests/ship', shipment),
    getStorageByUUID: (uuid: Id) => get(at`/api/v1/stock_positions/${uuid}`),
    getOrderDetail: (id: Id) => get(at`/api/v1/orders/${id}.json`),
    getOrderStatus: (id: Id) => get(at`/api/v1/orders/${id}/status`),
    postComment: (comment: Values) => post('/api/v1/comments', comment),
    changeOrderState: (id: Id, state: Values) => put(at`/api/v1/orders/${id}/pass`, state),
    getAllOrderTypes: () => get('/api/v1/order_types'),
    getAllStatusByOrderType: (id: Id) => get(at`/api/v1/order_statuses?order_type_id=${id}`),
    // Shares its address with the two methods below and differs in the body: this one sends a
    // fixed status, the next whatever fields it is given, the last a form.
    changeOrderSubState: (id: Id) => put(at`/api/v1/orders/sub_status_events/${id}`, { status: 'completed' }),
    setOrderSubStatus: (id: Id, status: Values) => put(at`/api/v1/orders/sub_status_events/${id}`, status),
    setOrderSubStatusImage: (id: Id, form: FormData) => put(at`/api/v1/orders/sub_status_events/${id}`, form),
    getFactories: (query?: Values) => get('/api/v1/factories', query),
    createIncomingOrder: (order: Values) => post('/api/v1/goods_receive_records/create_from_order', order),
    createOutStorageOrder: (order: Values) => post('/api/v1/out_storage_requests/create_from_order', order),
    clothOutStorageStatus: (query?: Values) => get('/api/v1/out_storage_requests/out_storage_status', query),
    getAlreadyOutStorageBatchCloth: (id: Id) =>
      get(at`/api/v1/out_storage_request_items/${id}/batch_cloths_allocated`),
    getDepartments: () => get('/api/v1/departments/simple_index'),
    getUnits: () => get('/api/v1/units/simple_index'),
    getAttentionTags: (query?: Values) => get('/api/v1/attention_tags', query),
    getColors: () => get('/api/v1/colors'),
    setColor: (id: Id, changes: Values) => put(at`/api/v1/colors/${id}`, changes),
    getDailyReport: (day: Id) => get(at`/api/v1/storage_daily_report/${day}`),
  };
}

/**
 * Without `identify` its requests carry no `Authorization` header.
 */
export const passportAPI = restClient(PASSPORT_URL);
export default restClient(API_URL, asUser);

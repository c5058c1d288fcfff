/*
 * Checks what goes out to servers and devices and what callers get back, with `fetch` replaced by
 * a stub that notes each request and answers with the text in `reply`. Both variables are shared
 * by the tests and set anew before each one, so a test puts its own text into `reply` before it
 * calls. `sent` turns the noted requests into lines of method, address and body.
 */
import Api, { restClient } from './Api';
import { getRequest, postRequest } from './http';
import { EventTrackerIdentity, trackerRequest } from './tracker';

let requests: [string, RequestInit][];
let reply: string;

globalThis.fetch = (async (url: string, request: RequestInit) => {
  requests.push([url, request]);
  // A body can be read only once, so each request gets a response of its own.
  return new Response(reply);
}) as typeof fetch;

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  [requests, reply] = [[], '{}'];
});

const sent = () =>
  requests.map(([url, { method, body }]) => `${method} ${url} ${(body as string) ?? ''}`.trim());

// A filter that is null stays out of the address. `..` has its percent signs encoded as well,
// because URL parsers take %2E%2E for a step up, too.
test.each<[string, () => unknown]>([
  ['GET /api/v1/customers/12/addresses.json', () => Api.getAddressesByOrgId('12')],
  [
    'GET /api/v1/orders.json?page=2&number=A%26B',
    () => Api.getOrders({ page: 2, number: 'A&B', status: null }),
  ],
  ['GET /api/v1/colors', () => Api.getColors()],
  ['DELETE /api/v1/sessions/logout', () => Api.logout()],
  ['PUT /api/v1/colors/3 {"name":"红"}', () => Api.setColor(3, { name: '红' })],
  ['POST /api/v1/batch_cloths/merge {"uuids":["a","b"]}', () => Api.mergeCloth(['a', 'b'])],
  [
    'PUT /api/v1/batch_cloths/update?uuid=a {"batch_cloth_params":{"yard_count":3}}',
    () => Api.updateCloth({ id: 'a', yard_count: 3 }),
  ],
  ['GET https://passport.example/api/v1/staffs', () => restClient('https://passport.example/').getStaffs()],
  // What was typed or scanned never leads elsewhere.
  ['GET /api/v1/batch_cloths/search?uuid=a%26role%3Droot%23', () => Api.searchBatchCloths('a&role=root#')],
  ['GET /api/v1/orders/..%2Fstaffs%3Fx%3D/status', () => Api.getOrderStatus('../staffs?x=')],
  ['GET /api/v1/customers/%252E%252E/addresses.json', () => Api.getAddressesByOrgId('..')],
])('%s', async (expected, call) => {
  await call();
  expect(sent()).toEqual([expected]);
});

// The status is taken from the body, as the stub's HTTP status is 200 throughout. Text that isn't
// JSON still resolves, with an empty status and no data.
test.each([
  ['{"status":200,"data":[1]}', { ok: true, status: '200', data: { status: 200, data: [1] } }],
  ['{"code":40001}', { ok: false, status: '40001', data: { code: 40001 } }],
  ['{"status":"ok"}', { ok: false, status: 'ok', data: { status: 'ok' } }],
  ['bad gateway', { ok: false, status: '', data: undefined }],
])('the reply %s', async (body, expected) => {
  reply = body;
  expect(await Api.getUnits()).toEqual(expected);
});

test('a device rejects only with a refusal, whatever else it says', async () => {
  reply = '{"success":false,"message":"缺纸"}';
  await expect(postRequest('http://10.0.0.9:25162', { copies: 1 })).rejects.toEqual({
    success: false,
    message: '缺纸',
  });
  reply = '{"success":true,"data":7}';
  expect(await postRequest('http://10.0.0.9:25162', {})).toBe(7);
  // The loop assigns to the shared `reply` itself. An empty text, a bare word and JSON without
  // `success` must all resolve.
  for (reply of ['', 'OK', '{"code":0}']) await postRequest('http://10.0.0.9:25162', {});
});

test('a document is read whatever the status says, with the caller’s headers', async () => {
  reply = '{"android":{}}';
  expect(await getRequest('/app.json', { 'Cache-Control': 'max-age=60' })).toEqual({ android: {} });
  expect(requests[0]![1].headers).toEqual({ 'Cache-Control': 'max-age=60' });
  // Unlike a device's reply, a document that isn't JSON rejects.
  reply = '<html>';
  await expect(getRequest('/app.json')).rejects.toThrow();
});

test('usage events need to know whose they are', async () => {
  const event = { event: 'open', payload: {} };
  expect(trackerRequest(event)).toBeUndefined();
  // Set on one instance and cleared through `ShareInstance()`: this works only while both reach
  // the same identity. The single request at the end shows that neither event without an identity
  // went out.
  new EventTrackerIdentity().setXET({ XETCID: 'dyers', XETUID: 'wang' });
  await trackerRequest(event);
  EventTrackerIdentity.ShareInstance().clearXET();
  expect(trackerRequest(event)).toBeUndefined();
  expect(sent()).toEqual(['POST /api/events {"event":"open","payload":{}}']);
  expect(requests[0]![1].headers).toMatchObject({
    'X-ET-CID': 'dyers',
    'X-ET-UID': 'wang',
    'X-ET-PLATFORM': 'APP',
  });
});

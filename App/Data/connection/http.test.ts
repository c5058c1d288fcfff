import { getRequest, postRequest } from './http';
import { EventTrackerIdentity, trackerRequest } from './tracker';

let requests: [string, RequestInit][];
let reply: string;

globalThis.fetch = (async (url: string, request: RequestInit) => {
  requests.push([url, request]);
  return new Response(reply);
}) as typeof fetch;

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation();
  [requests, reply] = [[], '{}'];
});

const sent = () =>
  requests.map(([url, { method, body }]) => `${method} ${url} ${(body as string) ?? ''}`.trim());

test('a device rejects only with a refusal, whatever else it says', async () => {
  reply = '{"success":false,"message":"缺纸"}';
  await expect(postRequest('http://10.0.0.9:25162', { copies: 1 })).rejects.toEqual({
    success: false,
    message: '缺纸',
  });
  reply = '{"success":true,"data":7}';
  expect(await postRequest('http://10.0.0.9:25162', {})).toBe(7);
  for (reply of ['', 'OK', '{"code":0}']) await postRequest('http://10.0.0.9:25162', {});
});

test('a document is read whatever the status says, with the caller’s headers', async () => {
  reply = '{"android":{}}';
  expect(await getRequest('/app.json', { 'Cache-Control': 'max-age=60' })).toEqual({ android: {} });
  expect(requests[0]![1].headers).toEqual({ 'Cache-Control': 'max-age=60' });
  reply = '<html>';
  await expect(getRequest('/app.json')).rejects.toThrow();
});

test('usage events need to know whose they are', async () => {
  const event = { event: 'open', payload: {} };
  expect(trackerRequest(event)).toBeUndefined();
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

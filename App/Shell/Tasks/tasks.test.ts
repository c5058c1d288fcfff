/*
 * Runs the background tasks on the real store with only `fetch` replaced, and checks what arrives
 * in the `source` of the drafts. The tasks start once for all tests, so a draft keeps what an
 * earlier step wrote. Order drafts can be checked right after the dispatch; customer requests wait
 * in `answers`, with which a test decides the order of arrival.
 */
import { changeSession } from '@/Data/session';
import orderDraft from '@/Store/Drafts/orderDraft';
import outStorage from '@/Store/Drafts/outStorageOrderDraft';
import store from '@/Store/store';
import { startTasks } from './tasks';

const option = (data: object) => ({ value: 'v', label: '选项', data });
const source = (slice: string) => (store.getState() as Record<string, any>)[slice].source;

/** Answers of the company's server by path, each held back until the test lets it go. */
const answers: Record<string, (body: object) => Promise<void>> = {};

beforeAll(() => {
  // Needs no await: the listeners are registered before the function first waits, so they hear
  // what the tests dispatch.
  void startTasks();
  globalThis.fetch = jest.fn((url: string) => {
    const answer = Promise.withResolvers<Response>();
    // The key is what follows `customers` in the address, such as `/b/contacts.json`. After the
    // answer, 10 ms give the waiting task time to go on.
    answers[url.replace(/.*customers/, '')] = async (body) => {
      answer.resolve(new Response(JSON.stringify(body)));
      await new Promise((done) => setTimeout(done, 10));
    };
    return answer.promise;
  }) as never;
});

// The row without a resource covers the fallback to the order form. The record has just an id, so
// its columns must come out as an empty list.
it.each([
  ['others', 'orderDraft'],
  ['rawClothsReception', 'rawClothsReceptionFormDraft'],
  ['shipment', 'shipmentFormDraft'],
  ['production', 'productionFormDraft'],
  ['strikeOff', 'strikeOffFormDraft'],
  [undefined, 'orderFormDraft'],
])('hands the columns of a record type to the flow of %s', (resource, slice) => {
  const { orderDraftOrgRelatedRequest } = orderDraft;
  store.dispatch(orderDraftOrgRelatedRequest(option({ id: 't' }), null, 'optionalColumns', resource));
  expect(source(slice)).toEqual({ orderTypeId: 't', optionalColumns: [] });
});

it('hands over the addresses and contacts of a chosen customer', () => {
  const callback = jest.fn();
  store.dispatch(orderDraft.orderDraftOrgRelatedRequest(option({ addresses: ['a'] }), callback));
  expect(callback).toHaveBeenCalledWith({ address: ['a'], contacts: [] });
  expect(source('orderDraft')).toMatchObject({ address: ['a'], contacts: [] });

  // A contact brings only addresses. The empty `contacts` expected below are those saved in the
  // step before.
  const contact = option({ customer: { addresses: ['b'] } });
  store.dispatch(orderDraft.orderDraftOrgRelatedRequest(contact, null, 'organization_connector'));
  expect(source('orderDraft')).toMatchObject({ address: ['b'], contacts: [] });
});

it('lets only the newest request for a customer write and call back, and none after the flow was left', async () => {
  const ask = (id: string) => {
    const callback = jest.fn();
    store.dispatch(outStorage.outStorageOrderDraftOrgRelatedRequest(id, callback));
    return callback;
  };
  await changeSession({ token: 'mine' });
  const first = ask('a');
  const second = ask('b');
  // Lets the requests get as far as `fetch`; until then `answers` has no entry to call.
  await new Promise(setImmediate);
  const headers = expect.objectContaining({ Authorization: 'Bearer mine' });
  expect(fetch).toHaveBeenLastCalledWith(expect.any(String), expect.objectContaining({ headers }));
  // The newer request is answered first and the older one last, so without the cancelling `a1`
  // would overwrite `b1`.
  await answers['/b/addresses.json']?.({ status: 200, data: ['b1'] });
  // The failure stands in the body, while the response itself has status 200. The callback then
  // gets empty contacts, and the draft gets no `contacts` at all.
  await answers['/b/contacts.json']?.({ status: 500 });
  await answers['/a/addresses.json']?.({ status: 200, data: ['a1'] });
  await answers['/a/contacts.json']?.({ status: 200, data: ['a2'] });
  expect(first).not.toHaveBeenCalled();
  expect(second).toHaveBeenCalledWith({ address: ['b1'], contacts: [] });
  expect(source('outStorageOrderDraft')).toEqual({ address: ['b1'] });

  const late = ask('c');
  await new Promise(setImmediate);
  // Clears the draft while the answers are still under way. They must not fill it again.
  store.dispatch(outStorage.clearDraft());
  await answers['/c/addresses.json']?.({ status: 200, data: ['c1'] });
  await answers['/c/contacts.json']?.({ status: 200, data: ['c2'] });
  expect(late).not.toHaveBeenCalled();
  expect(source('outStorageOrderDraft')).toBeNull();
});

it('reports a task that failed and goes on', () => {
  // Also keeps the expected error out of the test's output.
  const report = jest.spyOn(console, 'error').mockImplementation();
  const fail = () => {
    throw new Error('callback');
  };
  const callback = jest.fn();
  store.dispatch(orderDraft.orderDraftOrgRelatedRequest(option({}), fail));
  store.dispatch(orderDraft.orderDraftOrgRelatedRequest(option({}), callback));
  expect(report).toHaveBeenCalled();
  expect(callback).toHaveBeenCalled();
});

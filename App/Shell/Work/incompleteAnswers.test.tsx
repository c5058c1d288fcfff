/*
 * Opens the app's pages on an in-process server whose answers are thinned out or strictly checked,
 * and collects those that show an error or a bare missing value. `openCompany` replaces the global
 * fetch, signs in and returns `problemOn`, which visits one page and reports what is wrong there.
 * `emptied` does the thinning with the help of the GraphQL schema. Failures are gathered in a
 * list, so one run names every broken page.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { isEnumType, isNonNullType, isObjectType } from 'graphql';
import { signIn } from '@/Data/session';
import { navigate, reset } from '@/Store/navigation';
import { workTab } from '@/Utilities/workTab';
import { createServer } from '../../../server/createServer.ts';
import { readContract } from '../../../server/engine/contract.ts';
import { seed } from '../../../server/seed/company.ts';
import { routes } from '../routes';
import { openScreen } from '../testing';

const contract = readContract();

/**
 * Route name to the type of record that the page shows. The types serve twice: to find a record to
 * open, and to tell `emptied` which objects count as records.
 */
const pages = {
  OrderDetail: 'Order',
  ProductionDetail: 'Production',
  NewProductionDetail: 'Production',
  PreorderDetail: 'Preorder',
  IncomingStorageDetail: 'Reception',
  RawClothsReceptionDetail: 'RawClothsReception',
  RefundDetail: 'Refund',
  PurchaseRefundDetail: 'PurchaseRefund',
  OutStorageDetail: 'Shipment',
  OrderYardDocument: 'Order',
  RawClothShipmentDetail: 'RawClothsShipment',
  TransferShipmentDetail: 'TransferShipment',
  OfferDetail: 'Offer',
  CustomerDetail: 'Customer',
};
const records = Object.values(pages);

/** Leaves nothing of the records on lists and pages but their ids, their rows and the choices that must be there. */
function emptied(answer: unknown, isInside = false): unknown {
  if (Array.isArray(answer)) return answer.map((each) => emptied(each, isInside));
  if (typeof answer !== 'object' || !answer) return answer;
  // Without a type name the schema gives no fields, and `stays` then keeps everything in the
  // object, though its values are still searched.
  const { __typename: typeName = '' } = answer as { __typename?: string };
  const isRecord = isInside || records.includes(typeName);
  const type = contract.getType(typeName);
  const fields = isObjectType(type) ? type.getFields() : {};
  // Kept are ids, lists, non-null enums, and names that the schema doesn't know on this type, such
  // as `__typename` or an alias. Other fields become null even if the schema calls them non-null.
  const stays = (name: string, value: unknown) => {
    const given = fields[name]?.type;
    if (!given || name === 'id' || Array.isArray(value)) return true;
    return isNonNullType(given) && isEnumType(given.ofType);
  };
  // Once inside a record or under `nodes`, everything deeper counts as inside, too. A nested
  // object there becomes null as a whole, while a list keeps its length and has its rows thinned
  // one by one.
  return Object.fromEntries(
    Object.entries(answer).map(([name, value]) => [
      name,
      isRecord && !stays(name, value) ? null : emptied(value, isRecord || name === 'nodes'),
    ]),
  );
}

/** The company with all its records, whose answers come as `change` makes them. */
async function openCompany(change: (data: unknown) => unknown) {
  const server = createServer({ seed });
  let answered = 0;
  // Notes the time of each answer for `problemOn`. An answer without `data` passes unchanged, so
  // errors reach the app as the server sent them.
  globalThis.fetch = (async (url: string, request?: RequestInit) => {
    const response = await server.fetch(new URL(url, 'http://localhost').href, request);
    const answer = await response.json();
    answered = Date.now();
    return Response.json(answer.data === undefined ? answer : { ...answer, data: change(answer.data) });
  }) as typeof fetch;
  const { id } = server.company.all('Employee')[0]!;
  const { jwtToken, refreshToken } = server.company.sessions.open(id);
  await signIn({ userId: id, token: jwtToken, refreshToken });
  await openScreen('AppSettings');

  /** What is wrong with a page, once all of it has come. */
  const problemOn = async (route: string, params?: object) => {
    await act(async () => reset('Root'));
    await act(async () => navigate(route, params));
    // The time is set 100 ms ahead, so a page that asks for nothing is looked at after about 250
    // ms. Each answer sets it back to the present, and the wait ends once 150 ms have passed since
    // the last one, which lets follow-up requests finish.
    answered = Date.now() + 100;
    await waitFor(() => expect(Date.now() - answered).toBeGreaterThan(150));
    // Besides the app's own error messages, this finds missing values that were printed as text,
    // such as "undefined" or "NaN".
    const [found] = screen.queryAllByText(/页面出错了|此项无法显示|加载失败|null|undefined|NaN|∅/);
    return found?.props.children as string | undefined;
  };
  return { server, problemOn };
}

test('each entry of the Work menu opens on a server that leaves out what it may', async () => {
  const { problemOn } = await openCompany(emptied);
  const wrong: string[] = [];
  for (const { text, route, params } of Object.values(workTab).flat()) {
    // Entries whose route isn't in the route table are skipped.
    const problem = route in routes && (await problemOn(route, params));
    if (problem) wrong.push(`${text}: ${problem}`);
  }
  expect(wrong).toEqual([]);
});

test.each([
  ['knows nothing of what is only guessed', true, (data: unknown) => data],
  ['leaves out what it may', false, emptied],
])('each record opens on a server that %s', async (_, strict, change) => {
  const { server, problemOn } = await openCompany(change);
  // Set once the company is open, so signing in and the first screen come before it.
  server.hooks.strict = strict;
  const wrong: string[] = [];
  for (const [route, type] of Object.entries(pages)) {
    const { id } = server.company.all(type)[0]!;
    // The id is passed both directly and within `data`, so a page finds it in either place.
    const problem = await problemOn(route, { id, data: { id } });
    if (problem) wrong.push(`${route}: ${problem}`);
  }
  expect(wrong).toEqual([]);
});

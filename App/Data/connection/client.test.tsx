/*
 * Drives the real client, session and navigator against a replaced `fetch`. What is sent lands in
 * `requests`, the current `answer` decides what comes back, and what the user would be told lands
 * in `said`. `beforeEach` renews these three, signs in and mounts the navigator, so a test starts
 * on `Root` with a good sign-in. What the client learns of a server's names and when its tokens
 * are due outlives a test, so the order of the tests counts, and a new guess needs a name of its
 * own, such as `weather2`.
 */
import type { TypedDocumentNode } from '@apollo/client';
import { act, render } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { crashReports } from '@/Platform/crashReports';
import { StoreNavigator } from '@/Shell/Navigator';
import { currentRoute, navigate, navigator, reset } from '@/Store/navigation';
import { defineRoutes } from '@/Store/routes';
import store from '@/Store/store';
import { events } from '@/Utilities/events';
import { wait } from '@/Utilities/wait';
import { graphql } from '../graphql';
import { sendChange } from '../mutation';
import { ifKnown } from '../RequestError';
import { changeSession, readSession, signIn, signOut } from '../session';
import { Upload } from '../Upload';
import { ask, change, remembered } from './request';

jest.mock('@/Platform/hotUpdate', () => ({ runningUpdate: { appVersion: '2.4.1', label: 'v17' } }));

const document = graphql(`query plan($id: ID) { plan(id: $id) { id ...codes } }`) as TypedDocumentNode<
  any,
  object
>;
// The result is dropped: the call itself makes the fragment known to the query above, which
// spreads it by name.
graphql(`fragment codes on qcable { code }`);
const mutation = graphql(`mutation send($input: Input!) { send(input: $input) { id } }`) as TypedDocumentNode<
  any,
  any
>;

let requests: RequestInit[];
/** The server's part: what it answers to the next requests. */
let answer: (request: RequestInit) => Promise<unknown>;
/**
 * Holds for all requests until `answer` is set again. Several codes come as several errors of one
 * answer, without any data.
 */
const refuse = (...codes: number[]) => {
  answer = async () => ({ errors: codes.map((code) => ({ message: `refused ${code}`, code })) });
};

// A request is noted before its answer is awaited, so one that fails or stays silent counts too.
// When `answer` rejects, so does `fetch`, as on a lost line.
globalThis.fetch = (async (_: string, request: RequestInit) => {
  requests.push(request);
  return new Response(JSON.stringify(await answer(request)));
}) as typeof fetch;

let said: string[];
// These listeners stay for the whole file and look up `said` when something happens, so they fill
// the fresh array of each test.
events.on('showShortToast', (text) => said.push(text));
events.on('showDropdownAlert', ({ message }) => said.push(message));
events.on('sessionChanged', ({ signedIn }) => signedIn || said.push('signed out'));

const page = { getComponent: () => () => null };
const names = ['Landing', 'Swiper', 'Root', 'Orders', 'OrderPage', 'Login'];
const routes = defineRoutes(Object.fromEntries(names.map((name) => [name, page])));

/**
 * The stack from the bottom up; the last name is the screen on top.
 */
const open = () =>
  navigator
    .getRootState()!
    .routes.map(({ name }) => name)
    .join(' ');

/** Fails as the server or the network says, without a stir. */
const fail = (sender = {}) => ask(document, {}, sender).catch((error: Error) => error.message);

beforeEach(async () => {
  [requests, said] = [[], []];
  answer = async () => ({ data: { plan: { __typename: 'Production', id: '1', code: 'P$1' } } });
  await signIn({ token: 'new', refreshToken: 'renewal', userId: 'wang' });
  await changeSession({ companyId: 'dyers' });
  await render(
    <Provider store={store}>
      <StoreNavigator routes={routes} />
    </Provider>,
  );
  await act(async () => reset('Root'));
});

const noView = '您暂无权限查看该详情，请联系管理员开设相关权限。';
const noRight = '您暂无权限进行操作，请联系管理员开设相关权限。';

// Each row has its steps, the stack that they leave and the messages in their order. The steps
// begin on `Root Orders OrderPage`, so the same stack afterwards means that no screen was closed.
test.each<[string, () => unknown, string, string[]]>([
  ['a call too many', () => (refuse(20050), fail()), 'Root Orders OrderPage', ['请求次数太多']],
  ['two refusals', () => (refuse(40002, 20050), fail()), 'Root Orders OrderPage', [noRight, '请求次数太多']],
  ['any other refusal', () => (refuse(40003), fail()), 'Root Orders OrderPage', []],
  [
    'a record that may not be seen, asked for twice',
    () => {
      // Both requests come from one screen. The first refusal closes it, and the second must not
      // take `Orders` along, though its message is still shown.
      refuse(40001);
      const sender = { routeKey: currentRoute()!.key };
      return Promise.all([fail(sender), fail(sender)]);
    },
    'Root Orders',
    [noView, noView],
  ],
  [
    'a record that a screen below may not see',
    () => (refuse(40001), fail({ routeKey: navigator.getRootState()!.routes[1]!.key })),
    'Root Orders OrderPage',
    [noView],
  ],
  [
    'what is only looked up beside a record, and may not be seen',
    () => (refuse(40001), fail({ routeKey: currentRoute()!.key, aside: true })),
    'Root Orders OrderPage',
    [noView],
  ],
  [
    'a counter that may not be seen',
    () => {
      // With `Root` alone on the stack there is nothing to go back to, so the message comes and
      // the screen stays.
      refuse(40001);
      reset('Root');
      return fail({ routeKey: currentRoute()!.key });
    },
    'Root',
    [noView],
  ],
  [
    'an ended sign-in',
    () => (refuse(401), Promise.all([1, 2, 3, 4, 5].map(() => fail()))),
    'Login',
    ['signed out', '登录已失效，请重新登录'],
  ],
  [
    'a phone on which nobody has signed in yet',
    async () => {
      await signOut();
      refuse(401);
      return fail();
    },
    'Login',
    ['signed out', 'signed out'],
  ],
  ['an ended sign-in before the app has started', () => (reset('Swiper'), refuse(401), fail()), 'Swiper', []],
  [
    'a late answer to the last sign-in',
    () => {
      // The new sign-in happens while the request is under way. The refusal then belongs to the
      // token `new`, which the request's context still holds, while the session has `newer`; it
      // must not end the later sign-in.
      answer = async () => {
        await signIn({ token: 'newer', refreshToken: 'renewal' });
        return { errors: [{ message: 'expired', code: 401 }] };
      };
      // Queries end with the sign-in, changes don't.
      return change(mutation, { input: {} }, {}).catch((error: Error) => error.message);
    },
    'Root Orders OrderPage',
    [],
  ],
])('%s', async (_, steps, expected, messages) => {
  await act(async () => navigate<string>('Orders'));
  await act(async () => navigate<string>('OrderPage'));
  await act(async () => {
    await steps();
  });
  expect(open()).toBe(expected);
  expect(said).toEqual(messages);
});

// `freshTokens` does nothing without a token, and `renewTokens` sends the refresh token, so both
// have to outlast the user and the company.
test('an ended sign-in is forgotten, but for what renews it', async () => {
  refuse(401);
  await act(fail);
  expect(await readSession()).toMatchObject({
    userId: '',
    companyId: '',
    token: 'new',
    refreshToken: 'renewal',
  });
});

const lost = '与服务器断开连接，请检查您的网络状态';

// The text `bad gateway` arrives as valid JSON, but without `data` or `errors`, for which `post`
// throws. Silence settles only when the request's signal is aborted.
test.each<[string, typeof answer]>([
  ['no connection', () => Promise.reject(new TypeError('Network request failed'))],
  ['something else than GraphQL', async () => 'bad gateway'],
  [
    'silence',
    ({ signal }) =>
      new Promise((_, reject) => signal!.addEventListener('abort', () => reject(new Error('aborted')))),
  ],
])('%s ends a request', async (_, given) => {
  // The timers are faked before anything is sent, so that the limits run on them. A query waits 20
  // seconds and a change 120, so one step of 120 seconds ends both.
  jest.useFakeTimers();
  answer = given;
  const asked = fail();
  const sent = change(mutation, { input: {} }, {}).catch((error: Error) => error.message);
  await jest.advanceTimersByTimeAsync(120_000);
  jest.useRealTimers();
  expect(await asked).toBe(lost);
  // A change without an answer may have been made all the same, so its error asks the user to
  // check first. The short message is the same for both.
  expect(await sent).toMatch('请先确认是否已经提交成功');
  expect(said).toEqual([lost, lost]);
});

test('a long answer on a slow line has the time it takes, as long as something comes', async () => {
  jest.useFakeTimers();
  const { fetch } = globalThis;
  // Each of the 18 characters takes three bytes, and the name begins after 34. The cuts at 50 and
  // 75 bytes fall inside a character, so decoding each part by itself would garble it.
  const name = '大红'.repeat(9);
  const parts = new TextEncoder().encode(JSON.stringify({ data: { plan: { id: '1', code: name } } }));
  globalThis.fetch = (async () => {
    let at = 0;
    const body = new ReadableStream({
      async pull(controller) {
        await new Promise((passed) => setTimeout(passed, 15_000));
        // The start is read before `at` moves on. The 92 bytes make four parts, the last of 17,
        // each after 15 seconds: together 60, more than a query's 20, so the limit has to begin
        // again with each part.
        controller.enqueue(parts.slice(at, (at += 25)));
        if (at >= parts.length) controller.close();
      },
    });
    return new Response(body);
  }) as typeof fetch;
  const asked = ask(document, {}, {});
  await jest.advanceTimersByTimeAsync(200_000);
  jest.useRealTimers();
  // Put back before the expectation, or a failure would leave the slow `fetch` to the tests that
  // follow.
  globalThis.fetch = fetch;
  expect(await asked).toMatchObject({ plan: { code: name } });
});

test('an app that stays open renews its tokens before it asks for anything else, and no sign-in ends by itself', async () => {
  const asked = () => requests.map(({ body }) => /(?:query|mutation) (\w+)/.exec(body as string)![1]);
  const plan = answer;
  answer = async (request) =>
    (request.body as string).includes('refreshToken')
      ? { data: { refreshToken: { jwtToken: 'newer', refreshToken: 'next' } } }
      : plan(request);
  const now = Date.now();
  // The tokens fall due a day after the client was loaded. Only `Date.now` is moved; the timers
  // run on as usual.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(now + 2 * 24 * 60 * 60_000);
  // Both find the tokens due and share one renewal, which goes out before either plan. It sets the
  // next one a day ahead, so the third request goes straight through.
  await Promise.all([ask(document, {}, {}), ask(document, { id: '2' }, {})]);
  await ask(document, {}, {});
  expect(asked()).toEqual(['refreshToken', 'plan', 'plan', 'plan']);
  expect(requests.at(-1)!.headers).toMatchObject({ Authorization: 'Bearer newer' });

  clock.mockReturnValue(now + 40 * 24 * 60 * 60_000);
  refuse(401);
  // This request first sets off a renewal, which is refused too. Both carry `isRenewal`, so
  // neither ends the sign-in. The failed renewal puts the next try 864 seconds ahead, so the plain
  // request below goes out without one.
  await act(() => fail({ isRenewal: true }));
  expect([open(), (await readSession()).token]).toEqual(['Root', 'newer']);
  await act(() => fail());
  // The next renewal stays about 40 days ahead of the real clock, so later tests here send none
  // unless they move the clock further or call `renewTokensNext`.
  clock.mockRestore();
  expect(open()).toBe('Login');
});

test('every request tells the token and the version', async () => {
  await ask(document, {}, {});
  await changeSession({ token: '' });
  await ask(document, {}, {});
  expect(requests.map(({ headers }) => headers)).toMatchObject([
    { Authorization: 'Bearer new', 'X-Application-Version': '2.4.1.17' },
    { Authorization: '' },
  ]);
});

test('a change keeps its key when the same form sends it again after a lost answer, and only then', async () => {
  const form = {};
  // The key is read from the last request, also when the change failed. `form` is the sender
  // unless another is given.
  const key = async (name: string, sender = form) => {
    await change(mutation, { input: { name } }, sender).catch(() => undefined);
    return (requests.at(-1)!.headers as Record<string, string>)['Idempotency-Key'];
  };
  const answered = answer;
  answer = () => Promise.reject(new TypeError('Network request failed'));
  const lost = await key('52 米');
  answer = answered;
  expect(lost).toMatch(/^[\da-f-]{36}$/);
  const others = [await key('30 米'), await key('30 米')];
  expect(await key('52 米')).toBe(lost);
  // Four different keys: two for the answered changes of 30 米, the one that was lost, and a new
  // one for 52 米, since its repetition has been answered by now.
  expect(new Set([...others, await key('52 米'), lost]).size).toBe(4);
  answer = () => Promise.reject(new TypeError('Network request failed'));
  const first = await key('8 米');
  answer = answered;
  // The same input from another form is another change, even while the first is without an answer.
  expect(await key('8 米', {})).not.toBe(first);

  await ask(document, {}, {});
  expect(requests.at(-1)!.headers).not.toHaveProperty('Idempotency-Key');
});

// The number is the look at which `find` has the change. With 3 it isn't found, so the sender
// gives up after two looks.
test.each([
  ['is there', 1, 'made'],
  ['comes a little later', 2, 'made'],
  ['isn’t there', 3, '网络中断，刚才的操作没有成功，请重新提交'],
])('a change without an answer is looked for, not sent again: it %s', async (_, there, told) => {
  const answered = answer;
  const keys: unknown[] = [];
  let looked = 0;
  answer = (request) => {
    // Only changes are lost. Other requests, such as that of `lookForServer`, are still answered.
    if (!(request.body as string).includes('mutation')) return answered(request);
    keys.push((request.headers as Record<string, string>)['Idempotency-Key']);
    return Promise.reject(new TypeError('Network request failed'));
  };
  const make = sendChange(mutation, {});
  const find = async () => (++looked >= there ? ('made' as never) : undefined);
  const send = () =>
    make({ variables: { input: { name: '50 米' } }, find }).catch(({ message }: Error) => message);
  expect(await send()).toBe(told);
  expect(keys).toHaveLength(1);
  looked = 3;
  await send();
  // Found or told as failed, the lost change is settled, so the same input goes out under a new
  // key.
  expect(new Set(keys).size).toBe(2);
});

test('what an interface lends to a record is remembered with it', async () => {
  await ask(document, { id: '1' }, {}, true);
  // `code` is asked for through a fragment on `qcable`, but the record is a `Production`. The
  // cache matches the two by its `possibleTypes`; without them the code would be missing here.
  expect(remembered(document, { id: '1' })).toMatchObject({ plan: { id: '1', code: 'P$1' } });
});

test('files travel beside the variables, and records lose the name of their type', async () => {
  const picture = new Upload('data:image/jpeg;base64,5biD', '布.jpg');
  await change(
    mutation,
    { input: { images: [picture], owner: { __typename: 'Order', id: '1' }, cover: picture } },
    {},
  );
  const form = requests.at(-1)!.body as FormData;
  expect(JSON.parse(form.get('operations') as string).variables).toEqual({
    input: { images: [null], owner: { id: '1' }, cover: null },
  });
  // The same `Upload` stands in two places, so it travels once, as part `0`, with both paths.
  expect(JSON.parse(form.get('map') as string)).toEqual({
    0: ['variables.input.images.0', 'variables.input.cover'],
  });
  expect(form.get('0')).toMatchObject({ name: '布.jpg', type: 'image/jpeg' });
});

test('a name that the server doesn’t know is told to the makers of the app once, and to nobody else', async () => {
  const report = jest.spyOn(crashReports, 'report').mockImplementation(() => undefined);
  const message = "Field 'code' doesn't exist on type 'Production'";
  answer = async () => ({ errors: [{ message, locations: [{ line: 1, column: 40 }] }] });
  // Runs once for each of the five letters; five equal refusals make one report.
  for (const _ of 'twice') expect(await ifKnown(() => ask(document, {}, {}))).toBeUndefined();
  expect(report.mock.calls.map(([error]) => String(error))).toEqual([`CombinedGraphQLErrors: ${message}`]);
  expect(said).toEqual([]);
  // What it answers in part, it knows.
  answer = async () => ({ data: { plan: null }, errors: [{ message: '没有找到', locations: [{}] }] });
  await expect(ifKnown(() => ask(document, {}, {}))).rejects.toThrow('没有找到');
});

test('what was only guessed is asked for once, and nobody misses it', async () => {
  const report = jest.spyOn(crashReports, 'report').mockImplementation(() => undefined);
  // Spying on a method that is already spied on gives the same spy with its earlier calls, so the
  // count is cleared.
  report.mockClear();
  const plan = graphql(`
    query guessing($id: ID, $page: Int) {
      plan(id: $id) { id weather @guess { warm } cards(page: $page) @guess { ...card } }
    }
  `) as TypedDocumentNode<any, object>;
  graphql(`fragment card on Production { id }`);
  const texts: string[] = [];
  answer = async ({ body }) => {
    const { query } = JSON.parse(body as string);
    texts.push(query.replace(/\s+/g, ' '));
    if (query.includes('weather {')) {
      // Holds the refusal back until the second request has left with the old wording. Both are
      // refused, and `post` sends each again in the new one.
      await wait(20);
      const message = "Field 'weather' doesn't exist on type 'Production'";
      return { errors: [{ message, locations: [{ line: 3, column: 25 }] }] };
    }
    const kept = { __typename: 'Production', id: '1', cards: [] };
    return { data: { plan: { ...kept, left_out_weather: 'Production' } } };
  };
  const asked = () => ask(plan, { id: '1' }, {}, true);
  // The second is on its way when the first is refused.
  for (const found of await Promise.all([asked(), asked()]))
    expect(found).toMatchObject({ plan: { id: '1', weather: null, cards: [] } });
  await asked();
  expect(texts.filter((text) => text.includes('weather {'))).toHaveLength(2);
  expect(texts.at(-1)).not.toMatch(/@guess|warm/);
  expect(report).toHaveBeenCalledTimes(1);
});

// The rows word the same two refusals differently: the declared type is unknown, then `String`
// doesn't fit. Only the second names `Kind`, which the server wants.
test.each([
  [
    'PlanKind',
    'Unknown type "PlanKind".',
    'Variable "$kind" of type "String" used in position expecting type "Kind".',
  ],
  [
    'CardKind',
    "CardKind isn't a defined input type (on $kind)",
    'Type mismatch on variable $kind and argument kind (String / Kind)',
  ],
])('a server is given a %s as it calls that itself', async (type, unknown, mismatch) => {
  const report = jest.spyOn(crashReports, 'report').mockImplementation(() => undefined);
  report.mockClear();
  const change = graphql(`mutation sort${type}($kind: ${type}) { sort(kind: $kind) { id } }`);
  const declared: string[] = [];
  const keys = new Set<string>();
  answer = async ({ body, headers }) => {
    const [, given = ''] = /\$kind: (\w+)/.exec(JSON.parse(body as string).query)!;
    declared.push(given);
    keys.add((headers as Record<string, string>)['Idempotency-Key']!);
    const message = { [type]: unknown, String: mismatch }[given];
    return message ? { errors: [{ message, locations: [{}] }] } : { data: { sort: { id: '1' } } };
  };
  const send = () => sendChange(change as TypedDocumentNode<any, any>, {})({ variables: { kind: 'self' } });
  expect(await send()).toMatchObject({ sort: { id: '1' } });
  await send();
  // The first sending takes three tries, and the second starts with the type that was learned.
  // Each try has its own key, since `post` appends the count of corrections.
  expect(declared).toEqual([type, 'String', 'Kind', 'Kind']);
  // A server knows a refused change by its key, too, and would refuse it again.
  expect(keys.size).toBe(4);
});

test('a form has its units on a server that calls their type otherwise', async () => {
  const report = jest.spyOn(crashReports, 'report').mockImplementation(() => undefined);
  report.mockClear();
  const units = graphql(`query unitsOf($name: String!) {
    __type(name: $name) { enumValues { value: name label: description } }
  }`);
  answer = async () => ({ data: { __type: null } });
  // The variable has to be called `name`: by it `post` finds the app's own values when `__type` is
  // null.
  const found = await ask(units as TypedDocumentNode<any, object>, { name: 'QuantityUnit' }, {});
  expect(found.__type.enumValues).toContainEqual(expect.objectContaining({ value: 'meter', label: '米' }));
  expect(report).toHaveBeenCalledTimes(1);
});

test('settings that a server doesn’t know, or nobody has made, count as left alone; the others stand', async () => {
  const report = jest.spyOn(crashReports, 'report').mockImplementation(() => undefined);
  report.mockClear();
  const settings = graphql(`query settingsOf($code: SettingCode!) {
    many: setting(code: multi_currency) { flag val }
    main: setting(code: main_currency_unit) { flag val }
    width: setting(code: $code) { flag val }
  }`);
  answer = async ({ body }) => {
    const { query } = JSON.parse(body as string);
    const message = 'Value "multi_currency" does not exist in "SettingCode" enum.';
    // Refuses the three together, so `post` asks for each alone. `many` is refused again and gets
    // its unset value, `main` has its own, and the null of `width` is filled as a setting that
    // nobody has made.
    if (query.includes('multi_currency')) return { errors: [{ message, locations: [{}] }] };
    const usd = { __typename: 'Setting', flag: false, val: 'usd' };
    return { data: query.includes('main') ? { main: usd } : { width: null } };
  };
  expect(await ask(settings as TypedDocumentNode<any, object>, { code: 'width_unit' }, {})).toMatchObject({
    many: { flag: true },
    main: { val: 'usd' },
    width: { flag: false, val: null },
  });
  expect(report).toHaveBeenCalledTimes(1);
});

test('a record that is gone is in no change', async () => {
  answer = async () => ({
    data: { orderItem: { __typename: 'OrderItem', productVariant: null } },
  });
  const line = graphql(`query goodsOf($id: ID) { orderItem(id: $id) { productVariant { id } } }`);
  const { orderItem } = await ask(line as TypedDocumentNode<any, object>, {}, {});
  // Reading `id` of the null variant works because the gap was filled when the answer came;
  // `change` has to recognize what was put there.
  const input = { items: [{ productVariantId: orderItem.productVariant.id }] };
  await expect(change(mutation, { input }, {})).rejects.toThrow('所选内容中有资料已被删除');
  // The one request is the query: the change fails before it is sent.
  expect(requests).toHaveLength(1);
});

test('a refusal for another reason says nothing of what is guessed', async () => {
  const plan = graphql(`query doubting($id: ID) { plan(id: $id) { id weather2 @guess } }`);
  const asked = () => ask(plan as TypedDocumentNode<any, object>, { id: '1' }, {});
  answer = async () => ({ errors: [{ message: 'weather2 is closed today', code: 500, locations: [{}] }] });
  await expect(asked()).rejects.toThrow('closed');
  answer = async () => Promise.reject(new TypeError('weather2'));
  await expect(asked()).rejects.toThrow(lost);
  // Had either failure counted as an unknown name, `weather2` would now be left out and come back
  // as null.
  answer = async () => ({ data: { plan: { __typename: 'Production', id: '1', weather2: 'dry' } } });
  expect(await asked()).toMatchObject({ plan: { weather2: 'dry' } });
});

/*
 * Draws a small screen wrapped by `withData` against a server in the same process, and checks what
 * it shows and how many requests that took. `fetch` leads to that server and can hold computed
 * answers back, so that a test decides in which order they arrive. Each test begins signed in,
 * with two pages on the screen and an empty log, and acts through the properties of the latest
 * drawing. The declarations at the end are there for the type check alone.
 */
import { readFileSync } from 'node:fs';
import type { TypedDocumentNode } from '@apollo/client';
import { act, render, waitFor } from '@testing-library/react-native';
import { buildSchema } from 'graphql';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { storage } from '@/Platform/storage';
import store from '@/Store/store';
import { events } from '@/Utilities/events';
import { createServer } from '../../server/createServer.ts';
import { shared } from '../../server/rules/shared.ts';
import { graphql } from './graphql';
import { mutation } from './mutation';
import { query } from './query';
import { signIn, signOut, switchCompany } from './session';
import { type Data, props, withData } from './withData';

/**
 * Extends the base schema, which has to supply `PageInfo`, `IdInput`, `Done` and `Error`.
 * `createOrder` can answer with nothing but a refusal.
 */
const contract = `
  extend type Query {
    customers(page: Int, perPage: Int, nameCont: String, sellerId: ID, productId: ID): CustomerPage!
  }
  extend type Mutation {
    deleteCustomer(input: IdInput!): Done!
    createOrder: Refusal!
  }
  type Refusal { error: Error }
  type Employee { id: ID! name: String }
  type Product { id: ID! }
  type Customer { id: ID! name: String! seller: Employee product: Product }
  type CustomerPage { nodes: [Customer!]! pageInfo: PageInfo! }
`;
/**
 * The paths are relative, so the tests must run from the folder that holds `schema`.
 */
const base = ['base', 'enums'].map((area) => readFileSync(`schema/${area}.graphql`, 'utf8')).join('');
const server = createServer({
  schema: buildSchema(base + contract),
  rules: {
    ...shared,
    'Mutation.createOrder': () => ({ error: { code: 20900, message: '布匹已出库' } }),
  },
});
const { company, hooks } = server;

/** Lets answers arrive that were computed, but held on their way. */
let late: (() => void)[];
/**
 * Switched on by `ask` alone, and off again before it returns. Answers caught meanwhile stay in
 * `late` until they are let go.
 */
let holding = false;

// The app asks with addresses that have no host, which the server's `fetch` gets here.
globalThis.fetch = (async (url: string, init: RequestInit) => {
  const answer = await server.fetch(`http://localhost${url}`, init);
  // The answer is computed before it waits, so it shows the records as they were when it was asked
  // for, whatever the test changes afterwards.
  if (holding) await new Promise<void>((arrive) => late.push(arrive));
  return answer;
}) as typeof fetch;

type Customers = { customers: { nodes: { id: string; name: string }[]; pageInfo: object } };
type Variables = {
  page?: number;
  perPage?: number;
  nameCont?: string | null;
  sellerId?: string;
  productId?: string;
};

/**
 * Both `buyers` and `choices` send this operation, so the server logs either of them as `buyers`.
 */
const document = graphql(`
  query buyers($page: Int, $perPage: Int, $nameCont: String, $sellerId: ID, $productId: ID) {
    customers(page: $page, perPage: $perPage, nameCont: $nameCont, sellerId: $sellerId, productId: $productId) {
      nodes { id name }
      pageInfo { ...pageInfo }
    }
  }
`) as TypedDocumentNode<Customers, Variables>;

/**
 * Later code takes these by their position: 0 is the paged list, 2 the deletion. `as const` keeps
 * the tuple, from which `Data` derives the type of each property.
 */
const wrappers = [
  query({
    property: 'buyers',
    document,
    // The route's values come last and so win over the defaults. With two entries per page, the
    // eight customers fill four pages.
    variables: ({ route }) => ({ page: 1, perPage: 2, ...(route.params as Variables) }),
    pages: { field: 'customers', byProduct: true },
  }),
  query({ property: 'choices', document, start: 'onDemand' }),
  mutation(
    graphql(`
      mutation deleteCustomer($input: IdInput!) { deleteCustomer(input: $input) { id } }
    `) as TypedDocumentNode<{ deleteCustomer: object }, { input: { id: string } }>,
  ),
  mutation(
    graphql(`mutation refuse { createOrder { error { ...error } } }`) as TypedDocumentNode<
      { createOrder: object },
      object
    >,
  ),
] as const;

/**
 * Replaced at every drawing, so a step must read it when it runs; a copy taken earlier may belong
 * to an older drawing.
 */
let given: Data<typeof wrappers>;
let draws: number;

const Buyers = withData(wrappers, function Buyers(properties) {
  given = properties;
  draws += 1;
  return null;
});

/**
 * Key and name stay the same, so drawing it again with other `params` is a change within one
 * screen, not a new screen.
 */
const screen = (params = {}) => (
  <Provider store={store}>
    <Buyers route={{ key: 'buyers', name: 'Buyers', params }} />
  </Provider>
);

type Status = { loading: boolean; error?: Error };

/** What the screen shows: the names, "…" while it loads, "!" after a failure. */
function shown({ customers, loading, error }: Partial<Customers> & Status = given.buyers) {
  // No answer reads 'nothing', which differs from an empty list: that gives an empty text.
  const names = customers?.nodes.map(({ name }) => name) ?? ['nothing'];
  // Four names with a filter under way give 'a1 a2 a3 a4 …'; a failed load without a list gives
  // 'nothing !'.
  return [...names, ...(loading ? ['…'] : []), ...(error ? ['!'] : [])].join(' ');
}

/** Waits for the answer, too, and until the screen has drawn it. */
const after = (step: () => unknown) =>
  act(async () => {
    // A failing step makes `after` fail as well, so steps that are meant to fail catch their own
    // error.
    await step();
    await new Promise((drawn) => setTimeout(drawn, 60));
  });

/** Asks one after the other; the answers arrive when they are called in. */
async function ask(...steps: (() => Promise<unknown>)[]) {
  // Places in `late` are counted from 0, so this works once per test, with steps that send one
  // request each.
  holding = true;
  const arrivals: (() => Promise<unknown>)[] = [];
  for (const [at, step] of steps.entries()) {
    let answer: Promise<unknown>;
    // The promise is kept, not awaited: it can't resolve before its answer is let go, and waiting
    // for it here would never end.
    await act(async () => void (answer = step()));
    // The next step starts only when this answer is held, so the places in `late` follow the order
    // of the steps.
    await waitFor(() => expect(late).toHaveLength(at + 1));
    // Lets the answer go, then gives the promise of its step, so that `after` waits for both.
    arrivals.push(() => (late[at]!(), answer));
  }
  // Requests sent from here on are answered at once, and can overtake those that are still held.
  holding = false;
  return arrivals;
}

// Some tests never call their answers in; without this, their requests would stay open beyond the
// test.
afterEach(() => {
  for (const arrive of late) arrive();
});

/**
 * Both give a step to be run, not a running request, as `ask` and `after` expect.
 */
const filter = (nameCont: string | null) => () => given.buyers.refetch({ nameCont });
const page = (number: number) => () => given.buyers.loadMoreEntries(number);

let view: Awaited<ReturnType<typeof render>>;

beforeEach(async () => {
  server.reset();
  late = [];
  draws = 0;
  const { id } = company.create('Employee', { id: 'wang', name: '王小明' });
  for (const name of ['a1', 'a2', 'a3', 'a4', 'a5', 'b1', 'b2', 'b3']) {
    company.create('Customer', { id: name, name });
  }
  const { jwtToken, refreshToken } = company.sessions.open(id);
  await signIn({ token: jwtToken, refreshToken });
  view = await render(screen());
  await waitFor(() => expect(shown()).toBe('a1 a2'));
  // The second page makes the common start 'a1 a2 a3 a4', so that tests can tell a list that was
  // kept from one cut back to page 1.
  await after(page(2));
  // Signing in and loading have filled the log; from here it counts the requests of the test
  // alone.
  hooks.log.length = 0;
});

test.each<[string, () => Promise<unknown>, string, asked: number]>([
  ['further pages are added', () => after(page(3)), 'a1 a2 a3 a4 a5 b1', 1],
  ['a page that is already there is not asked for', () => after(page(2)), 'a1 a2 a3 a4', 0],
  ['page 1 replaces the list', () => after(page(1)), 'a1 a2', 1],
  [
    'a page asked for twice is added once',
    () => after(() => Promise.all([page(3)(), page(3)()])),
    'a1 a2 a3 a4 a5 b1',
    1,
  ],
  [
    'a record that moved to the next page stands once',
    async () => {
      company.create('Customer', { id: 'a0', name: 'a0' });
      company.records.put({ ...company.need('Customer', 'b1'), name: 'moved' });
      await after(page(3));
    },
    'a1 a2 a3 a4 a5 moved',
    1,
  ],
  [
    'a record that left the list meanwhile hides no other',
    async () => {
      // Without a1, page 3 holds b1 and b2, while a5 has slipped onto page 2, which the screen
      // already has. Simply adding the page would lose a5; the second request closes the gap.
      company.void('Customer', 'a1');
      await after(page(3));
    },
    'a2 a3 a4 a5 b1 b2',
    2,
  ],
  [
    'a page that comes after a new filter is dropped',
    async () => {
      // The filter is asked for last but answered first, so page 3 of the unfiltered list arrives
      // when the screen already shows 'b1 b2'.
      const [third, filtered] = await ask(page(3), filter('b'));
      await after(filtered!);
      await after(third!);
    },
    'b1 b2',
    2,
  ],
  [
    'a page asked for while a new filter loads is dropped',
    async () => {
      const [filtered] = await ask(filter('b'));
      // This page would belong to a list that is about to go. The count of 1 shows that it isn't
      // even requested.
      const third = page(3)();
      await after(filtered!);
      await after(() => third);
    },
    'b1 b2',
    1,
  ],
  [
    'a filter that was overtaken is dropped, but its caller has the answer',
    async () => {
      // The newer filter is answered first. The older answer must not replace it on the screen,
      // yet the promise of its caller still resolves with the names that it asked for.
      const [old, next] = await ask(filter('a'), filter('b'));
      await after(next!);
      await after(async () =>
        expect(await old!()).toMatchObject({ customers: { nodes: [{ name: 'a1' }, {}] } }),
      );
    },
    'b1 b2',
    2,
  ],
  [
    'what a colleague has done since an earlier one was sent is in the answer to a refetch',
    async () => {
      // This answer still contains a1, as it was computed before the removal. The second refetch
      // must therefore send a request of its own, and the first must not bring a1 back by arriving
      // last.
      const [old] = await ask(() => given.buyers.refetch());
      company.void('Customer', 'a1');
      await after(() => given.buyers.refetch());
      await after(old!);
    },
    'a2 a3 a4 a5',
    2,
  ],
  [
    'a refetch after a change does not share the answer of one before it',
    async () => {
      // Three requests: the held refetch, the deletion, and the refetch from `update`, which would
      // still show a1 if it shared the held answer.
      const [old] = await ask(() => given.buyers.refetch());
      await after(() =>
        given.deleteCustomer({ variables: { input: { id: 'a1' } }, update: () => given.buyers.refetch() }),
      );
      await after(old!);
    },
    'a2 a3 a4 a5',
    3,
  ],
  [
    'a list comes back as long as it was, and goes on from there',
    async () => {
      company.create('Customer', { id: 'a0', name: 'a0' });
      // One request brings four entries back, but the page size stays 2: page 3 still means the
      // fifth and sixth entry.
      await after(() => given.buyers.refetch());
      await after(page(3));
    },
    'a1 a2 a3 a4 a5 b1',
    2,
  ],
  [
    'however long it was',
    async () => {
      company.records.put({ ...company.need('Customer', 'a1'), name: 'a' });
      for (let at = 0; at < 200; at += 1) company.create('Customer', { name: 'c' });
      await after(() => given.buyers.refetch({ perPage: 60 }));
      await after(page(2));
      await after(page(3));
      // Three pages of 60 make 180 entries, the 8 named ones and 172 times 'c'. They took three
      // requests to load, and this refetch takes three more.
      await after(() => given.buyers.refetch());
    },
    `a a2 a3 a4 a5 b1 b2 b3${' c'.repeat(172)}`,
    6,
  ],
  ['the old list stays while a filter loads', () => ask(filter('b')), 'a1 a2 a3 a4 …', 1],
  ['and while it loads anew', () => ask(() => given.buyers.refetch()), 'a1 a2 a3 a4', 1],
  [
    'the old list does not pass for the answer to a filter that failed',
    async () => {
      // The next request fails. Names starting with 'a' would look like the result for 'b', so the
      // screen must drop them.
      hooks.next({ message: '查询失败' });
      await after(() => filter('b')().catch(() => undefined));
    },
    'nothing !',
    1,
  ],
  [
    'a list that failed to load anew stays',
    async () => {
      // Here the variables are the same, so the old names are still an answer to the question, if
      // not the latest.
      hooks.next({ message: '查询失败' });
      await after(() => given.buyers.refetch().catch(() => undefined));
    },
    'a1 a2 a3 a4 !',
    1,
  ],
  [
    'a filter is cleared by null',
    async () => (await after(filter('b')), await after(filter(null))),
    'a1 a2',
    2,
  ],
  [
    'a new value of the route replaces what a refetch had laid over it; the rest stays',
    async () => {
      await after(() => given.buyers.refetch({ nameCont: 'b', perPage: 3 }));
      // The route changes `nameCont` only, so 'a' replaces the 'b' of the refetch, while its
      // `perPage` of 3 stays: three names, not two.
      await after(() => view.rerender(screen({ nameCont: 'a' })));
    },
    'a1 a2 a3',
    2,
  ],
  [
    'the same value of the route asks nothing',
    () => after(() => view.rerender(screen({}))),
    'a1 a2 a3 a4',
    0,
  ],
  [
    'a look-up leaves the list alone',
    () => after(() => given.buyers.ask({ nameCont: 'b1' })),
    'a1 a2 a3 a4',
    1,
  ],
  [
    'an option list waits for its picker',
    async () => expect(shown(given.choices)).toBe('nothing'),
    'a1 a2 a3 a4',
    0,
  ],
])('%s', async (_, steps, expected, asked) => {
  await steps();
  await waitFor(() => expect(shown()).toBe(expected));
  // The count catches what the names can't show, such as a page requested twice.
  expect(hooks.log).toHaveLength(asked);
});

test('the picker loads its options with a refetch, and sends only what the query declares', async () => {
  // `color` is not a variable of the operation and must be left out. No page size is set either,
  // so all three names come at once.
  await after(() => given.choices.refetch({ nameCont: 'b', color: 'red' } as Variables));
  expect(shown(given.choices)).toBe('b1 b2 b3');
  expect(hooks.log[0]!.variables).toEqual({ nameCont: 'b' });
});

test.each([
  ['the given one', 'cotton', 'cotton'],
  ['the one chosen in the filter, when the id is too short for one', '1234', 'satin'],
])('further colours can be narrowed to a product: %s', async (_, id, productId) => {
  // The stored product steps in for '1234', which is too short for an id; 'cotton' is long enough
  // to be used itself.
  await storage.set('productIdAboutColor', 'satin');
  await after(() => given.buyers.loadMoreEntries(3, id, true));
  // Without the third argument the id is ignored, and the request carries no product.
  await after(() => given.buyers.loadMoreEntries(4, id));
  expect(hooks.log.map(({ variables }) => variables.productId)).toEqual([productId, undefined]);
});

test('answers that come together draw the screen once, and leave the other properties as they were', async () => {
  // Kept to compare by identity: a function made anew at each drawing would make whatever depends
  // on it run again.
  const { createOrder } = given;
  draws = 0;
  await after(() => Promise.all([given.buyers.refetch(), given.choices.refetch()]));
  expect(draws).toBe(2); // one for "loading", which the user caused
  expect(given.createOrder).toBe(createOrder);
});

test('a refusal inside the payload is a failure, after which nothing is updated', async () => {
  const update = jest.fn();
  // The request itself succeeds and the error lies within its data, so it has to be turned into a
  // rejection that carries code and message.
  await expect(given.createOrder({ update })).rejects.toMatchObject({ code: 20900, message: '布匹已出库' });
  expect(update).not.toHaveBeenCalled();
});

test('a change stays a success when the list fails to follow it', async () => {
  const said: string[] = [];
  const end = events.on('showDropdownAlert', ({ message }) => said.push(message));
  // Aimed at the operation `buyers`, so that the deletion gets through and only the refetch in its
  // `update` fails.
  hooks.next({ message: '查询失败' }, 'buyers');
  await after(() =>
    given.deleteCustomer({ variables: { input: { id: 'a1' } }, update: () => given.buyers.refetch() }),
  );
  end();
  expect(said).toEqual(['提交已成功，但页面未能刷新：查询失败']);
});

test('what a lost connection has cost is loaded as soon as the server answers again', async () => {
  hooks.down = true;
  await after(() => filter('b')().catch(() => undefined));
  expect(shown()).toBe('nothing !');
  hooks.down = false;
  // The answer to another query is enough to show that the server is back; the failed filter then
  // goes out again by itself.
  await after(() => given.choices.refetch());
  await waitFor(() => expect(shown()).toBe('b1 b2'));
  // One is the request of `choices`, the other the repeated filter.
  expect(hooks.count('buyers')).toBe(2);
});

test('what the server was too busy for is asked again', async () => {
  hooks.next({ code: 20050, message: '请求次数太多' }, 'buyers');
  await after(() => filter('b')().catch(() => undefined));
  expect(shown()).toBe('nothing !');
  // Nothing is done in between: the request is repeated without any step of the user.
  await waitFor(() => expect(shown()).toBe('b1 b2'));
  expect(hooks.count('buyers')).toBe(2);
});

test('nobody sees what was loaded for somebody else', async () => {
  // Held until after the sign-out, so its answer arrives when its user is gone. It may fail, hence
  // the `catch` below, but must not show.
  const [old] = await ask(() => given.buyers.refetch());
  await after(signOut);
  await after(() => old!().catch(() => undefined));
  expect(shown()).toBe('nothing');
  company.create('Employee', { id: 'li', name: '李红' });
  const { jwtToken, refreshToken } = company.sessions.open('li');
  await after(() => signIn({ userId: 'li', token: jwtToken, refreshToken }));
  await waitFor(() => expect(shown()).toBe('a1 a2'));
});

test('after a change of company everything loads anew, also what was just loading', async () => {
  // Its answer is not called in, so what the screen shows next can only come from a new request.
  // That one starts over with page 1.
  await ask(() => given.buyers.refetch());
  await after(() => switchCompany('dye-works'));
  await waitFor(() => expect(shown()).toBe('a1 a2'));
});

test('two wrappers with one property are refused', async () => {
  // React reports an error thrown while drawing on the console as well; here the error is
  // expected.
  jest.spyOn(console, 'error').mockImplementation();
  const Twice = withData([wrappers[0], wrappers[0]], () => null);
  await expect(async () =>
    render(
      <Provider store={store}>
        <Twice />
      </Provider>,
    ),
  ).rejects.toThrow('buyers');
});

// `$id` is waited for although it may be null, `$sellerId` because of its `!`. The nullable
// `$sellerId` of `buyers` holds nothing up.
test.each(['$id: ID', '$sellerId: ID!'])('a query waits for what it is about: %s', async (variable) => {
  // Takes the bare name out of the declaration: '$id: ID' gives 'id'.
  const [name = ''] = /\w+/.exec(variable) ?? [];
  const about = query({
    property: 'buyers',
    document: graphql(`query of(${variable}) { customers(sellerId: $${name}) { nodes { name } } }`) as any,
    variables: ({ route }): any => ({ [name]: route.params?.id }),
  });
  const About = withData([about], () => null);
  const withId = (id?: string) => (
    <Provider store={store}>
      <About route={{ key: 'about', name: 'About', params: { id } }} />
    </Provider>
  );
  const opened = await render(withId());
  await after(() => opened.rerender(withId('')));
  // Neither a missing id nor an empty text has sent anything; the first request goes out with
  // 'wang'.
  expect(hooks.log).toHaveLength(0);
  await after(() => opened.rerender(withId('wang')));
  await waitFor(() => expect(hooks.log.map(({ variables }) => variables)).toEqual([{ [name]: 'wang' }]));
});

// The type check refuses each marked line.

const roll = graphql(
  `query roll($id: ID!, $edge: Int) { roll(id: $id, edge: $edge) { code } }`,
) as TypedDocumentNode<{ roll: { code: string } | null }, { id: string; edge?: number | null }>;

export const declarations = [
  query({ property: 'roll', document: roll, variables: ({ route }) => ({ id: route.params?.id }) }),
  query({ property: 'roll', document: roll, start: 'onDemand' }),
  // @ts-expect-error a variable that the operation doesn't know
  query({ property: 'roll', document: roll, variables: ({ route }) => ({ id: route.key, egde: 1 }) }),
  // @ts-expect-error the id is missing
  query({ property: 'roll', document: roll, variables: () => ({ edge: 1 }) }),
  // @ts-expect-error it has no pages
  query({ property: 'roll', document: roll, start: 'onDemand', pages: 'roll' }),
];

const fetchRoll = query({ property: 'roll', document: roll, start: 'onDemand' });

/**
 * `props` adds what the caller has to hand over, next to what the queries and the mutation supply.
 * The body is never drawn; it only has to be checked.
 */
export const Roll = withData([fetchRoll, wrappers[2], props<{ title: string }>()], function Roll(data) {
  // @ts-expect-error a field that the answer doesn't have
  const wrong = data.roll.roll?.colour;
  // @ts-expect-error a misspelt variable
  const load = () => data.roll.refetch({ ids: '1' });
  // @ts-expect-error a misspelt input
  const remove = () => data.deleteCustomer({ variables: { input: { ids: '1' } } });
  // The outer `roll` is the property of the query, the inner one the field of its answer. That
  // field may be absent or null, so the code may be undefined.
  const code: string | undefined = data.roll.roll?.code;
  return <Text onPress={load} onLongPress={remove}>{`${data.title} ${code} ${wrong}`}</Text>;
});

// @ts-expect-error the title is missing
export const untitled = <Roll />;

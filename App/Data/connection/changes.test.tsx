/*
 * Renames a customer from one of several stacked screens and checks which of them ask for it
 * again, when, and how often. `draw` makes the screens, `rename` always belongs to the one drawn
 * last, and the counts of `customer` requests start from zero once `Below` has loaded.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { fetchCustomerById, updateCustomer } from '@/Screens/Customers/queries';
import { answerOnce, blank, company, hooks, openScreen, secondThought } from '@/Shell/testing';
import { goBack, navigate } from '@/Store/navigation';
import { answersAreShown, withData } from '../withData';
import { useStill } from './changes';

/** Renames the customer from the screen on top. */
let rename: (name: string) => Promise<unknown>;

const draw = (keeps: boolean) => () =>
  withData([fetchCustomerById, updateCustomer], function Card({ customer, updateCustomer, route }) {
    // `keeps` is fixed for each screen made by `draw`, so the order of hooks stays the same
    // between renders.
    if (keeps) useStill();
    // The refused and the lost change reject; caught here, they let the test go on to what the
    // screens show.
    rename = (name) =>
      updateCustomer({ variables: { input: { id: route.params!.id!, name } } }).catch(() => undefined);
    return <Text>{`${route.name} ${customer.customer?.name}`}</Text>;
  });

const more = {
  Below: { getComponent: draw(false) },
  Above: { getComponent: draw(false) },
  Keeping: { getComponent: draw(true) },
  Elsewhere: blank,
};

const shows = (text: string) => waitFor(() => expect(screen.getByText(text)).toBeOnTheScreen());
/** Whatever would load anew has been asked by then. */
const settled = () => act(() => new Promise((passed) => setTimeout(passed, 200)));

let id: string;
beforeEach(async () => {
  ({ id } = company.create('Customer', { name: '甲' }));
  await openScreen('Below', { id }, more);
  await shows('Below 甲');
  // Forgets the first load of `Below`, so that the counts in the tests leave it out.
  hooks.log.length = 0;
});

const open = (name: string) => act(async () => navigate(name, { id }));
const back = () => act(async () => goBack());

test.each([
  ['answered', {}],
  ['refused', { message: '不能修改' }],
  ['lost', { lost: true }],
] as const)(
  'after a change that was %s, a screen loads anew once it is seen, and once only',
  async (_, met) => {
    await open('Above');
    await shows('Above 甲');
    hooks.next(met, 'updateCustomer');
    await act(() => rename('乙'));
    // Read from the record itself, since the three cases needn't end with the same name.
    const now = company.need('Customer', id).name;
    await shows(`Above ${now}`);
    await settled();
    // The first load of `Above` and its reload. `Below` is covered and has asked for nothing yet.
    expect(hooks.count('customer')).toBe(2);
    expect(screen.queryByText('Below 乙', { includeHiddenElements: true })).toBeNull();

    await back();
    await shows(`Below ${now}`);
    await settled();
    await open('Elsewhere');
    await back();
    await secondThought();
    // One more, for the first return to `Below`; coming back from `Elsewhere` adds none.
    expect(hooks.count('customer')).toBe(3);
  },
);

test('who waits for the new figures on a slow line is told so', async () => {
  const answer = hooks.hold('customer');
  await act(() => rename('乙'));
  await screen.findByText('正在更新...', {}, { timeout: 3000 });
  answer();
  await shows('Below 乙');
  await waitFor(() => expect(screen.queryByText('正在更新...')).toBeNull());
});

test('what was on its way before the change gives way to what holds since', async () => {
  let arrive = () => {};
  // Fetches the old name at once but holds it back until `arrive` is called, after the rename.
  answerOnce('customer', async (send) => {
    const old = await send();
    await new Promise<void>((arrived) => {
      arrive = arrived;
    });
    return old;
  });
  await open('Above');
  // The old request must be out before the rename, or there would be nothing to overtake.
  await waitFor(() => expect(hooks.count('customer')).toBe(1));
  await act(() => rename('乙'));
  await settled();
  arrive();
  await shows('Above 乙');
  // The held request and the one after the change: the late 甲 hasn't replaced 乙.
  expect(hooks.count('customer')).toBe(2);
});

test('a screen that keeps what it shows is left alone', async () => {
  await open('Keeping');
  await shows('Keeping 甲');
  await act(() => rename('乙'));
  await settled();
  await act(answersAreShown);
  expect(screen.getByText('Keeping 甲')).toBeOnTheScreen();
  // `useStill` holds for its own screen; the one below still loads the new name.
  await back();
  await shows('Below 乙');
});

/*
 * Runs the real store, navigation steps and StoreNavigator over a small set of made-up screens,
 * and checks which routes are open afterwards. Most cases are rows of a table: its steps are
 * played one by one, then `open` writes the state as a short string to compare. The store outlives
 * each test, so the tests that need the home screen first reset to Root. The later tests cover
 * what the string can't show: headers, events, the Android back key and a screen that throws.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { BackHandler, Text } from 'react-native';
import { Provider } from 'react-redux';
import { crashReports } from '@/Platform/crashReports';
import type { NavRoute, NavState, Screen as ScreenProps } from '@/Store/nav';
import * as steps from '@/Store/navigation';
import { defineRoutes } from '@/Store/routes';
import store from '@/Store/store';
import { events } from '@/Utilities/events';
import { StoreNavigator } from './Navigator';

const { goBack, leave, returnTo, setParams } = steps;
/** The screens of these tests aren't the app's. */
const [navigate, replace, reset] = [steps.navigate<string>, steps.replace<string>, steps.reset<string>];

/** The `navigation` of each screen that was opened, as a late callback of that screen still holds it. */
const held: Record<string, ScreenProps['navigation']> = {};

/**
 * The text shows the name and the `id` parameter, so a test can tell which parameters reached a
 * screen.
 */
const page = (name: string) => ({
  getComponent: () =>
    function Page({ navigation, route }: ScreenProps) {
      // Written at every render, so after a flow is opened again the entry belongs to the newest
      // screen of that name.
      held[name] = navigation;
      return <Text>{`${name} ${route.params?.id ?? ''}`}</Text>;
    },
  options: { title: `标题 ${name}` },
});

/**
 * Both flows below share these steps, so the name of a step alone doesn't tell which flow it
 * belongs to.
 */
const flow = { steps: { index: page('index'), product: page('product'), result: page('result') } };

function Tabs() {
  const { Navigator, Screen } = createBottomTabNavigator();
  return (
    <Navigator initialRouteName="Work" backBehavior="none" screenOptions={{ headerShown: false }}>
      <Screen name="Customer" {...page('Customer')} />
      <Screen name="Work" {...page('Work')} />
    </Navigator>
  );
}

/**
 * Landing stands first and `start` below names no other screen, so the navigator opens there.
 * "Unbuilt" is left out on purpose of the cases with an unknown name.
 */
const routes = defineRoutes({
  Landing: page('Landing'),
  Root: { getComponent: () => Tabs, options: { headerShown: false } },
  Login: page('Login'),
  Orders: page('Orders'),
  OrderPage: page('OrderPage'),
  CreateOrder: flow,
  CreatePurchase: flow,
});

/**
 * Read anew at each call, because the store replaces its state with every step.
 */
const nav = () => store.getState().nav;

/** The open routes, such as "Root.Work Orders CreateOrder(index product)". */
const open = ({ routes, index }: NavState = nav()): string =>
  routes
    .map(({ routeName, ...inner }) => {
      // Comes before the check for Root, since Root has no inner routes in the last test, where it
      // is a plain page.
      if (!inner.routes) return routeName;
      // A tab navigator keeps all its tabs in the state, so the chosen one is named instead of
      // listing them. A flow is a stack and is written out in full. An index that isn't on top
      // adds a mark: routes A and B with index 0 give "A B shown: 0", which matches no expected
      // string.
      if (routeName === 'Root') return `Root.${inner.routes[inner.index as number]?.routeName}`;
      return `${routeName}(${open(inner as NavState)})`;
    })
    .concat(index === routes.length - 1 ? [] : [`shown: ${index}`])
    .join(' ');

/**
 * Searches depth first from the bottom of the stack, so of two routes with the same name the lower
 * one is found. Steps call it when they run, not when the table is built, because keys exist only
 * once the routes are open.
 */
function keyOf(name: string, among: NavRoute[] = nav().routes): string | undefined {
  for (const route of among) {
    // Tabs and flow steps sit in the inner routes. A plain screen has none and ends the search
    // there with undefined.
    const key = route.routeName === name ? route.key : keyOf(name, route.routes ?? []);
    if (key) return key;
  }
  return undefined;
}

/**
 * Returns the promise of `render`, so a test has to await it before its first step.
 */
const start = () =>
  render(
    <Provider store={store}>
      <StoreNavigator routes={routes} />
    </Provider>,
  );

// Comes first, while no navigator has been mounted yet. The early step is kept and played on top
// of Landing once the navigator reports that it is ready.
it('takes the steps that were asked for before the navigator was there', async () => {
  navigate('Orders', { id: 'early' });
  await start();
  expect(open()).toBe('Landing Orders');
});

type Step = () => unknown;

/**
 * Each row holds its title, its steps and the string that `open` must give. In the row that leaves
 * OrderPage with a count of 1, the stack Root, Orders, OrderPage, CreateOrder loses OrderPage and
 * the one below it, which leaves Root and CreateOrder. A count of 5 stops at Root, which can't be
 * left.
 */
const cases: [what: string, steps: Step[], expected: string][] = [
  ['a screen', [() => navigate('Orders')], 'Root.Work Orders'],
  ['a second tap', [() => navigate('Orders'), () => navigate('Orders', { id: 2 })], 'Root.Work Orders'],
  [
    'a second tap within the same moment',
    [() => [navigate('Orders'), navigate('Orders')]],
    'Root.Work Orders',
  ],
  [
    'a name that is open further down',
    [() => navigate('Orders'), () => navigate('OrderPage'), () => navigate('Orders')],
    'Root.Work Orders OrderPage Orders',
  ],
  ['a name that nobody knows', [() => navigate('Unbuilt')], 'Root.Work'],
  [
    'back to a route of the same name',
    [
      () => navigate('Orders'),
      () => navigate('OrderPage'),
      () => replace(undefined, 'Orders'),
      () => goBack(),
    ],
    'Root.Work Orders',
  ],
  [
    'the tab bar from above',
    [() => navigate('Customer'), () => navigate('Orders'), () => navigate('Root')],
    'Root.Work',
  ],
  [
    'a tab from above',
    [() => navigate('Orders'), () => navigate('Root', { screen: 'Customer' })],
    'Root.Customer',
  ],
  ['back from a tab', [() => navigate('Customer'), () => goBack()], 'Root.Customer'],

  ['a flow', [() => navigate('CreateOrder')], 'Root.Work CreateOrder(index)'],
  [
    'a flow twice',
    [() => navigate('CreateOrder'), () => navigate('CreateOrder')],
    'Root.Work CreateOrder(index)',
  ],
  [
    'another flow from a flow',
    [() => navigate('CreateOrder'), () => navigate('CreatePurchase')],
    'Root.Work CreateOrder(index) CreatePurchase(index)',
  ],
  [
    'steps above themselves',
    [
      () => navigate('CreateOrder'),
      () => navigate('product'),
      () => navigate('result'),
      () => navigate('product'),
      () => navigate('product'),
    ],
    'Root.Work CreateOrder(index product result product)',
  ],
  [
    'a flow once more from its later step',
    [() => navigate('CreateOrder'), () => navigate('product'), () => navigate('CreateOrder')],
    'Root.Work CreateOrder(index product) CreateOrder(index)',
  ],
  [
    'back out of a flow',
    [() => navigate('CreateOrder'), () => navigate('product'), () => goBack(), () => goBack()],
    'Root.Work',
  ],
  [
    'a late step of a covered flow',
    [() => navigate('CreateOrder'), () => navigate('Orders'), () => held.index?.navigate('product')],
    'Root.Work CreateOrder(index product) Orders',
  ],

  [
    'leaving a screen below others',
    [
      () => navigate('Orders'),
      () => navigate('OrderPage'),
      () => navigate('CreateOrder'),
      () => leave(keyOf('OrderPage')!),
    ],
    'Root.Work Orders CreateOrder(index)',
  ],
  [
    'leaving it with the one that it was opened from',
    [
      () => navigate('Orders'),
      () => navigate('OrderPage'),
      () => navigate('CreateOrder'),
      () => leave(keyOf('OrderPage')!, 1),
    ],
    'Root.Work CreateOrder(index)',
  ],
  ['leaving more than there is', [() => navigate('Orders'), () => leave(keyOf('Orders')!, 5)], 'Root.Work'],
  [
    'leaving a step below others',
    [
      () => navigate('CreateOrder'),
      () => navigate('product'),
      () => navigate('result'),
      () => navigate('Orders'),
      () => leave(keyOf('product')!),
    ],
    'Root.Work CreateOrder(index result) Orders',
  ],
  [
    'leaving the only step',
    [() => navigate('CreateOrder'), () => navigate('Orders'), () => leave(keyOf('index')!)],
    'Root.Work Orders',
  ],
  [
    'back to a step below',
    [
      () => navigate('CreateOrder'),
      () => navigate('result', { id: 7 }),
      () => navigate('index'),
      () => navigate('product'),
      () => returnTo('result'),
      () => expect(screen.getByText('result 7')).toBeVisible(),
      () => returnTo('result'),
    ],
    'Root.Work CreateOrder(index result)',
  ],
  ['leaving a tab', [() => navigate('Orders'), () => leave(keyOf('Work')!)], 'Root.Work Orders'],
  ['leaving the first route', [() => navigate('Orders'), () => leave(keyOf('Root')!)], 'Root.Work Orders'],
  ['leaving what is gone', [() => navigate('Orders'), () => leave('gone')], 'Root.Work Orders'],

  [
    'replacing the shown route',
    [() => navigate('Orders'), () => replace(undefined, 'Login')],
    'Root.Work Login',
  ],
  [
    'replacing it by the same name',
    [() => navigate('Orders', { id: 1 }), () => replace(undefined, 'Orders', { id: 2 })],
    'Root.Work Orders',
  ],
  [
    'replacing a covered route',
    [() => navigate('Orders'), () => navigate('OrderPage'), () => replace(keyOf('Orders'), 'CreateOrder')],
    'Root.Work CreateOrder(index) OrderPage',
  ],
  [
    'replacing a step by a step',
    [() => navigate('CreateOrder'), () => navigate('product'), () => replace(keyOf('product'), 'result')],
    'Root.Work CreateOrder(index result)',
  ],
  [
    'replacing a step by a screen',
    [() => navigate('CreateOrder'), () => navigate('product'), () => replace(keyOf('product'), 'OrderPage')],
    'Root.Work OrderPage',
  ],
  [
    'replacing by an unknown name',
    [() => navigate('Orders'), () => replace(undefined, 'Unbuilt')],
    'Root.Work Orders',
  ],
  ['replacing a tab', [() => replace(keyOf('Work'), 'Orders')], 'Root.Work Orders'],
  ['replacing what is gone', [() => navigate('Orders'), () => replace('gone', 'Login')], 'Root.Work Orders'],
  ['a reset to the same name', [() => navigate('Orders'), () => reset('Root')], 'Root.Work'],
];

it.each(cases)('%s', async (_, steps, expected) => {
  await start();
  // Brings the shared store and navigator to the same start, whatever the row before left open.
  await act(() => reset('Root'));
  // One `act` for each step, so React draws in between as it would between two taps. The row for a
  // tap within the same moment puts both calls into one step, so nothing is drawn between them.
  // `void` drops what a step returns.
  for (const step of steps) await act(async () => void step());
  expect(open()).toBe(expected);
});

// The first step has nothing below it in its own stack, so its back button has to close the whole
// flow. The parameters given to the flow arrive at that step, hence "index 7".
it('shows the header of the step, whose first one can be left too', async () => {
  await start();
  await act(() => reset('Root'));
  await act(() => navigate('CreateOrder', { id: 7 }));
  expect(screen.getByText('index 7')).toBeVisible();
  expect(screen.getByRole('heading', { name: '标题 index' })).toBeVisible();
  await fireEvent.press(screen.getByRole('button', { name: '返回' }));
  expect(open()).toBe('Root.Work');
});

// `came` counts the returns to the Work tab. `events.on` gives back the function that ends the
// listening, which is called at the end so that later tests don't reach this counter.
it('tells who needs to know where the user is', async () => {
  const came = jest.fn();
  const end = events.on('backWork', came);
  const context = jest.spyOn(crashReports, 'setContext');
  await start();

  // Arriving at Work from Landing is no return, so nothing may be counted here.
  await act(() => reset('Root'));
  expect(came).not.toHaveBeenCalled();
  await act(() => navigate('CreateOrder'));
  // The innermost route is reported, thus the step and not the flow around it.
  expect(context).toHaveBeenLastCalledWith('currentNav', 'index');
  await act(() => setParams({ id: 1 }));
  expect(screen.getByText('index 1')).toBeVisible();
  // One call in total shows that neither opening the flow nor changing its parameters counted,
  // only the way back.
  await act(() => goBack());
  expect(came).toHaveBeenCalledTimes(1);
  // A change of tabs counts as well, although no screen is closed by it.
  await act(() => navigate('Customer'));
  await act(() => navigate('Work'));
  expect(came).toHaveBeenCalledTimes(2);
  end();
});

// Presses the key at chosen times on a clock that stands still in between. The mocks have to be in
// place before `start`, because the listeners are registered while the navigator mounts.
it('follows its rule for the Android back key', async () => {
  const leave = jest.spyOn(BackHandler, 'exitApp');
  const now = jest.spyOn(Date, 'now').mockReturnValue(0);
  const told = jest.fn();
  const end = events.on('showShortToast', told);
  // The system asks the listener that came last first.
  const listeners: Parameters<typeof BackHandler.addEventListener>[1][] = [];
  // Keeps the listeners in the order in which they are asked, newest first.
  jest.spyOn(BackHandler, 'addEventListener').mockImplementation((_, listener) => {
    listeners.unshift(listener);
    return { remove() {} };
  });
  // `some` stops at the first listener that returns true, just as the system asks no further once
  // the key is handled.
  const press = async (at: number) => {
    now.mockReturnValue(at);
    await act(async () => void listeners.some((listener) => listener({} as never)));
  };
  await start();

  // On Landing the key closes nothing. It gives no hint either, since only two hints are counted
  // in the end, both from Root.
  await press(0);
  expect(open()).toBe('Landing');
  await act(() => reset('Root'));
  await act(() => navigate('CreateOrder'));
  await act(() => navigate('product'));
  // The first press goes from product to index, the second closes the flow.
  await press(0);
  await press(0);
  expect(open()).toBe('Root.Work');

  // The time of the last hint starts at minus infinity, so the first press hints whatever the
  // clock says. At 2500 that hint is 2500 ms old, too old to leave by, so a new hint is given and
  // the time is noted again.
  await press(0);
  await press(2500);
  expect(told.mock.calls).toEqual([['再按一次退出应用'], ['再按一次退出应用']]);
  expect(leave).not.toHaveBeenCalled();
  // Now the last hint is 1500 ms old, which is recent enough, and the app is left.
  await press(4000);
  expect(leave).toHaveBeenCalled();
  end();
  // Gives the next test the real clock and key listeners again.
  jest.restoreAllMocks();
});

// The guard around the screen catches the error and offers 返回, which takes the broken route off
// and shows Root again.
test('a screen that fails while it is drawn leaves the others standing', async () => {
  // React logs an error that a boundary has caught, which would clutter the output of a passing
  // test.
  const quiet = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const Broken = () => {
    throw new Error('no such field');
  };
  await render(
    <Provider store={store}>
      <StoreNavigator routes={{ Root: page('Root'), Broken: { getComponent: () => Broken } }} />
    </Provider>,
  );
  await act(async () => navigate('Broken'));
  await fireEvent.press(screen.getByText('返回'));
  expect(open()).toBe('Root');
  quiet.mockRestore();
});

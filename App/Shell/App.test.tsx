/*
 * Runs the whole app against a simulated server and checks how it starts, signs in and out, and
 * reacts to notifications, lost connections and hot updates. Most tests begin with start, which
 * leaves a signed-in user on Root, and then follow the open routes in the store and the messages
 * in reports. The store is shared by all tests, so its navigation is set back before each one. The
 * order of steps matters wherever an answer is held or a clock is moved.
 */
import { act, render, screen, waitFor } from '@testing-library/react-native';
import { authenticateAsync, hasHardwareAsync, isEnrolledAsync } from 'expo-local-authentication';
import { AppState } from 'react-native';
import { change } from '@/Data/connection/request';
import { changes } from '@/Data/generated/changes';
import { changeSession, readSession, signOut } from '@/Data/session';
import * as platform from '@/Platform/platform';
import { storage } from '@/Platform/storage';
import orderForm from '@/Store/Drafts/orderFormDraft';
import type { NavState } from '@/Store/nav';
import { goBack, navigate, reset } from '@/Store/navigation';
import { startup } from '@/Store/startup';
import store from '@/Store/store';
import { events } from '@/Utilities/events';
import { noop } from '@/Utilities/noop';
import { App } from './App';
import { routes } from './routes';
import { startTasks } from './Tasks/tasks';
import { company, hooks, reports, secondThought, tap, type } from './testing';

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);
jest.mock('expo-local-authentication');

/**
 * Both are typed by their mock files, because the tests steer them: offer plays the download of an
 * update, and JPush.tap a tapped notification.
 */
const { offer, reloadAsync }: typeof import('../../__mocks__/expo-updates') = require('expo-updates');
const { default: JPush }: typeof import('../../__mocks__/jpush-react-native') = require('jpush-react-native');

/** The open routes of the root, such as "Root OrderDetail". */
const open = () => (store.getState().nav as NavState).routes.map(({ routeName }) => routeName).join(' ');
/**
 * Compares the whole stack, so 'Root' doesn't match while another screen lies above it.
 */
const opens = (expected: string) => waitFor(() => expect(open()).toBe(expected));
/**
 * Compares the whole list, so a message too many fails as well as a missing one.
 */
const says = (...expected: string[]) => waitFor(() => expect(reports).toEqual(expected));

/** Starts the app on a phone that was used before, as somebody who is still signed in. */
async function start() {
  // With this mark the splash leads on to Root; without it the Swiper comes first, as on a new
  // phone.
  await storage.set('firstLaunch', 'launched');
  await render(<App />);
  await tap('跳过');
  await opens('Root');
}

beforeAll(startTasks);
// The test of the hot update switches to fake timers and doesn't switch back itself. Left on, they
// would stall the waits of whatever runs next.
afterEach(() => jest.useRealTimers());
beforeEach(async () => {
  for (const key of ['firstLaunch', 'keptFor']) await storage.remove(key);
  // The store outlives the app of the last test.
  store.dispatch({ type: 'NAV_CHANGED', nav: { index: 0, routes: [{ key: '', routeName: 'Landing' }] } });
});

test('a new phone shows what the app does, signs in by SMS and opens on Work', async () => {
  await signOut();
  // signOut keeps the refresh token, as the test of signing out shows, so a new phone needs it
  // emptied separately.
  await changeSession({ refreshToken: '' });
  const { mobile, id } = company.all('Employee')[0]!;
  await render(<App />);
  await tap('跳过');
  await opens('Swiper');
  await tap('进入梭澜');
  await opens('LoginForm');

  await type('手机号', '1385750');
  await tap('获取验证码');
  await says('error 请确认手机号输入无误');
  await type('手机号', '13900000000');
  await tap('获取验证码');
  await waitFor(() => expect(reports[1]).toMatch('未注册'));
  // The number is typed with blanks and a dash, 13900000000 for example as " 139 0000-0000 ", and
  // has to be accepted all the same.
  await type('手机号', ` ${mobile.slice(0, 3)} ${mobile.slice(3, 7)}-${mobile.slice(7)} `);
  await tap('获取验证码');
  await screen.findByText(/^\d+ s$/);

  // Emptied so that the positions below count from here: 0 is the missing consent, 1 the wrong
  // code, 2 the success.
  reports.length = 0;
  await type('短信验证码', '1');
  await tap('安全登录');
  await says('error 请先阅读并同意《梭澜用户协议》和《隐私政策》');
  await tap('阅读并同意');
  await tap('安全登录');
  await waitFor(() => expect(reports[1]).toMatch('验证码'));
  expect((await readSession()).token).toBe('');

  await type('短信验证码', company.sessions.codeFor(mobile)!);
  await tap('安全登录');
  await opens('Root');
  expect(reports[2]).toBe('success 登录成功');
  expect(await readSession()).toMatchObject({ userId: id, token: expect.stringMatching(/./) });
  expect(JPush.alias).toBe(id.replaceAll('-', '_'));
  expect(await storage.get('firstLaunch')).toBe('launched');

  // What the user begins now is there again after a restart.
  store.dispatch(orderForm.orderFormSaveProduct({ id: 'p' }));
  // The key of a draft contains the id of the user, which keeps the drafts of two people on one
  // phone apart.
  const drafts = async () => (await storage.keys()).filter((key) => key.endsWith('orderFormDraft.products'));
  await waitFor(async () => expect(await drafts()).toEqual([expect.stringContaining(id)]));
  await waitFor(() =>
    expect(company.all('Trace').at(-1)).toMatchObject({ operatorId: id, action: 'App_open', latitude: 30.1 }),
  );
});

test('the fingerprint renews the last sign-in', async () => {
  await signOut();
  jest.mocked(hasHardwareAsync).mockResolvedValue(true);
  jest.mocked(isEnrolledAsync).mockResolvedValue(true);
  jest.mocked(authenticateAsync).mockResolvedValue({ success: true });
  await storage.set('firstLaunch', 'launched');
  await render(<App />);
  await tap('跳过');
  // Nothing is tapped after this: the login form asks for the fingerprint by itself.
  await act(async () => reset('LoginForm'));
  await opens('Root');
  expect(reports).toContain('success 登录成功');
  expect(await readSession()).toMatchObject({ userId: '', token: expect.stringMatching(/./) });
});

test('a company without a splash picture opens on Work by itself', async () => {
  // Without a picture there is no 跳过 to tap, so Root has to open unaided.
  for (const { id } of company.all('SplashScreen')) company.void('SplashScreen', id);
  await storage.set('firstLaunch', 'launched');
  await render(<App />);
  await opens('Root');
  await screen.findByLabelText('异常订单 0');
});

test('a start asks the server for nothing twice, however late the phone knows where it is', async () => {
  // What the last test had just opened may only be asked for now.
  await secondThought();
  // Empties the log in place, since a new array would not be the one that hooks writes to.
  hooks.log.length = 0;
  const trace = hooks.hold('createTrace');
  // Not the first start after the sign-in.
  await changeSession({ needRefreshToken: 'true' });
  await start();
  await waitFor(() => expect(hooks.count('devices')).toBe(1));
  await screen.findByLabelText('异常订单 0');
  // The answer is released after Work has loaded, so that anything asked again because of it would
  // land in the log as a repeat.
  trace();
  await secondThought();
  const asked = hooks.log.map(({ operation, variables }) => `${operation} ${JSON.stringify(variables)}`);
  // A Set drops repeats and keeps the order, so both lists are equal just when no request occurs
  // twice. The same operation with other variables counts as a different request.
  expect(asked).toEqual([...new Set(asked)]);
});

test.each([
  ['has signed out', signOut],
  ['was away for too long', async () => company.sessions.endAll()],
])('who %s is led to the login when the app starts', async (_, end) => {
  // The first case clears the session on the phone; in the second the phone still holds a token
  // that the server no longer accepts.
  await end();
  await storage.set('firstLaunch', 'launched');
  await render(<App />);
  await tap('跳过');
  await opens('Login');
});

test('a sign-in that the server has ended leads to the login, once', async () => {
  await start();
  company.sessions.endAll();
  // Three events at once can have several requests refused together. Had each of them opened a
  // login, the stack would hold more than the one Login expected below.
  await act(async () => {
    for (const event of ['updateHeaderData', 'updateTodoBadge', 'backWork'] as const) events.emit(event);
  });
  await opens('Login');
  await tap('进入梭澜');
  await opens('LoginForm');
});

test('what a colleague has done while the phone was in the pocket shows as soon as it is taken out', async () => {
  // The spy has to be there before the app starts, because turn can reach just those listeners
  // whose registration it has recorded.
  const states = jest.spyOn(AppState, 'addEventListener');
  const turn = (state: 'background' | 'active') =>
    act(async () => {
      for (const [, tell] of states.mock.calls) tell(state);
    });
  const { id } = company.create('Account', { name: '备用金', currencyUnit: 'rmb', initialAmount: 0 });
  await start();
  await act(async () => navigate('Accounts'));
  await screen.findByText('备用金');
  company.update('Account', id, { name: '现金' });
  await turn('background');
  await turn('active');
  await secondThought();
  screen.getByText('备用金');
  await turn('background');
  // The clock jumps between leaving and returning, so the app sees an absence of two minutes and
  // loads anew. The short absence before it left the old name on the screen.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 120_000);
  await turn('active');
  clock.mockRestore();
  await screen.findByText('现金');
});

test('goes on without a restart when the server is back', async () => {
  const { fetch } = globalThis;
  // React Native's fetch rejects with this error when there is no network.
  globalThis.fetch = () => Promise.reject(new TypeError('Network request failed'));
  await storage.set('firstLaunch', 'launched');
  await render(<App />);
  await opens('Root');
  expect(reports[0]).toBe('short 与服务器断开连接，请检查您的网络状态');

  await tap('我的');
  globalThis.fetch = fetch;
  await tap('工作');
  await tap('我的');
  await screen.findByText('周雅琴');
});

test('signs out after a question', async () => {
  await start();
  await tap('我的');
  await screen.findByText('周雅琴');
  await tap('退出登录');
  await tap('取消');
  expect(hooks.count('signOutUser')).toBe(0);

  // This answer serves one request: the first attempt fails and leaves the user on Root, the
  // second gets through.
  hooks.next({ message: '服务器繁忙' }, 'signOutUser');
  await tap('退出登录');
  await tap('确定退出');
  await says('error 服务器繁忙');
  expect(open()).toBe('Root');

  await tap('退出登录');
  await tap('确定退出');
  await opens('Login');
  // The refresh token outlives the sign-out, which lets a later sign-in renew the session.
  expect(await readSession()).toMatchObject({
    token: '',
    userId: '',
    refreshToken: expect.stringMatching(/./),
  });
  expect(JPush.alias).toBeUndefined();

  // Somebody else would read them, if the service didn't hear of the sign-out.
  JPush.alias = 'lost';
  // On connecting, the app has to remove an alias that is still set although nobody is signed in.
  JPush.connect();
  await waitFor(() => expect(JPush.alias).toBeUndefined());
});

describe('above the main tabs', () => {
  beforeAll(() => {
    // Empty screens will do, as these tests look at the stack. The table of routes is shared, so
    // the change lasts until the end of the file.
    routes.Order = routes.OrderDetail = { getComponent: () => () => null };
  });

  test('the splash opens what it shows', async () => {
    await storage.set('firstLaunch', 'launched');
    await render(<App />);
    await tap('启动画面');
    await opens('Root Order');
  });

  test('a tapped notification opens its record, in place of another one', async () => {
    await start();
    const receiverId = (await readSession()).userId;
    const notice = company.create('Notification', { receiverId, category: 'order', read: false });
    const tapped = (routableId: string) =>
      act(async () => JPush.tap({ routableType: 'Order', routableId, notificationId: notice.id }));
    await tapped('a');
    await opens('Root OrderDetail');
    await tapped('b');
    // The route has the same name before and after the second tap, so the wait is for its params.
    await waitFor(() => expect(store.getState().nav.routes[1]?.params).toEqual({ data: { id: 'b' } }));
    expect(open()).toBe('Root OrderDetail');
    expect(company.find('Notification', notice.id)?.read).toBe(true);
  });

  test('a hot update loads while the user goes on, and starts once he has nothing open', async () => {
    // Only the console is told of a download that fails.
    jest.spyOn(console, 'warn').mockImplementation();
    jest.replaceProperty(platform, 'isAndroid', true);
    await start();
    await act(async () => navigate('OrderDetail', { data: { id: '7' } }));
    jest.useFakeTimers();
    const first = offer('update 1');
    await act(async () => store.dispatch(startup()));
    expect(screen.getByRole('status')).toHaveTextContent('正在采摘棉花');
    await act(async () => first.fail());
    expect(screen.queryByRole('status')).toBeNull();

    const check = () => act(async () => store.dispatch({ type: 'SYNC' }));
    const whole = offer('update 1');
    await check();
    const shown = screen.getByRole('status');
    await act(async () => whole.arrive(0.37));
    // Six steps of 1.5 seconds lead past the six texts to the percentage. Each needs its own act,
    // because the next timer is set after the render that the last one caused.
    for (let text = 0; text < 6; text++) await act(() => jest.advanceTimersByTimeAsync(1500));
    expect(shown).toHaveTextContent('正在检测环境安全 37.00%');
    await act(async () => whole.finish());
    expect(screen.queryByRole('status')).toBeNull();
    await act(() => jest.advanceTimersByTimeAsync(60_000));
    expect(open()).toBe('Root OrderDetail');
    // The update is complete, but a whole minute brings no restart while OrderDetail is open.
    expect(reloadAsync).not.toHaveBeenCalled();

    // What he has sent before he left is still on its way.
    const heard = hooks.hold('deleteOrder');
    // Not awaited yet, so the request is under way when the user goes back. noop swallows a
    // refusal, since just its end matters here.
    const sent = change(changes.deleteOrder, { input: { id: '7' } }, {}).catch(noop);
    await act(async () => goBack());
    await act(() => jest.advanceTimersByTimeAsync(5000));
    // Nothing is open any more, yet the pending request still holds the restart back. It follows
    // within a second after the answer.
    expect(reloadAsync).not.toHaveBeenCalled();
    heard();
    await act(() => sent);
    await act(() => jest.advanceTimersByTimeAsync(1000));
    expect(reloadAsync).toHaveBeenCalledTimes(1);

    // Until the restart it is not loaded again.
    await check();
    expect(screen.queryByRole('status')).toBeNull();
  });
});

import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { Notices } from '@/Components/Notices/Notices';
import { signIn, signOut } from '@/Data/session';
import { onFieldsLost } from '@/Forms/sentFields';
import { currentRoute, navigate, type Params } from '@/Store/navigation';
import type { Routes } from '@/Store/routes';
import store from '@/Store/store';
import { dialogs } from '@/Utilities/dialog';
import { events } from '@/Utilities/events';
import { wait } from '@/Utilities/wait';
import { createServer } from '../../server/createServer.ts';
import { seedStaff } from '../../server/seed/staff.ts';
import { StoreNavigator } from './Navigator';
import { Rights } from './Rights';
import { routes } from './routes';

// For tests of screens, on the company's server in this process:
//
//   const order = company.create('Order', { … });
//   await openScreen('OrderDetail', { data: { id: order.id } });
//   await tap('作废');
//   await tap('确认');
//   await waitFor(() => expect(reports).toEqual(['success 作废成功']));
//   expect(company.find('Order', order.id)).toBeUndefined();

/** Staff, roles and settings are there; each test makes the few other records that it needs. */
const server = createServer({ seed: seedStaff });

/** `company` holds the records; `hooks` tells what the server was asked, and makes it slow, deaf or unwilling. */
export const { company, hooks } = server;

/** What the app has told the user since the test began, such as "error 库存不足". */
export const reports: string[] = [];
events.on('showDropdownAlert', ({ type, message }) => reports.push(`${type} ${message}`));
events.on('showShortToast', (message) => reports.push(`short ${message}`));

/** Fields that the user has filled in, and no request has taken. One that only helps with the others says `isSent: false`. */
const lostFields: string[] = [];
onFieldsLost((fields) => lostFields.push(...fields));
afterEach(() => expect({ lostFields: lostFields.splice(0) }).toEqual({ lostFields: [] }));

const underWay = new Set<Promise<unknown>>();

let arrived: Promise<unknown> = Promise.resolve();
const slowly = () => wait(20 + Math.random() * 130);

async function answer(url: string, request?: RequestInit) {
  if (!process.env.SLOW) return server.fetch(new URL(url, 'http://localhost').href, request);
  // None overtakes another on its way there.
  arrived = Promise.all([arrived, slowly()]);
  await arrived;
  const response = await server.fetch(new URL(url, 'http://localhost').href, request);
  await slowly();
  return response;
}

// `SLOW=1 npx jest App` answers as on a bad line: it finds tests, and screens, that go on before an answer is there.
globalThis.fetch = (async (url: string, request?: RequestInit) => {
  const [, type, content] = /^data:(.*?);base64,(.*)$/.exec(url) ?? [];
  if (content) return new Response(Buffer.from(content, 'base64'), { headers: { 'Content-Type': type! } });
  const answered = answer(url, request);
  underWay.add(answered);
  return answered.finally(() => underWay.delete(answered));
}) as typeof fetch;

/** Waits until what was sent has its answer. What the test itself holds back never gets one. */
async function allAnswered() {
  while (underWay.size) {
    const isHeld = await Promise.race([
      Promise.allSettled(underWay).then(() => false),
      wait(400).then(() => true),
    ]);
    if (isHeld) return;
    // An answer may lead to the next request.
    await wait(50);
  }
}

// The app lives on between the steps of a test, as answers and reports come and go. A test that ran out of time may have
// left this switched on.
beforeEach(() => {
  (globalThis as { IS_REACT_ACT_ENVIRONMENT?: boolean }).IS_REACT_ACT_ENVIRONMENT = false;
});

// The library warns of every callback that travels in a route's parameters, as they do all over the app.
const { warn } = console;
console.warn = (...said) => String(said[0]).startsWith('Non-serializable values') || warn(...said);

/** Signs in a seeded staff member by name. Every test begins as the one who may do everything. */
export async function signInAs(name: string) {
  const { id } = company.called('Employee', name);
  const { jwtToken, refreshToken } = company.sessions.open(id);
  await signIn({ userId: id, token: jwtToken, refreshToken });
}

beforeEach(async () => {
  // What the last test left under way ends with its sign-in.
  await signOut();
  // A request under way would reach the company of the next test.
  await allAnswered();
  underWay.clear();
  // Nor is a question that it has left open one for the next test.
  for (let asked = dialogs.shown(); asked; asked = dialogs.shown()) dialogs.close(asked);
  server.reset();
  reports.length = 0;
  await signInAs('周雅琴');
});

/** A screen that matters only as the one that was opened: `currentRoute()` tells with what. */
export const blank = { getComponent: () => () => null };

/** Opens a screen of the app above an empty `Root`. `more` adds screens that have no route of their own. */
export async function openScreen(name: string, params?: Params, more: Routes = {}) {
  const all = Object.assign({ Root: blank }, routes, more, { Root: blank });
  await render(
    <Provider store={store}>
      <Rights>
        <StoreNavigator routes={all} />
      </Rights>
      <Notices />
    </Provider>,
  );
  await act(async () => navigate(name, params));
}

type Element = ReturnType<typeof screen.getByText>;
const isOff = ({ props, parent }: Element): boolean =>
  !!props.accessibilityState?.disabled || (!!parent && isOff(parent));

/** What bears that label or text now, of several the one on top, or `at`. */
const named = (label: string, at = -1): Element | undefined =>
  [...screen.queryAllByText(label), ...screen.queryAllByLabelText(label)].at(at);

/** The same, once it is there, and for a touch once it takes one. */
const find = (label: string, touched?: 'touched', at?: number) =>
  waitFor(
    () => {
      const found = named(label, at);
      if (!found) throw new Error(`Nothing on the screen is called ${label}`);
      if (touched && isOff(found)) throw new Error(`${label} takes no touch`);
      return found;
    },
    { onTimeout: ({ message }) => new Error(`${message}, but: ${shown()}`) },
  );

const shown = () =>
  screen
    .queryAllByText(/./)
    .map(({ children }) => children.filter((child) => typeof child === 'string').join(''))
    .join(' | ');

/** Waits until that button can be pressed: many a one is grey as long as what it needs is on its way. */
export const ready = (label: string, at?: number) => find(label, 'touched', at);

/**
 * Presses it once it takes a touch, and lets what that has opened be drawn. A finger rests there longer, but nothing depends
 * on that.
 */
export async function tap(label: string, at?: number) {
  const found = await ready(label, at);
  // A question is drawn anew when a window below it closes: a press on what was there before would be lost.
  await fireEvent.press(named(label, at) ?? found);
  await new Promise((drawn) => setTimeout(drawn));
}

/** Presses what takes no touch now, to see that nothing comes of it. */
export async function tapInVain(label: string) {
  const grey = await find(label);
  expect(isOff(grey)).toBe(true);
  await fireEvent.press(grey);
}

/** Waits until a further tap on a button that has just sent something is no longer taken for that of a double one. */
export const secondThought = () => act(() => allAnswered().then(() => wait(500)));

/** Presses as an impatient thumb does. */
export async function pressTwice(label: string) {
  const button = await ready(label);
  await fireEvent.press(button);
  await fireEvent.press(button);
}

/** Waits until all that was opened above `Root` has closed. */
export const isClosed = () => waitFor(() => expect(currentRoute()?.name).toBe('Root'));

/** The same, with a success as the last thing that was told. */
export const isDone = () =>
  waitFor(() =>
    expect([currentRoute()?.name, reports.at(-1)]).toEqual(['Root', expect.stringMatching('success')]),
  );

/** Types into the field with that label. */
export const type = async (label: string, text: string) => fireEvent.changeText(await find(label), text);

/**
 * Lets something else answer the next request of that name: what no real company would say, or says late. `send` hands
 * it on to the server.
 */
export function answerOnce(
  name: string,
  answer: (send: () => Promise<Response>) => Response | Promise<Response>,
) {
  const { fetch } = globalThis;
  const asked = new RegExp(`(mutation|query) ${name}\\b`);
  globalThis.fetch = (async (url: string, request?: RequestInit) => {
    if (!asked.test(JSON.stringify(request?.body))) return fetch(url, request);
    globalThis.fetch = fetch;
    return answer(() => fetch(url, request));
  }) as typeof fetch;
}

export const payload = (name: string, answer: object) => () =>
  new Response(JSON.stringify({ data: { [name]: answer } }));

let shotAt = 0;
/** Reads codes with the gun of the open screen, twenty a second: it doesn't wait for the app. */
export const shoot = (...codes: string[]) =>
  act(async () => {
    const gun = screen.getByLabelText('码枪');
    for (const code of codes) {
      shotAt += 50;
      gun.props.onChange({ nativeEvent: { text: code }, timeStamp: shotAt });
    }
  });

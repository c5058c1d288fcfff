/*
 * Runs PaginatedList against a server that the test works by hand. A request puts its page number
 * into `asked` and its open promise into `waiting`, and `settle` ends the oldest one, so a test
 * can look at the list while a page is still on its way. Timers are fake: `drawn` moves them on so
 * that the list can lay out its rows before anything is expected of them.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { PaginatedList } from './PaginatedList';

type Order = { id: string };
/**
 * Page and row number make up the id, as in `订单 2-0` to `订单 2-19`, so keys stay distinct when
 * pages are joined.
 */
const page = (number: number): Order[] =>
  Array.from({ length: 20 }, (_, row) => ({ id: `订单 ${number}-${row}` }));

/** A server of three pages that answers when told to. The screen may show only some of the records. */
function setup(total = 3, isShown: (order: Order) => boolean = () => true) {
  const asked: number[] = [];
  const waiting: { answer: () => void; refuse: () => void }[] = [];
  function Orders() {
    const [pages, setPages] = useState({ data: page(1), current: 1 });
    return (
      <PaginatedList
        data={pages.data.filter(isShown)}
        currentPage={pages.current}
        totalPage={total}
        renderItem={({ id }) => <Text>{id}</Text>}
        onFetch={(number) =>
          new Promise<void>((resolve, reject) => {
            asked.push(number);
            waiting.push({
              // The rows are set before the promise resolves: the list then already knows the new
              // `currentPage` when it may ask for the one after it.
              answer: () => {
                // Page 1 replaces all rows, as after a pull; a later page goes below those already
                // there.
                setPages(({ data }) => ({
                  data: number === 1 ? page(1) : [...data, ...page(number)],
                  current: number,
                }));
                resolve();
              },
              refuse: () => reject(new Error('offline')),
            });
          })
        }
      />
    );
  }
  // The async `act` also lets the list take in the outcome of the promise. With no request
  // waiting, nothing is settled.
  const settle = (how: 'answer' | 'refuse') => act(async () => waiting.shift()?.[how]());
  return { asked, settle, Orders };
}

/** The platform's scroll view, which a test scrolls and pulls. */
function scroller() {
  // Climbs from the first order on the screen to the nearest node with a `refreshControl`, so at
  // least one row must be drawn.
  let node: ReturnType<typeof screen.getByText> | null = screen.getAllByText(/^订单/)[0]!;
  while (node && !node.props.refreshControl) node = node.parent;
  return node!;
}

/**
 * At y = 700, 2000 − 900 − 700 = 400 are left below the window. That is within the list's
 * threshold of half a window, 450.
 */
const scrollTo = (y: number) =>
  fireEvent.scroll(scroller(), {
    nativeEvent: {
      contentOffset: { x: 0, y },
      contentSize: { width: 400, height: 2000 },
      layoutMeasurement: { width: 400, height: 900 },
    },
  });

const drawn = () => act(() => jest.advanceTimersByTimeAsync(50));
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

async function show(Orders: () => React.JSX.Element) {
  await render(<Orders />);
  await drawn();
}

test('asks for each page once as the end comes near, and for a failed one again on demand', async () => {
  const { asked, settle, Orders } = setup();
  await show(Orders);
  expect(asked).toEqual([]);
  await scrollTo(700);
  await scrollTo(710);
  expect(asked).toEqual([2]);
  // A failed page isn't asked for again by itself. `currentPage` is still 1, so the press asks for
  // 2 once more.
  await settle('refuse');
  await fireEvent.press(screen.getByText('加载失败，点击重试'));
  expect(asked).toEqual([2, 2]);
  await settle('answer');
  // Page 2 of 3 is in, so the footer announces a further one.
  expect(screen.getByText('正在加载更多...')).toBeOnTheScreen();
});

// Nobody scrolls here: pages 1 and 2 are filtered down to no rows, and that alone makes the list
// go on. It stops at page 3, the last one, which has rows.
test('goes on to the next page where a screen shows nothing of one', async () => {
  const { asked, settle, Orders } = setup(3, ({ id }) => id.startsWith('订单 3'));
  await show(Orders);
  expect(asked).toEqual([2]);
  await settle('answer');
  expect(asked).toEqual([2, 3]);
  await settle('answer');
  await drawn();
  screen.getByText('订单 3-0');
  expect(asked).toEqual([2, 3]);
});

test('pulling down asks for page 1 and spins while that page loads', async () => {
  const { asked, settle, Orders } = setup(1);
  await show(Orders);
  // Read afresh each time, since every drawing of the list makes a new control with new props.
  const control = () => scroller().props.refreshControl.props;
  await act(async () => {
    control().onRefresh();
  });
  // This server never passes `isFetching`, so the spinner depends on the open promise alone.
  expect([asked, control().refreshing]).toEqual([[1], true]);
  await settle('answer');
  expect(control().refreshing).toBe(false);
  expect(screen.queryByText('正在加载更多...')).toBeNull();
});

test.each([
  ['fill the screen', 20, 0],
  ['leave half of it free', 4, 1],
])(
  'after a change of filter, page 2 is asked for only when the rows of page 1 %s: %i rows',
  async (_, rows, times) => {
    // It returns no promise, so a request ends at once. `currentPage` is left out and counts as 1,
    // of 9.
    const onFetch = jest.fn();
    const list = (data?: Order[]) => (
      <PaginatedList
        data={data}
        totalPage={9}
        isFetching={!data}
        renderItem={({ id }) => <Text>{id}</Text>}
        onFetch={onFetch}
      />
    );
    await render(list(page(1)));
    await drawn();
    // The old rows go while the new filter loads. An empty list has its end in sight, yet must not
    // take that for a reason to ask for page 2.
    await screen.rerender(list());
    await drawn();
    await screen.rerender(list(page(2).slice(0, rows)));
    await drawn();
    expect(onFetch).toHaveBeenCalledTimes(times);
  },
);

test.each([
  ['loading', undefined, true, '正在加载'],
  ['failed', undefined, false, '重试'],
  ['empty', [], false, '找不到相关信息'],
  ['refreshing an empty list', [], true, null],
])('%s', async (_, data, isFetching, shown) => {
  const list = (fetching: boolean) => (
    <PaginatedList<Order> data={data} isFetching={fetching} renderItem={() => null} onFetch={() => {}} />
  );
  // Drawn as fetching first, so that the list has seen a request: without one, missing data would
  // count as still loading, not as failed.
  await render(list(true));
  await screen.rerender(list(isFetching));
  const texts = ['正在加载', '重试', '找不到相关信息'];
  // Compares all three texts, so a case also fails when a second one shows beside the expected
  // one.
  expect(texts.filter((text) => screen.queryByText(text) ?? screen.queryByLabelText(text))).toEqual(
    shown ? [shown] : [],
  );
});

test('a record that can’t be drawn costs its own row until it comes anew', async () => {
  // React logs an error even when a boundary catches it.
  jest.spyOn(console, 'error').mockImplementation();
  const list = (names: (string | null)[]) => (
    <PaginatedList
      data={names.map((name, id) => ({ id: String(id), name }))}
      renderItem={({ name }) => <Text>{name!.trim()}</Text>}
    />
  );
  await render(list(['坯布', null]));
  screen.getByText('坯布');
  screen.getByText('此项无法显示');
  // The key of the second row is still `1`, so its guard stays mounted; the new record object is
  // what makes it try again.
  await screen.rerender(list(['坯布', '色布']));
  screen.getByText('色布');
});

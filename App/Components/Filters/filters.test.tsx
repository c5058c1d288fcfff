/*
 * Renders the filter header and the single search bar, presses and types as a user would, and
 * compares what they report with the full list of expected variables. Callbacks push into an
 * array, so a surplus or missing request fails a test just as a wrong value does. Time is faked,
 * which lets a test step over the pause after typing without waiting for it. The id kept in
 * storage under `productIdAboutColor` outlives a single component, so the tests that concern it
 * set it or read it back themselves.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { storage } from '@/Platform/storage';
import { FilterHeader } from './FilterHeader';
import { FilterSearchBar } from './FilterSearchBar';
import type { FilterEntry, FilterVariables } from './filterEntries';
import type { FilterBarRef } from './useFilterBar';
import type { FilterHeaderRef } from './useHeldFilters';

/**
 * Both bars of a header can show buttons of the same name; the first match counts, and a name that
 * matches nothing throws.
 */
const tap = (name: string | RegExp, role: 'button' | 'radio' = 'button') =>
  fireEvent.press(screen.getAllByRole(role, { name })[0]!);
/**
 * The async variant also lets promises settle between timers, and `act` applies the state changes
 * that follow.
 */
const wait = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));
/**
 * Pressing the current title opens the list of entries, in which the other title is a radio.
 */
const turn = async (from: string, to: string) => {
  await tap(from);
  await tap(to, 'radio');
};

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Value and id differ on purpose: variables carry the value, `汗布`, while the narrowing of colours
 * and the storage get `id of 汗布`. Mixing them up would show.
 */
const options = (...names: string[]) =>
  names.map((name) => ({ value: name, label: name, id: `id of ${name}` }));
const members = { B: [{ id: '7', name: '白云服饰' }] };

const customer: FilterEntry = {
  dropDownTitle: '客户',
  inputType: 'searchAlphabetView',
  filterValue: 'customerId',
  members,
};
const created: FilterEntry = {
  dropDownTitle: '创建时间',
  inputType: 'dateRange',
  filterValue: ['createdAtGt', 'createdAtLt'],
};
const number: FilterEntry = {
  dropDownTitle: '订单号',
  inputType: 'textInput',
  filterValue: 'numberCont',
  placeholder: '请输入订单号',
};
const product: FilterEntry = {
  dropDownTitle: '货号或品名',
  inputType: 'searchView',
  filterValue: 'productId',
  optionsData: options('汗布', '毛圈'),
};
const color: FilterEntry = {
  dropDownTitle: '色号',
  inputType: 'searchView',
  filterValue: 'colorCodeCont',
  optionsData: options('C-1'),
};

/**
 * Opens the bar by its title, ticks an option and confirms; the tests expect one report for the
 * whole sequence.
 */
const choose = async (slot: RegExp, option: string) => {
  await tap(slot);
  await tap(option, 'radio');
  await tap('完成');
};

test('a list is asked for all that its header holds, and clearing one bar lifts that one alone', async () => {
  const asked: FilterVariables[] = [];
  await render(
    <FilterHeader
      filterHeaderConfig={[customer, number, created]}
      sortFilters={[{ key: 'DueAt', title: '交付时间' }]}
      filterMenuItems={[
        { dropDownTitle: '来源仓库', filterValue: 'fromWarehouse', optionsData: options('一号仓', '二号仓') },
        { dropDownTitle: '发往仓库', filterValue: 'toWarehouse', optionsData: options('三号仓') },
      ]}
      fetchFilterStorage={(variables) => asked.push(variables)}
    />,
  );
  await tap(/^客户：/);
  await fireEvent.press(screen.getByText('白云服饰'));
  await tap(/^创建时间：/);
  await tap('上一年');
  await tap(/-15$/);
  // Half a range isn't reported, so the only request so far is the customer's. The day picked
  // second, 05, is the earlier one and still has to come out as `createdAtGt`.
  expect(asked).toHaveLength(1);
  await tap(/-05$/);
  await wait(250);
  await tap('筛选');
  await tap('二号仓', 'radio');
  await tap('关闭');
  // Closing the menu asks for nothing: the two requests are those of customer and range. The tick
  // on `二号仓` must survive the closing, as the next `完成` sends it.
  expect(asked).toHaveLength(2);
  await tap('筛选');
  await tap('完成');
  // The sort starts on another field, so the first press gives `DueAt` descending and the second
  // turns it to ascending.
  await tap(/交付时间/);
  await tap(/交付时间/);

  // The calendar went back one year and stayed in the same month. `getMonth` counts from 0, so
  // March is 2 and becomes `03`.
  const month = `${new Date().getFullYear() - 1}-${String(new Date().getMonth() + 1).padStart(2, '0')}`;
  const rest = {
    createdAtGt: `${month}-05`,
    createdAtLt: `${month}-15`,
    fromWarehouse: '二号仓',
    toWarehouse: null,
    orderBy: { field: 'DueAt', direction: 'ASC' },
  };
  expect(asked.at(-1)).toEqual({ customerId: '7', ...rest });
  // Both bars are filled here, and `tap` takes the first one's button: `customerId` goes, while
  // dates, menu and sort remain.
  await tap('清除');
  expect(asked.at(-1)).toEqual(rest);
  expect(screen.getByRole('button', { name: '客户：请输入关键词' })).toBeOnTheScreen();
});

test('a second product takes the colour of the first one away', async () => {
  const told: unknown[] = [];
  const header = createRef<FilterHeaderRef>();
  // The second bar opens on the third entry, so product and colour stand side by side, which links
  // them.
  await render(
    <FilterHeader
      ref={header}
      filterHeaderConfig={[product, customer, color]}
      fetchFilterStorage={(variables) => told.push({ ...variables, orderBy: undefined })}
      refetchByProductId={(...given) => told.push(given)}
    />,
  );
  await choose(/^色号：/, 'C-1');
  await choose(/^货号或品名：/, '汗布');
  expect(await storage.get('productIdAboutColor')).toBe('id of 汗布');
  await choose(/^货号或品名：/, '毛圈');
  await tap('清除');
  expect(await storage.get('productIdAboutColor')).toBe('');
  await choose(/^货号或品名：/, '汗布');
  // Clearing through the ref must forget the product too, but adds nothing to `told`.
  await act(async () => header.current!.clearFilterState());
  expect(await storage.get('productIdAboutColor')).toBe('');
  await choose(/^色号：/, 'C-1');
  // The first product leaves the colour alone, as none was held before it. The second one finds a
  // linked product, so colour and pattern are sent as null. `orderBy` is undefined in `told`,
  // which `toEqual` ignores.
  expect(told).toEqual([
    { colorCodeCont: 'C-1' },
    { colorCodeCont: 'C-1', productId: '汗布' },
    ['color', 'id of 汗布'],
    { productId: '毛圈', colorCodeCont: null, factoryPatternCodeCont: null },
    ['color', 'id of 毛圈'],
    {},
    { productId: '汗布' },
    ['color', 'id of 汗布'],
    { colorCodeCont: 'C-1' },
  ]);
});

test('a filter set from outside is shown, held and lifted without a request', async () => {
  const asked: FilterVariables[] = [];
  const header = createRef<FilterHeaderRef>();
  await render(
    <FilterHeader
      ref={header}
      filterHeaderConfig={[customer, number, created]}
      sortFilters={[{ key: 'DueAt', title: '交付时间' }]}
      fetchFilterStorage={(variables) => asked.push(variables)}
    />,
  );
  // The range goes to the first bar although that one stands on the customer: a preset finds its
  // entry by `filterValue` and turns the bar to it.
  await act(async () =>
    header.current!.setFilterValues({
      firstFilter: {
        filterValue: ['createdAtGt', 'createdAtLt'],
        startDate: '2027-01-05',
        endDate: '2027-01-09',
      },
      secondFilter: { filterValue: 'customerId', value: '7', label: '白云服饰' },
    }),
  );
  expect(screen.getByRole('button', { name: '创建时间：2027-01-05 ~ 2027-01-09' })).toBeOnTheScreen();
  expect(screen.getByRole('button', { name: '客户：白云服饰' })).toBeOnTheScreen();
  expect(asked).toEqual([]);
  await tap(/交付时间/);
  // Both calls run before a render, so the second has to build on the state the first one set;
  // otherwise the old dates and customer would come back.
  await act(async () => {
    header.current!.clearFilterState();
    header.current!.setFilterValues({ filterMenuValue: { completed: true } });
  });
  await tap(/交付时间/);
  const orderBy = { field: 'DueAt', direction: 'DESC' };
  // The second request is descending again because clearing also reset the sort. Had it stayed on
  // `DueAt`, this press would have turned it to ascending.
  expect(asked).toEqual([
    { createdAtGt: '2027-01-05', createdAtLt: '2027-01-09', customerId: '7', orderBy },
    { completed: true, orderBy },
  ]);
});

test('the range that a list opens with is shown until it is cleared', async () => {
  const bar = createRef<FilterBarRef>();
  const arrived: FilterEntry = {
    dropDownTitle: '到货时间',
    inputType: 'dateTimeRange',
    filterValue: ['startTime', 'endTime'],
    initialValue: [new Date(2027, 0, 5), new Date(2027, 0, 5, 23, 59)],
  };
  await render(<FilterSearchBar ref={bar} filterHeaderConfig={[arrived]} />);
  // An initial value counts only while the bar is untouched; clearing ends that, and the hint
  // appears.
  expect(screen.getByLabelText('到货时间：27-01-05 00:00 ~ 27-01-05 23:59')).toBeOnTheScreen();
  await act(async () => bar.current!.clearFilterState());
  expect(screen.getByText('请选择起止时间')).toBeOnTheScreen();
});

test('a single bar doesn’t offer the colours of a product that was chosen on another screen', async () => {
  await storage.set('productIdAboutColor', 'id of 汗布');
  await render(<FilterSearchBar filterHeaderConfig={[color]} />);
  // Mounting a bar empties the stored id.
  expect(await storage.get('productIdAboutColor')).toBe('');
});

test('a typed text is reported once typing rests, and not at all after it was cleared', async () => {
  const heard: FilterVariables[] = [];
  const bar = createRef<FilterBarRef>();
  await render(
    <FilterSearchBar ref={bar} filterHeaderConfig={[number]} onChange={(values) => heard.push(values)} />,
  );
  const input = screen.getByPlaceholderText('请输入订单号');
  // No time passes between the three texts, so each replaces the one before and only `202` is
  // reported. The waits of 350 exceed the 300 for which typing has to rest.
  for (const text of ['2', '20', '202']) await fireEvent.changeText(input, text);
  await wait(350);
  await fireEvent.changeText(input, '');
  await wait(350);
  await fireEvent.changeText(input, '7');
  // Clearing cancels the pending report of `7`, whereas the emptied field before it was a change
  // by typing and is reported as an empty text.
  await act(async () => bar.current!.clearFilterState());
  await wait(350);
  expect(heard).toEqual([{ numberCont: '202' }, { numberCont: '' }]);
  expect(input).toHaveDisplayValue('');
});

test('a search for a number takes what of the text is one', async () => {
  const heard: FilterVariables[] = [];
  const width: FilterEntry = { dropDownTitle: '门幅', inputType: 'textInput', filterValue: 'width' };
  await render(
    <FilterSearchBar
      filterHeaderConfig={[{ ...width, keyboardType: 'numeric' }]}
      onChange={(values) => heard.push(values)}
    />,
  );
  // The full-width `１` becomes a plain 1 and `cm` is dropped; the result stays a string.
  await fireEvent.changeText(screen.getByLabelText('门幅'), '１50cm');
  await wait(350);
  expect(heard).toEqual([{ width: '150' }]);
});

test('a bar stays on its entry while the screen rebuilds them, and switching empties it silently', async () => {
  const heard: unknown[] = [];
  // Titles and values go into one array, which also checks their order.
  const bar = (...entries: FilterEntry[]) => (
    <FilterSearchBar
      filterHeaderConfig={entries}
      onChange={(values) => heard.push(values)}
      titleCallback={({ title }) => heard.push(title)}
    />
  );
  const { rerender } = await render(bar(color, product, customer));
  await turn('色号', '货号或品名');
  await choose(/^货号或品名：/, '汗布');
  // New objects in a new order: the product moves from index 1 to 2, and the bar follows it by its
  // `filterValue`.
  await rerender(bar({ ...customer }, { ...color }, { ...product }));
  expect(screen.getByRole('button', { name: '货号或品名：汗布' })).toBeOnTheScreen();
  await turn('货号或品名', '客户');
  await turn('客户', '货号或品名');
  expect(screen.getByRole('button', { name: '货号或品名：请输入关键词' })).toBeOnTheScreen();
  // With its entry gone, the bar falls back to the first one left, and reports neither a title nor
  // a value.
  await rerender(bar({ ...color }));
  expect(screen.getByRole('button', { name: '色号' })).toBeOnTheScreen();
  expect(heard).toEqual(['货号或品名', { productId: '汗布' }, '客户', '货号或品名']);
});

test('a list of people that the server answers with null holds nobody', async () => {
  // Opening the list must show the text for no results instead of failing on the null.
  await render(<FilterSearchBar filterHeaderConfig={[{ ...customer, members: null }]} />);
  await tap(/^客户：/);
  expect(screen.getByText('找不到相关信息')).toBeOnTheScreen();
});

/*
 * Drives the select fields as a user does, by pressing names on the screen, and compares what the
 * form was told with what is expected. `show` draws a field in a form that hands reported values
 * back to it, `tap` and `search` act on it, and `settle` lets fake time pass so that waiting
 * timers run. Tables take several fields through the same steps. Where a field depends on a screen
 * that loads data, a small component inside the test plays that screen. The last table checks
 * `rowsBetween` by numbers alone.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ComponentType, useState } from 'react';
import { MemberSelectField } from '../Members/MemberSelectField';
import { ImageOptionSelectField } from './ImageOptionSelectField';
import { ImageSelectField } from './ImageSelectField';
import { OrderedMultiSelectField } from './OrderedMultiSelectField';
import { PagedSelectField } from './PagedSelectField';
import { ProductCategoryField } from './ProductCategoryField';
import { rowsBetween } from './rowsBetween';
import { SearchSelectField } from './SearchSelectField';
import { SelectField } from './SelectField';
import { StickerStyleField } from './StickerStyleField';

/**
 * The place in the list becomes the value, so 棉布 has the value 0 and a field that took a falsy
 * value for no choice would fail here.
 */
const optionsData = ['棉布', '麻布', '绸缎'].map((label, value) => ({ label, value }));
const [cotton, linen] = optionsData;
/**
 * People come as JSON text, grouped under letters, and their ids are strings.
 */
const members = JSON.stringify({
  L: [{ id: '2', name: '李娜', number: 'K7' }],
  C: [
    { id: '0', name: '陈红' },
    { id: '1', name: '曹明' },
  ],
});

/**
 * The usual 20 ms are far below the 500 ms that `usePickerField` waits for typing to rest, so a
 * test that wants a waiting search to go out passes 600.
 */
const settle = (time = 20) => act(() => jest.advanceTimersByTimeAsync(time));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Takes the last match, because an open picker may repeat a text that the row already shows. A
 * name that is no visible text is looked up as a label, which finds icon buttons; if that fails
 * too, the test throws. Time passes after each press, so the next name is sought on the redrawn
 * screen.
 */
async function tap(...names: string[]) {
  for (const name of names) {
    await fireEvent.press((screen.queryAllByText(name).at(-1) ?? screen.getAllByLabelText(name).at(-1))!);
    await settle();
  }
}

const search = async (text: string) => fireEvent.changeText(screen.getByRole('searchbox'), text);

/**
 * The pattern is bound to the end of the name only, so 麻布 also finds "2 麻布", where a number stands
 * before the label. Both roles are tried, since single choices are radios and others checkboxes.
 */
const isTicked = (name: string) =>
  (['radio', 'checkbox'] as const).some((role) =>
    screen.queryByRole(role, { name: new RegExp(`${name}$`), checked: true }),
  );

/**
 * A form with one field, labelled 面料. `reported` holds what it was told, `heard` the searched texts, each with the
 * number of the drawing whose callback heard it.
 */
async function show(Field: ComponentType<any>, props: object = {}) {
  // Plain arrays outside the component: filling them draws nothing, and the test reads them after
  // the form has changed.
  const reported: any[] = [];
  const heard: string[] = [];
  function Form() {
    // Starts from the `value` in `props`; later the state wins, because `value` is set after the
    // spread.
    const [value, setValue] = useState<any>((props as any).value);
    // Counts the redraws that searches cause. Each callback keeps the number of its own drawing,
    // so a field that held on to an old callback would log the same number twice.
    const [draw, redraw] = useState(0);
    return (
      <Field
        label="面料"
        optionsData={optionsData}
        members={members}
        onChangeText={(text: string) => {
          heard.push(`${text} ${draw}`);
          redraw(draw + 1);
        }}
        onCancel={() => heard.push('left')}
        {...props}
        value={value}
        onChange={(next: unknown) => {
          reported.push(next);
          setValue(next);
        }}
      />
    );
  }
  await render(<Form />);
  return { reported, heard };
}

/**
 * Fields that know no `seletctType` are handed it all the same.
 */
const multiple = { seletctType: 'multiple', search: true };

// 麻布 is chosen before 棉布, against the order of the list, so a field that sorted its ticks by the
// list would be caught.
test.each<[string, ComponentType<any>, object, string[]]>([
  ['SelectField', SelectField, {}, ['麻布']],
  ['SearchSelectField', SearchSelectField, multiple, ['麻布', '棉布']],
  ['OrderedMultiSelectField', OrderedMultiSelectField, multiple, ['麻布', '棉布']],
  ['StickerStyleField', StickerStyleField, multiple, ['麻布', '棉布']],
  ['ImageOptionSelectField', ImageOptionSelectField, multiple, ['麻布', '棉布']],
  ['MemberSelectField', MemberSelectField, { checkMode: true }, ['李娜', '陈红']],
])('%s keeps its ticks, in their order, over unchanged confirms', async (_, Field, props, chosen) => {
  const { reported } = await show(Field, props);
  await tap('面料', ...chosen);
  // A picker may count its ticks in the title, as the sticker list does with several; otherwise
  // the plain title is pressed.
  const confirm = async () => tap(screen.queryByText('完成 (2)') ? '完成 (2)' : '完成');
  await confirm();
  await tap('面料');
  await confirm();
  await tap('面料');
  expect(chosen.filter(isTicked)).toEqual(chosen);
  await confirm();
  // A single choice is reported as an option and several as a list; wrapping and flattening makes
  // both a list of labels.
  const labels = reported.map((value) => [value].flat().map(({ label }: any) => label));
  expect(labels).toEqual([chosen, chosen, chosen]);
});

// An entry that begins with a blank, such as ' 1', is the empty search that follows a choice. In
// the first row 棉 is missing, because 棉布 came before typing had rested.
test.each<[string, ComponentType<any>, string[], string[]]>([
  ['once typing rests', SelectField, ['棉', '棉布'], ['棉布 0', ' 1', '麻 2']],
  ['at each key', SearchSelectField, ['棉', '棉布'], ['棉 0', '棉布 1', ' 2', '麻 3']],
])('the newest callback hears a search %s, and the last word stays', async (_, Field, typed, expected) => {
  const { heard } = await show(Field, { search: true });
  await tap('面料');
  for (const text of typed) await search(text);
  await settle(600);
  // These three taps take 60 ms, so an empty search that waits for its rest is still due when the
  // picker opens again. It must go out before 麻 is typed, or it would wipe that out.
  await tap('麻布', '完成', '面料');
  await search('麻');
  await settle(600);
  expect(heard).toEqual(expected);
});

test('who leaves the search of a picker sees all options again', async () => {
  // The undefined `onCancel` replaces the form's own, which would log 'left'.
  const { heard } = await show(SearchSelectField, { search: true, onCancel: undefined });
  await tap('面料');
  await search('棉');
  await tap('取消');
  expect(heard).toEqual(['棉 0', ' 1']);
});

// The outer list holds one entry for each report: `[[]]` is one report of an empty list, `[]` is
// no report at all. In the single sticker row the second press on 棉布 leaves it ticked, since a
// press there sets the tick and does not toggle it. In the last row the ticks go from 棉布 and 麻布 to
// 麻布 alone.
test.each<[string, ComponentType<any>, string[], unknown[]]>([
  ['a single choice', SelectField, ['麻布', '返回', '面料', '完成'], [cotton]],
  ['one whose tick is taken away', SelectField, ['棉布', '完成'], [undefined]],
  ['one that begins anew', PagedSelectField, ['完成'], [{}]],
  ['several', SearchSelectField, ['棉布', '完成'], [[]]],
  ['an order without a tick', OrderedMultiSelectField, ['棉布', '完成'], []],
  ['one by its picture', ImageSelectField, ['麻布'], [linen]],
  ['a single sticker', StickerStyleField, ['麻布', '棉布', '棉布', '完成'], [[cotton]]],
  ['nothing when it is left', StickerStyleField, ['麻布', '关闭'], []],
  ['the last of several stickers', StickerStyleField, ['多选', '麻布', '取消', '完成'], [[linen]]],
])('reports %s', async (_, Field, taps, expected) => {
  // These three hold one option, the others a list, so the starting value takes the matching
  // shape.
  const several = ![SelectField, PagedSelectField, ImageSelectField].includes(Field as never);
  const { reported } = await show(Field, { value: several ? [cotton] : cotton });
  await tap('面料', ...taps);
  expect(reported).toEqual(expected);
});

// Most rows expect two entries: the text given to `onCreate`, then the ticks without the new
// option, which the screen adds itself. `PagedSelectField` reports the new option directly and
// leaves `onCreate` uncalled.
test.each<[string, ComponentType<any>, unknown[]]>([
  ['SearchSelectField', SearchSelectField, ['真丝', [linen]]],
  ['OrderedMultiSelectField', OrderedMultiSelectField, ['真丝', [linen]]],
  ['StickerStyleField', StickerStyleField, ['真丝', [linen]]],
  ['ImageOptionSelectField', ImageOptionSelectField, ['真丝', [linen]]],
  ['PagedSelectField', PagedSelectField, [{ label: '真丝', value: '真丝', type: 'new' }]],
])('%s makes a new option of the searched text', async (_, Field, expected) => {
  const calls: unknown[] = [];
  const onCreate = (text: string) => calls.push(text);
  const { reported } = await show(Field, { search: true, createMode: true, onCreate });
  await tap('面料');
  if (Field !== PagedSelectField) await tap('麻布');
  // Without a searched text there is nothing to create, even in `createMode`.
  expect(screen.queryByText('创建')).toBeNull();
  await search('真丝');
  await tap('创建');
  expect([...calls, ...reported]).toEqual(expected);
});

test('ticks outlast the answer to a search, and an option opens what else it offers', async () => {
  const optionClicked = jest.fn();
  await show(OrderedMultiSelectField, {
    search: true,
    optionsData: [...optionsData, { value: 9, label: '染色', optionLabel: '修改工厂', optionClicked }],
  });
  // The second press on 棉布 takes its tick away, so 麻布 moves up from third to second.
  await tap('面料', '绸缎', '棉布', '麻布', '棉布');
  await search('布');
  await settle();
  expect(['1 绸缎', '2 麻布', '棉布'].map(isTicked)).toEqual([true, true, false]);
  await tap('修改工厂');
  expect(optionClicked).toHaveBeenCalled();
  // The confirm button is gone, so the picker has closed.
  expect(screen.queryByText('完成')).toBeNull();
});

test.each([SelectField, ProductCategoryField])(
  'two thousand options open at once, and are searched by their labels where the screen does not',
  async (Field: ComponentType<any>) => {
    const many = Array.from({ length: 2000 }, (_, value) => ({ value, label: `仓位 A${value}` }));
    // With no `onChangeText` the screen does not search, and the field has to filter by itself.
    await show(Field, { optionsData: many, onChangeText: undefined });
    await tap('面料');
    expect(screen.getByText('仓位 A0')).toBeOnTheScreen();
    // Only a part of the rows may be drawn at first; drawing all 2000 would make opening slow.
    expect(screen.getAllByRole('radio').length).toBeLessThan(50);
    // The small letter finds "A1999", so case must not matter.
    await search('a1999');
    await settle();
    expect(screen.getAllByRole('radio')).toEqual([screen.getByRole('radio', { name: '仓位 A1999' })]);
  },
);

test('people who could not be loaded are asked for again', async () => {
  const asked = jest.fn();
  await show(function People(props: object) {
    const [loading, setLoading] = useState(false);
    const [error, setError] = useState<Error>();
    // Fails after 10 ms, within one `settle`, so the retry button is there to be tapped. It runs
    // once for the opening and once for the retry.
    const load = () => {
      asked();
      setLoading(true);
      setTimeout(() => {
        setLoading(false);
        setError(new Error('查询失败'));
      }, 10);
    };
    const people = { members: undefined, isFetching: loading, error };
    return <MemberSelectField {...props} {...people} onOpen={load} />;
  });
  await tap('面料');
  await settle();
  await tap('重试');
  expect(asked).toHaveBeenCalledTimes(2);
});

/**
 * Each key is both the id and the label of a category, and an empty object is a leaf.
 */
const tree = { 梭织: { 斜纹: { 细斜纹: {} } }, 针织: {} };

test.each<[string, object, (string | { search: string })[], unknown]>([
  [
    'a leaf by its path',
    {},
    ['梭织', '斜纹', '细斜纹', '完成'],
    { label: '梭织 > 斜纹 > 细斜纹', value: '细斜纹' },
  ],
  ['no choice as none', {}, ['梭织', '完成'], undefined],
  [
    'a new one where it shall stand',
    {},
    ['梭织', '斜纹', { search: '粗' }, '创建'],
    { type: 'new', label: '粗', value: '粗', prefixLabel: '梭织 > 斜纹', parentId: '斜纹' },
  ],
  ['none made where none may be', { noCreate: true }, [{ search: '粗' }, '完成'], undefined],
  ['a branch', { everyLevelSelection: true }, ['选择梭织', '完成'], { label: '梭织', value: '梭织' }],
  [
    'a way back',
    {},
    ['梭织', '斜纹', '细斜纹', '产品分类', '针织', '完成'],
    { label: '针织', value: '针织' },
  ],
])('a category: %s', async (_, props, steps, expected) => {
  function Tree(given: object) {
    const [id, setId] = useState<any>(null);
    // Looks for the id on this level, then in the branches below. For 斜纹 the top level has no such
    // key, so the search goes into 梭织 and returns `{ 细斜纹: {} }`. A leaf's empty object is truthy
    // and so counts as found.
    const find = (level: any): any => level[id] ?? Object.values(level).map(find).find(Boolean);
    const optionsData = Object.entries(id ? find(tree) : tree).map(([label, below]) => ({
      value: label,
      label,
      data: { children: Object.keys(below as object) },
    }));
    // The field asks for a level by the id of its parent, and for the top level by null.
    return <ProductCategoryField {...given} optionsData={optionsData} dataRefetch={setId} />;
  }
  const { reported } = await show(Tree, props);
  await tap('面料');
  for (const step of steps) await (typeof step === 'string' ? tap(step) : search(step.search));
  // `undefined` is compared as it is; an expected option needs to match only in the properties
  // named.
  expect(reported).toEqual([expected && expect.objectContaining(expected)]);
  await tap('面料');
  // 针织 stands on the top level, so seeing it shows that the picker starts there again.
  expect(screen.getAllByText('针织').at(-1)).toBeOnTheScreen();
});

test('while another level of categories loads, those shown before are out of reach', async () => {
  const dataRefetch = jest.fn();
  const { rerender } = await render(<ProductCategoryField label="分类" dataRefetch={dataRefetch} />);
  await tap('分类');
  expect(dataRefetch).toHaveBeenCalledWith(null);
  const field = { label: '分类', optionsData };
  await rerender(<ProductCategoryField {...field} isFetching />);
  expect(screen.queryByText('棉布')).toBeNull();
  await rerender(<ProductCategoryField {...field} />);
  await settle();
  expect(screen.getByText('棉布')).toBeOnTheScreen();
});

test('people are found by name, checked in order and taken out again', async () => {
  const heard: string[] = [];
  const { reported } = await show(function People(props: object) {
    const [found, setFound] = useState('{}');
    // Plays the screen's search: 李 finds one person, any other text nobody.
    const find = (text: string) => {
      heard.push(text);
      setFound(text === '李' ? '{"L":[{"id":"2","name":"李娜"}]}' : '{}');
    };
    return <MemberSelectField {...props} checkMode searchData={found} search={find} />;
  });
  await tap('面料', '陈红', '曹明');
  await search('李');
  await settle(600);
  expect(screen.queryByText('陈红')).toBeNull();
  await tap('李娜');
  await search('王');
  await settle(600);
  expect(screen.getByText('"王"')).toBeOnTheScreen();
  // Opens the list of those chosen and takes out 曹明, who was checked second; the other two keep
  // their order.
  await tap('已选择：', '移除曹明', '完成');
  expect(reported).toEqual([
    [
      { label: '陈红', value: '0' },
      { label: '李娜', value: '2' },
    ],
  ]);
  // The empty text at the end is the search being cleared after the confirm.
  expect(heard).toEqual(['李', '王', '']);
});

// Missing, empty and broken JSON must all give an empty list rather than throw.
test.each([null, '', '{"A":['])('a grouped list that reads %j has nobody', async (text) => {
  await show(MemberSelectField, { members: text });
  await tap('面料');
  expect(screen.queryAllByRole('radio')).toEqual([]);
});

// Five rows of 40 end at 200. Place 95 lies in row 2, which spans 80 to 120. Place 80 touches rows
// 1 and 2, and the upper one counts. Scrolled by 100, row 2 spans -20 to 20 and so holds place 5.
// From 150 to 900 the end is cut to the last row, but with 201 both places lie below the rows.
test.each([
  ['down over three rows', 10, 95, 0, [0, 2]],
  ['up over them', 95, 10, 0, [0, 2]],
  ['on an edge', 80, 80, 0, [1, 1]],
  ['in a scrolled list', 5, 5, 100, [2, 2]],
  ['to below the end', 150, 900, 0, [3, 4]],
  ['below the end', 201, 900, 0, undefined],
])('a finger drawn %s', (_, start, end, offset, expected) => {
  const rows = rowsBetween(start, end, [40, 40, 40, 40, 40], offset);
  expect(rows && [rows.first, rows.last]).toEqual(expected);
});

/*
 * Plays a colleague's change against the user's own through a form, and checks which values stay
 * and which clashes the user is told. Each case of the table lays its values over one shared
 * record: defaults go in first, then what is typed, then the record is filled in anew as the
 * colleague left it. The other tests check what counts as a change to an input, and how values
 * read as text.
 */
import { Form } from './form';
import { valueText } from './merging';

type Option = { value: string; label: string };
type Values = {
  price?: string;
  quantity?: string;
  unit?: Option;
  sellers?: Option[];
  width?: string;
  place?: string[];
};

/**
 * The values have to differ, not just the labels: alike leaves out the label of whatever holds a
 * value.
 */
const option = (label: string) => ({ value: label, label });
const [metre, yard] = ['米', '码'].map(option) as [Option, Option];
const [chen, gu, wang] = ['陈', '顾', '王'].map(option) as [Option, Option, Option];
const place = ['浙江', '绍兴', '柯桥'];
/**
 * The width is empty here, so that a 150 set by the app counts as a default and not as a choice.
 */
const record: Values = { price: '95', unit: metre, sellers: [chen, gu], width: undefined, place };

const labels = {
  price: '单价',
  quantity: '数量',
  unit: '单位',
  sellers: '销售',
  width: '门幅',
  place: '地址',
};

function formOf(held: Values) {
  const form = new Form<Values>();
  form.await();
  form.fill(held);
  // Without these ties to the unit, a colleague's change from 米 to 码 would raise no question
  // beside a typed price of 98 or quantity of 120.
  form.declare(
    Object.entries(labels).map(([name, label]) => ({
      name,
      label,
      ...(name === 'price' && { goesWith: ['unit'] }),
      ...(name === 'quantity' && { countedIn: 'unit' }),
    })),
  );
  const hide = Object.fromEntries(Object.keys(labels).map((name) => [name, form.show(name)]));
  return { form, hide };
}

test.each<[string, { typed?: Values; filled?: Values; colleague: Values; kept: Values; told?: string[] }]>([
  [
    'what a colleague has changed stays beside what the user has',
    { typed: { width: '150' }, colleague: { price: '100' }, kept: { price: '100', width: '150' } },
  ],
  [
    'what the user has typed and taken back is as the colleague left it',
    { typed: { price: '95' }, colleague: { price: '100' }, kept: { price: '100' } },
  ],
  [
    'of a list, both have what they added and took away',
    { typed: { sellers: [chen, wang] }, colleague: { sellers: [gu] }, kept: { sellers: [wang] } },
  ],
  [
    'a default gives way to what a colleague has filled in',
    { filled: { width: '150' }, colleague: { width: '148' }, kept: { width: '148' } },
  ],
  [
    'a default stays where the record is still empty',
    { filled: { width: '150' }, colleague: { price: '100' }, kept: { width: '150', price: '100' } },
  ],
  [
    'of the very field, the user is told both',
    {
      typed: { price: '98', place: ['浙江', '杭州', '上城'] },
      colleague: { price: '100', place: ['江苏', '苏州', '吴江'] },
      kept: { price: '98' },
      told: ['单价：100（您填写的是：98）', '地址：江苏、苏州、吴江（您填写的是：浙江、杭州、上城）'],
    },
  ],
  ['both have done the same', { typed: { price: '98' }, colleague: { price: '98' }, kept: { price: '98' } }],
  [
    'of another unit, who has changed the price is told',
    {
      typed: { price: '98' },
      colleague: { unit: yard },
      kept: { price: '98', unit: yard },
      told: ['单位：码（原来是：米）'],
    },
  ],
  [
    'so is who has changed the quantity',
    {
      typed: { quantity: '120' },
      colleague: { unit: yard },
      kept: { quantity: '120', unit: yard },
      told: ['单位：码（原来是：米）'],
    },
  ],
])('%s', (_, { typed = {}, filled = {}, colleague, kept, told = [] }) => {
  const { form } = formOf(record);
  // Set but not typed: over an empty field this gives way to the colleague's 148, where a typed
  // value would clash.
  form.setFieldsValue(filled);
  for (const [name, value] of Object.entries(typed)) form.type(name, value);
  const now = { ...record, ...colleague };
  // The query's own redraw may come first.
  form.fill(now);
  form.fill(now);
  // Only the fields named in kept are compared, so a case may leave out a clashing one, as it does
  // with place. The told texts must match in full and in order.
  expect(form.getFieldsValue()).toMatchObject(kept);
  expect(form.clashes()).toEqual(told);
  form.settle();
  expect(form.clashes()).toEqual([]);
});

test('changes are what the user has done to an input, with what that hides', () => {
  const { form, hide } = formOf({ price: '95', place, width: '150' });
  // This role never sees prices.
  hide.price!();
  // An emptied width and a missing one both end as undefined, by way of 0 and NaN; the change then
  // reads null.
  const inputOf = ({ price, place: [province] = [], width, sellers }: Partial<Values>) => ({
    price: Number(price),
    province,
    width: Number(width) || undefined,
    sellers: sellers?.map(({ value }) => value) ?? [],
  });
  const changesOf = () => form.changes(form.validateFields().values, inputOf);
  expect(changesOf()).toEqual({});
  form.type('width', '');
  expect(changesOf()).toEqual({ width: null });
  // Hiding a field after the user's edit takes its value away, whereas the price hidden at the
  // start was no change.
  hide.place!();
  expect(changesOf()).toEqual({ width: null, province: null });
});

// A label goes before the value, and a typed quantity before its rolls. An empty typed text falls
// through to the rolls, and an empty list of those reads as 空.
test.each([
  [{ value: 'meter', label: '米' }, '米'],
  [{ typed: '120.5', rolls: [] }, '120.5'],
  [{ typed: '', rolls: ['12', '13'] }, '12、13'],
  [{ rolls: [] }, '空'],
])('%j reads %s in a question', (value, text) => expect(valueText(value)).toBe(text));

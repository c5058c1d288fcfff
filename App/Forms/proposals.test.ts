/*
 * Checks what becomes of a line's quantity and price when the unit beside them changes. The tests
 * fill a form, choose another unit through `type`, and read the outcome from its values, errors or
 * clashes. How a value came in decides the result: one from the constructor, `fill` or `propose`
 * stays bound to its unit, while a typed figure is the user's own.
 */
import type { Field } from './defineForm';
import { Form } from './form';

const [metre, yard, kilogram] = ['meter', 'yard', 'kg'].map((value) => ({ value, label: value }));

type Line = { quantity?: string | Record<string, string>; price?: string; unit?: { value: string } };

/**
 * A quantity can be converted between units of length; a price is only taken away and brought
 * back.
 */
const lineForm = (values?: Line) => {
  const form = new Form<Line>(values);
  form.declare([
    { name: 'quantity', countedIn: 'unit' },
    { name: 'price', goesWith: ['unit'] },
    { name: 'unit' },
  ]);
  return form;
};

test('what was filled in follows the unit, and comes back with it', () => {
  const form = lineForm({ quantity: '300', price: '6.5', unit: metre });
  // 300 m are 300 / 0.9144 = 328.08 yards. Each step counts from the proposed 300 m, not from the
  // figure shown last, so metres give exactly 300 again, even after kilograms left nothing.
  for (const [unit, quantity, price] of [
    [yard, '328.08', undefined],
    [kilogram, undefined, undefined],
    [metre, '300', '6.5'],
  ]) {
    form.type('unit', unit);
    expect(form.getFieldsValue()).toEqual({ unit, quantity, price });
  }
  // Amounts told for each colour are converted one by one: 10 m become 10.94 yards, and an empty
  // one stays empty.
  form.setFieldsValue({ quantity: { red: '10', blue: '' } });
  form.type('unit', yard);
  expect(form.getFieldValue('quantity')).toEqual({ red: '10.94', blue: '' });
});

test('what the user has typed or emptied stays, whatever unit he chooses', () => {
  const form = lineForm({ quantity: '300', price: '6.5', unit: metre });
  // Typing a figure deletes its proposal, so `follow` has nothing to convert or take away.
  form.type('quantity', '250');
  form.type('price', '');
  for (const unit of [yard, metre]) {
    form.type('unit', unit);
    expect(form.getFieldsValue()).toEqual({ unit, quantity: '250', price: '' });
  }
});

test('what the record holds for one unit is given anew for another, required or not', () => {
  const form = new Form<Line>();
  const fields = [
    { name: 'quantity', label: '数量', countedIn: 'unit' },
    { name: 'price', label: '单价', goesWith: ['unit'] },
    { name: 'unit' },
  ];
  form.declare(fields);
  for (const { name } of fields) form.show(name);
  form.fill({ quantity: '300', price: '6.5', unit: metre });
  form.type('unit', yard);
  expect(form.validateFields().errors).toEqual({ price: ['请填写单价'] });
  form.type('unit', kilogram);
  expect(form.validateFields().errors).toEqual({ quantity: ['请填写数量'], price: ['请填写单价'] });
  form.type('quantity', '96');
  form.type('price', '20');
  expect(form.validateFields().errors).toBeUndefined();
  // With the proposal deleted, `isLeftOpen` falls back on the stored 6.5, which was for a metre:
  // the price is still asked for.
  form.type('price', '');
  expect(form.validateFields().message).toBe('请填写单价');
  // In its own unit nobody has to know what it costs.
  form.type('unit', metre);
  expect(form.validateFields().errors).toBeUndefined();
});

test('a quantity that went with its unit is asked for, unless the user has taken it out himself', () => {
  const form = lineForm({ quantity: '300', price: '6.5', unit: metre });
  for (const name of ['quantity', 'price', 'unit']) form.show(name);
  form.type('unit', kilogram);
  expect(Object.keys(form.validateFields().errors ?? {})).toEqual(['quantity']);
  // These values came through the constructor and not `fill`, so no stored quantity is left to ask
  // for.
  form.type('quantity', '');
  expect(form.validateFields().errors).toBeUndefined();
});

test('who sees no prices gives free goods another unit', () => {
  const form = new Form<Line>();
  form.declare([
    { name: 'price', label: '单价', goesWith: ['unit'], isWithheld: () => true },
    { name: 'unit' },
  ]);
  form.show('unit');
  form.fill({ price: '0', unit: metre });
  form.type('unit', kilogram);
  expect(form.validateFields().message).toBeUndefined();
  // The withheld price went with its unit, but must not be sent as emptied.
  expect(form.changes({ unit: kilogram }, (values) => values)).toEqual({ unit: kilogram });
});

test('the price that a colleague fills in meanwhile is not taken for that of the unit just chosen', () => {
  for (const isWithheld of [undefined, () => true]) {
    const form = new Form<Line>();
    form.declare([{ name: 'price', label: '单价', goesWith: ['unit'], isWithheld }, { name: 'unit' }]);
    form.show('unit');
    if (!isWithheld) form.show('price');
    form.fill({ unit: metre });
    form.type('unit', kilogram);
    // The record now has a price, but for a metre. Who sees prices must fill in one for the
    // kilogram; who doesn't can't change the unit any more, and isn't told the figure.
    form.fill({ unit: metre, price: '16.8' });
    expect([form.clashes(), form.validateFields().message]).toEqual(
      isWithheld
        ? [['单价已修改'], '单价已经确定，单位不能再修改']
        : [['单价：16.8（您填写的是：空）'], '请填写单价'],
    );
  }
});

test('only what says so follows its unit, and who forgets to say it is told at once', () => {
  // @ts-expect-error Beside a unit, `goesWith` may be false, but not absent.
  const forgotten: Field<Line> = { name: 'price' };
  // Without `goesWith` the price has no terms, so `follow` skips it.
  const form = new Form<Line>({ price: '6.5', unit: metre });
  form.declare([forgotten, { name: 'unit' }]);
  form.type('unit', yard);
  expect(form.getFieldValue('price')).toBe('6.5');
});

test('the price of another unit waits until that is chosen', () => {
  const form = lineForm({ price: '9', unit: metre });
  // This replaces the proposal for metres, so the 9 goes at once.
  form.propose({ price: '27' }, { unit: kilogram });
  expect(form.getFieldValue('price')).toBeUndefined();
  form.type('unit', kilogram);
  expect(form.getFieldValue('price')).toBe('27');
});

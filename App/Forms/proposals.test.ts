import { Form } from './form';

const [metre, yard, kilogram] = ['meter', 'yard', 'kg'].map((value) => ({ value, label: value }));

type Line = { quantity?: string | Record<string, string>; price?: string; unit?: { value: string } };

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
  for (const [unit, quantity, price] of [
    [yard, '328.08', undefined],
    [kilogram, undefined, undefined],
    [metre, '300', '6.5'],
  ]) {
    form.type('unit', unit);
    expect(form.getFieldsValue()).toEqual({ unit, quantity, price });
  }
  form.setFieldsValue({ quantity: { red: '10', blue: '' } });
  form.type('unit', yard);
  expect(form.getFieldValue('quantity')).toEqual({ red: '10.94', blue: '' });
});

test('what the user has typed or emptied stays, whatever unit he chooses', () => {
  const form = lineForm({ quantity: '300', price: '6.5', unit: metre });
  form.type('quantity', '250');
  form.type('price', '');
  for (const unit of [yard, metre]) {
    form.type('unit', unit);
    expect(form.getFieldsValue()).toEqual({ unit, quantity: '250', price: '' });
  }
});

test('the price of another unit waits until that is chosen', () => {
  const form = lineForm({ price: '9', unit: metre });
  form.propose({ price: '27' }, { unit: kilogram });
  expect(form.getFieldValue('price')).toBeUndefined();
  form.type('unit', kilogram);
  expect(form.getFieldValue('price')).toBe('27');
});

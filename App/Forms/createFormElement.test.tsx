/*
 * Draws forms through `createFormElement` with a real `Form` and the store, then acts as staff or
 * a screen would: it types into inputs, hands over new properties or sets values from outside.
 * Together the tests fix which fields a change redraws, in what order hook, host and screen hear
 * of it, when `init` and defaults apply, and what validation reports. Several write down each call
 * or draw and compare the whole record, so that one draw too many fails as surely as a missing
 * one.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text, TextInput } from 'react-native';
import { Provider } from 'react-redux';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { props } from '@/Data/withData';
import { ValueWithUnitField } from '@/Screens/BatchCloths/Create/ValueWithUnitField';
import store from '@/Store/store';
import { createFormElement } from './createFormElement';
import { defineForm, type Field, type Input } from './defineForm';
import { QuantityField } from './fields/QuantityField';
import { Form } from './form';
import { AllowanceField } from './productLine/fields/AllowanceField';
import { AmountField } from './productLine/fields/AmountField';
import { PerStockField } from './stockLine/PerStockField';

type Line = { [name: string]: string | undefined };

/** Sixteen fields, as many as the largest form has; `drawn` counts how often each was drawn. */
function sixteen(change: Partial<Pick<Field, 'onChange' | 'render'>> = {}) {
  const drawn: Record<string, number> = {};
  // The first field alone takes `change`. It is spread last, so a `render` given there replaces
  // the counting one, and `drawn` then gets no entry for `field0`.
  const fields = Array.from({ length: 16 }, (_, place): Field<Line, any, any> => {
    const name = `field${place}`;
    return {
      name,
      label: name,
      initialValue: '',
      render: ({ input }) => {
        drawn[name] = (drawn[name] ?? 0) + 1;
        return <TextInput testID={name} value={input.value} onChangeText={input.onChange} />;
      },
      ...(place === 0 && change),
    };
  });
  return { drawn, fields };
}

/**
 * The element reads the store and its dispatch by hooks, so it can't be drawn without the
 * `Provider`.
 */
const show = (element: React.ReactElement) => render(<Provider store={store}>{element}</Provider>);
const type = (name: string, text: string) => fireEvent.changeText(screen.getByTestId(name), text);

test('one key redraws one field, and those that read it', async () => {
  const { drawn, fields } = sixteen();
  // Holds no value of its own. It is redrawn only because its `render` reads `field3` through the
  // `form` it is handed, which notes that read.
  const total: Field<Line, any, any> = {
    name: 'total',
    render: ({ form }) => <Text testID="total">{`${form.getFieldValue('field3')}元`}</Text>,
  };
  const form = new Form<Line>();
  const Element = createFormElement(form, defineForm<Line>()({ fields: [...fields, total] }));
  await show(<Element />);
  // A copy, since `drawn` itself goes on counting while the key is handled.
  const before = { ...drawn };
  await type('field3', '12');
  // `total` doesn't count its draws, so the list names `field3` alone; that `total` was redrawn
  // too is seen from its text below.
  expect(Object.keys(drawn).filter((name) => drawn[name] !== before[name])).toEqual(['field3']);
  expect(drawn.field3 - before.field3).toBe(1);
  expect(screen.getByTestId('total')).toHaveTextContent('12元');
});

test('a change reaches the hook, the form, the host and the screen in this order', async () => {
  const order: string[] = [];
  const { fields } = sixteen({
    onChange: ({ value, form }) => order.push(`hook ${value}, held ${form.getFieldValue('field0')}`),
    render: ({ input }) => {
      order.push(`drawn ${input.value}`);
      return <TextInput testID="field0" value={input.value} onChangeText={input.onChange} />;
    },
  });
  const form = new Form<Line>({ field0: 'a' });
  // `typed` tells the host that the change came through an input.
  form.onFieldsChange = (changed, typed) => order.push(`host ${changed.field0} ${typed}`);
  const Element = createFormElement(form, defineForm<Line>()({ fields }));
  await show(<Element />);
  await type('field0', 'b');
  // What is chosen already, and touched again, has no further consequences.
  await type('field0', 'b');
  // The hook comes first and still finds 'a' in the form, so it can compare old and new. The
  // second 'b' equals what is held and adds no entry at all.
  expect(order).toEqual(['drawn a', 'hook b, held a', 'host b true', 'drawn b']);
});

test('init runs once before the fields are drawn, onPropsChange on each later receipt', async () => {
  const calls: string[] = [];
  // `note` has a value before the element exists, and this has to win over the field's
  // `initialValue`.
  const form = new Form<{ name: string; note: string }>({ note: 'set before' });
  const definition = defineForm<{ name: string; note: string }, { hint: string }>()({
    composeGpl: [props<{ initialData: number; late?: string }>()],
    init: ({ setState, form: held, getState }) => {
      calls.push(`init ${getState('initialData')}`);
      setState({ hint: 'from init' });
      held.setFieldsValue({ name: 'from init' });
    },
    // `getState('initialData')` keeps answering 1 after the properties moved on to 2: the state
    // takes it over once, when the body is made.
    onPropsChange: ({ props: old, nextProps, getState }) => {
      calls.push(`props ${old.initialData} → ${nextProps.initialData}, first ${getState('initialData')}`);
    },
    fields: [
      {
        name: 'name',
        initialValue: 'initial',
        render: ({ input, getState, getProps }) => {
          calls.push(`drawn ${input.value}, ${getState('hint')}, ${getProps('initialData')}`);
          return null;
        },
      },
      { name: 'note', initialValue: 'initial', render: ({ input }) => <Text>{input.value}</Text> },
    ],
  });
  const Element = createFormElement(form, definition);
  await show(<Element initialData={1} />);
  // One draw, although `init` sets both a state and a value: nothing is drawn until it is through,
  // so no field ever shows 'initial' first.
  expect(calls).toEqual(['init 1', 'drawn from init, from init, 1']);
  expect(screen.getByText('set before')).toBeOnTheScreen();

  await screen.rerender(
    <Provider store={store}>
      <Element initialData={2} fields={[{ name: 'own', render: () => <Text>公司字段</Text> }]} />
    </Provider>,
  );
  // The field is drawn again because it reads `initialData` from the properties. What `init` set
  // is untouched, since `init` doesn't run a second time.
  expect(calls.slice(2)).toEqual(['props 1 → 2, first 1', 'drawn from init, from init, 2']);
  expect(screen.getByText('公司字段')).toBeOnTheScreen();

  // Resetting goes back to each `initialValue`, not to what `init` or the constructor of the form
  // had set. The added field has none and ends up undefined.
  await act(() => form.resetFields());
  expect(form.getFieldsValue()).toEqual({ name: 'initial', note: 'initial', own: undefined });
});

test('an empty field takes its default when that becomes known, and stays empty once it was emptied', async () => {
  const form = new Form<Line>({ held: 'typed' });
  const definition = defineForm<Line>()({
    composeGpl: [props<{ answer?: string; other?: number }>()],
    defaults: {
      held: ({ answer }) => answer,
      name: ({ answer }) => answer,
      // Reads another field that is itself filled by default. Both become known in the same
      // receipt, so `name` has to be filled before this one is worked out.
      note: ({ answer }, { getFieldValue }) => answer && getFieldValue('name'),
    },
    fields: ['held', 'name', 'note'].map((name) => ({ name })),
  });
  const Element = createFormElement(form, definition);
  await show(<Element />);
  expect(form.getFieldsValue()).toEqual({ held: 'typed' });
  const receive = (given: { answer: string; other?: number }) =>
    screen.rerender(
      <Provider store={store}>
        <Element {...given} />
      </Provider>,
    );
  await receive({ answer: 'known' });
  expect(form.getFieldsValue()).toEqual({ held: 'typed', name: 'known', note: 'known' });
  // Emptied on purpose. The next receipt brings a new `other` but the same `answer`, and that must
  // not put 'known' back.
  await act(() => form.setFieldsValue({ name: '' }));
  await receive({ answer: 'known', other: 1 });
  expect(form.getFieldValue('name')).toBe('');
});

test('only shown fields are checked and sent, the first message is the topmost', async () => {
  type Values = { kind?: string; '7'?: string; price?: string; note?: string };
  // Draws nothing, yet the row around it is mounted, and that is what makes a field count as
  // shown.
  const input: Field<any, any, any>['render'] = () => null;
  const form = new Form<Values>({ kind: 'b' });
  const definition = defineForm<Values>()({
    // Leaves out `note` unless `kind` is 'a'. Its row is then not mounted, so its rule is not
    // applied either.
    render: (fields, renderField, _set, _get, held) =>
      fields.filter(({ name }) => name !== 'note' || held.getFieldValue('kind') === 'a').map(renderField),
    fields: [
      { name: 'kind', rules: [{ required: true, message: '请选择类型' }], render: input },
      {
        name: 'price',
        rules: (held) => [
          { required: true, message: `请填写${held.getFieldValue('kind')}价格` },
          { pattern: /^\d+$/, message: '价格应为数字' },
          { check: (price) => Number(price) <= 100, message: '价格过高' },
        ],
        render: input,
      },
      { name: '7', rules: [{ required: true, message: '请填写七' }], render: input },
      { name: 'note', rules: [{ required: true, message: '请填写备注' }], render: input },
    ],
  });
  const Element = createFormElement(form, definition);
  await show(<Element />);

  // The cases build on each other, as `setFieldsValue` leaves other fields alone: the 'x' of the
  // second case holds to the end. The field named '7' is there because JavaScript lists
  // integer-like keys first; in the first case the message must still be that of `price`, which
  // stands higher on screen.
  const cases: [Values, string | undefined, string[]?][] = [
    [{}, '请填写b价格', ['price', '7']],
    [{ price: '  ', 7: 'x' }, '请填写b价格', ['price']],
    [{ price: 'abc' }, '价格应为数字', ['price']],
    [{ price: '101' }, '价格过高', ['price']],
    [{ price: ' 100 ' }, undefined],
    [{ kind: 'a' }, '请填写备注', ['note']],
    [{ kind: undefined }, '请选择类型', ['kind']],
    [{ kind: {} as string }, '请选择类型', ['kind']],
  ];
  for (const [values, message, failing = []] of cases) {
    await act(() => form.setFieldsValue(values));
    const checked = form.validateFields();
    // Compared as a set, since the order of the keys says nothing about the order on screen.
    expect([checked.message, new Set(Object.keys(checked.errors ?? {}))]).toEqual([
      message,
      new Set(failing),
    ]);
  }
  await act(() => form.setFieldsValue({ kind: 'b' }));
  // The price was set as ' 100 ' and is sent trimmed.
  expect(form.validateFields()).toEqual({ values: { kind: 'b', price: '100', 7: 'x' } });
});

test('a text where a number should be is refused in every input for figures, by what that is called', async () => {
  type Drawing = { input: Input<any> };
  const fields = [
    { name: 'price', render: ({ input }: Drawing) => <TextInputField {...input} keyboardType="numeric" /> },
    { name: 'count', type: 'number' },
    { name: 'amount', render: ({ input }: Drawing) => <AmountField {...input} patterns={[]} unit="米" /> },
    { name: 'stocks', render: ({ input }: Drawing) => <PerStockField {...input} stocks={[]} /> },
    { name: 'rolls', render: ({ input }: Drawing) => <QuantityField {...input} unit="米" byRoll="either" /> },
    { name: 'allowance', render: ({ input }: Drawing) => <AllowanceField {...input} /> },
    { name: 'width', render: ({ input }: Drawing) => <ValueWithUnitField {...input} /> },
    { name: 'code', type: 'code' },
  ].map((field) => ({ ...field, label: field.name }) as Field<any, any, any>);
  // Each value breaks the figure in its own way, such as a comma for the point, two points or a
  // letter O for a zero, and sits where that input keeps its text.
  const wrong = {
    price: '112,5',
    count: '1.2.3',
    amount: { a: '1', b: '-' },
    stocks: { a: '1,5' },
    rolls: { typed: '1..5', rolls: [] },
    allowance: { value: '5-', mark: { value: 'more', label: '±' } },
    width: { inputValue: '15O' },
    code: '2440-1',
  };
  const form = new Form<any>(wrong);
  const Element = createFormElement(form, defineForm<any>()({ fields }));
  await show(<Element />);
  // Leaves out `code`, which is no figure: '2440-1' is fine there.
  const names = Object.keys(wrong).slice(0, -1);
  expect(form.validateFields().errors).toEqual(
    Object.fromEntries(names.map((name) => [name, [`${name}只能填写数字`]])),
  );
  // Puts three fields right and leaves the others wrong. An empty text within `amount` counts as
  // nothing entered, not as a bad figure.
  const right = { price: '112.5', amount: { a: '1', b: '' }, rolls: { rolls: ['1'] } };
  await act(() => form.setFieldsValue(right));
  expect(Object.keys(form.validateFields().errors!)).toEqual(['count', 'stocks', 'allowance', 'width']);
});

/*
 * Takes custom fields through their whole round: described as columns, drawn as a form, filled in,
 * turned into items, saved with an order, asked for again, and shown both as details and in a
 * second form. The form side goes through `openForm`, the saving side through `getOptionalValues`,
 * and the way back through `getDynamicColumnValue` and `getOptionalInputsFieldValue`. The order
 * matters in the long test: columns and their order type must exist before the order is saved. The
 * shorter tests check single steps with columns and saved values made by hand.
 */
import type { TypedDocumentNode } from '@apollo/client';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { ask, change } from '@/Data/connection/request';
import { graphql } from '@/Data/graphql';
import { saveOptionalValues } from '@/Data/recordQueries';
import { company } from '@/Shell/testing';
import store from '@/Store/store';
import { createFormElement } from '../createFormElement';
import { Form } from '../form';
import { customFieldsForm } from './customFieldsForm';
import { getDynamicFormFields } from './getDynamicFormField';
import {
  type CustomField,
  type CustomValue,
  getDynamicColumnValue,
  getOptionalInputsFieldValue,
  getOptionalValues,
} from './values';

/**
 * The form holds the picture as this text, but the details must show an address that begins with
 * http and ends in jpg.
 */
const photo = 'data:image/jpeg;base64,5biD';

const saved = graphql(`
  query customValues($id: ID) { order(id: $id) { optionalInputs { ...optionalInput } } }
`) as TypedDocumentNode<{ order: { optionalInputs: CustomValue[] } }, any>;

const option = (text: string) => ({ value: text, label: text });

/** Kind, what the form holds, how the details of a record show it, and how the field does where it differs. */
type Kind = [type: CustomField['type'], value: unknown, details: string, inField?: string];

/**
 * Months count from zero, so `new Date(2026, 2, 9)` is 9 March. An empty last text means that the
 * field shows no text to look for.
 */
const plain: Kind[] = [
  ['select_field', option('卷装'), '卷装'],
  ['multiple_select_field', [{ value: 'roll', label: '卷装' }, option('匹装')], '卷装, 匹装', '卷装/匹装'],
  ['radio_field', option('折叠'), '折叠'],
  ['date_field', new Date(2026, 2, 9), '2026-03-09'],
  ['datetime_field', new Date(2026, 2, 9, 14, 5), '2026-03-09 14:05'],
  ['date_range_field', [new Date(2026, 2, 9), new Date(2026, 3, 1)], '2026-03-09 ~ 2026-04-01'],
  ['boolean_field', true, '是', ''],
  ['decimal_field', '100000000.5', '100000000.5'],
  ['integer_field', '12', '12'],
  ['input_field', '靠边 3 厘米', '靠边 3 厘米'],
  ['text_field', '第一行\n第二行', '第一行\n第二行'],
  ['attachments_field', [{ uri: photo, fileName: '布.jpg' }], expect.stringMatching(/^http.*jpg$/), ''],
];

/** The two fields that choose records of one kind; ` , ` parts some names in the details. */
function choosing(kind: string, type: string, by = ', ', name = 'name'): Kind[] {
  // The records have to exist first, because their ids are the values that are sent. The label
  // goes under `name`, `sn` or `orderNumber`, the three places where the details look for a
  // record's name.
  const [a, b] = ['甲', '乙'].map((letter) => {
    const label = type + letter;
    return { value: company.create(type, { [name]: label }).id, label };
  });
  return [
    [`${kind}_select_field` as Kind[0], a, a.label],
    [`${kind}_multiple_select_field` as Kind[0], [a, b], a.label + by + b.label, `${a.label}/${b.label}`],
  ];
}

/**
 * Options with the value 匹装 are withheld from fields of type `select_field` alone; a
 * `multiple_select_field` still offers them.
 */
async function openForm(columns: readonly CustomField[], values?: Record<string, unknown>) {
  const form = new Form(values);
  const Element = createFormElement(form, customFieldsForm);
  await render(
    <Provider store={store}>
      <Element fields={getDynamicFormFields(columns, { select_field: [option('匹装')] })} />
    </Provider>,
  );
  return form;
}

/**
 * A typed text is the value of its input and no text node, so both are searched.
 */
const isShown = (text: string) =>
  [...screen.queryAllByText(text), ...screen.queryAllByDisplayValue(text)].length > 0;

test('every kind is drawn, required, sent, and shown again with the same value', async () => {
  const kinds = [
    ...plain,
    ...choosing('customer', 'Customer', ' , '),
    ...choosing('factory', 'Factory'),
    ...choosing('supplier', 'Supplier'),
    ...choosing('production', 'Production', ', ', 'sn'),
    ...choosing('order', 'Order', ', ', 'orderNumber'),
    ...choosing('logistics_company', 'LogisticsCompany', ' , '),
    ...choosing('material', 'Material'),
    ...choosing('employee', 'Employee'),
  ];
  // Twelve plain kinds and two for each of eight record types; `table_field` is left out, as it
  // has no form field.
  expect(kinds).toHaveLength(28);
  const columns = kinds.map(([type]): CustomField => {
    const describe = { type, name: `our_${type}`, label: `本公司 ${type}`, hint: null, defaultVal: null };
    const validations = { presence: true, acceptance: null, length: null };
    const collection = type === 'radio_field' ? ['卷装', '折叠'] : null;
    // The choice `roll` has a label of its own, while 匹装 is unknown to the column and stands for
    // itself. The details must still read 卷装, 匹装.
    const collectionForUi = type === 'multiple_select_field' ? [{ value: 'roll', label: '卷装' }] : null;
    const column = { ...describe, validations, collection, collectionForUi };
    return { ...column, id: company.create('OptionalColumn', column).id };
  });
  const type = company.create('OrderType', { optionalColumnIds: columns.map(({ id }) => id) });
  const order = company.create('Order', { orderTypeId: type.id });

  const form = await openForm(columns);
  for (const { label } of columns) expect(screen.getAllByText(label)).toHaveLength(1);
  // A switch that nobody has touched says no.
  const open = columns.filter(({ type }) => type !== 'boolean_field').reverse();
  expect(Object.values(form.validateFields().errors!)).toEqual(open.map(({ label }) => [`请填写${label}`]));
  const values = Object.fromEntries(kinds.map(([kind, value]) => [`our_${kind}`, value]));
  await act(() => form.setFieldsValue(values));
  const checked = form.validateFields();
  expect(checked.message).toBeUndefined();

  const items = getOptionalValues(columns, checked.values);
  const input = { valueableType: 'Order', valueableId: order.id, items };
  await change(saveOptionalValues.document, { input }, {});
  const inputs = (await ask(saved, { id: order.id }, {})).order.optionalInputs;
  // Compared by position: the answer must keep the order in which the columns were given to the
  // order type.
  expect(inputs.map(getOptionalInputsFieldValue)).toEqual(kinds.map(([, , details]) => details));

  // The first form showed the same texts, so it has to go before the second one can prove
  // anything.
  await screen.unmount();
  // Pictures stay on the record: `getDynamicColumnValue` leaves them out unless the record is
  // replaced.
  const { our_attachments_field: _, ...others } = values;
  const again = await openForm(columns, getDynamicColumnValue(inputs));
  expect(again.getFieldsValue()).toEqual(others);
  // An empty string doesn't trigger the default `details`, so `filter(Boolean)` drops the switch
  // and the pictures.
  const texts = kinds.map(([, , details, inField = details]) => inField).filter(Boolean);
  // Collects the texts that are missing, so a failure names them.
  expect(texts.filter((text) => !isShown(text))).toEqual([]);
  expect(screen.getByRole('switch')).toBeChecked();
  // Both radio choices are drawn whatever is held, so finding the text 折叠 wouldn't show that it is
  // chosen.
  expect(screen.getByRole('radio', { name: '折叠' })).toBeChecked();
});

const column = (type: string, more: Partial<CustomField> = {}) =>
  ({ name: 'own', label: '唛头', type, ...more }) as CustomField;
const savedAs = (type: string, value: string | null, values: string[] | null = null) =>
  ({ column: column(type), value, values }) as unknown as CustomValue;

// Form and details may differ: an unset switch is held as false but reads 暂无, seconds are held but
// not shown, and a range with one date is shown but is too short for the form.
test.each<[saved: CustomValue, held: unknown, details: string]>([
  [savedAs('boolean_field', 'f'), false, '否'],
  [savedAs('boolean_field', 't'), true, '是'],
  [savedAs('boolean_field', null), false, '暂无'],
  [savedAs('datetime_field', '2020-05-06 10:20:30'), new Date(2020, 4, 6, 10, 20, 30), '2020-05-06 10:20'],
  [savedAs('date_range_field', null, ['2020-05-06']), undefined, '2020-05-06'],
  [savedAs('input_field', null), undefined, '暂无'],
])('reads what older versions and other clients have saved: %j', (one, held, details) => {
  expect(getDynamicColumnValue([one])).toEqual({ own: held });
  expect(getOptionalInputsFieldValue(one)).toBe(details);
});

test('a default is sent where nobody was asked, and not where somebody has taken it out', () => {
  // All three share the name `own`, so one value reaches each of them. The empty pictures field
  // sends no item at all, which is why two values are expected and not three.
  const all = [
    column('input_field', { defaultVal: '无' }),
    column('text_field'),
    column('attachments_field'),
  ];
  const sent = (values?: object) => getOptionalValues(all, values as {}).map(({ value }) => value);
  // With no values the key is absent and the default 无 goes out. With an empty text or null the
  // key is there, which counts as taken out, so an empty text is sent.
  expect([sent(), sent({ own: '' }), sent({ own: null })]).toEqual([
    ['无', ''],
    ['', ''],
    ['', ''],
  ]);
  // No form shows this one, which is filled in on sending.
  const carrier = column('logistics_company_select_field', { defaultVal: '7' });
  // This type isn't among those that open with their default, so null doesn't count as taken out
  // and 7 is still sent.
  expect(getOptionalValues([carrier], { own: null })).toEqual([{ name: 'own', value: '7' }]);
});

test('refuses texts of the wrong length, and leaves out options that were deleted', async () => {
  const length = { is: null, minimum: 2, maximum: 10 };
  // The table shares the name `own` with the first field but yields no form field, so the two
  // don't collide.
  const fields = [
    column('input_field', { validations: { presence: null, acceptance: null, length } }),
    column('select_field', {
      name: 'pack',
      label: '包装',
      collectionForUi: [option('卷装'), option('匹装')],
    }),
    column('table_field'),
  ];
  const form = await openForm(fields);
  // `own` is the one field here with rules, so the message can come from nowhere else.
  const says = async (own: string) => {
    await act(() => form.setFieldsValue({ own }));
    return form.validateFields().message;
  };
  // Both bounds belong to the allowed range: ten characters pass, eleven don't, and one is too few
  // for a minimum of two.
  expect(await says('十个字正好十个字正好')).toBeUndefined();
  expect(await says('十个字正好十个字正好了')).toBe('唛头长度需小于10');
  expect(await says('一')).toBe('唛头长度需大于2');

  // The choices are looked for once the picker has been opened by its label. 匹装 is in the column
  // but was excluded by `openForm`.
  await fireEvent.press(screen.getByText('包装'));
  expect(screen.getByText('卷装')).toBeOnTheScreen();
  expect(screen.queryByText('匹装')).toBeNull();
});

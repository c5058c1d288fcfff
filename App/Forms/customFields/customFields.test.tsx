import type { TypedDocumentNode } from '@apollo/client';
import { graphql } from '@/Data/graphql';
import { ask, change } from '@/Data/request';
import { signIn } from '@/Data/session';
import { createServer } from '../../../server/createServer.ts';
import { seed } from '../../../server/seed/company.ts';
import {
  type CustomField,
  type CustomValue,
  getDynamicColumnValue,
  getOptionalInputsFieldValue,
  getOptionalValues,
} from './values';

jest.mock('@/Platform/readFile', () => ({ readFile: ({ name }: File) => new File(['布'], name) }));

const server = createServer({ seed });
const { company } = server;
globalThis.fetch = ((url: string, init: RequestInit) =>
  server.fetch(new URL(url, 'http://localhost').href, init)) as typeof globalThis.fetch;

const save = graphql(`
  mutation saveOptionalValues($input: SaveOptionalValuesInput!) { saveOptionalValues(input: $input) { success } }
`) as TypedDocumentNode<any, any>;
const saved = graphql(`
  query customValues($id: ID) { order(id: $id) { optionalInputs { ...optionalInput } } }
`) as TypedDocumentNode<{ order: { optionalInputs: CustomValue[] } }, any>;

const [order] = company.all('Order');

beforeAll(async () => {
  const [{ jwtToken: token, refreshToken }] = company
    .all('Employee')
    .filter((employee) => company.read(employee, 'role.name') === 'root')
    .map(({ id }) => company.sessions.open(id));
  await signIn({ token, refreshToken });
});

const chosen = (type: string, label: string, count = 1) =>
  company
    .all(type)
    .slice(0, count)
    .map((row) => ({ value: row.id, label: row[label] as string }));
const option = (text: string) => ({ value: text, label: text });
const names = (options: { label: string }[], by = ', ') => options.map(({ label }) => label).join(by);

company.create('LogisticsCompany', { name: '顺丰' });
company.create('LogisticsCompany', { name: '德邦' });
company.create('Material', { name: '分散黑' });
company.create('Material', { name: '冰醋酸' });

/** Kind, what the form holds, how the details show it. */
const kinds: [CustomField['type'], value: unknown, shown: string][] = [
  ...(
    [
      ['customer', 'Customer', 'name', ' , '],
      ['factory', 'Factory', 'name', ', '],
      ['supplier', 'Supplier', 'name', ', '],
      ['production', 'Production', 'sn', ', '],
      ['order', 'Order', 'orderNumber', ', '],
      ['logistics_company', 'LogisticsCompany', 'name', ' , '],
      ['material', 'Material', 'name', ', '],
      ['employee', 'Employee', 'name', ', '],
    ] as const
  ).flatMap(([kind, type, label, by]): typeof kinds => [
    [`${kind}_select_field`, chosen(type, label)[0], names(chosen(type, label))],
    [`${kind}_multiple_select_field`, chosen(type, label, 2), names(chosen(type, label, 2), by)],
  ]),
  ['select_field', option('卷装'), '卷装'],
  ['multiple_select_field', [option('卷装'), option('匹装')], '卷装, 匹装'],
  ['radio_field', option('折叠'), '折叠'],
  ['date_field', new Date(2026, 2, 9), '2026-03-09'],
  ['datetime_field', new Date(2026, 2, 9, 14, 5), '2026-03-09 14:05'],
  ['date_range_field', [new Date(2026, 2, 9), new Date(2026, 3, 1)], '2026-03-09 ~ 2026-04-01'],
  ['boolean_field', false, '否'],
  ['decimal_field', '100000000.5', '100000000.5'],
  ['integer_field', '12', '12'],
  ['input_field', '靠边 3 厘米', '靠边 3 厘米'],
  ['text_field', '第一行\n第二行', '第一行\n第二行'],
];

test('every kind comes back from the server as it was filled in', async () => {
  const entries = kinds.map(([type, value]) => ({ name: `our_${type}`, type, value }));
  const photo = { name: 'our_photos', type: 'attachments_field', value: [{ uri: 'file:///1.jpg' }] } as const;
  const columns = [...entries, photo].map(({ name, type }) =>
    company.create('OptionalColumn', { name, type, label: name }),
  );
  company.update('OrderType', order.orderTypeId, { optionalColumnIds: columns.map(({ id }) => id) });

  const input = {
    valueableType: 'Order',
    valueableId: order.id,
    items: getOptionalValues([...entries, photo]),
  };
  await change(save, { input }, {});
  const inputs = (await ask(saved, { id: order.id }, {})).order.optionalInputs;

  expect(getDynamicColumnValue(inputs)).toEqual(
    Object.fromEntries(entries.map(({ name, value }) => [name, value])),
  );
  expect(inputs.map(getOptionalInputsFieldValue)).toEqual([
    ...kinds.map(([, , shown]) => shown),
    expect.stringContaining('http'),
  ]);
});

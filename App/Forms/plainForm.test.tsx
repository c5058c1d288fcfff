/*
 * Drives a small contact form from opening to sending, through `FormScreen`, `useEditForm` and
 * `useSubmit`. The tests steer it by module variables: `contact` plays the query, `redraw` makes
 * the form read it again, and `answer` can hold a sending open. What the form sends lands in
 * `sent`, which is emptied before each test. A test for an existing record must set `contact`
 * before it opens the screen. The last test needs no screen and checks only how pictures are
 * sorted into new and removed.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { withData } from '@/Data/withData';
import { openScreen, reports, tap, type } from '@/Shell/testing';
import { navigate } from '@/Store/navigation';
import store from '@/Store/store';
import { type Choice, defineForm } from './defineForm';
import { FormScreen } from './FormScreen';
import { pictureChanges, storedPictures } from './fields/pictures';
import { useEditForm } from './useForm';
import { useSubmit } from './useSubmit';

type Values = {
  position: Choice;
  name: string;
  price?: string;
  foreign?: boolean;
  country?: string;
  sellers?: Choice[];
  due?: Date;
};
type Contact = { name: string | null; price: number | null; position: Choice | null };

/**
 * The layout names only three fields, yet the others are drawn as well: the first test finds 境外
 * and 销售. `due` stays away because the host hides it.
 */
const contactFields = defineForm<Values>()({
  layout: [['position', ['name', 'price']]],
  fields: [
    {
      name: 'position',
      label: '职位',
      required: true,
      type: 'buttons',
      options: () => [
        { value: '1', label: '采购' },
        { value: '2', label: '跟单' },
      ],
    },
    { name: 'name', label: '姓名', required: '请写上姓名', onChange: ({ value }) => value.length },
    { name: 'price', label: '单价', type: 'number', unit: ({ form }) => form.getFieldValue('name') && '元' },
    { name: 'foreign', label: '境外', type: 'switch' },
    { name: 'country', label: '国家', required: true, showIf: ({ form }) => form.getFieldValue('foreign') },
    { name: 'sellers', label: '销售', type: 'people' },
    { name: 'due', label: '交期', type: 'date' },
  ],
});

const sent: object[] = [];
/**
 * Replaced as a whole by the tests, never changed in place. The component reads it while
 * rendering, so a new value shows only after `redraw`.
 */
let contact: { loading: boolean; contact?: Contact; refetch: () => Promise<{ contact: Contact }> };
let redraw = () => {};
/**
 * Undefined lets a sending finish at once; a pending promise keeps it waiting until the test
 * resolves it.
 */
let answer: Promise<void> | undefined;

const ContactForm = withData([], function ContactForm({ route }) {
  const [, draw] = useState({});
  redraw = () => draw({});
  // Without an id the first argument is false, so the form starts empty and waits for no record.
  // The price becomes a string because the field holds typed text; null becomes undefined.
  const form = useEditForm<Values, { contact: Contact }>(
    !!route.params?.id && contact,
    ({ contact: held }) => held && { ...held, price: held.price?.toString() },
  );
  const sending = useSubmit({
    form,
    send: async (values: Values) => {
      // Recorded before the wait, and as a copy, so that later changes to the values can't alter
      // what the test compares.
      sent.push({ ...values });
      await answer;
    },
    success: '已保存',
  });
  return (
    <FormScreen
      title="联系人"
      fields={contactFields}
      host={{ hidden: ['due'] }}
      query={contact}
      {...sending}
    />
  );
});
const routes = {
  ContactForm: { getComponent: () => ContactForm, options: { headerShown: false } },
  Other: { getComponent: () => () => null },
};

beforeEach(() => void sent.splice(0));

test('a form of plain fields asks, checks and sends what it shows', async () => {
  await openScreen('ContactForm', {}, routes);
  expect(screen.queryByText('交期')).toBeNull();
  expect(screen.queryByLabelText('国家')).toBeNull();
  // Each pass submits, expects the first complaint only, then mends that field. Cutting three
  // characters leaves the label: 请选择职位 gives 职位, so the mark is 请检查职位.
  for (const [message, step] of [
    ['请选择职位', () => tap('跟单')],
    ['请写上姓名', () => type('姓名', ' 张三 ')],
  ] as const) {
    await tap('提交');
    expect(reports.at(-1)).toBe(`error ${message}`);
    // The field is marked until it is changed.
    const mark = `请检查${message.slice(3)}`;
    expect(screen.getByLabelText(mark)).toBeOnTheScreen();
    await step();
    expect(screen.queryByLabelText(mark)).toBeNull();
  }
  // Full-width digits go in and 12.5 comes out below, just as the spaces around the name are gone.
  await type('单价', '１２.5');
  // The unit depends on the name, which has been filled in by now.
  expect(screen.getByText('元')).toBeOnTheScreen();
  // Switching this on brings up 国家, which is required only while it shows; hence the next error.
  await tap('境外');
  await tap('提交');
  expect(reports.at(-1)).toBe('error 请填写国家');
  await type('国家', '越南');
  await tap('销售');
  await tap('陈思远');
  await tap('完成');
  await tap('提交');
  await waitFor(() => expect(screen.queryByText('联系人')).toBeNull());
  // `toEqual` passes over undefined properties, so a `due` held as undefined would not fail here.
  expect(sent).toEqual([
    {
      position: { value: '2', label: '跟单' },
      name: '张三',
      price: '12.5',
      foreign: true,
      country: '越南',
      sellers: [expect.objectContaining({ label: '陈思远' })],
    },
  ]);
});

const position = { value: '1', label: '采购' };

test('an edit form waits for its record, and follows it where nobody has typed', async () => {
  // What a refetch answers is kept apart from what the form shows, so the server can be ahead of
  // the screen.
  const server = { contact: { name: '李五', price: 3, position } };
  contact = { loading: true, refetch: async () => server };
  await openScreen('ContactForm', { id: '7' }, routes);
  expect(screen.getByLabelText('正在加载')).toBeOnTheScreen();
  expect(screen.queryByText('提交')).toBeNull();

  const show = (held: Contact) =>
    act(async () => {
      contact = { ...contact, loading: false, contact: held };
      redraw();
    });
  await show({ name: '李四', price: null, position });
  await type('姓名', '李四四');
  // The name was typed and stays; the price was not touched and follows the record from empty to
  // 3.
  await show({ name: '李五', price: 3, position });
  expect(screen.getByLabelText('姓名').props.value).toBe('李四四');
  expect(screen.getByLabelText('单价').props.value).toBe('3');
  // Changed on the server alone, so only the refetch on submitting can find it. The question names
  // just the field that both sides changed; the untouched price goes out as 4.
  server.contact.price = 4;
  await tap('提交');
  await screen.findByText('您填写时，同事修改了：\n姓名：李五（您填写的是：李四四）');
  await tap('取消');
  expect(sent).toEqual([]);
  // Cancelling has settled nothing, so the same question comes again.
  await tap('提交');
  await tap('仍要保存');
  await waitFor(() =>
    expect(sent).toEqual([expect.objectContaining({ name: '李四四', price: '4', position })]),
  );
});

test('a late answer closes the form and not what was opened above', async () => {
  const { promise, resolve } = Promise.withResolvers<void>();
  answer = promise;
  const server = { contact: { name: '李四', price: 1, position } };
  // The refetch returns the very record that is shown, so no question about changes gets in the
  // way of sending.
  contact = { loading: false, refetch: async () => server, ...server };
  await openScreen('ContactForm', { id: '7' }, routes);
  await tap('提交');
  // The sending still hangs on `answer` while another screen opens above the form.
  await act(async () => navigate<string>('Other'));
  await act(async () => resolve());
  await waitFor(() => expect(reports).toEqual(['success 已保存']));
  // The form is gone from beneath `Other`; going back one step instead would have closed `Other`.
  expect(store.getState().nav.routes.map(({ routeName }: { routeName: string }) => routeName)).toEqual([
    'Root',
    'Other',
  ]);
});

test('of the pictures in a field only the new are sent, and those taken away are named', () => {
  const before = [
    { id: '1', url: 'https://pictures/a.jpg' },
    { id: '2', url: 'https://pictures/b.jpg' },
  ];
  const [, second] = storedPictures(before);
  // The second stored picture is kept, so it is neither added nor removed. The first is missing
  // from the field and is named by its id; the one from the phone is new.
  const { added, removed } = pictureChanges(before, [
    second!,
    { uri: 'https://phone/c.jpg', fileName: 'c.jpg' },
  ]);
  expect([added.map(({ name }) => name), removed]).toEqual([['c.jpg'], ['1']]);
});

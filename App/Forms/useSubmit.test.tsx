import { act, renderHook } from '@testing-library/react-native';
import { LostAnswer, RequestError } from '@/Data/RequestError';
import orderFormDraft from '@/Store/Drafts/orderFormDraft';
import store from '@/Store/store';
import { dialogs } from '@/Utilities/dialog';
import { events } from '@/Utilities/events';
import { Form } from './form';
import { useVoid } from './records/useVoid';
import { type Submission, useSubmit } from './useSubmit';

let seen: string[];
const note = (text: string) => () => void seen.push(text);

beforeEach(() => {
  seen = [];
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());
events.on('showDropdownAlert', ({ type, message }) => seen.push(`${type} ${message}`));

jest.mock('@/Platform/TapGuard', () => ({ isRepeated: jest.fn(() => false) }));
const tapGuard: { isRepeated: jest.Mock<boolean> } = jest.requireMock('@/Platform/TapGuard');

type Values = { name: string };

function formOf(name: string) {
  const form = new Form<Values>({ name });
  form.declare([{ name: 'name', rules: [{ required: true, message: '请填写名称' }] }]);
  form.show('name');
  return form;
}

async function submitOf(submission: Submission<Values, unknown>) {
  const { result } = await renderHook(() => useSubmit(submission));
  return async () => {
    await act(async () => result.current.submit());
    return seen.splice(0);
  };
}

const refusal = new RequestError('库存不足', 20001);
const rest = { success: '创建成功', refetch: note('read'), callback: note('told'), leave: note('left') };

test.each<[string, Partial<Submission<Values, unknown>> & { typed?: string }, string[]]>([
  ['a success', {}, ['sent 甲', 'success 创建成功', 'read', 'told', 'left']],
  [
    'a record with a notice',
    { send: async () => ({ createOrder: { order: { id: '7' }, error: { message: '等待审核' } } }) },
    ['error 等待审核', 'read', 'told', 'left'],
  ],
  [
    'such a record for who wants none of that kind',
    {
      send: async () => ({ createOrder: { order: { id: '7' }, error: { message: '等待审核' } } }),
      callback: (_, notice) => notice || seen.push('told'),
    },
    ['error 等待审核', 'read', 'left'],
  ],
  ['a failing rule', { typed: ' ' }, ['error 请填写名称']],
  ['a failing check', { check: ({ name }) => `${name}已存在` }, ['error 甲已存在']],
  ['a question answered with no', { check: async () => false }, []],
  ['a check that the server refuses', { check: () => Promise.reject(refusal) }, ['error 库存不足']],
  ['a refusal by the server', { send: () => Promise.reject(refusal) }, ['read', 'error 库存不足']],
  [
    'a refusal that the screen deals with',
    {
      send: () => Promise.reject(refusal),
      refused: (error) => (error as RequestError).code === 20001 && !!seen.push('dealt with'),
    },
    ['read', 'dealt with'],
  ],
  [
    'a failing refetch of the caller',
    { callback: () => Promise.reject(refusal) },
    ['sent 甲', 'success 创建成功', 'read', 'left', 'warn 提交已成功，但页面未能刷新：库存不足'],
  ],
])('%s', async (_, { typed = '甲', ...changes }, expected) => {
  jest.spyOn(console, 'error').mockImplementation();
  const form = formOf(typed);
  const send = async ({ name }: Values) => void seen.push(`sent ${name}`);
  const submit = await submitOf({ form, send, ...rest, ...changes });
  expect(await submit()).toEqual(expected);
  expect(form.getFieldValue('name')).toBe(typed);
});

test('however often it is pressed, one request goes out', async () => {
  const answers: (() => void)[] = [];
  const send = () => new Promise<void>((answer) => answers.push(answer));
  const { result } = await renderHook(() => useSubmit({ send }));
  const press = () => act(async () => void result.current.submit());

  await press();
  await press();
  expect([answers.length, result.current.submitting]).toEqual([1, true]);
  await act(async () => answers[0]());
  await press();
  expect([answers.length, result.current.submitting]).toEqual([1, false]);
  jest.advanceTimersByTime(500);
  await press();
  expect(answers).toHaveLength(2);
});

test('a draft under way is not sent again by who comes back to its screen', async () => {
  const answer = Promise.withResolvers<void>();
  const send = jest.fn(() => answer.promise);
  for (let visit = 0; visit < 2; visit++) {
    const { result, unmount } = await renderHook(() => useSubmit({ send, draft: 'orderFormDraft' }));
    await act(async () => void result.current.submit());
    await unmount();
  }
  expect(send).toHaveBeenCalledTimes(1);
  await act(async () => answer.resolve());
});

test('what may have been done is read anew, and not sent again unasked', async () => {
  const answers = [new LostAnswer('没有收到答复'), new RequestError('断线'), undefined];
  const submission = {
    send: async () => {
      seen.push('sent');
      const error = answers.shift();
      if (error) throw error;
    },
    refetch: () => {
      seen.push('read');
      return Promise.reject(refusal);
    },
    draft: 'orderFormDraft' as const,
  };
  // Who comes back to the draft is asked all the same.
  async function press(answer?: string) {
    const { result, unmount } = await renderHook(() => useSubmit(submission));
    await act(async () => void result.current.submit());
    const dialog = dialogs.shown();
    if (dialog) {
      seen.push(dialog.title);
      await act(async () =>
        dialogs.close(
          dialog,
          dialog.buttons.find(({ text }) => text === answer),
        ),
      );
    }
    await unmount();
    return seen.splice(0);
  }
  const question = '上次操作可能已经成功';
  expect(await press()).toEqual(['sent', 'read', 'error 没有收到答复']);
  expect(store.getState().orderFormDraft.source).toEqual({ unanswered: true });
  expect(await press('取消')).toEqual([question]);
  expect(await press('仍要提交')).toEqual([question, 'sent', 'read', 'error 断线']);
  expect((await press())[0]).toBe('sent');
});

test('another record than the one whose answer was lost is sent unasked, from its first step', async () => {
  const form = formOf('甲');
  const make = async ({ variables }: { variables: Values }) => void seen.push(`made ${variables.name}`);
  const { result } = await renderHook(() =>
    useSubmit({
      form,
      draft: 'customerFormDraft',
      marks: ({ name }) => [name, undefined],
      send: async (values, step) => {
        await step('customer', make, values);
        throw new LostAnswer('没有收到答复');
      },
    }),
  );
  const press = () => act(async () => void result.current.submit());

  await press();
  expect(seen.splice(0)).toEqual(['made 甲', 'error 没有收到答复']);
  tapGuard.isRepeated.mockReturnValueOnce(true);
  await press();
  expect(dialogs.shown()).toBeUndefined();
  await press();
  const dialog = dialogs.shown();
  expect(dialog.title).toBe('上次操作可能已经成功');
  await act(async () => dialogs.close(dialog));
  form.setFieldsValue({ name: '乙' });
  await press();
  expect(seen).toEqual(['made 乙', 'error 没有收到答复']);
});

test('a retry repeats only the steps that failed', async () => {
  let connected = false;
  const create = async ({ variables }: { variables: Values }) => {
    seen.push(`create ${variables.name}`);
    return { id: 7 };
  };
  const upload = async ({ variables }: { variables: { id: number } }) => {
    seen.push(`upload to ${variables.id}`);
    if (!connected) throw refusal;
  };
  const submit = await submitOf({
    form: formOf('甲'),
    send: async (values, step) => {
      const { id } = await step('create', create, values);
      await step('upload', upload, { id });
    },
  });
  expect(await submit()).toEqual(['create 甲', 'upload to 7', 'error 库存不足']);
  connected = true;
  expect(await submit()).toEqual(['upload to 7']);
  jest.advanceTimersByTime(500);
  expect(await submit()).toEqual(['create 甲', 'upload to 7']);
});

test('a draft remembers the steps that succeeded, for whoever leaves and comes back', async () => {
  store.dispatch(orderFormDraft.orderFormClearDraft());
  let connected = false;
  const create = async ({ variables }: { variables: Values }) => void seen.push(`create ${variables.name}`);
  const upload = async () => {
    seen.push('upload');
    if (!connected) throw refusal;
  };
  const open = (name: string) =>
    submitOf({
      form: formOf(name),
      draft: 'orderFormDraft',
      marks: (values) => [values.name],
      send: async (values, step) => {
        await step('create', create, values);
        await step('upload', upload, {});
      },
    });
  expect(await (await open('甲'))()).toEqual(['create 甲', 'upload', 'error 库存不足']);
  // Another record stands in the draft meanwhile.
  expect(await (await open('乙'))()).toEqual(['create 乙', 'upload', 'error 库存不足']);
  connected = true;
  expect(await (await open('乙'))()).toEqual(['upload']);
  expect(store.getState().orderFormDraft.source?.done).toBeUndefined();
});

test('a void asks first, and shows the way to the records that keep it', async () => {
  const codes = [40003, 20001];
  const send = (id: string) => {
    seen.push(`void ${id}`);
    return Promise.reject(new RequestError('拒绝', codes.shift()));
  };
  const { result } = await renderHook(() =>
    useVoid({ question: { title: '作废订单' }, send, blocked: { destroyingType: 'Order' } }),
  );
  const answer = (text: string) =>
    act(async () => {
      const dialog = dialogs.shown();
      seen.push(dialog.title);
      dialogs.close(
        dialog,
        dialog.buttons.find((button) => button.text === text),
      );
    });

  for (const choice of ['取消', '确认', '确认']) {
    await act(async () => void result.current.destroy('7'));
    await answer(choice);
    if (dialogs.shown()) await answer('取消');
  }
  expect(seen).toEqual(['作废订单', '作废订单', 'void 7', '作废失败', '作废订单', 'void 7', 'error 拒绝']);
});

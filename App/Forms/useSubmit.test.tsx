/*
 * Presses submit as a user would and checks what comes of it, in which order. Sends, toasts and
 * callbacks write into one shared log, `seen`, and comparing the whole of it also catches a step
 * too many. Answers are often promises that a test settles itself, so that it can leave the
 * record, press again or end the session while a request is under way. Store and dialogs are the
 * real ones and outlive a test, so a request or draft left behind would reach into the next; the
 * clock is fake and moves only when told.
 */
import { act, renderHook } from '@testing-library/react-native';
import { LostAnswer, RequestError } from '@/Data/RequestError';
import orderFormDraft from '@/Store/Drafts/orderFormDraft';
import { type Press, sends } from '@/Store/press';
import store from '@/Store/store';
import { dialogs, type Question } from '@/Utilities/dialog';
import { events } from '@/Utilities/events';
import { Form } from './form';
import { type Action, useActions } from './records/useActions';
import { useVoid } from './records/useVoid';
import { type Submission, useSubmit } from './useSubmit';

let seen: string[];
/**
 * Gives back a function that logs, hence `note('sent')()` where it is called on the spot. `void`
 * keeps the new length, which push returns, from passing for an answer.
 */
const note = (text: string) => () => void seen.push(text);

beforeEach(() => {
  seen = [];
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());
// Registered once for all tests; it looks `seen` up at each toast, so it writes into the fresh
// array that beforeEach has put there.
events.on('showDropdownAlert', ({ type, message }) => seen.push(`${type} ${message}`));

// No press counts as the second tap of a double one, unless a test says so for the next call with
// `mockReturnValueOnce`.
jest.mock('@/Platform/TapGuard', () => ({ isRepeated: jest.fn(() => false) }));
const tapGuard: { isRepeated: jest.Mock<boolean> } = jest.requireMock('@/Platform/TapGuard');

type Values = { name: string };

function formOf(name: string) {
  const form = new Form<Values>({ name });
  form.declare([{ name: 'name', rules: [{ required: true, message: '请填写名称' }] }]);
  form.show('name');
  return form;
}

/**
 * Waits for the whole submission, then empties the log, so each press returns just its own
 * entries. Where a dialog or an open request holds the submission up, this would wait for good;
 * such tests press with `void` instead.
 */
async function submitOf(submission: Submission<Values, unknown>) {
  const { result } = await renderHook(() => useSubmit(submission));
  return async () => {
    await act(async () => result.current.submit());
    return seen.splice(0);
  };
}

const refusal = new RequestError('库存不足', 20001);
const rest = { success: '创建成功', reload: note('read'), callback: note('told'), leave: note('left') };

// Each row lays its changes over a submission that succeeds, and lists the whole log. `reload`
// runs after a failed send, before the toast, but not after a success; a failing rule or check
// ends it before anything is sent, read or left.
test.each<[string, Partial<Submission<Values, unknown>> & { typed?: string }, string[]]>([
  ['a success', {}, ['sent 甲', 'success 创建成功', 'told', 'left']],
  [
    'a record with a notice',
    { send: async () => ({ createOrder: { order: { id: '7' }, error: { message: '等待审核' } } }) },
    ['error 等待审核', 'told', 'left'],
  ],
  [
    'such a record for who wants none of that kind',
    {
      // An answer with both a record and an error counts as made: the error's text takes the place
      // of the success toast, and the screen is left all the same.
      send: async () => ({ createOrder: { order: { id: '7' }, error: { message: '等待审核' } } }),
      callback: (_, notice) => notice || seen.push('told'),
    },
    ['error 等待审核', 'left'],
  ],
  ['a failing rule', { typed: ' ' }, ['error 请填写名称']],
  ['a failing check', { check: ({ name }) => `${name}已存在` }, ['error 甲已存在']],
  ['a question answered with no', { check: async () => false }, []],
  ['a check that the server refuses', { check: () => Promise.reject(refusal) }, ['error 库存不足']],
  [
    'a refusal of which the user has been told',
    { send: () => Promise.reject(new RequestError('您暂无权限', 40002)) },
    ['read'],
  ],
  ['a refusal by the server', { send: () => Promise.reject(refusal) }, ['read', 'error 库存不足']],
  [
    'a refusal that the screen deals with',
    {
      send: () => Promise.reject(refusal),
      // Returning true keeps the usual toast away. push returns the new length, at least 1, so
      // `!!` makes it true; for another code nothing is logged and the result is false.
      refused: (error) => (error as RequestError).code === 20001 && !!seen.push('dealt with'),
    },
    ['read', 'dealt with'],
  ],
  [
    'a failing callback',
    { callback: () => Promise.reject(refusal) },
    ['sent 甲', 'success 创建成功', 'left', 'warn 提交已成功，但页面未能刷新：库存不足'],
  ],
])('%s', async (_, { typed = '甲', ...changes }, expected) => {
  jest.spyOn(console, 'error').mockImplementation();
  const form = formOf(typed);
  const send = async ({ name }: Values) => void seen.push(`sent ${name}`);
  const submit = await submitOf({ form, send, ...rest, ...changes });
  expect(await submit()).toEqual(expected);
  // Whatever the outcome, the form keeps what was typed.
  expect(form.getFieldValue('name')).toBe(typed);
});

// `answers` collects the resolver of each request, so its length tells how many went out. The
// third press comes when `submitting` is false again, yet is swallowed: after a success a short
// pause follows, which is over once the clock has moved by 500 ms.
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

// `inRow` drops the pause after a success, so the clock isn't moved here. Of three presses only
// the second is held back, by the tap guard alone.
test('where one is typed after another, the next is sent at once, but for the second tap of a double one', async () => {
  const send = jest.fn();
  const { result } = await renderHook(() => useSubmit({ send, inRow: true }));
  const press = () => act(async () => void result.current.submit());
  await press();
  tapGuard.isRepeated.mockReturnValueOnce(true);
  await press();
  expect(send).toHaveBeenCalledTimes(1);
  await press();
  expect(send).toHaveBeenCalledTimes(2);
});

// Each visit mounts the hook anew while the first request is still open, so what stops the second
// can't be state of the component; it hangs on the draft's name.
test('a draft under way is not sent again by who comes back to its screen', async () => {
  const answer = Promise.withResolvers<void>();
  const send = jest.fn(() => answer.promise);
  for (let visit = 0; visit < 2; visit++) {
    const { result, unmount } = await renderHook(() => useSubmit({ send, draft: 'orderFormDraft' }));
    await act(async () => void result.current.submit());
    await unmount();
  }
  expect(send).toHaveBeenCalledTimes(1);
  // Settled at the end because the next test uses the same draft, and a request still under way
  // would block its first press.
  await act(async () => answer.resolve());
});

// Three answers serve four presses, since the one that ends with 取消 sends nothing and takes none.
test('what may have been done is read anew, and not sent again unasked', async () => {
  const answers = [new LostAnswer('没有收到答复'), new RequestError('断线'), undefined];
  const submission = {
    send: async () => {
      seen.push('sent');
      const error = answers.shift();
      if (error) throw error;
    },
    // That the reading fails as well isn't told: the expected logs have the error of the sending
    // and no 库存不足.
    reload: () => {
      seen.push('read');
      return Promise.reject(refusal);
    },
    draft: 'orderFormDraft' as const,
  };
  // Who comes back to the draft is asked all the same.
  async function press(answer?: string) {
    // A new hook for each press, so the doubt about the first request can only come from the
    // draft, where it stands as `unanswered`.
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
  // The error before this one, 断线, was no LostAnswer, so the question isn't asked again. Only the
  // first entry is compared; what follows a success doesn't matter here.
  expect((await press())[0]).toBe('sent');
});

test('another record than the one whose answer was lost is sent unasked, from its first step', async () => {
  const form = formOf('甲');
  const make = async ({ variables }: { variables: Values }) => void seen.push(`made ${variables.name}`);
  const { result } = await renderHook(() =>
    useSubmit({
      form,
      draft: 'customerFormDraft',
      // The marks tell whether the draft's doubt and finished steps belong to this record. From 甲
      // to 乙 the first mark differs, so 乙 is sent without a question and its step 客户 runs again.
      marks: ({ name }) => [name, undefined],
      send: async (values, step) => {
        await step('客户', make, values);
        // Thrown after the step has succeeded: 客户 is known to be saved, while nobody knows about
        // the rest. The toast says both.
        throw new LostAnswer('没有收到答复');
      },
    }),
  );
  const press = () => act(async () => void result.current.submit());

  await press();
  expect(seen.splice(0)).toEqual(['made 甲', 'error 客户已保存，但没有全部完成：没有收到答复']);
  // The second tap of a double one mustn't even open the question; the next real press does.
  tapGuard.isRepeated.mockReturnValueOnce(true);
  await press();
  expect(dialogs.shown()).toBeUndefined();
  await press();
  const dialog = dialogs.shown();
  expect(dialog.title).toBe('上次操作可能已经成功');
  await act(async () => dialogs.close(dialog));
  form.setFieldsValue({ name: '乙' });
  await press();
  expect(seen).toEqual(['made 乙', 'error 客户已保存，但没有全部完成：没有收到答复']);
});

// Without marks or a draft, the finished steps are remembered between presses of the same hook.
// What becomes of a finished step whose values have changed since depends on `mend`.
test('a retry repeats only the steps that failed, and sends what was changed since', async () => {
  let connected = false;
  const create = async ({ variables }: { variables: Values }) => {
    seen.push(`create ${variables.name}`);
    return { id: 7 };
  };
  const upload = async ({ variables }: { variables: { id: number } }) => {
    seen.push(`upload to ${variables.id}`);
    if (!connected) throw refusal;
  };
  let mend: ((made: { id: number }, before: Values) => Promise<{ id: number }>) | undefined;
  const form = formOf('甲');
  const submit = await submitOf({
    form,
    send: async (values, step) => {
      // `mend` is read at each press. While it is undefined, the change from 甲 to 乙 is refused and
      // the upload isn't tried; once set, it gets the step's result and the values it was sent
      // with, and `create` isn't repeated.
      const { id } = await step('花型', create, values, mend);
      await step('图片', upload, { id });
    },
  });
  const half = 'error 花型已保存，但没有全部完成：';
  expect(await submit()).toEqual(['create 甲', 'upload to 7', `${half}库存不足`]);
  form.setFieldsValue({ name: '乙' });
  expect(await submit()).toEqual([`${half}花型已经保存，之后的修改请到它的详情页提交`]);
  mend = async ({ id }, { name }) => {
    seen.push(`${id}: ${name} becomes ${form.getFieldValue('name')}`);
    return { id };
  };
  connected = true;
  expect(await submit()).toEqual(['7: 甲 becomes 乙', 'upload to 7']);
  // Gets past the pause after a success. That success has also ended the memory of the steps, so 乙
  // is created from the start.
  jest.advanceTimersByTime(500);
  expect(await submit()).toEqual(['create 乙', 'upload to 7']);
});

// Each call of `action` takes one state from the queue. `next` is asked after the refresh, so it
// sees the record as it is by then; the undefined at the end stops the chain after two steps.
test('one step follows the other without another press, as the record stands by then', async () => {
  const states = ['备坯', '生产', undefined];
  const action = (): Action | undefined => {
    const state = states.shift();
    return state
      ? { send: async () => void seen.push(`to ${state}`), success: `已${state}`, next: action }
      : undefined;
  };
  const { result } = await renderHook(() => useActions({ routeKey: '', refresh: note('read') }));
  await act(async () => {
    // Not awaited at once: with fake timers a pause between the steps ends only when the clock is
    // moved, so waiting first would hang.
    const done = result.current.act(action());
    await jest.advanceTimersByTimeAsync(200);
    await done;
  });
  expect(seen).toEqual(['to 备坯', 'success 已备坯', 'read', 'to 生产', 'success 已生产', 'read']);
});

test('a question and a window belong to their record; elsewhere a toast names it', async () => {
  let shown = '7';
  const looked = [
    Promise.withResolvers<object>(),
    Promise.withResolvers<object>(),
    Promise.withResolvers<object>(),
  ];
  // A copy, since `shift` empties it while `looked` keeps its places for settling each answer by
  // index: 0 goes to the void, 1 and 2 to the checks.
  const answers = [...looked];
  const { result } = await renderHook(() =>
    useVoid({
      question: { title: '作废' },
      record: `订单 ${shown}`,
      shown: () => shown,
      blocked: { destroyingType: 'Order' },
      by: {},
      send: () => answers.shift()!.promise,
    }),
  );
  const { result: other } = await renderHook(() =>
    useSubmit({
      record: `布匹 ${shown}`,
      shown: () => shown,
      check: async () => (await answers.shift()!.promise) as Question,
      send: note('sent'),
    }),
  );
  // Changes what `shown()` answers without drawing anything. The names in `record` were made when
  // the hooks were drawn, so the toasts still say 7 when `shown()` is at 8 or 9.
  const leave = () => {
    shown = String(Number(shown) + 1);
  };

  await act(async () => void result.current.voids('7')());
  await act(async () => dialogs.close(dialogs.shown(), dialogs.shown().buttons[1]));
  leave();
  // On its own record this code opens a window with the way to the related records; once the user
  // has moved on, a toast with the record's name has to do.
  await act(async () => looked[0]!.reject(new RequestError('有关联数据', 40003)));
  expect(dialogs.shown()).toBeUndefined();
  expect(seen.splice(0)).toEqual(['error 订单 7：有关联数据']);

  await act(async () => void other.current.submit());
  leave();
  await act(async () => looked[1]!.resolve({ title: '提示', message: '比以往长一倍' }));
  expect(dialogs.shown()).toBeUndefined();
  expect(seen.splice(0)).toEqual(['warn 布匹 7：没有提交。比以往长一倍']);

  // This time nobody leaves before the check has answered, so the question opens, and its second
  // button sends.
  await act(async () => void other.current.submit());
  await act(async () => looked[2]!.resolve({ title: '提示', message: '比以往长一倍' }));
  await act(async () => dialogs.close(dialogs.shown(), dialogs.shown().buttons[1]));
  expect(seen).toEqual(['sent']);
});

test('who changes his mind when told of a colleague finds the screens behind as they are now', async () => {
  // `isNews` marks a question that tells of a colleague's change. Its first button declines:
  // nothing is sent, but 'changed' goes out so that other screens can catch up.
  const stop = events.on('changed', note('changed'));
  const question = { message: '剩余金额由 10 变为 0', isNews: true };
  const { result } = await renderHook(() => useSubmit({ check: () => question, send: note('sent') }));
  await act(async () => void result.current.submit());
  await act(async () => dialogs.close(dialogs.shown(), dialogs.shown().buttons[0]));
  stop();
  expect(seen).toEqual(['changed']);
});

test('nobody is told what became of the last user, and nothing goes on in the name of the next', async () => {
  const answers = [Promise.withResolvers<void>(), Promise.withResolvers<void>()];
  const { result } = await renderHook(() =>
    useSubmit({
      ...rest,
      send: async (at: number) => answers[at]!.promise,
    }),
  );
  // The session ends while each request is open; the first then succeeds, the second is refused.
  // `rest` would log a toast, a reading or a callback for either, so an empty log proves the
  // silence.
  for (const at of [0, 1]) {
    await act(async () => void result.current.submit(at));
    events.emit('sessionChanged', { signedIn: false });
    await act(async () => (at ? answers[at]!.reject(refusal) : answers[at]!.resolve()));
  }
  // What was only looked at until then isn't sent at all.
  const looked = Promise.withResolvers<undefined>();
  const looks = { check: () => looked.promise, send: async () => note('sent')() };
  const { result: looking } = await renderHook(() => useSubmit(looks));
  await act(async () => void looking.current.submit());
  events.emit('sessionChanged', { signedIn: false });
  await act(async () => looked.resolve(undefined));
  expect(seen).toEqual([]);
});

test('nothing is sent of a record that is still on its way', async () => {
  const form = formOf('甲');
  // The form has a valid name, so it is the waiting alone that holds the sending back, and the
  // user is told why.
  form.await();
  const submit = await submitOf({ form, send: async () => note('sent')() });
  expect(await submit()).toEqual(['error 资料还没有加载完，请稍候']);
});

test('a draft remembers the steps that succeeded, for whoever leaves and comes back', async () => {
  // Earlier tests have used this draft, and what they left in its `source` could change what is
  // sent here.
  store.dispatch(orderFormDraft.orderFormClearDraft());
  let connected = false;
  const create = async ({ variables }: { variables: Values }) => void seen.push(`create ${variables.name}`);
  const upload = async () => {
    seen.push('upload');
    if (!connected) throw refusal;
  };
  // Makes a new form and a new hook each time, so finished steps can only be known from the draft.
  // They count for the record with the same marks: 乙 does its own 花型 first, and when opened again
  // only uploads.
  const open = (name: string) =>
    submitOf({
      form: formOf(name),
      draft: 'orderFormDraft',
      marks: (values) => [values.name],
      send: async (values, step) => {
        await step('花型', create, values);
        await step('图片', upload, {});
      },
    });
  const half = 'error 花型已保存，但没有全部完成：库存不足';
  expect(await (await open('甲'))()).toEqual(['create 甲', 'upload', half]);
  // Another record stands in the draft meanwhile.
  expect(await (await open('乙'))()).toEqual(['create 乙', 'upload', half]);
  connected = true;
  expect(await (await open('乙'))()).toEqual(['upload']);
  expect(store.getState().orderFormDraft.source?.done).toBeUndefined();
});

test('a void asks first, and shows the way to the records that keep it', async () => {
  // Only a void that is sent takes a code, so the declined round uses none. The second round gets
  // 40003 and opens the window 作废失败, the third gets 20001 and ends in a plain toast.
  const codes = [40003, 20001];
  const send = (id: string) => {
    seen.push(`void ${id}`);
    return Promise.reject(new RequestError('拒绝', codes.shift()));
  };
  const { result } = await renderHook(() =>
    useVoid({ question: { title: '作废订单' }, by: {}, send, blocked: { destroyingType: 'Order' } }),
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
    await act(async () => void result.current.voids('7')());
    await answer(choice);
    if (dialogs.shown()) await answer('取消');
  }
  expect(seen).toEqual(['作废订单', '作废订单', 'void 7', '作废失败', '作废订单', 'void 7', 'error 拒绝']);
});

test('a button that sends something has to say whose change that is', async () => {
  const { result } = await renderHook(() => useSubmit({ send: async () => undefined }));
  // @ts-expect-error Everybody would be offered it.
  const unsaid: Press = () => result.current.submit();
  const said: Press = sends('createOrder', () => result.current.submit());
  expect([unsaid.change, said.change]).toEqual([undefined, 'createOrder']);
});

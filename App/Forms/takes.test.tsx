/*
 * Checks what a user is asked, told or spared when he submits something that takes from a limited
 * amount. The first table tests the wording alone, through `summed` and `questionOf`. The other
 * tests press a real `useSubmit` and compare, in order, the questions, alerts, change events and
 * requests that gather in `seen`. Amounts that change between presses play the colleague who takes
 * something in the meantime.
 */
import { act, renderHook } from '@testing-library/react-native';
import { LostAnswer, RequestError, UnknownName } from '@/Data/RequestError';
import { dialogs } from '@/Utilities/dialog';
import { events } from '@/Utilities/events';
import { questionOf, roughly, summed, type Take } from './takes';
import { type Submission, useSubmit } from './useSubmit';

/**
 * Units come in two shapes, with `name` as here or with `value` as a choice has it, and the table
 * uses both.
 */
const metre = { name: 'meter', zh_CN: '米' };
const yard = { value: 'yard', label: '码' };
const kilo = { name: 'kg', zh_CN: '公斤' };
/** A metre of it weighs 300 g. */
const cloth = {
  width: 150,
  widthUnitLabel: { name: 'cm' },
  gramWeight: 200,
  gramWeightUnitLabel: { name: 'g_m2' },
};
/**
 * Without changes it takes exactly what is left, 192 of 192, which raises no question.
 */
const plan = (take: Partial<Take>): Take => ({
  id: '1',
  name: 'SC1 未出厂数量',
  left: 192,
  by: 192,
  unit: metre,
  ...take,
});

// Undefined means that nobody is asked. With `roughly(400)` a tenth, 40, may be taken beyond the
// 192 left, so 232 passes and 233 doesn't. The 30 kg of known cloth are 100 m at 300 g each, which
// leaves 100 of 200 m. Takes with the same id are added up, 100 + 100 = 200, while id 2 stays
// apart in spite of its equal name.
test.each<[string, Partial<Take>[], string | undefined]>([
  ['all that is left', [{}], undefined],
  ['ten times as much', [{ by: '1920' }], 'SC1 未出厂数量只有 192 米，本次 1,920 米'],
  ['the hair by which a typed figure is rounded up', [{ left: 192.336, by: '192.34' }], undefined],
  ['a tenth of the whole more than is left of it', [{ more: roughly(400), by: 232 }], undefined],
  ['more than that', [{ more: roughly(400), by: 233 }], 'SC1 未出厂数量只有 192 米，本次 233 米'],
  ['as much more as was agreed on', [{ more: roughly(200, 30), by: 222 }], undefined],
  [
    'more once nothing is left',
    [{ more: roughly(200), left: 0, by: 8 }],
    'SC1 未出厂数量只有 0 米，本次 8 米',
  ],
  ['yards of metres', [{ by: [{ value: 209.97, unit: yard }] }], undefined],
  [
    'rolls of known cloth that were weighed',
    [
      {
        left: [
          { value: 200, unit: metre },
          { value: -30, unit: kilo, cloth },
        ],
        by: 192,
      },
    ],
    'SC1 未出厂数量只有 100 米，本次 192 米',
  ],
  [
    'of cloth whose weight nobody knows, who takes first',
    [{ left: [{ value: 200, unit: metre }], by: [{ value: 35, unit: kilo }] }],
    undefined,
  ],
  [
    'of such cloth, who takes after somebody',
    [
      {
        left: [
          { value: 200, unit: metre },
          { value: -20, unit: kilo },
        ],
        by: [{ value: 35, unit: kilo }],
      },
    ],
    'SC1 未出厂数量只有 200 米 - 20 公斤，本次 35 公斤',
  ],
  ['one without an end', [{ left: null, by: 5000 }], undefined],
  ['what is put there', [{ left: -5, by: -10 }], undefined],
  ['nothing of what is overdrawn', [{ left: -5, by: 0 }], undefined],
  ['more than the server gives away', [{ by: 1920, seen: 200, isFirm: true }], undefined],
  ['what the user was asked about before', [{ by: '205', isMeant: true }], undefined],
  [
    'what he was asked about before a colleague took some',
    [{ by: '205', isMeant: true, seen: 200 }],
    '您填写时，SC1 未出厂数量由 200 米 变为 192 米，本次 205 米',
  ],
  [
    'enough, of which a colleague has taken some',
    [{ by: 10, seen: 200 }],
    '您填写时，SC1 未出厂数量由 200 米 变为 192 米',
  ],
  ['one to which some has come back', [{ seen: 100 }], undefined],
  [
    'what is put there, as a colleague has done',
    [{ by: -8, seen: 184 }],
    '您填写时，SC1 未出厂数量由 184 米 变为 192 米',
  ],
  [
    'two lines of the same, and another of its name',
    [{ by: 100 }, { by: 100 }, { id: '2', by: 192 }],
    'SC1 未出厂数量只有 192 米，本次 200 米',
  ],
])('%s', (_, takes, message) => expect(questionOf(summed(takes.map(plan)))?.message).toBe(message));

/**
 * One log for all tests, since the listeners below are registered just once; it starts empty for
 * each test.
 */
let seen: string[];
beforeEach(() => {
  seen = [];
});
events.on('showDropdownAlert', ({ type, message }) => seen.push(`${type} ${message}`));
events.on('changed', () => seen.push('changed'));

/**
 * The hook is mounted once and pressed as often as a test likes, so what it remembers of an
 * earlier press still holds at the next. A `send` among the arguments replaces the one that notes
 * "sent".
 */
async function pressing(submission: Partial<Submission<void, unknown>>) {
  const send = async () => void seen.push('sent');
  const { result } = await renderHook(() => useSubmit({ send, ...submission }));
  /** Answers what is asked, and gives what was seen. */
  return async (answer?: '取消' | '仍要提交') => {
    // The promise of `submit` is deliberately not awaited: it may be waiting for the answer to a
    // question that is only given below.
    await act(async () => void result.current.submit());
    const shown = dialogs.shown();
    if (shown) {
      seen.push(shown.message);
      // Without an answer no button is found, and the window is closed as if the user had left it.
      const button = shown.buttons.find(({ text }) => text === answer);
      await act(async () => dialogs.close(shown, button));
    }
    // Emptying the log here makes each press report only what it has caused itself.
    return seen.splice(0);
  };
}

test('who takes what a colleague has taken is told once, and then asked only about too much', async () => {
  let left = 100;
  const press = await pressing({ takes: () => [plan({ left, by: 60, seen: 100 })] });
  // Changed after mounting: `takes` is a function, so it finds the new amount when pressed.
  left = 40;
  const told = '您填写时，SC1 未出厂数量由 100 米 变为 40 米，本次 60 米';
  expect(await press('取消')).toEqual([told, 'changed']);
  // The change from 100 to 40 was told at the first press, so now only the excess of 60 over 40 is
  // asked about.
  expect(await press('仍要提交')).toEqual(['SC1 未出厂数量只有 40 米，本次 60 米', 'sent']);
});

test('one window asks all there is to ask, and once more whoever was called away from it while too much was taken', async () => {
  let left = 192;
  const question = { message: '确定一键出仓吗？', confirm: '仍要提交' };
  const press = await pressing({ check: () => question, takes: () => [plan({ left })] });
  expect(await press()).toEqual(['确定一键出仓吗？']);
  // Lets a minute pass and the amount change while the first question stands open. The watcher
  // removes itself, so a second window moves neither the clock nor the amount.
  const pressAfter = async (rest: number) => {
    const clock = jest.spyOn(Date, 'now').mockReturnValue(0);
    const off = dialogs.watch(() => {
      clock.mockReturnValue(60_000);
      left = rest;
      off();
    });
    const told = await press('仍要提交');
    clock.mockRestore();
    return told;
  };
  // The second question is still open at this point, so only the first is in the log and nothing
  // has been sent.
  expect(await pressAfter(0)).toEqual(['确定一键出仓吗？']);
  const again = dialogs.shown()!;
  expect(again.message).toBe('确定一键出仓吗？\nSC1 未出厂数量只有 0 米，本次 192 米');
  await act(async () => dialogs.close(again));
  expect(seen.splice(0)).toEqual(['changed']);
  left = 500;
  // A minute passes here too, but 192 of the 400 left is not too much, so no second question
  // comes.
  expect(await pressAfter(400)).toEqual(['确定一键出仓吗？', 'sent']);
});

test('what has ended since takes nothing more, and fixed words stand', async () => {
  // A refusal leaves nothing to choose: an error appears instead of a question, and nothing is
  // sent.
  const refused = await pressing({ takes: () => [plan({ refusal: '生产计划 SC1 已作废，请返回后重试' })] });
  expect(await refused()).toEqual(['changed', 'error 生产计划 SC1 已作废，请返回后重试']);
  const press = await pressing({
    takes: () => [plan({ by: 200 })],
    // With `asks` the caller words the whole question and gets the line about the amounts to put
    // into it.
    asks: (figures) => ({ message: `是否继续？\n${figures}`, confirm: '仍要提交' }),
  });
  expect(await press('仍要提交')).toEqual(['是否继续？\nSC1 未出厂数量只有 192 米，本次 200 米', 'sent']);
});

test('a server that doesn’t know the question stops nobody, and any other failure does', async () => {
  const asking = (failure: Error) => pressing({ takes: () => Promise.reject(failure) });
  expect(await (await asking(new UnknownName("Cannot query field 'left'")))()).toEqual(['sent']);
  expect(await (await asking(new RequestError('没有查看权限')))()).toEqual(['error 没有查看权限']);
});

test('a retry finds its own part gone, and isn’t asked about it', async () => {
  let left = 100;
  // One outcome for each press: refused, left without an answer, and successful.
  const answers = [new RequestError('库存不足'), new LostAnswer('没有收到答复'), undefined];
  const press = await pressing({
    takes: () => [
      plan({ left, by: 100, step: '到货', seen: 100 }),
      plan({ id: '2', name: '余款', left: 5, by: 5 }),
    ],
    send: async (_, step) => {
      // The step succeeds before the error is thrown, so the first part is saved although the
      // submission fails. From then on 0 is left of it, and its 100 would be too much if it were
      // still counted.
      await step('到货', async () => void (left -= 100), {});
      const error = answers.shift();
      if (error) throw error;
      seen.push('sent');
    },
  });
  const half = '到货已保存，但没有全部完成：';
  expect(await press()).toEqual(['changed', `error ${half}库存不足`]);
  expect(await press()).toEqual(['changed', `error ${half}没有收到答复`]);
  // The pattern allows no line break: the user is asked about the lost answer, with no line on
  // amounts below it.
  expect(await press('仍要提交')).toEqual([
    expect.stringMatching(/^[^\n]*没有收到服务器的答复[^\n]*$/),
    'sent',
  ]);
});

test('after a lost answer the figures tell what has become of it', async () => {
  let left = 100;
  const press = await pressing({
    takes: () => [plan({ left, by: 100, seen: 100 })],
    send: async () => {
      // The amount falls before the error, as when the server has done the work and only its reply
      // got lost.
      left -= 100;
      throw new LostAnswer('没有收到答复');
    },
  });
  await press();
  // No step is named here, so the take is still compared, and the fall from 100 to 0 shows that
  // the first request went through.
  expect((await press('取消'))[0]).toMatch(
    /答复。.*\n您填写时，SC1 未出厂数量由 100 米 变为 0 米，本次 100 米$/,
  );
});

// Each take is given for before and after sending. One taking of 100 would end at 0, so -100
// betrays a second. Where the amount stops at 0, the two new documents tell it instead. A fall of
// only 50 is less than was taken and raises no suspicion.
test.each<[string, (taken: number) => Partial<Take>, string | undefined]>([
  ['a figure', (taken) => ({ left: 100 - taken * 100, by: 100 }), 'SC1 未出厂数量：100 米 → -100 米'],
  [
    'one that ends at 0',
    (taken) => ({ left: taken ? 0 : 100, by: 100, documents: taken }),
    'SC1 未出厂数量：新增 2 张单据',
  ],
  ['one that falls less', (taken) => ({ left: taken ? 50 : 100, by: 100 }), undefined],
])('two who take the same in the same moment are told: %s', async (_, take, doubled) => {
  let taken = 0;
  const press = await pressing({
    takes: () => [plan(take(taken))],
    // Goes from 0 to 2 at once: the user's own entry and that of the colleague.
    send: async () => void (taken = 2),
  });
  const message = doubled && `同事也许在同一时刻登记了同一笔，请核对：\n${doubled}`;
  // Where no message is expected, the filter leaves an empty list, so the log must be empty too.
  expect(await press()).toEqual([message].filter(Boolean));
});

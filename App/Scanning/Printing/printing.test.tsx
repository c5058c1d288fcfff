/*
 * Prints through the panels and printNewCloth against fake devices, and compares what reached them
 * with the messages the user got. The Bluetooth module records pictures and copies, a replaced
 * fetch plays the printer in the LAN, and the other requests go on to the company's server of the
 * test tools. The state of both printers, the settings and the linked device are set anew before
 * each test, so a test prepares only what it is about. Waits of one and ten seconds are shortened
 * for the whole file, and the clock is moved along with them.
 */
import { hash } from 'node:crypto';
import { screen, waitFor } from '@testing-library/react-native';
import { signOut } from '@/Data/session';
import { NativeBlePrint } from '@/Platform/NativeBlePrint';
import { storage } from '@/Platform/storage';
import { answerOnce, company, hooks, openScreen, reports, tap } from '@/Shell/testing';
import printSetting, { INITIAL_STATE, type PrintSetting } from '@/Store/printSetting';
import store from '@/Store/store';
import { events } from '@/Utilities/events';
import { linkDevice, unlinkDevice } from '../Devices/linkedDevice';
import { BatchPrintBatchClothModal } from './BatchPrintBatchClothModal';
import { PrintBatchClothModal } from './PrintBatchClothModal';
import { packageLabelStyles } from './packageLabelStyles';
import { printNewCloth } from './print';

// Sizes expected below are therefore those of Android, where a style's width and height are
// divided by 1.25 before the picture is fetched.
jest.mock('@/Platform/platform', () => ({ isAndroid: true }));

/**
 * Jest lifts the mock below above the imports and lets its factory use variables of this file only
 * if their names begin with `mock`. The map is touched only when a file is written or deleted, and
 * by then it exists.
 */
const mockFiles = new Map<string, Uint8Array>();
jest.mock('expo-file-system', () => ({
  Paths: { cache: 'file:///cache' },
  File: class {
    uri: string;
    constructor(...parts: string[]) {
      this.uri = parts.join('/');
    }
    path = () => this.uri.replace('file://', '');
    write = async (bytes: Uint8Array) => void mockFiles.set(this.path(), bytes);
    delete = () => void mockFiles.delete(this.path());
  },
}));

/** The Bluetooth printer: what came out of it, as the picture's hash and the number of copies. */
const printer = { on: true, labels: [] as [picture: string, copies: number][] };
/**
 * Hash of the picture that `greys` read last, which `write` then pairs with the copies. This holds
 * because the queue finishes one nearby label before it begins the next.
 */
let picture = '';

beforeAll(() => {
  (globalThis as any).expo.modules.Printer = {
    connect: async () => {},
    greys: async (path: string, width: number, height: number) => {
      picture = hash('sha1', mockFiles.get(path)!);
      // One byte for each dot, all alike: the tests tell pictures apart by the hash taken above,
      // not by the bytes that are sent.
      return new Uint8Array(width * height);
    },
    write: async (bytes: Uint8Array) => {
      if (!printer.on) throw new Error('Broken pipe');
      // The number of copies stands at the very end of what is sent, as in `PRINT 1,2` and a line
      // break for two. Latin-1 turns each byte into one character, so the picture's bytes before
      // it do no harm.
      const [, copies] = /PRINT 1,(\d+)\r\n$/.exec(Buffer.from(bytes).toString('latin1'))!;
      printer.labels.push([picture, Number(copies)]);
    },
  };
});

/** The printer in the LAN: a text is its reply as it stands, null keeps it silent. */
const lan = {
  answer: { success: true } as object | string | null | undefined,
  posts: [] as { at: number; told: number; body: any }[],
};
const companyFetch = globalThis.fetch;
globalThis.fetch = (async (url: string, request) => {
  if (!url.startsWith('http://192.168.8.21:25162')) return companyFetch(url, request);
  // Thrown before the post is recorded, so an unplugged printer leaves `lan.posts` empty.
  if (lan.answer === undefined) throw new TypeError('Network request failed');
  lan.posts.push({ at: Date.now(), told: reports.length, body: JSON.parse(request!.body as string) });
  // Stays open until the sender itself aborts the request, which is how a silent printer looks
  // from the phone.
  if (lan.answer === null)
    await new Promise((_, reject) => request!.signal!.addEventListener('abort', () => reject(new Error())));
  return typeof lan.answer === 'string' ? new Response(lan.answer) : Response.json(lan.answer);
}) as typeof fetch;

// A device takes its seconds, and is asked each of them how far it is. Here they pass in no time.
const { setTimeout: wait } = globalThis;
const { now } = Date;
let skipped = 0;
Date.now = () => now() + skipped;
// A wait of 1000 ms takes 20 ms and moves the clock on by the other 980, so code that compares
// times still sees a full second. Other waits keep their length, among them the 300 ms between two
// posts, which a test measures.
globalThis.setTimeout = ((go: () => void, time?: number) => {
  if (time !== 1000 && time !== 10_000) return wait(go, time);
  return wait(() => {
    skipped += time * 0.98;
    go();
  }, time / 50);
}) as typeof setTimeout;

const styleNamed = (name: string) => {
  const { id } = company.called('LabelStyle', name);
  return { value: id as string, label: name };
};
const set = (changes: Partial<PrintSetting>) => store.dispatch(printSetting.printSettingSuccess(changes));

let rolls: { id: string }[];
let device: any;

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  printer.on = true;
  printer.labels = [];
  lan.answer = { success: true };
  lan.posts = [];
  await storage.remove('labelStyleIds');
  // Starts from the whole initial state, so that settings changed by an earlier test go back. Only
  // the preset sizes are replaced, as Bluetooth printing refuses them.
  set({ ...INITIAL_STATE.payload, printSizes: [styleNamed('布匹标准标签')] });
  rolls = ['2026A10001', '2026A10002', '2026A10003'].map((code) => company.create('BatchCloth', { code }));
  device = company.create('Device', { name: '打印机', privateIp: '192.168.8.21', status: 'online' });
  await linkDevice(device);
  await NativeBlePrint.connectBle('{"mac":"66:22:3C:0A:51:7E"}');
});

/**
 * Fetches the expected picture straight from the company's server. The size is the one the phone
 * asks for, not the style's own: 600 by 400 divided by 1.25 gives 480 by 320.
 */
const imageOf = async (place: string, { value }: { value: string }, [width, height]: number[]) => {
  const address = `/api/v1/${place}/label_image?label_style_id=${value}&resize_width=${width}&resize_height=${height}`;
  return hash('sha1', Buffer.from(await (await companyFetch(address)).arrayBuffer()));
};

/** Opens a panel, presses its button, and gives what `printState` heard. */
async function print(panel: (heard: (printing: boolean) => void) => React.ReactElement, button: string) {
  // Returned while the panel may still add to it, so a test can wait for entries that come later.
  const heard: boolean[] = [];
  await openScreen('Panel', {}, { Panel: { getComponent: () => () => panel((on) => heard.push(on)) } });
  await tap(button);
  return heard;
}

/**
 * Compares the whole list, in order, so an extra message before the last expected one fails the
 * test. It passes at the first match and doesn't see what is told afterwards.
 */
const told = (...expected: string[]) => waitFor(() => expect(reports).toEqual(expected));

test.each([true, false])('a Bluetooth printer prints each roll in each size; twice: %s', async (needCopy) => {
  const [small, large] = [styleNamed('布匹标准标签'), styleNamed('布匹大标签')];
  set({ needCopy, printSizes: [small, large] });
  await print(() => <BatchPrintBatchClothModal initialValue batchCloths={rolls.slice(0, 2)} />, '蓝牙打印');
  await told('success 打印成功');
  const expected = [];
  for (const { id } of rolls.slice(0, 2)) {
    expected.push([await imageOf(`batch_cloths/${id}`, small, [480, 320]), needCopy ? 2 : 1]);
    expected.push([await imageOf(`batch_cloths/${id}`, large, [800, 640]), needCopy ? 2 : 1]);
  }
  expect(printer.labels).toEqual(expected);
  // Two rolls in two sizes must give four different pictures. Were two of them alike, the
  // comparison above couldn't notice that they had been swapped.
  expect(new Set(printer.labels.map(([image]) => image)).size).toBe(4);
  expect(mockFiles.size).toBe(0);
});

test('a printer inside the phone is told of the label as its maker wants it', async () => {
  const images: unknown[][] = [];
  const { modules } = (globalThis as any).expo;
  modules.BuiltInPrinter = { printImage: async (...image: unknown[]) => images.push(image) };
  // The module object is shared by all tests, so the working `connect` is kept here and put back
  // as soon as the failed attempt is over.
  const { connect } = modules.Printer;
  modules.Printer.connect = () => Promise.reject(new Error('read failed'));
  await NativeBlePrint.connectBle('{"mac":"66:22:3C:0A:51:7E"}').catch(() => {});
  modules.Printer.connect = connect;
  await print(() => <PrintBatchClothModal initialValue batchCloth={rolls[0]} />, '蓝牙打印');
  await told('success 打印成功');
  delete modules.BuiltInPrinter;
  // The style's full 600 by 400 is passed on, together with the scale. 59 and 39 are the inner
  // size on Android: 600 / 10 - 1 and 400 / 10 - 1. The copies go as text.
  expect(images).toEqual([[0, 0, 600, 400, expect.stringMatching(/\.jpg$/), 1.25, 59, 39, '2']]);
});

test('a new package is printed in its own style, an older one in that of the settings', async () => {
  // `set` is a style here and hides the helper of the same name within this test.
  const [own, set] = [styleNamed('布匹大标签'), styleNamed('包装标签')];
  const pack = { ...company.create('Package', { number: 7 }), labelStyles: [{ id: own.value }] } as any;
  await packageLabelStyles.write([set]);
  await print(() => <PrintBatchClothModal initialValue package={pack} newCreatePackage />, '蓝牙打印');
  await told('success 打印成功');
  await print(() => <PrintBatchClothModal initialValue package={pack} />, '蓝牙打印');
  await told('success 打印成功', 'success 打印成功');
  expect(printer.labels).toEqual([
    [await imageOf(`packages/${pack.id}`, own, [800, 640]), 2],
    [await imageOf(`packages/${pack.id}`, set, [800, 640]), 2],
  ]);
});

// Three rolls are sent, yet one message is expected: the first label that fails makes the queue
// drop the rest. A preset size in second place must stop the job before the first, usable size is
// printed.
test.each<[string, () => unknown, string]>([
  ['no size is chosen', () => set({ printSizes: [] }), '请选择不干胶标签'],
  [
    'the size is a preset one',
    () => set({ printSizes: INITIAL_STATE.payload.printSizes }),
    '蓝牙打印不支持预设不干胶，请至个人设置页面选择打印尺寸',
  ],
  [
    'the second size is a preset one',
    () => set({ printSizes: [styleNamed('布匹标准标签'), ...INITIAL_STATE.payload.printSizes] }),
    '蓝牙打印不支持预设不干胶，请至个人设置页面选择打印尺寸',
  ],
  [
    'the style is gone',
    () => set({ printSizes: [{ value: 'gone', label: '' }] }),
    '找不到该不干胶样式，请重新选择打印尺寸',
  ],
  ['a roll is gone', () => (rolls[0] = { id: 'gone' }), '没有取到不干胶图片，请稍后再试'],
  ['the printer is off', () => (printer.on = false), '打印机已断开，请到设备管理重新连接'],
])('nothing is printed when %s', async (_, prepare, message) => {
  prepare();
  await print(() => <BatchPrintBatchClothModal initialValue batchCloths={rolls} />, '蓝牙打印');
  await told(`error ${message}`);
  expect(printer.labels).toEqual([]);
  // With the printer off, the picture has already been written when the printing fails, so it must
  // be deleted on that way too.
  expect(mockFiles.size).toBe(0);
});

test('a printer in the LAN gets a post every 300 ms, though it replies nothing', async () => {
  set({ printMethod: 'local' });
  lan.answer = '';
  await print(() => <BatchPrintBatchClothModal initialValue batchCloths={rolls} />, '普通打印');
  await waitFor(() => expect(lan.posts).toHaveLength(3));
  // Nobody waits for the last one.
  expect(lan.posts[1]!.told).toBe(1);
  const labeltype = styleNamed('布匹标准标签').value;
  expect(lan.posts.map(({ body }) => body)).toEqual(
    rolls.map(({ id }) => ({
      stuuid: '999',
      uuid: id,
      need_copies: true,
      yard_mode: true,
      labeltype,
      labeltypes: labeltype,
    })),
  );
  const [first, second, third] = lan.posts.map(({ at }) => at);
  // Ten milliseconds less than the 300 of the queue, as timers and clock readings aren't exact to
  // the millisecond.
  expect(second! - first!).toBeGreaterThan(290);
  expect(third! - second!).toBeGreaterThan(290);
  expect(reports).toEqual(['success 打印请求已发送']);
});

// In the first two cases the request is announced before the printer's failure is known, hence two
// messages. In the others `reach` throws before anything is sent, so the error stands alone.
test.each<[string, () => unknown, string[]]>([
  [
    'is unplugged',
    () => (lan.answer = undefined),
    ['success 打印请求已发送', 'error 连不上打印设备，请检查是否已开机并在同一网络'],
  ],
  [
    'has run out of paper',
    () => (lan.answer = { success: false, message: '缺纸' }),
    ['success 打印请求已发送', 'error 缺纸'],
  ],
  [
    'was off when it was last seen',
    () => linkDevice({ ...device, status: 'offline' }),
    ['error 设备目前不在线'],
  ],
  [
    'has an address on the Internet',
    () => linkDevice({ ...device, privateIp: '8.8.8.8' }),
    ['error 打印设备不在局域网内，请重新连接打印设备'],
  ],
  ['is not linked', unlinkDevice, ['error 请先到设置页面连接打印设备']],
])('the user is told when the printer in the LAN %s', async (_, prepare, expected) => {
  set({ printMethod: 'local' });
  await prepare();
  await print(() => <PrintBatchClothModal initialValue batchCloth={rolls[0]} />, '普通打印');
  await told(...expected);
  // Only the printer without paper has received a post. The unplugged one fails before the fake
  // records it, and the rest are refused without a request.
  expect(lan.posts.length).toBe(lan.answer && expected.includes('error 缺纸') ? 1 : 0);
});

test('a package without label styles is refused, not reported as sent', async () => {
  set({ printMethod: 'local' });
  await print(
    () => <PrintBatchClothModal initialValue package={{ id: 'new' }} newCreatePackage />,
    '普通打印',
  );
  await told('error 请至个人设置页面选择打印尺寸');
  expect(lan.posts).toEqual([]);
});

test.each([
  ['online', 'success 打印成功'],
  ['offline', 'error 打印失败，请检查后再试'],
])('a print command to a device that is %s: %s', async (status, expected) => {
  company.update('Device', device.id, { status });
  // The roll brings a style of its own, which must win over the one ticked in the settings: the
  // command below asks for this one.
  const possiableLabelStyles = [{ id: styleNamed('布匹大标签').value }];
  const roll = { ...rolls[0]!, possiableLabelStyles };
  const heard = await print(
    (printState) => <PrintBatchClothModal initialValue batchCloth={roll} printState={printState} />,
    '普通打印',
  );
  await told(expected);
  // The false must come after a failed print as well, or the screen would go on showing that it
  // prints.
  expect(heard).toEqual([true, false]);
  const [sent] = hooks.log.filter(({ operation }) => operation === 'printBatchCloth');
  expect(sent!.variables.input).toEqual({
    id: device.id,
    labelTypes: [possiableLabelStyles[0]!.id],
    batchClothId: roll.id,
    printNumber: 2,
  });
});

test('the commands for many rolls are followed one after another, and one without a name ends at once', async () => {
  const printAll = (printState: (printing: boolean) => void) => (
    <BatchPrintBatchClothModal initialValue batchCloths={rolls} printState={printState} />
  );
  await print(printAll, '普通打印');
  await told('success 打印成功');
  const asked = hooks.log
    .filter(({ operation }) => operation === 'command')
    .map(({ variables }) => variables.id);
  const commands = company.all('Command').map(({ id }) => id);
  // Questions repeated for the same command count once: a, a, b, c, c becomes a, b, c. Had the
  // commands been asked for in turns, as in a, b, a, an id would appear twice and the lists would
  // differ.
  expect(asked.filter((id, turn) => id !== asked[turn - 1])).toEqual(commands);

  // Answers just this mutation, with an empty list of commands. There is nothing to follow then,
  // so the user hears that the request was sent, not that it was printed.
  const { fetch } = globalThis;
  globalThis.fetch = (async (url: string, request) =>
    JSON.stringify(request?.body ?? '').includes('mutation batchPrintBatchCloth')
      ? Response.json({ data: { batchPrintBatchCloth: { command: [] } } })
      : fetch(url, request)) as typeof fetch;
  const heard = await print(printAll, '普通打印');
  await told('success 打印成功', 'success 打印请求已发送');
  globalThis.fetch = fetch;
  expect(heard).toEqual([true, false]);
});

/** The latest commands, of which the device at `at` never gets the one that is named. */
const strand = async (at: number, status: 'online' | 'offline') => {
  await waitFor(() => expect(company.all('Command').length).toBeGreaterThan(at));
  const elsewhere = company.create('Device', { name: '另一台', status });
  // An offline device makes the command fail. With an online one, a sending time that never comes
  // keeps the command without any end.
  const never = status === 'online' ? { sentAt: Number.POSITIVE_INFINITY } : {};
  company.records.put({ ...company.all('Command')[at]!, deviceId: elsewhere.id, ...never });
};

test('an answer that is lost on the way doesn’t unprint the label', async () => {
  // Only the first question about the command fails. The following goes on with the next one and
  // still learns that the label was printed.
  answerOnce('command', () => Promise.reject(new TypeError('Network request failed')));
  await print(() => <PrintBatchClothModal initialValue batchCloth={rolls[0]} />, '普通打印');
  await told('short 与服务器断开连接，请检查您的网络状态', 'success 打印成功');
});

test('a command whose own answer is lost may have been carried out, and is told so', async () => {
  // Here it is the mutation that gets no answer, so there is no command to follow. printNewCloth
  // meets a LostAnswer and warns instead of reporting a failure.
  hooks.next({ lost: true }, 'printBatchCloth');
  await printNewCloth(rolls[0] as { id: string; code: string }, 'linkedDevice');
  expect(reports.at(-1)).toBe('warn 打印设备没有答复，请先看看不干胶是否已经打印');
});

test('of several labels the user hears how many are missing, and the screen which', async () => {
  const onPrinted = jest.fn();
  await print(
    () => <BatchPrintBatchClothModal initialValue batchCloths={rolls} onPrinted={onPrinted} />,
    '普通打印',
  );
  await strand(1, 'offline');
  // `reports` holds the message alone; how many labels are missing stands in the title of the
  // alert, so that is collected separately.
  const titles: string[] = [];
  const end = events.on('showDropdownAlert', ({ title }) => titles.push(title));
  await told('error 打印失败，请检查后再试');
  end();
  expect(titles).toEqual(['还有 1 张不干胶没有打印']);
  // The second of three commands failed, so the screen gets the ids of the first and the third
  // roll, in a single call.
  expect(onPrinted.mock.calls).toEqual([[[rolls[0]!.id, rolls[2]!.id]]]);
});

describe('a roll that was just made', () => {
  const cloth = () => rolls[0] as { id: string; code: string };
  const missing = '2026A10001 已创建，不干胶未打印';

  test('gets its labels in the order of the calls, while the next one is typed', async () => {
    set({ needCopy: false });
    // No call waits for the one before it, as on the screen, where the next roll is typed
    // meanwhile. The order of the labels must come from the order of the calls alone.
    for (const roll of rolls) void printNewCloth(roll as ReturnType<typeof cloth>, 'nearby');
    await told(...rolls.map(() => 'success 创建成功'));
    await waitFor(() => expect(printer.labels).toHaveLength(3));
    const style = styleNamed('布匹标准标签');
    const images = rolls.map(({ id }) => imageOf(`batch_cloths/${id}`, style, [480, 320]));
    expect(printer.labels).toEqual((await Promise.all(images)).map((image) => [image, 1]));
  });

  test('is printed by the linked device also without a ticked size', async () => {
    set({ printSizes: [] });
    await printNewCloth(cloth(), 'linkedDevice');
    const [sent] = hooks.log.filter(({ operation }) => operation === 'printBatchCloth');
    // With nothing ticked the label type falls back to `8x5r`, in the command as well as in the
    // post to the LAN below. The Bluetooth printer has no such fallback and refuses.
    const input = { id: device.id, labelTypes: ['8x5r'], batchClothId: cloth().id, printNumber: 2 };
    expect(sent!.variables.input).toEqual(input);
    set({ printMethod: 'local' });
    await printNewCloth(cloth(), 'linkedDevice');
    expect(lan.posts.map(({ body }) => body)).toEqual([
      {
        stuuid: '999',
        uuid: cloth().id,
        need_copies: true,
        yard_mode: true,
        labeltype: '8x5r',
        labeltypes: '8x5r',
      },
    ]);
    await told('success 创建成功，打印请求已发送', 'success 创建成功，打印请求已发送');
  });

  test('is not reported as unprinted when the printer in the LAN only stays silent', async () => {
    set({ printMethod: 'local' });
    lan.answer = null;
    jest.useFakeTimers();
    const done = printNewCloth(cloth(), 'linkedDevice');
    // Long enough for the request to be given up. That ends as "unsure", so the second message is
    // a warning and not a failure.
    await jest.advanceTimersByTimeAsync(11_000);
    await done;
    jest.useRealTimers();
    expect(reports[1]).toBe('warn 打印设备没有答复，请先看看不干胶是否已经打印');
  });

  test('is told to have no label though the command before it hangs for good', async () => {
    jest.useFakeTimers();
    void printNewCloth(cloth(), 'linkedDevice');
    await strand(0, 'online');
    void printNewCloth(rolls[1] as ReturnType<typeof cloth>, 'linkedDevice');
    await strand(1, 'offline');
    // The second command is asked for only when the first has ended or its 10 seconds of
    // `patience` are over. The first never ends here, so the limit has to lie above that.
    await waitFor(() => expect(reports.at(-1)).toBe('error 打印失败，请检查打印设备'), { timeout: 15_000 });
    jest.useRealTimers();
    // Nobody follows the other one any longer.
    await signOut();
  });

  // The roll exists whatever the printer does, so "创建成功" comes first once the way to a printer is
  // found. Without a linked device `reach` throws earlier, and the failure is the only message.
  test.each<[string, () => unknown, 'nearby' | 'linkedDevice', string[]]>([
    [
      'the Bluetooth printer is off',
      () => (printer.on = false),
      'nearby',
      ['创建成功', '打印机已断开，请到设备管理重新连接'],
    ],
    [
      'the printer in the LAN is unplugged',
      () => (set({ printMethod: 'local' }), (lan.answer = undefined)),
      'linkedDevice',
      ['创建成功，打印请求已发送', '连不上打印设备，请检查是否已开机并在同一网络'],
    ],
    ['no device is linked', unlinkDevice, 'linkedDevice', ['打印失败，请先到设置页面连接打印设备']],
    [
      'the server refuses',
      () => hooks.next({ message: '设备忙' }, 'printBatchCloth'),
      'linkedDevice',
      ['创建成功，打印请求已发送', '设备忙'],
    ],
  ])('is named when it has no label since %s', async (_, prepare, on, expected) => {
    const titles: string[] = [];
    const end = events.on('showDropdownAlert', ({ title }) => titles.push(title));
    await prepare();
    await printNewCloth(cloth(), on);
    end();
    // A report is the kind and the message with a space between them; the kind is left out here.
    expect(reports.map((report) => report.split(' ')[1])).toEqual(expected);
    // The message says what went wrong, the title which roll has no label, so the user can find it
    // after going on to others.
    expect(titles.at(-1)).toBe(missing);
  });
});

test('a chosen style that the company has deleted can be unticked', async () => {
  const [gone, left] = [styleNamed('布匹大标签'), styleNamed('布匹标准标签')];
  set({ printSizes: [gone, left] });
  // The style stays in the settings although the company no longer has it. The screen must still
  // list it, marked as deleted, or it could never be unticked.
  company.void('LabelStyle', gone.value);
  await openScreen('PrintSizeSetting');
  await tap('布匹大标签（已删除）');
  await waitFor(() => expect(store.getState().printSetting.payload.printSizes).toEqual([left]));

  // A product's label begins with a preset size, which the company's styles never had.
  await openScreen('ProductPrintSettingSubmit', { id: company.create('Product', { name: 'JC01' }).id });
  await screen.findByText(/^产品标签/);
  expect(screen.queryByText(/已删除/)).toBeNull();
});

test('nobody is told of a command after the sign-out', async () => {
  // Signs out after the question was asked and before its answer arrives, the moment at which a
  // result could still reach the next user.
  answerOnce('command', async (send) => {
    await signOut();
    return send();
  });
  const heard = await print(
    (printState) => <BatchPrintBatchClothModal initialValue batchCloths={rolls} printState={printState} />,
    '普通打印',
  );
  await waitFor(() => expect(heard).toEqual([true, false]));
  // Three commands were given, but the sign-out ends the following before the second is asked for.
  // `printState` hears the end all the same, while no message is shown.
  await waitFor(() => expect(hooks.count('command')).toBe(1));
  expect(reports).toEqual([]);
});

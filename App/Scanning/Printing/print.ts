import { LostAnswer } from '@/Data/RequestError';
import store from '@/Store/store';
import { getErrorMessage } from '@/Utilities/errors';
import { noop } from '@/Utilities/noop';
import { Toast } from '@/Utilities/Toast';
import { wait } from '@/Utilities/wait';
import { readLinkedDevice } from '../Devices/linkedDevice';
import { followCommand } from '../followCommand';
import { type Command, type Labels, newClothLabels } from './labels';
import { lanPrinter, nearbyPrinter } from './printers';
import { queue, type Target } from './queue';

/** Of each label, in their order, whether it was printed, or taken by the device; empty when none went out. */
export type Printed = readonly boolean[];

const isWhole = (printed: Printed) => printed.length > 0 && printed.every(Boolean);

const stillMissing = (count: number, labels: number) => (labels > 1 ? `还有 ${count} 张不干胶没有打印` : '');

const unsure = '打印设备没有答复，请先看看不干胶是否已经打印';

/** Tells the user why nothing was printed, or that it may have been: printed again on a guess, a label is there twice. */
function tellFailure(error: unknown, missing?: string) {
  if (error instanceof LostAnswer) Toast.warn(unsure);
  else Toast.fail(getErrorMessage(error), missing);
}

/**
 * Tells the user what went wrong, and how many labels are still missing, or whose label, where he has gone on to other
 * records.
 */
async function printAll<Label>(
  target: Target<Label>,
  labels: readonly Label[],
  missing?: string,
): Promise<Printed> {
  const { printed, failed, dropped, unsure: silent, error } = await queue.print(target, labels);
  if (failed) Toast.fail(getErrorMessage(error), missing ?? stillMissing(failed + dropped, labels.length));
  else if (silent) Toast.warn(unsure);
  return printed;
}

/** So long a command that hangs holds up the questions after the later ones. */
const patience = 10_000;

let ahead: Promise<unknown> = Promise.resolve();

/**
 * Follows the commands for some labels, nothing when the user has signed out meanwhile. Devices print in the order of the
 * commands, so of many only the oldest is asked for: a question a second for each of a hundred rolls is more than the server
 * takes.
 */
async function arePrinted(commands: readonly Command[]): Promise<Printed | undefined> {
  const ends = await Promise.all(
    commands.map(({ id }, at) => {
      const after = ahead;
      const end = followCommand(id, { after, ...(at > 0 && { first: 0 }) });
      ahead = after.then(() => Promise.race([end.catch(noop), wait(patience)]));
      return end;
    }),
  );
  return ends.includes('ended') ? undefined : ends.map((end) => end === 'success');
}

async function follow(commands: readonly Command[]): Promise<Printed> {
  const printed = await arePrinted(commands);
  if (!printed) return [];
  if (isWhole(printed)) Toast.success('打印成功');
  else {
    const missing = printed.filter((isPrinted) => !isPrinted).length;
    Toast.fail('打印失败，请检查后再试', stillMissing(missing, printed.length));
  }
  return printed;
}

const noDevice = '请先到设置页面连接打印设备';

type Way = { device: string } | { printer: Target<object>; posts: object[] };

/** The linked device, by commands of the server or straight through the LAN, as the user has chosen. */
async function reach({ bodies, evenOffline }: Awaited<ReturnType<Labels['onLinkedDevice']>>): Promise<Way> {
  const linked = await readLinkedDevice();
  const { printMethod } = store.getState().printSetting.payload;
  if (printMethod === 'mqtt' && linked.printDeviceAddress) return { device: linked.printDeviceAddress };
  if (printMethod !== 'local' || !linked.printDevicePrivateIp) throw new Error(noDevice);
  if (!bodies) throw new Error('这种不干胶不能在局域网内打印，请打开“外部打印”');
  if (linked.printDeviceStatus === 'offline' && !evenOffline) throw new Error('设备目前不在线');
  return { printer: lanPrinter(linked.printDevicePrivateIp), posts: await bodies() };
}

/**
 * Prints on the company's device that is linked on this phone. `printState` hears when a command of the server begins
 * and when it has ended.
 */
export async function printOnLinkedDevice(
  labels: Labels,
  printState: (printing: boolean) => void = noop,
): Promise<Printed> {
  try {
    const job = await labels.onLinkedDevice();
    const way = await reach(job);
    if ('printer' in way) {
      const printed = printAll(way.printer, way.posts);
      Toast.success('打印请求已发送');
      return await printed;
    }
    printState(true);
    try {
      const commands = await job.command(way.device);
      if (commands) return await follow(commands);
      Toast.success('打印请求已发送');
      return [true];
    } finally {
      printState(false);
    }
  } catch (error) {
    tellFailure(error);
    return [];
  }
}

/** Prints on the connected Bluetooth printer, or on the one that is built into the phone. */
export async function printNearby(labels: Labels): Promise<Printed> {
  try {
    const printed = await printAll(nearbyPrinter, await labels.nearby());
    if (isWhole(printed)) Toast.success('打印成功');
    return printed;
  } catch (error) {
    tellFailure(error);
    return [];
  }
}

/**
 * Prints the label of a roll that was just made, and tells the user of both: "创建成功", or why there is no label. Call
 * it right after the answer and don't wait for it: labels queue up, in the order of the calls, while the next roll is
 * typed, and go on when the screen is left. Resolves with whether the label was printed.
 * `copies` takes the place of the number that is set on this phone.
 *
 *   const { batchCloth } = (await createBatchCloth({ variables })).createBatchCloth;
 *   setCurrentCloths((cloths) => [...cloths, batchCloth]);
 *   void printNewCloth(batchCloth, byBluetooth ? 'nearby' : 'linkedDevice');
 */
export async function printNewCloth(
  cloth: { id: string; code: string },
  on: 'nearby' | 'linkedDevice',
  missing = `${cloth.code} 已创建，不干胶未打印`,
  copies?: number,
) {
  const labels = newClothLabels(cloth, copies);
  try {
    if (on === 'nearby') {
      const own = await labels.nearby();
      Toast.success('创建成功');
      return isWhole(await printAll(nearbyPrinter, own, missing));
    }
    const job = await labels.onLinkedDevice();
    const way = await reach(job);
    Toast.success('创建成功，打印请求已发送');
    if ('printer' in way) return isWhole(await printAll(way.printer, way.posts, missing));
    const commands = await job.command(way.device);
    if (!commands) return true;
    const printed = await arePrinted(commands);
    if (printed && !isWhole(printed)) Toast.fail('打印失败，请检查打印设备', missing);
    return !!printed && isWhole(printed);
  } catch (error) {
    if (getErrorMessage(error) === noDevice) Toast.fail(`打印失败，${noDevice}`, missing);
    else tellFailure(error, missing);
    return false;
  }
}

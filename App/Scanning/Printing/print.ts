import store from '@/Store/store';
import { getErrorMessage } from '@/Utilities/errors';
import { noop } from '@/Utilities/noop';
import { Toast } from '@/Utilities/Toast';
import { readLinkedDevice } from '../Devices/linkedDevice';
import { followCommand } from '../followCommand';
import type { Command, Labels } from './labels';
import { lanPrinter, nearbyPrinter } from './printers';
import { queue, type Target } from './queue';

/** Tells the user what went wrong, and how many labels are still missing. */
async function printAll<Label>(target: Target<Label>, labels: readonly Label[]) {
  const { failed, dropped, error } = await queue.print(target, labels);
  if (!failed) return dropped === 0;
  Toast.fail(getErrorMessage(error), labels.length > 1 ? `还有 ${failed + dropped} 张不干胶没有打印` : '');
  return false;
}

/** Asks for one command after the other: a question a second for each of a hundred rolls is more than the server takes. */
async function follow(commands: readonly Command[]) {
  const ends: string[] = [];
  for (const { id } of commands) {
    const end = await followCommand(id, ends.length > 0 ? { first: 0 } : {});
    if (end === 'ended') return;
    ends.push(end);
  }
  const printed = ends.length > 0 && ends.every((end) => end === 'success');
  if (printed) Toast.success('打印成功');
  else Toast.fail('打印失败，请检查后再试');
}

/**
 * Prints on the company's device that is linked on this phone: by a command of the server, or straight through the LAN
 * where the user has chosen that. `printState` hears when a command begins and when it has ended.
 */
export async function printOnLinkedDevice(labels: Labels, printState: (printing: boolean) => void = noop) {
  try {
    const { command, bodies, evenOffline } = await labels.onLinkedDevice();
    const linked = await readLinkedDevice();
    const { printMethod } = store.getState().printSetting.payload;
    if (printMethod === 'mqtt' && linked.printDeviceAddress) {
      printState(true);
      try {
        const commands = await command(linked.printDeviceAddress);
        if (commands) await follow(commands);
        else Toast.success('打印请求已发送');
      } finally {
        printState(false);
      }
    } else if (printMethod === 'local' && linked.printDevicePrivateIp) {
      if (!bodies) throw new Error('这种不干胶不能在局域网内打印，请打开“外部打印”');
      if (linked.printDeviceStatus === 'offline' && !evenOffline) throw new Error('设备目前不在线');
      const posts = await bodies();
      void printAll(lanPrinter(linked.printDevicePrivateIp), posts);
      Toast.success('打印请求已发送');
    } else {
      throw new Error('请先到设置页面连接打印设备');
    }
  } catch (error) {
    Toast.fail(getErrorMessage(error));
  }
}

/** Prints on the connected Bluetooth printer, or on the one that is built into the phone. */
export async function printNearby(labels: Labels) {
  try {
    if (await printAll(nearbyPrinter, await labels.nearby())) Toast.success('打印成功');
  } catch (error) {
    Toast.fail(getErrorMessage(error));
  }
}

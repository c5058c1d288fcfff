import { useEffect, useState } from 'react';
import { storage } from '@/Platform/storage';
import { events } from '@/Utilities/events';

const KEY = 'printLocalSetting';

/** The company's device on which this phone prints. What is missing counts as an empty text. */
type LinkedDevice = {
  /** Which device print commands are for. */
  printDeviceAddress?: string;
  printDeviceId?: string;
  /** Where it is reached in the company's own network. */
  printDevicePrivateIp?: string;
  printDeviceName?: string;
  /** As it was last seen. */
  printDeviceStatus?: string;
};

type Device = { id: string; name?: string; privateIp?: string | null; status?: string | null };

export const readLinkedDevice = async (): Promise<LinkedDevice> =>
  JSON.parse((await storage.get(KEY)) || '{}');

let lastChange: Promise<unknown> = Promise.resolve();

/** One change after the other: a device that is linked meanwhile mustn't be overwritten by what was read before. */
function change(next: (linked: LinkedDevice) => LinkedDevice | undefined): Promise<boolean> {
  const done = lastChange.then(async () => {
    const linked = next(await readLinkedDevice());
    if (linked) await storage.set(KEY, JSON.stringify(linked));
    return !!linked;
  });
  lastChange = done.catch(() => undefined);
  return done;
}

export async function linkDevice({ id, name, privateIp, status }: Device) {
  const printDeviceName = name || '梭澜';
  await change(() => ({
    printDeviceAddress: id,
    printDeviceId: id,
    printDevicePrivateIp: privateIp ?? '',
    printDeviceName,
    printDeviceStatus: status ?? 'offline',
  }));
  events.emit('printDeviceNameChanged', printDeviceName);
}

export async function unlinkDevice() {
  await change(() => ({}));
  events.emit('printDeviceNameChanged', '');
}

/** Takes over where the linked device is now and whether it is on. Tells whether something of it was new. */
export const updateLinkedDevice = (devices: readonly Device[]) =>
  change((linked) => {
    const device = devices.find(({ id }) => id === linked.printDeviceId);
    if (!device) return undefined;
    const printDevicePrivateIp = device.privateIp ?? '';
    const printDeviceStatus = device.status ?? '';
    const isKnown =
      printDevicePrivateIp === linked.printDevicePrivateIp && printDeviceStatus === linked.printDeviceStatus;
    return isKnown
      ? undefined
      : { ...linked, printDeviceAddress: device.id, printDevicePrivateIp, printDeviceStatus };
  });

/** The linked device, also after another one was chosen. */
export function useLinkedDevice() {
  const [linked, setLinked] = useState<LinkedDevice>({});
  useEffect(() => {
    const read = () => void readLinkedDevice().then(setLinked, console.warn);
    read();
    return events.on('printDeviceNameChanged', read);
  }, []);
  return linked;
}

import { requireOptionalNativeModule } from 'expo';
import { PermissionsAndroid, Platform } from 'react-native';
import { PermissionRefused } from './PermissionRefused';
import { DOTS, tspl } from './tspl';

export type PairedPrinter = { name: string; mac: string };

/** Lengths are in tenths of a millimetre. */
export type ImageToPrint = [
  offsetX: number,
  offsetY: number,
  width: number,
  height: number,
  path: string,
  /** This and the next two are only for built-in printers, as their makers want them. */
  scale: number,
  innerWidth: number,
  innerHeight: number,
  copies: string,
];

type PairedListener = (event: { devices: PairedPrinter[] }) => void;

/** The app's own native part, `modules/printer`. Only Android lets apps talk to any paired printer. */
type Printer = {
  printers: () => Promise<PairedPrinter[]>;
  connect: (mac: string) => Promise<void>;
  write: (bytes: Uint8Array) => Promise<void>;
  greys: (path: string, width: number, height: number) => Promise<Uint8Array>;
  addListener: (name: 'getPairedDevices', listener: PairedListener) => { remove: () => void };
};

const bluetooth = () => requireOptionalNativeModule<Printer>('Printer');

/** Scanner terminals with a printer inside come with their maker's module of this name. */
const builtIn = () =>
  requireOptionalNativeModule<{ printImage: (...image: ImageToPrint) => Promise<void> }>('BuiltInPrinter');

const FIRST_TO_ASK_FOR_BLUETOOTH = 31;

async function askForBluetooth() {
  if (Platform.OS !== 'android' || Platform.Version < FIRST_TO_ASK_FOR_BLUETOOTH) return;
  const answer = await PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.BLUETOOTH_CONNECT);
  if (answer !== 'granted') throw new PermissionRefused('未获得蓝牙权限');
}

let connected = false;

/** Prints pictures on a paired Bluetooth printer or on the one that is built into the phone. */
export const NativeBlePrint = {
  /** The JSON text of a list of `PairedPrinter`. */
  async getPairedDevices(): Promise<string> {
    await askForBluetooth();
    return JSON.stringify((await bluetooth()?.printers()) ?? []);
  },

  /** Takes the JSON text of a `PairedPrinter`. The connection stays until another one is made. */
  async connectBle(printer: string) {
    connected = false;
    await bluetooth()!.connect((JSON.parse(printer) as PairedPrinter).mac);
    connected = true;
  },

  /** Resolves once the printer has the whole picture. */
  async printImage(...image: ImageToPrint) {
    if (!connected) {
      const terminal = builtIn();
      if (terminal) return terminal.printImage(...image);
      throw new Error(
        bluetooth()
          ? '没有连接打印机，请先到设备管理连接蓝牙打印机'
          : '这台手机不支持蓝牙打印，请使用普通打印',
      );
    }
    const [offsetX, offsetY, width, height, path, , , , copies] = image;
    const dots = (length: number) => Math.round((length / 10) * DOTS);
    const across = dots(width);
    const greys = await bluetooth()!.greys(path, across, dots(height));
    const [x, y] = [dots(offsetX), dots(offsetY)];
    try {
      await bluetooth()!.write(tspl({ width: width / 10, height: height / 10, x, y, greys, across, copies }));
    } catch (error) {
      console.warn(error);
      connected = false;
      throw new Error('打印机已断开，请到设备管理重新连接');
    }
  },

  /** Hears the new list whenever a printer is paired or Bluetooth is switched. Gives the function that ends that. */
  onPairedDevices(listener: PairedListener) {
    const subscription = bluetooth()?.addListener('getPairedDevices', listener);
    return () => subscription?.remove();
  },
};

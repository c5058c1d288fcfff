/*
 * Stands in for Bluetooth printing in a browser, with a fixed list of printers and timers in place
 * of a device. Connecting sets the shared flag that printing checks, so it must come first.
 */
import type { ImageToPrint, PairedPrinter } from './NativeBlePrint';

const printers: PairedPrinter[] = [
  { name: '样布间 QR-380A', mac: '66:22:3C:0A:51:7E' },
  { name: '', mac: '66:22:3C:0A:48:19' },
  { name: '二号仓 DL-310', mac: 'DC:0D:30:5B:90:C2' },
];
/**
 * Connecting to this one fails after the wait, and any earlier connection is gone by then.
 */
const switchedOff = printers[2]!.mac;

const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

let connected = false;

/** A browser has no way to label printers. These behave like real ones, but for the paper. */
export const NativeBlePrint = {
  async getPairedDevices() {
    await wait(600);
    return JSON.stringify(printers);
  },

  async connectBle(printer: string) {
    connected = false;
    await wait(1200);
    if (JSON.parse(printer).mac === switchedOff)
      throw new Error('read failed, socket might closed or timeout');
    connected = true;
  },

  async printImage(...[, , , , path, , , , copies]: ImageToPrint) {
    if (!connected) throw new Error('没有连接打印机，请先到设备管理连接蓝牙打印机');
    // A picture that can't be fetched or decoded rejects here.
    await createImageBitmap(await (await fetch(path)).blob());
    await wait(700 * Number(copies));
  },

  onPairedDevices: () => () => {},
};

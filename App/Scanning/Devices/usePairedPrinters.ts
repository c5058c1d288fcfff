/*
 * Reads the paired printers once on mount and again on each scan, and also takes over lists that
 * the native side sends by itself. Connecting runs separately and reports its progress through
 * chosen.
 */
import { useEffect, useRef, useState } from 'react';
import { NativeBlePrint, type PairedPrinter } from '@/Platform/NativeBlePrint';
import { Toast } from '@/Utilities/Toast';

/** The Bluetooth printers that the phone is paired with, and which of them this screen has connected. */
export function usePairedPrinters() {
  const [printers, setPrinters] = useState<readonly PairedPrinter[]>([]);
  // True from the start because the effect reads at once; until that ends, scan does nothing.
  const [scanning, setScanning] = useState(true);
  const [chosen, setChosen] = useState<{ mac: string; connected: boolean }>();
  // A ref changes at once, so a second tap is turned away even before the next render.
  const busy = useRef(false);

  // An empty answer counts as no printers. If the call or the parsing fails, the previous list
  // stays, and scanning ends either way.
  const read = () =>
    NativeBlePrint.getPairedDevices()
      .then((text) => setPrinters(JSON.parse(text || '[]')))
      .catch(console.warn)
      .finally(() => setScanning(false));

  useEffect(() => {
    const end = NativeBlePrint.onPairedDevices(({ devices }) => setPrinters(devices));
    void read();
    return end;
  }, []);

  const scan = () => {
    if (scanning) return;
    setScanning(true);
    void read();
  };

  const connect = async (printer: PairedPrinter) => {
    if (busy.current) return;
    busy.current = true;
    setChosen({ mac: printer.mac, connected: false });
    try {
      await NativeBlePrint.connectBle(JSON.stringify(printer));
      setChosen({ mac: printer.mac, connected: true });
    } catch (error) {
      console.warn(error);
      // Also forgets a printer that was connected before this attempt.
      setChosen(undefined);
      Toast.short('连不上打印机，请检查是否已开机');
    } finally {
      busy.current = false;
    }
  };

  return { printers, scanning, chosen, scan, connect };
}

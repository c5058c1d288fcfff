import { useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { IconButton } from '@/Components/IconButton';
import { ToggleRow } from '@/Components/Inputs/ToggleRow';
import { Modal } from '@/Components/Modal';
import { DimmedScreen } from '@/Components/Sheets/DimmedScreen';
import { useVisible } from '@/Components/Sheets/useVisible';
import printSetting, { type PrintSetting } from '@/Store/printSetting';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { Colors, Fonts, Texts } from '@/Theme/Themes';
import type { Labels } from './labels';
import { type Printed, printNearby, printOnLinkedDevice } from './print';

export type PrintPanelProps = {
  /** A screen that says this also closes the panel, at the latest in `onSubmit`. */
  visible?: boolean;
  /** Whether the panel starts open, where `visible` isn't said. */
  initialValue?: boolean;
  /** "普通打印" was pressed, and `visible` is said. */
  onSubmit?: () => void;
  /** The panel has closed. Printing goes on. */
  onClose?: () => void;
  /** Hears when a print command begins and when it has ended, which may be long after the panel has closed. */
  printState?: (printing: boolean) => void;
  /** Hears what came of the labels, unless none went out. */
  onPrinted?: (printed: Printed) => void;
};

type Props = PrintPanelProps & { labels: Labels };

/** Asks how labels are to be printed, and has them printed. */
export function PrintPanel({
  labels,
  visible,
  initialValue = false,
  onSubmit,
  onClose,
  printState,
  onPrinted,
}: Props) {
  const { open, close } = useVisible(visible ?? initialValue);
  const { needCopy, printMethod } = useAppSelector((state) => state.printSetting.payload);
  const dispatch = useAppDispatch();
  const update = (changes: Partial<PrintSetting>) => dispatch(printSetting.printSettingSuccess(changes));

  const wasOpen = useRef(open);
  useEffect(() => {
    if (wasOpen.current && !open) onClose?.();
    wasOpen.current = open;
  }, [open]);

  const print = async (printing: Promise<Printed>) => {
    const printed = await printing;
    if (printed.length > 0) onPrinted?.(printed);
  };

  // While the panel fades away its buttons are still there, and a second touch would print everything again.
  const printNormally = () => {
    if (!open) return;
    if (visible === undefined) close();
    else onSubmit?.();
    void print(printOnLinkedDevice(labels, printState));
  };

  const printByBluetooth = () => {
    if (!open) return;
    close();
    void print(printNearby(labels));
  };

  return (
    <Modal visible={open} onClose={close}>
      <DimmedScreen close={close}>
        <View style={styles.card}>
          <Text accessibilityRole="header" style={styles.title}>
            补打不干胶
          </Text>
          <ToggleRow
            title="双份不干胶"
            titleSize={Fonts.size.regular}
            labelColor={Colors.content}
            checked={needCopy}
            onChange={(on) => update({ needCopy: on })}
          />
          <ToggleRow
            title="外部打印"
            titleSize={Fonts.size.regular}
            labelColor={Colors.content}
            checked={printMethod === 'mqtt'}
            onChange={(on) => update({ printMethod: on ? 'mqtt' : 'local' })}
          />
          <View style={styles.buttons}>
            <Button title="蓝牙打印" icon="bluetooth" onPress={printByBluetooth} style={styles.button} />
            <Button title="普通打印" icon="printer" onPress={printNormally} style={styles.button} />
          </View>
        </View>
        <IconButton name="close" size={22} color={Colors.snow} onPress={close} style={styles.close} />
      </DimmedScreen>
    </Modal>
  );
}

const styles = StyleSheet.create({
  card: { width: 320, maxWidth: '90%', borderRadius: 10, overflow: 'hidden', backgroundColor: Colors.snow },
  title: { ...Texts.heading, paddingVertical: 16, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 12, padding: 15 },
  button: { flex: 1 },
  close: {
    width: 44,
    height: 44,
    marginTop: 24,
    borderRadius: 22,
    borderWidth: 1.5,
    borderColor: Colors.snow,
  },
});

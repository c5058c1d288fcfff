/*
 * Puts one or more wheels into a bottom sheet and keeps what they are turned to until the right
 * button hands it to `onOk`. `wheelColumns` works out from the turned values what each wheel
 * offers and where it stands, and each turn feeds back into that state. Opening starts again from
 * `value`.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { sameValue } from '@/Utilities/sameValue';
import { BottomSheetModal, type Sheet } from './BottomSheetModal';
import { Wheel } from './Wheel';
import { type Wheels, wheelColumns } from './wheelColumns';

type Props = {
  ref?: Ref<Pick<Sheet, 'show'>>;
  wheels: Wheels;
  /** Where the wheels stand when the sheet opens. */
  value: readonly any[];
  title?: string;
  contentHeight?: number;
  onOk: (value: any[]) => void;
  onCancel?: () => void;
};

/** Wheels in a sheet. What was turned to counts once it is confirmed. */
export function WheelSheet({ ref, wheels, value, title, contentHeight, onOk, onCancel }: Props) {
  const sheet = useRef<Sheet>(null);
  const [{ known, turned }, setState] = useState({ known: value, turned: value });
  const follow = () => setState({ known: value, turned: value });
  // A new `value` while the sheet is open replaces what was turned to.
  if (!sameValue(known, value)) follow();

  useImperativeHandle(ref, () => ({
    show() {
      // Drops turns that were left unconfirmed the last time.
      follow();
      sheet.current?.show();
    },
  }));

  const columns = wheelColumns(wheels, turned, true);
  // Values that fit no option give way to the first one: with 浙江省 and 绍兴市 standing, a turn to 江苏省
  // puts the second wheel on 南京市. `onOk` gets these values, as they are what is seen.
  const standing = columns.map(({ chosen }) => chosen?.value);
  const turn = (wheel: number) => (to: unknown) =>
    setState({ known, turned: standing.map((other, at) => (at === wheel ? to : other)) });
  return (
    <BottomSheetModal
      ref={sheet}
      title={title}
      autoHeight
      onPressLeft={onCancel}
      onPressRight={() => onOk(standing)}
    >
      <View style={styles.columns}>
        {columns.map(({ options }, at) => (
          <View key={at} style={styles.column}>
            <Wheel
              label={columns.length > 1 ? `${title ?? ''} ${at + 1}` : title}
              height={contentHeight}
              options={options}
              value={standing[at]}
              onChange={turn(at)}
            />
          </View>
        ))}
      </View>
    </BottomSheetModal>
  );
}

const styles = StyleSheet.create({ columns: { flexDirection: 'row' }, column: { flex: 1 } });

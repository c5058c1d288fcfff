/*
 * Lets the user turn to a start and an end in a full-screen modal and reports both together on
 * confirming. The wheels change a working copy, while the row goes on showing the screen's
 * `value`. A new range from the screen replaces that copy during render, before the wheels are
 * drawn from it.
 */
import { type ReactElement, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { formatDate, formatTime, type Time, toDate } from '@/Utilities/dates';
import { sameValue } from '@/Utilities/sameValue';
import { Toast } from '@/Utilities/Toast';
import { FieldRow } from '../Inputs/FieldRow';
import { withPress } from '../Inputs/withPress';
import { FullScreenModal } from '../Sheets/FullScreenModal';
import { ModalHeader } from '../Sheets/ModalHeader';
import { TextButton } from '../TextButton';
import { showDate } from './DatePicker';
import { DateWheel } from './DateWheel';

/** A restored draft gives texts for dates. */
type Range = readonly Time[];

type Props = {
  title?: string;
  placeholder?: string;
  required?: boolean;
  value?: Range | null;
  initialValue?: Range;
  /** Where the wheels stand while nothing is chosen. */
  initialStartValue?: Time;
  initialEndValue?: Time;
  mode?: 'date' | 'datetime';
  /** Stands in for the row. */
  inner?: ReactElement<any>;
  onChange?: (range: [Date, Date]) => void;
};

/** A start and an end, each turned to on a wheel of its own. */
export function DateRangeField(props: Props) {
  const { title = '', value, initialValue, mode = 'date', inner, onChange } = props;
  const [open, setOpen] = useState(false);
  // Asks whether the prop is there, not whether it holds something: `value={undefined}` still
  // counts as given, and `initialValue` is then ignored.
  const given = 'value' in props ? value : initialValue;
  // `known` is the range last taken from the screen, `range` the one being turned to. Comparing
  // `value` with `range` instead would undo each turn at the next render.
  const [{ known, range }, setRange] = useState({ known: given, range: given ?? [] });
  // Another range from the screen takes the place of what was turned to; the same one made anew doesn't.
  if (value && !sameValue(known, value)) setRange({ known: value, range: value });

  const show = () => setOpen(true);
  // Only closes: what was turned to stays in the state and is there on the next opening.
  const hide = () => setOpen(false);
  // Builds a new pair each time, so the array the screen passed in is never changed. From an empty
  // range, turning the start gives `[date, undefined]`.
  const turn = (side: number) => (date: Date) =>
    setRange(({ known, range: [start, end] }) => ({
      known,
      range: side === 0 ? [date, end] : [start, date],
    }));

  // A side that nobody chose or turned is refused with a toast, and the modal stays open.
  // Otherwise `onChange` gets the two dates in the order of the wheels.
  const confirm = () => {
    const [start, end] = range.map(toDate);
    if (!start || !end) return Toast.short('请选择起始日期和结束日期');
    onChange?.([start, end]);
    hide();
  };

  // These only place the wheels. A wheel that merely stands on such a date hasn't chosen it, so
  // confirming still asks for both.
  const starts = [props.initialStartValue, props.initialEndValue];
  return (
    <>
      {inner ? (
        withPress(inner, show)
      ) : (
        <FieldRow
          vertical
          label={title}
          required={props.required}
          value={value?.map((date) => showDate(date, mode)).join(' ~ ')}
          placeholder={props.placeholder}
          onPress={show}
        />
      )}
      <FullScreenModal visible={open} onLeave={hide}>
        <ModalHeader
          title={title}
          onLeave={hide}
          left={<TextButton title="取消" onPress={hide} />}
          right={<TextButton title="确定" onPress={confirm} />}
        />
        {['起始日期', '结束日期'].map((name, side) => (
          <View key={name}>
            <Text style={styles.section}>{`${name}     ${formatDate(range[side])}`}</Text>
            <DateWheel
              // A wheel stands anew where the screen has given another range.
              key={formatTime(known?.[side])}
              label={name}
              mode={mode}
              height={194}
              start={toDate(range[side]) ?? toDate(starts[side]) ?? new Date()}
              onChange={turn(side)}
            />
          </View>
        ))}
      </FullScreenModal>
    </>
  );
}

const styles = StyleSheet.create({
  section: {
    ...Texts.quiet,
    paddingVertical: 10,
    paddingHorizontal: Metrics.marginHorizontal,
    backgroundColor: Colors.background,
  },
});

/*
 * Offers two rows of buttons, for the number of copies and the way of printing, both bound to the
 * print setting in the store. Nothing is held locally: a press dispatches the change, and the
 * selector brings back the value that marks the button. `PrintPanel` shows and changes the same
 * two fields, so either place reflects the other.
 */
import { StyleSheet } from 'react-native';
import { OptionButtonsField } from '@/Components/Inputs/OptionButtonsField';
import printSetting, { type PrintSetting } from '@/Store/printSetting';
import { useAppDispatch, useAppSelector } from '@/Store/store';

/**
 * `needCopy` is turned into a number when labels are sent: true gives 2 copies, false gives 1.
 */
const copies = [
  { label: '单', needCopy: false },
  { label: '双', needCopy: true },
];
/**
 * `as const` keeps the literal types. As plain strings they wouldn't fit the `printMethod` of
 * `PrintSetting`.
 */
const printMethods = [
  { label: '内', printMethod: 'local' as const },
  { label: '外', printMethod: 'mqtt' as const },
];

/** How labels are printed on this phone, from here on everywhere. */
export function PrintChoices() {
  const { needCopy, printMethod } = useAppSelector((state) => state.printSetting.payload);
  const dispatch = useAppDispatch();
  // Takes only the field that changes, so neither row has to know the other's value.
  const change = (changes: Partial<PrintSetting>) => dispatch(printSetting.printSettingSuccess(changes));

  return (
    <>
      <OptionButtonsField
        horizontal
        title="打印数量"
        data={copies}
        value={copies.find((option) => option.needCopy === needCopy)}
        onChange={({ needCopy }) => change({ needCopy })}
        style={styles.options}
        optionStyle={styles.option}
      />
      <OptionButtonsField
        horizontal
        title="打印方式"
        data={printMethods}
        value={printMethods.find((option) => option.printMethod === printMethod)}
        onChange={({ printMethod }) => change({ printMethod })}
        style={styles.options}
        optionStyle={styles.option}
      />
    </>
  );
}

const styles = StyleSheet.create({
  options: { minHeight: 52, paddingRight: 20 },
  option: { minWidth: 60, minHeight: 40 },
});

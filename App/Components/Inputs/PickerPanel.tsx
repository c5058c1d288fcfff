import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors, Shades, Texts } from '@/Theme/Themes';
import { Wheel } from '../Sheets/Wheel';
import { Touchable } from '../Touchable';

/** An option with a text of its own, or a plain value that is its own text. */
export type PickerOption = { value: string | number; label: string } | string | number;

type Value = string | number;

export type PickerPanelProps = {
  pickerValue?: readonly PickerOption[];
  pickerTitle?: string;
  pickerButton?: string;
  /** Where the wheel starts: the value of an option, or the text that is shown for it. */
  selectedValue?: Value;
  onChange?: (value: Value) => void;
  onClick?: () => void;
};

/** A wheel with the button that confirms it. */
export function PickerPanel(props: PickerPanelProps) {
  const { pickerValue = [], pickerTitle = '请在如下内容选择', pickerButton = '完成', selectedValue } = props;
  const options = pickerValue.map((option) =>
    typeof option === 'object' ? option : { value: option, label: String(option) },
  );
  const [turned, setTurned] = useState<Value>();
  const start = options.find(({ value, label }) => value === selectedValue || label === selectedValue);
  const value = turned ?? (start ?? options[0])?.value;

  const confirm = () => {
    if (value !== undefined) props.onChange?.(value);
    props.onClick?.();
  };

  return (
    <View>
      <View style={PickerPanelStyles.pickerTitleBar}>
        <Text style={PickerPanelStyles.pickerTitle}>{pickerTitle}</Text>
        <Touchable onPress={confirm} hitSlop={12}>
          <Text style={PickerPanelStyles.pickerButton}>{pickerButton}</Text>
        </Touchable>
      </View>
      <Wheel label={pickerTitle} options={options} value={value} onChange={setTurned} />
    </View>
  );
}

/** Also for the rows that open such a panel. */
export const PickerPanelStyles = StyleSheet.create({
  pickerTitleBar: {
    height: 45,
    paddingHorizontal: 15,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: Colors.snow,
    borderBottomWidth: 1,
    borderBottomColor: Shades.rowLine,
  },
  pickerTitle: { fontSize: 14, color: '#707274' },
  pickerButton: { fontSize: 16, color: '#019CF2' },
  itemView: { minHeight: 45, flexDirection: 'row', alignItems: 'center', backgroundColor: Colors.snow },
  inputView: { flex: 1, height: 45, justifyContent: 'center' },
  itemText: { width: 110, paddingLeft: 15 },
  itemTextContent: Texts.text,
  itemIcon: { marginRight: 10 },
  modalView: { flex: 1, backgroundColor: Shades.dimmed },
});

import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, type ViewStyle } from 'react-native';
import { FieldRow } from '../Inputs/FieldRow';
import { FieldStyles } from '../Inputs/FieldStyles';
import { Touchable } from '../Touchable';

/** How the row of a select field looks, as its screen says. */
export type PickerRowProps = {
  label?: string;
  placeholder?: string;
  /** Only marks the field as one to fill in. */
  required?: boolean;
  rightIcon?: boolean;
  /** Only the value, for a filter bar. */
  filterMode?: boolean;
  filedLabelStyle?: StyleProp<TextStyle>;
  /** Styles of the value beside its label. */
  filedValueStyle?: StyleProp<TextStyle>;
  fieldLabelStyle?: StyleProp<TextStyle>;
  /** Styles of the whole row. */
  filedContainerStyle?: StyleProp<ViewStyle>;
  fieldFlexStyle?: StyleProp<ViewStyle>;
  fieldFlexAlign?: ViewStyle['alignItems'];
};

type Props = PickerRowProps & {
  /** What is chosen; nothing or an empty text shows the placeholder. */
  text?: string;
  vertical?: boolean;
  onPress: () => void;
  disabled?: boolean;
  /** Stand on either side of the label. */
  left?: ReactNode;
  right?: ReactNode;
  /** Stands before the chevron. */
  children?: ReactNode;
};

export function PickerRow({ text, placeholder, left, right, ...row }: Props) {
  const valueStyle = [row.filedValueStyle, row.fieldLabelStyle];
  const rowStyle = [row.filedContainerStyle, row.fieldFlexStyle];
  if (row.filterMode) {
    return (
      <Touchable
        label={[row.label, text || placeholder].filter(Boolean).join('：')}
        onPress={row.onPress}
        disabled={row.disabled}
        style={[styles.filter, rowStyle]}
      >
        <Text
          numberOfLines={1}
          style={[FieldStyles.filterValue, !text && FieldStyles.placeholder, valueStyle]}
        >
          {text || placeholder}
        </Text>
      </Touchable>
    );
  }
  return (
    <FieldRow
      {...row}
      value={text}
      placeholder={placeholder}
      leftButton={left}
      rightButton={typeof right === 'string' ? <Text style={FieldStyles.filedLabel}>{right}</Text> : right}
      labelStyle={[row.disabled && styles.disabled, row.filedLabelStyle]}
      valueStyle={!row.vertical && valueStyle}
      style={[row.fieldFlexAlign && { alignItems: row.fieldFlexAlign }, rowStyle]}
    />
  );
}

const styles = StyleSheet.create({
  filter: { flex: 1, minHeight: 40, justifyContent: 'center' },
  disabled: { color: '#828282' },
});

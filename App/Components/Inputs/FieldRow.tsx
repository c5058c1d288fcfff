import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { Shades } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { AreaTexts, Touchable, TouchableArea } from '../Touchable';
import { FieldLabel, type FieldLabelProps } from './FieldLabel';
import { FieldStyles } from './FieldStyles';

type Props = FieldLabelProps & {
  /** A text, or an element that is drawn as it is. */
  value?: ReactNode;
  /** Shown while there is no value. */
  placeholder?: string;
  onPress: () => void;
  disabled?: boolean;
  /** The value under the label instead of beside it. */
  vertical?: boolean;
  rightIcon?: boolean;
  /** Buttons on either side of the label, which do something of their own. */
  leftButton?: ReactNode;
  rightButton?: ReactNode;
  /** Further buttons, before the chevron. */
  children?: ReactNode;
  valueStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
};

/** The row of a field whose value is chosen elsewhere: a touch opens that place. */
export function FieldRow(props: Props) {
  const { value, placeholder, onPress, disabled, vertical, rightIcon = true, style } = props;
  const { leftButton, rightButton, children } = props;
  const isEmpty = value == null || value === '';
  const shown = isEmpty ? placeholder : value;
  const label = <FieldLabel {...props} />;
  const text =
    typeof shown === 'object' ? (
      shown
    ) : (
      <Text
        // Whoever has chosen a customer or people sees which.
        numberOfLines={vertical ? undefined : isEmpty ? 1 : 3}
        style={[
          vertical ? FieldStyles.filedValue : FieldStyles.horizontalFiledValue,
          isEmpty && FieldStyles.placeholder,
          props.valueStyle,
        ]}
      >
        {shown}
      </Text>
    );
  const chevron = rightIcon && <Icon name="ios-arrow-forward" size={20} color={Shades.chevron} />;
  const touch = { onPress, disabled };

  if (!leftButton && !rightButton && !children) {
    return (
      <Touchable {...touch} style={[FieldStyles.field, style]}>
        <View style={vertical ? styles.column : styles.line}>
          {label}
          {text}
        </View>
        {chevron}
      </Touchable>
    );
  }
  return (
    <TouchableArea {...touch} style={[FieldStyles.field, style]}>
      <View style={vertical ? styles.column : styles.line}>
        <View style={styles.beside}>
          {leftButton}
          <AreaTexts style={styles.label}>{label}</AreaTexts>
          {rightButton}
        </View>
        <AreaTexts style={vertical ? undefined : styles.value}>{text}</AreaTexts>
      </View>
      {children}
      {chevron}
    </TouchableArea>
  );
}

const styles = StyleSheet.create({
  line: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10 },
  column: { flex: 1, gap: 4 },
  beside: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 10 },
  label: { flexShrink: 1 },
  value: { flex: 1, flexDirection: 'row', justifyContent: 'flex-end' },
});

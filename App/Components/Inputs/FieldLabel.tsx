import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';
import { Shades, Texts } from '@/Theme/Themes';
import { FieldStyles } from './FieldStyles';

export type FieldLabelProps = {
  label?: string;
  /** Only marks the field as one to fill in. */
  required?: boolean;
  /** Drawn under the label: a remark, or a button. */
  extraLabel?: ReactNode;
  labelStyle?: StyleProp<TextStyle>;
};

/** What a field is called. */
export function FieldLabel({ label, required, extraLabel, labelStyle }: FieldLabelProps) {
  return (
    <View style={styles.block}>
      <View style={styles.line}>
        {required && <Text style={styles.mark}>* </Text>}
        {!!label && <Text style={[FieldStyles.filedLabel, labelStyle]}>{label}</Text>}
      </View>
      {typeof extraLabel === 'string' && extraLabel ? (
        <Text style={Texts.note}>{extraLabel}</Text>
      ) : (
        extraLabel
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { flexShrink: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center' },
  mark: { fontSize: 14, color: Shades.mistake },
});

import { StyleSheet, View } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { FieldLabel } from './FieldLabel';
import { FieldStyles, useRightSpace } from './FieldStyles';
import { Switch } from './Switch';
import { type OnOff, useOnOff } from './useOnOff';

type Props = OnOff & { label?: string; required?: boolean; color?: string };

/** A labelled switch. */
export function ToggleField({ label, required, color = Colors.primary, ...state }: Props) {
  const [on, turn] = useOnOff(state);
  const rightSpace = useRightSpace();
  return (
    <View style={[FieldStyles.container, FieldStyles.field, styles.row, rightSpace]}>
      <FieldLabel label={label} required={required} labelStyle={styles.label} />
      <Switch value={on} onChange={turn} label={label} color={color} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { justifyContent: 'space-between' },
  label: { maxWidth: 200 },
});

/*
 * Joins a label and a switch in one row with a single on/off state. The row and the switch call
 * the same `turn` from `useOnOff`, so either touch has the same effect, and the switch merely
 * draws `on`. The state's own properties are handed to that hook untouched.
 */
import { StyleSheet } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { TouchableArea } from '../Touchable';
import { FieldLabel } from './FieldLabel';
import { FieldStyles, useRightSpace } from './FieldStyles';
import { Switch } from './Switch';
import { type OnOff, useOnOff } from './useOnOff';

type Props = OnOff & { label?: string; required?: boolean; color?: string };

/** A labelled switch, which a touch anywhere on its row turns. */
export function ToggleField({ label, required, color = Colors.primary, ...state }: Props) {
  const [on, turn] = useOnOff(state);
  const rightSpace = useRightSpace();
  return (
    <TouchableArea
      role="switch"
      onPress={turn}
      style={[FieldStyles.container, FieldStyles.field, styles.row, rightSpace]}
    >
      <FieldLabel label={label} required={required} labelStyle={styles.label} />
      <Switch value={on} onChange={turn} label={label} color={color} />
    </TouchableArea>
  );
}

const styles = StyleSheet.create({
  row: { justifyContent: 'space-between' },
  label: { maxWidth: 200 },
});

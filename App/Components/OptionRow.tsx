/*
 * Draws a row that reports a touch and shows whether it is chosen. It keeps no state: the parent
 * changes `checked` in answer to `onPress`, or the tick doesn't move.
 */
import { StyleSheet, Text } from 'react-native';
import ListScreenStyles from '@/Theme/ListScreenStyles';
import { Colors, Texts } from '@/Theme/Themes';
import { Icon } from './Icon';
import { Touchable } from './Touchable';

type Props = {
  label: string;
  onPress: () => void;
  checked?: boolean;
  /** Whether others may be ticked beside it. */
  multiple?: boolean;
};

/** One choice of a list, ticked at its right end. */
export function OptionRow({ label, onPress, checked = false, multiple = false }: Props) {
  // The role tells a screen reader whether this choice excludes the others (`radio`) or not
  // (`checkbox`).
  return (
    <Touchable onPress={onPress} role={multiple ? 'checkbox' : 'radio'} checked={checked} style={styles.row}>
      <Text style={[styles.label, checked && styles.checked]}>{label}</Text>
      {checked && <Icon name="tick" size={20} color={Colors.primary} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { ...ListScreenStyles.row, paddingVertical: 10 },
  label: { ...Texts.large, flex: 1 },
  checked: { color: Colors.primary },
});

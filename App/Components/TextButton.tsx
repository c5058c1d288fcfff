import { StyleSheet, Text } from 'react-native';
import { Colors, Fonts } from '@/Theme/Themes';
import { Touchable } from './Touchable';

type Props = {
  title: string;
  onPress: () => unknown;
  /** Where the word alone doesn't tell a screen reader enough. */
  label?: string;
  disabled?: boolean;
  color?: string;
  fontSize?: number;
};

/** A word to touch, as at the end of a header. */
export function TextButton(props: Props) {
  const { title, onPress, label, disabled, color = Colors.primary, fontSize = Fonts.size.regular } = props;
  return (
    <Touchable label={label} onPress={onPress} disabled={disabled} style={styles.area}>
      <Text style={[styles.text, { color, fontSize }, disabled && styles.off]}>{title}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  // A finger in a glove needs 44 points; what stands around stays where it is.
  area: { margin: -12, padding: 12 },
  text: { textAlign: 'center' },
  off: { opacity: 0.4 },
});

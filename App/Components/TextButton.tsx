import { ActivityIndicator, StyleSheet, Text } from 'react-native';
import { isRed, type Press } from '@/Store/press';
import { Colors, Fonts } from '@/Theme/Themes';
import { Touchable } from './Touchable';
import { useOffers } from './useOffers';

type Props = {
  title: string;
  onPress: Press;
  /** Where the word alone doesn't tell a screen reader enough. */
  label?: string;
  disabled?: boolean;
  /** A wheel turns beside the word, which takes no touch. */
  busy?: boolean;
  /** Does what can't be undone. It comes by itself where the touch sends that. */
  danger?: boolean;
  color?: string;
  fontSize?: number;
};

/** A word to touch, as at the end of a header. */
export function TextButton(props: Props) {
  const { title, onPress, label, disabled, busy, fontSize = Fonts.size.regular } = props;
  const { danger = isRed(onPress), color = danger ? Colors.fire : Colors.primary } = props;
  if (!useOffers()(onPress)) return null;
  return (
    <Touchable label={label} onPress={onPress} disabled={disabled || busy} style={styles.area}>
      {busy && <ActivityIndicator size="small" color={color} style={styles.wheel} />}
      <Text style={[styles.text, { color, fontSize }, disabled && styles.off]}>{title}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  // A finger in a glove needs 44 points; what stands around stays where it is.
  area: { flexDirection: 'row', justifyContent: 'center', margin: -12, padding: 12 },
  wheel: { marginRight: 4, transform: [{ scale: 0.8 }] },
  text: { flexShrink: 1, textAlign: 'center' },
  off: { opacity: 0.4 },
});

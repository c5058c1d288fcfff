/*
 * Draws a round switch for the torch, yellow with a dark icon while lit and dark with a light icon
 * otherwise.
 */
import { StyleSheet } from 'react-native';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import { Colors, Shades } from '@/Theme/Themes';

/**
 * The caller owns `lit`: a press is merely reported, and the button looks different once the new
 * value comes back as a prop.
 */
type Props = { lit: boolean; onPress: () => void };

/** Lights the code for the camera. */
export function TorchButton({ lit, onPress }: Props) {
  return (
    <Touchable
      role="switch"
      label="手电筒"
      checked={lit}
      onPress={onPress}
      hitSlop={8}
      style={[styles.button, lit && styles.lit]}
    >
      <Icon name="torch" size={26} color={lit ? Colors.black : Colors.snow} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: Shades.darkened,
  },
  lit: { backgroundColor: '#FFD84D' },
});

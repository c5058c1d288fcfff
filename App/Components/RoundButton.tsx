/*
 * Draws a pill-shaped button with an optional icon before its title. It shows only when
 * `useOffers` accepts the handler, and it is grey and disabled while `usePress` reports that
 * handler as running.
 */
import { StyleSheet, Text } from 'react-native';
import type { IconName } from '@/Images/icons';
import type { Press } from '@/Store/press';
import { Colors, Shades } from '@/Theme/Themes';
import { Icon } from './Icon';
import { Touchable } from './Touchable';
import { useOffers } from './useOffers';
import { usePress } from './usePress';

type Props = {
  title?: string;
  icon?: IconName;
  onPress?: Press;
  disabled?: boolean;
  backgroundColor?: string;
  height?: number;
  fontColor?: string;
  fontSize?: number;
};

/** The rounded button of a screen's bottom bar; it takes three shares of its row. */
export function RoundButton({
  title,
  icon,
  onPress,
  disabled = false,
  backgroundColor = Shades.azure,
  height = 44,
  fontColor = Colors.snow,
  fontSize = 14,
}: Props) {
  const { running, press } = usePress(onPress);
  const isOffered = useOffers()(onPress);
  // Either reason turns the button steel, whatever `backgroundColor` was passed; icon and text
  // keep `fontColor`.
  const off = disabled || running;
  // Stands after both hooks, because React needs the same hooks in the same order on every render.
  if (!isOffered) return null;
  return (
    <Touchable
      onPress={press}
      disabled={off}
      style={[styles.button, { height, backgroundColor: off ? Colors.steel : backgroundColor }]}
    >
      {icon && <Icon name={icon} size={16} color={fontColor} />}
      <Text style={{ color: fontColor, fontSize }}>{title}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    flex: 3,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    borderRadius: 22,
  },
});

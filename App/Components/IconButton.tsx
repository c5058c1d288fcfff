import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type IconName, icons } from '@/Images/icons';
import type { Press } from '@/Store/press';
import Colors from '@/Theme/Colors';
import { Icon } from './Icon';
import { Touchable } from './Touchable';
import { useOffers } from './useOffers';

type Props = {
  name: IconName;
  onPress?: Press;
  size?: number;
  color?: string;
  /** Where the icon's own name, such as "删除", doesn't tell enough. */
  label?: string;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

export function IconButton({
  name,
  onPress,
  size = 24,
  color = Colors.primary,
  label = icons[name][0],
  disabled,
  style,
}: Props) {
  if (!useOffers()(onPress)) return null;
  return (
    <Touchable
      onPress={onPress}
      label={label}
      disabled={disabled}
      // A finger in a glove needs 44 points, however small the icon.
      hitSlop={Math.max(0, (44 - size) / 2)}
      style={[styles.button, style]}
    >
      <View style={styles.icon}>
        <Icon name={name} size={size} color={disabled ? Colors.steel : color} />
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center' },
  // Or quick presses would hit now the lines of the drawing and now what lies between them, as if those were two buttons.
  icon: { pointerEvents: 'none' },
});

import type { PropsWithChildren } from 'react';
import { type AccessibilityRole, type Insets, Pressable, type StyleProp, type ViewStyle } from 'react-native';

type Props = PropsWithChildren<{
  onPress?: () => unknown;
  onLongPress?: () => void;
  /** What a screen reader says; left out, it reads the texts inside. */
  label?: string;
  role?: AccessibilityRole;
  checked?: boolean;
  selected?: boolean;
  /** Whether what it opens is open. */
  expanded?: boolean;
  disabled?: boolean;
  /** How far a touch may miss. */
  hitSlop?: number | Insets;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}>;

/** An area that answers a touch at once by fading a little. */
export function Touchable({
  onPress,
  label,
  role = 'button',
  checked,
  selected,
  expanded,
  disabled,
  style,
  ...others
}: Props) {
  return (
    <Pressable
      {...others}
      // Whoever presses, as a test does, must not wait for all that the press starts.
      onPress={onPress && (() => void onPress())}
      accessibilityRole={role}
      aria-label={label}
      aria-checked={checked}
      aria-selected={selected}
      aria-expanded={expanded}
      aria-disabled={disabled}
      disabled={disabled}
      style={({ pressed }) => [style, pressed && { opacity: 0.6 }]}
    />
  );
}

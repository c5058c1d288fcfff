import type { PropsWithChildren } from 'react';
import { type AccessibilityRole, type Insets, Pressable, type StyleProp, type ViewStyle } from 'react-native';
import { isRepeated } from '@/Platform/TapGuard';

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

/** A second touch would turn these back, and that of a double tap is no second thought. */
const turned: readonly AccessibilityRole[] = ['switch', 'checkbox', 'radio'];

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
  const press = () => {
    if (!turned.includes(role) || !isRepeated()) void onPress?.();
  };
  return (
    <Pressable
      {...others}
      // Whoever presses, as a test does, must not wait for all that the press starts.
      onPress={onPress && press}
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

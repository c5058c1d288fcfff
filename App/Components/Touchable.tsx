import { createContext, type PropsWithChildren, useContext } from 'react';
import {
  type AccessibilityRole,
  type Insets,
  Pressable,
  type StyleProp,
  View,
  type ViewStyle,
} from 'react-native';
import { isBrowser } from '@/Platform/platform';
import { isRepeated } from '@/Platform/TapGuard';
import type { Press } from '@/Store/press';
import { noop } from '@/Utilities/noop';
import { useOffers } from './useOffers';

type Props = PropsWithChildren<{
  /** Where the viewer may not ask for that to which it leads, there is nothing to touch. */
  onPress?: Press;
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
}>;

/** A second touch would turn these back, and that of a double tap is no second thought. */
const turned: readonly AccessibilityRole[] = ['switch', 'checkbox', 'radio'];

const presses =
  ({ onPress, role = 'button' }: Pick<Props, 'onPress' | 'role'>) =>
  () => {
    if (!turned.includes(role) || !isRepeated()) void onPress?.();
  };

const fading =
  (style: Props['style']) =>
  ({ pressed }: { pressed: boolean }) => [style, pressed && { opacity: 0.6 }];

/** An area that answers a touch at once by fading a little. One that holds buttons is a `TouchableArea`. */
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
  const isInArea = !!useContext(Area);
  const isOffered = useOffers()(onPress);
  // Phones hand on a touch on a button that is off: to the card around it, which would open.
  const keepsTouch = !!disabled && isInArea && !isBrowser;
  if (!isOffered) return <View style={style}>{others.children}</View>;
  return (
    <Pressable
      {...others}
      // Whoever presses, as a test does, must not wait for all that the press starts.
      onPress={keepsTouch ? noop : onPress && presses({ onPress, role })}
      accessibilityRole={role}
      aria-label={label}
      aria-checked={checked}
      aria-selected={selected}
      aria-expanded={expanded}
      aria-disabled={disabled}
      disabled={keepsTouch ? undefined : disabled}
      style={keepsTouch ? style : fading(style)}
    />
  );
}

type AreaProps = PropsWithChildren<
  Pick<Props, 'onPress' | 'role' | 'checked' | 'disabled' | 'label' | 'style'>
>;

const Area = createContext<AreaProps | undefined>(undefined);

/**
 * A card or a row to touch that holds buttons of its own. Screen readers don't reach a button within a button, and
 * browsers forbid it: for them `AreaTexts` is the button, and the others stand beside it.
 *
 *   <TouchableArea onPress={open} style={styles.card}>
 *     <AreaTexts style={styles.texts}>…</AreaTexts>
 *     <ImageGallery images={images} />
 *   </TouchableArea>
 */
export function TouchableArea({ style, children, ...touch }: AreaProps) {
  const { onPress, disabled } = touch;
  const isOffered = useOffers()(onPress);
  return (
    <Area value={onPress && isOffered ? touch : undefined}>
      {onPress && isOffered ? (
        <Pressable
          accessible={false}
          tabIndex={-1}
          disabled={disabled}
          onPress={presses(touch)}
          style={fading(style)}
        >
          {children}
        </Pressable>
      ) : (
        <View style={style}>{children}</View>
      )}
    </Area>
  );
}

/** What a touchable area is about: texts, and no buttons. A touch on them is one on the area. */
export function AreaTexts({ style, children }: Pick<Props, 'style' | 'children'>) {
  const touch = useContext(Area);
  if (!touch) return <View style={style}>{children}</View>;
  const { role = 'button', label, checked, disabled } = touch;
  return (
    <View
      accessible
      accessibilityRole={role}
      aria-label={label}
      aria-checked={checked}
      aria-disabled={disabled}
      tabIndex={disabled ? -1 : 0}
      accessibilityActions={[{ name: 'activate' }]}
      onAccessibilityAction={presses(touch)}
      style={style}
    >
      {children}
    </View>
  );
}

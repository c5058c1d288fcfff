/*
 * Draws one touchable title that knows nothing of its neighbours: the parent decides whether it is
 * active and what a touch does.
 */
import { type StyleProp, StyleSheet, Text, type TextStyle, type ViewStyle } from 'react-native';
import { Colors, Shades } from '@/Theme/Themes';
import { Touchable } from '../Touchable';

/**
 * Each is laid over the matching base style. The active ones come last, so a `borderBottomColor`
 * in `buttonStyle` is overridden while the tab is active.
 */
export type TabStyles = {
  buttonStyle?: StyleProp<ViewStyle>;
  buttonActiveStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  activeTextStyle?: StyleProp<TextStyle>;
};

type Props = TabStyles & { title: string; active: boolean; onPress: () => void };

/** A title to touch, underlined while it is the chosen one. */
export function Tab({ title, active, onPress, ...overrides }: Props) {
  return (
    <Touchable
      role="tab"
      selected={active}
      onPress={onPress}
      style={[
        styles.button,
        overrides.buttonStyle,
        active && [styles.activeButton, overrides.buttonActiveStyle],
      ]}
    >
      <Text
        numberOfLines={1}
        style={[styles.text, overrides.textStyle, active && [styles.activeText, overrides.activeTextStyle]]}
      >
        {title}
      </Text>
    </Touchable>
  );
}

/**
 * The bottom border of 2 is there in both states, transparent while inactive, so the title doesn't
 * jump when the line gets its colour.
 */
const styles = StyleSheet.create({
  button: {
    height: 45,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  activeButton: { borderBottomColor: Colors.primary },
  text: { fontSize: 14, color: Shades.iron },
  activeText: { color: Colors.primary },
});

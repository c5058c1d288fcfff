/*
 * Draws the header from the screen's options: a left side, a title and a right side. What the
 * options leave out is filled in here, above all the back arrow.
 */
import type { NativeStackHeaderProps } from '@react-navigation/native-stack';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { HeaderSide } from '@/Components/HeaderSide';
import { Colors, Texts } from '@/Theme/Themes';

/** The one header of the root's screens and of the steps of a flow, whose first step can also be left. */
export function StackHeader({ options, navigation }: NativeStackHeaderProps) {
  // `headerTitle` falls back to `title`, and that to an empty text, so a screen may set either
  // one. A `headerTitle` that is a function draws the title itself.
  const { title = '', headerTitle = title, headerTitleStyle, headerTintColor: tint } = options;
  const { top } = useSafeAreaInsets();
  // Also true when only a parent navigator can go back, which is how the first step of a flow gets
  // its arrow.
  const canGoBack = navigation.canGoBack();
  const parts = { tintColor: tint as string, canGoBack };
  // The arrow stands in whenever `headerLeft` is absent or returns null or undefined. A screen
  // that wants no arrow sets `headerBackVisible` to false.
  return (
    <View style={[styles.header, { paddingTop: top }, options.headerStyle]}>
      <View style={styles.side}>
        {options.headerLeft?.(parts) ??
          (canGoBack && options.headerBackVisible !== false && (
            <HeaderSide
              left
              element="ios-arrow-back-outline"
              color={parts.tintColor}
              onPress={navigation.goBack}
            />
          ))}
      </View>
      {typeof headerTitle === 'string' ? (
        <Text
          role="heading"
          numberOfLines={1}
          ellipsizeMode="middle"
          style={[styles.title, headerTitleStyle]}
        >
          {headerTitle}
        </Text>
      ) : (
        headerTitle({ children: title, tintColor: parts.tintColor })
      )}
      <View style={[styles.side, styles.right]}>{options.headerRight?.(parts)}</View>
    </View>
  );
}

/**
 * Both sides have `flex: 1` and so share the remaining width equally, which keeps the title
 * centred even with a button on one side only.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 15,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Colors.darkBorder,
  },
  side: { flex: 1, flexDirection: 'row', alignItems: 'center', minHeight: 45 },
  right: { justifyContent: 'flex-end' },
  title: Texts.barTitle,
});

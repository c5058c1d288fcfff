/*
 * Draws a fixed row of equally wide tabs whose selection lives in the `isSelected` flags of the
 * buttons passed in.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { Tab, type TabStyles } from './Tab';
import { type TabButton, useTabButtons } from './tabButtons';

/**
 * `buttonStyle` is taken out of the overrides to be laid over `flex: 1`; left in the spread, it
 * would replace the whole array.
 */
type Props = TabStyles & { buttons: readonly TabButton[]; headerStyle?: StyleProp<ViewStyle> };

/** A few kinds to choose from, which share the width. */
export function SegmentedButtons({ buttons, headerStyle, buttonStyle, ...overrides }: Props) {
  // Sets the flags on this render's `buttons`: objects built anew by the parent bring their own.
  const press = useTabButtons(buttons);
  return (
    <View role="tablist" style={[styles.row, headerStyle]}>
      {buttons.map((button, index) => (
        <Tab
          key={index}
          title={button.title}
          active={!!button.isSelected}
          onPress={() => press(button)}
          buttonStyle={[styles.button, buttonStyle]}
          {...overrides}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { height: 45, flexDirection: 'row', backgroundColor: Colors.snow },
  button: { flex: 1, paddingHorizontal: 4 },
});

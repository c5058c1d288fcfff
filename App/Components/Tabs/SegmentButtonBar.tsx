/*
 * Draws a scrolling row of text buttons and leaves the selection to the screen. A touch calls the
 * button's own `onClick` with its `id`; the underline and the bold text follow `activeSelectKey`
 * when it comes back changed.
 */
import { ScrollView, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { Colors, Shades } from '@/Theme/Themes';
import { Touchable } from '../Touchable';

type Props<Id> = {
  /**
   * `title` is the React key and has to be unique in the row, while `id` alone decides which
   * button is active.
   */
  buttons: readonly { title: string; id: Id; onClick?: (id: Id) => void }[];
  /** The screen moves it as a button is touched. */
  activeSelectKey?: Id;
  buttonActiveView?: StyleProp<ViewStyle>;
};

/** Titles side by side, the active one underlined. */
export function SegmentButtonBar<Id>({ buttons, activeSelectKey, buttonActiveView }: Props<Id>) {
  return (
    <ScrollView
      horizontal
      role="tablist"
      showsHorizontalScrollIndicator={false}
      style={SegmentButtonBarStyles.row}
    >
      {buttons.map(({ title, id, onClick }) => {
        // Strict equality: an `id` of 1 doesn't match '1', and an object has to be the very same
        // one.
        const active = id === activeSelectKey;
        return (
          <Touchable
            key={title}
            role="tab"
            selected={active}
            onPress={() => onClick?.(id)}
            style={[SegmentButtonBarStyles.button, active && buttonActiveView]}
          >
            <Text style={[SegmentButtonBarStyles.text, active && SegmentButtonBarStyles.activeText]}>
              {title}
            </Text>
            {active && <View style={SegmentButtonBarStyles.line} />}
          </Touchable>
        );
      })}
    </ScrollView>
  );
}

/**
 * The line is positioned absolutely and takes no room, so a title stays centred whether underlined
 * or not.
 */
export const SegmentButtonBarStyles = StyleSheet.create({
  row: { flexGrow: 0, height: 45, backgroundColor: Colors.snow },
  button: { height: 45, paddingHorizontal: 16, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 15, color: '#676C73' },
  activeText: { fontWeight: 'bold', color: Shades.activeTab },
  line: { position: 'absolute', bottom: 4, width: 30, height: 2, backgroundColor: Shades.activeTab },
});

/*
 * Lays out equal segments and decides for each whether it is active, what its lines say and how
 * its styles stack. The selection stays with the caller: a touch reports an index, and the
 * highlight moves when `selectedIndex` or `selectedIndices` comes back changed. `suffix`, `bubble`
 * and `shape` are called with each index during render, so a wrapper can add to a segment without
 * a layout of its own. `badges` isn't drawn here; a wrapper has to turn it into one of these.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { Colors, Texts } from '@/Theme/Themes';
import { Touchable } from '../Touchable';

export type SegmentsProps = {
  values: readonly string[];
  /** A count for each of them. */
  badges?: readonly (string | number | null | undefined)[];
  /** What follows a text on its first line. It stays whole where the text has to be cut. */
  suffix?: (index: number) => string;
  /**
   * Ignored while `multiple` is set. Left out, it means the first segment.
   */
  selectedIndex?: number;
  /** Several can be active: `selectedIndices` in place of `selectedIndex`. */
  multiple?: boolean;
  /**
   * Left out with `multiple`, it makes the first segment active; an empty array makes none active.
   */
  selectedIndices?: readonly number[];
  /** Only reports: the screen answers with another selection. */
  onTabPress?: (index: number) => void;
  /**
   * False disables the touch of each segment and restyles the container; an active segment stays
   * marked.
   */
  enabled?: boolean;
  /** What follows a "-" in a text stands on a second line. */
  multipleLine?: boolean;
  textNumberOfLines?: number;
  /** Where the texts don't tell a screen reader enough. */
  accessibilityLabels?: readonly string[];
  tabsContainerStyle?: StyleProp<ViewStyle>;
  /**
   * Takes the place of the default opacity of 0.6 and isn't added to it.
   */
  tabsContainerDisableStyle?: StyleProp<ViewStyle>;
  tabStyle?: StyleProp<ViewStyle>;
  activeTabStyle?: StyleProp<ViewStyle>;
  tabTextStyle?: StyleProp<TextStyle>;
  activeTabTextStyle?: StyleProp<TextStyle>;
};

type Props = SegmentsProps & {
  /** What is drawn after the text. */
  bubble?: (index: number, active: boolean) => ReactNode;
  shape?: (index: number) => StyleProp<ViewStyle>;
};

/** Equal segments side by side. */
export function Segments(props: Props) {
  const { values, selectedIndex = 0, multiple = false, selectedIndices = [0], onTabPress } = props;
  const { enabled = true, multipleLine = false, textNumberOfLines = 1 } = props;
  const isActive = (index: number) => (multiple ? selectedIndices.includes(index) : index === selectedIndex);

  return (
    <View
      role="tablist"
      style={[
        styles.row,
        props.tabsContainerStyle,
        !enabled && (props.tabsContainerDisableStyle ?? styles.disabled),
      ]}
    >
      {values.map((value, index) => {
        const active = isActive(index);
        // 'A-B' gives the lines 'A' and 'B'. Without a "-" the second line is drawn empty, and of
        // 'A-B-C' the 'C' isn't shown.
        const [first, second] = multipleLine ? value.split('-') : [value];
        const suffix = props.suffix?.(index);
        // Later entries win: the caller's text style overrides the base, and the active styles
        // override both. Name, suffix and second line share the result.
        const textStyle = [
          styles.text,
          props.tabTextStyle,
          active && [styles.activeText, props.activeTabTextStyle],
        ];
        return (
          <Touchable
            key={index}
            role="tab"
            label={props.accessibilityLabels?.[index]}
            selected={active}
            disabled={!enabled}
            hitSlop={{ top: 7, bottom: 7 }}
            onPress={() => {
              // With a single selection, a touch on the active segment reports nothing. With
              // several it has to be reported, so that the caller can take the segment out again.
              if (multiple || !active) onTabPress?.(index);
            }}
            style={[
              styles.segment,
              props.shape?.(index),
              props.tabStyle,
              active && [styles.active, props.activeTabStyle],
            ]}
          >
            <View style={styles.lines}>
              <View style={styles.line}>
                <Text numberOfLines={textNumberOfLines} style={[styles.name, textStyle]}>
                  {first}
                </Text>
                {!!suffix && <Text style={[styles.suffix, textStyle]}>{suffix}</Text>}
              </View>
              {multipleLine && (
                <Text numberOfLines={textNumberOfLines} style={textStyle}>
                  {second}
                </Text>
              )}
            </View>
            {props.bubble?.(index, active)}
          </Touchable>
        );
      })}
    </View>
  );
}

/**
 * The segment has a transparent border from the start, so a caller's style that only colours it
 * shifts nothing.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  disabled: { opacity: 0.6 },
  segment: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 10,
    borderWidth: 1,
    borderColor: 'transparent',
    backgroundColor: Colors.snow,
  },
  active: { backgroundColor: Colors.primary },
  lines: { flexShrink: 1 },
  line: { flexDirection: 'row', alignItems: 'baseline', justifyContent: 'center' },
  name: { flexShrink: 1 },
  suffix: { flexShrink: 0 },
  text: { ...Texts.link, textAlign: 'center' },
  activeText: { color: Colors.snow },
});

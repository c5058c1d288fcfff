import { type ComponentRef, memo, useLayoutEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { useNewest } from '@/Utilities/useNewest';

export type WheelOption<Value> = { value: Value; label: string };

type Props<Value> = {
  options: readonly WheelOption<Value>[];
  /** The one in the middle; the first where no option has it. */
  value?: Value;
  /** Hears of each option that comes to the middle, so that a confirmation takes the one that is seen there. */
  onChange: (value: Value) => void;
  /** What is chosen here, for screen readers. */
  label?: string;
  height?: number;
};

const rowHeight = 48;

/** The rows near the middle are drawn in blocks: a warehouse has thousands of positions. */
const block = 10;

/** One column of options that turns behind a fixed window, as wide as its place. */
export function Wheel<Value>({ options, value, onChange, label, height = 242 }: Props<Value>) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const asked = Math.max(
    0,
    options.findIndex((option) => option.value === value),
  );
  const [middle, setMiddle] = useState(asked);
  const [startOffset] = useState({ x: 0, y: asked * rowHeight });
  /** Rows that pass the middle while the wheel turns by itself are not chosen. */
  const standing = useRef({ at: asked, turnedByUser: false });

  const turnTo = (index: number, animated: boolean) => {
    standing.current = { at: index, turnedByUser: false };
    setMiddle(index);
    scroller.current?.scrollTo({ y: index * rowHeight, animated });
  };

  useLayoutEffect(() => {
    if (asked !== standing.current.at) turnTo(asked, false);
  }, [asked]);

  const choose = useNewest((index: number) => {
    turnTo(index, true);
    onChange(options[index]!.value);
  });

  const follow = (y: number) => {
    const { at, turnedByUser } = standing.current;
    const next = Math.min(Math.max(0, Math.round(y / rowHeight)), options.length - 1);
    const option = options[next];
    if (!turnedByUser || next === at || !option) return;
    standing.current.at = next;
    setMiddle(next);
    onChange(option.value);
  };

  const takeOver = () => {
    standing.current.turnedByUser = true;
  };

  const space = (height - rowHeight) / 2;
  const first = Math.max(0, (Math.floor(middle / block) - 2) * block);

  return (
    <View role="radiogroup" aria-label={label} style={[styles.wheel, { height }]}>
      <View style={[styles.window, { top: space }]} />
      <ScrollView
        ref={scroller}
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        snapToInterval={rowHeight}
        decelerationRate="fast"
        scrollEventThrottle={16}
        contentOffset={startOffset}
        onLayout={() => turnTo(standing.current.at, false)}
        onTouchStart={takeOver}
        {...{ onWheel: takeOver, onKeyDown: takeOver }}
        onScroll={({ nativeEvent }) => follow(nativeEvent.contentOffset.y)}
        style={styles.column}
        contentContainerStyle={{ height: 2 * space + options.length * rowHeight }}
      >
        {options.slice(first, first + 5 * block).map((option, at) => (
          <Row
            key={first + at}
            index={first + at}
            label={option.label}
            top={space + (first + at) * rowHeight}
            chosen={first + at === middle}
            choose={choose}
          />
        ))}
      </ScrollView>
    </View>
  );
}

type RowProps = {
  index: number;
  label: string;
  top: number;
  chosen: boolean;
  choose: (index: number) => void;
};

const Row = memo(function Row({ index, label, top, chosen, choose }: RowProps) {
  return (
    <Text
      accessibilityRole="radio"
      aria-checked={chosen}
      numberOfLines={1}
      onPress={() => choose(index)}
      style={[styles.row, { top }, chosen && styles.chosen]}
    >
      {label}
    </Text>
  );
});

/** Browsers don't know `snapToInterval`, and phones pass over what browsers do. */
const snap = (rule: object) => rule as ViewStyle;

const styles = StyleSheet.create({
  wheel: { overflow: 'hidden', backgroundColor: Colors.snow },
  window: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: rowHeight,
    borderTopWidth: Metrics.hairlineWidth,
    borderBottomWidth: Metrics.hairlineWidth,
    borderColor: Colors.steel,
    backgroundColor: Colors.sectionBackground,
  },
  column: { flex: 1, ...snap({ scrollSnapType: 'y proximity' }) },
  row: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: rowHeight,
    lineHeight: rowHeight,
    paddingHorizontal: 4,
    fontSize: 16,
    color: Colors.label,
    textAlign: 'center',
    ...snap({ scrollSnapAlign: 'center' }),
  },
  chosen: Texts.heading,
});

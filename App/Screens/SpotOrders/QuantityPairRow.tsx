import { type ReactElement, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { Shades } from '@/Theme/Themes';

type Props = {
  firstText?: ReactElement | false | null;
  secondText?: ReactElement | false | null;
  /** Stands between the two quantities. */
  split: string;
  style?: StyleProp<ViewStyle>;
};

/** Two quantities beside each other, or one above the other where the row is too narrow for both. */
export function QuantityPairRow({ firstText, secondText, split, style }: Props) {
  const [broken, setBroken] = useState(false);
  const widths = useRef({ row: 0, texts: 0 });
  const measure = (part: 'row' | 'texts', width: number) => {
    widths.current[part] = width;
    const { row, texts } = widths.current;
    if (row > 0 && texts >= row) setBroken(true);
  };
  return (
    <View style={style} onLayout={({ nativeEvent }) => measure('row', nativeEvent.layout.width)}>
      <View
        style={[styles.texts, broken && styles.broken]}
        onLayout={({ nativeEvent }) => measure('texts', nativeEvent.layout.width)}
      >
        {firstText}
        {!!firstText && !!secondText && !broken && <Text style={styles.split}>{split}</Text>}
        {secondText}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  texts: { flexDirection: 'row', alignSelf: 'flex-start' },
  broken: { flexDirection: 'column', gap: 4 },
  // A browser would take away its blanks.
  split: { color: Shades.track, whiteSpace: 'pre' } as object,
});

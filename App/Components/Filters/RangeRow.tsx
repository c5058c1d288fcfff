/*
 * Draws a touchable row with both ends of a range, or a placeholder while there is none.
 */
import { StyleSheet, Text } from 'react-native';
import { FieldStyles } from '../Inputs/FieldStyles';
import { Touchable } from '../Touchable';

type Props = {
  title: string;
  /**
   * Both ends or nothing: there is no form for a range with one end.
   */
  ends?: readonly [start: string, end: string];
  placeholder: string;
  onPress?: () => void;
};

/** A range in a filter bar. Where it is too narrow for both ends, the later one goes on a second line. */
export function RangeRow({ title, ends, placeholder, onPress }: Props) {
  // Read out as one text, such as "下单日期：a ~ b", however the ends are split on the screen.
  return (
    <Touchable label={`${title}：${ends?.join(' ~ ') ?? placeholder}`} onPress={onPress} style={styles.row}>
      {ends ? (
        [`${ends[0]} ~`, ends[1]].map((end, side) => (
          <Text key={side} numberOfLines={1} style={styles.end}>
            {end}
          </Text>
        ))
      ) : (
        <Text numberOfLines={1} style={[FieldStyles.filterValue, FieldStyles.placeholder]}>
          {placeholder}
        </Text>
      )}
    </Touchable>
  );
}

/**
 * Two wrapped lines of 18 make 36 and still fit the least height of 40; a larger content makes the
 * row grow.
 */
const styles = StyleSheet.create({
  row: {
    flex: 1,
    minHeight: 40,
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: 4,
    alignItems: 'center',
    alignContent: 'center',
  },
  end: { ...StyleSheet.flatten(FieldStyles.filterValue), fontSize: 13, lineHeight: 18 },
});

/*
 * Draws the lengths entered so far as tiles, one section for each grade, or a hint where there are
 * no grades. It keeps no state of its own: deleting a tile makes a new list with withoutLength and
 * hands it to onChange, and the tile goes only when the caller passes that list back in. A length
 * of zero gets no tile but keeps its place in the array, so the index of each other tile still
 * points at the length to remove.
 */
import { StyleSheet, Text, View } from 'react-native';
import { RollTile, TileGrid } from '@/Components/Rolls/RollTile';
import { Texts } from '@/Theme/Themes';
import { type GradedLengths, withoutLength } from './gradedLengths';

type Props = {
  grades: readonly GradedLengths[];
  unit: string;
  onChange: (grades: GradedLengths[]) => void;
};

/** What was entered so far, grade by grade. */
export const GradeSections = ({ grades, unit, onChange }: Props) => (
  <View style={styles.sections}>
    {!grades.length && <Text style={styles.none}>还没有应付数量，请点击“开始创建”</Text>}
    {grades.map((grade, index) => (
      <View key={`${index} ${grade.level ?? ''}`}>
        {!!grade.level && <Text style={styles.level}>{grade.level}</Text>}
        <TileGrid perRow={4}>
          {grade.lengths.map(
            (length, at) =>
              !!length && (
                <FinancialLengthChip
                  key={at}
                  grade={grade}
                  at={at}
                  unit={unit}
                  onDelete={() => onChange(withoutLength(grades, index, at))}
                />
              ),
          )}
        </TileGrid>
      </View>
    ))}
  </View>
);

type ChipProps = { grade: GradedLengths; at: number; unit: string; onDelete: () => void };

/**
 * A detailed grade numbers its rolls by place, from one: lengths 10 and 12.5 are marked 1 and 2,
 * and the second becomes 1 once the first is deleted. A grade with one length shows how many rolls
 * share it instead.
 */
const FinancialLengthChip = ({ grade, at, unit, onDelete }: ChipProps) => (
  <RollTile
    roll={{ unifieldLabelValue: grade.lengths[at], unifieldLabelUnitLabel: { zh_CN: unit } }}
    quantity={grade.lengths[at]}
    status={grade.isDetailed ? String(at + 1) : undefined}
    maxWidth={90}
    onDelete={onDelete}
    question={false}
  >
    {!!grade.price && <Text style={styles.more}>{`${grade.price} 元`}</Text>}
    {!grade.isDetailed && <Text style={styles.more}>{`${grade.batchCount} 匹`}</Text>}
  </RollTile>
);

const styles = StyleSheet.create({
  sections: { flex: 1, gap: 10, padding: 10 },
  level: { ...Texts.strong, marginHorizontal: 5 },
  more: Texts.note,
  none: { ...Texts.quiet, textAlign: 'center', paddingVertical: 10 },
});

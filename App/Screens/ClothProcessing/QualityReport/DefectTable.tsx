/*
 * Draws a roll as a bordered grid: three rows of facts, then two rows for each group of up to five
 * defects, names above places. It keeps no state; everything is derived from `roll` on each
 * render.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { ClothForReportQuery } from '@/Data/generated/graphql';
import { figure, unitFor } from '@/Utilities/figure';

/**
 * The query can answer with no roll; the caller has to rule that out before it draws the table.
 */
type Props = { roll: NonNullable<ClothForReportQuery['batchCloth']> };

/**
 * With the title cell in front this makes six cells, as many as the three pairs in a row of facts.
 * Another number would put the columns out of line.
 */
const perRow = 5;

/** Three facts of the roll, or a title and what it says of five defects. */
const Row = ({ cells }: { cells: readonly ReactNode[] }) => (
  <View style={styles.row}>
    {cells.map((cell, place) => (
      <Text key={place} style={styles.cell}>
        {cell}
      </Text>
    ))}
  </View>
);

/** Which roll it is, and its defects, five side by side: what each is, where, and what it costs. */
export function DefectTable({ roll }: Props) {
  const { defects, productVariant: variant, dyeVat, defectsMeta } = roll;
  // Seven defects give ceil(7 / 5) = 2 groups; the second reads places 5 to 9, and 7 to 9 are
  // undefined. These gaps are kept so that they fill the row as empty cells, hence `defect?.`
  // below. No defects give no groups.
  const groups = Array.from({ length: Math.ceil(defects.length / perRow) }, (_, at) =>
    Array.from({ length: perRow }, (_, place) => defects[at * perRow + place]),
  );
  return (
    <View style={styles.table}>
      <Row cells={['布匹编号', roll.code, '产品', variant.name, '规格', variant.variantCode]} />
      <Row
        cells={['数量', figure(roll, 'unifieldLabelValue'), '缸号', dyeVat?.vatNum, '卷号', dyeVat?.vatCount]}
      />
      <Row
        cells={[
          '门幅',
          roll.width ? figure(roll, 'width') : '',
          '克重',
          roll.gramWeight ? figure(roll, 'gramWeight') : '',
          '布匹等级',
          defectsMeta?.qcLevel,
        ]}
      />
      {groups.map((group, at) => [
        <Row key={`${at} names`} cells={['瑕疵名', ...group.map((defect) => defect?.name)]} />,
        <Row
          key={`${at} places`}
          cells={[
            '瑕疵位置',
            ...group.map((defect) => [
              !!defect?.position && `${defect.position} ${unitFor(roll, 'unifieldLabelValue')}`,
              !!defect?.deductPoints && (
                <Text key="points" style={styles.points}>{`\n- ${defect.deductPoints} 分`}</Text>
              ),
            ]),
          ]}
        />,
      ])}
    </View>
  );
}

/**
 * The table draws the top and left edges, each cell its right and bottom ones, so neighbours share
 * a single line.
 */
const styles = StyleSheet.create({
  table: { borderTopWidth: 1, borderLeftWidth: 1, borderColor: 'black' },
  row: { flexDirection: 'row' },
  cell: {
    flex: 1,
    minHeight: 48,
    padding: 10,
    fontSize: 18,
    lineHeight: 26,
    textAlign: 'center',
    color: 'black',
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderColor: 'black',
  },
  points: { color: 'red' },
});

import { StyleSheet, Text, View } from 'react-native';

type Defect = { id: string; name?: string | null; position?: string | null; deductPoints: number };
type Props = { defects: readonly Defect[]; unit: string };

const perRow = 5;

/** The defects of a roll, five side by side: what each is, where, and what it costs. */
export function DefectTable({ defects, unit }: Props) {
  const groups = Array.from({ length: Math.ceil(defects.length / perRow) }, (_, at) =>
    Array.from({ length: perRow }, (_, place) => defects[at * perRow + place]),
  );
  return groups.map((group, at) => (
    <View key={at}>
      <View style={styles.row}>
        <Text style={styles.cell}>瑕疵名</Text>
        {group.map((defect, place) => (
          <Text key={place} style={styles.cell}>
            {defect?.name}
          </Text>
        ))}
      </View>
      <View style={styles.row}>
        <Text style={styles.cell}>瑕疵位置</Text>
        {group.map((defect, place) => (
          <Text key={place} style={styles.cell}>
            {!!defect?.position && `${defect.position} ${unit}`}
            {!!defect?.deductPoints && <Text style={styles.points}>{`\n- ${defect.deductPoints} 分`}</Text>}
          </Text>
        ))}
      </View>
    </View>
  ));
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', borderTopWidth: 1, borderLeftWidth: 1, borderColor: 'black' },
  cell: {
    flex: 1,
    minHeight: 48,
    padding: 10,
    fontSize: 18,
    textAlign: 'center',
    color: 'black',
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderColor: 'black',
  },
  points: { color: 'red' },
});

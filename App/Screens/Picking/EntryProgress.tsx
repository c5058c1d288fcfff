import { StyleSheet, Text, View } from 'react-native';
import { PercentageBar } from '@/Components/Display/PercentageBar';
import { Colors, Texts } from '@/Theme/Themes';
import { figure, type Told } from '@/Utilities/figure';
import { floatNumberToFixed, getPercentage } from '@/Utilities/numbers';

type Props = {
  /** How many rolls there are, where that is told. */
  count?: number;
  current: number;
  /** The line, with the quantity that it wants. */
  line: Told<'quantity'>;
};

/** How much of what is wanted for a line is there. */
export const EntryProgress = ({ count, current, line }: Props) => (
  <View style={styles.progress}>
    <Text style={styles.figures}>
      {count !== undefined && <Text style={styles.count}>{`${count} 匹  `}</Text>}当前 / 总数量{'  '}
      <Text style={styles.current}>{floatNumberToFixed(current)}</Text> / {figure(line, 'quantity')}
    </Text>
    <View style={styles.bar}>
      <PercentageBar percentage={floatNumberToFixed(getPercentage(current, line.quantity))} />
    </View>
  </View>
);

const styles = StyleSheet.create({
  progress: { gap: 6, paddingHorizontal: 14, paddingVertical: 10, backgroundColor: Colors.snow },
  figures: Texts.quiet,
  count: { fontSize: 20, fontWeight: 'bold', color: Colors.primary },
  current: { fontWeight: 'bold', color: Colors.primary },
  bar: { flexDirection: 'row', height: 20 },
});

import { StyleSheet, Text, View } from 'react-native';
import { inks } from '@/Images/inks';
import { Colors, Shades } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { withUnits } from './withUnits';

type Props = {
  /** Nothing as long as it isn't known: 0 would be wrong. */
  content: string | false | null | undefined;
  /** Totals of several kinds: each has a line of its own, however many currencies are in it. */
  long?: boolean;
};

/** Further figures of a total, as in another currency, stay beside it. */
const lineEnds = /(?<=。)|(?<=，)(?=[^\d-])/;

/** The totals of what a list shows. */
export function SummaryBar({ content, long }: Props) {
  if (!content) return null;
  return (
    <View style={styles.bar}>
      <Icon name="tickDisc" size={16} color={inks.green} />
      <View style={styles.texts}>
        {(long ? content.split(lineEnds) : [content]).map((line) => (
          <Text key={line} style={styles.text}>
            {withUnits(line.replace(/，$/, ''))}
          </Text>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    width: '100%',
    padding: 8,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: '#F9FEF1',
    borderTopWidth: 1,
    borderTopColor: Colors.border,
  },
  texts: { flex: 1, marginLeft: 5 },
  text: { fontSize: 13, lineHeight: 17, color: Shades.strip },
});

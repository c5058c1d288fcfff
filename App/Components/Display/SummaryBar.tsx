import { StyleSheet, Text, View } from 'react-native';
import { inks } from '@/Images/inks';
import { isAndroid } from '@/Platform/platform';
import { Colors } from '@/Theme/Themes';
import { Icon } from '../Icon';

type Props = {
  content?: string;
  /** Totals that run over several lines, and need room between them. */
  long?: boolean;
};

/** The totals of what a list shows. */
export function SummaryBar({ content = 'title', long }: Props) {
  return (
    <View style={styles.bar}>
      <Icon name="tickDisc" size={16} color={inks.green} />
      <Text style={[styles.text, long ? styles.long : styles.short]}>{content}</Text>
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
  text: {
    flex: 1,
    marginLeft: 5,
    fontSize: 13,
    color: '#444',
  },
  short: isAndroid ? { lineHeight: 12.35, paddingBottom: 10 } : {},
  long: { lineHeight: 15 },
});

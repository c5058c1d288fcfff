/*
 * Shows a hint on a pale bar over the full width, after an amber alert icon.
 */
import { StyleSheet, Text, View } from 'react-native';
import { inks } from '@/Images/inks';
import { Shades } from '@/Theme/Themes';
import { Icon } from '../Icon';

type Props = { content?: string; fontSize?: number };

/** What to mind on this screen. */
export function NoticeBar({ content = 'title', fontSize = 11 }: Props) {
  return (
    <View style={styles.bar}>
      <Icon name="alertDisc" size={16} color={inks.amber} />
      <Text style={[styles.text, { fontSize }]}>{content}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { width: '100%', padding: 8, flexDirection: 'row', alignItems: 'center', backgroundColor: '#FDFBE7' },
  text: { flexShrink: 1, marginLeft: 5, paddingRight: 15, lineHeight: 14, color: Shades.strip },
});

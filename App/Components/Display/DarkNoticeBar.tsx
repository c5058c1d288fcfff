/*
 * Shows a white text on a dark bar over the full width, after an icon if one is given.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { IconName } from '@/Images/icons';
import { Shades } from '@/Theme/Themes';
import { Icon } from '../Icon';

type Props = { content?: string; icon?: IconName };

/**
 * The default text stands in only for undefined; an empty string stays empty. A long text shrinks
 * and wraps beside the icon.
 */
export function DarkNoticeBar({ content = 'title', icon }: Props) {
  return (
    <View style={styles.bar}>
      {icon && <Icon name={icon} size={16} color="white" />}
      <Text style={styles.text}>{content}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    width: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 10,
    paddingHorizontal: 20,
    backgroundColor: Shades.darkNotice,
  },
  text: { flexShrink: 1, color: 'white', fontSize: 12 },
});

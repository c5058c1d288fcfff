/*
 * Lays out a bar of three parts: a way to leave, a title of one line and room for more on the
 * right. The two sides grow alike, so the title keeps to the middle even while the right side is
 * empty.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { HeaderSide } from '../HeaderSide';

type Props = {
  title?: string;
  onLeave: () => void;
  leaveIcon?: 'back' | 'close';
  /** In place of the leaving icon. */
  left?: ReactNode;
  right?: ReactNode;
};

export function ModalHeader({ title, onLeave, leaveIcon = 'back', left, right }: Props) {
  // Anything falsy in `left`, such as the false of an unmet condition, brings the leaving icon
  // back. With a `left` of its own the bar doesn't call `onLeave`.
  return (
    <View style={styles.header}>
      <View style={styles.side}>{left || <HeaderSide left element={leaveIcon} onPress={onLeave} />}</View>
      <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      <View style={[styles.side, styles.right]}>{right}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    height: Metrics.navBarHeight,
    paddingHorizontal: 15,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.darkBorder,
  },
  side: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 16 },
  right: { justifyContent: 'flex-end' },
  title: { ...Texts.barTitle, maxWidth: '55%' },
});

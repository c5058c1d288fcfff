/*
 * Lays a count over the tab bar from outside the navigator, so its place is worked out from the
 * window and not from the tab itself.
 */
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useOpenTodos } from '@/Screens/Todos/useOpenTodos';
import { useAppSelector } from '@/Store/store';
import { Colors } from '@/Theme/Themes';

/** The number of open to-dos, at the upper right corner of their tab's picture, as long as nothing covers the tabs. */
export function TodoBadge() {
  // To-dos are the fourth of five equal tabs, whose middle lies at 0.7 of the width: on a window
  // 400 wide the badge starts at 284.
  const { width } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const covered = useAppSelector(({ nav }) => nav.routes.length > 1);
  const open = useOpenTodos();
  // Zero shows no badge.
  if (covered || !open) return null;
  return (
    <View style={[styles.badge, { left: 0.7 * width + 4, bottom: 38 + bottom }]}>
      <Text aria-label={`${open} 件待办`} style={styles.count}>
        {open}
      </Text>
    </View>
  );
}

/**
 * Without `pointerEvents` none, a tap on the badge wouldn't reach the tab below it.
 */
const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    minWidth: 21,
    paddingHorizontal: 5,
    alignItems: 'center',
    borderRadius: 10,
    backgroundColor: Colors.redDot,
    pointerEvents: 'none',
  },
  count: { fontSize: 12, lineHeight: 19, color: Colors.snow },
});

import { useEffect } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useNewest } from '@/Components/useNewest';
import { withData } from '@/Data/withData';
import { fetchTodoCount } from '@/Screens/Todos/queries';
import { useAppSelector } from '@/Store/store';
import { Colors } from '@/Theme/Themes';
import { events } from '@/Utilities/events';
import { getCurrentRoute } from '@/Utilities/routes';

const tabs = ['DashboardTab', 'Customer', 'Work', 'TodoList', 'Setting'];

/** The number of open to-dos, at the upper right corner of their tab's picture. */
export const TodoBadge = withData([fetchTodoCount], function TodoBadge({ todosCount }) {
  const { width } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const onTabs = useAppSelector(({ nav }) => tabs.includes(getCurrentRoute(nav)));
  const count = useNewest(() => todosCount.refetch());
  useEffect(() => events.on('updateTodoBadge', () => void count()), []);

  const open = todosCount.todos?.incompletedCount;
  if (!onTabs || !open) return null;
  return (
    <View style={[styles.badge, { left: 0.7 * width + 4, bottom: 38 + bottom }]}>
      <Text aria-label={`${open} 件待办`} style={styles.count}>
        {open}
      </Text>
    </View>
  );
});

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

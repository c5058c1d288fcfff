import { useEffect } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useNewest } from '@/Components/useNewest';
import { withData } from '@/Data/withData';
import { ifIphoneX } from '@/Platform/notch';
import { fetchTodoCount } from '@/Screens/Todos/queries';
import { useAppSelector } from '@/Store/store';
import { Colors } from '@/Theme/Themes';
import { events } from '@/Utilities/events';
import { getCurrentRoute } from '@/Utilities/routes';

const tabs = ['DashboardTab', 'Customer', 'Work', 'TodoList', 'Setting'];

/** The number of open to-dos, over their tab. */
export const TodoBadge = withData([fetchTodoCount], function TodoBadge({ todosCount }) {
  const { width } = useWindowDimensions();
  const onTabs = useAppSelector(({ nav }) => tabs.includes(getCurrentRoute(nav)));
  const count = useNewest(() => todosCount.refetch());
  useEffect(() => events.on('updateTodoBadge', () => void count()), []);

  const open = todosCount.todos?.incompletedCount;
  if (!onTabs || !open) return null;
  return (
    <View style={[styles.badge, { right: 20 + width / 5 }]}>
      <Text aria-label={`${open} 件待办`} style={styles.count}>
        {open}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    bottom: ifIphoneX(65, 32),
    minWidth: 21,
    paddingHorizontal: 5,
    alignItems: 'center',
    borderRadius: 10,
    backgroundColor: Colors.redDot,
    pointerEvents: 'none',
  },
  count: { fontSize: 12, lineHeight: 19, color: Colors.snow },
});

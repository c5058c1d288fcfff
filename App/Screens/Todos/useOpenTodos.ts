import { useEffect } from 'react';
import { useData } from '@/Data/withData';
import { events } from '@/Utilities/events';
import { fetchTodoCount } from './queries';

/** How many to-dos are open. Whoever changes one emits `updateTodoBadge`, and the number is asked for anew. */
export function useOpenTodos() {
  const { todosCount } = useData([fetchTodoCount], {});
  useEffect(() => events.on('updateTodoBadge', () => void todosCount.refetch()), []);
  return todosCount.todos?.incompletedCount;
}

import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ListEmptyView } from '@/Components/Lists/ListEmptyView';
import { SwipePaginatedList } from '@/Components/Lists/SwipePaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { LoadingOverlay } from '@/Components/LoadingOverlay';
import { NoAccess } from '@/Components/NoAccess';
import { RoundButton } from '@/Components/RoundButton';
import { StandIn } from '@/Components/StandIn';
import { TextButton } from '@/Components/TextButton';
import { Touchable } from '@/Components/Touchable';
import { fetchCurrentStaffWithMenu } from '@/Data/currentStaffQueries';
import type { TodoFragment } from '@/Data/generated/graphql';
import { isDenied, isOwn } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { ListFade } from '@/Images/ListFade';
import { TodoPicture } from '@/Images/TodoPicture';
import { navigate } from '@/Store/navigation';
import { Colors, Fonts, Shades, Texts } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import { events } from '@/Utilities/events';
import { useNewest } from '@/Utilities/useNewest';
import { deleteTodo, fetchTodoList, findTodos, toggleTodo } from '../todoQueries';
import { TodoHeader, type TodoSegment, todoSegments } from './TodoHeader';
import { TodoItem } from './TodoItem';
import { TodoSearchModal } from './TodoSearchModal';

/**
 * The variables are spread into the query as they stand, so a key here must be one that the to-do
 * query knows. 'all' adds nothing and therefore narrows nothing. FilterBar draws the tabs in the
 * order of these keys.
 */
const filters = {
  all: { title: '全部', variables: {} },
  mine: { title: '我的创建', variables: { sharedByOthers: false } },
  others: { title: '他人分享', variables: { sharedByOthers: true } },
  urgent: { title: '紧急', variables: { priority: 'urgent' } },
} as const;

/**
 * Derived from the object above, so a new entry there becomes a valid filter and a tab at once.
 */
type Filter = keyof typeof filters;

/** A keyword takes the place of the filter, and the other way round. */
type State = { segment: TodoSegment; filter?: Filter; keyword: string };

/**
 * Opens on the first segment with the filter 'all' and no keyword. The empty view for completed
 * to-dos leads back to that same first segment.
 */
const start: State = { segment: todoSegments[0], filter: 'all', keyword: '' };

/** The tab with what the signed-in staff member has to do: their own to-dos and those that others share with them. */
export const TodoList = withData(
  [fetchTodoList, findTodos, deleteTodo, toggleTodo, fetchCurrentStaffWithMenu],
  function TodoList({ todos, found, deleteTodo, toggleTodo, currentStaffWithMenu: { viewer }, navigation }) {
    const [searching, setSearching] = useState(false);
    // Turns the state into query variables. With the filter 'mine' and no keyword it gives the
    // segment's completed and orderBy, sharedByOthers: false and a null keyword. With a keyword
    // the filter is undefined, so the spread adds nothing. An empty keyword goes out as null
    // rather than as an empty string to match.
    const list = useNarrowedList(todos, 'todos', start, ({ segment, filter, keyword }) => ({
      completed: segment.completed,
      orderBy: segment.orderBy,
      ...(filter && filters[filter].variables),
      nameOrDescOrAssigneesNameCont: keyword || null,
    }));
    const { segment, filter, keyword } = list.state;

    // The badge counts what is listed here.
    useEffect(() => events.emit('updateTodoBadge'), [todos.edition]);
    // Others may have shared some since the tab was last open. Screens of a stack don't know this event, but tabs do.
    useEffect(() => navigation.addListener('tabPress' as 'focus', () => void todos.refetch()), []);

    // The question in check comes first, then send. closeRow is optional because the row may have
    // no open entry in the list at the time.
    const { submit: remove } = useSubmit<{ id: string; closeRow?: () => void }, void>({
      check: () => dialog.confirm({ title: '提醒', message: '确认要删除该件事项吗？' }),
      // The row is closed after the server has answered. If the deletion fails, the await throws
      // and closeRow is not reached, so this code leaves the row as it was.
      send: async ({ id, closeRow }) => {
        await deleteTodo({ variables: { input: { id } } });
        closeRow?.();
      },
      success: '删除成功',
      busy: '删除中...',
      doubt: false,
    });

    // The detail screen is editable just for the to-do's own creator; others open the same screen
    // with editable false. clickToggle is handed on untouched, and is undefined when the opening
    // comes from the edit action.
    const open = useNewest((data: TodoFragment, clickToggle?: (todo: TodoFragment | undefined) => unknown) =>
      navigate('CreateTodo', { data, clickToggle, editable: isOwn(viewer, data.creator) }),
    );
    // Asks the server whether a to-do is still in the state that the row shows, by searching for
    // its name among those equally completed or not. It gives false just when the whole answer
    // fits on one page and the id is missing from it. With 101 matches at 100 a page, totalPages
    // is 2 and it gives true without having found the id.
    const stands = useNewest(async ({ id, name, completedAt }: TodoFragment) => {
      // completedAt is a time or nothing, while the query wants a yes or no: a to-do with a time
      // is looked for among the completed ones.
      const asked = { perPage: 100, completed: !!completedAt, nameOrDescOrAssigneesNameCont: name };
      const { nodes, pageInfo } = (await found.ask(asked)).todos;
      // Of hundreds with the same words, only some are told.
      return pageInfo.totalPages > 1 || nodes.some((todo) => todo.id === id);
    });
    // Made once, because of the empty dependencies, so the rows are not given a new draw function
    // at each render. It keeps the toggleTodo, stands and open of the first render for good; a
    // plain closure over changing values would go stale here.
    const drawTodo = useCallback(
      ({ item }: { item: TodoFragment }) => (
        <TodoItem item={item} toggleTodo={toggleTodo} stands={stands} goDetail={open} />
      ),
      [],
    );

    return (
      <View style={styles.page}>
        <TodoHeader
          active={segment}
          onChange={(next) => list.narrow({ segment: next })}
          searched={!!keyword}
          onSearchClick={() => setSearching(true)}
        />
        <FilterBar chosen={filter} onChoose={(next) => list.narrow({ filter: next, keyword: '' })} />
        {isDenied(viewer, 'Todo') ? (
          <NoAccess />
        ) : (
          <View style={styles.list}>
            <SwipePaginatedList
              {...list.rows}
              renderItem={drawTodo}
              renderHiddenItem={({ item }, openRows) => {
                // To-dos shared by others have nothing behind them, so swiping them offers neither
                // edit nor delete.
                if (!isOwn(viewer, item.creator)) return null;
                const closeRow = openRows[item.id]?.closeRow;
                // Closes the row before leaving, so that it doesn't still stand swiped aside when
                // the user comes back.
                const edit = () => {
                  closeRow?.();
                  open(item);
                };
                return <RowActions onEdit={edit} onDelete={() => remove({ id: item.id, closeRow })} />;
              }}
              ListEmptyComponent={
                keyword ? (
                  <ListEmptyView />
                ) : segment.completed ? (
                  <View style={styles.empty}>
                    <StandIn
                      picture={<TodoPicture done />}
                      caption="您还没有完成的任务哦"
                      text="请到任务清单勾选任务完成"
                    />
                    <TextButton title="去勾选" onPress={() => list.narrow({ segment: todoSegments[0] })} />
                  </View>
                ) : (
                  <StandIn
                    picture={<TodoPicture />}
                    caption="您还没有创建任务哦"
                    text="在这里可以把您的工作记下来"
                    style={styles.empty}
                  />
                )
              }
              endSpace={90}
            />
            <View style={styles.create}>
              <ListFade />
              <View style={styles.createButton}>
                <RoundButton
                  title="创建任务"
                  icon="edit"
                  fontSize={16}
                  onPress={() => navigate('CreateTodo', { editable: true })}
                />
              </View>
            </View>
          </View>
        )}
        <LoadingOverlay loading={todos.loading && !todos.todos} />
        {searching && (
          <TodoSearchModal
            textInputText={keyword}
            onSearch={(text) => list.narrow({ keyword: text, filter: undefined })}
            onModalHide={() => setSearching(false)}
          />
        )}
      </View>
    );
  },
);

/**
 * While a keyword is in force, chosen is undefined and no tab is highlighted.
 */
type FilterBarProps = { chosen?: Filter; onChoose: (filter: Filter) => void };

/**
 * Object.keys gives plain strings, hence the cast back to Filter. Choosing a tab also empties the
 * keyword, which the list does in onChoose.
 */
const FilterBar = ({ chosen, onChoose }: FilterBarProps) => (
  <View role="tablist" style={styles.filters}>
    {(Object.keys(filters) as Filter[]).map((each) => (
      <Touchable
        key={each}
        role="tab"
        selected={each === chosen}
        onPress={() => onChoose(each)}
        style={[styles.filter, each === chosen && styles.chosen]}
      >
        <Text style={[styles.filterText, each === chosen && styles.chosenText]}>{filters[each].title}</Text>
      </Touchable>
    ))}
  </View>
);

/** Behind a to-do of one's own, once it is swiped aside. */
const RowActions = ({ onEdit, onDelete }: { onEdit: () => void; onDelete: () => void }) => (
  <View style={styles.actions}>
    <Touchable onPress={onEdit} style={[styles.action, styles.edit]}>
      <Text style={styles.actionText}>编辑</Text>
    </Touchable>
    <Touchable onPress={onDelete} style={[styles.action, styles.delete]}>
      <Text style={styles.actionText}>删除</Text>
    </Touchable>
  </View>
);

/**
 * The create area floats over the end of the list. Its 'box-none' lets touches beside the button
 * through to the rows below, and the list's endSpace of 90 is there so that the last row can be
 * scrolled clear of it.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.snow },
  filters: { flexDirection: 'row', gap: 10, paddingHorizontal: 15, paddingVertical: 12 },
  filter: {
    flex: 1,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.steel,
    borderRadius: 17,
  },
  chosen: { borderColor: Colors.primary, backgroundColor: Colors.primary },
  filterText: Texts.quiet,
  chosenText: { color: Colors.snow },
  list: { flex: 1 },
  actions: { flex: 1, flexDirection: 'row', justifyContent: 'flex-end' },
  action: { width: 75, alignItems: 'center', justifyContent: 'center' },
  edit: { backgroundColor: Shades.past },
  delete: { backgroundColor: Shades.urgent },
  actionText: { fontSize: Fonts.size.regular, color: Colors.snow },
  empty: { paddingTop: 60, gap: 20, alignItems: 'center' },
  create: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingTop: 30,
    paddingBottom: 16,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  createButton: {
    width: 180,
    flexDirection: 'row',
    borderRadius: 22,
    boxShadow: '0 4px 12px rgba(44, 141, 255, 0.35)',
  },
});

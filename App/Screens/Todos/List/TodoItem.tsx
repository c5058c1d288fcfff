/*
 * Draws one row of the to-do list and sends the tick for it. The row shows the listed state turned
 * round while a request runs and after it succeeded, until the list delivers a new object for the
 * item. Before sending, `stands` checks that the listed state still holds. The check mark and the
 * detail screen share the same `toggle`, so both go through this check and give the same messages.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CheckMark } from '@/Components/CheckMark';
import { AreaTexts, Touchable, TouchableArea } from '@/Components/Touchable';
import type { TodoFragment } from '@/Data/generated/graphql';
import type { Data } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { sends } from '@/Store/press';
import { Colors, Metrics, Shades, Texts } from '@/Theme/Themes';
import { getDueAtDate } from '@/Utilities/dates';
import { events } from '@/Utilities/events';
import { typeToLabel } from '@/Utilities/labels';
import { useNewest } from '@/Utilities/useNewest';
import type { toggleTodo } from '../todoQueries';

type Props = Data<[typeof toggleTodo]> & {
  item: TodoFragment;
  /** Whether it is still done, or still open, as it is listed here: whoever shares it may have ticked it. */
  stands: (todo: TodoFragment) => Promise<boolean>;
  /** `clickToggle` does what the check mark does. */
  goDetail: (todo: TodoFragment, clickToggle: () => unknown) => void;
};

/** A to-do in the list, to be ticked off there. */
export function TodoItem({ item, toggleTodo, stands, goDetail }: Props) {
  const { id, desc, name, creator, dueAt, priority, priorityLabel, overdue, overdueDays } = item;
  // `||` rather than `??`, so an empty description falls back to the name as well.
  const text = desc || name;
  /** The to-do as it was listed when it was ticked here: the mark stays until the list comes anew. */
  const [ticked, setTicked] = useState<TodoFragment>();
  // `!==` on two booleans turns the first round if the second is true. Open and not ticked: false
  // !== false gives false. Open and ticked here: false !== true gives true. A new object from the
  // list no longer equals `ticked`, and its own `completedAt` counts again.
  const wasCompleted = !!item.completedAt !== (ticked === item);
  // Ticking the same row a second time takes the first tick back instead of adding another.
  const turned = useNewest(() => setTicked(ticked === item ? undefined : item));
  // Each row sends its own: two that are ticked one after the other both count.
  const { submit: toggle, submitting } = useSubmit({
    send: async () => {
      // The mutation gets just the id and flips whatever state it finds. If somebody else has
      // ticked the to-do meanwhile, it would undo that, so then `changed` is emitted in its place.
      if (await stands(item)) await toggleTodo({ variables: { input: { id } } });
      else events.emit('changed');
    },
    success: wasCompleted ? '取消完成任务成功' : '完成任务成功',
    callback: turned,
  });
  // Unlike `wasCompleted`, this includes the running request, so the mark moves at the tap. If the
  // request fails, `submitting` ends with `ticked` unchanged and the mark goes back. The success
  // message uses `wasCompleted`, which doesn't turn while sending.
  const completed = !!item.completedAt !== (submitting || ticked === item);

  // A tap on the row opens the details and hands over the toggle; the check mark has a press of
  // its own inside.
  return (
    <TouchableArea onPress={() => goDetail(item, () => toggle())} style={styles.row}>
      <Touchable
        role="checkbox"
        checked={completed}
        label={`完成：${text}`}
        onPress={sends('toggleTodo', () => toggle())}
        style={styles.mark}
      >
        <CheckMark checked={completed} size={24} />
      </Touchable>
      <AreaTexts style={styles.texts}>
        <View style={styles.top}>
          <Text numberOfLines={1} style={styles.creator}>
            {creator.name}
          </Text>
          <Text style={styles.due}>{getDueAtDate(dueAt)}</Text>
        </View>
        <Text numberOfLines={2} style={[styles.text, completed && styles.struck]}>
          {text}
        </Text>
        {(priority !== 'normal' || overdue) && (
          <View style={styles.tags}>
            {priority !== 'normal' && (
              <Text style={[styles.tag, styles.urgent, completed && styles.past]}>
                {typeToLabel(priorityLabel)}
              </Text>
            )}
            {overdue && (
              <View style={styles.overdue}>
                <Text style={[styles.tag, styles.late, completed && styles.past]}>逾期</Text>
                <Text style={[styles.days, completed && styles.pastDays]}>{`${overdueDays ?? 0} 天`}</Text>
              </View>
            )}
          </View>
        )}
      </AreaTexts>
    </TouchableArea>
  );
}

/**
 * `late` has no rounding on its right, so that it joins `days` into one tag; the corners of the
 * pair are cut by `overdue`.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    backgroundColor: Colors.snow,
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.darkBorder,
  },
  mark: { width: 54, paddingTop: 15, paddingBottom: 15, alignItems: 'center' },
  texts: { flex: 1, paddingVertical: 15, paddingRight: 15, gap: 6 },
  top: {
    minHeight: 24,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
  },
  creator: { ...Texts.label, flexShrink: 1 },
  due: { ...Texts.note, flexShrink: 0 },
  text: { ...Texts.body, lineHeight: 22 },
  struck: { color: Colors.label, textDecorationLine: 'line-through' },
  tags: { flexDirection: 'row', gap: 8 },
  tag: {
    paddingHorizontal: 6,
    borderRadius: 2,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 20,
    color: Colors.snow,
  },
  urgent: { backgroundColor: Shades.urgent },
  late: { backgroundColor: '#FF6C00', borderTopRightRadius: 0, borderBottomRightRadius: 0 },
  past: { backgroundColor: Shades.past },
  overdue: { flexDirection: 'row', borderRadius: 2, overflow: 'hidden' },
  days: {
    paddingHorizontal: 6,
    fontSize: 12,
    lineHeight: 20,
    color: '#F85800',
    backgroundColor: Shades.lightOrange,
  },
  pastDays: { color: Shades.past, backgroundColor: '#EFF1F2' },
});

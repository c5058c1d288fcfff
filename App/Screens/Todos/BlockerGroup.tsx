/*
 * Draws a foldable group of records, each of which can be opened or voided. The parent holds the
 * open state and gets the touches back through `onToggle`. `model` picks a kind, and the kind
 * supplies the row's texts, the mutation that voids it and the screen it opens. `refetch` is
 * handed down through the rows to `useVoid`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { IconButton } from '@/Components/IconButton';
import { Touchable } from '@/Components/Touchable';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import { sendChange } from '@/Data/mutation';
import { seesCustomers } from '@/Data/permits';
import { props, withData } from '@/Data/withData';
import { useVoid } from '@/Forms/useVoid';
import { navigate } from '@/Store/navigation';
import { Colors, Fonts, Metrics } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { blockerKind, blockerTexts } from './blockerKinds';
import type { Blocker, BlockerGroup as Group } from './deleteListQueries';

/** `refetch` loads the list anew, and tells the screen that it was opened from. */
type Props = { group: Group; color?: string; open: boolean; onToggle: () => void; refetch: () => unknown };

/** The blockers of one kind, under a title that unfolds them. */
export function BlockerGroup({ group, color = Colors.content, open, onToggle, refetch }: Props) {
  // `model` can be missing; the rows then get an empty string, while the title still goes by
  // `modelLabel`.
  const { model, modelLabel, dependencies } = group;
  return (
    <View style={styles.group}>
      <Touchable onPress={onToggle} style={styles.header}>
        <View style={[styles.marker, { backgroundColor: color }]} />
        <Text style={[styles.title, { color }]}>
          {typeToLabel(modelLabel)}（{dependencies.length}）
        </Text>
        <Icon name={open ? 'up' : 'down'} size={16} color={Colors.label} />
      </Touchable>
      {open &&
        dependencies.map((record) => (
          <BlockerRow key={record.id} model={model ?? ''} record={record} refetch={refetch} />
        ))}
    </View>
  );
}

/**
 * `withData` brings the staff member and the route; `props` only types what the group passes in.
 */
const BlockerRow = withData(
  [fetchCurrentStaffWithRole, props<Pick<Props, 'refetch'> & { model: string; record: Blocker }>()],
  function BlockerRow({ currentStaffWithRole, model, record, refetch, route }) {
    // Everything that differs between models is read from the kind, and each part may be absent:
    // no `destroy` means no trash button, no `opens` means a row that can't be touched, no `label`
    // means the general question.
    const kind = blockerKind(model);
    const { label, destroy, nested, opens } = kind;
    // Both customer fields are emptied before the texts are built, so `blockerTexts` needs no
    // knowledge of permits.
    const known = seesCustomers(currentStaffWithRole.viewer)
      ? record
      : { ...record, customer: null, customerName: null };
    const [title, date, detail, extra] = blockerTexts(kind, known);
    const id = record.id!;

    // `destroy!` holds because only the trash button starts this, and it is drawn only where the
    // kind has a `destroy`. `sendChange` takes the document and route key first, then the
    // variables with the id. `blocked` is filled in for nested kinds alone.
    const voiding = useVoid({
      question: {
        title: '提醒',
        message: label ? `您确定要作废${label}吗？ ` : '是否删除当前的列表下的数据吗？',
        confirm: '确认',
      },
      send: (voided) =>
        sendChange(destroy!.document, { routeKey: route.key })({ variables: { input: { id: voided } } }),
      success: '作废单项成功',
      refetch,
      blocked: nested && { destroyingType: model, OtherDeleteList: true },
    });

    // `opens(id)` returns the arguments for `navigate` as a list, hence the spread. The check
    // inside the handler repeats `disabled` so that the types hold.
    return (
      <View style={styles.row}>
        <Touchable disabled={!opens} onPress={() => opens && navigate(...opens(id))} style={styles.texts}>
          <View style={styles.line}>
            <Text style={styles.name}>{title}</Text>
            <Text style={styles.note}>{date}</Text>
          </View>
          <View style={styles.line}>
            <Text style={[styles.note, styles.detail]}>{detail}</Text>
            <Text style={styles.note}>{extra}</Text>
          </View>
        </Touchable>
        {destroy && (
          <IconButton
            name="trash"
            label={`作废 ${title}`}
            size={20}
            color={Colors.error}
            onPress={() => void voiding.destroy(id)}
            style={styles.void}
          />
        )}
      </View>
    );
  },
);

/**
 * Title and detail take the free width, so date and extra keep their own at the right edge.
 */
const styles = StyleSheet.create({
  group: { backgroundColor: Colors.snow },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 48, paddingHorizontal: 15 },
  marker: { width: 4, height: 16, borderRadius: 2 },
  title: { flex: 1, fontSize: Fonts.size.medium, fontWeight: 'bold' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.border,
  },
  texts: { flex: 1, gap: 6, paddingVertical: 12, paddingLeft: 15 },
  line: { flexDirection: 'row', gap: 10 },
  name: { flex: 1, fontSize: Fonts.size.medium, color: Colors.content },
  detail: { flex: 1 },
  note: { fontSize: Fonts.size.small, color: Colors.description },
  void: { width: 48, height: 48 },
});

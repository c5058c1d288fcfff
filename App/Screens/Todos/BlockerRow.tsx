/*
 * Supplies the title and the rows of a foldable group as two separate components, leaving it to
 * the caller to place them and to hide the rows while `open` is false. A row looks up its kind by
 * `model` and takes from it the texts, the target screen and the way to void. It takes no reload
 * callback from its caller.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { IconButton } from '@/Components/IconButton';
import { Touchable } from '@/Components/Touchable';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import { seesCustomers } from '@/Data/permits';
import { props, withData } from '@/Data/withData';
import { useVoid } from '@/Forms/records/useVoid';
import { navigate } from '@/Store/navigation';
import { Colors, Fonts, Metrics, Texts } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { blockerKind, blockerTexts, voidOf } from './blockerKinds';
import type { Blocker, BlockerGroup } from './deleteListQueries';

/**
 * `color` tints both the marker and the title, and falls back to the content colour.
 */
type HeadProps = { group: BlockerGroup; color?: string; open: boolean; onToggle: () => void };

/** The title of the blockers of one kind; a touch unfolds them. */
export const BlockerHead = ({ group, color = Colors.content, open, onToggle }: HeadProps) => (
  <Touchable expanded={open} onPress={onToggle} style={styles.head}>
    <View style={[styles.marker, { backgroundColor: color }]} />
    <Text style={[styles.title, { color }]}>
      {typeToLabel(group.modelLabel)}（{group.dependencies.length}）
    </Text>
    <Icon name={open ? 'up' : 'down'} size={16} color={Colors.label} />
  </Touchable>
);

type Props = {
  /**
   * Selects the kind, and is also sent along as `destroyingType` when a nested kind is blocked.
   */
  model: string;
  record: Blocker;
};

export const BlockerRow = withData(
  [fetchCurrentStaffWithRole, props<Props>()],
  function BlockerRow({ currentStaffWithRole, model, record, route }) {
    const kind = blockerKind(model);
    const { label, destroy, nested, opens } = kind;
    // This copy without the customer serves the texts only; voiding below works from `record`
    // itself.
    const known = seesCustomers(currentStaffWithRole.viewer)
      ? record
      : { ...record, customer: null, customerName: null };
    const [title, date, detail, extra] = blockerTexts(kind, known);
    const id = record.id!;

    // `voids(...)` returns the press handler. A bill is passed as its id alone; other kinds pass
    // the record, overlaid with what `whole` adds. `id` is written last, so neither of them can
    // replace it. `voidOf` contributes the part that depends on the kind and the route.
    const { voids } = useVoid({
      question: {
        title: '提醒',
        message: label ? `您确定要作废${label}吗？ ` : '是否删除当前的列表下的数据吗？',
        confirm: '确认',
      },
      ...voidOf(kind, route.key),
      success: '作废单项成功',
      blocked: nested && { destroyingType: model, OtherDeleteList: true },
    });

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
            label={`作废 ${title ?? ''}`}
            size={20}
            color={Colors.error}
            onPress={voids(kind.isBill ? id : { ...record, ...kind.whole?.(record), id })}
            style={styles.void}
          />
        )}
      </View>
    );
  },
);

/**
 * The row pads 15 on the right for texts without a button. The button cancels that with its margin
 * of -15 and reaches the edge; its icon of 20 in a width of 48 then leaves 14 beside it, close to
 * the same line.
 */
const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
    marginTop: 10,
    paddingHorizontal: 15,
    backgroundColor: Colors.snow,
  },
  marker: { width: 4, height: 16, borderRadius: 2 },
  title: { flex: 1, fontSize: Fonts.size.medium, fontWeight: 'bold' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingRight: 15,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.border,
    backgroundColor: Colors.snow,
  },
  texts: { flex: 1, gap: 6, paddingVertical: 12, paddingLeft: 15 },
  line: { flexDirection: 'row', gap: 10 },
  name: { ...Texts.large, flex: 1 },
  detail: { flex: 1 },
  note: Texts.quiet,
  // Its icon stands in the middle, and not everybody has it.
  void: { width: 48, height: 48, marginRight: -15 },
});

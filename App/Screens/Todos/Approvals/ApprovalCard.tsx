/*
 * Draws one pending approval and leads to the decision on it. What is shown comes from the
 * functions of its kind, which turn the record into a heading, labelled rows, pictures and
 * foldable lines; the card only arranges them. Approving or refusing happens on the AuditingEdit
 * route, which is handed a function that reads the list again and names the facts that differ from
 * those on this card.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Badges } from '@/Components/Display/Badges';
import { LabelledRow, RecordCard } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import type { AuditingFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { ColorSet, Colors, Fonts, Shades, Texts } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { AuditingHistory } from './AuditingHistory';
import type { ApprovalKind, Heading, Row } from './approvalKinds';

/**
 * To the card the record is a bare object or null; apart from delAuditing, its fields are read by
 * the functions of the kind.
 */
type Approval = AuditingFragment & { auditable: object | null };

type Props = {
  kind: ApprovalKind;
  data: Approval;
  /** Reads all that waits anew. */
  read: () => Promise<readonly Approval[]>;
};

/** What one decides by, as texts. */
const factsOf = (kind: ApprovalKind, approval: Approval | undefined): string[] => {
  const record = approval?.auditable;
  if (!record) return [];
  // The rows of the folded lines count as well, so a price that changed inside a line is noticed
  // even if nobody unfolded it.
  const rows = [kind.rows(record, approval), kind.lines?.(record).flatMap((line) => line.rows) ?? []].flat();
  // Label and value become one text, so a value in parts compares as a whole: ['单价：', ['2', ' 元']]
  // gives '单价：2 元'. Rows left out by a condition add nothing.
  return rows.flatMap((row) => (row ? row.flat().join('') : []));
};

/** The place of a picture is framed even when it is empty. */
const noPictures = [{ url: '' }];

/**
 * Has two layouts. With a title, time and maker stand beneath it, in that order; without one, they
 * share a single line with left, maker first.
 */
function Head({ title, before, after, badges = [], left, by, at }: Heading) {
  const made = [formatTime(at), by].filter(Boolean);
  // Only an undefined title picks the short layout. If that has nothing to say either, no empty
  // line is left behind.
  if (title === undefined) {
    if (!left && !made.length) return null;
    return (
      <View style={styles.head}>
        {!!left && <Text style={styles.left}>{left}</Text>}
        <Text style={[styles.made, styles.atRight]}>{made.reverse().join('  ')}</Text>
      </View>
    );
  }
  return (
    <>
      <Text numberOfLines={2} style={styles.title}>
        {!!before && <Text style={styles.pressing}>{before}</Text>}
        {title}
      </Text>
      {!!after && (
        <View style={styles.remark}>
          <Icon name="alert" size={14} color={orange} />
          <Text style={styles.remarkText}>{after}</Text>
        </View>
      )}
      <Badges badges={badges} />
      <Text numberOfLines={1} style={styles.made}>
        {made.join(' ')}
      </Text>
    </>
  );
}

/**
 * In a value made of parts, those at odd positions are highlighted: of '单价从 ', '18 元/米', ' 修改为 ',
 * '17 元/米' these are the two prices. Any other value passes through as it is.
 */
const valueOf = (value: Row[1]) =>
  Array.isArray(value) ? (
    <Text style={styles.value}>
      {value.map((part, index) => (
        <Text key={index} style={index % 2 === 1 && styles.pressing}>
          {part}
        </Text>
      ))}
    </Text>
  ) : (
    (value as Exclude<Row[1], readonly string[]>)
  );

/** Four facts in two columns. */
function Columns({ rows }: { rows: readonly Row[] }) {
  // The first two rows go left and the rest right. Each column takes the label of its first row as
  // key, so both halves need a row.
  return (
    <View style={styles.columns}>
      {[rows.slice(0, 2), rows.slice(2)].map((pair) => (
        <View key={pair[0]![0]} style={styles.column}>
          {pair.map(([label, value]) => (
            <Text key={label} style={styles.fact}>
              <Text style={styles.label}>{label}</Text>
              {value}
            </Text>
          ))}
        </View>
      ))}
    </View>
  );
}

/** Something that waits for approval: who wants it, what one decides by, the decision, and those before it. */
export function ApprovalCard({ kind, data: approval, read }: Props) {
  // Stands before the early return below, since hooks must run in the same order on each render.
  const [unfolded, setUnfolded] = useState(false);
  const record: { delAuditing?: { id: string } | null } | null = approval.auditable;
  if (!record) return null;

  // A kind without a heading gets no title, and so the short layout with creator and time.
  const heading = kind.heading?.(record, approval) ?? { by: approval.creator?.name, at: approval.createdAt };
  // Undefined means that the kind has no pictures, and no images are passed on. An empty array is
  // different: it gets the placeholder.
  const pictures = kind.pictures?.(record, approval);
  const lines = kind.lines?.(record) ?? [];
  const facts = kind.rows(record, approval).filter((row) => !!row);
  // The fact that doubles as a switch for the lines. It is falsy when there are no lines or no
  // label matches, and then the next filter removes nothing.
  const unfolding = lines.length > 0 && facts.find(([label]) => label === kind.unfoldedBy);
  const rows = facts.filter((row) => row !== unfolding);
  // A kind that opens nothing leaves route undefined, which makes the card untouchable as a whole.
  const [route, params] = kind.opens?.(record) ?? [];
  const unfold = () => setUnfolded(!unfolded);
  const foldText = unfolded ? '收起' : `展开全部${lines.length}个产品`;
  const arrow = <Icon name={unfolded ? 'up' : 'down'} size={14} color={Shades.toggle} />;
  // Compares the facts this card was drawn with to those read just now, and returns the new ones
  // as text. If a price went from 2 to 20, the text with 20 is not among the seen ones and is
  // returned. An approval that is no longer in the list has no facts, which gives an empty string.
  const changes = async () => {
    const now = (await read()).find(({ id }) => id === approval.id);
    const seen = factsOf(kind, approval);
    return factsOf(kind, now)
      .filter((fact) => !seen.includes(fact))
      .join('\n');
  };
  // Returns the press handler for one of the two answers. changes is passed as a function, so the
  // comparison is made when the next screen calls it, not at the press.
  const decide = (approve: boolean) => () =>
    navigate('AuditingEdit', {
      auditingId: approval.id,
      approve,
      changes,
      creator: approval.creator,
    });

  // Built once, then placed by the flags of the kind: above the buttons, before the worded toggle,
  // or below the arrow. While folded it is false, which React draws as nothing.
  const unfoldedLines = unfolded && (
    <View style={styles.lines}>
      {lines.map(({ id, badge, ...line }, index) => (
        <RecordLine key={id} index={index} {...line}>
          <Badges badges={[[badge, 'blue']]} />
        </RecordLine>
      ))}
    </View>
  );

  // In columns, the first four facts take the place of the heading and the rest form a second
  // grid, so no rows are passed. Otherwise the heading leads and the facts follow as rows.
  return (
    <RecordCard
      record={approval}
      title={kind.inColumns ? <Columns rows={rows.slice(0, 4)} /> : <Head {...heading} />}
      rows={kind.inColumns ? [] : rows.map(([label, value]) => [label, valueOf(value)] as const)}
      images={pictures && (pictures.length ? pictures : noPictures)}
      onPress={route ? () => navigate(route, { ...params, approval }) : undefined}
    >
      {kind.inColumns && <Columns rows={rows.slice(4)} />}
      {unfolding && (
        <LabelledRow label={unfolding[0]}>
          <Touchable expanded={unfolded} onPress={unfold} hitSlop={8} style={styles.unfolding}>
            <Text style={styles.value}>{unfolding[1]}</Text>
            {arrow}
          </Touchable>
        </LabelledRow>
      )}
      {kind.unfoldsAbove && unfoldedLines}
      {record.delAuditing?.id === approval.id && <Text style={styles.voids}>{`申请作废${kind.title}`}</Text>}
      {approval.canApprove && (
        <View style={styles.buttons}>
          <Button title="审核通过" onPress={decide(true)} style={styles.button} />
          <Button title="拒绝审核" look="ghost" onPress={decide(false)} style={styles.button} />
        </View>
      )}
      <AuditingHistory histories={approval.histories} />
      {kind.unfoldsInWords && unfoldedLines}
      {lines.length > 0 && !kind.unfoldsAbove && (
        <Touchable
          label={foldText}
          expanded={unfolded}
          onPress={unfold}
          style={[styles.toggle, !kind.unfoldsInWords && styles.arrow]}
        >
          {kind.unfoldsInWords && <Text style={styles.toggleText}>{foldText}</Text>}
          {arrow}
        </Touchable>
      )}
      {!kind.unfoldsAbove && !kind.unfoldsInWords && unfoldedLines}
    </RecordCard>
  );
}

/**
 * Must stand before the styles, which read it while the module loads. Head can use it from above
 * because it runs later, when drawn.
 */
const orange = Shades.pending;

/**
 * In the toggle's style array arrow comes after toggle, so its alignment to the right wins over
 * the centring.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 10, rowGap: 4 },
  left: Texts.text,
  atRight: { marginLeft: 'auto' },
  made: { fontSize: 13, color: Colors.label },
  title: { fontSize: 20, fontWeight: 'bold', color: ColorSet.title },
  pressing: { color: orange },
  remark: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  remarkText: { fontSize: 13, color: orange },
  columns: { flexDirection: 'row' },
  column: { flex: 1, gap: 4, paddingRight: 6 },
  fact: { fontSize: 13, lineHeight: 20, color: ColorSet.title },
  label: { color: Shades.smoke },
  value: { fontSize: Fonts.size.regular, lineHeight: 21, color: ColorSet.title },
  unfolding: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  voids: { marginTop: 10, fontSize: Fonts.size.regular, color: Colors.fire },
  buttons: { flexDirection: 'row', gap: 10, marginTop: 14 },
  button: { flex: 1 },
  lines: { marginTop: 12 },
  // The height of the toggle parts it from the end of the card.
  toggle: {
    height: 44,
    marginBottom: -12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
  },
  arrow: { justifyContent: 'flex-end' },
  toggleText: { fontSize: Fonts.size.small, color: Shades.toggle },
});

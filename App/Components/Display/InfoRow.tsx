import type { ReactElement } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { withUnits } from './withUnits';

type Props = {
  /** What the value is called. */
  children: string;
  /** A text, or an element that is drawn as it is. */
  extra?: string | number | ReactElement | false | null;
  /** The value under its name instead of beside it. */
  mode?: 'horizontal' | 'vertical';
  /** Shows a long text whole. */
  wrap?: boolean;
  /** Its place in the block: a line parts it from the row above. */
  index?: number;
};

/** A value of a record or of a draft, and what it is called. */
export function InfoRow({ children, extra, mode = 'horizontal', wrap = false, index = 0 }: Props) {
  const vertical = mode === 'vertical';
  return (
    <View style={[styles.row, vertical && styles.column, index > 0 && styles.parted]}>
      <Text style={styles.label}>{children}</Text>
      {typeof extra === 'object'
        ? extra
        : !!extra && (
            <Text numberOfLines={wrap ? undefined : 1} style={[styles.value, !vertical && styles.beside]}>
              {withUnits(extra)}
            </Text>
          )}
    </View>
  );
}

type Row = readonly [name: string, value: Props['extra'], mode?: Props['mode']];

/** Several values in one block. Long texts show whole. */
export const InfoRows = ({ rows }: { rows: readonly Row[] }) =>
  rows.map(([name, value, mode], index) => (
    <InfoRow key={`${index} ${name}`} index={index} wrap mode={mode} extra={value}>
      {name}
    </InfoRow>
  ));

const styles = StyleSheet.create({
  row: {
    minHeight: 40,
    paddingVertical: 10,
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: 20,
  },
  column: { flexDirection: 'column', justifyContent: 'flex-start', gap: 6 },
  parted: { borderTopWidth: Metrics.hairlineWidth, borderTopColor: Colors.darkBorder },
  label: Texts.paragraph,
  value: Texts.quietParagraph,
  beside: { flex: 1, textAlign: 'right' },
});

/*
 * Rebuilds the history of an ordered quantity from changes that may each hold only part of it, and
 * shows it as a card of timed rows. It first works back to the oldest known state, then replays
 * the changes forward.
 */
import { StyleSheet, Text } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { InfoRows } from '@/Components/Display/InfoRow';
import type { ProductionFragment } from '@/Data/generated/graphql';
import { Texts } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { unitValueToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';

type Line = Pick<
  NonNullable<ProductionFragment['orderItem']>,
  'quantity' | 'quantityUnit' | 'quantityChanges'
>;
type Change = Line['quantityChanges'][number];

/**
 * Turns one side of a change into an object keyed by column name; columns the change does not
 * mention are absent, so spreading it leaves them alone.
 */
const valuesOf = ({ dataChangeAttributes }: Change, side: 'previousValue' | 'currentValue') =>
  Object.fromEntries(dataChangeAttributes.map((attribute) => [attribute.column, attribute[side]]));

const textOf = ({ 下单数量: quantity, 数量单位: unit }: ReturnType<typeof valuesOf>) =>
  `${floatNumberToFixed(quantity)} ${unitValueToLabel[unit ?? ''] ?? ''}`;

/**
 * How often what was ordered has changed, the oldest change first; the line has the newest first. A change may name only the
 * quantity or only the unit: the other one is that of its time.
 */
export function orderedQuantities({ quantity, quantityUnit, quantityChanges }: Line) {
  // Later arguments win, so each column ends with its oldest previous value, and one that never
  // changed keeps today's. With 90 now and changes 120→90 and 100→120, it starts at 100.
  let running = Object.assign(
    { 下单数量: String(quantity), 数量单位: quantityUnit },
    ...quantityChanges.map((change) => valuesOf(change, 'previousValue')),
  );
  return quantityChanges.toReversed().map((change) => {
    const before = { ...running, ...valuesOf(change, 'previousValue') };
    // Carried into the next round, so this must come after before is taken.
    running = { ...running, ...valuesOf(change, 'currentValue') };
    return [
      formatTime(change.dataChangeAttributes[0]?.createdAt),
      `${textOf(before)} → ${textOf(running)}`,
    ] as const;
  });
}

export const OrderedQuantities = ({ line }: { line: Line }) => (
  <Card style={styles.card}>
    <Text style={Texts.title}>下单数量变更</Text>
    <InfoRows rows={orderedQuantities(line)} />
  </Card>
);

const styles = StyleSheet.create({ card: { marginHorizontal: 10, paddingHorizontal: 15 } });

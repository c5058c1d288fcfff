import { StyleSheet, Text, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { Facts } from '@/Components/Display/Facts';
import { withUnits } from '@/Components/Display/withUnits';
import type { ReceptionItemFragment } from '@/Data/generated/graphql';
import { Colors, Texts } from '@/Theme/Themes';
import { figure, type Told, unitFor } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { goodsOf } from '../goodsOf';

type Label = Parameters<typeof typeToLabel>[0];

type Props = {
  data: ReceptionItemFragment;
  /** The line of the order, which counts in its own unit what the customer got. */
  ordered?: Told<'shippedQuantity'>;
};

/** A quantity, and what it has more or less than the one before it on the way through the company. */
type Row = readonly [label: string, value: string, difference?: number, unit?: Label];

const Compared = ({ row: [, value, difference, unit] }: { row: Row }) => {
  const off = floatNumberToFixed(difference);
  return (
    <View style={styles.values}>
      <Text style={styles.value}>{withUnits(value)}</Text>
      {off !== 0 && (
        <Text style={[styles.value, { color: off < 0 ? Colors.negative : Colors.redDot }]}>
          {`误差：${off} ${typeToLabel(unit)}`}
        </Text>
      )}
    </View>
  );
};

/** The quantities of a line side by side: sent, labelled, received, rolled, shipped and payable. */
export function GoodQuantityComparisonCard({ data, ordered }: Props) {
  const goods = goodsOf(data.productVariant);
  const unit = data.quantityUnitLabel;
  /** A figure with two decimals, like those beside it, to be compared. */
  const fixed = (name: 'expectedQuantity' | 'receivedQuantity' | 'completedQuantity') =>
    `${data[name].toFixed(2)} ${unitFor(data, name)}`;
  const { unifieldLabelUnitLabel, unifieldShippedUnitLabel, unifiedFinancialQuantityUnitLabel } = data;
  const rows: Row[] = [
    ['出厂数量：', fixed('expectedQuantity')],
    ['不干胶数量：', `${data.labelQuantity ?? ''}`, data.labelCompletedDiff, unifieldLabelUnitLabel],
    ['到货数量：', fixed('receivedQuantity'), data.receivedExpectedDiff, unit],
    ['打卷数量：', fixed('completedQuantity'), data.completedReceivedDiff, unit],
    [
      '实发数量：',
      ordered ? figure(ordered, 'shippedQuantity') : figure(data, 'expectedQuantity', 0),
      data.shippedLabelDiff,
      unifieldShippedUnitLabel,
    ],
    [
      '应付数量：',
      `${data.totalFinancialQuantity ?? ''}`,
      data.financialLabelDiff,
      unifiedFinancialQuantityUnitLabel,
    ],
  ];
  return (
    <Card style={styles.card}>
      <Facts
        facts={[
          ['货号：', goods.name],
          ['颜色：', goods.color],
          ...rows.map((row) => [row[0], <Compared key={row[0]} row={row} />] as const),
        ]}
      />
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: 10, paddingHorizontal: 15 },
  values: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 },
  value: Texts.paragraph,
});

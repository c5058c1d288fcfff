import { StyleSheet, Text, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import type { ReceptionItemFragment } from '@/Data/generated/graphql';
import { Colors, Fonts } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { Facts } from './Facts';
import { goodsOf } from './goodsOf';

type Label = Parameters<typeof typeToLabel>[0];

type Props = {
  data: ReceptionItemFragment;
  /** To the customer. */
  shippedQuantity?: number;
};

/** A quantity on its way through the company, with what it has more or less than the one before it. */
function Compared({ value, difference, unit }: { value: string; difference?: number; unit?: Label }) {
  const off = floatNumberToFixed(difference);
  return (
    <View style={styles.values}>
      <Text style={styles.value}>{value}</Text>
      {off !== 0 && (
        <Text style={[styles.value, { color: off < 0 ? Colors.negative : Colors.redDot }]}>
          {`误差：${off} ${typeToLabel(unit)}`}
        </Text>
      )}
    </View>
  );
}

/** The quantities of a line side by side: sent, labelled, received, rolled, shipped and payable. */
export function GoodQuantityComparisonCard({ data, shippedQuantity }: Props) {
  const goods = goodsOf(data.productVariant);
  const unit = data.quantityUnitLabel;
  const inUnit = (value: number | string) => `${value} ${typeToLabel(unit)}`;
  return (
    <Card style={styles.card}>
      <Facts
        facts={[
          ['货号：', goods.name],
          ['颜色：', goods.color],
          ['出厂数量：', inUnit(data.expectedQuantity.toFixed(2))],
          [
            '不干胶数量：',
            <Compared
              key="label"
              value={`${data.labelQuantity}`}
              difference={data.labelCompletedDiff}
              unit={data.unifieldLabelUnitLabel}
            />,
          ],
          [
            '到货数量：',
            <Compared
              key="received"
              value={inUnit(data.receivedQuantity.toFixed(2))}
              difference={data.receivedExpectedDiff}
              unit={unit}
            />,
          ],
          [
            '打卷数量：',
            <Compared
              key="rolled"
              value={inUnit(data.completedQuantity.toFixed(2))}
              difference={data.completedReceivedDiff}
              unit={unit}
            />,
          ],
          [
            '实发数量：',
            <Compared
              key="shipped"
              value={inUnit(floatNumberToFixed(shippedQuantity))}
              difference={data.shippedLabelDiff}
              unit={data.unifieldShippedUnitLabel}
            />,
          ],
          [
            '应付数量：',
            <Compared
              key="payable"
              value={`${data.totalFinancialQuantity}`}
              difference={data.financialLabelDiff}
              unit={data.unifiedFinancialQuantityUnitLabel}
            />,
          ],
        ]}
      />
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: 10, paddingHorizontal: 15 },
  values: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 },
  value: { fontSize: Fonts.size.small, lineHeight: 20, color: Colors.content },
});

/*
 * Draws the card of one order line in production, with one block for what is being made and one
 * for what is done. Both blocks come from the same small component and differ only in name, tone
 * and figures. Pressing the card opens the whole order.
 */
import { StyleSheet, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { LabelledRow, RecordCard } from '@/Components/Display/RecordCard';
import type { FollowedOrderItemsQuery } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Colors, Metrics } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel, unitValueToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { getTextWithPrefix } from '@/Utilities/texts';

type Props = {
  data: FollowedOrderItemsQuery['orderItems']['nodes'][number];
  /**
   * Replaces the customer by the order number in the first row, so that the card can still be told
   * apart.
   */
  hideCustomer: boolean;
};

/**
 * Shares its name with the component below, which TypeScript allows because types and values are
 * kept apart. Length and weight are only rounded and labelled, never converted, so they must
 * arrive in metres and kilograms.
 */
type Stage = { name: string; tone: 'orange' | 'green'; rolls: number; length: number; weight: number };

/** The company reckons lengths in metres and weights in kilograms. */
const Stage = ({ name, tone, rolls, length, weight }: Stage) => (
  <View style={styles.stage}>
    <Badges badges={[[name, tone]]} />
    <LabelledRow label="匹数">{rolls} 匹</LabelledRow>
    <LabelledRow label="数量">
      {floatNumberToFixed(length)} {unitValueToLabel.meter} | {floatNumberToFixed(weight)}{' '}
      {unitValueToLabel.kg}
    </LabelledRow>
  </View>
);

/** A line of an order with what of it is being made and what is done. */
export function OrderItemProductionItem({ data, hideCustomer }: Props) {
  const { order, productVariant: variant } = data;
  // Joins the type and the code of the variant into the text of a single badge.
  const kind = typeToLabel(variant.variantTypeLabel) + getTextWithPrefix(variant.variantCode);
  return (
    <RecordCard
      record={data}
      title={variant.name}
      badges={[[kind]]}
      rows={[
        hideCustomer ? ['订单号', order.orderNumber] : ['客户', order.customerName],
        ['数量', figure(data, 'quantity')],
        ['交付', formatDate(order.dueAt) || '-'],
      ]}
      images={variant.images}
      onPress={() => navigate('OrderDetail', { data: { id: order.id } })}
    >
      <View style={styles.stages}>
        <Stage
          name="生产中"
          tone="orange"
          rolls={data.completingBatchCount}
          length={data.completingLength}
          weight={data.completingWeight}
        />
        <Stage
          name="已完成"
          tone="green"
          rolls={data.completedBatchCount}
          length={data.completedLength}
          weight={data.completedWeight}
        />
      </View>
    </RecordCard>
  );
}

/**
 * The line above the stages sets them off from the rows of the card.
 */
const styles = StyleSheet.create({
  stages: {
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  stage: { marginTop: 12 },
});

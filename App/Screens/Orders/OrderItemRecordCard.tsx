/*
 * Draws a single order line as a card under its order's number, with that order's standing as the
 * badge and its images. Below the rows it sets the shipped quantity against the ordered one, as
 * figures and as a bar. A press leads to the order, not to the line, and passes on only the
 * order's id.
 */
import { StyleSheet, Text, View } from 'react-native';
import { PercentageBar } from '@/Components/Display/PercentageBar';
import { RecordCard } from '@/Components/Display/RecordCard';
import type { OrderItemRecordFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Colors, Texts } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';
import { getPercentage } from '@/Utilities/numbers';
import { standingOf } from './standingOf';

type Props = {
  item: OrderItemRecordFragment;
  /**
   * Set to false where the card shouldn't lead anywhere: it then gets no onPress at all, rather
   * than one that does nothing.
   */
  opens?: boolean;
};

/** A line of an order among those of other orders, with how much of it has left. Opens its order. */
export function OrderItemRecordCard({ item, opens = true }: Props) {
  const { order, productVariant: variant, quantity, shippedQuantity } = item;
  return (
    <RecordCard
      record={item}
      title={order.orderNumber}
      badges={[[standingOf(order), 'blue']]}
      rows={[
        ['货号', variant.name],
        ['品名', variant.title],
        ['颜色', variant.variantCode],
      ]}
      images={order.images}
      onPress={opens ? () => navigate('OrderDetail', { data: { id: order.id } }) : undefined}
    >
      <View style={styles.progress}>
        <Text style={styles.caption}>出仓数量 / 下单数量</Text>
        <Text style={styles.quantities}>
          <Text style={{ color: Colors.primary }}>{figure(item, 'shippedQuantity')}</Text>
          {` / ${figure(item, 'quantity')}`}
        </Text>
        <PercentageBar percentage={getPercentage(shippedQuantity, quantity)} />
      </View>
    </RecordCard>
  );
}

const styles = StyleSheet.create({
  progress: { gap: 4 },
  caption: Texts.label,
  quantities: Texts.body,
});

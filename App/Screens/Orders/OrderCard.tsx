import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CheckMark } from '@/Components/CheckMark';
import { Icon } from '@/Components/Icon';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { Touchable } from '@/Components/Touchable';
import type { OrderCardFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Colors, Fonts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { getPercentage } from '@/Utilities/numbers';
import { OrderBadges } from './OrderBadges';
import { OrderCardItem } from './OrderCardItem';
import { OrderTitle } from './OrderTitle';
import type { OrderSight } from './orderSight';

type Order = OrderCardFragment & { refetch?: () => unknown };

type Props = Pick<OrderSight, 'hideCustomer' | 'showCost'> & {
  /** Its `refetch` is called when the order has changed on the screen that the card opens. */
  data: Order;
  route?: string;
  /** Orders are being selected: a touch selects this one, or takes it out. */
  batchOperate?: boolean;
  checkedValues?: readonly { id: string }[];
  onChangeChecked?: (order: Order) => void;
};

/** An order among others: whose it is, where it stands, how far it is shipped, and what was ordered. */
export function OrderCard(props: Props) {
  const { data: order, route = 'OrderDetail', hideCustomer, showCost, batchOperate = false } = props;
  const { id, refetch, items } = order;
  const [showProduct, setShowProduct] = useState(false);
  const checked = !!props.checkedValues?.some((other) => other.id === id);

  const unit = typeToLabel(order.totalQuantityUnitLabel);
  const shipped = getPercentage(order.shippedQuantity, order.totalQuantity, 1, 100);
  const rows = [
    !hideCustomer && ['订单号', order.orderNumber],
    unit && ['合计', `${order.totalQuantity} ${unit}`],
    ['销售', order.sellers.map(({ name }) => name).join(', ')],
    ['下单时间', formatDate(order.orderedAt)],
    ['交付日期', formatDate(order.dueAt)],
  ].filter((row) => !!row);

  return (
    <Touchable
      role={batchOperate ? 'checkbox' : 'button'}
      checked={batchOperate ? checked : undefined}
      onPress={() =>
        batchOperate
          ? props.onChangeChecked?.(order)
          : navigate(route, { data: { id, refetch, orderId: id }, refetch })
      }
      style={styles.card}
    >
      {batchOperate && <CheckMark checked={checked} size={24} />}
      <View style={[styles.body, items.length === 0 && styles.last]}>
        <View style={styles.top}>
          <View style={styles.texts}>
            <View style={styles.title}>
              <OrderTitle order={order} hideCustomer={hideCustomer} />
              <OrderBadges order={order} />
            </View>
            {rows.map(([label, value]) => (
              <View key={label} style={styles.row}>
                <Text style={styles.label}>{label}</Text>
                <Text style={styles.value}>{value}</Text>
              </View>
            ))}
          </View>
          {order.images.length > 0 && (
            <ImageGallery images={order.images.map(({ url }) => url)} photoWidth={62} photoHeight={62} />
          )}
        </View>
        {unit && (
          <View style={styles.row}>
            <Text style={styles.label}>发货进度</Text>
            <Text style={styles.percentage}>{shipped}%</Text>
            <View style={styles.track}>
              <View style={[styles.fill, { width: `${Math.min(shipped, 100)}%` }]} />
            </View>
          </View>
        )}
        {items.length > 0 && (
          <Touchable
            expanded={showProduct}
            onPress={() => setShowProduct(!showProduct)}
            style={styles.toggle}
          >
            <Text style={styles.toggleText}>
              {showProduct ? '收起' : '展开'} ( {items.length} )
            </Text>
            <Icon name={showProduct ? 'up' : 'down'} size={14} color="#3B95FF" />
          </Touchable>
        )}
        {showProduct &&
          items.map((item, index) => (
            <OrderCardItem key={item.id} item={item} index={index} showCost={showCost} />
          ))}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginTop: 10,
    marginHorizontal: 10,
    paddingHorizontal: 15,
    borderRadius: 8,
    backgroundColor: Colors.snow,
  },
  body: { flex: 1, paddingTop: 15 },
  last: { paddingBottom: 15 },
  top: { flexDirection: 'row', gap: 10 },
  texts: { flex: 1 },
  title: { gap: 6 },
  row: { flexDirection: 'row', alignItems: 'center', marginTop: 8 },
  label: { width: 92, fontSize: Fonts.size.regular, color: '#A0A2A5' },
  value: { flex: 1, fontSize: Fonts.size.regular, color: '#12161F' },
  percentage: { minWidth: 52, marginRight: 8, fontSize: Fonts.size.regular, color: '#57A2FF' },
  track: { flex: 1, height: 6, borderRadius: 3, overflow: 'hidden', backgroundColor: '#E9F2FD' },
  fill: { height: '100%', borderRadius: 3, backgroundColor: '#57A2FF' },
  toggle: { height: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5 },
  toggleText: { fontSize: Fonts.size.small, color: '#3B95FF' },
});

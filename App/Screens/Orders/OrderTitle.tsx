import { StyleSheet, Text, View } from 'react-native';

type Props = {
  order: { colorTag: string | null; customerName: string | null; orderNumber: string };
  hideCustomer: boolean;
};

/** Whose order it is. Who sees no customers knows it by its number. */
export function OrderTitle({ order, hideCustomer }: Props) {
  return (
    <View style={styles.row}>
      {order.colorTag && <View style={[styles.dot, { backgroundColor: order.colorTag }]} />}
      <Text numberOfLines={2} style={styles.name}>
        {hideCustomer ? order.orderNumber : order.customerName}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 18, height: 18, borderRadius: 9 },
  name: { flexShrink: 1, fontSize: 20, fontWeight: 'bold', color: '#12161F' },
});

import { StyleSheet, Text, View } from 'react-native';
import { ColorDot } from '@/Components/Display/ColorDot';

type Props = {
  order: { colorTag: string | null; customerName: string | null; orderNumber: string };
  hideCustomer: boolean;
};

/** Whose order it is. Who sees no customers knows it by its number. */
export function OrderTitle({ order, hideCustomer }: Props) {
  return (
    <View style={styles.row}>
      <ColorDot color={order.colorTag} />
      <Text numberOfLines={2} style={styles.name}>
        {hideCustomer ? order.orderNumber : order.customerName}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1, fontSize: 20, fontWeight: 'bold', color: '#12161F' },
});

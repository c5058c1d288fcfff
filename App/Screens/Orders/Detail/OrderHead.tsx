import { StyleSheet, Text, View } from 'react-native';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import type { OrderFragment } from '@/Data/generated/graphql';
import { Colors, Fonts } from '@/Theme/Themes';
import { OrderBadges } from '../OrderBadges';

type Props = { order: OrderFragment; hideCustomer: boolean };

/** Whose order this is and where it stands: in sight on all pages of the order. */
export function OrderHead({ order, hideCustomer }: Props) {
  return (
    <View style={styles.head}>
      <View style={styles.texts}>
        <View style={styles.title}>
          {order.colorTag && <View style={[styles.dot, { backgroundColor: order.colorTag }]} />}
          <Text numberOfLines={1} style={styles.name}>
            {hideCustomer ? order.orderNumber : order.customerName}
          </Text>
        </View>
        {!hideCustomer && <Text style={styles.number}>{order.orderNumber}</Text>}
        <OrderBadges order={order} />
      </View>
      {order.images.length > 0 && (
        <ImageGallery images={order.images.map(({ url }) => url)} photoWidth={62} photoHeight={62} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 12,
    paddingHorizontal: 15,
    backgroundColor: Colors.snow,
  },
  texts: { flex: 1, gap: 6 },
  title: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 18, height: 18, borderRadius: 9 },
  name: { flexShrink: 1, fontSize: 20, fontWeight: 'bold', color: Colors.content },
  number: { fontSize: Fonts.size.small, color: Colors.description },
});

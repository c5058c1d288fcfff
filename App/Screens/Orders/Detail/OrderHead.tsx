/*
 * Lays out the order's title, number and badges on the left and its pictures on the right. With
 * hideCustomer the separate number is dropped, and the flag goes on to the title, which gets the
 * whole order.
 */
import { StyleSheet, Text, View } from 'react-native';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import type { OrderFragment } from '@/Data/generated/graphql';
import { Colors, Texts } from '@/Theme/Themes';
import { OrderBadges } from '../OrderBadges';
import { OrderTitle } from '../OrderTitle';

type Props = { order: OrderFragment; hideCustomer: boolean };

/** Whose order this is and where it stands: in sight on all pages of the order. */
export function OrderHead({ order, hideCustomer }: Props) {
  // An order without images gets no gallery at all, and the texts then take the full width through
  // flex: 1.
  return (
    <View style={styles.head}>
      <View style={styles.texts}>
        <OrderTitle whole order={order} hideCustomer={hideCustomer} />
        {!hideCustomer && <Text style={styles.number}>{order.orderNumber}</Text>}
        <OrderBadges order={order} />
      </View>
      {order.images.length > 0 && (
        <ImageGallery images={order.images.map(({ url }) => url)} photoWidth={62} />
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
  number: Texts.quiet,
});

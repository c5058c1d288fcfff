/*
 * Draws an offer as a record card that unfolds into its products. `OfferCard` supplies the rows,
 * pictures and the touch, and `OfferedProduct` draws each item with its pictures, names and
 * prices.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Badge } from '@/Components/Display/Badge';
import { RecordCard } from '@/Components/Display/RecordCard';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import type { OfferCardFragment } from '@/Data/generated/graphql';
import { variantText } from '@/Forms/recordOptions';
import { hasScreen, navigate } from '@/Store/navigation';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';

type Item = OfferCardFragment['items'][number];

/**
 * The variant may be missing, in which case the gallery gets an empty list and the descriptive
 * line is left out. `isLast` takes the border off the bottom item.
 */
function OfferedProduct({ item, isLast }: { item: Item; isLast: boolean }) {
  const { productVariant: variant, price, bulkPrice, taxRate } = item;
  // A price that is null, zero or empty shows as a dash, without a unit; otherwise amount and unit
  // stand with a space between.
  const inUnit = (amount: typeof price) => (amount ? `${amount} ${typeToLabel(item.priceUnitLabel)}` : '-');
  return (
    <View style={[styles.product, isLast && styles.last]}>
      <ImageGallery images={(variant?.availableImages ?? []).map(({ url }) => url)} />
      <View style={styles.texts}>
        <Text style={styles.text}>货号：{variant?.name}</Text>
        <Text style={styles.text}>品名：{variant?.title}</Text>
        {variant && <Text style={styles.text}>{variantText(variant)}</Text>}
        <Text style={styles.text}>单价：{inUnit(price)}</Text>
        <View style={styles.bulk}>
          <Text style={styles.text}>大货价格：{inUnit(bulkPrice)}</Text>
          {!!taxRate && <Badge>{`${taxRate}%`}</Badge>}
        </View>
      </View>
    </View>
  );
}

/** An offer among those made to the customer. */
export function OfferCard({ data: offer }: { data: OfferCardFragment }) {
  const { items } = offer;
  // `availableImages` steps in only when `images` is null or undefined; an empty list is kept.
  // Where the app has no `OfferDetail` screen, the card gets no press handler.
  return (
    <RecordCard
      record={offer}
      rows={[
        ['报价人', offer.creator?.name],
        ['报价时间', formatDate(offer.createdAt, 'YYYY-MM-DD HH:mm:ss')],
        ['数量', offer.quantitySummary?.format],
      ]}
      images={offer.images ?? offer.availableImages}
      unfolds={{
        count: items.length,
        products: true,
        // A function, so the products are built only when the card calls for them. With three
        // items, index 2 is the last.
        draw: () =>
          items.map((item, index) => (
            <OfferedProduct key={item.id} item={item} isLast={index === items.length - 1} />
          )),
      }}
      onPress={hasScreen('OfferDetail') ? () => navigate('OfferDetail', { data: offer }) : undefined}
    />
  );
}

const styles = StyleSheet.create({
  product: {
    flexDirection: 'row',
    gap: 10,
    padding: 10,
    backgroundColor: '#F7F9FB',
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.darkBorder,
  },
  last: { borderBottomWidth: 0 },
  texts: { flex: 1, gap: 4 },
  text: Texts.paragraph,
  bulk: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});

/*
 * Draws an offer as a card in a list and, once unfolded, a row for each of its lines. OfferCard
 * settles what the head says, depending on hideCustomer and on whether the viewer may see
 * customers, and hands the rest to RecordCard. The ticking props of Selection pass through
 * untouched, so the list that renders the card owns that state. The rows come from OfferedProduct,
 * which asks by itself whether prices may be shown.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Badge } from '@/Components/Display/Badge';
import { RecordCard, type Selection } from '@/Components/Display/RecordCard';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import type { OfferCardFragment } from '@/Data/generated/graphql';
import { productPermission } from '@/Data/settingQueries';
import { useIsPermitted, useSeesCustomers } from '@/Data/sight';
import { variantText } from '@/Forms/recordOptions';
import { navigate } from '@/Store/navigation';
import { Colors, Metrics, Shades, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';

type Item = OfferCardFragment['items'][number];

function OfferedProduct({ item, isLast }: { item: Item; isLast: boolean }) {
  const showsPrice = useIsPermitted(productPermission, 'view_price');
  // A line names either a variant or a whole product. Name, title, pictures and alias below come
  // from the variant where there is one, else from the product, and stay empty if both are
  // missing.
  const { productVariant: variant, product, taxRate } = item;
  // A missing price becomes a dash, so the label before it never stands alone.
  const priced = (name: 'price' | 'bulkPrice') => (item[name] ? figure(item, name) : '-');
  const { name, title } = variant ?? product ?? {};
  const images = variant?.availableImages ?? product?.images ?? [];
  // The alias belongs to the product, also for a variant, hence the step through variant.product.
  const alias = (variant?.product ?? product)?.aliasName;
  // Without a variant the quantity is counted in plain pieces: 3 reads "3 份". The double negation
  // before the tax rate matters, since a bare 0 would be rendered as text outside a Text element,
  // which React Native refuses.
  return (
    <View style={[styles.product, isLast && styles.last]}>
      <ImageGallery images={images.map(({ url }) => url)} />
      <View style={styles.texts}>
        <Text style={styles.text}>货号：{name}</Text>
        <Text style={styles.text}>品名：{title}</Text>
        {variant && <Text style={styles.text}>{variantText(variant)}</Text>}
        <Text style={styles.text}>
          {`数量：${variant ? figure(item, 'quantity') : `${item.quantity} 份`}`}
        </Text>
        {showsPrice && <Text style={styles.text}>单价：{priced('price')}</Text>}
        <View style={styles.bulk}>
          {showsPrice && <Text style={styles.text}>大货价格：{priced('bulkPrice')}</Text>}
          {!!taxRate && <Badge>{`${taxRate}%`}</Badge>}
        </View>
        {!!alias && <Text style={styles.text}>别名：{alias}</Text>}
      </View>
    </View>
  );
}

type Props = Selection<OfferCardFragment> & {
  data: OfferCardFragment;
  /** Among the offers of all customers it is called by its customer. */
  hideCustomer?: boolean;
};

/** An offer, with what is offered on demand. */
export function OfferCard({ data: offer, hideCustomer, ...selection }: Props) {
  const { items } = offer;
  const seesCustomers = useSeesCustomers();
  return (
    <RecordCard
      {...selection}
      record={offer}
      title={hideCustomer ? undefined : seesCustomers ? offer.customerName : offer.number}
      badges={
        hideCustomer ? [] : [[typeToLabel(offer.statusLabel), 'blue'], offer.free && ['免费', 'orange']]
      }
      rows={[
        !hideCustomer && ['单号', offer.number],
        ['报价人', offer.creator?.name],
        ['报价时间', formatDate(offer.createdAt, 'YYYY-MM-DD HH:mm:ss')],
        ['数量', offer.quantitySummary?.format],
      ]}
      images={hideCustomer ? (offer.images ?? offer.availableImages) : offer.availableImages}
      unfolds={{
        count: items.length,
        products: true,
        // Passed as a function, so that the rows are built when RecordCard calls it. The last row
        // drops its bottom border.
        draw: () =>
          items.map((item, index) => (
            <OfferedProduct key={item.id} item={item} isLast={index === items.length - 1} />
          )),
      }}
      onPress={() => navigate('OfferDetail', { data: offer })}
    />
  );
}

const styles = StyleSheet.create({
  product: {
    flexDirection: 'row',
    gap: 10,
    padding: 10,
    backgroundColor: Shades.box,
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.darkBorder,
  },
  last: { borderBottomWidth: 0 },
  texts: { flex: 1, gap: 4 },
  text: Texts.paragraph,
  bulk: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});

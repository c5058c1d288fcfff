/*
 * Draws the card that heads a purchase: the shipper, status and creation on top with pictures
 * beside them, a table of facts below and, for goods that pass on by themselves, a box with their
 * destination. All of it is derived from the one purchase given as a prop; nothing is fetched or
 * kept in state here. AutomaticReception is rendered only while autoReceiving is set, and receives
 * the purchase's fields spread out as its props. Presses lead to the shipping factory or to the
 * linked order.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { Card } from '@/Components/Display/Card';
import { Facts } from '@/Components/Display/Facts';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { TextButton } from '@/Components/TextButton';
import type { RawClothsReceptionFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Colors, Fonts, Shades, Texts } from '@/Theme/Themes';
import { formatDate, getFormatDate } from '@/Utilities/dates';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { namesOf } from '@/Utilities/texts';

type Purchase = RawClothsReceptionFragment;

/** Where the goods go by themselves once they arrive. */
function AutomaticReception(purchase: Purchase) {
  // Any value but 'to_factory', null included, counts as a warehouse. The one flag picks the
  // heading, the label and the record, so that a factory's name can't end up behind 仓库.
  const toFactory = purchase.autoReceivingReceptionType === 'to_factory';
  // Either relation may be empty; target?.name then leaves the space behind the label blank
  // instead of throwing.
  const target = toFactory ? purchase.autoReceivingFactory : purchase.autoReceivingWarehouse;
  return (
    <View style={styles.automatic}>
      <View style={styles.spread}>
        <Text style={Texts.text}>{toFactory ? '自动入厂' : '自动入仓'}</Text>
        <Text style={Texts.text}>{purchase.autoSignReceived ? '自动签收' : '手动签收'}</Text>
      </View>
      <Text style={Texts.text}>
        {toFactory ? '工厂: ' : '仓库: '}
        <Text style={styles.target}>{target?.name}</Text>
      </Text>
    </View>
  );
}

/** From whom the goods come, for which order, and who looks after them. */
export function PurchaseHeaderCard({ purchase }: { purchase: Purchase }) {
  const { order, shipperName, shipperId, skuImages, expectedArrivedAt } = purchase;
  // A shipment without handledAt yields an empty array, which flatMap drops: three shipments with
  // one of them unhandled give two dates. With no dates the join below gives an empty text.
  const arrivals = purchase.rawClothsShipments.flatMap(({ handledAt }) => handledAt ?? []);
  // The id alone doesn't tell what kind of record it belongs to, so it opens FactoryDetail only
  // for the shipperType 'Factory'. For a supplier this is false, and the name is drawn as a plain
  // heading.
  const factoryId = purchase.shipperType === 'Factory' && shipperId;
  // The gallery is guarded by a comparison because a bare 0 from the length can't be rendered
  // outside a Text in React Native. In the facts, a missing order, delivery date or spec leaves a
  // falsy entry in place of its row, while missing tags are spelled out as 暂无.
  return (
    <Card style={styles.card}>
      <View style={styles.top}>
        <View style={styles.texts}>
          {factoryId ? (
            <TextButton
              title={shipperName ?? ''}
              fontSize={Fonts.size.h6}
              onPress={() => navigate('FactoryDetail', { id: factoryId })}
            />
          ) : (
            <Text role="heading" style={Texts.heading}>
              {shipperName}
            </Text>
          )}
          <Badges
            badges={[
              [purchase.statusLabel.zh_CN, 'blue'],
              [
                `${formatDate(purchase.createdAt, 'YYYY-MM-DD HH:mm')} ${purchase.creator?.name ?? ''}`,
                'grey',
              ],
            ]}
          />
        </View>
        {skuImages.length > 0 && <ImageGallery images={skuImages.map(({ url }) => url)} photoWidth={62} />}
      </View>
      <Facts
        facts={[
          ['采购单号：', purchase.number],
          ['采购类型：', purchase.purchaseType?.name],
          ['采购人：', namesOf(purchase.buyers)],
          ['跟单员：', namesOf(purchase.trackers)],
          ['采购时间：', formatDate(purchase.purchasedAt)],
          ['预计到货时间：', arrivals.map((time) => getFormatDate(time)).join(', ')],
          order && [
            '关联订单：',
            <TextButton
              key="order"
              title={order.orderNumber}
              fontSize={Fonts.size.small}
              onPress={() => navigate('OrderDetail', { data: { id: order.id } })}
            />,
          ],
          expectedArrivedAt && ['预计交期：', formatDate(expectedArrivedAt)],
          ['税点：', `${floatNumberToFixed(purchase.taxRate)} %`],
          ['标签：', namesOf(purchase.tags, '/') || '暂无'],
          purchase.spec && ['规格备注：', purchase.spec],
          ['备注：', purchase.note],
        ]}
      />
      {purchase.autoReceiving && <AutomaticReception {...purchase} />}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { marginTop: 10, marginHorizontal: 10, marginBottom: 0, paddingHorizontal: 15 },
  top: { flexDirection: 'row', gap: 10, marginBottom: 12 },
  texts: { flex: 1, alignItems: 'flex-start', gap: 8 },
  automatic: { marginTop: 12, padding: 10, gap: 6, borderRadius: 4, backgroundColor: Colors.background },
  spread: { flexDirection: 'row', justifyContent: 'space-between' },
  target: { color: Shades.yardFigure },
});

/*
 * Draws the head of a reception's detail screen: status, tracker and time in the top row, then a
 * list of facts beside the pictures. Whether the goods are still on their way decides both the
 * wording of the amounts and which date is shown. Facts that don't apply are passed as falsy
 * values, and the customer depends on what the viewer may see.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { Card } from '@/Components/Display/Card';
import { ColorDot } from '@/Components/Display/ColorDot';
import { Facts } from '@/Components/Display/Facts';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { TextButton } from '@/Components/TextButton';
import type { ReceptionFragment } from '@/Data/generated/graphql';
import { useSeesCustomers } from '@/Data/sight';
import { navigate } from '@/Store/navigation';
import { Colors, Fonts, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { receptionAmounts } from '../receptionAmounts';

/** Where the goods come from and for whom, and how much was sent or has arrived. */
export function ReceptionHeaderCard({ data }: { data: ReceptionFragment }) {
  // The customer row needs both this right and a name on the reception.
  const seesCustomers = useSeesCustomers();
  const { order, tracker, images } = data;
  // Every status other than `delivering` is treated as arrived.
  const isComing = data.status === 'delivering';
  // Put before all four amounts: a delivery reads 工厂发货正品匹数, anything else 实收正品匹数.
  const prefix = isComing ? '工厂发货' : '实收';
  // The prefix only labels these figures and doesn't choose them, so `receptionAmounts` has to
  // tell sent from received by the same rule as `isComing`.
  const { rolls, quantity, defectiveRolls, defectiveQuantity } = receptionAmounts(data);
  // A delivery shows when it was created, an arrived reception when it arrived. The seller stands
  // before it; without an order or a seller the filter drops that part, leaving no stray space.
  const time = formatDate(isComing ? data.createdAt : data.arrivedAt, 'YYYY-MM-DD HH:mm');
  // The length of the tags is turned into a boolean, so an order without tags passes false and not
  // 0. The gallery is left out when there are no images, and the facts then take the whole width.
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <ColorDot color={data.colorTag} />
        <Badges badges={[[typeToLabel(data.statusLabel), 'blue']]} />
        <Text style={styles.tracker}>{tracker?.name}</Text>
        <Text style={styles.time}>{[order?.seller?.name, time].filter(Boolean).join(' ')}</Text>
      </View>
      <View style={styles.body}>
        <View style={styles.facts}>
          <Facts
            facts={[
              ['入仓单号：', data.number],
              !!order && [
                '订单号：',
                <View key="order" style={styles.order}>
                  <TextButton
                    title={order.orderNumber}
                    fontSize={Fonts.size.small}
                    onPress={() => navigate('OrderDetail', { data: { id: order.id } })}
                  />
                  <Badges badges={[[order.orderType?.name]]} />
                </View>,
              ],
              !!order?.tags.length && ['订单标签：', order.tags.map(({ name }) => name).join(', ')],
              seesCustomers && data.customerName && ['客户：', data.customerName],
              data.factoryName && ['工厂：', data.factoryName],
              data.supplier && ['供应商：', data.supplier.name],
              data.warehouse && ['仓库：', data.warehouse.name],
              [`${prefix}正品匹数：`, `${rolls} 匹`],
              [`${prefix}正品总数：`, quantity],
              [`${prefix}次品匹数：`, `${defectiveRolls} 匹`],
              [`${prefix}次品总数：`, defectiveQuantity],
              data.handledAt && ['流转时间：', formatDate(data.handledAt)],
              ['是否生成验布任务：', data.qc ? '是' : '否'],
              ['备注：', data.notes],
            ]}
          />
        </View>
        {images.length > 0 && <ImageGallery images={images.map(({ url }) => url)} photoWidth={62} />}
      </View>
    </Card>
  );
}

/**
 * `marginLeft: 'auto'` pushes seller and time to the right edge; `flexWrap` lets them move to a
 * new row when badge and tracker leave too little room.
 */
const styles = StyleSheet.create({
  card: { marginTop: 10, marginHorizontal: 10, marginBottom: 0, paddingHorizontal: 15 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, marginBottom: 10 },
  tracker: Texts.text,
  time: { marginLeft: 'auto', fontSize: 12, color: Colors.description },
  body: { flexDirection: 'row', gap: 10 },
  facts: { flex: 1 },
  order: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
});

import { StyleSheet, Text, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { Card } from '@/Components/Display/Card';
import { FieldItem } from '@/Components/Display/FieldItem';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { TextButton } from '@/Components/TextButton';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import type { PreorderFragment } from '@/Data/generated/graphql';
import { seesCustomers } from '@/Data/permits';
import { useData } from '@/Data/withData';
import { CustomerLink } from '@/Screens/Customers/CustomerLink';
import { navigate } from '@/Store/navigation';
import { Colors, Fonts, Texts } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';

/** For whom stock is kept, and how much. */
export function PreorderHeadCard({ preorder }: { preorder: PreorderFragment }) {
  const { currentStaffWithRole } = useData([fetchCurrentStaffWithRole], {});
  const { status, creator, order, note, items } = preorder;
  const customer = seesCustomers(currentStaffWithRole.viewer) ? preorder.customer : undefined;
  const sellers = order?.sellers.map(({ name }) => name).join('、');
  const billing = typeToLabel(order?.billingTypeLabel);
  return (
    <Card style={styles.card}>
      <View style={styles.top}>
        <View style={styles.texts}>
          <CustomerLink {...customer}>
            {(leads) => (
              <Text role="heading" style={[styles.name, leads && Texts.largeLink]}>
                {customer?.name ?? preorder.number}
              </Text>
            )}
          </CustomerLink>
          <Badges
            badges={[
              [typeToLabel(preorder.statusLabel), status === 'picking' ? 'blue' : 'green'],
              [`${formatTime(preorder.createdAt)}  ${creator?.name ?? ''}`.trim(), 'grey'],
            ]}
          />
        </View>
        {!!order?.images.length && (
          <ImageGallery images={order.images.map(({ url }) => url)} photoWidth={65} photoHeight={65} />
        )}
      </View>
      {order && (
        <FieldItem
          extra={
            <View style={styles.link}>
              <TextButton
                title={order.orderNumber}
                fontSize={Fonts.size.medium}
                onPress={() => navigate('OrderDetail', { data: { id: order.id } })}
              />
            </View>
          }
        >
          订单号
        </FieldItem>
      )}
      {!!sellers && <FieldItem extra={sellers}>关联销售</FieldItem>}
      {!!billing && <FieldItem extra={billing}>结算类型</FieldItem>}
      <FieldItem extra={typeToLabel(preorder.variantCategoryLabel)}>类别</FieldItem>
      <FieldItem extra={preorder.totalQuantities.join('，')}>总数量</FieldItem>
      <FieldItem extra={items.length} isLast={!note}>
        产品数
      </FieldItem>
      {!!note && (
        <FieldItem extra={note} extraStyle={styles.note} isLast>
          备注
        </FieldItem>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { margin: 10, paddingHorizontal: 15 },
  top: { flexDirection: 'row', gap: 10, paddingBottom: 12 },
  texts: { flex: 1, alignItems: 'flex-start', gap: 8 },
  name: Texts.name,
  link: { flexDirection: 'row' },
  note: { color: Colors.fire },
});

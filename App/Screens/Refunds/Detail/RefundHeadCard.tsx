import { StyleSheet, Text, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { Card } from '@/Components/Display/Card';
import { EditableItem } from '@/Components/Display/EditableItem';
import { FieldItem } from '@/Components/Display/FieldItem';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { TextButton } from '@/Components/TextButton';
import type { RefundFragment } from '@/Data/generated/graphql';
import { CustomerLink } from '@/Screens/Customers/CustomerLink';
import { navigate } from '@/Store/navigation';
import { Fonts, Texts } from '@/Theme/Themes';
import { formatDate, formatTime } from '@/Utilities/dates';

type Props = { refund: RefundFragment; statusText?: string | null; refresh: () => unknown };

/** The document whose goods came back, and what shows it. */
function documentOf({ order, shipment, reception }: RefundFragment) {
  if (order) return [order.orderNumber, () => navigate('OrderDetail', { data: { id: order.id } })] as const;
  if (shipment)
    return [shipment.number, () => navigate('OutStorageDetail', { data: { id: shipment.id } })] as const;
  if (!reception) return undefined;
  const isOnItsWay = reception.status === 'delivering';
  const route = isOnItsWay ? 'IncomingStorageShippedDetail' : 'IncomingStorageDetail';
  return [reception.number, () => navigate(route, { data: { id: reception.id } })] as const;
}

/** Who sends goods back, why, and how far that is. */
export function RefundHeadCard({ refund, statusText, refresh }: Props) {
  const { id, number, customer, creator, createdAt, returnedAt, inStoredAt, images } = refund;
  const [document, open] = documentOf(refund) ?? [];
  return (
    <Card style={styles.card}>
      <View style={styles.top}>
        <View style={styles.texts}>
          <CustomerLink {...customer}>
            {(leads) => (
              <Text role="heading" style={[styles.name, leads && Texts.largeLink]}>
                {customer?.name ?? number}
              </Text>
            )}
          </CustomerLink>
          <Badges
            badges={[
              [statusText, 'blue'],
              [`${formatTime(createdAt)}  ${creator?.name ?? ''}`.trim(), 'grey'],
            ]}
          />
        </View>
        {images.length > 0 && (
          <ImageGallery images={images.map(({ url }) => url)} photoWidth={65} photoHeight={65} />
        )}
      </View>
      <FieldItem extra={number}>编号</FieldItem>
      {document && open && (
        <FieldItem
          extra={
            <View style={styles.link}>
              <TextButton title={document} fontSize={Fonts.size.medium} onPress={open} />
            </View>
          }
        >
          关联单据
        </FieldItem>
      )}
      <EditableItem
        value={formatDate(returnedAt)}
        empty="请选择退货时间"
        action="编辑退货时间"
        onPress={() => navigate('UpdateRefund', { data: { id, returnedAt }, refetch: refresh })}
      >
        退货时间
      </EditableItem>
      {!!inStoredAt && <FieldItem extra={formatTime(inStoredAt)}>入仓时间</FieldItem>}
      <FieldItem extra={refund.reason}>退货原因</FieldItem>
      <FieldItem extra={refund.warehouse?.name} isLast>
        退货仓库
      </FieldItem>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { margin: 10, paddingHorizontal: 15 },
  top: { flexDirection: 'row', gap: 10, paddingBottom: 12 },
  texts: { flex: 1, alignItems: 'flex-start', gap: 8 },
  name: Texts.name,
  link: { flexDirection: 'row' },
});

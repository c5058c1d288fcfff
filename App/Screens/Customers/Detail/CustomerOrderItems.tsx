import { Text } from 'react-native';
import { PercentageBar } from '@/Components/Display/PercentageBar';
import { LabelledRow, RecordCard } from '@/Components/Display/RecordCard';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import type { OrderItemRecordFragment } from '@/Data/generated/graphql';
import { useFollowing } from '@/Data/useFollowing';
import { props, withData } from '@/Data/withData';
import { fetchOrderItemForCustomerDetail } from '@/Screens/Orders/orderItemQueries';
import { navigate } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, getPercentage } from '@/Utilities/numbers';
import { getTextWithPrefix } from '@/Utilities/texts';
import type { Customer } from './CustomerDetailTabs';
import { type Period, PeriodBar } from './PeriodBar';

function OrderItemCard({ item, isAuditing }: { item: OrderItemRecordFragment; isAuditing: boolean }) {
  const { order, productVariant: variant, quantity, shippedQuantity } = item;
  const lastStep = order.lastStatusHistory?.lastCompletedSubStatusHistory?.subStatus.name;
  const inUnit = (amount: typeof quantity) =>
    `${floatNumberToFixed(amount)} ${typeToLabel(item.quantityUnitLabel)}`;
  return (
    <RecordCard
      record={item}
      title={order.orderNumber}
      badges={[[order.status.name + getTextWithPrefix(lastStep), 'blue']]}
      rows={[
        ['货号', variant.name],
        ['品名', variant.title],
        ['颜色', variant.variantCode],
        [
          '出仓 / 下单',
          <Text key="quantities">
            <Text style={{ color: Colors.primary }}>{inUnit(shippedQuantity)}</Text>
            {` / ${inUnit(quantity)}`}
          </Text>,
        ],
      ]}
      images={order.images}
      onPress={isAuditing ? undefined : () => navigate('OrderDetail', { data: { id: order.id } })}
    >
      <LabelledRow label="出仓进度">
        <PercentageBar percentage={getPercentage(shippedQuantity, quantity)} />
      </LabelledRow>
    </RecordCard>
  );
}

/** What the customer ordered, line by line, and how much of it has left. */
export const CustomerOrderItems = withData(
  [fetchOrderItemForCustomerDetail, props<{ customer: Customer; isAuditing: boolean }>()],
  function CustomerOrderItems({ customer, orderItems, isAuditing, route }) {
    useFollowing(customer, orderItems);
    const { startDateDashboardSale: start, endDateDashboardSale: end } = route.params ?? {};
    const list = useNarrowedList(
      orderItems,
      'orderItems',
      { period: [start, end] as Period },
      ({ period: [startDate = null, endDate = null] }) => ({ startDate, endDate }),
    );
    return (
      <PaginatedList
        {...list.rows}
        itemKey="id"
        renderItem={(item) => <OrderItemCard item={item} isAuditing={isAuditing} />}
        ListHeaderComponent={
          <PeriodBar
            title="下单日期"
            period={list.state.period}
            onChange={(period) => list.narrow({ period })}
          />
        }
      />
    );
  },
);

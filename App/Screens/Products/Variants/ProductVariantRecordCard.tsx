import { RecordCard } from '@/Components/Display/RecordCard';
import type { OrderItemRecordFragment, ShipmentItemRecordFragment } from '@/Data/generated/graphql';
import { orderItemPermission } from '@/Data/settingQueries';
import { useIsPermitted, useSeesCustomers } from '@/Data/sight';
import { standingOf } from '@/Screens/Orders/standingOf';
import { navigate } from '@/Store/navigation';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { type Numeric } from '@/Utilities/numbers';
import { quantityText } from '@/Utilities/rollQuantities';

type Way = {
  onPress?: () => void;
};

type Props = Way &
  ({ type: 'order'; item: OrderItemRecordFragment } | { type: 'shipment'; item: ShipmentItemRecordFragment });

/** A line of an order or a shipment among the records of its variant. */
export const ProductVariantRecordCard = (props: Props) =>
  props.type === 'order' ? <OrderLine {...props} /> : <ShipmentLine {...props} />;

const amountIn = (unit: string) => (amount: Numeric) => quantityText(amount, unit);

function OrderLine({ item, onPress }: Way & { item: OrderItemRecordFragment }) {
  const { order, price } = item;
  const [seesCustomers, seesPrices] = [useSeesCustomers(), useIsPermitted(orderItemPermission, 'view_price')];
  const unit = typeToLabel(item.quantityUnitLabel);
  return (
    <RecordCard
      record={item}
      title={`订单号： ${order.orderNumber}`}
      badges={[[standingOf(order), 'blue']]}
      rows={[
        seesCustomers && ['客户名：', order.customer?.name],
        ['下单数量：', amountIn(unit)(item.quantity)],
        seesPrices && [
          '单价：',
          price ? amountIn(`${typeToLabel(item.currencyUnitLabel)} / ${unit}`)(price) : '',
        ],
      ]}
      onPress={onPress ?? (() => navigate('OrderDetail', { data: order }))}
    />
  );
}

function ShipmentLine({ item, onPress }: Way & { item: ShipmentItemRecordFragment }) {
  const { shipment } = item;
  const [seesCustomers, seesPrices] = [useSeesCustomers(), useIsPermitted(orderItemPermission, 'view_price')];
  const quantity = amountIn(typeToLabel(item.quantityUnitLabel));
  return (
    <RecordCard
      record={item}
      title={`出仓单： ${shipment.number ?? ''}`}
      badges={[[typeToLabel(item.statusLabel), 'blue']]}
      rows={[
        seesCustomers && ['客户名：', shipment.customer?.name],
        ['出仓单数量：', quantity(item.quantity)],
        ['总配货数量：', quantity(item.batchQuantity)],
        seesPrices && ['配货总价：', figure(item, 'shippedPrice')],
      ]}
      onPress={onPress ?? (() => navigate('OutStorageDetail', { data: shipment }))}
    />
  );
}

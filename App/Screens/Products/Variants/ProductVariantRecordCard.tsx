/*
 * Draws one line of an order or a shipment as a record card, choosing the component by `type`.
 * Both components ask the same two permissions for the customer and price rows, and a press opens
 * the parent order or shipment unless the caller passes its own `onPress`.
 */
import { RecordCard } from '@/Components/Display/RecordCard';
import type { OrderItemRecordFragment, ShipmentItemRecordFragment } from '@/Data/generated/graphql';
import { orderItemPermission } from '@/Data/settingQueries';
import { useIsPermitted, useSeesCustomers } from '@/Data/sight';
import { standingOf } from '@/Screens/Orders/standingOf';
import { navigate } from '@/Store/navigation';
import { figure, linePrice } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';

type Way = {
  onPress?: () => void;
};

/**
 * `type` tells which fragment `item` is, so checking it narrows both together and each component
 * can rely on its own parent, `order` or `shipment`.
 */
type Props = Way &
  ({ type: 'order'; item: OrderItemRecordFragment } | { type: 'shipment'; item: ShipmentItemRecordFragment });

/** A line of an order or a shipment among the records of its variant. */
export const ProductVariantRecordCard = (props: Props) =>
  props.type === 'order' ? <OrderLine {...props} /> : <ShipmentLine {...props} />;

function OrderLine({ item, onPress }: Way & { item: OrderItemRecordFragment }) {
  const { order } = item;
  // A refused permission leaves `false` in place of the row. A line without a price keeps its row,
  // with an empty text.
  const [seesCustomers, seesPrices] = [useSeesCustomers(), useIsPermitted(orderItemPermission, 'view_price')];
  return (
    <RecordCard
      record={item}
      title={`订单号： ${order.orderNumber}`}
      badges={[[standingOf(order), 'blue']]}
      rows={[
        seesCustomers && ['客户名：', order.customer?.name],
        ['下单数量：', figure(item, 'quantity')],
        seesPrices && ['单价：', item.price ? linePrice(item) : ''],
      ]}
      onPress={onPress ?? (() => navigate('OrderDetail', { data: order }))}
    />
  );
}

function ShipmentLine({ item, onPress }: Way & { item: ShipmentItemRecordFragment }) {
  const { shipment } = item;
  // The permission for order items governs the price of shipment lines too.
  const [seesCustomers, seesPrices] = [useSeesCustomers(), useIsPermitted(orderItemPermission, 'view_price')];
  return (
    <RecordCard
      record={item}
      title={`出仓单： ${shipment.number ?? ''}`}
      badges={[[typeToLabel(item.statusLabel), 'blue']]}
      rows={[
        seesCustomers && ['客户名：', shipment.customer?.name],
        ['出仓单数量：', figure(item, 'quantity')],
        ['总配货数量：', figure(item, 'batchQuantity')],
        seesPrices && ['配货总价：', figure(item, 'shippedPrice')],
      ]}
      onPress={onPress ?? (() => navigate('OutStorageDetail', { data: shipment }))}
    />
  );
}

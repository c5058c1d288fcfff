import { RecordCard } from '@/Components/Display/RecordCard';
import type { OrderItemRecordFragment, ShipmentItemRecordFragment } from '@/Data/generated/graphql';
import { standingOf } from '@/Screens/Orders/standingOf';
import { navigate } from '@/Store/navigation';
import { typeToLabel } from '@/Utilities/labels';
import { moneyText } from '@/Utilities/money';
import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';

type Sight = {
  /** Then the record stands without the customer's name. */
  hideCustomer?: boolean;
  /** Then it stands without what it was sold for. */
  hidePrice?: boolean;
  onPress?: () => void;
};

type Props = Sight &
  ({ type: 'order'; item: OrderItemRecordFragment } | { type: 'shipment'; item: ShipmentItemRecordFragment });

/** A line of an order or a shipment among the records of its variant. */
export const ProductVariantRecordCard = (props: Props) =>
  props.type === 'order' ? <OrderLine {...props} /> : <ShipmentLine {...props} />;

const amountIn = (unit: string) => (amount: Numeric) => `${floatNumberToFixed(amount)} ${unit}`.trim();

function OrderLine({ item, hideCustomer, hidePrice, onPress }: Sight & { item: OrderItemRecordFragment }) {
  const { order, price } = item;
  const unit = typeToLabel(item.quantityUnitLabel);
  return (
    <RecordCard
      record={item}
      title={`订单号： ${order.orderNumber}`}
      badges={[[standingOf(order), 'blue']]}
      rows={[
        !hideCustomer && ['客户名：', order.customer?.name],
        ['下单数量：', amountIn(unit)(item.quantity)],
        !hidePrice && [
          '单价：',
          price ? amountIn(`${typeToLabel(item.currencyUnitLabel)} / ${unit}`)(price) : '',
        ],
      ]}
      onPress={onPress ?? (() => navigate('OrderDetail', { data: order }))}
    />
  );
}

function ShipmentLine({
  item,
  hideCustomer,
  hidePrice,
  onPress,
}: Sight & { item: ShipmentItemRecordFragment }) {
  const { shipment } = item;
  const quantity = amountIn(typeToLabel(item.quantityUnitLabel));
  return (
    <RecordCard
      record={item}
      title={`出仓单： ${shipment.number ?? ''}`}
      badges={[[typeToLabel(item.statusLabel), 'blue']]}
      rows={[
        !hideCustomer && ['客户名：', shipment.customer?.name],
        ['出仓单数量：', quantity(item.quantity)],
        ['总配货数量：', quantity(item.batchQuantity)],
        !hidePrice && ['配货总价：', moneyText(item.shippedPrice, item.currencyUnitLabel)],
      ]}
      onPress={onPress ?? (() => navigate('OutStorageDetail', { data: shipment }))}
    />
  );
}

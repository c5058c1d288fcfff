import { Text } from 'react-native';
import { PercentageBar } from '@/Components/Display/PercentageBar';
import { LabelledRow, RecordCard } from '@/Components/Display/RecordCard';
import type { OrderItemRecordFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, getPercentage } from '@/Utilities/numbers';
import { getTextWithPrefix } from '@/Utilities/texts';

type Props = { item: OrderItemRecordFragment; opens?: boolean };

/** A line of an order among those of other orders, with how much of it has left. Opens its order. */
export function OrderItemRecordCard({ item, opens = true }: Props) {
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
      onPress={opens ? () => navigate('OrderDetail', { data: { id: order.id } }) : undefined}
    >
      <LabelledRow label="出仓进度">
        <PercentageBar percentage={getPercentage(shippedQuantity, quantity)} />
      </LabelledRow>
    </RecordCard>
  );
}

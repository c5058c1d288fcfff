import { StyleSheet, Text, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { InfoRow } from '@/Components/Display/InfoRow';
import type { DepositRecipeFragment, OrderFragment } from '@/Data/generated/graphql';
import { CustomFieldValues } from '@/Forms/customFields/CustomFieldValues';
import { Colors, Fonts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { floatToPercent } from '@/Utilities/numbers';

type Props = { order: OrderFragment; hideCustomer: boolean; showMoney: boolean };

const namesOf = (records: readonly { name: string }[]) => records.map(({ name }) => name).join('、');

const sharesOf = ({ depositPercentage, purchasePercentage, balancePercentage }: DepositRecipeFragment) =>
  [
    ['定金', depositPercentage],
    ['提货款', purchasePercentage],
    ['尾款', balancePercentage],
  ]
    .filter(([, share]) => share)
    .map(([name, share]) => `${name} ${floatToPercent(share)}%`)
    .join('，');

/** What was agreed on the order as a whole; what was left open has no row. */
export function OrderInformation({ order, hideCustomer, showMoney }: Props) {
  const { receiver, depositRecipe, exchangeRate } = order;
  const customerRows = {
    联系人: receiver && [receiver.name, receiver.mobile].filter(Boolean).join('  '),
    收货地址: order.addressText,
    发票抬头: order.invoiceTitle?.title,
  };
  const moneyRows = {
    单据类型: typeToLabel(order.billingTypeLabel),
    货币单位:
      typeToLabel(order.currencyUnitLabel) +
      (exchangeRate && exchangeRate !== 1 ? `，汇率 ${exchangeRate}` : ''),
    付款约定: depositRecipe?.enabled && sharesOf(depositRecipe),
  };
  const rows = {
    合计: order.totalQuantities.join('，'),
    预计交付时间: formatDate(order.dueAt),
    下单时间: formatDate(order.orderedAt),
    订单类型: order.orderType.name,
    销售: namesOf(order.sellers),
    ...(!hideCustomer && customerRows),
    ...(showMoney && moneyRows),
    工厂注意事项: namesOf(order.factoryAttentions),
    仓库注意事项: namesOf(order.warehouseAttentions),
    订单标签: namesOf(order.tags),
  };
  const ownFields = order.optionalInputs.filter(
    ({ column }) => !hideCustomer || !column.type.startsWith('customer_'),
  );

  return (
    <Card style={styles.card}>
      {Object.entries(rows)
        .filter(([, value]) => value)
        .map(([name, value], index) => (
          <InfoRow key={name} wrap index={index} extra={value}>
            {name}
          </InfoRow>
        ))}
      {ownFields.length > 0 && (
        <View>
          <Text style={styles.heading}>其他</Text>
          <CustomFieldValues values={ownFields} />
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { margin: 10, paddingVertical: 5, paddingHorizontal: 15 },
  heading: { marginTop: 10, fontSize: Fonts.size.regular, fontWeight: 'bold', color: Colors.content },
});

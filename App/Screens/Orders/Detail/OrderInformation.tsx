/*
 * Shows the terms of the whole order in a card, as rows of a name and a value. Two records, main
 * and more, map each label to its value; the rows come from main alone or, once unfolded, from
 * both. A falsy value drops its row, so what the viewer may not see and what the order lacks
 * vanish in the same way.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { FieldItem } from '@/Components/Display/FieldItem';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import type { DepositRecipeFragment, OrderFragment } from '@/Data/generated/graphql';
import { CustomFieldValues } from '@/Forms/customFields/CustomFieldValues';
import { Colors, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { floatToPercent } from '@/Utilities/numbers';
import { getTextWithPrefix } from '@/Utilities/texts';
import type { OrderSight } from '../orderSight';

type Props = { order: OrderFragment; sight: OrderSight };

/**
 * An empty list gives an empty string, which costs the row its place in the card.
 */
const namesOf = (records: readonly { name: string }[]) => records.map(({ name }) => name).join('、');

/**
 * Shares that are null or 0 are left out: with 0.3, null and 0.7 only 定金 and 尾款 are named, in the
 * order of the keys below. If no share is set the result is an empty string, and the row goes
 * away.
 */
function termsOf({ depositPercentage, purchasePercentage, balancePercentage }: DepositRecipeFragment) {
  const shares = { 定金: depositPercentage, 提货款: purchasePercentage, 尾款: balancePercentage };
  return Object.entries(shares)
    .filter(([, share]) => share)
    .map(([name, share]) => `${name} ${floatToPercent(share) ?? ''}%`)
    .join('，');
}

/** What was agreed on the order as a whole: first what everybody asks for, the rest unfolds. */
export function OrderInformation({ order, sight: { hideCustomer, showMoney } }: Props) {
  const { receiver, depositRecipe, exchangeRate } = order;
  const [open, setOpen] = useState(false);
  // The order of the keys is the order of the rows. Spreading false adds nothing, so with
  // hideCustomer the contact and the address aren't even in the record.
  const main = {
    合计: order.totalQuantities.join('，'),
    预计交付时间: formatDate(order.dueAt),
    完成时间: formatDate(order.completedAt),
    ...(!hideCustomer && {
      联系人: receiver && receiver.name + getTextWithPrefix(receiver.mobile, '  '),
      收货地址: order.addressText,
    }),
    工厂注意事项: namesOf(order.factoryAttentions),
    仓库注意事项: namesOf(order.warehouseAttentions),
  };
  // An exchange rate of 1 turns into false and shows no row, while 7.1 stays 7.1. A deposit recipe
  // that is missing or not enabled loses its row likewise.
  const more = {
    下单时间: formatDate(order.orderedAt),
    订单类型: order.orderType?.name,
    销售: namesOf(order.sellers),
    订单标签: namesOf(order.tags),
    ...(!hideCustomer && { 发票抬头: order.invoiceTitle?.title }),
    ...(showMoney && {
      单据类型: typeToLabel(order.billingTypeLabel),
      货币单位: typeToLabel(order.currencyUnitLabel),
      汇率: exchangeRate !== 1 && exchangeRate,
      付款约定: depositRecipe?.enabled && termsOf(depositRecipe),
    }),
  };
  // Custom fields of the customer are told by the prefix of their column type and go when the
  // customer is hidden; otherwise the first half of the test lets all of them through.
  const ownFields = order.optionalInputs.filter(
    ({ column }) => !hideCustomer || !column.type.startsWith('customer_'),
  );

  // The double negation matters: a bare 0 or empty string before && would become a child outside a
  // Text, which React Native doesn't accept.
  return (
    <Card style={styles.card}>
      {Object.entries(open ? { ...main, ...more } : main).map(
        ([name, value]) =>
          !!value && (
            <FieldItem key={name} extra={value}>
              {name}
            </FieldItem>
          ),
      )}
      {open && <CustomFieldValues large values={ownFields} />}
      <Touchable expanded={open} onPress={() => setOpen(!open)} style={styles.toggle}>
        <Text style={styles.toggleText}>{open ? '收起' : '展开全部信息'}</Text>
        <Icon name={open ? 'up' : 'down'} size={14} color={Colors.primary} />
      </Touchable>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { margin: 10, paddingBottom: 0, paddingHorizontal: 15 },
  toggle: { height: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5 },
  toggleText: Texts.link,
});

/*
 * Draws one customer in the directory: a member row with the phone, a line on the latest order and
 * shipment, and badges for debt, deposit and overdue days. Two helpers turn the grouped record
 * into text, and both give an empty string when there is nothing to tell.
 */
import { StyleSheet, Text } from 'react-native';
import { DebtBadges } from '@/Components/Members/DebtBadges';
import { DirectoryRow } from '@/Components/Members/DirectoryRow';
import { Texts } from '@/Theme/Themes';
import { dealNumber, floatNumberToFixed } from '@/Utilities/numbers';

/** A customer as grouped lists hold it, as far as its row tells of it. */
type GroupedCustomer = {
  id: string;
  name: string;
  number?: string | null;
  phone?: string | null;
  unused_deposit_amount?: number | string | null;
  first_overdue_interval?: number | null;
  latest_order_interval?: number | null;
  latest_shipment_interval?: number | null;
  currency_accounts?:
    | { remainder_amount?: number | string | null; currency_unit_label?: string | null }[]
    | null;
};

type Props = {
  customer: GroupedCustomer;
  /** Of its letter: no line parts it from the letter above. */
  first: boolean;
  onPress: () => void;
};

export function CustomerRow({ customer, first, onPress }: Props) {
  // An empty string when neither interval is known; the line is then left out altogether instead
  // of taking up room.
  const latest = latestDealings(customer);
  return (
    <DirectoryRow member={customer} phone={customer.phone} height={102} first={first} onPress={onPress}>
      {!!latest && (
        <Text numberOfLines={1} style={styles.latest}>
          {latest}
        </Text>
      )}
      <DebtBadges
        owed={owedBy(customer)}
        deposit={customer.unused_deposit_amount}
        overdueDays={customer.first_overdue_interval}
      />
    </DirectoryRow>
  );
}

/**
 * Compared with null rather than tested for truth, so that 0 days still counts. An order interval
 * of 0 with no shipment gives '最近下单0天前', with no separator.
 */
function latestDealings({
  latest_order_interval: order,
  latest_shipment_interval: shipment,
}: GroupedCustomer) {
  return [order != null && `最近下单${order}天前`, shipment != null && `最近发货${shipment}天前`]
    .filter(Boolean)
    .join(' · ');
}

/**
 * Amounts are rounded before the comparison, so one that rounds to 0 drops out as well. Accounts
 * of 120, 0 and 35 leave two entries joined by '，'; missing accounts give an empty string.
 */
const owedBy = ({ currency_accounts }: GroupedCustomer) =>
  (currency_accounts ?? [])
    .map(({ remainder_amount, currency_unit_label }) => ({
      amount: floatNumberToFixed(remainder_amount),
      currency: currency_unit_label,
    }))
    .filter(({ amount }) => amount !== 0)
    .map(({ amount, currency }) => `${dealNumber(amount)} ${currency ?? ''}`)
    .join('，');

const styles = StyleSheet.create({
  latest: Texts.note,
});

import { StyleSheet, Text, View } from 'react-native';
import { Badge } from '@/Components/Display/Badge';
import { DirectoryRow } from '@/Components/Members/DirectoryRow';
import { Texts } from '@/Theme/Themes';
import { floatNumberToFixed } from '@/Utilities/numbers';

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
  const latest = latestDealings(customer);
  const badges = badgesOf(customer);
  return (
    <DirectoryRow member={customer} phone={customer.phone} height={102} first={first} onPress={onPress}>
      {!!latest && (
        <Text numberOfLines={1} style={styles.latest}>
          {latest}
        </Text>
      )}
      {badges.length > 0 && (
        <View style={styles.badges}>
          {badges.map(({ text, color, light }) => (
            <Badge key={color} backgroundColor={light} textStyle={{ color }}>
              {text}
            </Badge>
          ))}
        </View>
      )}
    </DirectoryRow>
  );
}

function latestDealings({
  latest_order_interval: order,
  latest_shipment_interval: shipment,
}: GroupedCustomer) {
  return [order != null && `最近下单${order}天前`, shipment != null && `最近发货${shipment}天前`]
    .filter(Boolean)
    .join(' · ');
}

function badgesOf({ currency_accounts, unused_deposit_amount, first_overdue_interval }: GroupedCustomer) {
  const owed = (currency_accounts ?? [])
    .map(({ remainder_amount, currency_unit_label }) => ({
      amount: floatNumberToFixed(remainder_amount),
      currency: currency_unit_label,
    }))
    .filter(({ amount }) => amount !== 0)
    .map(({ amount, currency }) => `${amount} ${currency ?? ''}`)
    .join('，');
  // Nothing may come as 0, as "0.0" or not at all.
  const deposit = Number(unused_deposit_amount) === 0 ? undefined : unused_deposit_amount;
  return [
    { text: owed && `欠 ${owed}`, color: '#FA5C4A', light: '#FFEAE8' },
    { text: deposit && `定 ${deposit}`, color: '#1D73F6', light: '#EBF6FF' },
    {
      text: first_overdue_interval && `逾 ${first_overdue_interval} 天`,
      color: '#E07000',
      light: '#FFF3E2',
    },
  ].filter(({ text }) => text);
}

const styles = StyleSheet.create({
  latest: Texts.note,
  badges: { flexDirection: 'row', gap: 6, overflow: 'hidden' },
});

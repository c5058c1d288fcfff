/*
 * Shows the accounts page by page, with name, holder, number and current balance on each card.
 * Pressing a card opens the account's detail screen, and the menu in the bar leads to opening an
 * account or making a transfer. The rows and the total come from the same paged query.
 */
import { StyleSheet, Text, View } from 'react-native';
import { ColouredValue, RecordCard } from '@/Components/Display/RecordCard';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { NavBar } from '@/Components/NavBar';
import type { AccountsQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { navigate, opens } from '@/Store/navigation';
import orderListStyles from '@/Theme/orderListStyles';
import { Texts } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';
import { fetchAccounts } from '../accountQueries';

type Account = AccountsQuery['accounts']['nodes'][number];

/**
 * Stands outside the component, so the list gets the same function on every render. Only the id is
 * handed to the detail screen. The coloured balance needs a key because it is an element inside an
 * array.
 */
const draw = (account: Account) => (
  <RecordCard
    record={account}
    title={account.name}
    rows={[
      ['开户名：', account.accountName],
      ['账户账号：', account.number],
      ['当前余额：', <ColouredValue key="balance">{figure(account, 'amount')}</ColouredValue>],
    ]}
    onPress={() => navigate('AccountDetail', { account: { id: account.id } })}
  />
);

/** Where the company keeps its money, and how much of it. */
export const AccountList = withData([fetchAccounts], function AccountList({ accounts }) {
  // A total that is missing or 0 gives no heading at all, so an empty list does not show a count
  // of 0.
  const count = accounts.accounts?.pageInfo.totalCount;
  return (
    <View style={orderListStyles.container}>
      <NavBar
        title="账户管理"
        rightElement={
          <PopoverMenu
            data={[
              { label: '创建账户', onPress: opens('CreateAccount') },
              { label: '创建转账', onPress: opens('CreateTransfer') },
            ]}
          />
        }
      />
      <PaginatedList
        {...pagedRows(accounts, 'accounts')}
        renderItem={draw}
        ListHeaderComponent={count ? <Text style={styles.count}>{`账户 ( ${count} )`}</Text> : undefined}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  count: { ...Texts.quiet, marginTop: 10, marginHorizontal: 10 },
});

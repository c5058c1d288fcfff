/*
 * Shows the receivables of one customer as a paged list, with a menu for booking a new receivable
 * or a receipt on him and for opening his statement. The customer comes from the route parameters
 * and is handed on to whichever screen the menu opens. Currency setting and permission are worked
 * out once here and passed down to the cards.
 */
import { useCallback, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { NavBar } from '@/Components/NavBar';
import { MenuModal } from '@/Components/Sheets/MenuModal';
import { TextButton } from '@/Components/TextButton';
import type { ReceivableCardFragment } from '@/Data/generated/graphql';
import { isForbidden } from '@/Data/permits';
import { fetchCurrencySetting, receivableItemPermission } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { navigate, opens, paramsOf } from '@/Store/navigation';
import { like } from '@/Store/press';
import orderListStyles from '@/Theme/orderListStyles';
import { Texts } from '@/Theme/Themes';
import { fetchReceivables } from '../queries';
import { ReceivableCard } from '../ReceivableCard';

/** What one customer owes, and all that can be booked on him. */
export const CustomerReceivables = withData(
  [fetchReceivables, fetchCurrencySetting, receivableItemPermission],
  function CustomerReceivables({ receivables, currencySetting, route, ...data }) {
    const params = paramsOf<'CustomerReceivedDetail'>(route);
    const [isMenuOpen, setIsMenuOpen] = useState(false);
    const multiCurrency = !!currencySetting.multiCurrency?.flag;
    // One permission governs two places: the receipt entry in the menu below and the receipt
    // action on the cards.
    const mayReceive = !isForbidden(data.receivableItemPermission, 'create');

    // Shared by the three menu actions, so they concern the same customer. Both fields fall back
    // to '' when the route carries no customer.
    const on = { customerId: params.customer?.id ?? '', customerName: params.customer?.name ?? '' };
    // An entry is a pair of label and handler, or false when the role may not use it. The false
    // stays in the array here and is dropped where the buttons are made.
    const actions: readonly (readonly [string, () => void] | false)[] = [
      ['创建应收记录', opens('CreateReceivable', { ...on, receivableTitleType: 'new' })],
      mayReceive && ['创建回款记录', opens('CreateReceivableItem', on)],
      ['生成对账单', () => navigate('Transactions', on)],
    ];

    // Keeps its identity until the currency setting or the permission changes, so opening and
    // closing the menu doesn't hand the list a new renderItem.
    const draw = useCallback(
      (receivable: ReceivableCardFragment) => (
        <ReceivableCard data={receivable} multiCurrency={multiCurrency} mayReceive={mayReceive} />
      ),
      [multiCurrency, mayReceive],
    );
    // Undefined before there is a result, and 0 for a customer without receivables; both are
    // falsy, so the header is left out instead of showing a zero.
    const count = receivables.receivables?.pageInfo.totalCount;
    return (
      <View style={orderListStyles.container}>
        <NavBar
          title="客户应收详情"
          rightElement={<TextButton title="更多操作" onPress={() => setIsMenuOpen(true)} />}
        />
        <PaginatedList
          {...pagedRows(receivables, 'receivables')}
          renderItem={draw}
          ListHeaderComponent={
            count ? <Text style={styles.count}>{`应收记录 ( ${count} )`}</Text> : undefined
          }
        />
        <MenuModal
          visible={isMenuOpen}
          title="更多操作"
          closeModal={() => setIsMenuOpen(false)}
          modalButtons={actions.flatMap((action) => {
            // flatMap lets an empty array stand for "no button": without the permission, three
            // entries become two buttons.
            if (!action) return [];
            const [name, open] = action;
            // Closes the menu in the same press that opens the screen, since this component's
            // state would otherwise still say open when the user comes back.
            const onClick = like(open, () => {
              setIsMenuOpen(false);
              open();
            });
            return { name, onClick };
          })}
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  count: { ...Texts.quiet, marginTop: 10, marginHorizontal: 10 },
});

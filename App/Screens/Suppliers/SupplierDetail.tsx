/*
 * Shows one supplier with a head, tabs for his related records and a window with further facts.
 * The supplier, his purchases and the viewer's permissions come through withData as separate
 * results. A single permission test decides what the head, the address tab and the window reveal.
 * Without a supplier only the navigation bar is drawn, above a MissingRecord that is given the
 * query.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { type Info, InfoWindow } from '@/Components/Display/InfoWindow';
import { RecordHead } from '@/Components/Display/RecordHead';
import { ListEmptyView } from '@/Components/Lists/ListEmptyView';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import type { SupplierFragment } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { supplierPermission } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { AddressCard } from '@/Screens/Customers/AddressCard';
import { ContactCard } from '@/Screens/Customers/ContactCard';
import { useReceiverLinks } from '@/Screens/Payables/useReceiverLinks';
import { opens } from '@/Store/navigation';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { formatTime } from '@/Utilities/dates';
import { counted, namesOf } from '@/Utilities/texts';
import { AccountCard } from './AccountCard';
import { fetchPurchasesOfSupplier, fetchSupplierById } from './queries';
import { SupplierPurchases } from './SupplierPurchases';

/** All that is known of a supplier, as far as the role may know it. */
function rowsOf(supplier: SupplierFragment, may: (permit: string) => boolean): Info[] {
  // The double negation below turns a missing or zero interval into the false that the row type
  // allows. An interval of 30 gives the row 30 天, while 0 or a negative one gives none.
  const { billingInterval } = supplier;
  // A row the role may not see is false and vanishes, while a permitted but empty value stays with
  // a dash. So a missing row and an unrecorded value look different. The supplier's own properties
  // keep their place in the middle, with 暂无 for an empty value.
  const rows: (Info | false)[] = [
    ['创建时间', formatTime(supplier.createdAt)],
    ['别名', supplier.aliasName || '-'],
    may('view_phone') && ['联系电话', supplier.phone || '-'],
    may('view_email') && ['Email', supplier.email || '-'],
    ['对接人', namesOf(supplier.connectors) || '-'],
    ['备注信息', supplier.note || '-'],
    ...supplier.properties.map(({ name, value }) => [name ?? '', value || '暂无'] as const),
    may('view_amounts') && ['定金金额', supplier.depositAmount || '-'],
    !!billingInterval && billingInterval > 0 && ['账期时间', `${billingInterval} 天`],
  ];
  // Removes the false entries without changing the order of the rest, and narrows the type to the
  // Info[] that is returned.
  return rows.filter((row) => !!row);
}

/** One supplier: where he is paid, whom to call, and what was bought from him. */
export const SupplierDetail = withData(
  [fetchSupplierById, fetchPurchasesOfSupplier, supplierPermission],
  function SupplierDetail({ supplier: query, supplierPermission, ...data }) {
    // The whole result is kept as query for MissingRecord, while supplier is the record within it
    // and may be absent.
    const { supplier } = query;
    // The purchases page gets this whole result. The tab's title reads only the total count, which
    // is undefined until the purchases have loaded.
    const { rawClothsReceptions: purchases } = data;
    // Hooks must run in the same order on each render, so this one can't wait for the supplier.
    // Its entries are used only in the menu, which is drawn once there is one.
    const payables = useReceiverLinks({ receiverType: 'Supplier', receiverId: supplier?.id ?? '' });
    // Set by a press on the head, and cleared when the window closes.
    const [showsAll, setShowsAll] = useState(false);
    // Passed on to rowsOf as well, so head and window follow one rule: without view_phone neither
    // shows the number.
    const may = (permit: string) => isPermitted(supplierPermission, permit);

    // Needs the records only for their count, so accounts, contacts and addresses can share it
    // although their cards differ. An empty array gives the empty view instead of a blank scroll
    // area.
    const cards = (all: readonly { id: string }[], drawn: React.ReactNode) =>
      all.length ? <ScrollView contentContainerStyle={styles.cards}>{drawn}</ScrollView> : <ListEmptyView />;

    // The head joins name and number only where both exist: a number B1 gives "name - B1", and
    // without one the name stands alone. Without view_addresses the address tab is left out
    // entirely, so that not even the count in its title is shown. The titles of accounts, contacts
    // and addresses count the fetched arrays, while that of the purchases uses the total, as that
    // list comes in pages.
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar
          title="供应商详情"
          rightElement={
            supplier && (
              <PopoverMenu
                data={[
                  {
                    label: '创建联系人',
                    onPress: opens('CreateContact', { id: supplier.id, type: 'Supplier' }),
                  },
                  ...payables,
                ]}
              />
            )
          }
        />
        {supplier ? (
          <>
            <RecordHead
              title={[supplier.name, supplier.number].filter(Boolean).join(' - ')}
              notes={[
                supplier.connectors.length > 0 && `对接人 ${namesOf(supplier.connectors)}`,
                may('view_phone') && supplier.phone,
              ]}
              onPress={() => setShowsAll(true)}
            />
            <SwipeTabs
              pages={[
                {
                  id: 'accounts',
                  title: `收款账户 ( ${supplier.organizationAccounts.length} )`,
                  page: cards(
                    supplier.organizationAccounts,
                    supplier.organizationAccounts.map((account) => (
                      <AccountCard key={account.id} account={account} />
                    )),
                  ),
                },
                {
                  id: 'contacts',
                  title: `联系人 ( ${supplier.contacts.length} )`,
                  page: cards(
                    supplier.contacts,
                    supplier.contacts.map((contact) => (
                      <ContactCard key={contact.id} contact={contact} of="Supplier" />
                    )),
                  ),
                },
                ...(may('view_addresses')
                  ? [
                      {
                        id: 'addresses' as const,
                        title: `联系地址 ( ${supplier.addresses.length} )`,
                        page: cards(
                          supplier.addresses,
                          supplier.addresses.map((address) => (
                            <AddressCard key={address.id} address={address} of="Supplier" />
                          )),
                        ),
                      },
                    ]
                  : []),
                {
                  id: 'purchases',
                  title: counted('采购记录', purchases.rawClothsReceptions?.pageInfo.totalCount),
                  page: <SupplierPurchases purchases={purchases} />,
                },
              ]}
            />
            <InfoWindow
              visible={showsAll}
              onClose={() => setShowsAll(false)}
              title={supplier.name}
              rows={rowsOf(supplier, may)}
            />
          </>
        ) : (
          <MissingRecord query={query} />
        )}
      </View>
    );
  },
);

/**
 * Applied to the scrolled content, so the padding moves with the cards. The larger value replaces
 * the general 10 at the lower end only.
 */
const styles = StyleSheet.create({ cards: { padding: 10, paddingBottom: 35 } });

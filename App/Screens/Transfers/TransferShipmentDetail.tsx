/*
 * Shows one transfer with its lines, the steps that lead it on, and a second tab for its activity.
 * The query supplies the transfer, and useTransferLines supplies the actions on its lines and the
 * adding of products. Changes to lines, pulling the list and the steps are all given the same
 * refetch, so the page renews itself from the server and keeps no copy of its own.
 */
import { StyleSheet, Text, View } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { MissingPage } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { useNamed } from '@/Components/useOffers';
import { withData } from '@/Data/withData';
import { activityTab } from '@/Forms/records/ActivityTimelineWithComment';
import { navigate } from '@/Store/navigation';
import { sends } from '@/Store/press';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { Texts } from '@/Theme/Themes';
import { Toast } from '@/Utilities/Toast';
import { notTogether } from '../Picking/linesToPick';
import { TransferShipmentHeaderCard } from './TransferShipmentHeaderCard';
import { TransferShipmentItemCard } from './TransferShipmentItemCard';
import { TransferSteps } from './TransferSteps';
import { fetchTransferShipment } from './transferQueries';
import { useTransferLines } from './useTransferLines';

/** Goods on their way from one warehouse to another: what is picked for them, and what leads them on. */
export const TransferShipmentDetail = withData(
  [fetchTransferShipment],
  function TransferShipmentDetail({ transferShipment: query, route }) {
    // Undefined or null until the query has answered, and also if it finds nothing.
    const { transferShipment: transfer } = query;
    // This hook and the next stand before the early return, because React needs the same hooks in
    // the same order on each render. Both must therefore accept a transfer that isn't there yet.
    useNamed(transfer);
    const { actions, addProducts, colourMenu } = useTransferLines(transfer, () => query.refetch());

    if (!transfer) return <MissingPage title="调仓单详情" query={query} />;
    const { status, items } = transfer;

    // notTogether gives a text if the lines can't be picked in one go, and that text is shown in
    // place of the picking screen. Otherwise the screen opens with just the id of the transfer.
    const pickTogether = sends('updateTransferShipment', () => {
      const refusal = notTogether(items);
      if (refusal) Toast.fail(refusal, '抱歉该调仓单不能进行批量配货！');
      else navigate('BatchPickingStorageForTransferShipment', { data: { id: transfer.id } });
    });
    // Reachable only while the status is 'picking': in any other status the bar gets false and
    // draws no menu.
    const menu = [
      { label: '批 量 配 货', onPress: pickTogether },
      { label: '新 增 产 品', onPress: addProducts },
    ];

    // The list header scrolls along with the lines, while the steps stand beneath the list and
    // stay in view.
    const details = (
      <View style={styles.page}>
        <PaginatedList
          data={items}
          renderItem={(item) => <TransferShipmentItemCard item={item} status={status} actions={actions} />}
          ListHeaderComponent={
            <>
              <TransferShipmentHeaderCard transfer={transfer} />
              <Text style={styles.title}>产品信息 ( {items.length} )</Text>
            </>
          }
          ListEmptyComponent={null}
          endSpace={20}
          onFetch={() => query.refetch()}
        />
        <TransferSteps transfer={transfer} routeKey={route.key} read={query.refetch} />
      </View>
    );
    // colourMenu is placed outside the tabs, so it is mounted whichever of them is shown.
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar title="调仓单详情" rightElement={status === 'picking' && <PopoverMenu data={menu} />} />
        <SwipeTabs
          pages={[
            { id: 'details', title: '基础信息', page: details },
            activityTab(transfer, 'TransferShipment'),
          ]}
        />
        {colourMenu}
      </View>
    );
  },
);

/**
 * flex: 1 gives the page the full height of its tab, which the list and the steps below it share.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  title: { ...Texts.quiet, marginHorizontal: 15, marginTop: 5, marginBottom: 10 },
});

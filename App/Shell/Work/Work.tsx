/*
 * Loads the staff data, the sources of the menu and the counters side by side, and puts the tab
 * together from them. Staff, order types and production categories go through `useWorkMenu` to
 * become sections, which feed both the menu and the search. `useRefreshing` gets the same queries
 * in two groups and returns the handlers for pulling and retrying. A failed counter therefore
 * leaves the menu standing.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { ListFailedView } from '@/Components/Lists/ListFailedView';
import { LoadingPicture } from '@/Components/LoadingPicture';
import { ActionSheetModal } from '@/Components/Sheets/ActionSheetModal';
import { fetchCurrentStaffWithRolePendingRepayPayablesCount } from '@/Data/currentStaffQueries';
import { withData } from '@/Data/withData';
import { setApplicationIconBadgeNumber } from '@/Platform/iconBadge';
import { featchIssueCountOrderNum, fetchOrderTypes } from '@/Screens/Orders/queries';
import { fetchHeaderData, fetchProductionCategories } from '@/Screens/Productions/queries';
import { fetchUnreadNotificationNum } from '@/Screens/Todos/notificationQueries';
import { fetchAuditingCount } from '@/Screens/Todos/queries';
import { useOpenTodos } from '@/Screens/Todos/useOpenTodos';
import { navigate } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { events } from '@/Utilities/events';
import { checkCameraPermission } from '@/Utilities/phonePermissions';
import { Counters } from './Counters';
import { Housekeeping } from './Housekeeping';
import { NothingPermitted } from './NothingPermitted';
import { useRefreshing } from './useRefreshing';
import { useWorkMenu } from './useWorkMenu';
import { WorkHeader } from './WorkHeader';
import { WorkMenu } from './WorkMenu';
import { WorkSearchHeader } from './WorkSearchHeader';

/** The sheet leaves first. */
const openSoon = (route: string) => () => setTimeout(() => navigate(route), 200);

/** The tab on which the app opens: what waits for attention, and the menu that the role permits. */
export const Work = withData(
  [
    fetchCurrentStaffWithRolePendingRepayPayablesCount,
    fetchOrderTypes,
    fetchProductionCategories,
    featchIssueCountOrderNum,
    fetchHeaderData,
    fetchAuditingCount,
    fetchUnreadNotificationNum,
  ],
  function Work({
    currentStaffWithRolePendingRepayPayablesCount: staff,
    orderTypes,
    productionCategories,
    issueCountOrderNum,
    headerData,
    auditingCount,
    unReadNotificationNum,
  }) {
    const { viewer } = staff;
    // Reimbursements count for the mark in the header and for the sheet, but not for the app icon.
    // With two of them and nothing unread, `news` is true while they add nothing to the icon's
    // number.
    const reimbursements = viewer?.pendingRepayPayablesCount ?? 0;
    const unread = unReadNotificationNum.notifications?.pageInfo.totalCount;
    const openTodos = useOpenTodos();

    // What nobody has opened yet isn't drawn: the start would wait for it.
    const [searching, setSearching] = useState<boolean>();
    // Undefined means never opened, false means closed again. After the first opening the sheet
    // stays mounted and only `visible` changes.
    const [moreOpen, setMoreOpen] = useState<boolean>();
    // Kept here because the results are filtered here from the menu's sections. A text matches
    // anywhere in an entry's name, and it is still there when the search is opened again.
    const [searchText, setSearchText] = useState('');
    // Created once and handed to both the counters and the menu, so the two share one animated
    // value. A new one on each render would cut that tie.
    const [offset] = useState(() => new Animated.Value(0));

    // These three alone decide between menu, loading picture, failure and the notice that nothing
    // is permitted.
    const menuQueries = [staff, orderTypes, productionCategories];
    const counters = [headerData, issueCountOrderNum, auditingCount];
    const { pull, retry, ...progress } = useRefreshing(counters, menuQueries);
    const menu = useWorkMenu({
      orderTypesList: orderTypes,
      productionCategoriesList: productionCategories,
      viewer: staff,
    });

    useEffect(() => events.emit('updateTodoBadge'), []);

    // Notifications are read on other screens.
    useEffect(() => events.on('backWork', () => void unReadNotificationNum.refetch()), []);

    useEffect(() => {
      // As long as neither number is known the icon keeps what it shows, instead of dropping to 0
      // at each start. One known number is enough: 3 unread with to-dos still undefined gives 3.
      if (unread === undefined && openTodos === undefined) return;
      setApplicationIconBadgeNumber((unread ?? 0) + (openTodos ?? 0));
    }, [unread, openTodos]);

    // The order of the cases matters. Sections come first, so a menu stays on screen while its
    // queries load again or after one of them failed.
    const drawMenu = () => {
      if (menu.sections.length > 0) {
        return <WorkMenu {...menu} {...progress} onPull={pull} offset={offset} />;
      }
      // Asked before the error, so that a retry shows the loading picture rather than the old
      // failure.
      if (menuQueries.some(({ loading }) => loading)) {
        return (
          <View style={styles.loading}>
            <LoadingPicture />
          </View>
        );
      }
      const error = menuQueries.map((query) => query.error).find(Boolean);
      // An answer without a viewer counts as a failure even if no query reports an error. Past
      // this line the person is known and all three queries went well, so an empty menu really
      // means that nothing is permitted.
      if (error || !viewer) return <ListFailedView error={error} onRetry={retry} />;
      return <NothingPermitted onRetry={retry} />;
    };

    // The header is drawn in all states. Counters and housekeeping need the viewer and wait for
    // it, whatever `drawMenu` shows between them.
    return (
      <View style={styles.page}>
        <WorkHeader
          onScan={() => checkCameraPermission(() => navigate('QrCodeScan'))}
          onSearch={() => setSearching(true)}
          onMore={() => setMoreOpen(true)}
          news={(unread ?? 0) + reimbursements > 0}
        />
        {viewer && (
          <Counters
            offset={offset}
            counters={[
              {
                label: '异常订单',
                value: issueCountOrderNum.ordersMeta?.issueCount,
                picture: 'issue',
                // Opens the order list filtered to orders with an issue that are not completed.
                onPress: () => navigate('Order', { defaultFilterValue: { issue: true, completed: false } }),
              },
              {
                label: '待排生产',
                value: headerData.productions?.pageInfo.totalCount,
                picture: 'production',
                onPress: () => navigate('Productions', { defaultTabActiveIndex: 1, status: 'pending' }),
              },
              {
                label: '待审核项',
                value: auditingCount.auditings?.pageInfo.totalCount,
                picture: 'auditing',
                onPress: () => navigate('Auditings', { defaultFilterValue: { variantCategory: null } }),
              },
            ]}
          />
        )}
        {drawMenu()}
        {viewer && <Housekeeping viewer={viewer} />}
        {searching !== undefined && (
          <WorkSearchHeader
            visible={searching}
            onClose={() => setSearching(false)}
            searchText={searchText}
            onSearchText={setSearchText}
            data={menu.sections
              .flatMap(({ data }) => data)
              .filter(({ text }) => text.includes(searchText))
              .map(({ text, route, params }) => ({ label: text, onPress: () => navigate(route, params) }))}
          />
        )}
        {moreOpen !== undefined && (
          <ActionSheetModal
            visible={moreOpen}
            onClose={() => setMoreOpen(false)}
            data={[
              {
                label: '我的报销',
                icon: 'money',
                badgeNum: reimbursements,
                onPress: openSoon('RepayPayables'),
              },
              { label: '实时动态', icon: 'clock', onPress: openSoon('Activities') },
              { label: '我的通知', icon: 'bell', badgeNum: unread, onPress: openSoon('Notifications') },
            ]}
          />
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.snow },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});

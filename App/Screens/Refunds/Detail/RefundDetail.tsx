/*
 * Shows one refund in tabs and works out what the viewer may do with it. The type of the refund
 * chooses between two sets of enums and mutations, and from these come the text of the status and
 * the `steps`. The first step becomes the button in the foot, while the menu gets them all. When
 * an approval waits for this viewer, the approval bar takes the place of the foot and the menu
 * goes away. Details and receivable come from the same query, so fetching in either tab reads the
 * whole refund again.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/Components/Button';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { MissingPage } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { MenuModal } from '@/Components/Sheets/MenuModal';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { fetchCurrentStaffWithCompany } from '@/Data/currentStaffQueries';
import type { RefundRepairAction, RefundReturnAction } from '@/Data/generated/graphql';
import { isForbidden, isPermitted } from '@/Data/permits';
import {
  fetchCurrencySetting,
  orderItemPermission,
  receivableItemPermission,
  refundPermission,
} from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { activityTab } from '@/Forms/records/ActivityTimelineWithComment';
import { ApprovalBar } from '@/Forms/records/ApprovalBar';
import { differenceOf, questionAbout } from '@/Forms/records/differenceOf';
import { RefusedNotice } from '@/Forms/records/RefusedNotice';
import { useActions } from '@/Forms/records/useActions';
import { ReceivableCard } from '@/Screens/Receivables/ReceivableCard';
import { navigate } from '@/Store/navigation';
import { fill } from '@/Theme/fill';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import {
  fetchRefund,
  fetchRefundRepairStatus,
  fetchRefundReturnStatus,
  refundRepairAction,
  refundReturnAction,
  updateRefundRepairStatus,
  updateRefundReturnStatus,
} from '../queries';
import { RefundHeadCard } from './RefundHeadCard';
import { RefundItemCard } from './RefundItemCard';
import { RefundMenu } from './RefundMenu';

/** One refund: what comes back, how far that is, and what can be done with it. */
export const RefundDetail = withData(
  [
    fetchRefund,
    fetchRefundReturnStatus,
    fetchRefundRepairStatus,
    refundReturnAction,
    refundRepairAction,
    updateRefundReturnStatus,
    updateRefundRepairStatus,
    refundPermission,
    orderItemPermission,
    receivableItemPermission,
    fetchCurrencySetting,
    fetchCurrentStaffWithCompany,
  ],
  function RefundDetail({ refund: query, route, ...data }) {
    const { refund } = query;
    const { act, step, acting } = useActions({ routeKey: route.key, busy: '处理中...' });
    const [choosing, setChoosing] = useState(false);

    // The hooks stand above this return because React needs them called in the same order at each
    // render.
    if (!refund) return <MissingPage title="退货单详情" query={query} />;
    const { id, refundType, status, items, creationAuditing, refundReceivable } = refund;
    // Whatever is not a return is handled as a repair from here on.
    const isReturn = refundType === 'return';
    const showPrice = isPermitted(data.orderItemPermission, 'view_price');
    const mayReceive = !isForbidden(data.receivableItemPermission, 'create');

    const statuses = (isReturn ? data.refundReturnStatus : data.refundRepairStatus).orphanEnumItems;
    const { __type: actions } = isReturn ? data.refundReturnActions : data.refundRepairActions;
    /** Once the goods are in store, the customer gets nothing for those that are still to come. */
    const mayEnd = async (title: string) => {
      // The refund is fetched again so that the question rests on what is in store now, not on
      // what the screen showed when it was opened. Each line is compared with its own
      // `batchQuantity`; if the refund is gone there are no lines to compare.
      const { refund: now } = await query.refetch();
      const odd = (now?.items ?? []).flatMap((line) => differenceOf(line, '退回', line.batchQuantity));
      return questionAbout(odd, title, '尚有产品未退回');
    };
    // The order of `permittedActions` is kept, and it matters: the first one becomes the main
    // button. An action without a description gets an empty title. Only in `to_be_confirmed` is
    // there a question first, since that is the step after which missing goods no longer count.
    const steps = refund.permittedActions.map((action) => {
      const title = actions?.enumValues?.find(({ name }) => name === action)?.description ?? '';
      const asks = {
        question: status === 'to_be_confirmed' ? () => mayEnd(title) : undefined,
        success: '操作成功',
      };
      // The branches differ in the mutation and in the enum that the action is cast to. The cast
      // rests on `isReturn`, so the type must go with its own mutation.
      return {
        title,
        take: isReturn
          ? step(data.updateRefundReturnStatus, {
              ...asks,
              input: { id, action: action as RefundReturnAction },
            })
          : step(data.updateRefundRepairStatus, {
              ...asks,
              input: { id, action: action as RefundRepairAction },
            }),
      };
    });
    // `undefined` when nothing is permitted, and then the foot has no second button.
    const [next] = steps;

    // Until a roll is back, the next step is done at the lines.
    const isComing = status === 'to_be_confirmed' && !items.some(({ batchQuantity }) => batchQuantity);

    // Both parts are needed: a pending refund that someone else has to approve keeps its usual
    // foot and menu.
    const isDecided = status === 'pending_approval' && !!creationAuditing?.canApprove;
    // Gives back a handler, so it is called while rendering and acts only on a press. The menu is
    // closed first, so that it is not still open when the user returns. `look` comes last and adds
    // `isPriceMode` for the statement.
    const openDocument = (look?: object) => () => {
      setChoosing(false);
      navigate('RefundDocument', { id, viewer: data.currentStaffWithCompany.viewer, ...look });
    };
    // One element serves both tabs, so they offer the same actions. While the goods are still to
    // come the step stays available, but with the quieter look.
    const foot = isDecided ? (
      <ApprovalBar approval={creationAuditing} route={route} stays />
    ) : (
      <ScreenFooter>
        <Button title="查看单据" look="ghost" onPress={() => setChoosing(true)} />
        {next && (
          <Button
            title={next.title}
            look={isComing ? 'ghost' : 'primary'}
            busy={acting}
            onPress={next.take}
          />
        )}
      </ScreenFooter>
    );

    // The items come complete with the refund, so fetching here does not ask for a further page.
    // The head card scrolls along as the header of the list.
    const details = (
      <View style={fill}>
        <PaginatedList
          data={items}
          renderItem={(item) => <RefundItemCard item={item} refund={refund} showPrice={showPrice} />}
          ListHeaderComponent={
            <RefundHeadCard
              refund={refund}
              statusText={statuses?.find(({ name }) => name === status)?.description}
            />
          }
          ListEmptyComponent={null}
          endSpace={20}
          onFetch={() => query.refetch()}
        />
        {foot}
      </View>
    );
    // A refund has one receivable at most; wrapped in an array it fits the list, and `null`
    // becomes an empty one. The page is built in any case, but gets a tab only for those who may
    // see prices.
    const owed = (
      <View style={fill}>
        <PaginatedList
          data={refundReceivable ? [refundReceivable] : []}
          renderItem={(receivable) => (
            <ReceivableCard
              data={receivable}
              multiCurrency={!!data.currencySetting.multiCurrency?.flag}
              mayReceive={mayReceive}
            />
          )}
          onFetch={() => query.refetch()}
        />
        {foot}
      </View>
    );
    // Paying back takes two rights, seeing prices and creating receivables. The statement in the
    // menu below has a permission of its own, apart from `showPrice`.
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar
          title="退货单详情"
          rightElement={
            !isDecided && (
              <RefundMenu
                refund={refund}
                showPrice={showPrice}
                mayPayBack={showPrice && mayReceive}
                steps={steps}
                act={act}
                routeKey={route.key}
              />
            )
          }
        />
        <RefusedNotice approval={creationAuditing} />
        <SwipeTabs
          pages={[
            { id: 'details', title: '基础信息', page: details },
            ...(showPrice ? [{ id: 'owed', title: '应收记录', page: owed }] : []),
            activityTab(refund, 'Refund'),
          ]}
        />
        <MenuModal
          visible={choosing}
          title="查看单据"
          closeModal={() => setChoosing(false)}
          modalButtons={[
            { name: '显示码单', onClick: openDocument() },
            ...(isPermitted(data.refundPermission, 'view_bill_document')
              ? [{ name: '显示对账单', onClick: openDocument({ isPriceMode: true }) }]
              : []),
          ]}
        />
      </View>
    );
  },
);

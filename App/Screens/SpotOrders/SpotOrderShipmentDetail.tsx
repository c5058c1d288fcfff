/*
 * Shows one shipment in three tabs (base information, products, activities) above a footer with
 * its next steps. The queries and mutations come in through withData; `step` puts a question to
 * the user before it changes the status, while `update` saves a note or a due date. The tab pages
 * are built as elements first and then placed in the tabs, with the dialogs and sheets mounted
 * beside them and driven by local state. Picking and approval happen on other screens, which are
 * only opened from here.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DatePicker } from '@/Components/Dates/DatePicker';
import { TextDialog } from '@/Components/Inputs/TextDialog';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { MissingPage } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { ActionSheetModal } from '@/Components/Sheets/ActionSheetModal';
import type { SheetAction } from '@/Components/Sheets/SheetActions';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { Touchable } from '@/Components/Touchable';
import { useNamed } from '@/Components/useOffers';
import { withData } from '@/Data/withData';
import { activityTab } from '@/Forms/records/ActivityTimelineWithComment';
import { differenceOf } from '@/Forms/records/differenceOf';
import { type Action, useActions } from '@/Forms/records/useActions';
import { useLookup } from '@/Forms/records/useLookup';
import { useSubmit } from '@/Forms/useSubmit';
import { navigate, paramsOf } from '@/Store/navigation';
import { sends } from '@/Store/press';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { Colors } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { getPercentage } from '@/Utilities/numbers';
import { type SpotOrderStep, StatusLabelSpotOrderShipment } from '@/Utilities/shipmentSteps';
import { Toast } from '@/Utilities/Toast';
import { getTextWithPrefix } from '@/Utilities/texts';
import { memoActions } from '../Shipments/memoActions';
import { fetchShipmentsMemos } from '../Shipments/shipmentQueries';
import { DetailYardStatusModal } from './DetailYardStatusModal';
import { SpotOrderShipmentBaseInfo } from './SpotOrderShipmentBaseInfo';
import { SpotOrderSteps } from './SpotOrderSteps';
import { showRemainPickAndPickingStatus } from './spotOrderQuantityRules';
import { showCancelShipment, showDeleteShipment, showYardDocument } from './spotOrderShipmentDetailRules';
import {
  actionSpotOrderShipment,
  fetchSpotOrderShipment,
  spotOrderShipmentPermission,
  updateSpotOrderShipment,
} from './spotOrderShipmentQueries';
import { useYardMoves } from './useYardMoves';
import { YardLineFacts } from './YardLineFacts';
import type { YardLine } from './yardRolls';

const ask = (title: string, message: string) => ({ title, message, confirm: '确定' });

/**
 * `alloc_completed` is left out because its question depends on the lines at the moment of asking
 * and is built by `askToFinish`. The Record type makes the compiler demand a question for each
 * other step, so a new step can't be added without one.
 */
const questions: Record<Exclude<SpotOrderStep, 'alloc_completed'>, Action['question']> = {
  confirmed: ask('发货提醒', '实际配货与需求详情不完全一致， 您确定要发货吗？'),
  ship: ask('发货提醒', '您确定要发货吗？'),
  back_to_alloc: ask('请确认', '您确定要取消配货吗？'),
  cancel: { ...ask('请确认', '此操作不可逆，你确定要作废该出仓单吗？'), danger: true },
};

/**
 * Names a line that lacks cloth or has far too much: that needs an approval, and a refusal calls the whole shipment off. Who
 * picks sees shares and no quantities.
 */
function oddLine(line: YardLine) {
  // Gives a text for an odd line and an empty array for an ordinary one, so that `flatMap` in the
  // caller keeps the texts and drops the rest.
  const { productVariant: variant, shippedQuantity: picked, quantity } = line;
  const isTooMuch = differenceOf(line, '配货', picked).some(({ isShort }) => !isShort);
  // A line is passed over only if both hold: its flag is set and none of its differences lies on
  // the side of too much. With the flag set and one difference whose `isShort` is false, the line
  // is still named.
  if (line.allocateFinishedSuggestion && !isTooMuch) return [];
  return `${variant.name}${getTextWithPrefix(variant.variantCode)} 已配 ${getPercentage(picked, quantity)}%`;
}

/** A shipment from the yard: to whom it goes, what is picked of it, and what leads it on. */
export const SpotOrderShipmentDetail = withData(
  [
    fetchSpotOrderShipment,
    spotOrderShipmentPermission,
    actionSpotOrderShipment,
    updateSpotOrderShipment,
    fetchShipmentsMemos,
  ],
  function SpotOrderShipmentDetail({
    spotOrderShipment: query,
    spotOrderShipmentPermission: { permission },
    route,
    ...data
  }) {
    const { shipment } = query;
    useNamed(shipment);
    const { shipmentId } = paramsOf<'SpotOrderShipmentDetail'>(route);
    const [isWriting, setWriting] = useState(false);
    const [memos, setMemos] = useState<readonly SheetAction[]>();
    // Closing the sheet flips `visible` and leaves `index` as it was, so the sheet keeps pointing
    // at the same line.
    const [yards, setYards] = useState({ visible: false, index: 0 });

    const lookUp = useLookup();
    const { act, acting } = useActions({ routeKey: route.key });
    // The question is a function here, so the refetch happens when the user asks to finish and not
    // when the screen is drawn.
    const askToFinish = async () => {
      // A colleague may still be scanning.
      const { shipment: now } = await query.refetch();
      // A shipment that is gone after the refetch counts as one without lines. With five lines of
      // which two are odd, the message has those two texts, each on its own line, and then the
      // question; with none odd it is the question alone.
      const odd = (now?.items ?? []).flatMap(oddLine);
      return ask('请确认', [...odd, '确定配货完成吗？'].join('\n'));
    };
    // All changes of status go through here, both from the menu and from the footer. The
    // comparison also narrows the type: past it, `action` can no longer be `alloc_completed`,
    // which `questions` has no entry for.
    const step = (action: SpotOrderStep) =>
      act({
        question: action === 'alloc_completed' ? askToFinish : questions[action],
        send: () => data.actionSpotOrderShipment({ variables: { input: { shipmentId, action } } }),
        success: '操作成功',
      });
    // Serves both the note and the due date. The caller passes just the field that changed, so the
    // mutation gets the id and that one field, and the other is not overwritten with an old value.
    const { submit: update } = useSubmit({
      send: (change: { note: string } | { dueAt: string }) =>
        data.updateSpotOrderShipment({ variables: { input: { id: shipmentId, ...change } } }),
      success: '编辑成功',
      busy: '提交中...',
      doubt: false,
      // Closes the note dialog. After a change of the due date `isWriting` is already false, so
      // this has no effect.
      leave: () => setWriting(false),
    });
    // Hooks must run in the same order on each render, so this one stands above the early return
    // for a missing shipment and has to accept an undefined status. New hooks belong above that
    // return too.
    const { removeTouched } = useYardMoves(shipmentId, shipment?.status);

    if (!shipment) return <MissingPage title="出仓单详情" query={query} />;
    const { status, items, activities, shipAuditing } = shipment;
    const label = StatusLabelSpotOrderShipment[status];

    // With an index the picking screen scrolls to that line; without one it stays at the top. The
    // footer wraps this in an arrow function so that no press argument can arrive as the index.
    const openPicking = (index?: number) =>
      navigate('SpotOrderShipmentPickDetailYard', { shipmentId, index });
    // The `!` rests on the footer, which offers the two decisions only when `showAuditing` accepts
    // the status and `shipAuditing`.
    const openApproval = (approve: boolean) =>
      navigate('AuditingEdit', { auditingId: shipAuditing!.id, approve });
    const openMemos = () =>
      lookUp(async () => {
        // The lookup hands back a function that sets the state instead of setting it directly,
        // which leaves it to `lookUp` to apply the result. The sheet is open whenever `memos` is
        // defined, so closing it means setting undefined.
        const found = await memoActions(shipmentId, data.fetchShipmentsMemos.ask);
        return () => setMemos(found);
      });
    // `index` is a position in `items`. The product list and the sheet are given that same array,
    // so the line that was touched is the one the sheet opens with; sorting or filtering one of
    // them alone would break this.
    const openYards = (index: number) =>
      status === 'discard' ? Toast.short('作废单据无法查看细码') : setYards({ visible: true, index });

    // Entries that the status or the permission rules out are `false` and get filtered away. If
    // none is left, the navigation bar shows no menu button at all.
    const menu = [
      showYardDocument(status) && { label: '码单', onPress: openMemos },
      showCancelShipment(status, permission) && {
        label: '取消配货',
        danger: true,
        onPress: sends('actionSpotOrderShipment', () => step('back_to_alloc')),
      },
      showDeleteShipment(status, permission) && {
        label: '作废',
        danger: true,
        onPress: sends('actionSpotOrderShipment', () => step('cancel')),
      },
    ].filter((entry) => !!entry);

    // The picker hands its child a function that opens it, and that becomes the edit press of the
    // due date row. The date is saved as soon as it is confirmed, with no further question.
    const base = (
      <DatePicker
        title="预计交期"
        start={shipment.dueAt}
        onOk={(date) => void update({ dueAt: formatDate(date) })}
      >
        {(editDueAt) => (
          <SpotOrderShipmentBaseInfo
            shipment={shipment}
            editDueAt={sends('updateSpotOrderShipment', editDueAt)}
            editNote={sends('updateSpotOrderShipment', () => setWriting(true))}
          />
        )}
      </DatePicker>
    );
    const products = (
      <PaginatedList
        data={items}
        onFetch={() => query.refetch()}
        renderItem={(line, index) => (
          <Touchable onPress={() => openYards(index)} style={styles.line}>
            <YardLineFacts
              line={line}
              status={status}
              permissions={permission}
              progress={showRemainPickAndPickingStatus(status, permission)}
            />
          </Touchable>
        )}
      />
    );
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar
          title={label ? `出仓单-${label}` : '出仓单详情'}
          rightElement={menu.length > 0 && <PopoverMenu data={menu} />}
        />
        <SwipeTabs
          shared
          initialId="products"
          pages={[
            { id: 'base', title: '基础信息', page: base },
            { id: 'products', title: `产品 (${items.length})`, page: products },
            {
              ...activityTab(shipment, 'SpotOrderShipment', { hideAddComment: true }),
              title: `动态 (${activities.length})`,
            },
          ]}
        />
        <SpotOrderSteps
          shipment={shipment}
          permissions={permission}
          acting={acting}
          onStep={step}
          onPick={() => openPicking()}
          onDecide={openApproval}
        />
        {isWriting && (
          <TextDialog
            title="编辑备注"
            placeholder="请输入备注"
            saveText="保存"
            initialText={shipment.note}
            onSave={(note) => update({ note })}
            onClose={() => setWriting(false)}
          />
        )}
        <ActionSheetModal visible={!!memos} data={memos} onClose={() => setMemos(undefined)} />
        <DetailYardStatusModal
          {...yards}
          onClose={() => setYards({ ...yards, visible: false })}
          data={items}
          status={status}
          permissions={permission}
          cancelPickBatchCloth={removeTouched}
          pickDetailYard={openPicking}
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  line: {
    marginTop: 10,
    marginHorizontal: 10,
    paddingVertical: 16,
    paddingHorizontal: 14,
    borderRadius: 6,
    backgroundColor: Colors.snow,
  },
});

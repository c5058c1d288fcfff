/*
 * Shows one preorder in two tabs and offers what its status allows: finishing while it is picking,
 * and viewing the document, shipping or cancelling once it is completed. Before finishing, the
 * lines are read again and missingOf turns each gap into a text of the question. Finishing and
 * cancelling share one useActions, voiding a line goes through useVoid, and shipping has its own
 * useSubmit, which compares the goods with what is left on the order lines.
 */
import { View } from 'react-native';
import { Button } from '@/Components/Button';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { MissingPage } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { useNamed } from '@/Components/useOffers';
import type { PreorderItemFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { activityTab } from '@/Forms/records/ActivityTimelineWithComment';
import { differenceOf } from '@/Forms/records/differenceOf';
import { perhapsMade } from '@/Forms/records/madeOrNot';
import { useActions } from '@/Forms/records/useActions';
import { useVoid } from '@/Forms/records/useVoid';
import { useSubmit } from '@/Forms/useSubmit';
import { fetchQuantityLeft, isOfSamples } from '@/Screens/Orders/orderLookupQueries';
import { linesNow, takenByShipment } from '@/Screens/Orders/takenByShipment';
import { createShipmentFromOrder } from '@/Screens/Shipments/newShipmentQueries';
import { navigate, paramsOf } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { fill } from '@/Theme/fill';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { totalIn } from '@/Utilities/rollQuantities';
import { cancelPreorder, deletePreorderItem, fetchPreorder, finishPreorder } from '../queries';
import { PreorderHeadCard } from './PreorderHeadCard';
import { PreorderItemCard } from './PreorderItemCard';

/** Cloth that nobody keeps would be promised all the same. */
function missingOf(line: PreorderItemFragment) {
  const { batchCloths: rolls, batchCount } = line;
  const pickedBatchCount = line.pickedBatchCount ?? 0;
  // Adds up the rolls in batchCloths alone. What pickedBatchCount tells enters the comparison
  // below as a number of rolls, never as a length.
  const held = totalIn(line.quantityUnitLabel, rolls, line.productVariant.product);
  // Most orders tell a length alone, and no number of rolls.
  const isCounted = pickedBatchCount || (rolls.length && !held);
  // A batchCount is taken as it stands. Without one, a single roll is wanted if some were picked
  // or if the held rolls add up to nothing, and otherwise no number is wanted. With no batchCount
  // and none picked, two rolls that total 80 give null, and two rolls that total 0 give 1.
  const wanted = batchCount || (isCounted ? 1 : null);
  return differenceOf(line, '预占', held, [rolls.length + pickedBatchCount, wanted]);
}

/**
 * Either number is enough: no batchCloths and a pickedBatchCount of 2 still count as held.
 */
const isHeld = ({ batchCloths, pickedBatchCount }: PreorderItemFragment) =>
  batchCloths.length + (pickedBatchCount ?? 0) > 0;

const asked = (message: string) => ({ title: '请确认', message, confirm: '确定' });

/** One preorder: its lines take rolls until it is finished, and then it can be shipped. */
export const PreorderDetail = withData(
  [
    fetchPreorder,
    finishPreorder,
    cancelPreorder,
    deletePreorderItem,
    createShipmentFromOrder,
    fetchQuantityLeft,
  ],
  function PreorderDetail({ preorder: query, quantityLeft, route, ...change }) {
    // The id comes from the route and not from the loaded record, so the actions below have their
    // input before the preorder has arrived.
    const { id } = paramsOf<'PreorderDetail'>(route);
    const { preorder } = query;
    useNamed(preorder);
    const record = preorder ? `预占单 ${preorder.number}` : undefined;
    const { step, acting } = useActions({ routeKey: route.key, record });
    const finish = step(change.finishPreorder, {
      // A colleague may still be scanning.
      question: async () => {
        // The lines come from this fresh answer and not from the last render, so rolls added
        // meanwhile are no longer named as missing. If no line lacks anything, or the preorder
        // isn't found, the message is the closing question alone.
        const { preorder: now } = await query.refetch();
        return asked(
          [...(now?.items ?? []).flatMap(missingOf).map(({ text }) => text), '确认完成预占吗？'].join('\n'),
        );
      },
      input: { id },
      success: '完成预占成功',
    });
    // Offered only by the menu in the bar, which is there once the preorder is completed.
    const cancel = step(change.cancelPreorder, {
      question: asked('确认取消预占吗？'),
      input: { id },
      success: '取消预占成功',
    });
    // The cards get voids itself and call it with the id of their line, so this one setup serves
    // the whole list.
    const { voids } = useVoid({
      record,
      question: asked('确认作废单项吗？'),
      by: change.deletePreorderItem,
      success: '作废单项成功',
    });

    // The hooks below run even while there is no preorder, so items falls back to an empty list
    // and the other values to undefined.
    const { items = [], order, warehouse, status } = preorder ?? {};
    /** On its own: that the preorder still stands doesn't answer whether its goods have gone into a shipment. */
    const { submit: ship, submitting: shipping } = useSubmit({
      record,
      check: () => ({ title: '已完成预占单', message: '您确定要创建出仓单吗？' }),
      // A colleague may have shipped the same goods from their order.
      takes: async () =>
        takenByShipment(
          items.map(({ orderItem, productVariant: goods, quantity, quantityUnitLabel: unit }) => ({
            orderItemId: orderItem?.id,
            goods,
            quantity,
            unit,
          })),
          await linesNow(
            items.map(({ orderItem }) => orderItem?.id),
            quantityLeft.ask,
          ),
        ),
      // The order is asserted because the button that leads here is drawn only for a completed
      // preorder with an order and at least one line. The items carry the ids of the preorder line
      // and the order line but no quantities.
      send: async () => {
        const answer = await change.createShipmentFromOrder({
          variables: {
            input: {
              orderId: order!.id,
              initStatus: 'picking',
              batchCategory: isOfSamples(order) ? 'samples' : 'goods',
              currencyUnit: order!.currencyUnit,
              warehouseId: warehouse?.id,
              items: items.map(({ id: preorderItemId, orderItem }) => ({
                preorderItemId,
                orderItemId: orderItem?.id,
              })),
            },
          },
        });
        // Only the notice of the answer is passed on, under the key error; the rest of the answer
        // is dropped here.
        return { createShipmentFromOrder: { error: answer.createShipmentFromOrder.notice } };
      },
      doubt: perhapsMade('出仓单', '重复发货'),
      success: '创建成功',
    });

    // This return has to stay below the hooks, since React needs them to run in the same order on
    // every render.
    if (!preorder) return <MissingPage title="预占单详情" query={query} />;
    // A status other than completed and picking leaves the footer without buttons.
    const isDone = status === 'completed';

    const details = (
      <View style={fill}>
        <PaginatedList
          data={items}
          renderItem={(item) => <PreorderItemCard item={item} preorder={preorder} voids={voids} />}
          ListHeaderComponent={<PreorderHeadCard preorder={preorder} />}
          ListEmptyComponent={null}
          endSpace={20}
          onFetch={() => query.refetch()}
        />
        <ScreenFooter>
          {isDone && (
            <Button
              title="查看单据"
              look="ghost"
              onPress={() => navigate('DefaultPreorderDocument', { data: preorder })}
            />
          )}
          {isDone && order && items.length > 0 && (
            <Button title="创建出仓单" busy={shipping} onPress={sends('createShipmentFromOrder', ship)} />
          )}
          {status === 'picking' && (
            <Button
              title="完成预占"
              // Until something is held, the next step is done at the lines.
              look={items.some(isHeld) ? 'primary' : 'ghost'}
              busy={acting}
              onPress={finish}
            />
          )}
        </ScreenFooter>
      </View>
    );
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar
          title="预占单详情"
          rightElement={isDone && <PopoverMenu data={[{ label: '取消预占', onPress: cancel }]} />}
        />
        <SwipeTabs
          pages={[
            { id: 'details', title: '基础信息', page: details },
            activityTab(preorder, 'Preorder', { hideAddComment: true }),
          ]}
        />
      </View>
    );
  },
);

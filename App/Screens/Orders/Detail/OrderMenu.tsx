/*
 * Builds the popover menu of an order, from one-touch changes to forms and documents. Plain
 * changes go through step, shipping through a submit of its own and voiding through useVoid, all
 * with the same record text. Shipping first looks up the present rolls and lines to work out what
 * would leave. Copying sends nothing: it fills the draft of a new order and opens the form on it.
 */
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import type { OrderFragment, RollsOfOrderQuery } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { useActions } from '@/Forms/records/useActions';
import { useVoid } from '@/Forms/records/useVoid';
import { useSubmit } from '@/Forms/useSubmit';
import orderFormDraft from '@/Store/Drafts/orderFormDraft';
import { navigate, opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { useAppDispatch } from '@/Store/store';
import { dialog } from '@/Utilities/dialog';
import { totalIn } from '@/Utilities/rollQuantities';
import { mayReplaceOrder } from '../mayReplaceOrder';
import { fetchQuantityLeft, fetchRollsOfOrder } from '../orderLookupQueries';
import {
  createShipmentFromOrderAuto,
  deleteOrder,
  followOrder,
  unfollowOrder,
  updateOrder,
} from '../queries';
import { linesNow, takenByShipment } from '../takenByShipment';
import { linesToCopy, valuesToCopy } from './copyOrder';

type Props = {
  order: OrderFragment;
  /** Then it can't be copied nor edited: both choose among the customer's people. */
  hideCustomer: boolean;
  /** The statements of the order tell prices. */
  showMoney: boolean;
};

/**
 * The query may answer with a null order, so null has to be ruled out before the type of a roll
 * can be reached through items and batchCloths.
 */
type Roll = NonNullable<RollsOfOrderQuery['order']>['items'][number]['batchCloths'][number];

/**
 * All three conditions must hold. A roll that is in stock and pickable but has a parent is left
 * out, and adds nothing to the quantity to ship.
 */
const isReady = ({ stockStatus, allocStatus, parent }: Roll) =>
  stockStatus === 'in_stock' && allocStatus === 'pickable' && !parent;

/** What can be done with the order as a whole, beside moving it on. */
export const OrderMenu = withData(
  [
    followOrder,
    unfollowOrder,
    updateOrder,
    createShipmentFromOrderAuto,
    deleteOrder,
    fetchQuantityLeft,
    fetchRollsOfOrder,
    props<Props>(),
  ],
  function OrderMenu({ order, hideCustomer, showMoney, quantityLeft, rollsOfOrder, route, ...change }) {
    const dispatch = useAppDispatch();
    const { id, orderNumber, followed, urgent, completedAt } = order;

    const record = `订单 ${orderNumber}`;
    const { step } = useActions({ routeKey: route.key, record });
    /** On its own: a change of the order doesn't answer whether its goods have left. */
    const { submit: ship } = useSubmit({
      record,
      // All rolls leave that lie ready for the order, though they may be on a shipment already.
      takes: async () => {
        // Neither question needs the other's answer, so they run together; if one fails, takes
        // fails as a whole. The rolls are asked for by the order's id, the lines by the id of the
        // first line, which is undefined for an order without lines.
        const [{ order: now }, lines] = await Promise.all([
          rollsOfOrder.ask({ id }),
          linesNow([order.items[0]?.id], quantityLeft.ask),
        ]);
        // A null order counts as one without lines. With flatMap a line can yield nothing by
        // returning an empty list, or one entry by returning an object.
        const ready = (now?.items ?? []).flatMap(({ id: orderItemId, batchCloths }) => {
          const rolls = batchCloths.filter(isReady);
          const line = lines.get(orderItemId);
          // A line with three rolls of which one is ready yields one entry, totalled from that
          // roll alone. With no ready roll, or when the lines just fetched don't include it, the
          // line is skipped.
          if (!rolls.length || !line) return [];
          const { productVariant: goods, quantityUnitLabel: unit } = line;
          return { orderItemId, goods, quantity: totalIn(unit, rolls, goods.product), unit };
        });
        return takenByShipment(ready, lines);
      },
      // Only the order's id is sent, not the rolls counted above. The choice of rolls is thus made
      // on the server, and isReady must agree with it for the quantities in takes to be right.
      send: () => change.createShipmentFromOrderAuto({ variables: { input: { orderId: id } } }),
      success: '一键发货成功',
      busy: '发货中...',
    });
    const { voids } = useVoid({
      record,
      question: {
        title: '作废订单',
        message: `您确认要作废订单号为 ${orderNumber} 的订单吗？`,
        confirm: '确认作废',
      },
      by: change.deleteOrder,
      success: '删除订单成功',
      leave: route.key,
      blocked: { destroyingType: 'Order', key: route.key },
    });

    // Without showMoney the plain 码单 is the only answer. Two of the three answers lead to the same
    // screen, and isPriceMode tells them apart.
    const showDocument = async () => {
      const data = { id };
      const open = await dialog.choose({
        title: '查看单据',
        answers: [
          ['码单', () => navigate('OrderYardDocument', { data })],
          ...(showMoney
            ? ([
                ['对账单', () => navigate('OrderYardDocument', { data, isPriceMode: true })],
                ['入仓对账单', () => navigate('OrderReceptionStatementDocument', { data })],
              ] as const)
            : []),
        ],
      });
      // Each answer carries a function, and the chosen one comes back to be called here. If none
      // comes back, nothing opens.
      open?.();
    };
    const putAway = opens('PutOrderBatchClothsIntoStock', { order });
    const edit = opens('UpdateOrder', { data: { id } });

    // The order of these steps matters. The question comes before the draft is touched, since a
    // refusal must not cost the user an unfinished order. The old draft is cleared before the
    // copied values go in, so that nothing of it mixes with them, and the form opens last, on a
    // draft that is filled.
    const copy = sends('createOrder', async () => {
      if (!(await mayReplaceOrder())) return;
      dispatch(orderFormDraft.orderFormClearDraft());
      const values = valuesToCopy(order);
      // Without a currency value both names are undefined. A null picker is turned into undefined
      // further down, so that the form gets it as not given.
      const { picker, text } = values.currencyUnitAndExchangeRate ?? {};
      dispatch(orderFormDraft.orderFormValuesDraft(values));
      // The copy travels in two parts: the order's values lie in the draft, while its lines and
      // custom fields go along as parameters of the screen.
      navigate('CreateOrder', {
        skipAddProduct: true,
        route: route.name,
        data: linesToCopy(order),
        optionalInputs: order.optionalInputs,
        mainCurrencyUnit: picker ?? undefined,
        exchangeRate: text,
      });
    });

    // Serves both directions. When completedAt is set, the question speaks of 未完成 and completed is
    // sent as false; when it is empty, the question says 已完成 and true is sent.
    const complete = step(change.updateOrder, {
      question: {
        title: '更新订单',
        message: `您确认要将订单号为 ${orderNumber} 的订单置为${completedAt ? '未完成' : '已完成'}吗？`,
        confirm: '确认更新',
      },
      input: { id, completed: !completedAt },
      success: '更新订单成功',
    });
    // There are three cases for followed: true offers only 取消关注, false offers only 关注订单, and null
    // or undefined offers both. Hence the strict comparison with false in the second test; a plain
    // negation would hide both entries in the third case.
    return (
      <PopoverMenu
        data={[
          // Not every server tells.
          ...(followed
            ? []
            : [
                {
                  label: '关注订单',
                  onPress: step(change.followOrder, { input: { id }, success: '关注订单成功' }),
                },
              ]),
          ...(followed === false
            ? []
            : [
                {
                  label: '取消关注',
                  onPress: step(change.unfollowOrder, { input: { id }, success: '取消关注订单成功' }),
                },
              ]),
          {
            label: urgent ? '取消加急' : '加急订单',
            onPress: step(change.updateOrder, {
              input: { id, urgent: !urgent },
              success: urgent ? '取消加急成功' : '加急订单成功',
            }),
          },
          { label: completedAt ? '置为未完成' : '置为已完成', onPress: complete },
          { label: '一键发货', onPress: sends('createShipmentFromOrderAuto', ship) },
          { label: '布匹批量入仓', onPress: putAway },
          { label: '查看单据', onPress: () => void showDocument() },
          { label: '质检报告', onPress: () => navigate('OrderQcReport', { data: { id } }) },
          ...(hideCustomer
            ? []
            : [
                { label: '编辑订单', onPress: edit },
                { label: '复制订单', onPress: copy },
              ]),
          { label: '作废订单', onPress: voids(id) },
        ]}
      />
    );
  },
);

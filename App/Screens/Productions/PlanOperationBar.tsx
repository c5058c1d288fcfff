/*
 * Picks the handler of the chosen operation from a table and puts it behind the button of a bar,
 * for all ticked plans together. Scheduling, coming back and raw cloth usage open another screen
 * and hand over or call `onClose` themselves. The others describe their work as a `Change` and
 * give it to one shared `submit`, whose `leave` is `onClose`. Shipping and raw cloth usage read
 * the plans again by `plansNow`, because the ticked ones hold what the list knew when they were
 * selected.
 */
import { BatchBar } from '@/Components/Lists/BatchBar';
import type { ProductionCardFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import type { Step } from '@/Forms/lastTry';
import { useLookup } from '@/Forms/records/useLookup';
import { useStaffChoice } from '@/Forms/records/useStaffChoice';
import type { Take } from '@/Forms/takes';
import { useSubmit } from '@/Forms/useSubmit';
import { fetchQuantityLeft } from '@/Screens/Orders/orderLookupQueries';
import { linesNow, takenByShipment } from '@/Screens/Orders/takenByShipment';
import { navigate, opens } from '@/Store/navigation';
import type { Press } from '@/Store/press';
import { isOwnMake, isRepair, targetsOf } from '@/Utilities/productionSteps';
import { Toast } from '@/Utilities/Toast';
import { productionFineControl } from './Detail/queries';
import { operationTitles, type PlanOperation, statusTitles } from './planLists';
import { plansToFeed } from './plansToFeed';
import {
  batchCreateReceptions,
  batchCreateShipments,
  batchUpdateProcedures,
  updateProductionStatuses,
} from './queries';
import { leftOf, usePlansNow } from './usePlansNow';
import { stepsOpen } from './usePlanWay';

type Plan = ProductionCardFragment;

type Props = {
  operation: PlanOperation;
  /** The ticked plans. */
  plans: readonly Plan[];
  /** Ends the selection. */
  onClose: () => void;
};

/**
 * What an operation hands to `submit`. Without a `question` it is sent unconfirmed, and without
 * `takes` no quantities are compared.
 */
type Change = {
  question?: string;
  takes?: () => Promise<readonly Take[]>;
  /**
   * Gets the `step` of the running attempt, which `move` needs to send several requests under
   * names of their own. The batch operations make one request and ignore it.
   */
  send: (step: Step) => Promise<unknown>;
  success: string;
};

/** Below a list in which plans are being selected: does the chosen operation with all of them. */
export const PlanOperationBar = withData(
  [
    updateProductionStatuses,
    batchCreateReceptions,
    batchCreateShipments,
    batchUpdateProcedures,
    productionFineControl,
    fetchQuantityLeft,
    props<Props>(),
  ],
  function PlanOperationBar({ operation, plans, onClose, quantityLeft, ...changes }) {
    const { chooseStaff, staffPicker } = useStaffChoice();
    const { plansNow, toTakeOn, leaving } = usePlansNow();
    const lookUp = useLookup();
    const input = { productionIds: plans.map(({ id }) => id) };

    const { submit, submitting } = useSubmit({
      check: ({ question }: Change) => !question || { title: '请确认', message: question, confirm: '确定' },
      takes: ({ takes }) => takes?.() ?? [],
      send: async (change, step) => {
        // The server's answer is dropped and the change itself is returned, so that its `success`
        // text goes along with the result.
        await change.send(step);
        return change;
      },
      success: ({ success }) => success,
      busy: '提交中...',
      doubt: false,
      leave: onClose,
    });

    /** Asks for each status that the step leads to. */
    const move = (moved: Parameters<typeof targetsOf>[0], step: 'finish' | 'ship') => async (once: Step) => {
      // One status after the other: a refusal ends the loop, and what was sent before it stays
      // done. The status serves as the name of its request.
      for (const target of targetsOf(moved, step)) {
        await once(target.status, changes.updateProductionStatuses, { input: target });
      }
    };

    async function allocate() {
      // Staff are assigned to open steps, not to plans. A plan without an open step drops out
      // here: of three plans with one such, two ids remain.
      const ids = plans.flatMap(({ currentProcedure }) => currentProcedure?.id ?? []);
      if (!ids.length) return Toast.fail('所选生产计划没有进行中的工序');
      const assigneeIds = await chooseStaff({ title: operationTitles.allocate });
      // No answer means that the picker was left, which needs no message. An empty choice was
      // confirmed, so it gets one.
      if (!assigneeIds) return;
      if (!assigneeIds.length) return Toast.fail('请至少选择一位分配人');
      const send = () => changes.batchUpdateProcedures({ variables: { input: { ids, assigneeIds } } });
      return submit({ send, success: '分配计划成功' });
    }

    function schedule() {
      const own = plans.filter(isOwnMake).length;
      // Mixed selections are refused because `self` holds for the whole form. With 2 own plans of
      // 3 it stops here; with 3 of 3 `self` is true, with none of them false.
      if (own && own < plans.length) return Toast.fail('内部生产和外发的计划请分开排单');
      navigate('PendingProductionEdit', {
        ids: input.productionIds,
        self: own > 0,
        factory: plans.length === 1 ? plans[0]!.factory : null,
        callback: onClose,
      });
    }

    /** Who comes back without having booked them finds the plans as they were ticked. */
    const exit = opens('CreateIncomingOrder', () => ({
      data: {
        split: true,
        fromProduction: true,
        multiUnit: true,
        products: plans,
        booked: onClose,
        callback: async (taken: readonly string[]) => {
          // `toTakeOn` sorts the plans that were booked into those that move on and a message
          // about those held back. If none moves, nothing is submitted.
          const { moving, held } = await toTakeOn(taken, 'ship');
          if (held) Toast.warn(held);
          return moving.length > 0 && submit({ send: move(moving, 'ship'), success: '出厂完成操作成功' });
        },
      },
    }));

    /** Goods that are mended come back roll by roll, as the ones that they were. */
    const atOnce = (way: 'reception' | 'shipment', send: Change['send'], takes?: Change['takes']) => () => {
      const title = operationTitles[way];
      // One repair plan stops the whole batch, and the message names the first that is found, so
      // the user may have to deselect several in turn.
      const mended = plans.find(isRepair);
      if (mended) return Toast.fail(`返修计划 ${mended.sn} 不能${title}，请取消选择`);
      // All that is left of them, as the list has shown it.
      const all = plans.map((plan) => ({
        plan,
        amount: { value: plan.remainQuantity, unit: plan.quantityUnitLabel },
      }));
      return submit({
        question: `确定将这些生产计划${title}吗？`,
        // What leaves the plans comes first, then what the operation adds of its own, such as the
        // order lines of a shipment.
        takes: async () => [...(await leaving(all)), ...((await takes?.()) ?? [])],
        send,
        success: `${title}成功`,
      });
    };

    /** What they were made for may have left from stock already. */
    async function shippedAtOnce() {
      const now = await plansNow(plans);
      // What is still to be shipped of each plan, never below zero: 100 planned with 30 shipped
      // gives 70, with 120 shipped 0.
      const lines = now.map(
        ({ orderItem, productVariant, quantity, shippedQuantity, quantityUnitLabel }) => ({
          orderItemId: orderItem?.id,
          goods: productVariant ?? {},
          quantity: Math.max(0, quantity - shippedQuantity),
          unit: quantityUnitLabel,
        }),
      );
      const ids = lines.map(({ orderItemId }) => orderItemId);
      return takenByShipment(lines, await linesNow(ids, quantityLeft.ask));
    }

    function finish() {
      // Plans of one's own making are left out here, so an open step doesn't hold them back. Those
      // made elsewhere are refused below if the setting's flag is on; a setting that hasn't
      // arrived counts as off.
      const open = plans.filter((plan) => !isOwnMake(plan) && plan.currentProcedure);
      if (open.length && changes.productionFineControl.setting?.flag) {
        return Toast.fail(`${stepsOpen}（${open.map(({ sn }) => sn).join('、')}）`);
      }
      return submit({
        question: `确定切换这些生产计划的状态至${statuses.join('或')}吗？`,
        send: move(plans, 'finish'),
        success: '切换成功',
      });
    }

    // `finish` reads this although it stands above: it runs on a press, when the render has long
    // set the value.
    const statuses = targetsOf(plans, 'finish').map(({ status }) => statusTitles[status]);
    const operations: Record<PlanOperation, Press<any>> = {
      schedule,
      allocate,
      exit,
      rawClothsUsage: () =>
        lookUp(async () => {
          // Without an answer the whole is proposed.
          const now = await plansNow(plans).catch(() => []);
          // Goes through the ticked plans rather than the fresh ones, so none is lost when the
          // reading fails. A plan without a fresh counterpart gets `left` undefined.
          const fed = plans.map((plan) => {
            const known = now.find(({ id }) => id === plan.id);
            return { ...plan, left: known && leftOf(known, 'rawClothsUsagesQuantityCount') };
          });
          return () => {
            navigate('BatchRawClothsUsage', { data: plansToFeed(fed) });
            onClose();
          };
        }),
      finish,
      reception: atOnce('reception', () => changes.batchCreateReceptions({ variables: { input } })),
      shipment: atOnce(
        'shipment',
        () => changes.batchCreateShipments({ variables: { input } }),
        shippedAtOnce,
      ),
    };
    return (
      <>
        <BatchBar
          title={operationTitles[operation]}
          count={plans.length}
          busy={submitting}
          onSubmit={operations[operation]}
          onClose={onClose}
        />
        {staffPicker}
      </>
    );
  },
);

/*
 * Turns the status of a sampling task and the user's permissions into what can be offered for it.
 * The hook gathers mutations, confirmations and cart helpers once, then returns a function that
 * takes the loaded task and gives `acting`, `menu` and `buttons`. Status changes that need only a
 * yes go through `take`; scheduling and recording a sample open forms of their own.
 */
import { openEntries } from '@/Components/Menus/openEntries';
import type { StrikeOffQuery } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { useData } from '@/Data/withData';
import { useCartEntries } from '@/Forms/productLine/cartEntries';
import { unitOption } from '@/Forms/recordOptions';
import { mustStand } from '@/Forms/records/mustStand';
import { useActions } from '@/Forms/records/useActions';
import { useVoid } from '@/Forms/records/useVoid';
import { soldIn } from '@/Screens/Cart/carts';
import { orderAtOnce } from '@/Screens/Cart/orderAtOnce';
import { opens } from '@/Store/navigation';
import { type Press, sends } from '@/Store/press';
import { numberText } from '@/Utilities/numbers';
import { type StrikeOffStep, strikeOffBack, strikeOffSteps } from '@/Utilities/strikeOffSteps';
import {
  deleteStrikeOff,
  fetchStrikeOffStatus,
  strickOffPermission,
  updateStrikeOffStatus,
} from '../queries';

type StrikeOff = NonNullable<StrikeOffQuery['strikeOff']>;
type Around = { routeKey: string };

/**
 * Keyed by the action that is sent to the server; the keys are also the arguments `take` accepts.
 * `sampling` and `sampling_finish` have no question because their buttons open forms.
 */
const questions = {
  revision: '确认要改稿该打样吗',
  finish: '确认要完成该打样吗',
  refuse: '确认要拒绝该打样吗',
  go_back: '确认要回退该打样吗',
} as const;

/** What can be done about a sampling task from where it stands: its menu, and the buttons at its foot. */
export function useStrikeOffSteps({ routeKey }: Around) {
  const entriesOf = useCartEntries();
  // The permission is split off; `change` keeps the rest under their property names, so the status
  // query is `change.strikeOffStatus`.
  const { strickOffPermission: permission, ...change } = useData(
    [strickOffPermission, fetchStrikeOffStatus, updateStrikeOffStatus, deleteStrikeOff],
    {},
  );
  const { step, acting } = useActions({ routeKey });
  const { voids } = useVoid({
    question: { title: '提醒', message: '确认要作废该打样任务吗', confirm: '确认作废' },
    by: change.deleteStrikeOff,
    success: '作废成功',
    leave: routeKey,
  });

  return (task: StrikeOff) => {
    const { id, status, item, customer, number } = task;
    // A step is open when the current status is in its `from` list and its permit, if it has one,
    // is granted. The `permit: undefined` default lets steps without one be read in the same way.
    const may = (step: Exclude<StrikeOffStep, 'go_back'>) => {
      const { from, permit } = { permit: undefined, ...strikeOffSteps[step] };
      const isFrom = (from as readonly string[]).includes(status);
      return isFrom && (!permit || isPermitted(permission, permit));
    };
    const take = (action: keyof typeof questions) =>
      step(change.updateStrikeOffStatus, {
        question: { title: '提醒', message: questions[action] },
        // Only `go_back` asks for the status first. `status` is the one this menu was built with,
        // so it is compared with what the server says at the moment of confirming.
        send: async () => {
          if (action === 'go_back') {
            const { strikeOff: now } = await change.strikeOffStatus.ask({ id });
            // A colleague may have taken the same step back, and this would be one more.
            mustStand('打样', status, now);
          }
          return change.updateStrikeOffStatus({ variables: { input: { id, action } } });
        },
        success: '切换状态成功',
      });

    const order = () => {
      const variant = item?.productVariant;
      if (!variant) return;
      // The variant's own price: what the sample has cost is no price of the cloth.
      const [entry] = Object.values(entriesOf([variant]));
      // A unit is used only for a task of a non-default type with a unit label: 2 kg go over as 2
      // in kg, while 2 sets leave the quantity empty for the user to fill in.
      const unit =
        !item.strikeOffType?.default && item.quantityUnitLabel && unitOption(item.quantityUnitLabel);
      // Two sets are no two metres.
      const wanted = unit
        ? { ...soldIn(entry!, unit), quantity: numberText(item.quantity) ?? '' }
        : { ...entry!, quantity: '' };
      return orderAtOnce({ customer, strikeOff: { label: number, value: id } }, { [variant.id]: wanted });
    };
    const schedule = opens('PendingStrikeOffEdit', { id, dueAt: task.dueAt });
    // `item!` holds because the button for this is offered only with an item. `change` names the
    // status mutation here, where the route itself names `updateSample`.
    const record = opens('CreateStrikeOffSample', () => ({ id, hiddenFinance: true, data: item! }), {
      change: 'updateStrikeOffStatus',
    });

    const menu = openEntries([
      ['一键下单', status === 'finished' && item?.productVariant, sends('createOrder', order)],
      [status === 'sampling' ? '重新排单' : '重新打样', status in strikeOffBack, take('go_back')],
      ['创建应付', item, opens('CreatePayable', () => ({ sampleId: item!.id }))],
      [
        '编辑打样',
        status === 'pending_sampling' && isPermitted(permission, 'update'),
        opens('StrikeOffEdit', { strikeOffId: id }),
      ],
      ['作废', ['pending_approval', 'pending_sampling', 'sampling'].includes(status), voids(task)],
    ]);
    // Rows with a falsy condition drop out in the `flatMap` below; the others keep this order.
    const buttons: [title: string, isOffered: unknown, onPress: Press][] = [
      ['排单', may('sampling'), schedule],
      ['生产完成', item && may('sampling_finish'), record],
      ['拒绝', may('refuse'), take('refuse')],
      ['改稿', may('revision'), take('revision')],
      ['通过', may('finish'), take('finish')],
    ];
    return {
      acting,
      menu,
      buttons: buttons.flatMap(([title, isOffered, onPress]) => (isOffered ? [{ title, onPress }] : [])),
    };
  };
}

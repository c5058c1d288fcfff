/*
 * Moves an order to another status. `nextStatuses` tells the choices, the user picks one unless
 * there is only one, then names approvers and people to notify where the present status asks for
 * them and the next has none set. Only after that is the change confirmed and sent.
 */
import { Button } from '@/Components/Button';
import type { OrderFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { useActions } from '@/Forms/records/useActions';
import { useStaffChoice } from '@/Forms/records/useStaffChoice';
import { dialog } from '@/Utilities/dialog';
import { passOrderStatus } from '../queries';

type Props = { order: OrderFragment };
type Status = NonNullable<OrderFragment['orderType']>['orderStatuses'][number];

/** Where the order may go next. A server that doesn't tell refuses the others. */
export function nextStatuses({ orderType, status, nextStatuses: told }: OrderFragment): readonly Status[] {
  const all = orderType?.orderStatuses ?? [];
  const at = all.findIndex(({ id }) => id === status.id);
  // Without word from the server, the later statuses come first, then the earlier ones: from C in
  // A, B, C, D the choices are D, A, B. If the present status isn't in the list, `at` is -1 and
  // all are offered; `Math.max` keeps the second slice empty then.
  return told
    ? all.filter(({ id }) => told.some((next) => next.id === id))
    : [...all.slice(at + 1), ...all.slice(0, Math.max(0, at))];
}

/** Who is set for a status comes before whom the user has picked. */
const idsOf = (preset: readonly { id: string }[], picked: string[] = []) => {
  // An empty choice is sent as null, not as an empty list.
  const ids = preset.length ? preset.map(({ id }) => id) : picked;
  return ids.length ? ids : null;
};

/** The button that moves the order on to its next status. */
export const NextStatus = withData(
  [passOrderStatus, props<Props>()],
  function NextStatus({ order, passOrderStatus, route }) {
    const { chooseStaff, staffPicker } = useStaffChoice();

    const { step, acting } = useActions({
      routeKey: route.key,
      record: `订单 ${order.orderNumber}`,
    });

    const startNextState = async (nextState: Status) => {
      const { needCustomApprove, needCustomNotice } = order.status;
      const moves = `切换到${nextState.name}`;
      let approvers: string[] | undefined;
      // The present status says whether to ask, the next one whether somebody is already set.
      if (needCustomApprove && !nextState.approvers.length) {
        approvers = await chooseStaff({ title: `${moves} · 审核人`, notEmpty: true });
        // No answer ends the whole move; nothing has been sent yet.
        if (!approvers) return;
      }
      let noticers: string[] | undefined;
      if (needCustomNotice && !nextState.noticers.length) {
        noticers = await chooseStaff({ title: `${moves} · 可选抄送人` });
        // An empty list is truthy and goes on, since nobody has to be notified; only undefined
        // stops here.
        if (!noticers) return;
      }
      const input = {
        id: order.id,
        toStatusId: nextState.id,
        customApproverIds: idsOf(nextState.approvers, approvers),
        customNoticerIds: idsOf(nextState.noticers, noticers),
      };
      // `step` returns a function that has yet to be called.
      const submitNextState = step(passOrderStatus, {
        question: { title: '确认', message: `确认将订单切换到${nextState.name}状态？` },
        input,
        success: '订单状态切换成功',
      });
      void submitNextState();
    };

    const choose = () => {
      const choices = nextStatuses(order).map((status) => ({
        text: status.name,
        onPress: () => void startNextState(status),
      }));
      // A single choice needs no list; the confirmation still follows.
      if (choices.length === 1) return choices[0]!.onPress();
      dialog.alert({ title: '切换到哪个状态？', buttons: [...choices, { text: '取消', cancel: true }] });
    };

    return (
      <>
        <Button title="切换状态" busy={acting} onPress={choose} />
        {staffPicker}
      </>
    );
  },
);

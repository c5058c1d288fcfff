/*
 * Builds the popover of actions on a refund from rows that each hold a title, a condition and a
 * handler. Rounding, paying back and voiding are prepared here with their own hooks and mutations,
 * while the steps that lead the refund on come ready from the caller and are appended last. The
 * menu for choosing a rounding is rendered beside the popover.
 */
import { Text } from 'react-native';
import { openEntries } from '@/Components/Menus/openEntries';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import type { RefundFragment } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import type { useActions } from '@/Forms/records/useActions';
import { useRounding } from '@/Forms/records/useRounding';
import { useVoid } from '@/Forms/records/useVoid';
import { opens } from '@/Store/navigation';
import { type Press, sends } from '@/Store/press';
import { Texts } from '@/Theme/Themes';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { createRefundInternDeduction, deleteRefund } from '../queries';

type Props = {
  refund: RefundFragment;
  showPrice: boolean;
  mayPayBack: boolean;
  /** What leads the refund on. */
  steps: readonly { title: string; take: Press }[];
  act: ReturnType<typeof useActions>['act'];
  routeKey: string;
};

/** What can be done with a refund. */
export function RefundMenu({ refund, showPrice, mayPayBack, steps, act, routeKey }: Props) {
  const { id, status, shipment, customer, items } = refund;
  const change = useData([createRefundInternDeduction, deleteRefund], {});
  const rounding = useRounding({
    document: '退货单',
    act,
    send: (deductionType) =>
      change.createRefundInternDeduction({ variables: { input: { id, deductionType } } }),
  });
  const { voids } = useVoid({
    question: { title: '作废退货单', message: '您确认要作废该退货单吗', confirm: '确认作废' },
    by: change.deleteRefund,
    success: '作废退货单成功',
    leave: routeKey,
    blocked: { destroyingType: 'Refund' },
  });
  // A refund may lack a shipment or its receivable, so these assertions sit in a function, and the
  // entry 退款 below carries the condition that both exist. The larger amount is taken line by line:
  // 1000 agreed with 800 back and 500 agreed with 600 back make 1600. Without lines nothing is
  // passed as agreed.
  const payBack = opens('CreateReceivableItemFromRefund', () => ({
    receivableId: shipment!.receivable!.id,
    refundId: id,
    customerId: customer?.id,
    credit: refund.refundReceivable,
    agreed: items[0] && {
      amount: floatNumberToFixed(
        // More may have come back than was agreed.
        items.reduce((sum, { money, refundedMoney }) => sum + Math.max(money, refundedMoney), 0),
      ),
      currencyUnitLabel: items[0].currencyUnitLabel,
    },
  }));

  // Once the goods are in store or the return is finished, voiding is no longer offered.
  const entries = openEntries([
    ['金额调整', showPrice, sends('createRefundInternDeduction', rounding.askHow)],
    ['退款', mayPayBack && shipment?.receivable, payBack],
    ['作废', status !== 'in_store' && status !== 'return_finished', voids(refund)],
    ...steps.map(({ title, take }) => [title, true, take] as const),
  ]);
  return (
    <>
      <PopoverMenu rightIcon={<Text style={Texts.largeLink}>操作</Text>} data={entries} />
      {rounding.menu}
    </>
  );
}

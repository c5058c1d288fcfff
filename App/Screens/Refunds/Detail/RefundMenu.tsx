import { Text } from 'react-native';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import type { RefundFragment } from '@/Data/generated/graphql';
import { mayAsk } from '@/Data/permits';
import { useData } from '@/Data/withData';
import type { useActions } from '@/Forms/records/useActions';
import { useRounding } from '@/Forms/records/useRounding';
import { useVoid } from '@/Forms/records/useVoid';
import { navigate } from '@/Store/navigation';
import { Texts } from '@/Theme/Themes';
import { createRefundInternDeduction, deleteRefund } from '../queries';

type Props = {
  refund: RefundFragment;
  showPrice: boolean;
  mayPayBack: boolean;
  /** What leads the refund on. */
  steps: readonly { title: string; take: () => unknown }[];
  act: ReturnType<typeof useActions>['act'];
  routeKey: string;
};

/** What can be done with a refund. */
export function RefundMenu({ refund, showPrice, mayPayBack, steps, act, routeKey }: Props) {
  const { id, status, shipment, customer } = refund;
  const change = useData([fetchCurrentStaffWithRole, createRefundInternDeduction, deleteRefund], {});
  const rounding = useRounding({
    document: '退货单',
    act,
    send: (deductionType) =>
      change.createRefundInternDeduction({ variables: { input: { id, deductionType } } }),
  });
  const { destroy } = useVoid({
    question: { title: '作废退货单', message: '您确认要作废该退货单吗', confirm: '确认作废' },
    send: () => change.deleteRefund({ variables: { input: { id } } }),
    success: '作废退货单成功',
    leave: routeKey,
  });
  const payBack = () =>
    navigate('CreateReceivableItemFromRefund', {
      receivableId: shipment!.receivable!.id,
      refundId: id,
      customerId: customer?.id,
      credit: refund.refundReceivable,
    });

  const mayVoid = mayAsk(change.currentStaffWithRole.viewer, 'deleteRefund');
  const entries: [label: string, shown: unknown, onPress: () => unknown][] = [
    ['金额调整', showPrice, rounding.askHow],
    ['退款', mayPayBack && shipment?.receivable, payBack],
    ['作废', mayVoid && status !== 'in_store' && status !== 'return_finished', () => destroy(id)],
    ...steps.map(({ title, take }): [string, true, () => unknown] => [title, true, take]),
  ];
  return (
    <>
      <PopoverMenu
        rightIcon={<Text style={Texts.largeLink}>操作</Text>}
        data={entries.flatMap(([label, shown, onPress]) =>
          shown ? [{ label, onPress: () => void onPress() }] : [],
        )}
      />
      {rounding.menu}
    </>
  );
}

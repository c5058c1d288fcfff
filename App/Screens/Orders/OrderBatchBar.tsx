/*
 * Marks the selected orders as completed, after a question that names how many there are.
 * useSubmit runs the question, the updates and the closing of the selection.
 */
import { BatchBar } from '@/Components/Lists/BatchBar';
import { props, withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { dialog } from '@/Utilities/dialog';
import { updateOrder } from './queries';

type Props = {
  checkedValues: readonly { id: string; orderNumber: string }[];
  /** Ends the selection. */
  onClose: () => void;
};

/** Below a list in which orders are being selected: completes them all. */
export const OrderBatchBar = withData(
  [updateOrder, props<Props>()],
  function OrderBatchBar({ checkedValues, onClose, updateOrder }) {
    const count = checkedValues.length;
    const { submit, submitting } = useSubmit({
      check: () =>
        dialog.confirm({
          title: '更新订单',
          message: `您确认要将选中的 ${count} 个订单置为已完成吗？`,
          confirm: '确认更新',
        }),
      // Updates go out one by one, each awaited before the next. If a step fails by throwing, the
      // orders after it aren't sent, while those before it stay completed. The order number labels
      // the step.
      send: async (_: void, step) => {
        for (const { id, orderNumber } of checkedValues)
          await step(`订单 ${orderNumber} `, updateOrder, { input: { id, completed: true } });
      },
      success: '更新订单成功',
      doubt: false,
      leave: onClose,
    });
    return (
      <BatchBar
        title="置为已完成"
        count={count}
        busy={submitting}
        onSubmit={() => submit()}
        onClose={onClose}
      />
    );
  },
);

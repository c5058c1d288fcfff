/*
 * Lets the user void the receptions ticked in a list. The ticked rows go to useBulkVoid with the
 * mutation, the question and the texts; the bar's button calls the function that comes back, and
 * the bar shows as busy while voiding is set.
 */
import { BatchBar } from '@/Components/Lists/BatchBar';
import { props, withData } from '@/Data/withData';
import { useBulkVoid } from '@/Forms/records/useBulkVoid';
import { batchDeleteReceptions } from '../changeQueries';

type Props = {
  checkedValues: readonly { id: string; number: string }[];
  onClose: () => void;
};

/** Voids the selected receptions, all of them or none. Their rolls stay in stock. */
export const ReceptionBatchBar = withData(
  [batchDeleteReceptions, props<Props>()],
  function ReceptionBatchBar({ checkedValues, onClose, batchDeleteReceptions }) {
    const count = checkedValues.length;
    const { voidChosen, voiding } = useBulkVoid({
      chosen: checkedValues,
      destroyingType: 'Reception',
      // The number names the reception that stands in the way, as in "RK2 有关联数据，请取消勾选后重试".
      nameOf: ({ number }) => number,
      question: {
        title: '作废入仓单',
        message: `您确认要作废选中的 ${count} 个入仓单吗？已关联的布匹会保留。`,
        confirm: '确认作废',
      },
      by: batchDeleteReceptions,
      success: '删除入仓单成功！',
      leave: onClose,
    });
    return <BatchBar title="作废" count={count} busy={voiding} onSubmit={voidChosen} onClose={onClose} />;
  },
);

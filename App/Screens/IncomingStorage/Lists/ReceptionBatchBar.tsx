import { BatchBar } from '@/Components/Lists/BatchBar';
import { props, withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { dialog } from '@/Utilities/dialog';
import { batchDeleteReceptions } from '../changeQueries';

type Props = {
  checkedValues: readonly { id: string }[];
  onClose: () => void;
  refetch: () => unknown;
};

/** Voids the selected receptions, all of them or none. Their rolls stay in stock. */
export const ReceptionBatchBar = withData(
  [batchDeleteReceptions, props<Props>()],
  function ReceptionBatchBar({ checkedValues, onClose, refetch, batchDeleteReceptions }) {
    const count = checkedValues.length;
    const { submit, submitting } = useSubmit({
      check: () =>
        dialog.confirm({
          title: '作废入仓单',
          message: `您确认要作废选中的 ${count} 个入仓单吗？已关联的布匹会保留。`,
          confirm: '确认作废',
        }),
      send: () => batchDeleteReceptions({ variables: { input: { ids: checkedValues.map(({ id }) => id) } } }),
      doubt: false,
      success: '删除入仓单成功！',
      refetch,
      leave: onClose,
    });
    return (
      <BatchBar title="作废" count={count} busy={submitting} onSubmit={() => submit()} onClose={onClose} />
    );
  },
);

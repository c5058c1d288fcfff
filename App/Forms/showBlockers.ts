import { navigate } from '@/Store/navigation';
import { dialog } from '@/Utilities/dialog';

/** What the list of blocking records is opened with. */
export type Blocked = {
  id: string;
  /** The kind of the record that can't be voided, such as "Order". */
  destroyingType: string;
  onRefetch?: () => unknown;
  key?: string;
};

/** Says that other records depend on this one, and leads to them. */
export async function showBlockers(blocked: Blocked) {
  const go = await dialog.confirm({
    title: '作废失败',
    message: '此数据与其他数据有关联\n请先作废关联数据',
    confirm: '查看关联数据',
  });
  if (go) navigate('DeleteList', blocked);
}

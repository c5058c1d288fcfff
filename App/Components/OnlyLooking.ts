import { createContext, useContext, useEffect } from 'react';
import type { IconName } from '@/Images/icons';

type Person = { id: string };

/** How the page of a record is seen by whoever has opened it. */
export const Sight = createContext<{
  /** Whoever doesn't work with such records changes nothing there. */
  onlyLooks: boolean;
  /** Hears who is named on the record. */
  tellNamed?: (people: readonly Person[]) => void;
}>({ onlyLooks: false });

/** Words that change nothing, and numbers of records, to which they lead. */
const looking = [
  /^(查看|显示|展开|收起|关注|取消关注|打印|补打|更多|全部|已|最新动态|添加评论)/,
  // Whoever is asked to decide does so, whatever his role opens.
  /^(审批通过|拒绝审批|审核通过|审核拒绝)/,
  /^(生成对账单|工序位置|日期筛选|清除|上一|下一|重试|返回|取消$)/,
  /^(?!创建|新建|新增).*(单据|码单|对账单|细码|布匹列表|报告|小计|记录|详情|变更)$/,
  /^[^一-龥]*$/,
];

const changing: readonly IconName[] = [
  'trash',
  'ios-trash-outline',
  'edit',
  'plus',
  'ios-add-circle-outline',
];

/**
 * Whether a button with that word, or that icon alone, is offered here. The shared buttons ask by themselves; so does what
 * draws a frame around some of them.
 */
export function useOffers() {
  const { onlyLooks } = useContext(Sight);
  return (word: string, icon?: IconName) =>
    !onlyLooks || (icon ? !changing.includes(icon) : looking.some((words) => words.test(word)));
}

/** Whoever is named on a record works with it, whatever his role opens: `useNamed(order?.sellers)`. */
export function useNamed(people: readonly (Person | null)[] | null | undefined) {
  const { tellNamed } = useContext(Sight);
  const ids = people?.map((person) => person?.id).join(' ');
  useEffect(() => {
    if (ids) tellNamed?.(ids.split(' ').map((id) => ({ id })));
  }, [ids, tellNamed]);
}

/*
 * Turns order counts into the title and tabs of an order list. useCounts holds the last usable
 * answer, and the scope then picks one of two sets: the issue tabs, or the status tabs of the
 * order type whose id matches. Until counts are held, `counted` is false and the tabs are empty.
 */
import type { OrdersQuery } from '@/Data/generated/graphql';
import { useCounts } from './useCounts';

type Counts = OrdersQuery['ordersMeta'];

/** What a list of orders was opened for: those of one type, or those that need attention. */
export type OrderScope = {
  orderTypeId?: string;
  orderStatusId?: string;
  completed?: boolean | null;
  issue?: boolean;
};

type Tab = { id: string; title: string; count: number };

const issues = [
  ['overdue', '交付延期'],
  ['receivable_overdue', '回款预警'],
  ['issue', '标记异常'],
] as const;

function issueTabs({ issueCount, issueTypeCounts }: Counts, recounted: boolean): Tab[] {
  // The default of 0 covers an issue that issueTypeCounts doesn't list, so its tab stays. With a
  // count of 3 the first one reads 交付延期（3）, and 交付延期 ( 3 ) once the issue counts have changed.
  const tab = (id: string, name: string, count = 0) => ({
    id,
    title: recounted ? `${name} ( ${count} )` : `${name}（${count}）`,
    count,
  });
  return [
    tab('all', '所有', issueCount),
    ...issues.map(([id, name]) => tab(id, name, issueTypeCounts.find((type) => type.name === id)?.count)),
  ];
}

function statusTabs(type: Counts['orderTypeCounts'][number] | undefined): Tab[] {
  if (!type) return [];
  const tab = (id: string, name: string, count: number) => ({ id, title: `${name} ( ${count} )`, count });
  return [
    ...type.orderStatusCounts.map(({ id, name, count }) => tab(id!, name, count)),
    tab('all', '全部订单', type.count),
  ];
}

/** The tabs of an order list with their counts, once these are `counted`. */
export function useOrderTabs(answer: Counts | undefined, { orderTypeId, issue }: OrderScope) {
  const { counts, recounted } = useCounts(answer, 'issueTypeCounts');
  const counted = !!counts;
  // An id that matches no type leaves the title undefined and the tabs empty, even when `counted`
  // is true.
  const type = counts?.orderTypeCounts.find(({ id }) => id === orderTypeId);
  if (issue) return { counted, title: '异常订单', tabs: counts ? issueTabs(counts, recounted) : [] };
  return { counted, title: type?.name, tabs: statusTabs(type) };
}

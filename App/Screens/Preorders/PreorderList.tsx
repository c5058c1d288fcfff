import { useCallback } from 'react';
import type { PreorderCardFragment, ProductVariantCategory } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { DocumentList } from '@/Forms/records/DocumentList';
import { useDocumentList } from '@/Forms/records/useDocumentList';
import { opens } from '@/Store/navigation';
import { PreorderCard } from './PreorderCard';
import { preorderFilters } from './preorderFilters';
import { fetchPreorders } from './queries';

const byCreation = { key: 'CreatedAt', title: '创建时间' };

/** The days for which stock is to be kept, and once it is, those that are left. */
const byDays = {
  picking: { key: 'TotalHoldInterval', title: '预占天数' },
  completed: { key: 'TotalRemainderDays', title: '剩余预占天数' },
};

/** Stock that is kept for customers. */
export const PreorderList = withData([fetchPreorders], function PreorderList({ preorders }) {
  const { pickingCount = 0, completedCount = 0 } = preorders.preordersMeta ?? {};
  const list = useDocumentList(preorders, 'preorders', {
    status: [
      { id: 'picking', title: '待预占', count: pickingCount },
      { id: 'completed', title: '已预占', count: completedCount },
    ],
    variantCategory: [
      { id: 'finished', title: '成品' },
      { id: 'raw', title: '坯布' },
      { id: 'intermediary', title: '半成品' },
      { id: 'material', title: '物料' },
    ],
  });
  const { clear } = list;
  const { status, variantCategory } = list.state;
  // Each status has a sort that the other doesn't know, so the list begins anew with it.
  const [statuses = [], kinds = []] = list.tabs;
  const tabs = [statuses.map((tab) => ({ ...tab, onClick: () => clear({ status: tab.id }) })), kinds];

  const draw = useCallback((preorder: PreorderCardFragment) => <PreorderCard data={preorder} />, []);
  return (
    <DocumentList
      list={{ ...list, tabs }}
      title="预占单列表"
      filters={preorderFilters}
      sortFilters={[byCreation, byDays[status === 'completed' ? 'completed' : 'picking']]}
      createTitle="创建"
      onCreate={opens('CreatePreorderWithoutOrder', {
        variantCategory: variantCategory as ProductVariantCategory,
      })}
      draw={draw}
    />
  );
});

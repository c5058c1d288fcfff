import type { DraftName } from '@/Store/Drafts/unanswered';
import store from '@/Store/store';
import { dialog } from '@/Utilities/dialog';

/**
 * Asks before a create flow is opened with other lines or values than those of a record that was left unfinished.
 * `lines` are the ids of those it will be opened with: a cart may be taken to it again and again.
 */
export async function mayReplaceDraft(
  draft: DraftName,
  record: string,
  lines: readonly string[] = [],
): Promise<boolean> {
  const { products, orderValue } = store.getState()[draft] as { products: object; orderValue?: any };
  const lost = Object.keys(products).filter((id) => !lines.includes(id));
  const customer = orderValue?.organization_id?.label;
  if (!lost.length && (lines.length || !customer)) return true;
  const message = `${customer ?? '未选客户'}的${record}还没有提交（${lost.length} 款产品），继续将被替换。`;
  return dialog.confirm({ title: `有未完成的${record}`, message, confirm: '替换' });
}

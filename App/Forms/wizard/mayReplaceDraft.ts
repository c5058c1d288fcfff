import { type DraftName, unansweredOf } from '@/Store/Drafts/unanswered';
import store from '@/Store/store';
import { dialog } from '@/Utilities/dialog';
import { flowDraft } from './flowDraft';

const customerOf = (values: any): string | undefined => values.organization_id?.label;

/** How far an unfinished record has come, for who is about to lose it. */
export const progressOf = (draft: DraftName) =>
  unansweredOf(store.getState(), draft) ? '提交后没有收到答复，可能已经创建' : '还没有提交';

/**
 * Asks before a create flow is opened with other lines or values than those of a record that was left unfinished.
 * `lines` are the ids of those it will be opened with, and `customer` is whom they are for: a cart may be taken to it again
 * and again. `ownerOf` tells whose record it is, by which the user knows it.
 */
export async function mayReplaceDraft(
  draft: DraftName,
  record: string,
  lines: readonly string[] = [],
  ownerOf = customerOf,
  customer?: { id: string } | null,
): Promise<boolean> {
  const { values, products } = flowDraft<any>(draft).now();
  const isForOther = customer && values.organization_id && values.organization_id.value !== customer.id;
  const lost = Object.keys(products).filter((id) => isForOther || !lines.includes(id));
  const owner = ownerOf(values);
  if (!lost.length && (lines.length || !owner)) return true;
  const count = lost.length ? `（${lost.length} 款产品）` : '';
  const message = `${owner ? `${owner}的` : ''}${record}${progressOf(draft)}${count}，继续将被替换。`;
  return dialog.confirm({ title: `有未完成的${record}`, message, confirm: '替换' });
}

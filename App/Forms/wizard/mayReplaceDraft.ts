import type { DraftName } from '@/Store/Drafts/unanswered';
import { dialog } from '@/Utilities/dialog';
import { flowDraft } from './flowDraft';

const customerOf = (values: any): string | undefined => values.organization_id?.label;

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
  const message = `${owner ? `${owner}的` : ''}${record}还没有提交${count}，继续将被替换。`;
  return dialog.confirm({ title: `有未完成的${record}`, message, confirm: '替换' });
}

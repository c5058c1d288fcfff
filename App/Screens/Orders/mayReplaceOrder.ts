import store from '@/Store/store';
import { dialog } from '@/Utilities/dialog';
import type { OrderValue } from './orderValue';

/**
 * Asks before the wizard is opened with other lines or values than those of an order that was left unfinished. `lines`
 * are the ids of those it will be opened with: a cart may be taken to it again and again.
 */
export async function mayReplaceOrder(lines: readonly string[] = []): Promise<boolean> {
  const { products, orderValue } = store.getState().orderFormDraft;
  const lost = Object.keys(products).filter((id) => !lines.includes(id));
  const customer = (orderValue as OrderValue | null)?.organization_id?.label;
  if (!lost.length && (lines.length || !customer)) return true;
  const message = `${customer ?? '未选客户'}的订单还没有提交（${lost.length} 款产品），继续将被替换。`;
  return dialog.confirm({ title: '有未完成的订单', message, confirm: '替换' });
}

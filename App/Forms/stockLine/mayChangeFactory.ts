import type { Choice } from '../defineForm';
import type { FlowDraft } from '../wizard/flowDraft';
import { keepsLines } from '../wizard/keepsLines';
import type { StockLine } from './stockLines';

/** Asks who chooses another factory for goods that lie at the first one: they would still leave from there. */
export function mayChangeFactory(
  draft: Pick<FlowDraft, 'remove'>,
  lines: readonly StockLine[],
  before?: Choice,
  factory?: Choice,
) {
  const elsewhere = lines.filter(({ stock }) => stock.data.factory.id !== factory?.value);
  if (!factory || factory.value === before?.value || !elsewhere.length) return true;
  const places = new Set(elsewhere.map(({ stock }) => stock.data.factory.name));
  return keepsLines({
    title: `来源工厂改为${factory.label}`,
    message: `已添加的 ${elsewhere.length} 款产品在${[...places].join('、')}，保留后仍从那里出厂。`,
    remove: () => elsewhere.forEach(({ id }) => draft.remove(id)),
  });
}

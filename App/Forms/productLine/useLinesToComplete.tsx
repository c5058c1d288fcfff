import type { ComponentProps } from 'react';
import type { Facts } from '@/Components/Display/Facts';
import { useAskUnsent } from '../useAskUnsent';
import { LineToComplete } from './LineToComplete';
import { type LinesDraft, useKeptLines } from './useKeptLines';

type Goods = ComponentProps<typeof LineToComplete>['variant'] extends infer Variant
  ? {
      id: string;
      /** Of a plan: several may make the same goods. */
      sn?: string | null;
      productVariant: Variant;
    }
  : never;

/** What the screen of one line is opened with: see `lineScreen`. */
export type OpenLine<G, L> = {
  goods: G;
  /** As it was completed before. */
  line?: L;
  onComplete: (line: L) => void;
};

type Options<G, L> = {
  /** Where what was completed outlasts an end of the app, unless that is where most documents keep it. */
  draft?: LinesDraft;
  all: readonly G[];
  open: (opening: OpenLine<G, L>) => void;
  facts: (goods: G, line: L | undefined) => ComponentProps<typeof Facts>['facts'];
};

/**
 * Goods of an order, of a purchase or of plans that go into a new document: each is completed on a screen of its own, and
 * those that are complete can be left out again. They last as long as the screen that makes the document, so that a step
 * back asks first.
 *
 *   const { chosen, cards } = useLinesToComplete<PurchaseItem, ReturnedLine>({
 *     all: purchase.items,
 *     open: (line) => navigate('CreatePurchaseRefundProductEdit', line),
 *     facts: ({ quantity }, line) => [['退货数量：', line ? line.quantity : notFilledIn]],
 *   });
 *   <FormScreen isNext={chosen.length > 0} …><Fields>{cards}</Fields></FormScreen>
 *
 * `useSubmit` then sends `chosen`, and hands over which goods were taken: only those have gone anywhere.
 */
export function useLinesToComplete<G extends Goods, L extends object>(options: Options<G, L>) {
  const { draft, all, open, facts } = options;
  const [lines, keep] = useKeptLines<L>(draft);
  const { length: completed } = all.filter(({ id }) => lines[id]);
  useAskUnsent(completed > 0 && `已完善的 ${completed} 个产品`, '重新填写');

  return {
    chosen: all.flatMap((goods) => {
      const { line, isLeft } = lines[goods.id] ?? {};
      return line && !isLeft ? [{ goods, line }] : [];
    }),
    cards: all.map((goods) => {
      const { line, isLeft = false } = lines[goods.id] ?? {};
      return (
        <LineToComplete
          key={goods.id}
          variant={goods.productVariant}
          facts={[goods.sn && ['生产单号：', goods.sn], ...facts(goods, line)]}
          isComplete={!!line}
          isSelected={!isLeft}
          onSelect={() => keep(goods.id, { isLeft: !isLeft })}
          onEdit={() => open({ goods, line, onComplete: (now) => keep(goods.id, { line: now }) })}
        />
      );
    }),
  };
}

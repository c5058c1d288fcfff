/*
 * Shows the entry screen for one line of a purchase refund and picks the rolls that go back
 * through usePicking. The line from the route gives the first figures; as soon as the picking
 * shows a line, its quantity and unit take over in the form and in the progress. Name, colour code
 * and images come from the route throughout.
 */
import type { PurchaseRefundFragment } from '@/Data/generated/graphql';
import type { Screen } from '@/Store/nav';
import { navigate, paramsOf } from '@/Store/navigation';
import { figure } from '@/Utilities/figure';
import { type Label } from '@/Utilities/labels';
import { EntryProgress } from './EntryProgress';
import { EntryScreen } from './EntryScreen';
import { purchaseRefundLines } from './purchaseRefundLines';
import { usePicking } from './usePicking';

/**
 * Of these rolls this screen reads no more than their number.
 */
type Rolls = readonly { unifieldLabelUnitLabel?: Label | null }[];

export type LineToSendBack = {
  /** The line, as the purchase refund's own page has it. */
  product: {
    id: string;
    productVariant: {
      id: string;
      name?: string;
      variantCode?: string | null;
      rawCloth?: { id: string } | null;
    };
    images?: readonly { url: string }[];
    quantity: number;
    quantityUnitLabel: Label;
    batchCloths?: Rolls;
    returnShipperBatchCloths?: Rolls;
  };
  /**
   * Goes to the picking as the line's id, with refundId as its document.
   */
  id: string;
  refundId: string;
  /** From which the goods go back; a roll without a label is made there first. */
  warehouse?: PurchaseRefundFragment['warehouse'];
};

/** Sends rolls back to their supplier, for one line of a purchase refund. */
export function PurchaseRefundPicking({ route }: Screen) {
  const { product, id, refundId, warehouse } = paramsOf<'PurchaseRefundPicking'>(route);
  const { productVariant: variant, images = [] } = product;
  // The second list counts only where the first is missing: an empty batchCloths means 0 rolls,
  // and returnShipperBatchCloths isn't looked at.
  const before = product.batchCloths ?? product.returnShipperBatchCloths ?? [];

  const picking = usePicking(purchaseRefundLines(variant), {
    lines: [{ id, documentId: refundId, batchCount: before.length }],
  });
  // The number from the route holds until the picking gives its own: with 3 rolls on the line, the
  // screen opens with 3.
  const { line, rolls = [], count = before.length } = picking.shown ?? {};
  const current = line?.batchQuantity ?? 0;
  // Both shapes have a quantity and its unit label, so figure and EntryProgress can take either.
  const now = line ?? product;
  return (
    <EntryScreen
      picking={picking}
      byLength={{
        product: { id, productVariant: variant },
        verb: '退货',
        unitLabel: now.quantityUnitLabel,
        hasRolls: count > 0,
        firstRoll: rolls[0],
        picked: `${count} 匹 ${figure(now, 'quantity', current)}`,
        warehouse,
        create: { title: '创建并退货', busyTitle: '正在创建' },
      }}
      card={{
        images,
        texts: [`产品：${variant.name ?? ''}`, `颜色：${variant.variantCode ?? ''}`],
      }}
      progress={<EntryProgress count={count} current={current} line={now} />}
      onOpen={({ code }) => navigate('BatchClothDetail', { code, product })}
      onRemove={picking.remove}
    />
  );
}

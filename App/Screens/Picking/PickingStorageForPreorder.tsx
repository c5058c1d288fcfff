/*
 * Builds the entry screen for one line of a preorder. The route's params decide what the rolls are
 * held for, usePicking works on lines made for that holder, and what it shows fills the form by
 * length, the card and the progress. Until a line has been loaded, the item from the route stands
 * in for it and no progress is drawn.
 */
import type { Screen } from '@/Store/nav';
import { navigate, paramsOf } from '@/Store/navigation';
import { totalIn } from '@/Utilities/rollQuantities';
import { EntryProgress } from './EntryProgress';
import { EntryScreen } from './EntryScreen';
import { preorderLines } from './preorderLines';
import { usePicking } from './usePicking';

/** Holds rolls for one line of a preorder. */
export function PickingStorageForPreorder({ route }: Screen) {
  const { item, product, warehouse, preorderId } = paramsOf<'PickingStorageForPreorder'>(route);
  // Who keeps stock for a customer without an order has no line of one.
  const holder = product
    ? ({ holdType: 'OrderItem', holdId: product.id } as const)
    : ({ holdType: 'PreorderItem', holdId: item.id } as const);
  // The line goes by the item's id in both cases, even where the rolls are held for an order item
  // with an id of its own.
  const picking = usePicking(preorderLines(holder), {
    lines: [{ id: item.id, documentId: preorderId }],
  });
  // With nothing shown yet the count is 0, so hasRolls starts out false.
  const { line, rolls = [], count = 0 } = picking.shown ?? {};

  // The loaded line is spread last and wins; fields that it doesn't have keep the item's values.
  const variant = { ...item.productVariant, ...line?.productVariant };
  // In order of preference. An empty list is passed over just like a missing one, as the card
  // looks for the first with a length.
  const images = [line?.orderItem?.images, item.productVariant.images, line?.productVariant.availableImages];

  return (
    <EntryScreen
      picking={picking}
      byLength={{
        product: item,
        unitLabel: line?.quantityUnitLabel,
        hasRolls: count > 0,
        firstRoll: rolls[0] ?? product?.batchCloths?.[0],
        warehouse,
        inStock: {
          filter: { warehouseId: warehouse?.id, inStore: true },
          list: { allocatingToPreorder: true },
          params: { inStore: true },
        },
        toCut: { filter: { stockStatus: 'in_stock' }, params: { single: true } },
      }}
      card={{
        images: images.find((some) => some?.length) ?? [],
        texts: [`产品：${variant.name ?? ''} - ${variant.title ?? ''}`, `颜色：${variant.variantCode ?? ''}`],
      }}
      progress={
        line && (
          <EntryProgress
            count={count}
            current={totalIn(line.quantityUnitLabel, line.batchCloths, line.productVariant.product)}
            line={line}
          />
        )
      }
      onOpen={({ code }) => navigate('BatchClothDetail', { code, product: product ?? undefined })}
      onRemove={picking.remove}
    />
  );
}

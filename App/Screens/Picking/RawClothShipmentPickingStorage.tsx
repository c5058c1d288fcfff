/*
 * Runs the entry screen for one line of a raw cloth shipment. Rolls can also be picked from a list
 * that onChoose opens, and a press there comes back to this screen's picking. A roll chosen for an
 * operation is kept in state, which opens RollOperations; that dialog shares the screen's codes
 * and hands a divided piece to the same pickAloud.
 */
import { useState } from 'react';
import type { Screen } from '@/Store/nav';
import { navigate, paramsOf } from '@/Store/navigation';
import { figure } from '@/Utilities/figure';
import { EntryProgress } from './EntryProgress';
import { EntryScreen } from './EntryScreen';
import { rawClothsLines } from './pickingKinds';
import { type RollAtWork, RollOperations } from './RollOperations';
import { usePicking } from './usePicking';

/** Picks rolls for one line of what is sent to a factory. They are taken off it on their own pages. */
export function RawClothShipmentPickingStorage({ route }: Screen) {
  const { product, data } = paramsOf<'RawClothShipmentPickingStorage'>(route);
  const { id: lineId } = product;
  // The route must bring a variant: the card and the filter of the list read it without a check.
  const productVariant = product.productVariant!;
  // Set by onOperate and cleared by onClose. RollOperations stays mounted, and its dialog is open
  // only while there is a roll here.
  const [atWork, setAtWork] = useState<RollAtWork>();

  const atFirst: number = product.batchCloths?.length ?? 0;
  const picking = usePicking(rawClothsLines, {
    lines: [{ id: lineId, documentId: data.id, batchCount: atFirst }],
  });
  // The default for count can use line, as line is taken out before it. With 4 rolls from the
  // route it reads 4 at first, and 5 once a line with 5 rolls is there without a count of its own.
  const { line, count = line ? line.batchCloths.length : atFirst } = picking.shown ?? {};
  const current = line?.batchQuantity ?? 0;
  const now = line ?? product;

  return (
    <EntryScreen
      picking={picking}
      byLength={{
        product: { ...product, productVariant },
        unitLabel: now.quantityUnitLabel,
        hasRolls: true,
        picked: `${count} 匹 ${figure(now, 'quantity', current)}`,
        warehouse: line?.shipment.warehouse,
        create: { title: '创建并打印', busyTitle: '正在创建' },
      }}
      card={{
        images: product.images ?? [],
        texts: [`产品：${productVariant.name}`, `当前匹数：${count} 匹`],
      }}
      progress={<EntryProgress current={current} line={now} />}
      onChoose={() =>
        navigate('PickedBatchClothDetail', {
          defaultFilterValue: {
            productVariantId: productVariant.id,
            warehouseId: data.warehouseId,
            allocating: false,
            holding: false,
            shipmentItemId: null,
          },
          mode: 'outOfStock',
          noWarehouse: true,
          // The list knows nothing of the line, so lineId is added here and the roll goes to the
          // line that this screen was opened for.
          onItemPress: ({ code }: { code: string }) => picking.pickAloud({ code, lineId }),
        })
      }
      numberOf={(_, roll) => roll.status ?? ''}
      onOpen={({ code }) =>
        navigate('BatchClothDetail', { code, product, shipmentItemType: 'RawClothsShipmentItem' })
      }
      onOperate={setAtWork}
      operatesPacked
    >
      <RollOperations
        codes={picking.codes}
        roll={atWork}
        onClose={() => setAtWork(undefined)}
        choice="divideOperate"
        changed={() => picking.removed(lineId, 0)}
        pick={picking.pickAloud}
      />
    </EntryScreen>
  );
}

/*
 * Turns one preorder line into a GoodsLineCard with its days, its rolls and its progress. The
 * status decides what is stressed: while picking, the entry of rolls is the main button, and once
 * completed the remaining days are shown.
 */
import { GoodsLineCard } from '@/Components/Display/GoodsLineCard';
import type { PreorderFragment, PreorderItemFragment } from '@/Data/generated/graphql';
import { fetchPreorderItemBatchCloths } from '@/Screens/Picking/queries';
import { navigate, opens } from '@/Store/navigation';
import type { Press } from '@/Store/press';
import { figure } from '@/Utilities/figure';
import { getPercentage } from '@/Utilities/numbers';
import { daysText } from '../holdDays';

type Props = {
  item: PreorderItemFragment;
  preorder: PreorderFragment;
  voids: (id: string) => Press;
};

/** A line of a preorder: what is wanted, what is held, and for how long. */
export function PreorderItemCard({ item, preorder: { id: preorderId, status, warehouse }, voids }: Props) {
  // With a batchCount of 5, two batchCloths and a pickedBatchCount of 1, the card shows 2 / 5 匹 as
  // held and 1 匹 as picked, and the percentage is taken from 3 of 5. Without a batchCount it shows
  // 2 匹 and no percentage.
  const { id, productVariant: variant, orderItem, batchCloths, batchCount, pickedBatchCount } = item;
  // One press serves both the button and the card as a whole, so a tap on the card opens the same
  // screen in any status.
  const pick = opens('PickingStorageForPreorder', {
    item,
    product: orderItem,
    warehouse,
    preorderId,
  });
  return (
    <GoodsLineCard
      name={variant.name}
      title={variant.title}
      badges={[]}
      images={variant.images.length ? variant.images : variant.availableImages}
      values={{
        颜色: variant.variantCode,
        预占天数: daysText(item.holdInterval),
        剩余预占天数: status === 'completed' && daysText(item.remainderDays),
        需求数量: figure(item, 'quantity'),
        已预占: `${batchCloths.length}${batchCount ? ` / ${batchCount}` : ''} 匹`,
        // Without it they seem lost, and others are held in their place.
        已配货: !!pickedBatchCount && `${pickedBatchCount} 匹`,
      }}
      small={{
        编辑预占天数: opens('UpdatePreorderItem', { item: { id }, preorderId }),
        作废单项: voids(id),
      }}
      // What has gone into a shipment was held, too.
      percentage={
        batchCount ? getPercentage(batchCloths.length + (pickedBatchCount ?? 0), batchCount) : undefined
      }
      large={{ 录入布匹: pick }}
      main={status === 'picking' ? '录入布匹' : ''}
      onPress={pick}
      look={() => navigate('RollsOnLine', { id, documentId: preorderId, read: fetchPreorderItemBatchCloths })}
    />
  );
}

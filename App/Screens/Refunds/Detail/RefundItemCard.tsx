/*
 * Draws one line of a refund as a goods card and decides from the refund's status and type what
 * its buttons open. The props, with their images settled, go through a helper that yields a label
 * and a handler, or nothing. That one pair feeds both the large button and the press on the card,
 * so the two can't lead to different screens.
 */
import { GoodsLineCard } from '@/Components/Display/GoodsLineCard';
import type { RefundFragment, RefundItemFragment } from '@/Data/generated/graphql';
import { navigate, opens } from '@/Store/navigation';
import { figure } from '@/Utilities/figure';
import { floatNumberToFixed, getPercentage } from '@/Utilities/numbers';

type Props = {
  item: RefundItemFragment;
  refund: Pick<RefundFragment, 'id' | 'status' | 'refundType'>;
  showPrice: boolean;
};

/** What can be done with the rolls of a line: nothing before the refund is approved. */
function rollsOf({ item, refund: { id: refundId, status, refundType } }: Props) {
  const opened = { product: item, id: item.id, refundId, refundType };
  if (status === 'to_be_confirmed') return ['录入布匹', opens('RefundPicking', opened)] as const;
  if (status === 'in_store' || status === 'return_finished')
    return ['查看布匹', () => navigate('RefundItemDetail', opened)] as const;
  // Confirmed and stored refunds have returned above, so what passes here is a repair that is
  // under way. A return in any other status gets no action.
  if (refundType !== 'repair' || status === 'pending_approval') return undefined;
  const batchCloths = item.returnFactoryBatchCloths;
  const sent = { refund: item, product: item, batchCloths };
  return ['查看布匹', () => navigate('RefundPickedBatchClothDetail', sent)] as const;
}

/** A line of a refund: how much of it has come back, and what is paid back for it. */
export function RefundItemCard(props: Props) {
  const { showPrice } = props;
  const { productVariant: variant, quantity, batchQuantity } = props.item;
  // A line without pictures of its own shows those of its variant, and the screens opened from
  // here receive the same filled item.
  const item = {
    ...props.item,
    images: props.item.images.length ? props.item.images : variant.availableImages,
  };
  // Without an action both names are undefined, which leaves the card without a large button and
  // without a press.
  const [action, open] = rollsOf({ ...props, item }) ?? [];
  return (
    <GoodsLineCard
      name={variant.name}
      title={variant.title}
      badges={[]}
      images={item.images}
      values={{
        颜色: variant.variantCode,
        应退金额: showPrice && figure(item, 'money'),
        实退金额: showPrice && figure(item, 'refundedMoney'),
        '当前 / 总数量': `${floatNumberToFixed(batchQuantity)} / ${figure(item, 'quantity')}`,
      }}
      percentage={floatNumberToFixed(getPercentage(batchQuantity, quantity))}
      large={action && open ? { [action]: open } : undefined}
      main="录入布匹"
      onPress={open}
      look={
        action === '录入布匹' ? () => navigate('RefundItemDetail', { product: item, id: item.id }) : undefined
      }
    />
  );
}

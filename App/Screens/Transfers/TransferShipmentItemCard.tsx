/*
 * Turns one transfer line and the status of its transfer into the props of the shared goods card.
 * The status decides which buttons there are, and the handlers come from `actions`, so no state is
 * kept here. The first of the large buttons also serves as the card's `onPress`.
 */
import { GoodsLineCard } from '@/Components/Display/GoodsLineCard';
import type { ShipmentStatus } from '@/Data/generated/graphql';
import { fetchPickedForTransferShipmentItem } from '@/Screens/Picking/queries';
import { navigate } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { getPercentage } from '@/Utilities/numbers';
import { hasLeft } from '@/Utilities/shipmentSteps';
import type { TransferLine, TransferLineActions } from './useTransferLines';

type Props = { item: TransferLine; status: ShipmentStatus; actions: TransferLineActions };

/** A line of a transfer: what is wanted, and how much of it is picked. */
export function TransferShipmentItemCard({ item, status, actions }: Props) {
  const { productVariant: variant, quantity, batchQuantity } = item;
  // A count of 0 adds nothing, while 2 adds " / 2 匹" behind the quantity.
  const rolls = (count: number) => (count > 0 ? ` / ${count} 匹` : '');
  const isPicking = status === 'picking';
  // A pending line already offers the recommended rolls; scanning and choosing wait until the
  // status is picking.
  const isOpen = isPicking || status === 'pending';

  const small = {
    ...(isOpen && { 智能配货单: sends('updateTransferShipment', () => actions.recommend(item)) }),
    ...(!hasLeft(status) && status !== 'rejected' && { 作废: actions.voids(item.id) }),
  };
  // The order of the keys matters, because the first value becomes `onPress`: scanning while
  // picking, the picked rolls later. For a pending or rejected transfer the object stays empty and
  // `onPress` is undefined.
  const large = {
    ...(isPicking && {
      扫码配货: actions.pick(item),
      选择布匹: sends('updateTransferShipment', () => actions.choose(item)),
    }),
    ...(!isOpen && status !== 'rejected' && { 已配布匹: () => actions.showPicked(item) }),
  };
  return (
    <GoodsLineCard
      name={variant.name}
      title={variant.title}
      badges={[
        !!variant.variantCode && [`${typeToLabel(variant.variantTypeLabel)} ${variant.variantCode}`, 'grey'],
      ]}
      images={item.images ?? variant.availableImages}
      values={{
        总数量: `${figure(item, 'quantity')}${rolls(item.expectedBatchCount)}`,
        已配货: `${figure(item, 'batchQuantity')}${rolls(item.batchCount)}`,
        坯布: variant.rawCloth?.name,
      }}
      percentage={getPercentage(batchQuantity, quantity)}
      customValues={item.customValues}
      small={small}
      large={large}
      main="扫码配货"
      onPress={Object.values(large)[0]}
      look={
        isPicking
          ? () => navigate('RollsOnLine', { id: item.id, read: fetchPickedForTransferShipmentItem })
          : undefined
      }
    />
  );
}

/*
 * Turns one shipment line into a goods card with its figures and the actions that fit its state.
 * Three flags decide the buttons: whether the line may be worked on at all, whether it is being
 * picked, and whether its picking is over. Buttons are gathered by spreading conditional objects,
 * where a false condition adds nothing. The actions come from the caller, and without them the
 * card is only for reading.
 */
import { GoodsLineCard, stillMissing } from '@/Components/Display/GoodsLineCard';
import type { ShipmentFragment, ShipmentStatus } from '@/Data/generated/graphql';
import { fetchPickedForShipmentItem } from '@/Screens/Picking/queries';
import { navigate, opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { figure, linePrice } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { getPercentage } from '@/Utilities/numbers';
import { hasLeft } from '@/Utilities/shipmentSteps';
import type { ShipmentSight } from './shipmentSight';
import type { ShipmentLine, ShipmentLineActions } from './useShipmentLines';

type Props = {
  item: ShipmentLine;
  /** Everything is only read. */
  isAuditing?: boolean;
  /** Where its shipment stands. */
  status?: ShipmentStatus;
  /**
   * Missing means no prices and no button to change them.
   */
  sight?: Pick<ShipmentSight, 'pricePermission' | 'isUpdatePrice' | 'isUpdateUnit' | 'isShowReason'>;
  actions?: ShipmentLineActions;
  /** Offers rolls that would do for the line. */
  onChoose?: (item: ShipmentLine) => Promise<unknown>;
  /** Whether the warehouse also keeps goods without rolls. */
  batchClothWarehouseStockMode?: boolean;
  receivable?: ShipmentFragment['receivable'];
  shipmentType?: string;
};

/** A line of a shipment: what is wanted, how much of it is picked, and what can be done about it. */
export function ShipmentProductItem(props: Props) {
  const { item, isAuditing = false, status, sight, actions, onChoose } = props;
  const { productVariant: variant, quantity, allocatedQuantity, price } = item;
  // A count of 3 gives ' / 3 匹', while 0 gives an empty string, so goods without rolls show their
  // quantity alone.
  const rolls = (count: number) => (count > 0 ? ` / ${count} 匹` : '');

  // Only a null price counts as missing; a price of 0 is still written out as a price.
  const values = {
    出仓单号: item.shipment?.number,
    数量: `${figure(item, 'quantity')}${rolls(item.expectedBatchCount)}`,
    已配: `${figure(item, 'allocatedQuantity')}${rolls(item.batchCount)}`,
    ...(sight?.pricePermission && {
      单价: price === null ? stillMissing : linePrice(item),
      配货总价: !!item.shippedPrice && figure(item, 'shippedPrice'),
    }),
    坯布: variant.rawCloth?.name,
    款号: item.aliasName,
  };

  // Includes `!!actions`, which also lets TypeScript treat `actions` as present wherever this flag
  // or one built on it is tested.
  const isOpen = !!actions && !isAuditing && status !== 'rejected';
  // Shipment and line must both be picking. A line still marked so in a pending shipment is
  // neither picking nor picked, and gets no large buttons.
  const isPicking = isOpen && status === 'picking' && item.status === 'picking';
  const isPicked = isOpen && item.status !== 'picking';
  // Built on press, so the form gets the line as it is then. The receivable is handed on only to
  // those who may see prices.
  const editPrice = opens('UpdateShipmentItemPrice', () => ({
    data: item,
    isUpdatePrice: sight?.isUpdatePrice,
    isUpdateUnit: sight?.isUpdateUnit,
    isShowReason: sight?.isShowReason,
    receivable: sight?.pricePermission ? props.receivable : undefined,
    editCustom: !!props.shipmentType,
    formType: 'Shipment',
    shipmentType: props.shipmentType,
  }));
  // Voiding a line ends once the shipment has left, while alias and price stay open to change.
  const small = {
    ...(isOpen && { 款号: actions.clickAliasName(item) }),
    ...(isOpen && (sight?.isUpdatePrice || sight?.isUpdateUnit) && { 修改: editPrice }),
    ...(isOpen && !hasLeft(status) && { 作废: actions.DeleteShipmentItem(item) }),
  };
  // The same roll action serves both phases, under one label for scanning and another for looking
  // at what was picked. Stock kept without rolls can be taken while picking if the warehouse works
  // that way; afterwards its button needs a stock history to show.
  const large = {
    ...(isPicking && { 扫码配货: actions.toBatchClothOut(item) }),
    ...(isPicking && onChoose && { 选择布匹: sends('getBatchClothOutOfStock', () => onChoose(item)) }),
    ...(isPicking && props.batchClothWarehouseStockMode && { 手动出仓: actions.onWarehouseQuantity(item) }),
    ...(isPicking && { 完成本项: actions.pickUpDone(item) }),
    ...(isPicked && { 已配布匹: actions.toBatchClothOut(item) }),
    ...(isPicked &&
      item.warehouseStockHistories.length > 0 && { 粗码库存: actions.onWarehouseQuantity(item) }),
  };

  // A percentage is passed only for a quantity above 0, which keeps the division from meeting a
  // zero. The card can be opened to its rolls only while picking. The line's own images go before
  // those of the variant.
  return (
    <GoodsLineCard
      name={variant.name}
      title={variant.title}
      badges={[
        [`${typeToLabel(variant.variantTypeLabel)} ${variant.variantCode ?? ''}`, 'grey'],
        status !== 'pending' && status !== 'rejected' && [typeToLabel(item.statusLabel), 'blue'],
      ]}
      images={item.images?.length ? item.images : variant.availableImages}
      values={values}
      percentage={quantity > 0 ? getPercentage(allocatedQuantity, quantity) : undefined}
      customValues={item.customValues}
      small={small}
      large={large}
      main="扫码配货"
      look={
        isPicking
          ? () => navigate('RollsOnLine', { id: item.id, read: fetchPickedForShipmentItem })
          : undefined
      }
    />
  );
}

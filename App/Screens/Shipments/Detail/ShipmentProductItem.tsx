import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Badges } from '@/Components/Display/Badges';
import { Card } from '@/Components/Display/Card';
import { PercentageBar } from '@/Components/Display/PercentageBar';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { TextButton } from '@/Components/TextButton';
import type { ShipmentFragment, ShipmentStatus } from '@/Data/generated/graphql';
import { hasScreen, navigate } from '@/Store/navigation';
import { Colors, Fonts, Metrics } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { dealNumber } from '@/Utilities/money';
import { floatNumberToFixed, getPercentage } from '@/Utilities/numbers';
import { hasLeft } from '@/Utilities/shipmentFlow';
import type { ShipmentSight } from '../shipmentSight';
import type { ShipmentLine, ShipmentLineActions } from './useShipmentLines';

type Props = {
  item: ShipmentLine;
  /** Everything is only read. */
  isAuditing?: boolean;
  /** Where its shipment stands. */
  status?: ShipmentStatus;
  sight?: Pick<ShipmentSight, 'pricePermission' | 'isUpdatePrice' | 'isUpdateUnit' | 'isShowReason'>;
  actions?: ShipmentLineActions;
  /** Offers rolls that would do for the line. */
  onChoose?: (item: ShipmentLine) => Promise<unknown>;
  /** Whether the warehouse also keeps goods without rolls. */
  batchClothWarehouseStockMode?: boolean;
  receivable?: ShipmentFragment['receivable'];
  shipmentType?: string;
  onRefetch?: () => unknown;
};

/** A line of a shipment: what is wanted, how much of it is picked, and what can be done about it. */
export function ShipmentProductItem(props: Props) {
  const { item, isAuditing = false, status, sight, actions, onChoose, onRefetch } = props;
  const { productVariant: variant, quantity, allocatedQuantity, price } = item;
  const [showCustomerAttr, setShowCustomerAttr] = useState(false);
  const customValues = item.customValues.filter(({ value }) => value);
  const unit = typeToLabel(item.quantityUnitLabel);
  const currency = typeToLabel(item.currencyUnitLabel);
  const rolls = (count: number) => (count > 0 ? ` / ${count} 匹` : '');
  const images = item.images?.length ? item.images : variant.availableImages;

  const values = {
    出仓单号: item.shipment?.number,
    数量: `${floatNumberToFixed(quantity)} ${unit}${rolls(item.expectedBatchCount)}`,
    已配: `${floatNumberToFixed(allocatedQuantity)} ${unit}${rolls(item.batchCount)}`,
    ...(sight?.pricePermission && {
      单价: price === null ? '未填写' : `${floatNumberToFixed(price, 4)} ${currency} / ${unit}`,
      配货总价: !!item.shippedPrice && `${dealNumber(item.shippedPrice)} ${currency}`,
    }),
    坯布: variant.rawCloth?.name,
    款号: item.aliasName,
  };

  const isOpen = !!actions && !isAuditing && status !== 'rejected';
  const isPicking = isOpen && status === 'picking' && item.status === 'picking';
  const isPicked = isOpen && item.status !== 'picking';
  const editPrice = () =>
    navigate('UpdateShipmentItemPrice', {
      data: item,
      isUpdatePrice: sight?.isUpdatePrice,
      isUpdateUnit: sight?.isUpdateUnit,
      isShowReason: sight?.isShowReason,
      receivable: props.receivable,
      editCustom: !!props.shipmentType,
      formType: 'Shipment',
      shipmentType: props.shipmentType,
      onRefetch,
    });
  const small = {
    ...(customValues.length > 0 && {
      [showCustomerAttr ? '收起属性' : '展开属性']: () => setShowCustomerAttr(!showCustomerAttr),
    }),
    ...(isOpen && { 款号: () => actions.clickAliasName(item) }),
    ...(isOpen && (sight?.isUpdatePrice || sight?.isUpdateUnit) && { 修改: editPrice }),
    ...(isOpen && !hasLeft(status) && { 作废: () => actions.DeleteShipmentItem(item) }),
  };
  const large = {
    ...(isPicking && hasScreen('PickingStorage') && { 扫码配货: () => actions.toBatchClothOut(item) }),
    ...(isPicking &&
      onChoose &&
      hasScreen('PickedBatchClothDetailForShipmentItem') && { 选择布匹: () => onChoose(item) }),
    ...(isPicking &&
      props.batchClothWarehouseStockMode && { 手动出仓: () => actions.onWarehouseQuantity(item) }),
    ...(isPicking && { 完成本项: () => actions.pickUpDone(item) }),
    ...(isPicked && hasScreen('PickedBatchClothDetail') && { 已配布匹: () => actions.toBatchClothOut(item) }),
    ...(isPicked &&
      item.warehouseStockHistories.length > 0 &&
      hasScreen('WarehouseStockHistories') && { 粗码库存: () => actions.onWarehouseQuantity(item) }),
  };

  return (
    <Card style={styles.card}>
      <View style={styles.top}>
        <View style={styles.names}>
          <Text style={styles.name}>{variant.name}</Text>
          {!!variant.title && <Text style={styles.value}>{variant.title}</Text>}
          <Badges
            badges={[
              [`${typeToLabel(variant.variantTypeLabel)} ${variant.variantCode ?? ''}`, 'grey'],
              status !== 'pending' && status !== 'rejected' && [typeToLabel(item.statusLabel), 'blue'],
            ]}
          />
        </View>
        <ImageGallery images={images.map(({ url }) => url)} photoWidth={62} photoHeight={62} border />
      </View>
      <View style={styles.values}>
        {Object.entries(values)
          .filter(([, value]) => value)
          .map(([name, value]) => (
            <Text key={name} style={styles.value}>
              <Text style={styles.label}>{name} </Text>
              {value}
            </Text>
          ))}
      </View>
      {quantity > 0 && (
        <View style={styles.progress}>
          <PercentageBar percentage={getPercentage(allocatedQuantity, quantity)} />
        </View>
      )}
      {showCustomerAttr &&
        customValues.map(({ customAttr, value }) => (
          <Text key={customAttr.id} style={[styles.value, styles.attribute]}>
            <Text style={styles.label}>{customAttr.name}：</Text>
            {value}
          </Text>
        ))}
      {Object.keys(small).length > 0 && (
        <View style={styles.small}>
          {Object.entries(small).map(([name, act]) => (
            <TextButton key={name} title={name} onPress={act} fontSize={Fonts.size.small} />
          ))}
        </View>
      )}
      {Object.keys(large).length > 0 && (
        <View style={styles.large}>
          {Object.entries(large).map(([name, act]) => (
            <Button
              key={name}
              title={name}
              look={name === '扫码配货' ? 'primary' : 'ghost'}
              onPress={act}
              style={styles.button}
            />
          ))}
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: 10, paddingHorizontal: 15 },
  top: { flexDirection: 'row', gap: 10 },
  names: { flex: 1, alignItems: 'flex-start', gap: 6 },
  name: { fontSize: Fonts.size.medium, fontWeight: 'bold', color: Colors.content },
  values: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 8, marginTop: 10 },
  value: { fontSize: Fonts.size.small, color: Colors.content },
  label: { color: Colors.label },
  progress: { height: 20, flexDirection: 'row', marginTop: 10 },
  attribute: { marginTop: 8 },
  small: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 20, marginTop: 10 },
  large: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 8,
    marginTop: 12,
    paddingTop: 12,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  button: { flexGrow: 1, flexBasis: '45%', paddingHorizontal: 8 },
});

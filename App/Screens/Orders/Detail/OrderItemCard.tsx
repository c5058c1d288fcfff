import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { Tag } from '@/Components/Display/Tag';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { TextButton } from '@/Components/TextButton';
import type { OrderFragment, OrderItemFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { labelStyleOption, unitOption } from '@/Forms/recordOptions';
import { useVoid } from '@/Forms/useVoid';
import { hasScreen, navigate } from '@/Store/navigation';
import { Colors, Fonts, Metrics } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, floatToPercent } from '@/Utilities/numbers';
import { getTextWithMark } from '@/Utilities/texts';
import { deleteOrderItem } from '../orderItemQueries';
import type { OrderPart } from './orderRecordLists';

type Props = OrderPart & { item: OrderItemFragment };

/** What the form that changes the line starts with. */
const itemToEdit = (item: OrderItemFragment, { orderType }: OrderFragment, onRefetch: () => unknown) => ({
  formType: 'Order',
  orderType: { value: orderType.id },
  data: {
    id: item.id,
    quantity: item.quantity,
    quantityUnit: unitOption(item.quantityUnitLabel),
    unit: typeToLabel(item.quantityUnitLabel),
    price: item.price,
    priceUnit: typeToLabel(item.priceUnitLabel),
    batchCount: item.batchCount,
    labelStyle: item.labelStyles.map(labelStyleOption),
    attrs: item.customValues,
    onRefetch,
  },
});

/** What the plan to produce the line starts with. */
const itemToProduce = (item: OrderItemFragment, order: OrderFragment, refetch: () => unknown) => ({
  data: [
    {
      ...item,
      unit: unitOption(item.quantityUnitLabel),
      ratedLossRate: floatToPercent(item.productVariant.rawCloth?.lossRate) ?? 0,
      productionPreset: item.productVariant.productionPresets[0],
      orderItemId: item.id,
    },
  ],
  refetch,
  dueAt: order.dueAt,
  factoryAttention: order.factoryAttentions,
  colorTagLabel: order.colorTagLabel,
  autoFillOptionalInputs: true,
  optionalInputs: order.optionalInputs,
});

/** One line of an order, and what can be done with it. */
export const OrderItemCard = withData([deleteOrderItem, props<Props>()], function OrderItemCard(card) {
  const { order, item, sight, withoutAction, onRefetch } = card;
  const { productVariant: variant } = item;
  const customValues = item.customValues.filter(({ value }) => value);
  const [showCustomerAttr, setShowCustomerAttr] = useState(false);
  const { destroy } = useVoid({
    question: { title: '确认', message: `确认删除货号为 ${variant.name} 的订单子项吗？` },
    send: (id) => card.deleteOrderItem({ variables: { input: { id } } }),
    success: '作废成功',
    refetch: onRefetch,
    blocked: { destroyingType: 'OrderItem' },
  });

  const unit = typeToLabel(item.quantityUnitLabel);
  const priceUnit = typeToLabel(item.priceUnitLabel);
  const values = {
    数量: `${floatNumberToFixed(item.quantity)} ${unit}`,
    匹数: item.batchCount && `${item.batchCount} 匹`,
    已发: `${floatNumberToFixed(item.shippedQuantity)} ${unit}`,
    溢短装: item.moreOrLess && getTextWithMark(item.moreOrLess, item.moreOrLessMark, '%'),
    单价: sight.showPrice && item.price != null && `${floatNumberToFixed(item.price, 4)} ${priceUnit}`,
    成本: sight.showCost && !!item.cost && `${floatNumberToFixed(item.cost)} ${priceUnit}`,
    门幅: item.width && `${item.width} ${typeToLabel(item.widthUnitLabel)}`,
    克重: item.gramWeight && `${item.gramWeight} ${typeToLabel(item.gramWeightUnitLabel)}`,
    客户款号: item.aliasName,
    坯布: variant.rawCloth?.name,
    备注: item.note,
  };
  const actions = {
    ...(customValues.length && {
      [showCustomerAttr ? '收起属性' : '展开属性']: () => setShowCustomerAttr(!showCustomerAttr),
    }),
    // What a product is made of holds for every order and roll of it: it is open only until that is settled.
    ...(!withoutAction &&
      variant.draft &&
      hasScreen('UpdateProductVariantForm') && {
        编辑产品: () => navigate('UpdateProductVariantForm', { data: variant, refetch: onRefetch }),
      }),
    ...(!withoutAction && { 修改: () => navigate('UpdateOrderItem', itemToEdit(item, order, onRefetch)) }),
    ...(!withoutAction &&
      hasScreen('CreateProduction') && {
        排产: () => navigate('CreateProduction', itemToProduce(item, order, onRefetch)),
      }),
    ...(!withoutAction && { 作废: () => destroy(item.id) }),
  };

  return (
    <Card style={styles.card}>
      <View style={styles.top}>
        <View style={styles.names}>
          <Text style={styles.name}>{variant.name}</Text>
          {!!variant.title && <Text style={styles.value}>{variant.title}</Text>}
          <Tag
            text={`${typeToLabel(variant.variantTypeLabel)} ${variant.variantCode ?? ''}`}
            backgroundColor="#8A94A6"
          />
        </View>
        <ImageGallery
          images={variant.availableImages.map(({ url }) => url)}
          photoWidth={62}
          photoHeight={62}
          border
        />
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
      {showCustomerAttr &&
        customValues.map(({ customAttr, value }) => (
          <View key={customAttr.id} style={styles.attribute}>
            <Text style={styles.attributeName}>{customAttr.name}：</Text>
            <Text style={styles.attributeValue}>{value}</Text>
          </View>
        ))}
      {Object.keys(actions).length > 0 && (
        <View style={styles.actions}>
          {Object.entries(actions).map(([name, act]) => (
            <TextButton key={name} title={name} onPress={act} fontSize={Fonts.size.small} />
          ))}
        </View>
      )}
    </Card>
  );
});

const styles = StyleSheet.create({
  card: { marginHorizontal: 10, paddingHorizontal: 15 },
  top: { flexDirection: 'row', gap: 10 },
  names: { flex: 1, alignItems: 'flex-start', gap: 6 },
  name: { fontSize: Fonts.size.medium, fontWeight: 'bold', color: Colors.content },
  values: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 8, marginTop: 10 },
  value: { fontSize: Fonts.size.small, color: Colors.content },
  label: { color: Colors.label },
  attribute: { flexDirection: 'row', marginTop: 8 },
  attributeName: { width: 65, fontSize: 14, color: '#6B6F76' },
  attributeValue: { flex: 1, fontSize: 14, color: '#999999' },
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: 20,
    marginTop: 12,
    paddingTop: 12,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
});

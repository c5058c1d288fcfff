import { StyleSheet, Text } from 'react-native';
import { RecordLine } from '@/Components/Display/RecordLine';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import type { OrderCardFragment } from '@/Data/generated/graphql';
import { hasScreen, navigate } from '@/Store/navigation';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';

type Props = { item: OrderCardFragment['items'][number]; index: number; showCost: boolean };

/** A line of an order on its card, with the way to the quality report on the rolls made for it. */
export function OrderCardItem({ item, index, showCost }: Props) {
  const { productVariant: variant } = item;
  const cost = showCost && floatNumberToFixed(item.cost, 1);
  return (
    <RecordLine
      index={index}
      title={variant.name}
      rows={[
        ['品名', variant.title || '-'],
        ['数量', `${item.quantity} ${typeToLabel(item.quantityUnitLabel)}`],
        ['坯布', variant.rawCloth?.name],
        [typeToLabel(variant.variantTypeLabel), variant.variantCode],
        cost && ['成本', `${cost} ${typeToLabel(item.priceUnitLabel)}`],
      ]}
      images={variant.availableImages}
      side={
        hasScreen('OrderItemBatchClothDocument') && (
          <Touchable
            onPress={() =>
              navigate('OrderItemBatchClothDocument', { itemId: item.id, itemType: 'OrderItem' })
            }
            hitSlop={7}
            style={styles.report}
          >
            <Icon name="document" size={14} color="#DAEBFF" />
            <Text style={styles.reportText}>质检报告</Text>
          </Touchable>
        )
      }
    />
  );
}

const styles = StyleSheet.create({
  report: {
    height: 30,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    borderRadius: 15,
    backgroundColor: '#4A9BFF',
  },
  reportText: { fontSize: 13, color: '#DAEBFF' },
});

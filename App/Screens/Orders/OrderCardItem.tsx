import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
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
  const rows = [
    ['品名', variant.title || '-'],
    ['数量', `${item.quantity} ${typeToLabel(item.quantityUnitLabel)}`],
    ['坯布', variant.rawCloth?.name],
    [typeToLabel(variant.variantTypeLabel), variant.variantCode],
    cost && ['成本', `${cost} ${typeToLabel(item.priceUnitLabel)}`],
  ].filter((row) => !!row);

  return (
    <View style={styles.block}>
      <Text style={styles.mark}>{`0${index + 1}`.slice(-2)}</Text>
      <View style={styles.texts}>
        <Text style={styles.name}>{variant.name}</Text>
        {rows.map(([label, value]) => (
          <Text key={label} style={styles.text}>
            {`${label}      ${value ?? ''}`}
          </Text>
        ))}
      </View>
      <View style={styles.side}>
        <ImageGallery
          images={variant.availableImages.map(({ url }) => url)}
          photoWidth={62}
          photoHeight={62}
        />
        {hasScreen('OrderItemBatchClothDocument') && (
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
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  block: {
    flexDirection: 'row',
    gap: 10,
    marginBottom: 10,
    padding: 10,
    borderRadius: 6,
    backgroundColor: '#F7F9FB',
  },
  mark: { fontSize: 13, lineHeight: 22, color: '#A0A2A5' },
  texts: { flex: 1, gap: 4 },
  name: { fontSize: 15, lineHeight: 22, fontWeight: 'bold', color: '#12161F' },
  text: { fontSize: 13, lineHeight: 19, color: '#6B6F76' },
  side: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    paddingLeft: 10,
    borderLeftWidth: 1,
    borderLeftColor: '#E6E9ED',
  },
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

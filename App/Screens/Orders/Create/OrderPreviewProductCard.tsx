import { Pressable, StyleSheet, Text, View } from 'react-native';
import { IconButton } from '@/Components/IconButton';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { Touchable } from '@/Components/Touchable';
import type { ProductLine } from '@/Forms/productLine/ProductLine';
import { Colors, Fonts, Metrics } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { getTextWithMark, getTextWithPrefix } from '@/Utilities/texts';
import { lineTotals, picturesOf, priceOf, quantityOf, taxRateOf, unitOf, variantOf } from './orderLines';

type Props = {
  data: ProductLine;
  index: number;
  taxInclusive: boolean;
  currencyUnit: string;
  showPrice: boolean;
  showCost: boolean;
  onRemove: (line: ProductLine) => void;
  /** Makes the whole card answer a touch. */
  onPress?: (line: ProductLine) => void;
};

export function OrderPreviewProductCard(props: Props) {
  const { data: line, index, taxInclusive, currencyUnit, showPrice, showCost, onRemove, onPress } = props;
  const { tax, total } = lineTotals(line, taxInclusive);
  const unit = unitOf(line);
  const variant = variantOf(line)?.data;
  const kind = typeToLabel(variant?.variantTypeLabel);
  const { value: allowance, mark } = line.moreOrLessWithMark ?? {};
  const name = line.product?.label || line.productVariant?.label || '暂无品名货号';

  const details = [
    [kind && `${kind}：`, variant?.variantCode],
    ['客户款号：', line.aliasName],
    ['预估成本价：', showCost ? line.preCost : undefined],
    ['门幅：', line.width && `${line.width} ${line.widthUnit?.label ?? ''}`],
    ['克重：', line.gramWeight && `${line.gramWeight} ${line.gramWeightUnit?.label ?? ''}`],
    ['底布：', variant?.rawCloth?.name],
  ];
  const figures = [
    `数量：${quantityOf(line)} ${unit}`,
    `税点：${taxRateOf(line)} %`,
    `溢短装：${getTextWithMark(floatNumberToFixed(allowance), mark?.value, '%')}`,
  ];
  return (
    // Screen readers open the line by its name: the rest of the card holds buttons of its own.
    <Pressable
      accessible={false}
      focusable={false}
      disabled={!onPress}
      onPress={() => onPress?.(line)}
      style={[styles.card, index > 0 && styles.parted]}
    >
      <View style={styles.heading}>
        <Touchable
          label={`编辑${name}`}
          disabled={!onPress}
          onPress={() => onPress?.(line)}
          style={styles.name}
        >
          <Text style={styles.title}>{name + getTextWithPrefix(variant?.reorderCount)}</Text>
        </Touchable>
        <IconButton
          name="ios-trash-outline"
          label={`删除${name}`}
          color={Colors.label}
          onPress={() => onRemove(line)}
        />
      </View>
      <View style={styles.body}>
        <View style={styles.texts}>
          {details.map(
            ([label, value]) =>
              !!value && (
                <Text key={label} style={styles.detail}>
                  {label}
                  {value}
                </Text>
              ),
          )}
          <View style={styles.figures}>
            {figures.map((text) => (
              <Text key={text} style={styles.figure}>
                {text}
              </Text>
            ))}
          </View>
          {showPrice && (
            <>
              <Text style={styles.detail}>{`税额小计：${tax} ${currencyUnit}`}</Text>
              <Text style={styles.total}>{`价税合计：${total} ${currencyUnit}`}</Text>
            </>
          )}
        </View>
        <View style={styles.side}>
          <ImageGallery images={picturesOf(line)} />
          {showPrice && (
            <>
              <Text style={styles.price}>{priceOf(line)}</Text>
              <Text style={styles.unit}>{`${currencyUnit} / ${unit}`}</Text>
            </>
          )}
        </View>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { paddingVertical: 12 },
  parted: { borderTopWidth: Metrics.hairlineWidth, borderTopColor: Colors.darkBorder },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  name: { flex: 1 },
  title: { fontSize: Fonts.size.regular, fontWeight: 'bold', color: Colors.content },
  body: { flexDirection: 'row', gap: 10, marginTop: 6 },
  texts: { flex: 1, gap: 4 },
  detail: { fontSize: Fonts.size.small, color: Colors.description },
  figures: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12, rowGap: 4 },
  figure: { minWidth: '45%', fontSize: Fonts.size.small, color: Colors.description },
  total: { fontSize: Fonts.size.small, color: Colors.content },
  side: {
    width: 92,
    paddingLeft: 10,
    alignItems: 'center',
    gap: 4,
    borderLeftWidth: Metrics.hairlineWidth,
    borderLeftColor: Colors.darkBorder,
  },
  price: { fontSize: Fonts.size.h6, color: Colors.bloodOrange },
  unit: { fontSize: 12, color: Colors.description },
});

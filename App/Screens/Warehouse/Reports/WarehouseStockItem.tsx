/*
 * Draws a product variant as a card: pictures and a few lines of text on top, and below them the
 * quantity and number of rolls in stock. The caller decides by two flags whether sound and
 * defective goods are told apart and whether the cost may be seen. The quantities come from the
 * query as finished text, while the rolls come as numbers and get their unit here. A press opens
 * the detail of the variant.
 */
import { StyleSheet, Text, View } from 'react-native';
import { withUnits } from '@/Components/Display/withUnits';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { AreaTexts, TouchableArea } from '@/Components/Touchable';
import type { WarehouseProductVariants2Query } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { unitFor } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';

export type StockedVariant = WarehouseProductVariants2Query['warehouseProductVariants2']['nodes'][number];

type Props = {
  data: StockedVariant;
  /** One total, in place of sound and defective goods. */
  isWhole: boolean;
  /**
   * When this is off the price line is left out altogether, label included.
   */
  showsPrice: boolean;
};

/** A product variant with what of it lies in the warehouses. */
export function WarehouseStockItem({ data, isWhole, showsPrice }: Props) {
  const { productVariant: variant, lastInStockAt, lastOutStockAt } = data;
  const { defaultPrice, variantTypeLabel, variantCode } = variant;
  // The filter drops the `false` that a hidden price leaves behind, not lines whose value is
  // missing: those are pairs and keep their label. A cost of 11.855 in rmb reads "11.855 元", a
  // cost of 0 is shown as 0, and only null or undefined leaves the value open. The labels double
  // as React keys, so they must differ.
  const texts = [
    ['货    号：', variant.name],
    ['颜色：', `${typeToLabel(variantTypeLabel)} ${variantCode ?? ''}`],
    ['坯布：', variant.rawCloth?.name],
    showsPrice && [
      '成品单价：',
      // What nobody has reckoned isn't free.
      defaultPrice?.cost == null ? undefined : `${defaultPrice.cost} ${unitFor(defaultPrice, 'amount')}`,
    ],
    ['最近一次入仓时间：', formatDate(lastInStockAt)],
    ['最近一次出仓时间：', formatDate(lastOutStockAt)],
  ].filter((text) => !!text);
  // With `isWhole` the first pair of figures changes its labels but reads the same two fields, and
  // the defective pair is left out. The fields named normal are therefore expected to hold the
  // whole stock in that mode.
  return (
    <TouchableArea
      onPress={() => navigate('ProductVariantDetail', { data: { productVariantId: variant.id } })}
      style={styles.card}
    >
      <View style={styles.top}>
        <ImageGallery images={variant.availableImages.map(({ url }) => url)} photoWidth={76} />
        <AreaTexts style={styles.texts}>
          {texts.map(([label, value]) => (
            <Text key={label} style={styles.text}>
              <Text style={styles.label}>{label}</Text>
              {withUnits(value)}
            </Text>
          ))}
        </AreaTexts>
      </View>
      <Figures
        quantity={[isWhole ? '在库数量' : '在库正品', data.inStockNormalQuantities]}
        count={[isWhole ? '在库匹数' : '正品匹数', data.inStockNormalBatchCount]}
      />
      {!isWhole && (
        <Figures
          quantity={['在库次品', data.inStockDefectiveQuantities]}
          count={['次品匹数', data.inStockDefectiveBatchCount]}
        />
      )}
    </TouchableArea>
  );
}

/**
 * The quantity brings its unit along, such as "100 米", and may be missing; the count is a bare
 * number.
 */
type FiguresProps = {
  quantity: [label: string, text?: string | null];
  count: [label: string, count: number];
};

/**
 * A missing or empty quantity shows as a dash, whereas a count of 0 is written out as "0 匹".
 */
const Figures = ({ quantity, count }: FiguresProps) => (
  <View style={styles.figures}>
    <View style={styles.quantity}>
      <Text style={styles.label}>{quantity[0]}</Text>
      <Text style={styles.figure}>{quantity[1] || '–'}</Text>
    </View>
    <View style={styles.count}>
      <Text style={styles.label}>{count[0]}</Text>
      <Text style={styles.figure}>{count[1]} 匹</Text>
    </View>
  </View>
);

/**
 * Quantity and count share a row two to one: of 310 points, 10 go to the gap, 200 to the quantity
 * and 100 to the count.
 */
const styles = StyleSheet.create({
  card: { marginTop: 10, paddingHorizontal: 15, backgroundColor: Colors.snow },
  top: { flexDirection: 'row', gap: 12, paddingVertical: 12 },
  texts: { flex: 1, gap: 3 },
  text: Texts.paragraph,
  label: { ...Texts.label, lineHeight: 20 },
  figures: {
    flexDirection: 'row',
    gap: 10,
    paddingVertical: 10,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  quantity: { flex: 2 },
  count: { flex: 1 },
  figure: { ...Texts.name, lineHeight: 24 },
});

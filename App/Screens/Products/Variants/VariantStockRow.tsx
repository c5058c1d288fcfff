/*
 * Draws a variant as two columns of labelled figures beside its pictures. The caller names the
 * first line and tells which row is the last; a press opens the detail screen with nothing but the
 * variant's id.
 */
import { StyleSheet, Text, View } from 'react-native';
import { withUnits } from '@/Components/Display/withUnits';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { AreaTexts, TouchableArea } from '@/Components/Touchable';
import type { ProductVariantRowFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';
import { floatNumberToFixed } from '@/Utilities/numbers';

type Props = {
  variant: ProductVariantRowFragment;
  /** Stands over the row where its first line says the same in all rows. */
  title?: string;
  /** What tells it from the others of its list. */
  named: readonly [label: string, name: string | null | undefined];
  /**
   * Takes away the hairline below. The caller has to work it out, since a row doesn't know the
   * length of its list.
   */
  isLast: boolean;
};

/** A variant with how much of it is in stock, ordered and shipped. Opens the variant. */
export function VariantStockRow({ variant, title, named: [label, name], isLast }: Props) {
  // Each object is a column and its entries are the lines, drawn in the order written here. The
  // caller's `label` becomes a key, so it must differ from the two labels below it: an equal one
  // would be overwritten, and a line would be lost. `['货号：', 'JC01']` gives 货号：JC01 as the first
  // line, and a null or empty name shows 暂无.
  const columns = [
    {
      [label]: name || '暂无',
      '库存数量：': figure(variant, 'quantityInStock'),
      '下单数量：': figure(variant, 'quantityInOrders'),
    },
    {
      '坯布：': variant.rawCloth?.name,
      '库存匹数：': `${floatNumberToFixed(variant.countInStock)} 匹`,
      '出仓数量：': figure(variant, 'quantityInShipments'),
    },
  ];
  // `styles.last` has to follow `styles.row`, so that its border width of 0 wins. Within the
  // columns `label` means the key of the line and hides the prop of the same name.
  return (
    <TouchableArea
      onPress={() => navigate('ProductVariantDetail', { data: { productVariantId: variant.id } })}
      style={[styles.row, isLast && styles.last]}
    >
      <AreaTexts style={styles.texts}>
        {!!title && <Text style={styles.title}>{title}</Text>}
        <View style={styles.columns}>
          {columns.map((lines, index) => (
            <View key={index} style={styles.column}>
              {Object.entries(lines).map(([label, value]) => (
                <Text key={label} style={styles.line}>
                  <Text style={styles.label}>{label}</Text>
                  {withUnits(value)}
                </Text>
              ))}
            </View>
          ))}
        </View>
      </AreaTexts>
      <ImageGallery images={variant.availableImages.map(({ url }) => url)} border />
    </TouchableArea>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 12,
    backgroundColor: Colors.snow,
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.darkBorder,
  },
  last: { borderBottomWidth: 0 },
  texts: { flex: 1, gap: 6 },
  title: Texts.title,
  columns: { flexDirection: 'row', gap: 8 },
  column: { flex: 1, gap: 6 },
  line: { fontSize: 13, lineHeight: 18, color: Colors.content },
  label: { color: Colors.label },
});

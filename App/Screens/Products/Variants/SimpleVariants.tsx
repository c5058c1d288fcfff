import { StyleSheet, Text, View } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { NavBar } from '@/Components/NavBar';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { Touchable } from '@/Components/Touchable';
import { withData } from '@/Data/withData';
import { navigate } from '@/Store/navigation';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { Colors, Metrics } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { fetchAllProductVariants } from '../variantQueries';
import type { ListedVariant } from './ProductVariantCard';

/** The variants that are made from one colourway of a pattern. */
export const SimpleVariants = withData(
  [fetchAllProductVariants],
  function SimpleVariants({ productVariants, navigation }) {
    const rows = pagedRows(productVariants, 'productVariants');
    const last = (rows.data?.length ?? 0) - 1;
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar title="规格列表" leftClick={navigation.goBack} />
        <PaginatedList
          {...rows}
          itemKey="id"
          renderItem={(variant, index) => <VariantRow variant={variant} isLast={index === last} />}
        />
      </View>
    );
  },
);

function VariantRow({ variant, isLast }: { variant: ListedVariant; isLast: boolean }) {
  const unit = typeToLabel(variant.quantityUnitLabel);
  const quantity = (value: number) => `${floatNumberToFixed(value)} ${unit}`;
  const columns = [
    {
      '货号：': variant.name || '暂无',
      '库存数量：': quantity(variant.quantityInStock),
      '下单数量：': quantity(variant.quantityInOrders),
    },
    {
      '坯布：': variant.rawCloth?.name,
      '库存匹数：': `${floatNumberToFixed(variant.countInStock)} 匹`,
      '出仓数量：': quantity(variant.quantityInShipments),
    },
  ];
  return (
    <Touchable
      onPress={() => navigate('ProductVariantDetail', { data: { productVariantId: variant.id } })}
      style={[styles.row, isLast && styles.last]}
    >
      {columns.map((lines, index) => (
        <View key={index} style={styles.column}>
          {Object.entries(lines).map(([label, value]) => (
            <Text key={label} numberOfLines={1} style={styles.line}>
              <Text style={styles.label}>{label}</Text>
              {value}
            </Text>
          ))}
        </View>
      ))}
      <ImageGallery images={variant.availableImages.map(({ url }) => url)} border />
    </Touchable>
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
  column: { flex: 1, gap: 6 },
  line: { fontSize: 13, lineHeight: 18, color: Colors.content },
  label: { color: Colors.label },
});

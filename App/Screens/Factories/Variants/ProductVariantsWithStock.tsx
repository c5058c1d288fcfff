/*
 * Lists the finished goods that lie at factories, a card for each with its good and faulty totals.
 * `allRows` turns the single answer and its rows into what `PaginatedList` takes, so the list and
 * its query state travel together. Both totals come with their unit already in the text and are
 * shown as they are. Pressing a card hands the whole product to `ProductVariantInStockDetail` as
 * `data`, though its `id` alone is enough to open that screen.
 */
import { View } from 'react-native';
import { RecordCard } from '@/Components/Display/RecordCard';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import { NavBar } from '@/Components/NavBar';
import { withData } from '@/Data/withData';
import { navigate } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { fetchProductVariantsInRawClothsStock } from '../queries';

/** Which finished goods lie at factories, and how much of each in all. */
export const ProductVariantsWithStock = withData(
  [fetchProductVariantsInRawClothsStock],
  function ProductVariantsWithStock({ productVariantsInRawClothsStock: query }) {
    return (
      <View style={FormScreenStyles.container}>
        <NavBar title="库存视图" />
        <PaginatedList
          {...allRows(query, query.productVariantsInRawClothsStock)}
          renderItem={({ productVariant: variant, ...held }) => (
            <RecordCard
              record={variant}
              title={variant.name}
              rows={[
                ['颜色：', variant.variantCode],
                ['坯布：', variant.rawCloth?.name],
                ['正品总计：', held.quantityInFactoryStockWithUnit],
                ['次品总计：', held.defectiveQuantityInFactoryStockWithUnit],
              ]}
              images={variant.availableImages}
              onPress={() => navigate('ProductVariantInStockDetail', { data: variant })}
            />
          )}
        />
      </View>
    );
  },
);

/*
 * Queries variants and shows them as stock rows under a bar with a title, each row named by its
 * article number.
 */
import { View } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { NavBar } from '@/Components/NavBar';
import { withData } from '@/Data/withData';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { fetchAllProductVariants } from '../variantQueries';
import { VariantStockRow } from './VariantStockRow';

/** The variants that are made from one colourway of a pattern. */
export const SimpleVariants = withData(
  [fetchAllProductVariants],
  function SimpleVariants({ productVariants }) {
    const rows = pagedRows(productVariants, 'productVariants');
    // Is -1 while there are no rows, which no index equals. With 20 rows it is 19; when more are
    // loaded it moves on, and row 19 gets its hairline back.
    const last = (rows.data?.length ?? 0) - 1;
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar title="规格列表" />
        <PaginatedList
          {...rows}
          renderItem={(variant, index) => (
            <VariantStockRow variant={variant} named={['货号：', variant.name]} isLast={index === last} />
          )}
        />
      </View>
    );
  },
);

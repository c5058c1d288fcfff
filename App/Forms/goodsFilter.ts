/*
 * Builds the product filter of a list from a paged query whose variables may still be those of
 * another category, and labels each entry with its name, plus the code where that differs.
 */
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { fetchAllFinishedProductVariantWithoutWarehouse } from '@/Screens/Products/variantQueries';
import { getTextWithPrefix } from '@/Utilities/texts';
import { queriedFilter } from './listFilters';
import { pagedFilter } from './queryOptions';

/** The goods of one kind. Those that were offered for another kind are loaded anew. */
export const goodsFilter = (variantCategory: ProductVariantCategory) =>
  queriedFilter([fetchAllFinishedProductVariantWithoutWarehouse], ({ productVariants: list }) => {
    const isOther = list.variables.variantCategory !== variantCategory;
    // Spread after `list`, this overrides its entries; for the same kind it is `false`, which
    // spreads to nothing.
    const ofKind = isOther && {
      productVariants: undefined,
      // Loading more then asks for this category, with no name to search by, instead of continuing
      // the other kind's pages.
      loadMoreEntries: () => list.offerNow({ variantCategory, nameCont: null }),
    };
    return {
      dropDownTitle: '产品',
      inputType: 'searchViewPagination',
      filterValue: 'productVariantId',
      ...pagedFilter(
        { ...list, ...ofKind },
        'productVariants',
        ({ id, name, variantCode }) => ({
          value: id,
          label: name + (variantCode === name ? '' : getTextWithPrefix(variantCode)),
        }),
        'nameCont',
      ),
    };
  });

import type { ProductVariantCategory, RawClothsReceptionsQueryVariables } from '@/Data/generated/graphql';
import { type ListFilters, orderFilter, queriedFilter, supplierFilter, tagFilter } from '@/Forms/listFilters';
import { pagedFilter } from '@/Forms/queryOptions';
import { fetchReceptionTags } from '@/Screens/IncomingStorage/queries';
import { fetchAllFinishedProductVariantWithoutWarehouse } from '@/Screens/Products/variantQueries';
import { getTextWithPrefix } from '@/Utilities/texts';

type Filters = ListFilters<RawClothsReceptionsQueryVariables, 'supplier'>;

/** The goods of one kind. Those that were offered for another kind are loaded anew. */
const goodsFilter = (variantCategory: ProductVariantCategory) =>
  queriedFilter([fetchAllFinishedProductVariantWithoutWarehouse], ({ productVariants: list }) => {
    const isOther = list.variables.variantCategory !== variantCategory;
    const ofKind = isOther && {
      productVariants: undefined,
      loadMoreEntries: () => list.refetch({ variantCategory, nameCont: null }),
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

/** What purchases of a kind of goods can be searched by. */
export const purchaseFilters = (variantCategory: ProductVariantCategory): Filters => [
  goodsFilter(variantCategory),
  supplierFilter('supplier'),
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  {
    dropDownTitle: '采购时间',
    inputType: 'dateRange',
    filterValue: ['purchasedStartDate', 'purchasedEndDate'],
  },
  orderFilter('orderId'),
  {
    dropDownTitle: '采购单号',
    inputType: 'textInput',
    filterValue: 'numberCont',
    placeholder: '请输入采购单号',
  },
  tagFilter(fetchReceptionTags, 'tagIds'),
];

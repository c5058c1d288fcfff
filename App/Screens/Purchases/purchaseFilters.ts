/*
 * Builds the list of filters for searching purchases of one category; only the goods filter
 * depends on that category. The strings beside the titles name variables of the purchases query,
 * so they have to change together with it, and a date range fills two of them, the start first.
 */
import type { ProductVariantCategory, RawClothsReceptionsQueryVariables } from '@/Data/generated/graphql';
import { goodsFilter } from '@/Forms/goodsFilter';
import { type ListFilters, orderFilter, supplierFilter, tagFilter, textFilter } from '@/Forms/listFilters';
import { fetchReceptionTags } from '@/Screens/IncomingStorage/queries';

type Filters = ListFilters<RawClothsReceptionsQueryVariables, 'supplier'>;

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
  textFilter('采购单号', 'numberCont'),
  tagFilter(fetchReceptionTags, 'tagIds'),
];

/*
 * Defines what lists of rolls can be filtered and sorted by, and turns what was chosen into query
 * variables. `rollFilters` is built from slices of `groupFilters`, and `useRollFilters` puts the
 * filter for variants in by position, so the order of both arrays is part of the logic.
 * `typedNumbers` and `beyondStock` each give a partial set of variables, to be spread over the
 * others.
 */
import type { FilterEntry, FilterVariables } from '@/Components/Filters/filterEntries';
import { batchClothQcStatus, batchClothStockStatus } from '@/Data/enumQueries';
import type { BatchClothsQueryVariables, GroupedBatchClothsQueryVariables } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import {
  colorFilter,
  customerFilter,
  enumFilter,
  factoryFilter,
  type ListFilters,
  orderFilter,
  patternFilter,
  productFilter,
  queriedFilter,
  rawClothFilter,
  staffFilter,
  supplierFilter,
  textFilter,
  useFilters,
} from '@/Forms/listFilters';
import { pagedFilter, plainOptions } from '@/Forms/queryOptions';
import { namedOption, variantText } from '@/Forms/recordOptions';
import { fetchAllFinishedProductVariantWithoutWarehouse } from '@/Screens/Products/variantQueries';
import { defectTypes } from './listQueries';
import { fetchBatchClothLevel } from './queries';

/**
 * What the query hands to a component, without null or undefined, so that `variantFilter` can page
 * through it.
 */
type Variants = NonNullable<(typeof fetchAllFinishedProductVariantWithoutWarehouse)['gives']>;

/** The colours and patterns that products come in. */
const variantFilter = (variants: Variants): FilterEntry<'productVariantId'> => ({
  dropDownTitle: '规格',
  inputType: 'searchViewPagination',
  filterValue: 'productVariantId',
  radioItemStyle: 'image',
  ...pagedFilter(
    variants,
    'productVariants',
    (variant) => ({
      value: variant.id,
      label: `${variant.name} ${variantText(variant)}`,
      images: variant.availableImages.map(({ url }) => url),
    }),
    'variantCodeCont',
  ),
});

/**
 * The query is copied with another `start`, so the list of levels isn't fetched before it is asked
 * for here, while other users of `fetchBatchClothLevel` keep its own setting. Until there is an
 * answer, the options are undefined.
 */
export const levelFilter = queriedFilter(
  [{ ...fetchBatchClothLevel, options: { ...fetchBatchClothLevel.options, start: 'onDemand' } }],
  ({ qcLevels }): FilterEntry<'qcLevelId'> => ({
    dropDownTitle: '布匹等级',
    inputType: 'searchView',
    filterValue: 'qcLevelId',
    ...plainOptions(qcLevels, qcLevels.qcLevels?.map(namedOption)),
  }),
);

/**
 * No copy is needed as for the levels: `defectTypes` starts on demand already.
 */
const defectFilter = queriedFilter(
  [defectTypes],
  (data): FilterEntry<'defectTypeId'> => ({
    dropDownTitle: '瑕疵类型',
    inputType: 'searchView',
    filterValue: 'defectTypeId',
    ...plainOptions(data.defectTypes, data.defectTypes.defectTypes?.map(namedOption)),
  }),
);

/** What rolls can be filtered by, whether they are listed one by one or by dye vat. */
export const groupFilters: ListFilters<GroupedBatchClothsQueryVariables> = [
  productFilter.byText('productNameCont'),
  textFilter('布匹编号', 'codeCont'),
  colorFilter.byText('colorCodeCont'),
  patternFilter('factoryPatternId'),
  customerFilter('customerId'),
  staffFilter('sellerId'),
  staffFilter('employeeId', { dropDownTitle: '业绩员' }),
  factoryFilter('factoryId', { dropDownTitle: '制造工厂' }),
  enumFilter(batchClothQcStatus, 'qcStatus', '品控状态'),
  enumFilter(batchClothStockStatus, 'stockStatus', '库存状态'),
  levelFilter,
  { dropDownTitle: '到货时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
];

/**
 * The slices count on the order of `groupFilters`: 1 to 3 are code, colour and pattern, 4 to 10
 * run from the customer to the level, and 11 is the time of arrival. Entry 0, the product as text,
 * is replaced by a choice of `productId`. An entry added or moved up there shifts what lands here,
 * and the position used in `useRollFilters` has to be checked, too.
 */
export const rollFilters: ListFilters<BatchClothsQueryVariables> = [
  productFilter('productId'),
  ...groupFilters.slice(1, 4),
  textFilter('缸号', 'dyeVatValueCont'),
  orderFilter.byText('orderNumber'),
  ...groupFilters.slice(4, 11),
  supplierFilter('supplierId'),
  rawClothFilter('rawClothId'),
  defectFilter,
  textFilter('最小数量', 'labelValueStart', { keyboardType: 'numeric' }),
  textFilter('最大数量', 'labelValueEnd', { keyboardType: 'numeric' }),
  textFilter('包号', 'packageNumber', { keyboardType: 'numeric' }),
  textFilter('门幅', 'width', { keyboardType: 'numeric' }),
  textFilter('克重', 'gramWeight', { keyboardType: 'numeric' }),
  textFilter('产品规格', 'productSpecificationCont'),
  textFilter('产品别名', 'productAliasNameCont'),
  ...groupFilters.slice(11),
  { dropDownTitle: '出仓时间', inputType: 'dateRange', filterValue: ['shippedAtStart', 'shippedAtEnd'] },
];

/** The sections of "筛选". */
export const rollFilterMenu = [
  {
    dropDownTitle: '打包情况',
    filterValue: 'packed',
    optionsData: [
      { value: true, label: '已打包' },
      { value: false, label: '未打包' },
    ],
  },
];

/**
 * Without `as const` these keys are plain strings to the compiler, while those of `qualitySorts`
 * keep their exact values.
 */
export const rollSorts = [
  { key: 'CreatedAt', title: '创建时间' },
  { key: 'BalanceLengthValue', title: '长度' },
];

/** What inspection has found, and how much there is. */
export const qualitySorts = [
  { key: 'DefectsCount', title: '瑕疵' },
  { key: 'FpsPoints', title: '美标' },
  { key: 'BalanceLengthValue', title: '长度' },
  { key: 'BalanceWeightValue', title: '重量' },
] as const;

/** What was typed into the filters for numbers; a text that is none filters nothing. */
export function typedNumbers(filters: FilterVariables) {
  // A filter that isn't there stays out of the result, so spreading it changes nothing. One that
  // is there but can't be read becomes null, which replaces the typed text: "abc" gives null, and
  // so does an empty text.
  const number = (name: string, read: (text: string) => number) =>
    name in filters ? { [name]: Number.isNaN(read(filters[name])) ? null : read(filters[name]) } : {};
  // Measures keep their decimals, package numbers don't: "1.5" is 1.5 as a width but 1 as a
  // `packageNumber`. Both readers stop at the first character that doesn't fit, so "12kg" gives
  // 12.
  return {
    ...['labelValueStart', 'labelValueEnd', 'width', 'gramWeight'].reduce(
      (all, name) => ({ ...all, ...number(name, Number.parseFloat) }),
      {},
    ),
    ...number('packageNumber', (text) => Number.parseInt(text, 10)),
  };
}

/** Lists hold what is in stock, until the user asks for what has left it. */
export const beyondStock = ({ stockStatus, shippedAtStart, shippedAtEnd }: FilterVariables) =>
  stockStatus || shippedAtStart || shippedAtEnd ? { inStore: null } : {};

/** All filters of rolls. `follow` what is chosen: the colours and patterns on offer are then those of the product. */
export function useRollFilters() {
  // One query serves both functions below: its answer fills the filter, and `follow` changes its
  // variables.
  const { productVariants } = useData([fetchAllFinishedProductVariantWithoutWarehouse], {});
  return {
    filters: useFilters(rollFilters).toSpliced(4, 0, variantFilter(productVariants)),
    // A filter without `productId` counts as null, which lifts the limit to one product again.
    follow: ({ productId = null }: FilterVariables) => {
      // Both sides use null for no product, so undefined against null is no change. Choosing
      // another filter therefore doesn't ask for the same variants again.
      if (productId !== (productVariants.variables.productId ?? null)) {
        productVariants.offerNext({ productId });
      }
    },
  };
}

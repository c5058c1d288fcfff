/*
 * Describes the filters of the shipment list and the dye vat list as data, and turns the
 * parameters a list was opened with into filters of the same shape. The date ranges and the
 * category are defined once and used by both lists. openingFilters reuses the key pair of
 * shippedAt, so a range given on opening carries the same names as one chosen in the bar.
 */
import { noFilters } from '@/Components/Filters/filterEntries';
import { fetchProductVariantCategory } from '@/Data/enumQueries';
import type { ShipmentDyeVatsQueryVariables, ShipmentsQueryVariables } from '@/Data/generated/graphql';
import {
  colorFilter,
  customerFilter,
  enumFilter,
  type ListFilters,
  orderFilter,
  patternFilter,
  productFilter,
  rawClothFilter,
  textFilter,
  variantFilter,
} from '@/Forms/listFilters';
import { namedOption } from '@/Forms/recordOptions';
import type { Params } from '@/Store/navigation';
import { colorTag, yesOrNo } from '@/Utilities/optionConstants';

/**
 * The start comes first and the end second. "as const" keeps both names as literal types.
 */
const shippedAt = {
  dropDownTitle: '发货日期',
  inputType: 'dateRange',
  filterValue: ['shippedStartDate', 'shippedEndDate'],
} as const;
const createdAt = {
  dropDownTitle: '创建时间',
  inputType: 'dateRange',
  filterValue: ['startDate', 'endDate'],
} as const;
const category = enumFilter(fetchProductVariantCategory, 'variantCategory', '产品类型');

export const shipmentFilters: ListFilters<ShipmentsQueryVariables> = [
  customerFilter('customerId'),
  textFilter('出仓单号', 'numberCont'),
  shippedAt,
  orderFilter('orderId'),
  productFilter.byText('productNameCont'),
  colorFilter.byText('colorCodeCont'),
  patternFilter.byText('factoryPatternCodeCont'),
  variantFilter('productVariantId'),
  rawClothFilter.byText('rawClothNameCont'),
  textFilter('款号', 'aliasNameCont'),
  textFilter('客户别名', 'customerAliasNameCont'),
  category,
  createdAt,
];

/** The sections of "筛选". */
export const shipmentFilterMenu = (warehouses: readonly { id: string; name: string }[] = []) => [
  { dropDownTitle: '发货仓库', filterValue: 'warehouseId', optionsData: warehouses.map(namedOption) },
  { dropDownTitle: '免费', filterValue: 'free', optionsData: yesOrNo },
  { dropDownTitle: '颜色标记', filterValue: 'colorTag', optionsData: colorTag },
];

/**
 * Shares shippedAt, category and createdAt with shipmentFilters, so a change to one of those
 * reaches both lists.
 */
export const dyeVatFilters: ListFilters<ShipmentDyeVatsQueryVariables> = [
  textFilter('缸号', 'vatNum'),
  customerFilter('customerId'),
  shippedAt,
  productFilter.byText('productNameCont'),
  colorFilter.byText('colorCodeCont'),
  orderFilter('orderId'),
  category,
  createdAt,
];

/** What the list was opened for, as far as its filter bars can show and lift it. */
export function openingFilters({ defaultFilterValue, defaultFilterText: label }: Params = {}) {
  const scope: ShipmentsQueryVariables = defaultFilterValue ?? {};
  const { shippedStartDate: startDate, shippedEndDate: endDate } = scope;
  // The customer wins where both ids are given. With neither, scope[name] is undefined and no
  // first filter comes about.
  const name = scope.customerId ? 'customerId' : 'productVariantId';
  const first = label && scope[name] && { filterValue: name, value: scope[name], label };
  // A range needs both ends: a start of 2026-12-01 without an end is neither shown nor lifted.
  const second = startDate && endDate && { filterValue: shippedAt.filterValue, startDate, endDate };
  return {
    shown: { firstFilter: first || undefined, secondFilter: second || undefined },
    lifted: noFilters([first, second].filter((filter) => !!filter)),
  };
}

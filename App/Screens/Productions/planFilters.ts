/*
 * Describes how lists of plans can be filtered and sorted, as data that the screens hand to their
 * filter controls. Filters that need records name their fetchers and build their options from the
 * answers; the others are fixed objects. The longer lists spread the shorter ones, so an entry
 * added to the shortest turns up in them all, and its variable has to be known to their queries
 * too.
 */
import type { FilterMenuItem } from '@/Components/Filters/FilterMenu';
import type { AllProductionsQueryVariables, ProductionsQueryVariables } from '@/Data/generated/graphql';
import {
  colorFilter,
  customerFilter,
  type ListFilters,
  orderFilter,
  pagedFactoryFilter,
  patternFilter,
  productFilter,
  queriedFilter,
  rawClothFilter,
  staffFilter,
  textFilter,
} from '@/Forms/listFilters';
import { pagedFilter, plainOptions } from '@/Forms/queryOptions';
import { namedOption } from '@/Forms/recordOptions';
import { colorTag } from '@/Utilities/optionConstants';
import { fetchOrderTypes } from '../Orders/queries';
import { fetchProcedureKinds } from './Planning/queries';
import { fetchProductionSn } from './queries';

/**
 * The number is both value and label, so what is chosen goes into `snCont` as text and not as an
 * id.
 */
const numberFilter = queriedFilter([fetchProductionSn], ({ productionSn }) => ({
  dropDownTitle: '生产编号',
  inputType: 'searchViewPagination' as const,
  filterValue: 'snCont' as const,
  ...pagedFilter(productionSn, 'productions', ({ sn }) => ({ value: sn, label: sn }), 'snCont'),
}));

/**
 * What is chosen is sent as `procedureKindId`, while the paged options are given `pyNameCont`: two
 * different variables, where the number above uses one for both.
 */
const procedureFilter = queriedFilter([fetchProcedureKinds], ({ procedureKinds }) => ({
  dropDownTitle: '工序',
  inputType: 'searchViewPagination' as const,
  filterValue: 'procedureKindId' as const,
  ...pagedFilter(procedureKinds, 'procedureKinds', namedOption, 'pyNameCont'),
}));

/**
 * These options come without pages. If the answer holds no order types, `?.` hands on undefined
 * instead of throwing.
 */
export const orderTypeFilter = queriedFilter([fetchOrderTypes], ({ orderTypes }) => ({
  dropDownTitle: '订单类型',
  inputType: 'searchView' as const,
  filterValue: 'orderTypeId' as const,
  ...plainOptions(orderTypes, orderTypes.orderTypes?.map(namedOption)),
}));

/**
 * `as const` keeps the variables' names as literal types, so that they can be checked against a
 * query where the object joins a list. The start comes before the end.
 */
const shippedAt = {
  dropDownTitle: '出厂时间',
  inputType: 'dateRange',
  filterValue: ['shippedAtStart', 'shippedAtEnd'],
} as const;

/** What those who look for a plan among all of an order or of a variant narrow it by, one at a time. */
export const planFilters: ListFilters<AllProductionsQueryVariables> = [
  pagedFactoryFilter('factoryId'),
  numberFilter,
  procedureFilter,
  orderFilter.byText('orderNumber'),
  staffFilter('producerId', { dropDownTitle: '负责人' }),
  staffFilter('creatorId', { dropDownTitle: '创建人' }),
  customerFilter('customerId'),
];

/**
 * Needs no fetcher, since its options are constants. `planFilterMenu` sets the same `colorTag`
 * variable from the same options.
 */
export const colourTagFilter = {
  dropDownTitle: '颜色标签',
  inputType: 'searchView',
  filterValue: 'colorTag',
  optionsData: colorTag,
} as const;

/** The lists of plans can be narrowed further. */
export const planListFilters: ListFilters<ProductionsQueryVariables> = [
  ...planFilters,
  productFilter.byText('productNameCont'),
  colorFilter('colorId'),
  patternFilter('factoryPatternId'),
  textFilter('工厂花号', 'factoryPatternColorCodeCont'),
  rawClothFilter('rawClothId'),
  orderTypeFilter,
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  shippedAt,
];

/** In the newer list also by who sells the goods. */
export const newerListFilters: typeof planListFilters = [...planListFilters, staffFilter('sellerId')];

/**
 * The very object that `planListFilters` holds, so a change to it shows in both places.
 */
export const shippedAtFilter = shippedAt;

/** The sections of "筛选". */
export const planFilterMenu: readonly FilterMenuItem<keyof ProductionsQueryVariables>[] = [
  { dropDownTitle: '颜色标签', filterValue: 'colorTag', optionsData: colorTag },
];

export const planSorts = [
  { key: 'CreatedAt', title: '创建时间' },
  { key: 'DueAt', title: '交付日期' },
];

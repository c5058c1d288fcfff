import type { FilterEntry } from '@/Components/Filters/filterEntries';
import type { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import type { OrdersQueryVariables } from '@/Data/generated/graphql';
import { isDenied } from '@/Data/permits';
import type { Data } from '@/Data/withData';
import { groupedPeople, pagedFilter } from '@/Forms/queryOptions';
import { namedOption } from '@/Forms/recordOptions';
import { customersGrouped, departments, employeesGrouped } from '@/Screens/Customers/queries';
import {
  fetchAllColors,
  fetchFactoryPatternColors,
  fetchFactoryPatternsSimple,
} from '@/Screens/Products/colorQueries';
import { fetchSimpleProductsPagination } from '@/Screens/Products/queries';
import { fetchAllRawCloths } from '@/Screens/RawCloths/queries';
import { colorTag } from '@/Utilities/optionConstants';
import { getTextWithPrefix } from '@/Utilities/texts';
import { fetchOrdersIndexSimple, fetchOrderTags } from './queries';

/** What the filters of order lists offer. */
export const orderFilterQueries = [
  fetchAllColors,
  fetchFactoryPatternsSimple,
  fetchFactoryPatternColors,
  fetchSimpleProductsPagination,
  fetchOrdersIndexSimple,
  fetchOrderTags,
  fetchAllRawCloths,
  employeesGrouped,
  customersGrouped,
  departments,
] as const;

type Options = Data<typeof orderFilterQueries> & Data<[typeof fetchCurrentStaffWithRole]>;

const urls = (images: readonly { url: string }[]) => images.map(({ url }) => url);

const customerFilter = (options: Options): FilterEntry<keyof OrdersQueryVariables> => ({
  dropDownTitle: '客户',
  inputType: 'searchAlphabetView',
  filterValue: 'customerId',
  ...groupedPeople(options.customersGrouped, 'customersGrouped'),
});

export const orderFilters = (options: Options): FilterEntry<keyof OrdersQueryVariables>[] => [
  ...(isDenied(options.currentStaffWithRole.viewer, 'Customers') ? [] : [customerFilter(options)]),
  {
    dropDownTitle: '销售',
    inputType: 'searchAlphabetView',
    filterValue: 'sellerId',
    ...groupedPeople(options.employeesGrouped, 'employeesGrouped'),
  },
  {
    dropDownTitle: '订单号',
    inputType: 'searchViewPagination',
    filterValue: 'orderNumberCont',
    ...pagedFilter(
      options.ordersIndexSimple,
      'orders',
      ({ orderNumber }) => ({ value: orderNumber, label: orderNumber }),
      'orderNumberCont',
    ),
  },
  {
    dropDownTitle: '货号或品名',
    inputType: 'searchViewPagination',
    filterValue: 'productNameCont',
    ...pagedFilter(
      options.products,
      'products',
      ({ name, title }) => ({ value: name, label: name + getTextWithPrefix(title) }),
      'nameOrTitleCont',
    ),
  },
  {
    dropDownTitle: '色号',
    inputType: 'searchViewPagination',
    filterValue: 'colorCodeCont',
    radioItemStyle: 'image',
    ...pagedFilter(
      options.colors,
      'colors',
      ({ code, images }) => ({ value: code, label: code, images: urls(images) }),
      'pyCodeCont',
    ),
  },
  {
    dropDownTitle: '花色',
    inputType: 'searchViewPagination',
    filterValue: 'factoryPatternCodeCont',
    radioItemStyle: 'image',
    ...pagedFilter(
      options.factoryPatternsSimple,
      'factoryPatterns',
      ({ variantCode, images }) => ({ value: variantCode, label: variantCode, images: urls(images) }),
      'variantCode',
    ),
  },
  {
    dropDownTitle: '工厂花号',
    inputType: 'searchViewPagination',
    filterValue: 'factoryPatternColorId',
    ...pagedFilter(
      options.factoryPatternColors,
      'factoryPatternColors',
      ({ id, code }) => ({ value: id, label: code }),
      'codeCont',
    ),
  },
  {
    dropDownTitle: '工厂花号关键词',
    inputType: 'textInput',
    filterValue: 'factoryPatternColorCodeCont',
    placeholder: '请输入工厂花号',
  },
  {
    dropDownTitle: '坯布',
    inputType: 'searchViewPagination',
    filterValue: 'rawClothNameCont',
    ...pagedFilter(options.rawCloths, 'rawCloths', ({ name }) => ({ value: name, label: name }), 'nameCont'),
  },
  {
    dropDownTitle: '客户款号',
    inputType: 'textInput',
    filterValue: 'aliasNameCont',
    placeholder: '请输入客户款号',
  },
  {
    dropDownTitle: '标签',
    inputType: 'searchMultipleViewPagination',
    filterValue: 'tagIds',
    ...pagedFilter(options.orderTags, 'tags', namedOption, 'pyNameCont'),
  },
  {
    dropDownTitle: '部门',
    inputType: 'searchView',
    filterValue: 'departmentId',
    optionsData: options.departments.departments?.map(namedOption),
  },
  { dropDownTitle: '下单时间', inputType: 'dateRange', filterValue: ['orderedAtGteq', 'orderedAtLteq'] },
  { dropDownTitle: '交付日期', inputType: 'dateRange', filterValue: ['dueAtStart', 'dueAtEnd'] },
];

/** The sections of "筛选". */
export const orderFilterMenu = [
  {
    dropDownTitle: '完成情况',
    filterValue: 'completed',
    optionsData: [
      { value: false, label: '未完成' },
      { value: true, label: '已完成' },
    ],
  },
  { dropDownTitle: '颜色标记', filterValue: 'colorTag', optionsData: colorTag },
];

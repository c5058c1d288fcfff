import type { FilterMenuItem } from '@/Components/Filters/FilterMenu';
import type { OrdersQueryVariables } from '@/Data/generated/graphql';
import {
  colorFilter,
  customerFilter,
  departmentFilter,
  factoryPatternColorFilter,
  type ListFilters,
  orderFilter,
  patternFilter,
  productFilter,
  rawClothFilter,
  staffFilter,
  tagFilter,
  textFilter,
} from '@/Forms/listFilters';
import { colorTag } from '@/Utilities/optionConstants';
import { fetchOrderTags } from './queries';

/** What lists of orders can be filtered by. */
export const orderFilters: ListFilters<OrdersQueryVariables> = [
  customerFilter('customerId'),
  staffFilter('sellerId'),
  orderFilter.byText('orderNumberCont'),
  productFilter.byText('productNameCont'),
  colorFilter.byText('colorCodeCont'),
  patternFilter.byText('factoryPatternCodeCont'),
  factoryPatternColorFilter('factoryPatternColorId'),
  textFilter('工厂花号关键词', 'factoryPatternColorCodeCont', { placeholder: '请输入工厂花号' }),
  rawClothFilter.byText('rawClothNameCont'),
  textFilter('客户款号', 'aliasNameCont'),
  tagFilter(fetchOrderTags, 'tagIds'),
  departmentFilter('departmentId'),
  { dropDownTitle: '下单时间', inputType: 'dateRange', filterValue: ['orderedAtGteq', 'orderedAtLteq'] },
  { dropDownTitle: '交付日期', inputType: 'dateRange', filterValue: ['dueAtStart', 'dueAtEnd'] },
];

/** The sections of "筛选". */
export const orderFilterMenu: readonly FilterMenuItem<'completed' | 'colorTag'>[] = [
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

/*
 * Lists the filters for the preorders query, typed against its variables. Each entry fills one
 * variable, except the creation date, whose single range fills two: startDate and endDate.
 */
import type { PreordersQueryVariables } from '@/Data/generated/graphql';
import {
  colorFilter,
  customerFilter,
  type ListFilters,
  patternFilter,
  productFilter,
  staffFilter,
} from '@/Forms/listFilters';

export const preorderFilters: ListFilters<PreordersQueryVariables> = [
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  productFilter.byText('productNameCont'),
  customerFilter('customerId'),
  patternFilter.byText('patternColorCodeCont'),
  colorFilter.byText('colorCodeCont'),
  staffFilter('sellerId', { dropDownTitle: '业务员' }),
];

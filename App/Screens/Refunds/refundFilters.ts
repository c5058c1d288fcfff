import type { RefundsQueryVariables } from '@/Data/generated/graphql';
import {
  colorFilter,
  customerFilter,
  type ListFilters,
  orderFilter,
  patternFilter,
  productFilter,
  textFilter,
} from '@/Forms/listFilters';

/** What refunds can be searched by, one at a time. `sumMoney` is the way in which they are sorted by their amounts. */
export const refundFilters: ListFilters<RefundsQueryVariables, 'sumMoney'> = [
  { dropDownTitle: '退货时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  customerFilter('customerId'),
  {
    dropDownTitle: '退货金额',
    inputType: 'dropdown',
    filterValue: 'sumMoney',
    optionsData: [
      { value: 'DESC', label: '降序' },
      { value: 'ASC', label: '升序' },
    ],
  },
  textFilter('退货单号', 'numberCont'),
  orderFilter.byText('orderNumber'),
  productFilter.byText('productNameCont'),
  patternFilter.byText('patternColorCodeCont'),
  colorFilter.byText('colorCodeCont'),
];

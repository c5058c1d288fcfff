/*
 * Declares which filters the list of receivables offers and which query variable each one fills.
 * It is plain data that ReceivableList hands to DocumentList; shared builders make the common
 * entries, and the rest are written out here.
 */
import { receivableStatus } from '@/Data/enumQueries';
import type { ReceivablesQueryVariables } from '@/Data/generated/graphql';
import {
  colorFilter,
  customerFilter,
  enumFilter,
  type ListFilters,
  orderFilter,
  patternFilter,
  productFilter,
  shipmentFilter,
  staffFilter,
} from '@/Forms/listFilters';
import { amountFilter, currencyFilter, fundTypeFilter, invoiceTitleFilter } from '@/Forms/money/moneyFilters';
import { colorTag, refundFilter, taxFilter } from '@/Utilities/optionConstants';

/**
 * The type ties the entries to the variables of the receivables query. A date range fills two
 * variables, start before end, where a dropdown fills one. The colour options are copied into a
 * new array before 'none' is added, so the shared colorTag list keeps its own entries.
 */
export const receivableFilters: ListFilters<ReceivablesQueryVariables> = [
  customerFilter('customerIds', { searchAlphabetViewCheckMode: true }),
  amountFilter('amount'),
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  orderFilter('orderId'),
  shipmentFilter('shipmentId'),
  enumFilter(receivableStatus, 'statuses', '状态'),
  fundTypeFilter('fundTypeIds'),
  currencyFilter('currencyUnit'),
  staffFilter('sellerIds', { searchAlphabetViewCheckMode: true }),
  productFilter.byText('productNameCont'),
  colorFilter.byText('colorCodeCont'),
  patternFilter.byText('patternColorCodeCont'),
  invoiceTitleFilter('orderInvoiceTitleIdEq'),
  { dropDownTitle: '是否含税', inputType: 'dropdown', filterValue: 'taxInclusive', optionsData: taxFilter },
  {
    dropDownTitle: '退货记录',
    inputType: 'dropdown',
    filterValue: 'hasRefundDeduction',
    optionsData: refundFilter,
  },
  {
    dropDownTitle: '颜色标签',
    inputType: 'dropdown',
    filterValue: 'colorTag',
    optionsData: [...colorTag, { label: '无颜色', value: 'none' }],
  },
];

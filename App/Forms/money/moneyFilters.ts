/*
 * Builds the filter entries for lists of money, each under the variable name that the caller
 * passes in. Fund types and invoice titles take their options from queries, while the totals
 * filter offers two values of the caller's. The amount is entered as text, which withAmount turns
 * into a number.
 */
import type { FilterVariables } from '@/Components/Filters/filterEntries';
import { currencyUnits } from '@/Data/enumQueries';
import { fetchFundTypes, fetchInvoiceTitles } from '@/Screens/Receivables/queries';
import { enumFilter, queriedFilter, textFilter } from '../listFilters';
import { pagedFilter, plainOptions } from '../queryOptions';
import { namedOption } from '../recordOptions';

// The filters that the lists of money have, beside those of all lists.

export const currencyFilter = <Name extends string>(filterValue: Name) =>
  enumFilter(currencyUnits, filterValue, '货币');

/**
 * The numeric keyboard doesn't rule out other text, hence withAmount: "120.5" gives 120.5, "0"
 * stays a filter for 0, and "12,5" gives undefined.
 */
export const amountFilter = <Name extends string>(filterValue: Name) =>
  textFilter('金额', filterValue, { keyboardType: 'numeric' });

/** The amount as a number: a text that is none filters nothing. */
export const withAmount = ({ amount }: FilterVariables) => ({
  amount: amount && Number.isFinite(Number(amount)) ? Number(amount) : undefined,
});

export const fundTypeFilter = <Name extends string>(filterValue: Name) =>
  queriedFilter([fetchFundTypes], ({ fundTypes }) => ({
    dropDownTitle: '款项类型',
    inputType: 'searchMultipleViewPagination' as const,
    filterValue,
    ...pagedFilter(fundTypes, 'fundTypes', namedOption, 'nameCont'),
  }));

/**
 * The options are mapped here from the list at hand, and are undefined as long as it has no
 * invoiceTitles.
 */
export const invoiceTitleFilter = <Name extends string>(filterValue: Name) =>
  queriedFilter([fetchInvoiceTitles], ({ invoiceTitles: list }) => ({
    dropDownTitle: '开票抬头',
    inputType: 'searchView' as const,
    filterValue,
    ...plainOptions(
      list,
      list.invoiceTitles?.map(({ id, title }) => ({ value: id, label: title })),
    ),
  }));

/** Whether the sums are reckoned, which takes the server a while. */
export const totalFilter = <Name extends string>(
  filterValue: Name,
  shown: string | boolean,
  hidden: string | boolean,
) =>
  ({
    dropDownTitle: '总计设置',
    inputType: 'dropdown',
    filterValue,
    optionsData: [
      { label: '显示总计', value: shown },
      { label: '不显示总计', value: hidden },
    ],
  }) as const;

import type { FilterEntry } from '@/Components/Filters/filterEntries';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import type { enumeration } from '@/Data/enumQueries';
import { isDenied } from '@/Data/permits';
import type { QueryWrapper } from '@/Data/query';
import type { tagOptions } from '@/Data/tagOptions';
import { type Data, useData } from '@/Data/withData';
import { customersGrouped, departments, employeesGrouped } from '@/Screens/Customers/queries';
import { factoriesGrouped, suppliersGrouped } from '@/Screens/Factories/queries';
import { fetchOrdersIndexSimple } from '@/Screens/Orders/queries';
import {
  fetchAllColors,
  fetchFactoryPatternColors,
  fetchFactoryPatternsSimple,
} from '@/Screens/Products/colorQueries';
import { fetchAllProductCategories, fetchSimpleProductsPagination } from '@/Screens/Products/queries';
import { fetchAllRawCloths } from '@/Screens/RawCloths/queries';
import { categoryLevel, groupedPeople, pagedFilter, plainOptions } from './queryOptions';
import { enumOptions, namedOption, productOption } from './recordOptions';

// The filters that many lists have. A list names them with the variable that each fills:
//
//   const shipmentFilters: ListFilters<ShipmentsQueryVariables> = [
//     customerFilter('customerId'),
//     colorFilter('colorCodeCont'),
//     { dropDownTitle: '出仓时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
//   ];
//
// and takes them in its screen with `useFilters(shipmentFilters)`. Their options load when somebody opens them.

/** A filter that has its options from the server. */
export type QueriedFilter<Name extends string = string> = {
  queries: readonly QueryWrapper[];
  /** Nothing for those who may not filter by it. */
  entry: (data: any) => FilterEntry<Name> | undefined;
};

export type ListFilters<Variables> = readonly (
  | FilterEntry<keyof Variables & string>
  | QueriedFilter<keyof Variables & string>
)[];

export const queriedFilter = <const W extends readonly QueryWrapper[], Name extends string>(
  queries: W,
  entry: (data: Data<W>) => FilterEntry<Name> | undefined,
): QueriedFilter<Name> => ({ queries, entry });

/** The entries of a filter header. Which filters there are is read once; a screen may leave some of the entries out. */
export function useFilters<Name extends string>(
  filters: readonly (FilterEntry<Name> | QueriedFilter<Name>)[],
): FilterEntry<Name>[] {
  const queries = new Set(filters.flatMap((filter) => ('queries' in filter ? filter.queries : [])));
  const data = useData([...queries], {});
  return filters.flatMap((filter) => ('queries' in filter ? (filter.entry(data) ?? []) : filter));
}

type Changes = { dropDownTitle?: string };
type PeopleChanges = Changes & { searchAlphabetViewCheckMode?: boolean };

/** A variable named after an id is filled with the record's id, any other with its name or code. */
const takes = <T>(variable: string, id: T, text: T) => (/Ids?$/.test(variable) ? id : text);

const urls = (images: readonly { url: string }[]) => images.map(({ url }) => url);

/** Hidden from those who may not know the customers. */
export const customerFilter = <Name extends string>(filterValue: Name, changes?: PeopleChanges) =>
  queriedFilter([customersGrouped, fetchCurrentStaffWithRole], (data): FilterEntry<Name> | undefined =>
    isDenied(data.currentStaffWithRole.viewer, 'Customers')
      ? undefined
      : {
          dropDownTitle: '客户',
          inputType: 'searchAlphabetView',
          filterValue,
          ...groupedPeople(data.customersGrouped, 'customersGrouped'),
          ...changes,
        },
  );

export const staffFilter = <Name extends string>(filterValue: Name, changes?: PeopleChanges) =>
  queriedFilter(
    [employeesGrouped],
    (data): FilterEntry<Name> => ({
      dropDownTitle: '销售',
      inputType: 'searchAlphabetView',
      filterValue,
      ...groupedPeople(data.employeesGrouped, 'employeesGrouped'),
      ...changes,
    }),
  );

export const factoryFilter = <Name extends string>(filterValue: Name, changes?: PeopleChanges) =>
  queriedFilter(
    [factoriesGrouped],
    (data): FilterEntry<Name> => ({
      dropDownTitle: '工厂',
      inputType: 'searchAlphabetView',
      filterValue,
      ...groupedPeople(data.factoriesGrouped, 'factoriesGrouped'),
      ...changes,
    }),
  );

export const supplierFilter = <Name extends string>(filterValue: Name, changes?: PeopleChanges) =>
  queriedFilter(
    [suppliersGrouped],
    (data): FilterEntry<Name> => ({
      dropDownTitle: '供应商',
      inputType: 'searchAlphabetView',
      filterValue,
      ...groupedPeople(data.suppliersGrouped, 'suppliersGrouped'),
      ...changes,
    }),
  );

/** Options that other screens need at once wait here until somebody opens them. */
const whenOpened = <W extends QueryWrapper>(wrapper: W): W => ({
  ...wrapper,
  options: { ...wrapper.options, start: 'onDemand' },
});

export const departmentFilter = <Name extends string>(filterValue: Name, changes?: Changes) =>
  queriedFilter(
    [whenOpened(departments)],
    (data): FilterEntry<Name> => ({
      dropDownTitle: '部门',
      inputType: 'searchView',
      filterValue,
      ...plainOptions(data.departments, data.departments.departments?.map(namedOption)),
      ...changes,
    }),
  );

/** The values of an enumeration: `enumFilter(batchClothQcStatus, 'qcStatus', '品控状态')`. */
export const enumFilter = <Name extends string>(
  values: ReturnType<typeof enumeration>,
  filterValue: Name,
  dropDownTitle: string,
) =>
  queriedFilter([whenOpened(values)], (data): FilterEntry<Name> => {
    const list = data[values.property]!;
    return {
      dropDownTitle,
      inputType: 'searchView',
      filterValue,
      ...plainOptions(list, enumOptions(list)),
    };
  });

export const productFilter = <Name extends string>(filterValue: Name, changes?: Changes) =>
  queriedFilter(
    [fetchSimpleProductsPagination],
    ({ products }): FilterEntry<Name> => ({
      dropDownTitle: '货号或品名',
      inputType: 'searchViewPagination',
      filterValue,
      ...pagedFilter(
        products,
        'products',
        (product) => ({ ...productOption(product), value: takes(filterValue, product.id, product.name) }),
        'nameOrTitleCont',
      ),
      ...changes,
    }),
  );

/** In a `FilterHeader` the colours are those of the product that the other bar filters by. */
export const colorFilter = <Name extends string>(filterValue: Name, changes?: Changes) =>
  queriedFilter(
    [fetchAllColors],
    ({ colors }): FilterEntry<Name> => ({
      dropDownTitle: '色号',
      inputType: 'searchViewPagination',
      filterValue,
      radioItemStyle: 'image',
      ...pagedFilter(
        colors,
        'colors',
        ({ id, code, images }) => ({
          value: takes(filterValue, id, code),
          label: code,
          images: urls(images),
        }),
        'pyCodeCont',
      ),
      ...changes,
    }),
  );

/** As the colours, those of the product in the other bar. */
export const patternFilter = <Name extends string>(filterValue: Name, changes?: Changes) =>
  queriedFilter(
    [fetchFactoryPatternsSimple],
    ({ factoryPatternsSimple }): FilterEntry<Name> => ({
      dropDownTitle: '花色',
      inputType: 'searchViewPagination',
      filterValue,
      radioItemStyle: 'image',
      ...pagedFilter(
        factoryPatternsSimple,
        'factoryPatterns',
        ({ id, variantCode, images }) => ({
          value: takes(filterValue, id, variantCode),
          label: variantCode,
          images: urls(images),
        }),
        'variantCode',
      ),
      ...changes,
    }),
  );

export const factoryPatternColorFilter = <Name extends string>(filterValue: Name, changes?: Changes) =>
  queriedFilter(
    [fetchFactoryPatternColors],
    ({ factoryPatternColors }): FilterEntry<Name> => ({
      dropDownTitle: '工厂花号',
      inputType: 'searchViewPagination',
      filterValue,
      ...pagedFilter(
        factoryPatternColors,
        'factoryPatternColors',
        ({ id, code }) => ({ value: takes(filterValue, id, code), label: code }),
        'codeCont',
      ),
      ...changes,
    }),
  );

export const rawClothFilter = <Name extends string>(filterValue: Name, changes?: Changes) =>
  queriedFilter(
    [fetchAllRawCloths],
    ({ rawCloths }): FilterEntry<Name> => ({
      dropDownTitle: '坯布',
      inputType: 'searchViewPagination',
      filterValue,
      ...pagedFilter(
        rawCloths,
        'rawCloths',
        ({ id, name }) => ({ value: takes(filterValue, id, name), label: name }),
        'nameCont',
      ),
      ...changes,
    }),
  );

export const orderFilter = <Name extends string>(filterValue: Name, changes?: Changes) =>
  queriedFilter(
    [fetchOrdersIndexSimple],
    ({ ordersIndexSimple }): FilterEntry<Name> => ({
      dropDownTitle: '订单号',
      inputType: 'searchViewPagination',
      filterValue,
      ...pagedFilter(
        ordersIndexSimple,
        'orders',
        ({ id, orderNumber }) => ({ value: takes(filterValue, id, orderNumber), label: orderNumber }),
        'orderNumberCont',
      ),
      ...changes,
    }),
  );

export const categoryFilter = <Name extends string>(filterValue: Name, changes?: Changes) =>
  queriedFilter(
    [fetchAllProductCategories],
    ({ productCategories }): FilterEntry<Name> => ({
      dropDownTitle: '品类',
      inputType: 'productCategorySearchView',
      filterValue,
      ...categoryLevel(productCategories),
      ...changes,
    }),
  );

/** Several tags of one kind: `tagFilter(fetchOrderTags, 'tagIds')`. */
export const tagFilter = <Name extends string>(
  tags: ReturnType<typeof tagOptions>,
  filterValue: Name,
  changes?: Changes,
) =>
  queriedFilter(
    [tags],
    (data): FilterEntry<Name> => ({
      dropDownTitle: '标签',
      inputType: 'searchMultipleViewPagination',
      filterValue,
      ...pagedFilter(data[tags.property]!, 'tags', namedOption, 'pyNameCont'),
      ...changes,
    }),
  );

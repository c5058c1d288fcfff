import type { KeyboardTypeOptions } from 'react-native';
import type { FilterEntry } from '@/Components/Filters/filterEntries';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import type { enumeration } from '@/Data/enumQueries';
import { isDenied } from '@/Data/permits';
import type { QueryWrapper } from '@/Data/query';
import type { tagOptions } from '@/Data/tagOptions';
import { type Data, useData } from '@/Data/withData';
import { customersGrouped, fetchRelevance } from '@/Screens/Customers/queries';
import { factoriesGrouped, fetchAllFactory } from '@/Screens/Factories/queries';
import { fetchReceptionIndex } from '@/Screens/IncomingStorage/queries';
import { fetchOrdersIndexSimple } from '@/Screens/Orders/queries';
import {
  fetchAllColors,
  fetchFactoryPatternColors,
  fetchFactoryPatternsSimple,
} from '@/Screens/Products/colorQueries';
import { fetchAllProductCategories, fetchSimpleProductsPagination } from '@/Screens/Products/queries';
import { fetchAllFinishedProductVariant } from '@/Screens/Products/variantQueries';
import { fetchAllRawCloths } from '@/Screens/RawCloths/queries';
import { fetchStrikeOffsIndex } from '@/Screens/Samples/madeSampleQueries';
import { fetchAllLogisticsCompanies, fetchShipmentsIndex } from '@/Screens/Shipments/queries';
import { departments, employeesGrouped } from '@/Screens/Staff/queries';
import { fetchAllSupplier, suppliersGrouped } from '@/Screens/Suppliers/queries';
import { fetchStockPositions, fetchWarehouses } from '@/Screens/Warehouse/queries';
import { categoryLevel, groupedPeople, pagedFilter, plainOptions, whenOpened } from './queryOptions';
import { enumOptions, namedOption, productOption, variantText } from './recordOptions';

// The filters that many lists have. A list names them with the variable that each fills:
//
//   const shipmentFilters: ListFilters<ShipmentsQueryVariables> = [
//     customerFilter('customerId'),
//     colorFilter.byText('colorCodeCont'),
//     { dropDownTitle: '出仓时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
//   ];
//
// and takes them in its screen with `useFilters(shipmentFilters)`. Their options load when somebody opens them.

/** A filter that has its options from the server. */
type QueriedFilter<Name extends string = string> = {
  queries: readonly QueryWrapper[];
  /** Nothing for those who may not filter by it. */
  entry: (data: any) => FilterEntry<Name> | undefined;
};

type Names<Variables, Own extends string> = (keyof Variables & string) | NoInfer<Own>;

/**
 * The names of a list's own are no variables of its query: the list itself says in `variablesOf` what they mean. All
 * others have to be variables of the very list that takes the filters, or they would do nothing.
 */
export type ListFilters<Variables, Own extends string = never> = readonly (
  | FilterEntry<Names<Variables, Own>>
  | QueriedFilter<Names<Variables, Own>>
)[] & { readonly own?: Own };

export const queriedFilter = <const W extends readonly QueryWrapper[], Name extends string>(
  queries: W,
  entry: (data: Data<W>) => FilterEntry<Name> | undefined,
): QueriedFilter<Name> => ({ queries, entry });

/**
 * The entries of a filter header. Which filters there are is read once; a screen may leave some of the entries out. Queries
 * of options read what the list is narrowed to from `host`.
 */
export function useFilters<Name extends string>(
  filters: readonly (FilterEntry<Name> | QueriedFilter<Name>)[],
  host: object = {},
): FilterEntry<Name>[] {
  const queries = filters.flatMap((filter) => ('queries' in filter ? filter.queries : []));
  // Two warehouses to filter by come from one query.
  const isFirst = ({ property, options }: QueryWrapper, index: number) =>
    index ===
    queries.findIndex((other) => other.property === property && other.options.document === options.document);
  const data = useData(queries.filter(isFirst), host);
  return filters.flatMap((filter) => ('queries' in filter ? (filter.entry(data) ?? []) : filter));
}

type Typing = { placeholder?: string; keyboardType?: KeyboardTypeOptions };

/** What the user types: `textFilter('门幅', 'productWidth', { keyboardType: 'numeric' })`. */
export const textFilter = <const Name extends string>(
  dropDownTitle: string,
  filterValue: Name,
  typing?: Typing,
) => ({ dropDownTitle, inputType: 'textInput', filterValue, ...typing }) as const;

type Changes = { dropDownTitle?: string };
type PeopleChanges = Changes & { searchAlphabetViewCheckMode?: boolean };

/** People and companies by their initials. Their queries are named after the field that they answer. */
const byInitial =
  (wrapper: QueryWrapper, dropDownTitle: string) =>
  <Name extends string>(filterValue: Name, changes?: PeopleChanges) =>
    queriedFilter(
      [wrapper],
      (data): FilterEntry<Name> => ({
        dropDownTitle,
        inputType: 'searchAlphabetView',
        filterValue,
        ...groupedPeople<string>(data[wrapper.property], wrapper.property),
        ...changes,
      }),
    );

export const staffFilter = byInitial(employeesGrouped, '销售');
export const factoryFilter = byInitial(factoriesGrouped, '工厂');
export const supplierFilter = byInitial(suppliersGrouped, '供应商');

const anyCustomerFilter = byInitial(customersGrouped, '客户');

/** Hidden from those who may not know the customers. */
export const customerFilter = <Name extends string>(filterValue: Name, changes?: PeopleChanges) => {
  const { queries, entry } = anyCustomerFilter(filterValue, changes);
  return queriedFilter([...queries, fetchCurrentStaffWithRole], (data) =>
    isDenied(data.currentStaffWithRole.viewer, 'Customers') ? undefined : entry(data),
  );
};

type RowIn<Answer, Field extends keyof Answer> =
  NonNullable<Answer[Field]> extends { nodes: readonly (infer Row)[] } ? Row : never;

const withPictures = { radioItemStyle: 'image' } as const;

/** How a record is offered: by its name or code, in more words, with its pictures. */
type Offer = { text: string; label?: string; images?: readonly { url: string }[] };

/** A variable that takes ids. */
type IdName = `${string}Id` | `${string}Ids`;

/**
 * Records that the server searches and pages. Their ids fill the variable: `orderFilter('orderId')`; `byText` gives it their
 * names or codes: `orderFilter.byText('orderNumberCont')`.
 */
function byPage<Answer, Field extends keyof Answer & string>(
  wrapper: QueryWrapper<string, Answer>,
  field: Field,
  search: string,
  dropDownTitle: string,
  offer: (row: RowIn<Answer, Field>) => Offer,
  look?: typeof withPictures,
) {
  type Row = RowIn<Answer, Field> & { id: string };
  const filledWith =
    (valueOf: (row: Row) => string) =>
    <Name extends string>(filterValue: Name, changes?: Changes) =>
      queriedFilter([wrapper as QueryWrapper], (data): FilterEntry<Name> => {
        const option = (row: Row) => {
          const { text, label = text, images } = offer(row);
          return { value: valueOf(row), label, images: images?.map(({ url }) => url) };
        };
        return {
          dropDownTitle,
          inputType: 'searchViewPagination',
          filterValue,
          ...pagedFilter(data[wrapper.property], field as string, option, search),
          ...look,
          ...changes,
        };
      });
  const byId = filledWith(({ id }) => id);
  return Object.assign(<Name extends IdName>(name: Name, changes?: Changes) => byId(name, changes), {
    byText: filledWith((row) => offer(row).text),
  });
}

const named = ({ name }: { name: string }) => ({ text: name });

export const productFilter = byPage(
  fetchSimpleProductsPagination,
  'products',
  'nameOrTitleCont',
  '货号或品名',
  (product) => ({ text: product.name, label: productOption(product).label }),
);

/** The colours and patterns that products come in. */
export const variantFilter = byPage(
  fetchAllFinishedProductVariant,
  'productVariants',
  'nameCont',
  '规格',
  (variant) => ({ text: variant.name, label: `${variant.name} ${variantText(variant)}` }),
);

/** In a `FilterHeader` colours and patterns are those of the product that the other bar filters by. */
export const colorFilter = byPage(
  fetchAllColors,
  'colors',
  'pyCodeCont',
  '色号',
  ({ code, images }) => ({ text: code, images }),
  withPictures,
);
export const patternFilter = byPage(
  fetchFactoryPatternsSimple,
  'factoryPatterns',
  'variantCode',
  '花色',
  ({ variantCode, images }) => ({ text: variantCode, images }),
  withPictures,
);
export const factoryPatternColorFilter = byPage(
  fetchFactoryPatternColors,
  'factoryPatternColors',
  'codeCont',
  '工厂花号',
  ({ code }) => ({ text: code }),
);

export const orderFilter = byPage(
  fetchOrdersIndexSimple,
  'orders',
  'orderNumberCont',
  '订单号',
  ({ orderNumber }) => ({ text: orderNumber }),
);
export const shipmentFilter = byPage(
  fetchShipmentsIndex,
  'shipments',
  'numberCont',
  '出仓单号',
  ({ number }) => ({
    text: number,
  }),
);
export const receptionFilter = byPage(
  fetchReceptionIndex,
  'receptions',
  'numberCont',
  '入仓单号',
  ({ number }) => ({ text: number }),
);
export const strikeOffFilter = byPage(
  fetchStrikeOffsIndex,
  'strikeOffs',
  'numberCont',
  '打样任务',
  ({ number }) => ({ text: number }),
);
export const rawClothFilter = byPage(fetchAllRawCloths, 'rawCloths', 'nameCont', '坯布', named);
export const stockPositionFilter = byPage(fetchStockPositions, 'stockPositions', 'nameCont', '仓位', named);

// Factories in pages, where a list doesn't offer them by their initials.
export const pagedFactoryFilter = byPage(fetchAllFactory, 'factories', 'nameCont', '工厂', named);
export const pagedSupplierFilter = byPage(fetchAllSupplier, 'suppliers', 'nameCont', '供应商', named);

export const relevanceFilter = byPage(fetchRelevance, 'relevances', 'pyNameCont', '来往公司', named);
export const logisticsCompanyFilter = byPage(
  fetchAllLogisticsCompanies,
  'logisticsCompanies',
  'pyNameCont',
  '物流公司',
  named,
);

export const departmentFilter = <Name extends string>(
  filterValue: Name,
  inputType: 'searchView' | 'searchMultipleView' = 'searchView',
) =>
  queriedFilter(
    [whenOpened(departments)],
    (data): FilterEntry<Name> => ({
      dropDownTitle: '部门',
      inputType,
      filterValue,
      ...plainOptions(data.departments, data.departments.departments?.map(namedOption)),
    }),
  );

export const warehouseFilter = <Name extends string>(filterValue: Name) =>
  queriedFilter(
    [whenOpened(fetchWarehouses)],
    ({ warehouses }): FilterEntry<Name> => ({
      dropDownTitle: '仓库',
      inputType: 'searchView',
      filterValue,
      ...plainOptions(warehouses, warehouses.warehouses?.map(namedOption)),
    }),
  );

/** The values of an enumeration, or some: `enumFilter(batchClothQcStatus, 'qcStatus', '品控状态')`. */
export const enumFilter = <Name extends string>(
  values: ReturnType<typeof enumeration>,
  filterValue: Name,
  dropDownTitle: string,
  isOffered: (value: string) => boolean = () => true,
) =>
  queriedFilter([whenOpened(values)], (data): FilterEntry<Name> => {
    const list = data[values.property]!;
    const offered = enumOptions(list)?.filter(({ value }) => isOffered(value));
    return { dropDownTitle, inputType: 'searchView', filterValue, ...plainOptions(list, offered) };
  });

export const categoryFilter = <Name extends string>(filterValue: Name) =>
  queriedFilter(
    [fetchAllProductCategories],
    ({ productCategories }): FilterEntry<Name> => ({
      dropDownTitle: '品类',
      inputType: 'productCategorySearchView',
      filterValue,
      ...categoryLevel(productCategories),
    }),
  );

/** Several tags of one kind: `tagFilter(fetchOrderTags, 'tagIds')`. */
export const tagFilter = <Name extends string>(tags: ReturnType<typeof tagOptions>, filterValue: Name) =>
  queriedFilter(
    [tags],
    (data): FilterEntry<Name> => ({
      dropDownTitle: '标签',
      inputType: 'searchMultipleViewPagination',
      filterValue,
      ...pagedFilter(data[tags.property]!, 'tags', namedOption, 'pyNameCont'),
    }),
  );

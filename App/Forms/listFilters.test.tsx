/*
 * Checks that the list filters offer what the company has. It creates records, turns the exported
 * filters into entries inside a bare screen, makes each entry load its options, and then searches
 * the joined options for the ids and texts of those records. Loading must come before the search,
 * because options may be absent until an entry is opened.
 */
import { act, waitFor } from '@testing-library/react-native';
import type { FilterEntry } from '@/Components/Filters/filterEntries';
import { batchClothQcStatus } from '@/Data/enumQueries';
import { fetchOrderTags } from '@/Screens/Orders/queries';
import { company, openScreen } from '@/Shell/testing';
import * as kinds from './listFilters';

/**
 * Filters that take more than a name, or need a variable of their own, are taken out by hand.
 * Whatever else the module exports lands in `others` and is called with one name, so a new export
 * of another kind has to be named here too.
 */
const {
  useFilters,
  queriedFilter: _,
  textFilter: __,
  enumFilter,
  tagFilter,
  customerFilter,
  ...others
} = kinds;

test('every filter offers the records of the company, by id or by name', async () => {
  // Made first because the pattern colour refers to it. It stays out of `made`, so it is looked
  // for by its text, not its id.
  const { id: factoryPatternId } = company.create('FactoryPattern', { variantCode: '花色一' });
  const made = {
    customer: company.create('Customer', { name: '白云服饰' }),
    order: company.create('Order', { orderNumber: 'XS-1' }),
    product: company.create('Product', { name: 'JC01', title: '汗布', variantCategory: 'finished' }),
    color: company.create('Color', { code: 'A-101' }),
    factoryPatternColor: company.create('FactoryPatternColor', { code: '厂花一', factoryPatternId }),
    rawCloth: company.create('RawCloth', { name: '坯布一' }),
    department: company.create('Department', { name: '外贸部' }),
    warehouse: company.create('Warehouse', { name: '一号仓' }),
    stockPosition: company.create('StockPosition', { name: 'A-1-1' }),
    factory: company.create('Factory', { name: '宏达印染' }),
    supplier: company.create('Supplier', { name: '华纺' }),
    category: company.create('ProductCategory', { name: '针织' }),
    tag: company.create('Tag', { name: '加急', tagType: 'order' }),
  };
  // A filter with `byText` is declared twice, as its values are ids in one form and texts in the
  // other.
  const declared = [
    ...Object.values(others).flatMap((filter) =>
      'byText' in filter ? [filter('recordId'), filter.byText('nameCont')] : filter('recordId'),
    ),
    customerFilter('customerId'),
    enumFilter(batchClothQcStatus, 'qcStatus', '品控状态'),
    tagFilter(fetchOrderTags, 'tagIds'),
  ];
  let entries: FilterEntry[] = [];
  const Screen = () => {
    entries = useFilters<string>(declared);
    return null;
  };
  await openScreen('Orders', undefined, { Orders: { getComponent: () => Screen } });
  await waitFor(() => expect(entries).toHaveLength(declared.length));

  // Undefined means that nothing has loaded yet, which the wait below relies on.
  const offered = (entry: any) =>
    entry.optionsData?.map(({ value, label }: any) => `${label} = ${value}`) ?? entry.members;
  // Entries load in different ways, so the first that fits is used; paging is asked only where no
  // options are there yet.
  await act(async () => {
    for (const entry of entries as any[]) {
      if (entry.onOpen) entry.onOpen();
      else if (entry.dataRefetch) entry.dataRefetch(null);
      else if (!entry.optionsData) entry.pagination.refetch();
    }
  });
  await waitFor(() => expect(entries.filter((entry) => offered(entry) === undefined)).toEqual([]));
  const all = entries.flatMap(offered).join('\n');
  for (const { id } of Object.values(made)) expect(all).toContain(id);
  for (const text of [
    'JC01 - 汗布 = JC01',
    'A-101 = A-101',
    '花色一 = 花色一',
    'XS-1 = XS-1',
    '坯布一 = 坯布一',
  ]) {
    expect(all).toContain(text);
  }
});

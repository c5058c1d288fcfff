import type { FilterEntry, FilterVariables } from '@/Components/Filters/filterEntries';
import type { BatchClothsQueryVariables } from '@/Data/generated/graphql';
import {
  colorFilter,
  customerFilter,
  type ListFilters,
  orderFilter,
  patternFilter,
  productFilter,
  receptionFilter,
  stockPositionFilter,
  textFilter,
  warehouseFilter,
} from '@/Forms/listFilters';
import { levelFilter } from '../../BatchCloths/rollFilters';

type RollFilters = ListFilters<BatchClothsQueryVariables>;

/** What the rolls of one warehouse can be narrowed by. */
export const stockFilters: RollFilters = [
  textFilter('缸号', 'dyeVatValueCont'),
  textFilter('数量', 'labelValueCont', { keyboardType: 'numeric' }),
  orderFilter('orderId'),
  receptionFilter('receptionId'),
  stockPositionFilter('stockPositionId'),
  productFilter.byText('productName'),
  patternFilter('factoryPatternId'),
  colorFilter.byText('colorCode'),
  customerFilter('customerId'),
  {
    dropDownTitle: '次品布匹',
    inputType: 'searchView',
    filterValue: 'qcStatus',
    optionsData: [
      { value: null, label: '显示' },
      { value: 'normal', label: '不显示' },
    ],
  },
  levelFilter,
];

export const warehouseStockFilters: RollFilters = [...stockFilters, warehouseFilter('warehouseId')];

/** With the id of a product, the header offers only the colours and patterns that it comes in. */
export const lineStockFilters = warehouseStockFilters.with(5, productFilter('productId'));

export const packageFilters = [
  textFilter('包号', 'number', { keyboardType: 'numeric' }),
  productFilter.byText('productTitleOrName'),
  colorFilter.byText('colorCode'),
  patternFilter.byText('patternColorCode'),
  {
    dropDownTitle: '打包时间',
    inputType: 'dateRange',
    filterValue: ['packedAtStart', 'packedAtEnd'],
  } satisfies FilterEntry,
  warehouseFilter('warehouseId'),
];

const textsOfPacked = ['productTitleOrName', 'colorCode', 'patternColorCode'];

/** What these filters mean to the server: what is in a package goes into one variable. */
export function packageVariables(filters: FilterVariables = {}) {
  const number = Number.parseInt(filters.number, 10);
  const skuParams = Object.fromEntries(
    textsOfPacked.flatMap((name) => (filters[name] ? [[name, filters[name] as string]] : [])),
  );
  return {
    number: Number.isNaN(number) ? null : number,
    skuParams: Object.keys(skuParams).length ? skuParams : null,
  };
}

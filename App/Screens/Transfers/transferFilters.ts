import type { TransferShipmentsQueryVariables } from '@/Data/generated/graphql';
import {
  colorFilter,
  factoryPatternColorFilter,
  type ListFilters,
  productFilter,
  staffFilter,
  textFilter,
} from '@/Forms/listFilters';

/** What transfers can be searched by. */
export const transferFilters: ListFilters<TransferShipmentsQueryVariables> = [
  textFilter('调仓单号', 'numberCont'),
  staffFilter('creatorId', { dropDownTitle: '申请人' }),
  productFilter.byText('productNameCont'),
  colorFilter.byText('colorCodeCont'),
  factoryPatternColorFilter.byText('patternColorCodeCont'),
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['createdAtGt', 'createdAtLt'] },
];

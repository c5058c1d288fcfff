import type { TransferShipmentsQueryVariables } from '@/Data/generated/graphql';
import {
  colorFilter,
  factoryPatternColorFilter,
  type ListFilters,
  productFilter,
  staffFilter,
} from '@/Forms/listFilters';

/** What transfers can be searched by. */
export const transferFilters: ListFilters<TransferShipmentsQueryVariables> = [
  { dropDownTitle: '调仓单号', inputType: 'textInput', filterValue: 'numberCont' },
  staffFilter('creatorId', { dropDownTitle: '申请人' }),
  productFilter.byText('productNameCont'),
  colorFilter.byText('colorCodeCont'),
  factoryPatternColorFilter.byText('patternColorCodeCont'),
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['createdAtGt', 'createdAtLt'] },
];

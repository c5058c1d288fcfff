import type { ProductVariantCategory, RawClothsShipmentsQueryVariables } from '@/Data/generated/graphql';
import { goodsFilter } from '@/Forms/goodsFilter';
import {
  type ListFilters,
  orderFilter,
  pagedFactoryFilter,
  staffFilter,
  tagFilter,
  textFilter,
} from '@/Forms/listFilters';
import { fetchAllRawClothsShipmentTags } from '@/Screens/Products/queries';

/** What shipments of a kind of goods to factories can be searched by. */
export const factoryShipmentFilters = (
  variantCategory: ProductVariantCategory,
): ListFilters<RawClothsShipmentsQueryVariables> => [
  pagedFactoryFilter('factoryId'),
  textFilter('纺织厂编号', 'factoryNumberCont'),
  orderFilter.byText('orderNumberCont'),
  goodsFilter(variantCategory),
  staffFilter('creatorId', { dropDownTitle: '申请人' }),
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  tagFilter(fetchAllRawClothsShipmentTags, 'tagIds'),
];

/*
 * Declares which filters the two lists of incoming goods offer and which query variable each one
 * fills. The screens pass the arrays through useFilters to their filter header; the menu's
 * sections go to the header directly. Each array is typed by the variables of its own query, so an
 * entry can't simply be moved from one to the other.
 */
import { fetchProductVariantCategory } from '@/Data/enumQueries';
import type { ReceptionDyeVatsQueryVariables, ReceptionsQueryVariables } from '@/Data/generated/graphql';
import {
  colorFilter,
  enumFilter,
  factoryFilter,
  type ListFilters,
  orderFilter,
  pagedFactoryFilter,
  patternFilter,
  productFilter,
  rawClothFilter,
  staffFilter,
  supplierFilter,
  textFilter,
  warehouseFilter,
} from '@/Forms/listFilters';
import { colorTag } from '@/Utilities/optionConstants';
import { receptionType } from '../queries';

/**
 * The pattern's code and the code a factory gives it are separate variables, hence two entries. A
 * date range fills two variables from one input, start first.
 */
export const receptionFilters: ListFilters<ReceptionsQueryVariables> = [
  factoryFilter('factoryId'),
  supplierFilter('supplierId'),
  orderFilter('orderId'),
  productFilter.byText('productNameCont'),
  colorFilter.byText('colorCodeCont'),
  patternFilter.byText('factoryPatternCodeCont'),
  textFilter('工厂花号', 'factoryPatternColorCodeCont'),
  rawClothFilter.byText('rawClothNameCont'),
  textFilter('款号', 'aliasNameCont'),
  warehouseFilter('warehouseId'),
  staffFilter('trackerId', { dropDownTitle: '跟单员' }),
  staffFilter('sellerId'),
  enumFilter(receptionType, 'receptionType', '入仓类型'),
  enumFilter(fetchProductVariantCategory, 'variantCategory', '产品类型'),
  { dropDownTitle: '时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
];

/** The sections of "筛选". */
export const receptionFilterMenu = [
  { dropDownTitle: '颜色标记', filterValue: 'colorTag', optionsData: colorTag },
];

/**
 * Similar filters fill other variables here: colorCode in place of colorCodeCont, and
 * arrivedAtStart in place of startDate.
 */
export const dyeVatFilters: ListFilters<ReceptionDyeVatsQueryVariables> = [
  textFilter('缸号', 'vatNum'),
  colorFilter.byText('colorCode'),
  productFilter.byText('productName'),
  pagedFactoryFilter('factoryId'),
  enumFilter(
    fetchProductVariantCategory,
    'variantCategory',
    '产品类型',
    // Neither raw cloth nor materials are dyed.
    (category) => category !== 'raw' && category !== 'material',
  ),
  enumFilter(receptionType, 'receptionType', '入仓类型'),
  { dropDownTitle: '入仓时间', inputType: 'dateRange', filterValue: ['arrivedAtStart', 'arrivedAtEnd'] },
  orderFilter('orderId', { dropDownTitle: '关联订单' }),
];

/*
 * Lists purchases with what is payable for them, under one tab per kind of goods and with a bar of
 * filters. The chosen filters and the tab go through the callback given to `useMoneyTabs`, which
 * turns them into query variables; `DocumentList` then draws each purchase as a
 * `PurchasePayableCard`. The route parameters supply the opening dates and active index of the
 * bar.
 */
import { useCallback } from 'react';
import type { RawClothsReceptionsWithPayableQueryVariables } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import {
  colorFilter,
  customerFilter,
  type ListFilters,
  orderFilter,
  pagedFactoryFilter,
  pagedSupplierFilter,
  patternFilter,
  productFilter,
  textFilter,
} from '@/Forms/listFilters';
import { useMoneyTabs } from '@/Forms/money/useCategories';
import { DocumentList } from '@/Forms/records/DocumentList';
import { fetchRawClothsReceptionsPurchaseWithPayable, payableKinds } from '@/Screens/Purchases/queries';
import { paramsOf } from '@/Store/navigation';
import { byReceiver } from '../receivers';
import { type PayablePurchase, PurchasePayableCard } from './PurchasePayableCard';

/**
 * The second type argument names filter values that are not sent under their own names. The list
 * callback below turns supplier and factory into a shipper, and the two quantity texts into
 * numbers.
 */
const filters: ListFilters<
  RawClothsReceptionsWithPayableQueryVariables,
  'supplierId' | 'factoryId' | 'purchasedQuantityString' | 'receivedQuantityString'
> = [
  { dropDownTitle: '时间范围', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  pagedSupplierFilter('supplierId'),
  pagedFactoryFilter('factoryId', { dropDownTitle: '制造工厂' }),
  orderFilter('orderId', { dropDownTitle: '关联订单' }),
  productFilter.byText('productNameCont'),
  patternFilter.byText('patternColorCodeCont', { dropDownTitle: '花号' }),
  colorFilter.byText('colorCodeCont'),
  customerFilter('customerId'),
  textFilter('采购数量', 'purchasedQuantityString'),
  textFilter('签收数量', 'receivedQuantityString'),
  textFilter('采购单号', 'numberCont'),
];

/** What the text begins with, if that is a number. */
const leadingNumber = (text: string | undefined) => {
  // `parseFloat` ignores what follows the number, so "12.5 m" gives 12.5, while "abc", empty or
  // missing text gives NaN and so undefined. Testing for NaN and not for falsiness keeps a 0 that
  // was typed.
  const value = Number.parseFloat(text ?? '');
  return Number.isNaN(value) ? undefined : value;
};

/** What is owed for the purchases of one kind of goods, and for each of their lines. */
export const PurchasePayables = withData(
  [fetchRawClothsReceptionsPurchaseWithPayable],
  function PurchasePayables({ rawClothsReceptions: query, route }) {
    const opened = paramsOf<'RawClothReceptionPurchasePayables'>(route);
    const list = useMoneyTabs(
      query,
      'rawClothsReceptions',
      payableKinds,
      (chosen, variantCategory) => {
        // A supplier and a factory are two filters but one pair in the query: `byReceiver` yields
        // a type and an id, which are sent as the shipper.
        const { receiverType, receiverId } = byReceiver(chosen);
        return {
          variantCategory,
          // The days that it was opened with hold as long as their filter does.
          startDate: chosen.startDate ?? null,
          endDate: chosen.endDate ?? null,
          shipperType: receiverType as 'Supplier' | 'Factory' | undefined,
          shipperId: receiverId,
          purchasedQuantity: leadingNumber(chosen.purchasedQuantityString),
          receivedQuantity: leadingNumber(chosen.receivedQuantityString),
        };
      },
      query.scope.variantCategory as (typeof payableKinds)[number]['id'],
    );
    // The cards need a category even while no tab is set, so 'finished' stands in.
    const variantCategory = list.state.tab ?? 'finished';
    // `useCallback` keeps the same function between renders until the category changes, so the
    // list is not handed a new `draw` each time.
    const draw = useCallback(
      (purchase: PayablePurchase) => (
        <PurchasePayableCard data={purchase} variantCategory={variantCategory} />
      ),
      [variantCategory],
    );
    const { defaultActiveIndex, defaultStartDate, defaultEndDate } = opened;
    // The route's defaults are spread after `list.bar`, so they replace entries of the same name
    // there.
    const bar = { ...list.bar, defaultActiveIndex, defaultStartDate, defaultEndDate };
    return <DocumentList list={{ ...list, bar }} filters={filters} draw={draw} />;
  },
);

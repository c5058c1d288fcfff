/*
 * Lists purchase refunds by kind of goods, with filters for party, number, date, status and amount
 * order. Three status queries serve two ends: merged, they fill the status filter; kept apart by
 * type of refund, they give each card its status text. Filters that the query doesn't know by name
 * are translated into its variables before the list is fetched.
 */
import { useCallback } from 'react';
import type { PurchaseRefundOrder, PurchaseRefundsQueryVariables } from '@/Data/generated/graphql';
import { isForbidden } from '@/Data/permits';
import { withData } from '@/Data/withData';
import {
  type ListFilters,
  pagedFactoryFilter,
  pagedSupplierFilter,
  queriedFilter,
  textFilter,
} from '@/Forms/listFilters';
import { plainOptions } from '@/Forms/queryOptions';
import { DocumentList } from '@/Forms/records/DocumentList';
import { useDocumentList } from '@/Forms/records/useDocumentList';
import { opens } from '@/Store/navigation';
import { purchaseItemPermission } from '../queries';
import { type ListedPurchaseRefund, PurchaseRefundCard } from './PurchaseRefundCard';
import {
  fetchPurchaseRefundExchangeStatus,
  fetchPurchaseRefundFinancialStatus,
  fetchPurchaseRefundReturnStatus,
  fetchPurchaseRefunds,
} from './refundQueries';

const kinds = [
  { id: 'finished', title: '成品采购退货' },
  { id: 'intermediary', title: '半成品采购退货' },
  { id: 'raw', title: '坯布采购退货' },
  { id: 'material', title: '物料采购退货' },
] as const;

/** The statuses of all types of refund; one that several pass through stands there once. */
const statusFilter = queriedFilter(
  [fetchPurchaseRefundFinancialStatus, fetchPurchaseRefundReturnStatus, fetchPurchaseRefundExchangeStatus],
  (data) => {
    const lists = [
      data.purchaseRefundFinancialStatus,
      data.purchaseRefundReturnStatus,
      data.purchaseRefundExchangeStatus,
    ];
    // A query that has no items yet adds nothing instead of breaking the merge.
    const all = lists.flatMap(({ orphanEnumItems }) => orphanEnumItems ?? []);
    // Keeps a status only where it is the first of its name. For the names a, b, a the first
    // positions are 0, 1, 0, so the third is dropped and the first description stands.
    const once = all.filter(({ name }, at) => at === all.findIndex((status) => status.name === name));
    const options = once.map(({ name, description }) => ({ value: name, label: description ?? name }));
    // The first list still without items is passed on, so the filter reflects the query that is
    // lacking; when all have answered, the first one will do.
    const missing = lists.find(({ orphanEnumItems }) => !orphanEnumItems) ?? lists[0]!;
    return {
      dropDownTitle: '状态',
      inputType: 'searchView',
      filterValue: 'status',
      ...plainOptions(missing, options),
    };
  },
);

/**
 * The three keys named in the type aren't query variables. A new filter of that sort needs adding
 * here and translating in `PurchaseRefundList`.
 */
const filters: ListFilters<PurchaseRefundsQueryVariables, 'factoryId' | 'supplierId' | 'totalAmount'> = [
  pagedFactoryFilter('factoryId'),
  pagedSupplierFilter('supplierId'),
  textFilter('退货单号', 'numberCont'),
  textFilter('采购单号', 'purchaseNumberCont'),
  { dropDownTitle: '退货时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  statusFilter,
  {
    dropDownTitle: '退货金额',
    inputType: 'dropdown',
    filterValue: 'totalAmount',
    optionsData: [
      { value: 'DESC', label: '降序' },
      { value: 'ASC', label: '升序' },
    ],
  },
];

/** What went back to suppliers and factories, one kind of goods at a time. */
export const PurchaseRefundList = withData(
  [
    fetchPurchaseRefunds,
    fetchPurchaseRefundReturnStatus,
    fetchPurchaseRefundFinancialStatus,
    fetchPurchaseRefundExchangeStatus,
    purchaseItemPermission,
  ],
  function PurchaseRefundList({ purchaseRefunds, ...given }) {
    // Factory and supplier share one pair of variables, and the supplier is spread last, so it
    // wins if both are set. An amount order of `DESC` becomes an `orderBy` on `TotalAmount` in
    // that direction.
    const list = useDocumentList(
      purchaseRefunds,
      'purchaseRefunds',
      { category: kinds },
      ({ factoryId, supplierId, totalAmount, ...filters }) => ({
        ...filters,
        ...(factoryId && { shipperType: 'Factory' as const, shipperId: factoryId }),
        ...(supplierId && { shipperType: 'Supplier' as const, shipperId: supplierId }),
        ...(totalAmount && {
          orderBy: { field: 'TotalAmount', direction: totalAmount } as PurchaseRefundOrder,
        }),
      }),
    );
    // The keys are the values of `refundType`, so that a status name is looked up among those of
    // its own type.
    const statuses = {
      return: given.purchaseRefundReturnStatus.orphanEnumItems,
      financial: given.purchaseRefundFinancialStatus.orphanEnumItems,
      exchange: given.purchaseRefundExchangeStatus.orphanEnumItems,
    };
    const showPrice = !isForbidden(given.purchaseItemPermission, 'view_price');
    // `statuses` is a new object on each render, so its three values are the dependencies; the
    // object itself would renew the function every time.
    const drawRefund = useCallback(
      (refund: ListedPurchaseRefund) => {
        // Finds nothing while the list of that type hasn't loaded, and the card then gets no
        // status text.
        const status = statuses[refund.refundType]?.find(({ name }) => name === refund.status);
        return <PurchaseRefundCard data={refund} status={status?.description} showPrice={showPrice} />;
      },
      [showPrice, ...Object.values(statuses)],
    );
    return (
      <DocumentList
        list={list}
        filters={filters}
        onCreate={opens('CreatePurchaseRefundDirect')}
        draw={drawRefund}
      />
    );
  },
);

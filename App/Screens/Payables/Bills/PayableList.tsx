/*
 * Lists payables with their filters and lets the user pick several to pay at once. useMoneyTabs
 * gets the function that turns the chosen filters into query variables, and useBatch keeps the
 * choice that the cards show and change. The menu starts a batch, BatchBar submits it, and `pay`
 * checks the choice before it opens the payment form.
 */
import { useCallback } from 'react';
import { BatchBar } from '@/Components/Lists/BatchBar';
import { useBatch } from '@/Components/Lists/useBatch';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { payableStatus } from '@/Data/enumQueries';
import type { PayableCardFragment, PayablesQueryVariables } from '@/Data/generated/graphql';
import { isForbidden } from '@/Data/permits';
import { payableItemPermission } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import {
  colorFilter,
  departmentFilter,
  enumFilter,
  factoryFilter,
  type ListFilters,
  logisticsCompanyFilter,
  orderFilter,
  pagedSupplierFilter,
  patternFilter,
  productFilter,
  queriedFilter,
  rawClothFilter,
  receptionFilter,
  relevanceFilter,
  staffFilter,
} from '@/Forms/listFilters';
import { amountFilter, currencyFilter, withAmount } from '@/Forms/money/moneyFilters';
import { useMoneyTabs } from '@/Forms/money/useCategories';
import { pagedFilter } from '@/Forms/queryOptions';
import { namedOption } from '@/Forms/recordOptions';
import { DocumentList } from '@/Forms/records/DocumentList';
import { navigate, opens } from '@/Store/navigation';
import { billingFilter, colorTag, taxFilter } from '@/Utilities/optionConstants';
import { Toast } from '@/Utilities/Toast';
import { PayableCard } from '../PayableCard';
import { fetchPayables, fetchPayableTypes } from '../queries';
import { byReceiver, type ReceiverFilter } from '../receivers';

const payableTypeFilter = queriedFilter([fetchPayableTypes], ({ payableTypes }) => ({
  dropDownTitle: '款项类型',
  inputType: 'searchMultipleViewPagination' as const,
  filterValue: 'payableTypeIds' as const,
  ...pagedFilter(payableTypes, 'payableTypes', namedOption),
}));

/**
 * orderId and receptionId aren't sent under these names: PayableList turns them into payeeType and
 * payeeId. The last filter adds 无颜色 with the value 'none' to the shared colours, so that having no
 * colour can be chosen too.
 */
const payableFilters: ListFilters<PayablesQueryVariables, ReceiverFilter | 'orderId' | 'receptionId'> = [
  factoryFilter('factoryId'),
  pagedSupplierFilter('supplierId'),
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  enumFilter(payableStatus, 'statuses', '状态'),
  payableTypeFilter,
  amountFilter('amount'),
  currencyFilter('currencyUnit'),
  relevanceFilter('relevanceId'),
  staffFilter('employeeId', { dropDownTitle: '员工' }),
  departmentFilter('departmentId'),
  logisticsCompanyFilter('logisticsCompanyId'),
  orderFilter('orderId'),
  receptionFilter('receptionId'),
  {
    dropDownTitle: '入仓时间',
    inputType: 'dateRange',
    filterValue: ['receptionStartDate', 'receptionEndDate'],
  },
  { dropDownTitle: '是否对账', inputType: 'dropdown', filterValue: 'isBilling', optionsData: billingFilter },
  { dropDownTitle: '对账时间', inputType: 'dateRange', filterValue: ['billedStartDate', 'billedEndDate'] },
  { dropDownTitle: '是否含税', inputType: 'dropdown', filterValue: 'taxInclusive', optionsData: taxFilter },
  productFilter.byText('productNameCont'),
  colorFilter.byText('colorCodeCont'),
  patternFilter.byText('patternColorCodeCont'),
  rawClothFilter.byText('rawClothNameCont'),
  {
    dropDownTitle: '颜色标签',
    inputType: 'dropdown',
    filterValue: 'colorTag',
    optionsData: [...colorTag, { label: '无颜色', value: 'none' }],
  },
];

/** What the company owes everybody, to be paid several at once. */
export const PayableList = withData(
  [fetchPayables, payableItemPermission],
  function PayableList({ payables, payableItemPermission: permission }) {
    // An order and a reception both stand for the payee, and there is room for one. An order with
    // the id 7 gives payeeType 'Order' and payeeId 7; if a reception is chosen as well, the order
    // wins and the reception is dropped. With neither, both variables are undefined. The two are
    // taken out of `filters` first, so the helpers don't see them.
    const list = useMoneyTabs(
      payables,
      'payables',
      [{ id: 'all', title: '全部应付' }],
      ({ orderId, receptionId, ...filters }) => ({
        ...byReceiver(filters),
        ...withAmount(filters),
        payeeType: orderId ? ('Order' as const) : receptionId ? ('Reception' as const) : undefined,
        payeeId: orderId ?? receptionId ?? undefined,
      }),
    );
    // The rows are undefined until the first answer is there, so useBatch has to be called with
    // that as well.
    const batch = useBatch(payables.payables?.nodes, true, list.gone);
    const { batchOperate, checkedValues, onChangeChecked } = batch;

    // Refuses an empty choice and one of mixed currencies, measured against the first payable. A
    // single payable is handed on whole as `payable`; two or more go as a list of ids in
    // `payables`. If the first is in one currency and the third in another, a toast shows and the
    // choice stays as it was. endBatch isn't called here but handed on as `booked`, so opening the
    // payment form doesn't by itself end the batch.
    const pay = () => {
      const [first, ...others] = checkedValues;
      if (!first) return Toast.fail('请至少选中一个应付记录');
      if (others.some(({ currencyUnit }) => currencyUnit !== first.currencyUnit)) {
        return Toast.fail('请选择同一个货币单位的应付记录进行付款');
      }
      navigate('CreatePayableItem', {
        ...(others.length ? { payables: checkedValues.map(({ id }) => id) } : { payable: first }),
        booked: batch.endBatch,
      });
    };
    // The function stays the same until the batch or its choice changes. All that a card shows of
    // the batch must be among the dependencies, or rows would be drawn with an old choice.
    const draw = useCallback(
      (payable: PayableCardFragment) => (
        <PayableCard
          data={payable}
          batchOperate={batchOperate}
          checkedValues={checkedValues}
          onChangeChecked={onChangeChecked}
        />
      ),
      [batchOperate, checkedValues, onChangeChecked],
    );
    // Creating a payable is offered in any case, paying in a batch only if 'create' isn't
    // forbidden. startBatch is called while rendering, and what it returns is the handler for the
    // press.
    const actions = [
      { label: '创建应付', onPress: opens('CreatePayable') },
      ...(!isForbidden(permission, 'create')
        ? [{ label: '批量付款', onPress: batch.startBatch('createPayableItem') }]
        : []),
    ];
    // The bar is there only during a batch. It is never busy, because `pay` sends nothing itself
    // and only moves to another screen.
    return (
      <DocumentList
        list={list}
        title="应付款"
        filters={payableFilters}
        draw={draw}
        right={<PopoverMenu data={actions} />}
      >
        {batchOperate && (
          <BatchBar
            title="批量付款"
            count={checkedValues.length}
            busy={false}
            onSubmit={pay}
            onClose={batch.endBatch}
          />
        )}
      </DocumentList>
    );
  },
);

/*
 * Lists receivables with filters and categories, and lets the user tick several to take one
 * receipt for them or merge them. The popover menu starts a batch and remembers the wanted action;
 * the cards then report ticks through useBatch, and the bar at the bottom shows the title and
 * count. On submit the ticked records are checked, and the matching form is opened with their ids
 * and with batch.endBatch as its booked callback. Nothing is written to the server in this code
 * itself.
 */
import { useCallback, useState } from 'react';
import { BatchBar } from '@/Components/Lists/BatchBar';
import { useBatch } from '@/Components/Lists/useBatch';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import type { ReceivableCardFragment } from '@/Data/generated/graphql';
import { isForbidden } from '@/Data/permits';
import { fetchCurrencySetting, receivableItemPermission } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { withAmount } from '@/Forms/money/moneyFilters';
import { useCategories } from '@/Forms/money/useCategories';
import { DocumentList } from '@/Forms/records/DocumentList';
import { opens } from '@/Store/navigation';
import { like } from '@/Store/press';
import { Toast } from '@/Utilities/Toast';
import { fetchReceivables } from '../queries';
import { ReceivableCard } from '../ReceivableCard';
import { receivableFilters } from './receivableFilters';

type Receivable = ReceivableCardFragment;
type Action = 'receipt' | 'merge';

const titles: Record<Action, string> = { receipt: '批量回款', merge: '合并应收' };

/** Why nothing can be done with the selected ones. */
function refusalOf(action: Action, chosen: readonly Receivable[]) {
  // Merging needs two, so this test comes first: with none or one ticked, a merge gets the message
  // about two rather than the general one below.
  if (action === 'merge' && chosen.length < 2) return '请至少选中两个应收记录';
  if (!chosen.length) return '请至少选中一个应收记录';
  const currencies = new Set(chosen.map(({ currencyUnit }) => currencyUnit));
  // Gives false when there is nothing to refuse. Two bills in usd and one in rmb make a set of
  // size 2 and are refused; three in usd make a set of size 1 and pass.
  return currencies.size > 1 && `请选择同一个货币单位的应收记录进行${action === 'merge' ? '合并' : '回款'}`;
}

/** What all customers owe, to be paid or merged several at once. */
export const ReceivableList = withData(
  [fetchReceivables, fetchCurrencySetting, receivableItemPermission],
  function ReceivableList({ receivables, currencySetting, receivableItemPermission: permission }) {
    const list = useCategories(receivables, 'receivables', '全部应收', withAmount);
    const batch = useBatch(receivables.receivables?.nodes, true, list.gone);
    // Kept in state because the choice is made in the menu but needed later, for the title of the
    // bar and when goOn picks the form.
    const [action, setAction] = useState<Action>('receipt');
    const multiCurrency = !!currencySetting.multiCurrency?.flag;
    const mayReceive = !isForbidden(permission, 'create');

    // Runs while rendering, once for each menu entry; what it returns is the press handler. So
    // startBatch is called for both actions up front, and begin() is called on the press.
    const start = (wanted: Action) => {
      const begin = batch.startBatch(wanted === 'merge' ? 'mergeReceivable' : 'createReceivableItem');
      return like(begin, () => {
        setAction(wanted);
        begin();
      });
    };
    const chosen = batch.checkedValues;
    const ids = chosen.map(({ id }) => id);

    // The three arrays run parallel: index i is the same receivable in each. A missing customer
    // becomes '' instead of being dropped, or the later names and ids would shift.
    const merge = opens('CreateReceivable', () => ({
      receivableTitleType: 'merge',
      receivableIds: ids,
      receivableCustomers: chosen.map(({ customer }) => customer?.name ?? ''),
      receivableCustomerIds: chosen.map(({ customer }) => customer?.id ?? ''),
      booked: batch.endBatch,
    }));
    // One ticked record is passed as receivableId, which opens the form for a single bill with its
    // deduction fields; several go as receivableIds and are booked in bulk. The parameters sit in
    // a function because chosen[0]! would throw if it were read during a render with nothing
    // ticked.
    const receive = opens('CreateReceivableItem', () => ({
      ...(chosen.length === 1
        ? { receivableId: ids[0]!, remainderAmount: chosen[0]!.remainderAmount }
        : { receivableIds: ids }),
      customerId: chosen[0]!.customer?.id ?? '',
      booked: batch.endBatch,
    }));
    const goOn = () => {
      // Must run before receive(), which relies on at least one record being ticked.
      const refusal = refusalOf(action, chosen);
      if (refusal) return Toast.fail(refusal);
      if (action === 'merge') void merge();
      else void receive();
    };

    // Taken out of batch so that draw depends on the three values it uses, not on the batch object
    // as a whole.
    const { batchOperate, checkedValues, onChangeChecked } = batch;
    const draw = useCallback(
      (receivable: Receivable) => (
        <ReceivableCard
          data={receivable}
          multiCurrency={multiCurrency}
          mayReceive={mayReceive}
          batchOperate={batchOperate}
          checkedValues={checkedValues}
          onChangeChecked={onChangeChecked}
        />
      ),
      [multiCurrency, mayReceive, batchOperate, checkedValues, onChangeChecked],
    );
    // Merging stays on offer without the permission to create receipts; the receipt entry drops
    // out.
    const actions = (['receipt', 'merge'] as const).filter((each) => each === 'merge' || mayReceive);
    return (
      <DocumentList
        list={list}
        title="应收款"
        filters={receivableFilters}
        draw={draw}
        right={<PopoverMenu data={actions.map((each) => ({ label: titles[each], onPress: start(each) }))} />}
      >
        {batchOperate && (
          <BatchBar
            title={titles[action]}
            count={chosen.length}
            busy={false}
            onSubmit={goOn}
            onClose={batch.endBatch}
          />
        )}
      </DocumentList>
    );
  },
);

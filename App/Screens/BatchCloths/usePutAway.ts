import { useMemo } from 'react';
import { useBatch } from '@/Components/Lists/useBatch';
import { useData } from '@/Data/withData';
import { together } from '@/Forms/records/together';
import { useSubmit } from '@/Forms/useSubmit';
import { navigate } from '@/Store/navigation';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { Toast } from '@/Utilities/Toast';
import { fetchRollsLeft } from './queries';
import { usePutIntoStock } from './usePutIntoStock';

type Listed = { id: string; code: string; stockStatusLabel?: Label | null };

/** The label of its state says where a roll is, and none that has left can be put anywhere. */
export const hasLeft = ({ stockStatusLabel }: Pick<Listed, 'stockStatusLabel'>) =>
  stockStatusLabel?.name === 'shipped' || stockStatusLabel?.name === 'delivered';

type Options<Roll> = {
  /** What "全选" ticks of those that are here: the page that the user sees. */
  shown: readonly Roll[];
};

/**
 * Rolls of a list that are ticked and put into one position together.
 *
 *   const { tile, toggle, cancel, buttons } = usePutAway({ shown: rolls });
 *   <NavBar leftElement={cancel && <TextButton title="取消" onPress={cancel} />} … />
 *   <SelectableBatchClothTile data={roll} {...tile} clickBatchCloth={toggle ?? open} />
 *   <SegmentedHeaderButtons buttons={buttons} />
 */
export function usePutAway<Roll extends Listed>({ shown }: Options<Roll>) {
  const { rollsLeft } = useData([fetchRollsLeft], {});
  const put = usePutIntoStock();
  const here = useMemo(() => shown.filter((roll) => !hasLeft(roll)), [shown]);
  const batch = useBatch(here, true);
  const { batchOperate: multiMode, checkedValues, onChangeChecked: tick, endBatch: end } = batch;
  const toggle = (roll: Roll) => {
    if (hasLeft(roll)) Toast.fail(`该布匹${typeToLabel(roll.stockStatusLabel)}，不能入仓`);
    else tick(roll);
  };

  /** What was voided or has left since it was ticked. */
  async function givenUp() {
    const ids = checkedValues.map(({ id }) => id);
    const { batchClothsMeta } = await rollsLeft.ask({
      ids,
      stockStatuses: ['pending', 'in_stock', 'allocate_finished'],
    });
    const gone = checkedValues.filter(({ id }) => !batchClothsMeta.ids.includes(id));
    batch.uncheck(gone.map(({ id }) => id));
    return gone.map(({ code }) => code);
  }
  const { submit, submitting } = useSubmit({
    send: (stockPositionCode: string) => {
      const stocks = checkedValues.map(({ id }) => ({ batchClothId: id, stockPositionCode }));
      return together(() => put({ setInStock: true, stocks }, checkedValues), givenUp);
    },
    success: '入仓成功！',
    callback: end,
    // Twice in the same place is once.
    doubt: false,
  });
  const choosePosition = () =>
    navigate('SelectStockPosition', {
      selectPosition: ({ stock_position }: { stock_position: string }) => submit(stock_position),
    });

  const { length } = checkedValues;
  // Some of them may be on other pages.
  const ready = length ? `提交 (${length})` : '提交';

  return {
    tile: { multiMode, checkedValues, changeSelectedItem: toggle },
    /** `toggle` and `cancel` are there only while rolls are being ticked. */
    toggle: multiMode ? toggle : undefined,
    cancel: multiMode ? end : undefined,
    buttons: multiMode
      ? [
          { title: '全选', onPress: batch.checkAll },
          {
            title: submitting ? '提交中...' : ready,
            onPress: choosePosition,
            disabled: submitting || length === 0,
          },
        ]
      : [{ title: '批量入仓', onPress: batch.startBatch('putBatchClothIntoStock') }],
  };
}

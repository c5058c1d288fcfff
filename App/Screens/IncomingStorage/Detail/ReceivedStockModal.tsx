import { useState } from 'react';
import {
  type LooseStock,
  LooseStockModal,
  noLooseStock,
  problemOfLooseStock,
} from '@/Components/Inputs/LooseStockModal';
import type { ReceptionItemFragment, RoughStockQuery } from '@/Data/generated/graphql';
import { surely } from '@/Data/surely';
import { props, withData } from '@/Data/withData';
import { type Question, useSubmit } from '@/Forms/useSubmit';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, floatNumberToFixedInSubmit } from '@/Utilities/numbers';
import { updateReceptionItemStock } from '../changeQueries';
import { fetchRoughStock } from '../queries';
import { looseOn } from './looseOn';

type Props = { item: ReceptionItemFragment; onClose: () => void };

/** Asks before more comes in than arrived: a colleague may have booked the same. */
function beyondArrival(
  { quantity, batchCount }: LooseStock,
  line: RoughStockQuery['receptionItem'],
  unit: string,
): Question | undefined {
  if (!line) return undefined;
  const loose = looseOn(line);
  const stored = floatNumberToFixed(line.completedQuantity + loose.quantity);
  const rolls = line.totalBatchCount + loose.batchCount;
  const isOver = (figure: string, lying: number, arrived: number | null) =>
    !!figure && !!arrived && lying + Number(figure) > arrived;
  if (!isOver(quantity, stored, line.receivedQuantity) && !isOver(batchCount, rolls, line.receivedBatchCount))
    return undefined;
  const message = `到货 ${line.receivedQuantity ?? 0} ${unit} / ${line.receivedBatchCount ?? 0} 匹，已入仓 ${stored} ${unit} / ${rolls} 匹。是否继续入仓？`;
  return { title: '入仓将超过到货数量', message, confirm: '仍要入仓' };
}

/** Puts what came of a line into stock without its rolls. */
export const ReceivedStockModal = withData(
  [updateReceptionItemStock, fetchRoughStock, props<Props>()],
  function ReceivedStockModal({ item, onClose, updateReceptionItemStock, roughStock }) {
    const [typed, setTyped] = useState(noLooseStock);
    const unit = typeToLabel(item.quantityUnitLabel);
    const { submit } = useSubmit({
      check: async (stock: LooseStock) =>
        problemOfLooseStock(stock) ??
        beyondArrival(stock, (await roughStock.ask({ id: item.id })).receptionItem, unit),
      send: ({ quantity, batchCount, vatNum }) => {
        const stock = {
          quantity: floatNumberToFixedInSubmit(quantity),
          batchCount: floatNumberToFixedInSubmit(batchCount),
          vatNum,
        };
        const known = item.warehouseStockHistories.map(({ id }) => id);
        const input = { receptionItemId: item.id, stockInfo: [stock] };
        return surely(updateReceptionItemStock, { input }, async () => {
          const { receptionItem } = await roughStock.ask({ id: item.id });
          const isBooked = receptionItem?.warehouseStockHistories.some(
            (entry) =>
              !known.includes(entry.id) &&
              entry.quantity === (stock.quantity ?? 0) &&
              entry.batchCount === (stock.batchCount ?? 0),
          );
          return isBooked ? { updateReceptionItemStock: { success: true } } : undefined;
        });
      },
      busy: '提交中...',
      success: '手动入仓成功',
      refused: () => {
        setTyped(noLooseStock);
        return false;
      },
      leave: onClose,
    });
    return (
      <LooseStockModal
        title="手动粗码入仓"
        unit={unit}
        value={typed}
        onChange={setTyped}
        onSave={submit}
        onClose={onClose}
      />
    );
  },
);

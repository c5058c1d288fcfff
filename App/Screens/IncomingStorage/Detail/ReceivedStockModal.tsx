/*
 * Books goods of a reception line into stock by quantity and number of rolls, without entering
 * single rolls. What is typed lives in local state and is checked first; `takes` then compares it
 * with what still waits according to the server, and `send` books it. The line given as `item` is
 * what the user saw, while `roughStock` is asked anew for the present state.
 */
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
import { roughly } from '@/Forms/takes';
import { useSubmit } from '@/Forms/useSubmit';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixedInSubmit } from '@/Utilities/numbers';
import { updateReceptionItemStock } from '../changeQueries';
import { fetchRoughStock } from '../queries';
import { looseOn } from './looseOn';

type Props = { item: ReceptionItemFragment; onClose: () => void };

/** What came of a line, defective goods too, and isn't in stock yet; nothing where nobody has counted. */
function waiting(line: NonNullable<RoughStockQuery['receptionItem']>) {
  const loose = looseOn(line);
  // With 100 good, 5 defective and 80 stored, 25 are left. A good figure of 0 counts as not
  // counted and gives undefined, and the result goes below zero when more is stored than came.
  const rest = (figure: 'Quantity' | 'BatchCount', stored: number) => {
    const good = line[`received${figure}`];
    return good ? good + line[`receivedDefective${figure}`] - stored : undefined;
  };
  return {
    quantity: rest('Quantity', line.completedQuantity + loose.quantity),
    batchCount: rest('BatchCount', line.totalBatchCount + loose.batchCount),
  };
}

/** Puts what came of a line into stock without its rolls. */
export const ReceivedStockModal = withData(
  [updateReceptionItemStock, fetchRoughStock, props<Props>()],
  function ReceivedStockModal({ item, onClose, updateReceptionItemStock, roughStock }) {
    // Whoever forgets the vat books goods without one.
    const [typed, setTyped] = useState({ ...noLooseStock, vatNum: item.dyeVatNumber ?? '' });
    const unit = typeToLabel(item.quantityUnitLabel);
    const { submit } = useSubmit({
      check: problemOfLooseStock,
      takes: async ({ quantity, batchCount }: LooseStock) => {
        // A colleague may have booked some of it since the screen was loaded, so what is left is
        // counted from a fresh answer. If the line is gone, `left` stays empty.
        const { receptionItem: now } = await roughStock.ask({ id: item.id });
        const [left, seen] = [now && waiting(now), waiting(item)];
        // Quantity and rolls are held against what is left separately. A figure that is zero or
        // not filled in takes nothing, so the filter at the end drops its entry.
        return [
          {
            id: 'quantity',
            name: '待入仓数量',
            left: left?.quantity,
            by: quantity,
            unit: item.quantityUnitLabel,
            more: roughly(now?.receivedQuantity),
            seen: seen.quantity,
          },
          {
            id: 'batchCount',
            name: '待入仓匹数',
            left: left?.batchCount,
            by: batchCount,
            unit: '匹' as const,
            more: roughly(now?.receivedBatchCount),
            seen: seen.batchCount,
          },
        ].filter(({ by }) => by);
      },
      send: ({ quantity, batchCount, vatNum }) => {
        // Rounded once here, so that the figures sent are the same ones that the check below looks
        // for.
        const stock = {
          quantity: floatNumberToFixedInSubmit(quantity),
          batchCount: floatNumberToFixedInSubmit(batchCount),
          vatNum,
        };
        // Noted before sending: an older entry may have the very same figures, and only its id
        // tells it from the new one.
        const known = item.warehouseStockHistories.map(({ id }) => id);
        const input = { receptionItemId: item.id, stockInfo: [stock] };
        // The last argument finds out from the server whether the booking is there: an entry with
        // an unknown id and the same quantity and rolls. An empty figure is compared as 0.
        return surely(updateReceptionItemStock, { input }, async () => {
          const { receptionItem } = await roughStock.ask({ id: item.id });
          const isBooked = receptionItem?.warehouseStockHistories.some(
            (entry) =>
              !known.includes(entry.id) &&
              entry.quantity === (stock.quantity ?? 0) &&
              entry.batchCount === (stock.batchCount ?? 0),
          );
          return isBooked;
        });
      },
      busy: '提交中...',
      success: '手动入仓成功',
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

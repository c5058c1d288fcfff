import { useState } from 'react';
import { LooseStockModal, noLooseStock, problemOfLooseStock } from '@/Components/Inputs/LooseStockModal';
import type { ReceptionItemFragment } from '@/Data/generated/graphql';
import { surely } from '@/Data/surely';
import { props, withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixedInSubmit } from '@/Utilities/numbers';
import { updateReceptionItemStock } from '../changeQueries';
import { fetchRoughStock } from '../queries';

type Props = { item: ReceptionItemFragment; onClose: () => void; onRefetch: () => unknown };

/** Puts what came of a line into stock without its rolls. */
export const ReceivedStockModal = withData(
  [updateReceptionItemStock, fetchRoughStock, props<Props>()],
  function ReceivedStockModal({ item, onClose, onRefetch, updateReceptionItemStock, roughStock }) {
    const [typed, setTyped] = useState(noLooseStock);
    const { submit } = useSubmit({
      alone: item.id,
      check: problemOfLooseStock,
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
      refetch: onRefetch,
      refused: () => {
        setTyped(noLooseStock);
        return false;
      },
      leave: onClose,
    });
    return (
      <LooseStockModal
        title="手动粗码入仓"
        unit={typeToLabel(item.quantityUnitLabel)}
        value={typed}
        onChange={setTyped}
        onSave={submit}
        onClose={onClose}
      />
    );
  },
);

/*
 * Takes a quantity, a batch count and a number for goods kept without rolls and books them against
 * one item of a purchase refund. What is typed stays in the modal's own state, while `useSubmit`
 * is given the check, the request and what to do on leaving.
 */
import { useState } from 'react';
import { LooseStockModal, noLooseStock, problemOfLooseStock } from '@/Components/Inputs/LooseStockModal';
import { props, withData } from '@/Data/withData';
import { useTakenWithoutRolls } from '@/Forms/records/takenWithoutRolls';
import { useSubmit } from '@/Forms/useSubmit';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixedInSubmit } from '@/Utilities/numbers';
import { updatePurchaseRefundItemStock } from './refundQueries';

type Props = {
  item: { id: string; quantityUnitLabel: Label };
  refundId: string;
  onClose: () => void;
};

/** Sends goods back that the warehouse keeps without rolls. */
export const ReturnedStockModal = withData(
  [updatePurchaseRefundItemStock, props<Props>()],
  function ReturnedStockModal({ updatePurchaseRefundItemStock, item, refundId, onClose }) {
    const [typed, setTyped] = useState(noLooseStock);
    const { submit } = useSubmit({
      check: problemOfLooseStock,
      takes: useTakenWithoutRolls('PurchaseRefundItem', item.id, refundId),
      // The request wants a list of stock entries, so the one entry typed here goes out as a list
      // of one. Both figures leave as numbers made from the typed text, and the number loses the
      // blanks around it.
      send: ({ quantity, batchCount, vatNum }) => {
        const stock = {
          quantity: floatNumberToFixedInSubmit(quantity),
          batchCount: floatNumberToFixedInSubmit(batchCount),
          rawNum: vatNum.trim(),
        };
        return updatePurchaseRefundItemStock({
          variables: { input: { purchaseRefundItemId: item.id, stockInfo: [stock] } },
        });
      },
      marks: (stock) => Object.values(stock),
      busy: '提交中...',
      success: '手动退货成功',
      leave: onClose,
    });
    return (
      <LooseStockModal
        title="手动粗码入仓"
        unit={typeToLabel(item.quantityUnitLabel)}
        numberLabel="坯号"
        value={typed}
        onChange={setTyped}
        onSave={submit}
        onClose={onClose}
      />
    );
  },
);

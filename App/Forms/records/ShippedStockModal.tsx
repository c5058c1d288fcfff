/*
 * Takes a quantity, a batch count and a vat number for one line and sends them as a single stock
 * entry. What is typed stays in `typed` until it is saved; `useSubmit` then gets the check, the
 * lookup of what the line still lacks, and the mutation. `onClose` serves both the close button
 * and the `leave` of the submission.
 */
import { useState } from 'react';
import { LooseStockModal, noLooseStock, problemOfLooseStock } from '@/Components/Inputs/LooseStockModal';
import { props, withData } from '@/Data/withData';
import { updateShipmentItemStock } from '@/Screens/Shipments/changeQueries';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixedInSubmit } from '@/Utilities/numbers';
import { useSubmit } from '../useSubmit';
import { useTakenWithoutRolls } from './takenWithoutRolls';

type Props = {
  title?: string;
  line: { id: string; quantityUnitLabel: Label };
  /** A line that goes to a factory, or else to a customer. */
  lineType?: 'ShipmentItem' | 'RawClothsShipmentItem';
  /** The one that goes to the factory. */
  documentId?: string;
  onClose: () => void;
};

/** Takes goods for a line that the warehouse keeps without rolls. */
export const ShippedStockModal = withData(
  [updateShipmentItemStock, props<Props>()],
  function ShippedStockModal({ updateShipmentItemStock, title = '手动出仓', line, ...around }) {
    // A line to a customer is read by its own id, but one to a factory is searched for among the
    // items of its document, so `documentId` must come with 'RawClothsShipmentItem'.
    const { lineType = 'ShipmentItem', documentId, onClose } = around;
    const [typed, setTyped] = useState(noLooseStock);
    const { submit } = useSubmit({
      check: problemOfLooseStock,
      takes: useTakenWithoutRolls(lineType, line.id, documentId),
      send: ({ quantity, batchCount, vatNum }) => {
        // A batch count that comes out as null is sent as 0; the quantity has no such fallback.
        const stock = {
          quantity: floatNumberToFixedInSubmit(quantity),
          batchCount: floatNumberToFixedInSubmit(batchCount) ?? 0,
          vatNum: vatNum.trim(),
        };
        const input = { shipmentItemId: line.id, shipmentItemType: lineType, stockInfo: [stock] };
        return updateShipmentItemStock({ variables: { input } });
      },
      marks: (stock) => Object.values(stock),
      success: '手动出仓成功',
      busy: '出仓中...',
      leave: onClose,
    });
    return (
      <LooseStockModal
        title={title}
        unit={typeToLabel(line.quantityUnitLabel)}
        value={typed}
        onChange={setTyped}
        onSave={submit}
        onClose={onClose}
      />
    );
  },
);

/*
 * Shows a button that loads a shipment's memos and then opens a sheet of its documents. The memo
 * actions are kept in state and appended to two fixed entries, the delivery notice and the card
 * yard list, both of which get the shipment's id.
 */
import { useState } from 'react';
import { Button } from '@/Components/Button';
import type { SheetAction } from '@/Components/Sheets/SheetActions';
import type { ShipmentFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { navigate } from '@/Store/navigation';
import { getErrorMessage } from '@/Utilities/errors';
import { Toast } from '@/Utilities/Toast';
import { memoActions } from '../memoActions';
import { fetchShipmentsMemos } from '../shipmentQueries';
import { afterSheet, YardDocuments } from '../YardDocuments';

type Props = { shipment: ShipmentFragment; seesBill: boolean };

/** What can be printed or shared of a shipment. */
export const ShipmentDocuments = withData(
  [fetchShipmentsMemos, props<Props>()],
  function ShipmentDocuments({ shipment, seesBill, fetchShipmentsMemos }) {
    const [open, setOpen] = useState(false);
    const [memos, setMemos] = useState<SheetAction[]>([]);

    // Waits for the memos before opening, so the sheet appears with its full list.
    const show = async () => {
      try {
        setMemos(await memoActions(shipment.id, fetchShipmentsMemos.ask));
      } catch (error) {
        // A failure is told but doesn't stop the sheet: it still opens, with the memos of the last
        // successful load or with none.
        Toast.fail(getErrorMessage(error));
      }
      setOpen(true);
    };
    return (
      <>
        <Button title="单据" look="ghost" onPress={show} />
        <YardDocuments
          shipments={[shipment]}
          seesBill={seesBill}
          more={[
            {
              label: '查看发货通知书',
              onPress: afterSheet(() => navigate('ShipmentNoticeDocument', { data: { id: shipment.id } })),
            },
            {
              label: '查看卡片码单',
              onPress: afterSheet(() => navigate('ProductCardYardDocument', { data: { id: shipment.id } })),
            },
            ...memos,
          ]}
          visible={open}
          onClose={() => setOpen(false)}
        />
      </>
    );
  },
);

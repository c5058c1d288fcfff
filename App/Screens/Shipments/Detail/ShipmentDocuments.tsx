import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '@/Components/Button';
import { ActionSheetModal } from '@/Components/Sheets/ActionSheetModal';
import type { SheetAction } from '@/Components/Sheets/SheetActions';
import { fetchCurrentStaffWithRoleCompany } from '@/Data/currentStaffQueries';
import type { ShipmentFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { hasScreen, navigate } from '@/Store/navigation';
import { getErrorMessage } from '@/Utilities/errors';
import { Toast } from '@/Utilities/Toast';
import { fetchShipmentSetting, fetchShipmentsMemos } from '../shipmentQueries';

type Props = { shipment: ShipmentFragment; seesBill: boolean };

/** What can be printed or shared of a shipment. */
export const ShipmentDocuments = withData(
  [fetchCurrentStaffWithRoleCompany, fetchShipmentSetting, fetchShipmentsMemos, props<Props>()],
  function ShipmentDocuments({ shipment, seesBill, shipmentSetting, currentStaffWithRoleCompany, ...data }) {
    const [open, setOpen] = useState(false);
    const [memos, setMemos] = useState<SheetAction[]>([]);
    const { viewer } = currentStaffWithRoleCompany;
    // The screen opens once the sheet has left.
    const then = (go: () => void) => () => void setTimeout(go, 200);
    const document = (more?: object) =>
      then(() => navigate('DefaultYardDocument', { data: shipment, viewer, shipmentSetting, ...more }));

    const show = async () => {
      if (hasScreen('MemoDetailDocument')) {
        try {
          const about = { sourceId: shipment.id, category: 'shipment' };
          const answer = await data.fetchShipmentsMemos.ask(about);
          setMemos(
            answer.memos.map(({ id, name }) => ({
              label: name ?? '',
              onPress: then(() => navigate('MemoDetailDocument', { id, ...about })),
            })),
          );
        } catch (error) {
          Toast.fail(getErrorMessage(error));
        }
      }
      setOpen(true);
    };
    return (
      <>
        <Button title="单据" look="ghost" onPress={show} style={styles.button} />
        <ActionSheetModal
          visible={open}
          onClose={() => setOpen(false)}
          data={[
            { label: '查看码单', onPress: document() },
            ...(seesBill ? [{ label: '查看对账单', onPress: document({ isPriceMode: true }) }] : []),
            ...memos,
          ]}
        />
      </>
    );
  },
);

const styles = StyleSheet.create({ button: { flex: 1 } });

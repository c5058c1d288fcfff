import { ActionSheetModal } from '@/Components/Sheets/ActionSheetModal';
import type { SheetAction } from '@/Components/Sheets/SheetActions';
import { fetchCurrentStaffWithRoleCompany } from '@/Data/currentStaffQueries';
import { props, withData } from '@/Data/withData';
import { navigate } from '@/Store/navigation';
import { fetchShipmentSetting } from './shipmentQueries';

type Props = {
  /** Several come as one document. */
  shipments: readonly { id: string }[];
  seesBill: boolean;
  /** What else there is to print. */
  more?: readonly SheetAction[];
  visible: boolean;
  onClose: () => void;
};

/** The screen that an entry of a sheet opens comes once the sheet has left. */
export const afterSheet = (open: () => void) => () => void setTimeout(open, 200);

/** Offers what can be printed or shared of shipments. */
export const YardDocuments = withData(
  [fetchCurrentStaffWithRoleCompany, fetchShipmentSetting, props<Props>()],
  function YardDocuments({ shipments, seesBill, more = [], visible, onClose, ...data }) {
    const { shipmentSetting } = data;
    const { viewer } = data.currentStaffWithRoleCompany;
    const printed =
      shipments.length > 1
        ? { ids: shipments.map(({ id }) => id), merge: 'combinedShipment' as const }
        : { data: shipments[0] };
    const document = (look?: object) =>
      afterSheet(() => navigate('DefaultYardDocument', { ...printed, viewer, shipmentSetting, ...look }));
    return (
      <ActionSheetModal
        visible={visible}
        onClose={onClose}
        data={[
          { label: '查看码单', onPress: document() },
          ...(seesBill ? [{ label: '查看对账单', onPress: document({ isPriceMode: true }) }] : []),
          ...more,
        ]}
      />
    );
  },
);

import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import type { ShipmentFragment } from '@/Data/generated/graphql';
import { hasRole, isOn, isPermitted, turnOf } from '@/Data/permits';
import { shipmentItemPermission, shipmentPermission } from '@/Data/settingQueries';
import type { Data } from '@/Data/withData';
import { type ShipmentStep, shipmentSteps } from '@/Utilities/shipmentSteps';
import { needShipmentEditAuditing } from '../shipmentQueries';

/** For every screen that shows the lines of shipments: `withData([…, ...shipmentSightQueries], …)`. */
export const shipmentSightQueries = [
  fetchCurrentStaffWithRole,
  shipmentPermission,
  shipmentItemPermission,
  needShipmentEditAuditing,
] as const;

type Owned = Pick<ShipmentFragment, 'creator' | 'sellers' | 'order'>;

const holds = (people: readonly { id: string }[] | undefined, id: string) =>
  !!people?.some((person) => person.id === id);

/** What the role may see and do of a shipment: the least while it is not known. */
export function shipmentSight(answers: Data<typeof shipmentSightQueries>, shipment?: Owned | null) {
  const { viewer } = answers.currentStaffWithRole;
  const mayEdit = (permit: string) => isPermitted(answers.shipmentItemPermission, permit);
  const isOwn =
    !!viewer &&
    !!shipment &&
    shipment.creator?.id === viewer.id &&
    holds(shipment.sellers, viewer.id) &&
    holds(shipment.order?.sellers, viewer.id);
  const isUpdatePrice = mayEdit('update_price');
  const { needShipmentEditAuditing: approval } = answers;
  /** Who may change a price has to see it. */
  const pricePermission = hasRole(viewer, 'root') || isOwn || isUpdatePrice;
  return {
    isUpdatePrice,
    isUpdateUnit: mayEdit('update_quantity_unit'),
    /** A new price may wait for an approval, which needs a reason: as long as nobody knows, too. */
    isShowReason:
      isUpdatePrice && (approval.setting === undefined || isOn(approval)) && !mayEdit('skip_update_audit'),
    pricePermission,
    /** Bookkeepers write the bills and take the money, whoever sets the prices. */
    mayBill: pricePermission || hasRole(viewer, 'financial_officer'),
    seesBill: isPermitted(answers.shipmentPermission, 'view_bill_document'),
    may(step: ShipmentStep) {
      const { permit } = shipmentSteps[step];
      return !permit || isPermitted(answers.shipmentPermission, permit);
    },
    turn: (step: ShipmentStep) => turnOf(answers.shipmentPermission, shipmentSteps[step].permit),
  };
}

export type ShipmentSight = ReturnType<typeof shipmentSight>;

import { isPermitted } from '@/Data/permits';
import type { SpotOrderPermit, StatusSpotOrderShipment } from '@/Utilities/shipmentSteps';

/** What the signed-in staff member's role may do with spot orders. */
export type SpotOrderPermission = NonNullable<Parameters<typeof isPermitted>[0]>['permission'];

type Status = StatusSpotOrderShipment | null | undefined;

export const isGranted = (permission: SpotOrderPermission, permit: SpotOrderPermit) =>
  isPermitted({ permission }, permit);

export const inStatus =
  (...statuses: readonly StatusSpotOrderShipment[]) =>
  (status: Status) =>
    !!status && statuses.includes(status);

/** Whether something shows: in these statuses, for those who hold the permit. */
export const permittedIn = (permit: SpotOrderPermit, ...statuses: readonly StatusSpotOrderShipment[]) => {
  const isIn = inStatus(...statuses);
  return (status: Status, permission: SpotOrderPermission) => isIn(status) && isGranted(permission, permit);
};

const underWay = ['picking', 'confirming', 'audit_pending', 'ready_to_ship'] as const;

export const showDueAt = inStatus(...underWay, 'discard');
export const showShippedAt = inStatus('shipped');
/** 应配 */
export const showShouldPick = permittedIn('sales_functions', ...underWay, 'discard');
/** 已配 */
export const showHadPick = permittedIn('sales_functions', ...underWay, 'shipped');
/** 待配 */
export const showRemainPick = permittedIn('allocate_functions', ...underWay);
/** 待配, and how far the picking has come. */
export const showRemainPickAndPickingStatus = permittedIn('allocate_functions', 'picking');

/*
 * Decides what a shipment's screens offer, from its status and the viewer's permission. Step
 * buttons go through `offered`, which reads statuses and permit from `spotOrderSteps`, so a change
 * there moves the buttons as well.
 */
import { type SpotOrderStep, spotOrderSteps } from '@/Utilities/shipmentSteps';
import { inStatus, isGranted, permittedIn, type SpotOrderPermission } from './spotOrderQuantityRules';

const offered = (step: SpotOrderStep) =>
  permittedIn(spotOrderSteps[step].permit, ...spotOrderSteps[step].from);

export const showYardDocument = inStatus(
  'picking',
  'confirming',
  'audit_pending',
  'ready_to_ship',
  'shipped',
);
export const showCancelShipment = offered('back_to_alloc');
export const showDeleteShipment = offered('cancel');
/**
 * Shares its step with `showPickingFinish`, so picking and finishing appear and vanish together.
 */
export const showPickBatchCloths = offered('alloc_completed');
export const showPickingFinish = offered('alloc_completed');
export const showApproveShip = offered('confirmed');
export const showConfirmShip = offered('ship');
export const showDueAtEdit = inStatus('picking', 'confirming', 'ready_to_ship', 'audit_pending');

/** No step leads back to the picking from here. */
export const isPickedForGood = inStatus('audit_pending', 'ready_to_ship');

const waitsForApproval = inStatus('audit_pending');

/**
 * Asks for no role permit: `canApprove` on the approval itself decides, and a missing approval
 * gives false.
 */
export const showAuditing = (
  status: Parameters<typeof waitsForApproval>[0],
  approval: { canApprove: boolean } | null | undefined,
) => waitsForApproval(status) && !!approval?.canApprove;

export const showPrice = (permission: SpotOrderPermission) => isGranted(permission, 'view_price');

import type { Step } from './shipmentSteps';

type FactoryShipmentStatus = 'picking' | 'ready_to_ship' | 'shipped' | 'delivered';

/** How goods go on that a warehouse sends to a factory. The server moves them by this table; the app offers what it allows. */
export const factoryShipmentSteps = {
  allocate_finish: { from: ['picking'], to: 'ready_to_ship' },
  ship: { from: ['ready_to_ship'], to: 'shipped' },
  deliver: { from: ['shipped'], to: 'delivered' },
  revert: { from: ['delivered'], to: 'shipped' },
  back: { from: ['ready_to_ship', 'shipped', 'delivered'], to: 'picking' },
} satisfies Record<string, Step<FactoryShipmentStatus>>;

export type FactoryShipmentStep = keyof typeof factoryShipmentSteps;

/** Whether a shipment may take this step. What never lay in a warehouse can't be picked there again once it has left. */
export function mayGo(step: FactoryShipmentStep, status: string, isFromWarehouse: boolean) {
  const from: readonly string[] = factoryShipmentSteps[step].from;
  return from.includes(status) && (step !== 'back' || isFromWarehouse || status === 'ready_to_ship');
}

/** Goods that one factory sends to another are signed for there; until then they can be taken back. */
export const factoryTransferSteps = {
  sign: { from: ['shipped'], to: 'arrived' },
} satisfies Record<string, Step<'shipped' | 'arrived'>>;

export const isOnItsWay = ({ status }: { readonly id: string; readonly status?: string | null }) =>
  (factoryTransferSteps.sign.from as readonly unknown[]).includes(status);

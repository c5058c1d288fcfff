/** From which statuses a step starts, where it leads, and the permit for shipments that it needs. */
type Step<Status> = {
  from: readonly Status[];
  to: Status;
  permit?: 'approve' | 'pass_ship' | 'pass_receive';
};

export type ShipmentStatus =
  'pending' | 'picking' | 'allocate_finished' | 'ready_to_ship' | 'shipped' | 'delivered' | 'rejected';

const steps = <Name extends string>(table: Record<Name, Step<ShipmentStatus>>) => table;

/** How a shipment goes on. The server moves it by this table; the app offers what it allows. */
export const shipmentSteps = steps({
  approve: { from: ['pending'], to: 'picking', permit: 'approve' },
  refuse: { from: ['pending'], to: 'rejected', permit: 'approve' },
  allocate_finish: { from: ['picking'], to: 'allocate_finished' },
  approve_ship: { from: ['allocate_finished'], to: 'ready_to_ship', permit: 'approve' },
  ship: { from: ['picking', 'allocate_finished', 'ready_to_ship'], to: 'shipped', permit: 'pass_ship' },
  receive: { from: ['shipped'], to: 'delivered', permit: 'pass_receive' },
  back: { from: ['allocate_finished', 'ready_to_ship', 'shipped'], to: 'picking', permit: 'pass_ship' },
});

/** A transfer between warehouses leaves as soon as it is picked. */
export const transferSteps = steps({
  approve: { from: ['pending'], to: 'picking', permit: 'approve' },
  refuse: { from: ['pending'], to: 'rejected', permit: 'approve' },
  ship: { from: ['picking'], to: 'shipped', permit: 'pass_ship' },
  receive: { from: ['shipped'], to: 'delivered', permit: 'pass_receive' },
});

export type ShipmentStep = keyof typeof shipmentSteps;
export type TransferStep = keyof typeof transferSteps;

export const hasLeft = (status?: ShipmentStatus) => status === 'shipped' || status === 'delivered';

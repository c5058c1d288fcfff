/** From which statuses a step starts, where it leads, and the permit that it needs. */
export type Step<Status, Permit = never> = { from: readonly Status[]; to: Status; permit?: Permit };

export type ShipmentStatus =
  'pending' | 'picking' | 'allocate_finished' | 'ready_to_ship' | 'shipped' | 'delivered' | 'rejected';

type ShipmentPermit = 'approve' | 'pass_ship' | 'pass_receive';

const steps = <Name extends string>(table: Record<Name, Step<ShipmentStatus, ShipmentPermit>>) => table;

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

export type SpotOrderPermit =
  'sales_functions' | 'allocate_functions' | 'pass_ship' | 'view_bill_document' | 'view_price';

/** The statuses of what is sold from the yard, on its way and off it, and what each is called. */
export const StatusLabelSpotOrderShipment = {
  picking: '待配货',
  confirming: '待确认',
  audit_pending: '待审核',
  ready_to_ship: '待发货',
  shipped: '已发货',
  discard: '已作废',
};

export type StatusSpotOrderShipment = keyof typeof StatusLabelSpotOrderShipment;

/** Where less or more was picked than was asked for, an approval stands between `confirmed` and its end. */
export const spotOrderSteps = {
  alloc_completed: { from: ['picking'], to: 'confirming', permit: 'allocate_functions' },
  back_to_alloc: { from: ['confirming'], to: 'picking', permit: 'allocate_functions' },
  confirmed: { from: ['confirming'], to: 'ready_to_ship', permit: 'sales_functions' },
  ship: { from: ['ready_to_ship'], to: 'shipped', permit: 'pass_ship' },
  cancel: {
    from: ['picking', 'confirming', 'audit_pending', 'ready_to_ship'],
    to: 'discard',
    permit: 'sales_functions',
  },
} satisfies Record<string, Required<Step<StatusSpotOrderShipment, SpotOrderPermit>>>;

export type SpotOrderStep = keyof typeof spotOrderSteps;

export const hasLeft = (status?: ShipmentStatus) => status === 'shipped' || status === 'delivered';

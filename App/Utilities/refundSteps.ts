import type { Step } from './shipmentSteps';

type Return = 'to_be_confirmed' | 'in_store' | 'return_finished';
type Repair = 'to_be_confirmed' | 'repairing' | 'repair_finished';

/**
 * How goods go on that customers send back: for good, or to be mended. The server moves a refund by this table, and tells
 * the app with each refund what may be done next; what leads on stands before what leads back.
 */
export const refundSteps = {
  return: {
    store: { from: ['to_be_confirmed'], to: 'in_store' },
    finish: { from: ['in_store'], to: 'return_finished' },
    reopen: { from: ['in_store'], to: 'to_be_confirmed' },
  } satisfies Record<string, Step<Return>>,
  repair: {
    repair: { from: ['to_be_confirmed'], to: 'repairing' },
    finish: { from: ['repairing'], to: 'repair_finished' },
  } satisfies Record<string, Step<Repair>>,
};

export type RefundType = keyof typeof refundSteps;
export type RefundStep<Type extends RefundType = RefundType> = Type extends RefundType
  ? keyof (typeof refundSteps)[Type]
  : never;

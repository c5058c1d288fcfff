import type { Step } from './shipmentSteps';

export type PreorderStatus = 'picking' | 'completed';

/** How stock is kept for a customer: once all of it is held, the days count. */
export const preorderSteps = {
  finish: { from: ['picking'], to: 'completed' },
  cancel: { from: ['completed'], to: 'picking' },
} satisfies Record<string, Step<PreorderStatus>>;

export type PreorderStep = keyof typeof preorderSteps;

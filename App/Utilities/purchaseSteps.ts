import type { Step } from './shipmentSteps';

/** How a purchase goes on. Its approval decides on the first two steps; while it is confirmed, nothing of it changes. */
export const purchaseSteps = {
  approve: { from: ['auditing'], to: 'purchased' },
  refuse: { from: ['auditing'], to: 'rejected' },
  arrive: { from: ['purchased'], to: 'arrived' },
  reopen: { from: ['arrived'], to: 'purchased' },
} satisfies Record<string, Step<'auditing' | 'purchased' | 'arrived' | 'rejected'>>;

export type PurchaseStep = keyof typeof purchaseSteps;

/**
 * How goods go on that the company sends back: for good, only on paper, or to be exchanged. The server tells the app with
 * each refund what may be done next.
 */
export const purchaseRefundSteps = {
  return: {
    finish: { from: ['to_be_confirmed'], to: 'return_finished' },
  } satisfies Record<string, Step<'to_be_confirmed' | 'return_finished'>>,
  financial: {
    finish: { from: ['to_be_confirmed'], to: 'financial_finished' },
  } satisfies Record<string, Step<'to_be_confirmed' | 'financial_finished'>>,
  exchange: {
    send: { from: ['to_be_confirmed'], to: 'exchanging' },
    finish: { from: ['exchanging'], to: 'exchange_finished' },
  } satisfies Record<string, Step<'to_be_confirmed' | 'exchanging' | 'exchange_finished'>>,
};

export type PurchaseRefundType = keyof typeof purchaseRefundSteps;

/** Whether goods may still be sent back. */
export const sendsGoods = (type: PurchaseRefundType, status: string | null) =>
  type !== 'financial' &&
  Object.values<Step<string>>(purchaseRefundSteps[type] ?? purchaseRefundSteps.exchange).some(({ from }) =>
    from.includes(status ?? ''),
  );

/** Whether that step of a refund is the last one before which its goods should have gone back. */
export const endsSending = (type: PurchaseRefundType, status: string | null, action: string) => {
  const steps: Partial<Record<string, Step<string>>> = purchaseRefundSteps[type] ?? {};
  return sendsGoods(type, status) && !sendsGoods(type, steps[action]?.to ?? status);
};

import type { Terms } from '@/Forms/productLine/linesToKeep';
import { flowDraft, type Taken } from '@/Forms/wizard/flowDraft';
import type { OrderValue } from '../orderValue';

/** What was taken down of a new order. */
export const orderFlowDraft = flowDraft<OrderValue>('orderFormDraft');

export type TakenOrder = Taken<OrderValue>;

/** What the prices of the lines, and the lines of a sample, hang on. */
export const termsOf = (order: OrderValue): Terms & { sampleId?: string } => ({
  customerId: order.organization_id?.value,
  currency: order.currencyUnitAndExchangeRate?.picker?.value,
  sampleId: order.strikeOff?.value,
});

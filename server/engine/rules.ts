import type { Company } from './company.ts';
import type { Row } from './records.ts';

type Args = Record<string, any>;

/**
 * What the contract can't say: one flat table per area in server/rules/. Rules never see voided records, and a
 * change that throws is undone as a whole.
 */
export type Rules = {
  /**
   * `'Query.viewer'`, `'Mutation.passOrderStatus'` (with its input) answer a root field; `'Order.overdue'` and
   * `'OrderPage.totalAmount'` (with the page and its `rows`) a field.
   */
  [field: `Query.${string}`]: (args: Args, company: Company) => unknown;
  [field: `Mutation.${string}`]: (input: Args, company: Company) => unknown;
  [field: `${string}.${string}`]: (source: any, args: any, company: Company) => unknown;
  /** `'Order?issue'`: whether a record passes this filter. */
  [filter: `${string}?${string}`]: (row: Row, value: any, company: Company, args: Args) => unknown;
  /** `'BatchCloth^VatCount'`: what this order sorts by. */
  [order: `${string}^${string}`]: (row: Row, company: Company) => string | number | undefined;
  /** `'new Order'`: what a new record holds beyond what was sent. */
  [create: `new ${string}`]: (input: Args, company: Company) => Args;
  /** `'keeps Customer'`: paths to the records that must be voided first. */
  [blockers: `keeps ${string}`]: readonly string[];
  /** `'parts Order'`: paths to what is voided with it. */
  [parts: `parts ${string}`]: readonly string[];
};

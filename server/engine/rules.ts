import { getNamedType } from 'graphql';
import type { Company } from './company.ts';
import { nodesOf } from './contract.ts';
import type { Row } from './records.ts';
import type { Shape } from './shape.ts';

type Args = Record<string, any>;

/**
 * What the contract can't say: one flat table per area in server/rules/. Rules never see voided records, and a
 * change that throws is undone as a whole.
 */
export type Rules = {
  /**
   * `'Order.overdue'` answers a field, `'OrderPage.totalAmount'` one of a page with its `rows`; `'Query.viewer'` a
   * query with its arguments, `'Mutation.passOrderStatus'` a mutation with its input: without a word it has succeeded.
   */
  [field: `${string}.${string}`]: (source: any, company: Company, args: any) => unknown;
  /** `'Order?issue'`: whether a record passes this filter. */
  [filter: `${string}?${string}`]: (row: Row, value: any, company: Company, args: Args) => unknown;
  /** `'BatchCloth^VatCount'`: what this order sorts by. */
  [order: `${string}^${string}`]: (row: Row, company: Company) => string | number | undefined;
  /** `'sees Customer'`: whether the viewer may see a record; asked for alone, it is refused with 40001. */
  [sight: `sees ${string}`]: (row: Row, company: Company) => boolean;
  /**
   * `'may updateSetting'`: whether the viewer may do this; else refused with 40002. `'may *'` is asked before all others,
   * for every `change` with its `input`.
   */
  [permission: `may ${string}`]: (input: Args, company: Company) => boolean;
  /** `'shows OrderItem.cost'`: whether an answer tells the viewer this field; else it is null there. */
  [secret: `shows ${string}.${string}`]: (row: Row, company: Company) => boolean;
  /** `'new Order'`: what a new record holds beyond what was sent. */
  [create: `new ${string}`]: (input: Args, company: Company) => Args;
  /** `'keeps Customer'`: paths to the records that must be voided first, or what finds them. */
  [blockers: `keeps ${string}`]: readonly (string | ((row: Row, company: Company) => Row[]))[];
  /** `'called Order'`: the name under which it is listed as a blocker. */
  [name: `called ${string}`]: string;
  /** `'parts Order'`: paths to what is voided with it. */
  [parts: `parts ${string}`]: readonly string[];
  /** `'voided Order'`: what becomes of the others once it is voided. */
  [end: `voided ${string}`]: (row: Row, company: Company) => void;
  /** `'merged Factory'`: what follows once others have become this one. */
  [union: `merged ${string}`]: (row: Row, company: Company) => void;
  /** `'ages Preorder'`: what a new day makes of a record, before anybody asks that day. */
  [day: `ages ${string}`]: (row: Row, company: Company) => void;
  /**
   * `'decided Refund'`: what becomes of a record once an approval of it is approved or refused, as its `status` says.
   * An approved void needs no rule: the record is voided.
   */
  [decision: `decided ${string}`]: (row: Row, approval: Row, company: Company) => void;
};

/** The rules that speak of something the contract doesn't have. */
export function strayRules(shape: Shape) {
  const problems: string[] = [];
  for (const [name, rule] of Object.entries(shape.rules)) {
    if (name === 'may *') continue;
    const [type, field] = name
      .replace(/^(new|sees|shows|may|keeps|called|parts|voided|merged|ages|decided) /, '')
      .split(/[.?^]/);
    const known = name.startsWith('may ') ? shape.fields('Mutation')[type] : shape.schema.getType(type);
    if (!known || (name.includes('.') && !shape.fields(type)[field]))
      problems.push(`${name}: not in the contract`);
    for (const path of Array.isArray(rule) && known ? rule : []) {
      if (typeof path !== 'string') continue;
      try {
        const named = getNamedType(shape.path(type, path).type);
        const kind = (nodesOf(named) ?? named).name;
        if (name.startsWith('keeps ') && !shape.rules[`called ${kind}`]) problems.push(`${kind} has no name`);
      } catch (error) {
        problems.push(`${name}: ${(error as Error).message}`);
      }
    }
  }
  return problems;
}

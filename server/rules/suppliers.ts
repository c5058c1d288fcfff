import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { grouped } from './customers.ts';
import { advanceLine, ledger, owed } from './ledger.ts';
import { isGranted } from './permits.ts';
import { moneyLine, sum } from './quantities.ts';

/** What a factory or a supplier is owed, in each currency. */
const owedTo = (company: Company, { __typename, id }: Row) =>
  moneyLine(owed(ledger(company, __typename, id)).filter(({ value }) => value));

/** What the company has paid a factory or a supplier in advance, in its own currency. */
export const paidAhead = ({ id }: Row, company: Company) =>
  sum(
    company.records
      .leadingTo('Deposit', 'receiverId', id)
      .filter(({ received, currencyUnit }) => !received && (currencyUnit ?? 'rmb') === 'rmb')
      .map((deposit) => company.read(deposit, 'amount')),
  );

/** Whether a factory or a supplier is still owed money. */
export const isOwed = (row: Row, wanted: boolean, company: Company) => !wanted || !!owedTo(company, row);

export const byInitial =
  (type: 'Factory' | 'Supplier', field: string) => (args: object, company: Company) => {
    const seesAmounts = isGranted(company, type, 'view_amounts');
    return grouped(
      company.search(type, field, args).map((row) => ({
        id: row.id,
        name: row.name as string,
        number: row.number ?? null,
        phone: row.phone ?? null,
        ...(seesAmounts && {
          remainder_amount: owedTo(company, row),
          deposit_amount: advanceLine(row, company),
        }),
      })),
    );
  };

/** `GC109`: the next free number of the kind. */
export function numbered(company: Company, type: string, prefix: string) {
  let last = 100;
  for (const { number } of company.records.every(type)) {
    if (number?.startsWith(prefix))
      last = Math.max(last, Number.parseInt(number.slice(prefix.length), 10) || 0);
  }
  return prefix + (last + 1);
}

export const suppliers: Rules = {
  'Supplier.depositAmount': paidAhead,
  'Supplier?withRemainderAmount': isOwed,
  'Mutation.createSupplier': (input, company) => ({
    supplier: company.create('Supplier', {
      ...input,
      number: input.number || numbered(company, 'Supplier', 'GY'),
    }),
    error: null,
  }),
  'Query.suppliersGrouped': byInitial('Supplier', 'suppliersGrouped'),
};

/*
 * Works out an account's balance when it is read and lists the changes and transfers that lead to
 * it. Query.account hangs its remaining arguments on the account as `asked`, from where both list
 * fields take them to narrow their rows. The mutations look up the accounts and refuse bad input
 * before they write.
 */
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { movementsOf } from './ledger.ts';
import { rounded, sum } from './quantities.ts';

type Input = Record<string, any>;

/** The newest first, as far as the account was asked for with a period or an amount. */
function narrowed(rows: readonly Row[], { startDate, endDate, amount }: Input = {}) {
  // Days are compared as text, which needs year-first dates. A row without either date counts as
  // '': any startDate drops it, while an endDate alone keeps it.
  const dayOf = ({ transferedAt, createdAt }: Row): string => (transferedAt ?? createdAt ?? '').slice(0, 10);
  return rows
    .filter(
      (row) =>
        (!startDate || dayOf(row) >= startDate) &&
        (!endDate || dayOf(row) <= endDate) &&
        (typeof amount !== 'number' || Math.abs(row.amount) === Math.abs(amount)),
    )
    .toSorted((one, other) => (dayOf(one) < dayOf(other) ? 1 : -1));
}

export const accounts: Rules = {
  'keeps Account': [
    'ReceivableItem.account',
    'PayableItem.account',
    'Deposit.account',
    'AccountTransfer.fromAccount',
    'AccountTransfer.toAccount',
  ],
  'Query.account': ({ id, ...asked }, company) => {
    const account = company.find('Account', id);
    // The spread makes a new object, so `asked` stays off the row that was found.
    return account ? { ...account, asked } : null;
  },
  'Account.amount': (account, company) =>
    rounded((account.initialAmount ?? 0) + sum(movementsOf(account, company).map(({ change }) => change))),
  'Account.accountChanges': ({ id, asked }, company) =>
    narrowed(company.records.leadingTo('AccountChange', 'accountId', id), asked),
  'Account.accountTransfers': ({ id, asked }, company) => {
    const transfers = ['fromAccountId', 'toAccountId'].flatMap((key) =>
      company.records.leadingTo('AccountTransfer', key, id),
    );
    // A transfer found under both keys is listed once; the Set goes by object identity.
    return narrowed([...new Set(transfers)], asked).map((transfer) => ({
      ...transfer,
      transferIn: transfer.toAccountId === id,
    }));
  },

  'Mutation.updateAccount': ({ id, currencyUnit, ...input }, company) => {
    const account = company.need('Account', id);
    // Naming the same unit again passes, but it is taken out of `input` and so isn't written.
    if (currencyUnit && currencyUnit !== account.currencyUnit) throw new Refusal('账户的货币单位不能修改');
    company.update('Account', id, input);
  },
  'Mutation.createAccountChange': (input, company) => {
    company.need('Account', input.accountId);
    if (!input.amount) throw new Refusal('请填写金额');
    company.create('AccountChange', input);
  },
  'Mutation.createAccountTransfer': transfer,
};

function transfer({ fromAccountId, toAccountId, amount, exchangeRate, ...about }: Input, company: Company) {
  company.need('Account', fromAccountId);
  company.need('Account', toAccountId);
  if (fromAccountId === toAccountId) throw new Refusal('转出账户和转入账户不能相同');
  // Negated so that a missing rate or NaN is refused too, which `<= 0` would let through.
  if (!(exchangeRate > 0)) throw new Refusal('汇率不允许为 0 或为负数');
  if (!amount) throw new Refusal('请填写金额');
  // An amount of 200 at a rate of 0.5 gives 100.
  const exchangeAmount = rounded(amount * exchangeRate);
  company.create('AccountTransfer', {
    ...about,
    fromAccountId,
    toAccountId,
    amount,
    exchangeRate,
    exchangeAmount,
  });
}

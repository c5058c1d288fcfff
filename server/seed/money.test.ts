/*
 * Checks that the bills of the seeded company agree with the documents behind them, with the
 * customers' ledgers and with the payments. The tests share one company, and the first runs `bill`
 * on it again, so the later ones read the state after that run.
 */
import { createServer } from '../createServer.ts';
import { bill } from '../rules/bills.ts';
import { ledger, owed } from '../rules/ledger.ts';
import { money } from '../rules/quantities.ts';
import { seed } from './company.ts';

const { company } = createServer({ seed });

test('every bill says what its document says, and none was paid twice or later than now', () => {
  const documents = [
    'Shipment',
    'Refund',
    'Reception',
    'RawClothsTransfer',
    'RawClothsReception',
    'PurchaseRefund',
  ];
  // Ids and amounts are taken out before billing again, in the order of the records. A changed
  // amount, an extra bill or a missing one then breaks the comparison.
  const before = [...company.all('Receivable'), ...company.all('Payable')].map(({ id, amount }) => [
    id,
    amount,
  ]);
  for (const document of documents.flatMap((type) => company.all(type))) bill(company, document);
  const after = [...company.all('Receivable'), ...company.all('Payable')].map(({ id, amount }) => [
    id,
    amount,
  ]);
  expect(after).toEqual(before);
  const items = [...company.all('ReceivableItem'), ...company.all('PayableItem')];
  // Receivable items carry `receivedAt`, payable ones `payedAt`. An item with neither passes,
  // since comparing undefined gives false.
  expect(items.filter((item) => (item.receivedAt ?? item.payedAt) > company.now())).toEqual([]);
  // Bills of zero or less are left out, because a negative remainder there doesn't mean that too
  // much was paid.
  const paid = company.all('Payable').filter(({ amount }) => amount > 0);
  expect(paid.filter((each) => company.read(each, 'remainderAmount') < 0)).toEqual([]);
});

test("what customers owe is the sum of their bills' remainders", () => {
  const remainders = (type: string) =>
    money(
      company.all(type).map((row) => ({
        value: company.read(row, 'remainderAmount'),
        currencyUnit: row.currencyUnit,
      })),
    );
  const accounts = company.all('Customer').flatMap(({ id }) => owed(ledger(company, 'Customer', id)));
  // `toEqual` minds the order of a list, so both sides are sorted by currency first.
  const sorted = (amounts: ReturnType<typeof money>) =>
    amounts.toSorted((one, other) => (one.currencyUnit < other.currencyUnit ? -1 : 1));
  expect(sorted(money(accounts))).toEqual(sorted(remainders('Receivable')));
});

test.each([
  ['Receivable', 'status', ['pending', 'partial', 'completed']],
  ['Payable', 'status', ['pending', 'partial', 'completed']],
  ['Payable', 'receiverType', ['Factory', 'Supplier', 'Relevance', 'Employee', 'LogisticsCompany']],
  ['Payable', 'currencyUnit', ['rmb', 'usd']],
  ['ReceivableItem', 'type', ['normal', 'advance']],
  ['Deposit', 'received', [true, false]],
])('there are some of each kind: %s.%s', (type, field, kinds) => {
  const found = new Set(company.all(type).map((row) => company.read(row, field)));
  // Lists the kinds that are missing, so that a failure names them.
  expect(kinds.filter((kind) => !found.has(kind))).toEqual([]);
});

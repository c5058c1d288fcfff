/*
 * Sets up the money side of the seeded company. Accounts, transfers, rates and fund types come
 * first. Then shipments that have left and are not free are billed, some get a freight charge, and
 * a share of the bills is paid through `pay`. Last, open orders receive deposits, and a few that
 * have none ask to skip them. Shipments, orders and employees must already be stored, because
 * everything here is read from them.
 */
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { bill } from '../rules/bills.ts';
import { assignDeposit, takeDeposit } from '../rules/deposits.ts';
import { pay } from '../rules/payments.ts';
import { add, date, day, dice, offsetOf, past } from './dice.ts';

/** The company's accounts, with what each held at the start of the year. */
const accounts: [name: string, bank: string, currencyUnit: string, initialAmount: number][] = [
  ['基本户', '中国银行柯桥支行', 'rmb', 8_286_400],
  ['一般户', '工商银行轻纺城支行', 'rmb', 432_150],
  ['外币户', '中国银行柯桥支行', 'usd', 86_300],
  ['现金', '', 'rmb', 12_480],
];

/** What was shipped is owed; most of it has been paid by the day it is due. */
export function seedReceivables(company: Company) {
  const chance = dice(79);
  // The index gives each bank account its own ending, 7701 for the first row and 7703 for the
  // third.
  const kept = accounts.map(([name, bankName, currencyUnit, initialAmount], index) =>
    add(company, 'Account', {
      name,
      number: bankName ? `3305 0165 ${7701 + index}` : 'XJ',
      accountName: '绍兴锦程纺织有限公司',
      bankName,
      currencyUnit,
      initialAmount,
    }),
  );
  // The first account in a currency wins, so rmb goes to the first row of `accounts` although
  // three rows hold rmb. The currency must have an account in that table.
  const accountFor = (currencyUnit: string) =>
    kept.find((account) => account.currencyUnit === currencyUnit)!.id;
  // Names are given by position, so reordering `accounts` changes which account the transfers and
  // the cash count touch.
  const [main, second, foreign, cash] = kept as [Row, Row, Row, Row];
  const transfers: [from: Row, to: Row, amount: number, exchangeRate: number, reason: string][] = [
    [second, cash, 5000, 1, '备用金'],
    [main, cash, 5000, 1, '备用金'],
    [foreign, main, 30_000, 7.1, '结汇'],
  ];
  // Transfers lie 20 days apart, on days -3, -23 and -43. The exchanged amount is rounded to a
  // whole unit: 30,000 at 7.1 becomes 213,000.
  for (const [index, [from, to, amount, exchangeRate, reason]] of transfers.entries()) {
    const values = { amount, exchangeRate, reason, exchangeAmount: Math.round(amount * exchangeRate) };
    add(company, 'AccountTransfer', {
      ...values,
      transferedAt: date(-index * 20 - 3),
      fromAccountId: from.id,
      toAccountId: to.id,
      createdAt: day(-index * 20 - 3),
    });
  }
  for (const title of ['绍兴锦程纺织有限公司', '绍兴锦程进出口有限公司']) {
    add(company, 'InvoiceTitle', { title });
  }
  // Rates are in rmb for one unit. The currency transfer above carries its own 7.1, so a new usd
  // rate here does not alter it.
  for (const [currencyUnit, exchangeRate] of Object.entries({ rmb: 1, usd: 7.12, eur: 7.78, jpy: 0.048 })) {
    add(company, 'ExchangeRate', { currencyUnit, toCurrencyUnit: 'rmb', exchangeRate });
  }
  const funds = ['货款', '退货退款', '样品费', '运费', '版费'].map(
    (name) => add(company, 'FundType', { name }).id,
  );
  // At least one accountant must exist, since `clerks[0]` signs nearly everything below.
  const clerks = company.all('Employee').filter(({ position }) => position === 'accountant');
  add(company, 'AccountChange', {
    accountId: cash.id,
    amount: -36.5,
    note: '现金盘点差额',
    creatorId: clerks[0]!.id,
    createdAt: day(-12, '17:30:00'),
  });

  for (const shipment of company.all('Shipment')) {
    if (!shipment.shippedAt || shipment.free) continue;
    const { customerId, currencyUnit, orderId } = shipment;
    const sent = offsetOf(shipment.shippedAt);
    const made = bill(company, shipment);
    // Without a bill there is nothing to charge freight beside or to pay, so the whole shipment is
    // passed over.
    if (!made) continue;
    const receivable = company.records.put({
      ...made,
      creatorId: clerks[0]!.id,
      createdAt: shipment.shippedAt,
    });
    const { dueAt } = receivable;
    // About 6% of the bills get a second receivable for freight with the same due date. A draw of
    // 6 makes it 60. `funds[3]` is the freight entry, which ties this to the order of the fund
    // names. The payments below settle only the main bill.
    if (chance.chance(0.06)) {
      add(company, 'Receivable', {
        customerId,
        currencyUnit,
        associatedOrderId: orderId,
        fundTypeId: funds[3],
        reason: '代垫运费',
        amount: chance.between(6, 40) * 10,
        receiveableType: 'BaseShipment',
        receiveableId: shipment.id,
        shipmentId: shipment.id,
        debtAt: shipment.shippedAt,
        dueAt,
        takeIntoOverdue: true,
        creatorId: clerks[0]!.id,
        createdAt: shipment.shippedAt,
      });
    }

    // The older the shipment, the likelier it is paid: sent on day -70 it has a 92% chance, on day
    // -30 60%, on day -10 15%. Day -60 itself still falls in the middle group.
    const paid = chance.chance(sent < -60 ? 0.92 : sent < -20 ? 0.6 : 0.15);
    if (!paid) continue;
    // Payment comes at least 3 days after shipping, within the time to the due date, and is held
    // at day 0. Sent on day -30 with a draw of 40, it would land on day 10 and is moved to 0.
    const receivedAt = past(Math.min(0, sent + chance.between(3, offsetOf(dueAt) - sent)), '15:20:00');
    const creatorId = chance.one(clerks).id;
    const book = (amount: number, about: object) =>
      company.records.put({
        ...pay(company, 'Receivable', receivable, { amount, receivedAt, ...about }),
        creatorId,
        createdAt: receivedAt,
      });
    const part = chance.chance(0.2) ? 0.5 : 1;
    const received = Math.round(receivable.amount * part * 100) / 100;
    const cents = Math.round((received % 10) * 100) / 100;
    // Despite its name, `cents` is all that exceeds a multiple of ten. Of 1234.56 received, 4.56
    // may be waived and 1230 is booked as money. A sum that divides by ten has nothing to waive.
    const rounding = chance.chance(0.3) && cents > 0 ? cents : 0;
    book(Math.round((received - rounding) * 100) / 100, {
      accountId: accountFor(currencyUnit),
      title: '绍兴锦程纺织有限公司',
    });
    // The waived rest is booked as a deduction without an account, so both bookings together make
    // up `received`.
    if (rounding) book(rounding, { deduction: true, reason: '抹零' });
  }

  const open = company.all('Order').filter(({ completedAt }) => !completedAt);
  for (const [index, order] of chance.some(open, 40).entries()) {
    const { customerId, currencyUnit } = order;
    // Deposits 0, 4, 8 and so on are taken without an order. Of these, every second one (0, 8, 16)
    // has half its amount assigned to the order further down.
    const isFree = index % 4 === 0;
    const amount = chance.between(5, 80) * (currencyUnit === 'usd' ? 150 : 1000);
    const made = takeDeposit(company, {
      customerId,
      currencyUnit,
      amount,
      accountId: accountFor(currencyUnit),
      settledAt: order.createdAt,
      depositableType: 'Order',
      depositableId: isFree ? null : order.id,
    });
    const about = { operatorId: clerks[0]!.id, creatorId: clerks[0]!.id, createdAt: order.createdAt };
    // Stored before it is assigned, because `part` refers to the deposit only by its id.
    company.records.put({ ...made, ...about });
    // Some are meant for an order in part.
    const part = { id: made.id, depositableType: 'Order', depositableId: order.id, amount: amount / 2 };
    if (index % 8 === 0) assignDeposit(part, company);
  }
  // Worked out after the deposits are taken, so that orders which just received one drop out.
  const unpaid = open.filter((each) => !company.list(each, 'deposits').length);
  for (const order of unpaid.filter((each) => company.read(each, 'orderType.depositRecipe')).slice(-3)) {
    const depositRecipe = company.read(order, 'orderType.depositRecipe');
    // Fetches the order again instead of spreading `order`, which was read before the deposits
    // were assigned.
    company.records.put({ ...company.need('Order', order.id), depositRecipe });
    add(company, 'SkipDepositsApplication', {
      orderId: order.id,
      applicationType: 'normal',
      note: '发货前付清',
    });
  }
}

/*
 * Creates what the company owes: bills for goods and processing, fees of strike-offs, sundry
 * costs, deposits paid out and expense claims of staff. Goods documents go through the billing
 * rule first, and the resulting payables are then numbered, dated and perhaps paid. Deposits and
 * claims use their own rules for settlement and approval. The documents must have been seeded
 * before, as must an accountant and at least one account, factory and logistics company.
 */
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { openApproval } from '../rules/approvals.ts';
import { bill } from '../rules/bills.ts';
import { takeDeposit } from '../rules/deposits.ts';
import { pay } from '../rules/payments.ts';
import { add, day, dice, numbers, offsetOf, past } from './dice.ts';

/** What factories and suppliers are owed, and what staff have laid out. */
export function seedPayables(company: Company) {
  const chance = dice(131);
  // Taken by position: the second type is for processing and the last three become the expenses.
  // The first and third are created as well but need no name here.
  const [, processed, , ...expenses] = ['采购应付', '加工应付', '采购退款', '差旅费', '快递费', '招待费'].map(
    (name) => add(company, 'PayableType', { name }).id,
  );
  const clerk = company.all('Employee').find(({ position }) => position === 'accountant')!;
  const [account] = company.all('Account');

  const number = numbers('YF');

  /** What is older is paid, mostly in full. */
  const payFor = (payable: Row, offset: number) => {
    // Nothing is paid on an amount of zero or less. Payables from the last 39 days are paid about
    // one time in five, older ones without a draw.
    if (payable.amount <= 0 || (offset > -40 && !chance.chance(0.2))) return;
    // Payment follows 30 days after the debt but not later than today: -50 is paid at -20, and -10
    // at 0.
    const payedAt = past(Math.min(0, offset + 30), '10:40:00');
    // About one payment in five covers just half: 860 becomes 430.
    const amount = chance.chance(0.8) ? payable.amount : Math.round(payable.amount / 2);
    const paid = pay(company, 'Payable', payable, { amount, payedAt, accountId: account.id });
    company.records.put({ ...paid, creatorId: clerk.id, createdAt: payedAt });
  };

  // Some of what factories passed on is settled by grades.
  for (const transfer of company
    .all('RawClothsTransfer')
    .filter(({ status }) => status === 'arrived')
    .slice(0, 6)) {
    const { quantityUnit, batchCount, quantity } = transfer;
    const grade = (name: string, share: number, generalPrice: number) => ({
      name,
      mode: 'general',
      generalQuantity: quantity * share,
      generalBatchCount: Math.round(batchCount * share),
      generalPrice,
      quantityUnit,
    });
    // Each grade takes half, so 600 in 6 batches becomes 300 in 3 batches at 2.4 and the same at
    // 1.8. This has to be stored before the loop below reads the transfers, or they would be
    // billed without their grades.
    const financialQuantities = [grade('A', 0.5, 2.4), grade('B', 0.5, 1.8)];
    company.records.put({ ...transfer, financialQuantities });
  }
  const kinds = ['Reception', 'RawClothsTransfer', 'RawClothsReception', 'PurchaseRefund'];
  // Goods that come in parts are billed together, with their purchase.
  const bills = new Map<string, [payable: Row, document: Row]>();
  // Several documents may return the same payable. Keying by its id keeps one entry with the
  // latest version and the last document, so it is numbered and paid once, after the other parts
  // have been added.
  for (const document of kinds.flatMap((type) => company.all(type))) {
    const made = bill(company, document);
    if (made) bills.set(made.id, [made, document]);
  }
  for (const [made, document] of bills.values()) {
    // The date of arrival comes first, then that of handling, then that of creation. A date still
    // to come is pulled back to today.
    const offset = Math.min(0, offsetOf(document.arrivedAt ?? document.handledAt ?? document.createdAt));
    payFor(
      company.records.put({
        ...made,
        number: number(offset),
        debtAt: day(offset),
        creatorId: clerk.id,
        createdAt: past(offset, '17:10:00'),
      }),
      offset,
    );
  }
  for (const task of company
    .all('StrikeOff')
    .filter(({ status }) => status === 'finished')
    .slice(0, 10)) {
    const item = company.need('StrikeOffItem', task.itemId);
    const offset = offsetOf(task.createdAt);
    // The debt is to the factory that made the strike-off, while the sample item is what it is
    // owed for. The amount is twice the item's price.
    const payable = add(company, 'Payable', {
      number: number(offset),
      payableTypeId: processed,
      amount: item.price * 2,
      payeeType: 'Sample',
      payeeId: item.id,
      receiverType: 'Factory',
      receiverId: item.factoryId,
      currencyUnit: 'rmb',
      debtAt: day(offset),
      dueAt: day(offset + 45),
      creatorId: clerk.id,
      createdAt: past(offset, '17:10:00'),
    });
    payFor(payable, offset);
  }

  const partners = ['绍兴海关报关行', '柯桥轻纺城物业', '锦程进出口代理'].map((name) =>
    add(company, 'Relevance', { name }),
  );
  const [carrier] = company.all('LogisticsCompany');
  const fees: [receiver: Row, amount: number, currencyUnit: string, reason: string][] = [
    [partners[0]!, 860, 'rmb', '报关费'],
    [partners[1]!, 12_000, 'rmb', '门市租金'],
    [partners[2]!, 1250, 'usd', '海运费'],
    [carrier!, 436, 'rmb', '本月快递费'],
  ];
  for (const [index, [receiver, amount, currencyUnit, reason]] of fees.entries()) {
    // The four fees fall 2, 11, 20 and 29 days back. They don't pass through payFor, so no payment
    // is made for them here.
    const offset = -index * 9 - 2;
    add(company, 'Payable', {
      number: number(offset),
      payableTypeId: expenses[1],
      receiverType: receiver.__typename,
      receiverId: receiver.id,
      amount,
      currencyUnit,
      exchangeRate: currencyUnit === 'usd' ? 7.12 : 1,
      reason,
      debtAt: day(offset),
      dueAt: day(offset + 30),
      creatorId: clerk.id,
      createdAt: day(offset, '15:10:00'),
    });
  }
  const [factory] = company.all('Factory');
  for (const [index, purchase] of company
    .all('RawClothsReception')
    .filter(({ status }) => status === 'purchased')
    .slice(0, 3)
    .entries()) {
    const { shipperType: receiverType, shipperId: receiverId } = purchase;
    // The third deposit goes to the first factory and names no purchase, so it isn't bound to one.
    // The amounts are 10,000, 15,000 and 20,000.
    const isFree = index === 2;
    const made = takeDeposit(company, {
      received: false,
      ...(isFree ? { receiverType: 'Factory', receiverId: factory!.id } : { receiverType, receiverId }),
      currencyUnit: 'rmb',
      amount: 10_000 + index * 5000,
      accountId: account.id,
      settledAt: purchase.createdAt,
      depositableType: 'RawClothsReception',
      depositableId: isFree ? null : purchase.id,
    });
    company.records.put({ ...made, creatorId: clerk.id, createdAt: purchase.createdAt });
  }

  const claims = numbers('BX');
  const [boss, manager, seller, ...others] = company.all('Employee').filter(({ leftAt }) => !leftAt);
  // The seller claims twice, and up to four others follow the first three people. Claims lie six
  // days apart, and each debt is dated 20 days after its claim.
  for (const [index, employee] of [boss, seller, seller, manager, ...others.slice(0, 4)].entries()) {
    const payable = add(company, 'Payable', {
      number: claims(-index * 6),
      payableTypeId: expenses[index % expenses.length],
      employeeId: employee.id,
      receiverType: 'Employee',
      receiverId: employee.id,
      repay: true,
      amount: chance.between(60, 1800),
      currencyUnit: 'rmb',
      debtAt: day(20 - index * 6),
      reason: ['拜访苏州客户', '寄样快递', '客户午餐'][index % 3],
      creatorId: employee.id,
      createdAt: day(-index * 6),
    });
    // The approval is opened in the employee's name with the boss as approver. It needs the stored
    // payable, so its id can be linked back just afterwards.
    const approval = openApproval(company.as({ viewer: employee }), payable, [boss.id]);
    company.records.put({ ...payable, creationAuditingId: approval.id });
  }
}

import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { openApproval } from '../rules/approvals.ts';
import { bill } from '../rules/bills.ts';
import { add, day, dice, numbers, offsetOf, past } from './dice.ts';

/** What factories and suppliers are owed, and what staff have laid out. */
export function seedPayables(company: Company) {
  const chance = dice(131);
  const [, processed, , ...expenses] = ['采购应付', '加工应付', '采购退款', '差旅费', '快递费', '招待费'].map(
    (name) => add(company, 'PayableType', { name }).id,
  );
  const clerk = company.all('Employee').find(({ position }) => position === 'accountant')!;
  const [account] = company.all('Account');

  const number = numbers('YF');

  /** What is older is paid, mostly in full. */
  const pay = (payable: Row, offset: number) => {
    if (payable.amount <= 0 || (offset > -40 && !chance.chance(0.2))) return;
    const payedAt = past(Math.min(0, offset + 30), '10:40:00');
    add(company, 'PayableItem', {
      payableId: payable.id,
      amount: chance.chance(0.8) ? payable.amount : Math.round(payable.amount / 2),
      currencyUnit: payable.currencyUnit,
      exchangeRate: 1,
      type: 'normal',
      payedAt,
      receiverType: payable.receiverType,
      receiverId: payable.receiverId,
      accountId: account.id,
      creatorId: clerk.id,
      createdAt: payedAt,
    });
  };

  const documents = ['Reception', 'RawClothsReception', 'PurchaseRefund'].flatMap((type) =>
    company.all(type),
  );
  for (const document of documents) {
    const made = bill(company, document);
    if (!made) continue;
    const offset = Math.min(0, offsetOf(document.arrivedAt ?? document.handledAt ?? document.createdAt));
    pay(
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
    pay(payable, offset);
  }

  const claims = numbers('BX');
  const [boss, manager, seller, ...others] = company.all('Employee').filter(({ leftAt }) => !leftAt);
  for (const [index, employee] of [boss, seller, seller, manager, ...others.slice(0, 4)].entries()) {
    const payable = add(company, 'Payable', {
      number: claims(-index * 6),
      payableTypeId: expenses[index % expenses.length],
      employeeId: employee.id,
      repay: true,
      amount: chance.between(60, 1800),
      currencyUnit: 'rmb',
      debtAt: day(20 - index * 6),
      reason: ['拜访苏州客户', '寄样快递', '客户午餐'][index % 3],
      creatorId: employee.id,
      createdAt: day(-index * 6),
    });
    const approval = openApproval(company.as({ viewer: employee }), payable, [boss.id]);
    company.records.put({ ...payable, creationAuditingId: approval.id });
  }
}

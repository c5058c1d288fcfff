import type { Company } from '../engine/company.ts';
import { openApproval } from '../rules/approvals.ts';
import { add, day, dice, numbers, offsetOf } from './dice.ts';

/** What factories and suppliers are owed, and what staff have laid out. */
export function seedPayables(company: Company) {
  const chance = dice(131);
  const [bought, processed, , ...expenses] = [
    '采购应付',
    '加工应付',
    '采购退款',
    '差旅费',
    '快递费',
    '招待费',
  ].map((name) => add(company, 'PayableType', { name }).id);
  const clerk = company.all('Employee').find(({ position }) => position === 'accountant')!;
  const [account] = company.all('Account');
  const number = numbers('YF');

  const owe = (about: Record<string, unknown>, offset: number) => {
    const payable = add(company, 'Payable', {
      number: number(offset),
      currencyUnit: 'rmb',
      debtAt: day(offset),
      dueAt: day(offset + 45),
      creatorId: clerk.id,
      createdAt: day(offset, '17:10:00'),
      ...about,
    });
    if (offset > -40 && !chance.chance(0.2)) return;
    add(company, 'PayableItem', {
      payableId: payable.id,
      amount: chance.chance(0.8) ? payable.amount : Math.round(payable.amount / 2),
      currencyUnit: 'rmb',
      exchangeRate: 1,
      payedAt: day(Math.min(0, offset + 30)),
      receiverType: payable.receiverType,
      receiverId: payable.receiverId,
      accountId: account.id,
      creatorId: clerk.id,
      createdAt: day(Math.min(0, offset + 30)),
    });
  };

  const received = company.all('Reception').filter(({ arrivedAt }) => arrivedAt);
  for (const reception of received.slice(-60)) {
    const amount = company
      .list(reception, 'items')
      .reduce((sum, { receivedQuantity, detailPrice }) => sum + receivedQuantity * detailPrice, 0);
    owe(
      {
        payableTypeId: processed,
        amount: Math.round(amount * 100) / 100,
        receiverType: 'Factory',
        receiverId: reception.factoryId,
        payeeType: 'Reception',
        payeeId: reception.id,
        associatedOrderId: reception.orderId,
      },
      offsetOf(reception.arrivedAt),
    );
  }
  for (const purchase of company.all('RawClothsReception').filter(({ status }) => status === 'arrived')) {
    const amount = company
      .list(purchase, 'items')
      .reduce((sum, { purchasedQuantity, price }) => sum + purchasedQuantity * price, 0);
    owe(
      {
        payableTypeId: bought,
        amount: Math.round(amount * 100) / 100,
        receiverType: purchase.shipperType,
        receiverId: purchase.shipperId,
        payeeType: 'RawClothsReception',
        payeeId: purchase.id,
      },
      offsetOf(purchase.handledAt),
    );
  }

  for (const task of company
    .all('StrikeOff')
    .filter(({ status }) => status === 'finished')
    .slice(0, 10)) {
    const item = company.need('StrikeOffItem', task.itemId);
    const made = {
      payeeType: 'Sample',
      payeeId: item.id,
      receiverType: 'Factory',
      receiverId: item.factoryId,
    };
    owe({ payableTypeId: processed, amount: item.price * 2, ...made }, offsetOf(task.createdAt));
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

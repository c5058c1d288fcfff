import type { Company } from '../engine/company.ts';
import { openApproval, tell } from '../rules/approvals.ts';
import { add, day, dice } from './dice.ts';

/**
 * One row per model. A second row for the same model would replace the values of the first,
 * because `seedProperties` writes the whole `properties` list anew.
 */
const properties: [model: string, name: string, values: string[]][] = [
  ['Customer', '主营品类', ['女装', '男装', '童装', '家纺', '运动服']],
  ['Product', '手感', ['柔软', '挺括', '滑爽', '蓬松']],
  ['ProductVariant', '后整理', ['磨毛', '丝光', '防水']],
  ['RawCloth', '纱支产地', ['山东', '新疆']],
];

/** What the company notes about its records beside their fields. */
export function seedProperties(company: Company) {
  const chance = dice(137);
  for (const [model, name, values] of properties) {
    const { id: propertyId } = add(company, 'Property', { name, attachedModel: model });
    for (const row of company.all(model)) {
      // About six records in ten get a value; the rest stay without one.
      if (chance.chance(0.6)) {
        company.records.put({ ...row, properties: [{ propertyId, name, value: chance.one(values) }] });
      }
    }
  }
}

/** Approvals that are asked for elsewhere than at an order: the newest records of their kind. */
const requests: [type: string, field: string, count: number, reason: string][] = [
  ['Customer', 'creationAuditing', 3, '新客户，账期 30 天'],
  ['Product', 'creationAuditing', 2, '新品建档'],
  ['Pattern', 'creationAuditing', 2, '新花型'],
  ['Shipment', 'delAuditing', 2, '客户改期，作废重开'],
  ['BatchCloth', 'delAuditing', 3, '布面破损，申请作废'],
  ['StockCheck', 'creationAuditing', 2, '盘点差异'],
];

/** What waits for somebody, and the small lists that forms choose from. */
export function seedOffice(company: Company) {
  const chance = dice(59);
  const staff = company.all('Employee').filter(({ leftAt }) => !leftAt);
  const [boss, manager, seller, ...others] = staff;

  const todos: [name: string, priority: string, due: number, by: typeof boss, shared: (typeof boss)[]][] = [
    ['和鸿运印染确认大货染色排期', 'urgent', 0, boss, [others[4]]],
    ['给云裳寄 3 月新色卡', 'normal', 2, seller, [boss]],
    ['核对 A 区库存差异', 'normal', -3, boss, [others[7]]],
    ['面料展样布清单', 'normal', 9, manager, [boss, seller]],
    ['催外贸订单船期', 'urgent', 1, seller, []],
  ];
  for (const [name, priority, due, { id: creatorId }, shared] of todos) {
    const assignments = shared.map((employee) => ({ employeeId: employee.id }));
    // Created four days before today or before the due date, whichever is earlier: due -3 gives
    // -7, due 9 gives -4.
    const more = { creatorId, dueAt: day(due, '18:00:00'), createdAt: day(Math.min(due, 0) - 4) };
    company.create('Todo', { name, desc: name, priority, ...more, assignments });
  }
  company.create('Todo', {
    name: '更新报价单模板',
    desc: '更新报价单模板',
    creatorId: boss.id,
    completedAt: day(-2),
  });

  // The last six open orders whose present status names somebody to approve it.
  const waiting = company
    .all('Order')
    .filter((order) => !order.completedAt && company.read(order, 'status.approverIds')?.length)
    .slice(-6);
  for (const order of waiting) {
    const approval = openApproval(company.as({ viewer: seller }), order, [manager.id], '大货投产前审核');
    // `seedNotices` picks orders by this id for its news about new orders to approve.
    company.records.put({ ...order, creationAuditingId: approval.id });
  }
  for (const [type, field, count, reason] of requests) {
    for (const row of company.all(type).slice(-count)) {
      const approval = openApproval(company.as({ viewer: seller }), row, [manager.id], reason);
      // The table names the field without its ending: `delAuditing` is written as `delAuditingId`.
      company.records.put({ ...row, [`${field}Id`]: approval.id });
    }
  }
  // The sender is drawn from the others, so the three who are told don't report to themselves.
  for (const order of company.all('Order').slice(-14)) {
    const text = `订单 ${order.orderNumber} 已到「${company.read(order, 'status.name')}」`;
    tell(
      company.as({ viewer: chance.one(others) }),
      [boss.id, manager.id, seller.id],
      order,
      'order.pass',
      text,
    );
  }

  for (const title of ['绍兴锦程纺织有限公司', '绍兴锦程进出口有限公司'])
    add(company, 'InvoiceTitle', { title });
  // Each rate says how many rmb one unit is worth. The 7.12 for usd is the rate that `seedOffers`
  // uses as well.
  for (const [currencyUnit, exchangeRate] of Object.entries({ rmb: 1, usd: 7.12, eur: 7.78, jpy: 0.048 })) {
    add(company, 'ExchangeRate', { currencyUnit, toCurrencyUnit: 'rmb', exchangeRate });
  }
  const [orderType] = company.all('OrderType');
  // The attribute belongs to one order type, the first, which must exist by now.
  add(company, 'CustomAttr', { name: '客户色号', attachableType: 'OrderType', attachableId: orderType.id });
  const shipmentType = add(company, 'ShipmentType', { name: '普通发货' });
  add(company, 'CustomAttr', { name: '箱唛', attachableType: 'ShipmentType', attachableId: shipmentType.id });
}

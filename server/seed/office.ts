import type { Company } from '../engine/company.ts';
import { openApproval, tell } from '../rules/approvals.ts';
import { add, date, day, dice } from './dice.ts';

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
    const more = { creatorId, dueAt: day(due, '18:00:00'), createdAt: day(Math.min(due, 0) - 4) };
    company.create('Todo', { name, desc: name, priority, ...more, assignments });
  }
  company.create('Todo', {
    name: '更新报价单模板',
    desc: '更新报价单模板',
    creatorId: boss.id,
    completedAt: day(-2),
  });

  const waiting = company
    .all('Order')
    .filter((order) => !order.completedAt && company.read(order, 'status.approverIds')?.length)
    .slice(-6);
  for (const order of waiting) {
    const approval = openApproval(company.as({ viewer: seller }), order, [manager.id], '大货投产前审核');
    company.records.put({ ...order, creationAuditingId: approval.id });
  }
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

  const kinds = ['差旅费', '快递费', '招待费'].map((name) => add(company, 'PayableType', { name }).id);
  for (const [index, employee] of [boss, seller, seller, manager].entries()) {
    const payable = add(company, 'Payable', {
      number: `BX${date(-index * 6).replaceAll('-', '')}01`,
      payableTypeId: kinds[index % kinds.length],
      employeeId: employee.id,
      amount: chance.between(60, 1800),
      currencyUnit: 'rmb',
      debtAt: day(20 - index * 6),
      reason: ['拜访苏州客户', '寄样快递', '客户午餐'][index % 3],
      createdAt: day(-index * 6),
    });
    const approval = openApproval(company.as({ viewer: employee }), payable, [boss.id]);
    company.records.put({ ...payable, creationAuditingId: approval.id });
  }

  for (const title of ['绍兴锦程纺织有限公司', '绍兴锦程进出口有限公司'])
    add(company, 'InvoiceTitle', { title });
  for (const [currencyUnit, exchangeRate] of Object.entries({ rmb: 1, usd: 7.12, eur: 7.78, jpy: 0.048 })) {
    add(company, 'ExchangeRate', { currencyUnit, toCurrencyUnit: 'rmb', exchangeRate });
  }
  for (const [name, attachedModel] of [
    ['主营品类', 'Customer'],
    ['手感', 'Product'],
    ['后整理', 'ProductVariant'],
    ['纱支产地', 'RawCloth'],
  ]) {
    add(company, 'Property', { name, attachedModel });
  }
  const [orderType] = company.all('OrderType');
  add(company, 'CustomAttr', { name: '客户色号', attachableType: 'OrderType', attachableId: orderType.id });
  const shipmentType = add(company, 'ShipmentType', { name: '普通发货' });
  add(company, 'CustomAttr', { name: '箱唛', attachableType: 'ShipmentType', attachableId: shipmentType.id });
  for (const name of ['坯布采购', '成品采购', '辅料采购']) add(company, 'PurchaseType', { name });
  for (const name of ['顺丰速运', '德邦物流', '中通快递']) add(company, 'LogisticsCompany', { name });

  const raw = company.all('ProductVariant').filter(({ variantCategory }) => variantCategory === 'raw');
  const productions = company.all('Production');
  for (const factory of company.all('Factory').slice(0, 5)) {
    for (const [index, variant] of chance.some(raw, 3).entries()) {
      const batchCount = chance.between(5, 60);
      const quantity = batchCount * 100;
      const stock = add(company, 'RawClothsStock', {
        factoryId: factory.id,
        productVariantId: variant.id,
        rawNum: `P${date(-40 - index)
          .replaceAll('-', '')
          .slice(2)}`,
        quantityUnit: variant.quantityUnit,
        quantity,
        batchCount,
        defectiveQuantity: 0,
        defectiveBatchCount: 0,
      });
      const moved = { stockId: stock.id, creatorId: chance.one(others).id };
      add(company, 'FactoryStockHistory', {
        ...moved,
        direction: 'in',
        quantity: quantity + 300,
        createdAt: day(-40 - index),
      });
      add(company, 'FactoryStockHistory', {
        ...moved,
        direction: 'out',
        quantity: 300,
        createdAt: day(-12 - index),
      });
      add(company, 'RawClothsUsage', {
        productVariantId: variant.id,
        rawClothsStockId: stock.id,
        productionId: productions[index]?.id,
        quantity: 300,
        creatorId: moved.creatorId,
        createdAt: day(-12 - index),
      });
    }
  }
  const rolls = company.all('BatchCloth').filter(({ stockStatus }) => stockStatus === 'in_stock');
  for (let number = 1; number <= 24; number++) {
    const pack = add(company, 'Package', { number, status: 'packed', packedAt: day(-number) });
    for (const roll of rolls.slice(number * 4, number * 4 + 4))
      company.records.put({ ...roll, packageId: pack.id });
  }
  for (const [index, customer] of company.all('Customer').slice(0, 18).entries()) {
    const variant = company.all('ProductVariant')[index * 7 + 20];
    const item = add(company, 'StrikeOffItem', {
      productVariantId: variant.id,
      quantity: 3,
      quantityUnit: 'meter',
    });
    const status = company.shape.enumValues('StrikeOffStatus')[index % 5];
    const number = `DY${date(-index * 2)
      .replaceAll('-', '')
      .slice(2)}${String(index + 1).padStart(2, '0')}`;
    add(company, 'StrikeOff', {
      number,
      status,
      customerId: customer.id,
      itemId: item.id,
      createdAt: day(-index * 2),
    });
  }
}

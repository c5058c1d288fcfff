import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { rollCode } from '../rules/batchCloths.ts';
import { add, date, day, dice } from './dice.ts';

/** Order types with their statuses, and with the steps of work in some of these. */
const types: [name: string, category: string | null, statuses: Record<string, string[]>][] = [
  [
    '大货订单',
    null,
    { 待确认: [], 备坯: ['坯布采购', '坯布到厂'], 生产: ['染色', '定型', '验布'], 待发货: [], 已发货: [] },
  ],
  ['现货订单', null, { 待确认: [], 配货中: ['拣货', '复核'], 已发货: [] }],
  [
    '外贸订单',
    null,
    { 待确认: [], 产前样: ['打样', '客户确认'], 生产: ['染色', '定型', '验布'], 验货: [], 已发货: [] },
  ],
  ['样品订单', 'samples', { 待打样: [], 打样中: ['调色', '小缸'], 已寄样: [] }],
];

const factories = [
  '绍兴鸿运印染厂',
  '柯桥兴达染整',
  '萧山华美印花',
  '海宁富邦针织',
  '吴江永盛织造',
  '锦程自有车间',
];
const suppliers = ['魏桥纺织', '吴江盛虹化纤', '华孚色纺', '海宁立信经编'];

export function seedOrders(company: Company, customers: readonly Row[], variants: readonly Row[]) {
  const chance = dice(47);
  const staff = company.all('Employee').filter(({ leftAt }) => !leftAt);
  const of = (position: string) => staff.filter((employee) => employee.position === position);
  const [inspectors, followers, manager] = [of('inspector'), of('merchandiser'), staff[1]];

  const factoryRows = factories.map((name, index) =>
    add(company, 'Factory', {
      name,
      number: `GC${101 + index}`,
      phone: `0575-8456${1000 + index * 37}`,
      createdAt: day(-800),
    }),
  );
  company.records.put({ ...company.all('Company')[0], defaultFactoryId: factoryRows.at(-1)!.id });
  for (const [index, name] of suppliers.entries())
    add(company, 'Supplier', { name, number: `GY${101 + index}`, createdAt: day(-800) });

  let positionCode = 8_000_000_000;
  const [finished, samples] = [
    ['成品仓', 'A'],
    ['样品仓', 'S'],
    ['坯布仓', 'P'],
  ].map(([name, zone]) => {
    const warehouse = add(company, 'Warehouse', { name });
    const positions = Array.from({ length: 48 }, (_, index) => {
      const code = `${zone}-${String(Math.floor(index / 8) + 1).padStart(2, '0')}-${String((index % 8) + 1).padStart(2, '0')}`;
      return add(company, 'StockPosition', {
        id: String(++positionCode),
        name: code,
        warehouseId: warehouse.id,
        stockFullName: `${name} ${code}`,
      }).id;
    });
    company.records.put({ ...warehouse, defaultPositionId: positions[0] });
    return positions;
  });
  const levels = ['A', 'B', 'C'].map((name) => add(company, 'QcLevel', { name }).id);
  const defectTypes = ['色花', '断经', '油污', '破洞', '纬斜'].map(
    (name) => add(company, 'DefectType', { name }).id,
  );
  const categories = [
    ['染色', 'goods'],
    ['印花', 'goods'],
    ['后整理', 'goods'],
    ['打样', 'samples'],
  ].map(([name, batchCategory]) => add(company, 'ProductionCategory', { name, batchCategory }));
  const steps = ['配色', '染色', '定型', '检验'].map((name) => add(company, 'ProcedureType', { name }).id);

  const typeRows = types.map(([name, productCategory, statuses]) => {
    const type = add(company, 'OrderType', {
      name,
      productCategory,
      showCompleted: productCategory === 'samples',
    });
    const rows = Object.entries(statuses).map(([status, subs], index) => {
      const row = add(company, 'OrderStatus', {
        orderTypeId: type.id,
        name: status,
        isInit: index === 0,
        needCustomApprove: name === '外贸订单' && index === 1,
        needCustomNotice: name === '大货订单' && index === 0,
        approverIds: name === '外贸订单' && index === 2 ? [manager.id] : [],
      });
      return {
        row,
        subs: subs.map((sub) => add(company, 'SubStatus', { orderStatusId: row.id, name: sub }).id),
      };
    });
    return { type, statuses: rows, samples: productCategory === 'samples' };
  });
  const column = (name: string, label: string, type: string, more: object = {}) =>
    add(company, 'OptionalColumn', { name, label, type, ...more }).id;
  const [goods, , foreign] = typeRows;
  company.records.put({
    ...goods.type,
    optionalColumnIds: [
      column('packing', '包装方式', 'radio_field', {
        collection: ['卷装', '匹装', '折叠'],
        defaultVal: '卷装',
      }),
      column('test_report', '需要检测报告', 'boolean_field'),
    ],
  });
  company.records.put({
    ...foreign.type,
    optionalColumnIds: [
      column('port', '目的港', 'input_field', { hint: '例如 Hamburg' }),
      column('ship_date', '船期', 'date_field'),
    ],
    depositRecipe: { enabled: true, depositPercentage: 0.3, purchasePercentage: 0, balancePercentage: 0.7 },
  });

  let rollNumber = 0;
  function roll(variant: Row, offset: number, value: number, more: object) {
    const weight = variant.quantityUnit === 'kg';
    const defects = chance.chance(0.08) ? chance.between(1, 3) : 0;
    const made = add(company, 'BatchCloth', {
      code: rollCode(date(offset), ++rollNumber),
      productVariantId: variant.id,
      sample: variant.sample,
      unitType: weight ? 'weight' : 'length',
      unifieldLabelValue: value,
      unifieldLabelUnit: variant.quantityUnit,
      unifieldActualValue: (Math.round(value * 10) + chance.between(0, 5)) / 10,
      unifieldDeductValue: defects ? defects / 2 : 0,
      secondaryLabelValue: weight ? Math.round(value * 32) / 10 : Math.round(value * 2.9) / 10,
      secondaryLabelUnit: weight ? 'meter' : 'kg',
      qcStatus: defects > 2 ? 'defective' : 'normal',
      qcLevelId: levels[Math.min(defects, 2)],
      fpsPoints: defects * 4,
      allocStatus: 'pickable',
      creatorId: inspectors[rollNumber % inspectors.length].id,
      createdAt: day(offset, '14:30:00'),
      ...more,
    });
    for (let count = 0; count < defects; count++) {
      const place = { start: count * 7 + 2, finish: count * 7 + 3, deductQuantity: 0.5 };
      add(company, 'Defect', { batchClothId: made.id, defectTypeId: chance.one(defectTypes), ...place });
    }
  }
  function dyeVat(offset: number, vat: number, count: number) {
    const value = `${date(offset).replaceAll('-', '')}-${vat}-${count}`;
    return { id: `vat-${value}-${rollNumber}`, value, vatNum: String(vat), vatCount: count };
  }

  for (let index = 0; index < 2000; index++) {
    const offset = Math.floor((index - 1999) / 7);
    const kind = typeRows[chance.one([0, 0, 0, 1, 1, 2, 3])];
    const last = kind.statuses.length - 1;
    const at =
      offset < -60
        ? last
        : Math.min(last, Math.max(0, Math.floor((-offset / 45) * last + chance.between(-1, 1))));
    const done = at === last && (offset < -70 || chance.chance(0.7));
    const customer = chance.one(customers);
    const [receiver] = company.records.leadingTo('Contact', 'contactableId', customer.id);
    const [address] = company.records.leadingTo('Address', 'addressableId', customer.id);
    const dueAt = date(offset + chance.between(20, 45));
    const createdAt = day(
      offset,
      `${String(chance.between(8, 18)).padStart(2, '0')}:${chance.between(10, 59)}:00`,
    );
    const order = add(company, 'Order', {
      orderNumber: `XS${date(offset).replaceAll('-', '').slice(2)}${String((index % 7) + 1).padStart(3, '0')}`,
      orderTypeId: kind.type.id,
      statusId: kind.statuses[at].row.id,
      customerId: customer.id,
      receiverId: receiver.id,
      addressId: address.id,
      sellerIds: customer.connectorIds,
      creatorId: customer.connectorIds[0],
      variantCategory: 'finished',
      billingType: customer.customerType === 'cash' ? 'cash' : 'arrears',
      currencyUnit: kind === foreign ? 'usd' : 'rmb',
      exchangeRate: kind === foreign ? 7.12 : 1,
      toCurrencyUnit: 'rmb',
      urgent: !done && chance.chance(0.08),
      issue: !done && chance.chance(0.02),
      receivableOverdue: at === last && offset > -120 && chance.chance(0.06),
      colorTag: chance.chance(0.15) ? chance.one(['red', 'yellow', 'green', 'blue']) : null,
      taxInclusive: customer.taxInclusive,
      orderedAt: date(offset),
      dueAt,
      completedAt: done ? day(Math.min(0, offset + 40), '17:00:00') : null,
      shippedAt: at === last ? day(Math.min(0, offset + 35), '16:00:00') : null,
      createdAt,
    });
    for (const { row, subs } of kind.statuses.slice(Math.max(0, at - 1), at + 1)) {
      const present = row.id === order.statusId;
      const history = add(company, 'OrderStatusHistory', { orderId: order.id, statusId: row.id, createdAt });
      for (const [step, subStatusId] of subs.entries()) {
        const status = present && !done ? ['completed', 'working', 'pending'][step] : 'completed';
        const finished = status === 'completed' && {
          completeEmployeeId: chance.one(followers).id,
          completeTime: createdAt,
        };
        add(company, 'SubStatusHistory', {
          orderStatusHistoryId: history.id,
          subStatusId,
          status,
          ...finished,
        });
      }
    }
    const progress = at / last;
    for (const variant of chance.some(variants, chance.one([1, 2, 3, 3, 4, 5]))) {
      const count = kind.samples ? 1 : chance.between(1, 7);
      const quantity = kind.samples
        ? chance.between(2, 10)
        : count * (variant.quantityUnit === 'kg' ? 22 : 64);
      const item = add(company, 'OrderItem', {
        orderId: order.id,
        productVariantId: variant.id,
        quantity,
        quantityUnit: variant.quantityUnit,
        batchCount: count,
        price: Math.round((variant.skuCost / 0.7) * 10) / 10,
        cost: variant.skuCost,
        moreOrLess: 3,
        moreOrLessMark: 'all',
        taxInclusive: order.taxInclusive,
        createdAt,
      });
      const own = { orderId: order.id, possibleOrderItemId: item.id };
      const made = Math.min(0, offset + 25);
      const rolls = progress === 1 ? count : progress >= 0.5 ? Math.ceil(count / 2) : 0;
      for (let each = 1; each <= rolls; each++) {
        const gone = progress === 1;
        const stored = gone
          ? { stockStatus: 'shipped' }
          : { stockStatus: 'in_stock', stockPositionId: chance.one(finished) };
        // Within what may be delivered in excess.
        const size = Math.round(((quantity / count) * chance.between(100, 103)) / 10) / 10;
        roll(variant, made, size, { ...own, ...stored, dyeVat: dyeVat(made, (index % 40) + 1, each) });
      }
      if (!kind.samples && progress > 0 && chance.chance(0.25)) {
        const status =
          progress === 1 ? 'completed' : chance.one(['pending', 'pending', 'working', 'to_ship']);
        const plan = add(company, 'Production', {
          orderId: order.id,
          orderItemId: item.id,
          productVariantId: variant.id,
          quantity,
          sn: `SC${String(10_000 + index * 5 + count)}`,
          status,
          flowType: chance.chance(0.8) ? 'outer' : 'self',
          productionCategoryId: chance.one(categories.slice(0, 3)).id,
          factoryId: chance.one(factoryRows).id,
          quantityUnit: variant.quantityUnit,
          dueAt: day(offset + 30),
          createdAt,
        });
        for (const [step, procedureTypeId] of steps.entries()) {
          const completedAt = status === 'completed' || (status !== 'pending' && step < 2) ? createdAt : null;
          add(company, 'Procedure', { productionId: plan.id, procedureTypeId, completedAt });
        }
      }
    }
  }
  while (company.all('BatchCloth').length < 20_000) {
    for (let count = 0; count < 500; count++) {
      const offset = -chance.between(0, 200);
      const variant = chance.one(variants);
      const stockPositionId = chance.one(variant.sample ? samples : finished);
      const size = variant.quantityUnit === 'kg' ? chance.between(180, 260) : chance.between(450, 820);
      roll(variant, offset, size / 10, {
        stockStatus: 'in_stock',
        stockPositionId,
        dyeVat: dyeVat(offset, count % 60, (count % 9) + 1),
      });
    }
  }
}

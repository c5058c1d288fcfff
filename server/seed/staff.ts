/*
 * Lays the base that the other seeds build on: the company, its roles and permissions,
 * departments, employees, settings, notices and label styles. The tables at the top are linked by
 * name, and a person's role and department are turned into ids through two maps. Other seeds find
 * employees by `position` or by their place in the list, so changing a row of `people` can change
 * who acts elsewhere.
 */
import type { Company } from '../engine/company.ts';
import { appRoutes, webRoutes } from '../rules/routes.ts';
import { date, day, dice } from './dice.ts';
import { picture } from './pictures.ts';

/**
 * The filters below read three of these groups as soon as the module loads, so `storage`, `order`
 * and `produce` must exist in `appRoutes` even before `seedStaff` is called.
 */
const { storage, order, produce, finance, sample, purchase, customer, mine } = appRoutes;
/** Sellers agree to what leaves the yard for their customers. */
const yard = storage!.filter(({ route }) => route === 'SpotOrderShipments');
/** The warehouse holds the rolls that sellers promise, takes back what customers return, and sends cloth to factories. */
const stored = [...order!, ...produce!].filter(({ route }) =>
  ['PreorderList', 'Refunds', 'RawClothShipments'].includes(route),
);

/** Roles with the groups of the Work menu that they open, and what they may do beyond looking. */
const roles: [name: string, groups: (typeof appRoutes)[string][], permits: Record<string, string[]>][] = [
  ['root', Object.values(appRoutes), {}],
  [
    'sales_manager',
    [order, yard, sample, customer, mine, finance],
    {
      AppDashboard: ['view_price'],
      Customer: ['update_billing_interval'],
      Product: ['view_price', 'view_cost', 'update_price'],
      ProductVariant: ['view_cost'],
      Order: ['view_receivable', 'view_price'],
      OrderItem: ['view_price', 'view_cost', 'update_price'],
      Shipment: ['view_bill_document', 'approve'],
      ShipmentItem: ['update_price', 'update_quantity_unit'],
      SpotOrderShipment: ['sales_functions', 'view_bill_document', 'view_price'],
      StrikeOff: ['update', 'confirm'],
    },
  ],
  [
    'seller',
    [order, yard, sample, customer, mine],
    {
      Product: ['view_price'],
      Order: ['view_price'],
      OrderItem: ['view_price', 'update_price'],
      SpotOrderShipment: ['sales_functions', 'view_price'],
      StrikeOff: ['update', 'confirm'],
    },
  ],
  [
    'merchandiser',
    [order, produce, sample, purchase, mine],
    {
      RawCloth: ['create'],
      RawClothsReception: ['destroy'],
      RawClothsReceptionItem: ['update', 'view_price'],
      StrikeOff: ['update'],
      Order: ['view_price'],
      Production: ['update_raw_cloths_usage', 'view_order_info'],
      FactoryPattern: ['update'],
    },
  ],
  [
    'warehouse_manager',
    [storage, stored, purchase, mine],
    {
      Shipment: ['approve', 'pass_ship', 'pass_receive'],
      SpotOrderShipment: ['allocate_functions', 'pass_ship'],
    },
  ],
  [
    'warehouse_keeper',
    [storage, stored, mine],
    { Shipment: ['pass_ship', 'pass_receive'], SpotOrderShipment: ['allocate_functions', 'pass_ship'] },
  ],
  ['inspector', [storage, produce, mine], {}],
  [
    'financial_officer',
    [finance, order, mine],
    {
      AppDashboard: ['view_price'],
      Factory: ['view_amounts'],
      Supplier: ['view_amounts', 'view_phone', 'view_email', 'view_addresses'],
      RawClothsReceptionItem: ['view_price'],
      PayableItem: ['create'],
      Receivable: ['update_core'],
      ReceivableItem: ['create'],
      Order: ['view_receivable', 'view_price'],
      OrderItem: ['view_price'],
      Shipment: ['view_bill_document'],
      Refund: ['view_bill_document'],
      PurchaseRefund: ['view_bill_document'],
    },
  ],
];

/** Name, department, role and position; the first one signs in when you try the app. */
const people: [name: string, department: string, role: string | null, position: string][] = [
  ['周雅琴', '总经办', 'root', 'administrator'],
  ['王建国', '销售部', 'sales_manager', 'seller'],
  ['陈思远', '销售部', 'seller', 'seller'],
  ['李晓梅', '销售部', 'seller', 'seller'],
  ['赵志强', '销售部', 'seller', 'seller'],
  ['孙佳怡', '外贸部', 'seller', 'seller'],
  ['吴浩然', '外贸部', 'seller', 'seller'],
  ['林海燕', '跟单部', 'merchandiser', 'merchandiser'],
  ['黄文杰', '跟单部', 'merchandiser', 'merchandiser'],
  ['何美玲', '跟单部', 'merchandiser', 'production_follower'],
  ['郑国栋', '仓储部', 'warehouse_manager', 'warehouse_keeper'],
  ['马小军', '仓储部', 'warehouse_keeper', 'warehouse_keeper'],
  ['冯大勇', '仓储部', 'warehouse_keeper', 'warehouse_keeper'],
  ['谢春花', '仓储部', 'warehouse_keeper', 'warehouse_keeper'],
  ['罗永福', '质检部', 'inspector', 'inspector'],
  ['梁秀英', '质检部', 'inspector', 'inspector'],
  ['宋伟', '质检部', 'inspector', 'inspector'],
  ['唐丽华', '财务部', 'financial_officer', 'accountant'],
  ['许静', '财务部', 'financial_officer', 'accountant'],
  ['韩雪', '设计部', 'merchandiser', 'designer'],
  ['邓子轩', '设计部', 'merchandiser', 'designer'],
  ['曹阿姨', '总经办', '访客', 'administrator'],
  ['彭新宇', '销售部', null, 'seller'],
];

/** Names as they stand on the cards of those who write to customers abroad. */
const englishNames = ['Grace', 'Kevin', 'Sean', 'May', 'Jack', 'Cindy', 'Leo'];

/**
 * Holds just the settings that differ from the default. `val` is text even where it carries JSON.
 * An entry without `flag`, such as `main_currency_unit`, keeps the default of false.
 */
const settings: Record<string, { flag?: boolean; val?: string }> = {
  multi_currency: { flag: true },
  main_currency_unit: { val: 'rmb' },
  width_unit: { flag: true, val: 'cm' },
  gram_weight_unit: { flag: true, val: 'g_m2' },
  auto_net_weight: { val: '["use_net_weight","use_gross_weight"]' },
  warehouse_stock_detail_mode: { flag: true },
  production_plush_mode: { val: '{"value":"simple"}' },
  auto_use_raw_cloth_loss_rate: { flag: true },
};

/**
 * The order of the calls follows the ids. Roles and departments come before the employees who
 * refer to them, and employees before the traces that name them as operators. Settings, broadcasts
 * and label styles need none of those ids.
 */
export function seedStaff(company: Company) {
  const chance = dice(11);
  company.create('Company', { name: '绍兴锦程纺织有限公司' });
  // Maps a role's name to the id of its stored row, for the employees further down. A role has to
  // be entered here before anyone in `people` can have it.
  const roleIds = new Map<string, string>();
  for (const [name, groups, permits] of roles) {
    // The newer screens for production plans are tried by those who follow them.
    const allowed = groups
      .flat()
      .map(({ route }) => route)
      .filter((route) => route !== 'NewProductions' || name === 'merchandiser');
    // What a role may open in the app comes from its groups in the table, flattened to route
    // names. The web menu is filled only for `root`, with every route in `webRoutes`; the other
    // roles get an empty list there. Only `warehouse_keeper` has entries in `appMenu`.
    const role = company.create('Role', {
      name,
      builtInName: name,
      appMenu: name === 'warehouse_keeper' ? ['Dashboard', 'Customers'] : [],
      appMenuAllowed: allowed,
      menuAllowed:
        name === 'root' ? Object.values(webRoutes).flatMap((group) => group.map(({ route }) => route)) : [],
    });
    // One row is stored for each resource, listing only what is granted. What a role lacks has no
    // entry, not one set to false. Roles with an empty table, like `root` and `inspector`, get no
    // permission rows.
    for (const [resource, granted] of Object.entries(permits)) {
      const given = granted.map((permit) => ({ name: permit, value: true }));
      company.create('Permission', { roleId: role.id, resource, permits: given });
    }
    roleIds.set(name, role.id);
  }
  // This role stands outside the table: it opens no app routes and has no `builtInName` or
  // permissions. One row of `people` uses it, so its id must be in the map before the employees
  // are created.
  roleIds.set('访客', company.create('Role', { name: '访客', appMenuAllowed: [] }).id);

  const departments = new Map<string, string>();
  // The place in `people` makes phone number and staff code unique: index 0 becomes JC001 and
  // index 22 becomes JC023. The English names start over after seven people, so they do repeat.
  const employees = people.map(([name, department, role, position], index) => {
    // A department is created when its name first turns up. Later people in it share the stored
    // id, so no department is made twice.
    if (!departments.has(department)) {
      departments.set(department, company.create('Department', { name: department }).id);
    }
    // A null role stays null, which gives an employee without any role. Gender is read from the
    // last character of the name, so a new name may need its ending added to the pattern.
    // Birthdays use months 1 to 9 behind a fixed zero and days from 10 to 28, which keeps them two
    // digits long and valid in every month.
    return company.create('Employee', {
      name,
      mobile: `138${String(57_500_001 + index)}`,
      enName: englishNames[index % englishNames.length],
      code: `JC${String(index + 1).padStart(3, '0')}`,
      gender: /[琴梅怡燕玲花英华静雪姨]$/.test(name) ? 'female' : 'male',
      position,
      departmentId: departments.get(department),
      roleId: role && roleIds.get(role),
      birthday: `${chance.between(1972, 2001)}-0${chance.between(1, 9)}-${chance.between(10, 28)}`,
      confirmedAt: date(-chance.between(60, 3000)),
      setting: { notification: [{ name: 'order_pass', value: 'enable' }] },
    });
  });
  // Somebody who has left, kept apart from `people` and so absent from `employees`. `seedTodos`
  // filters on `leftAt` to pass over such rows.
  const left = {
    name: '高明',
    mobile: '13857500099',
    departmentId: departments.get('销售部'),
    leftAt: date(-40),
  };
  company.create('Employee', { ...left, roleId: roleIds.get('seller'), position: 'seller' });

  // Every code in the shape gets a row, listed above or not. The table's entry is spread last so
  // that it wins over `flag: false`; a code without an entry spreads nothing. An entry whose code
  // is missing from the shape is never stored.
  for (const code of company.shape.enumValues('SettingCode')) {
    company.create('Setting', { code, flag: false, ...settings[code] });
  }
  const image = { url: '/files/poster-twill-flower-0f3557-1d4d78.png' };
  company.create('SplashScreen', { image, routeType: 'app', route: 'Order' });

  // The picture is optional, and only the last notice has one. The others are stored with
  // `imageId` undefined.
  const broadcasts: [title: string, content: string, imageId?: string][] = [
    ['五一放假通知', '5 月 1 日至 5 日放假，3 日起仓库有人值班。'],
    ['染厂检修', '鸿运印染本周六停机检修，急单请提前排期。'],
    ['3 号仓货架调整', 'A 区货架已重新贴码，上架前请先扫描新的仓位码，旧码已停用。'],
    [
      '这款印花对色注意',
      '大货与确认样比偏深半级，检验时请以样卡为准，发现偏差先拍照再联系跟单。',
      picture(company, 'satin', 'flower', '1f4fa3', 'f6d365'),
    ],
  ];
  for (const [title, content, imageId] of broadcasts) {
    company.create('Broadcast', { title, content, imageId });
  }
  // Takes the second to the ninth employee, with `index` starting at 0 again. Each trace lies a
  // little further east and one day earlier, from day -1 to day -8. The latitude cycles through
  // three values, so index 3 is level with index 0.
  for (const [index, employee] of employees.slice(1, 9).entries()) {
    const place = { longitude: 120.58 + index * 0.011, latitude: 30.05 + (index % 3) * 0.02 };
    company.create('Trace', {
      operatorId: employee.id,
      action: 'App_open',
      ...place,
      createdAt: day(-1 - index),
    });
  }
  // A model can have more than one style, as `BatchCloth` does with a small and a large label.
  const styles: [name: string, model: string, width: number, height: number][] = [
    ['布匹标准标签', 'BatchCloth', 480, 320],
    ['布匹大标签', 'BatchCloth', 800, 640],
    ['包装标签', 'Package', 800, 640],
    ['产品标签', 'Product', 480, 320],
    ['规格吊牌', 'ProductVariant', 400, 560],
    ['生产卡', 'Production', 800, 1120],
  ];
  // All styles share one resolution, so only the width and height come from the table.
  for (const [name, attachedModel, width, height] of styles) {
    company.create('LabelStyle', { name, attachedModel, labelSize: { width, height, dpi: 203 } });
  }
}

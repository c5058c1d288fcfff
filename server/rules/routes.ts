/*
 * Two tables of pages by group, each page a route with the Chinese text that names it. The groups
 * of the app are built from `workTab` when the module loads, some with further pages put in front,
 * while those of the web are written out in full.
 */
import { type Page, workTab } from '../../App/Utilities/workTab.ts';

/**
 * Without an argument the route is any string, as for the web; the entries of the app are held to
 * `Page`.
 */
type Entry<R = string> = { route: R; text: string };

/** Entries that open the same page are given together. */
const menu = (group: keyof typeof workTab): Entry<Page>[] =>
  [...Map.groupBy(workTab[group], ({ route }) => route)].map(([route, entries]) => ({
    route,
    text: entries.map(({ text }) => text).join('、'),
  }));

/** The pages of the app that a role can be given: its Work menu, and what stands outside it. */
export const appRoutes: Record<string, Entry<Page>[]> = {
  storage: menu('storage'),
  order: [{ route: 'Order', text: '订单' }, ...menu('order')],
  produce: [{ route: 'Productions', text: '生产计划' }, ...menu('produce')],
  finance: menu('finance'),
  sample: [
    { route: 'SampleOrder', text: '样品订单' },
    { route: 'SampleProductions', text: '样品外发' },
    { route: 'SampleSelfProductions', text: '样品内部生产' },
    ...menu('sample'),
  ],
  customer: [{ route: 'CustomerList', text: '客户列表' }],
  mine: [{ route: 'RepayPayables', text: '我的报销' }],
  purchase: menu('purchase'),
};

/**
 * Routes here are URL paths, not page names. The groups don't match those of `appRoutes` one to
 * one: orders stand under `seller` here and under `order` there, so a key from one table may find
 * nothing in the other.
 */
export const webRoutes: Record<string, Entry[]> = {
  auditCenter: [{ route: '/auditings', text: '审核中心' }],
  storage: [
    { route: '/storage/receptions', text: '入仓单' },
    { route: '/storage/shipments', text: '出仓单' },
    { route: '/storage/stock_checks', text: '盘点' },
  ],
  seller: [
    { route: '/orders', text: '订单' },
    { route: '/offers', text: '报价单' },
  ],
  finance: [
    { route: '/receivables', text: '应收款' },
    { route: '/payables', text: '应付款' },
  ],
  production: [
    { route: '/products', text: '产品' },
    { route: '/patterns', text: '花型' },
  ],
  information: [
    { route: '/customers', text: '客户' },
    { route: '/factories', text: '工厂' },
    { route: '/suppliers', text: '供应商' },
  ],
  produce: [{ route: '/productions', text: '生产计划' }],
  data: [{ route: '/reports', text: '报表' }],
  manage: [
    { route: '/employees', text: '员工' },
    { route: '/roles', text: '角色权限' },
  ],
  sample: [{ route: '/strike_offs', text: '打样' }],
  purchase: [{ route: '/purchases', text: '采购单' }],
};

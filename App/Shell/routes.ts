/*
 * Joins the route tables of all areas into the one table of the app and derives the types for
 * navigation from the same list. Each area keeps its own table, and the few screens that belong to
 * none are defined here. A table that is added to `areas` thus becomes known both to the running
 * app and to the type checker.
 */
import productLine from '@/Forms/productLine/routes';
import devices from '@/Scanning/Devices/routes';
import codes from '@/Scanning/Opening/routes';
import printing from '@/Scanning/Printing/routes';
import batchCloths from '@/Screens/BatchCloths/routes';
import cart from '@/Screens/Cart/routes';
import clothProcessing from '@/Screens/ClothProcessing/routes';
import contacts from '@/Screens/Contacts/routes';
import customers from '@/Screens/Customers/routes';
import dashboard from '@/Screens/Dashboard/routes';
import documents from '@/Screens/Documents/routes';
import factories from '@/Screens/Factories/routes';
import factoryShipments from '@/Screens/FactoryShipments/routes';
import incomingStorage from '@/Screens/IncomingStorage/routes';
import offers from '@/Screens/Offers/routes';
import orders from '@/Screens/Orders/routes';
import payables from '@/Screens/Payables/routes';
import picking from '@/Screens/Picking/routes';
import preorders from '@/Screens/Preorders/routes';
import productionDetail from '@/Screens/Productions/Detail/routes';
import productionPlanning from '@/Screens/Productions/Planning/routes';
import productions from '@/Screens/Productions/routes';
import products from '@/Screens/Products/routes';
import purchases from '@/Screens/Purchases/routes';
import rawCloths from '@/Screens/RawCloths/routes';
import receivables from '@/Screens/Receivables/routes';
import refunds from '@/Screens/Refunds/routes';
import samples from '@/Screens/Samples/routes';
import shipments from '@/Screens/Shipments/routes';
import spotOrders from '@/Screens/SpotOrders/routes';
import staff from '@/Screens/Staff/routes';
import suppliers from '@/Screens/Suppliers/routes';
import todos from '@/Screens/Todos/routes';
import transfers from '@/Screens/Transfers/routes';
import warehouse from '@/Screens/Warehouse/routes';
import { defineRoutes, type FormsIn, joinRoutes, type ParamsIn, page } from '@/Store/routes';
import work from './Work/routes';

/**
 * Each `require` sits inside a function, so importing this table loads none of these screens; a
 * module is read when its component is asked for.
 */
const own = defineRoutes({
  Landing: page(() => require('./Start/Landing').Landing),
  Swiper: page(() => require('./Start/Swiper').Swiper),
  Login: page(() => require('./SignIn/Login').Login, { animation: 'fade' }),
  LoginForm: page(() => require('./SignIn/LoginForm').LoginForm, { animation: 'fade' }),
  WebView: {
    getComponent: () => require('./WebPage').WebPage,
    // The title comes with the navigation params. As `||` is used, an empty title falls back to
    // the general one, just like a missing one.
    options: ({ route }) => ({ title: route.params?.pageTitle || '网页' }),
  },
  Root: page<{ screen?: string }>(() => require('./MainTabs').MainTabs, { animation: 'none' }),
});

/**
 * `own` has to stay first: its first route, `Landing`, is the one shown at the start. `as const`
 * keeps the exact type of each table, from which the declaration below reads route names and
 * params; a plain array would blur them into one element type.
 */
const areas = [
  own,
  work,
  codes,
  devices,
  printing,
  productLine,
  products,
  customers,
  contacts,
  orders,
  batchCloths,
  clothProcessing,
  incomingStorage,
  warehouse,
  picking,
  shipments,
  spotOrders,
  transfers,
  refunds,
  preorders,
  purchases,
  rawCloths,
  suppliers,
  productionPlanning,
  productions,
  productionDetail,
  factories,
  factoryShipments,
  samples,
  offers,
  cart,
  receivables,
  payables,
  documents,
  dashboard,
  todos,
  staff,
] as const;

/**
 * Declaration merging adds the routes to the interfaces of the navigation module, so that module
 * needn't import any screens. `(typeof areas)[number]` is the union of all tables, so a new one
 * needs no change here.
 */
declare module '@/Store/navigation' {
  interface RouteParams extends ParamsIn<(typeof areas)[number]> {}
  interface FormRoutes extends Record<FormsIn<(typeof areas)[number]>, true> {}
}

/** Every screen of the app by route name. The first one is shown at the start. */
export const routes = joinRoutes(...areas);

/*
 * Builds the grouped Work menu from three query answers: order types, production categories and
 * the viewer's role. Two builders turn each order type or category into an entry whose params
 * carry a default filter, and these are joined with the fixed entries of workTab. The selector
 * then drops what the role may not open, and after that the groups left empty. It is memoised on
 * the three inputs, so the same array comes back until one of them changes by reference.
 */
import { createSelector } from '@reduxjs/toolkit';
import { fromJson } from './fromJson';
import { seesTurnover } from './rights';
import { type MenuEntry, workTab } from './workTab';

type MenuGroup = { name: string; data: MenuEntry[] };

type OrderType = {
  id: string;
  name: string;
  orderStatuses?: readonly { id: string }[] | null;
  showCompleted?: boolean | null;
  productCategory?: string | null;
};
type ProductionCategory = { id: string; name: string; batchCategory?: string | null };

/** Answers of the queries for order types, production categories and the signed-in staff member. */
type Sources = {
  orderTypesList?: { orderTypes?: readonly OrderType[] | null } | null;
  productionCategoriesList?: {
    productionCategories?: { nodes?: readonly ProductionCategory[] | null } | null;
  } | null;
  viewer?: {
    viewer?: {
      role?:
        | (Parameters<typeof seesTurnover>[0] & { appMenuAllowed?: readonly string[] | string | null })
        | null;
    } | null;
  } | null;
};

/**
 * The keys are the routes that forProductions accepts, so a route added to its union needs a
 * picture here to compile.
 */
const pictures = {
  Productions: 'productions',
  SampleProductions: 'sampleProductions',
  SampleSelfProductions: 'selfProductions',
} as const;

/** One for each kind of orders, in turn: they are told apart without reading. */
const orderPictures = ['orders', 'ordersTeal', 'ordersAmber', 'ordersGreen'] as const;

/**
 * The picture goes by position modulo four, so the fifth order type looks like the first again.
 * Order types of samples take no colour but still use up a position: in the sales group, a plain
 * type at index 2 is amber even if index 1 is a sample. The filter starts at the first status, or
 * at undefined when there is none, and `completed` is null rather than true when finished orders
 * are to show as well.
 */
const forOrders = (
  route: 'Order' | 'SampleOrder',
  { id, name, orderStatuses, showCompleted, productCategory }: OrderType,
  at: number,
): MenuEntry => ({
  icon: productCategory === 'samples' ? 'sampleOrders' : orderPictures[at % orderPictures.length]!,
  text: name,
  route,
  params: {
    title: name,
    defaultFilterValue: {
      orderTypeId: id,
      orderStatusId: orderStatuses?.[0]?.id,
      completed: showCompleted ? null : false,
    },
  },
});

/**
 * One category can yield two entries with the same id, so the suffix in the text and `flowType` in
 * the filter are what tell them apart.
 */
const forProductions = (
  route: 'Productions' | 'SampleProductions' | 'SampleSelfProductions',
  { id, name }: ProductionCategory,
  flowType: 'outer' | 'self',
): MenuEntry => ({
  icon: pictures[route],
  text: name + (flowType === 'outer' ? '外发' : '内部'),
  route,
  params: { defaultFilterValue: { productionCategoryId: id, flowType } },
});

/** The server keeps a role's pages and routes as lists or as their JSON texts. */
export const readNames = (names: readonly string[] | string | null | undefined): readonly string[] =>
  (typeof names === 'string' ? fromJson(names) : names) ?? [];

/** The Work menu of the signed-in role, a group for each business area in which it may open something. */
export const getAllowedMenu = createSelector(
  [
    ({ orderTypesList }: Sources) => orderTypesList?.orderTypes,
    ({ productionCategoriesList }: Sources) => productionCategoriesList?.productionCategories?.nodes,
    ({ viewer }: Sources) => viewer?.viewer?.role,
  ],
  (orderTypes, productionCategories, role): MenuGroup[] => {
    // The fallbacks stand here and not in the input selectors, where a fresh empty array on each
    // call would defeat the memoisation.
    const types = orderTypes ?? [];
    const categories = productionCategories ?? [];
    const sampleTypes = types.filter(({ productCategory }) => productCategory === 'samples');
    const sampleCategories = categories.filter(({ batchCategory }) => batchCategory === 'samples');
    const allowed = readNames(role?.appMenuAllowed);
    // The role is asserted only after its list was found to include the route, and a missing role
    // gives an empty list, so the order of these tests matters. It is the presence of the
    // `showShippedPrice` key that calls for seesTurnover, whatever its value.
    const isOffered = ({ route, params }: MenuEntry) =>
      allowed.includes(route) &&
      (!params?.defaultFilterValue ||
        !('showShippedPrice' in params.defaultFilterValue) ||
        seesTurnover(role!));

    // Groups and entries appear in this order. Sample order types and categories also stay in the
    // sales and production groups, there under the routes Order and Productions.
    const groups = [
      {
        name: '样品',
        data: [
          ...sampleTypes.map((type, at) => forOrders('SampleOrder', type, at)),
          ...workTab.sample,
          ...sampleCategories.map((category) => forProductions('SampleProductions', category, 'outer')),
          ...sampleCategories.map((category) => forProductions('SampleSelfProductions', category, 'self')),
        ],
      },
      { name: '销售', data: [...types.map((type, at) => forOrders('Order', type, at)), ...workTab.order] },
      { name: '采购', data: workTab.purchase },
      {
        name: '生产',
        data: [
          ...categories.map((category) => forProductions('Productions', category, 'outer')),
          ...workTab.produce,
        ],
      },
      { name: '仓库', data: workTab.storage },
      { name: '财务', data: workTab.finance },
    ];
    // Filtering makes new arrays, so the lists of workTab that some groups hold directly stay
    // unchanged. Entries must go first, since only then is it known which groups are empty.
    return groups
      .map(({ name, data }) => ({ name, data: data.filter(isOffered) }))
      .filter(({ data }) => data.length > 0);
  },
);

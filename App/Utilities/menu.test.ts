/*
 * Feeds the menu builder small server answers and checks which groups and entries a role gets,
 * where an order type's entry leads, when the built menu is reused and who is offered the
 * turnover. One order type and one production category are marked as samples, the others are
 * plain.
 */
import { getAllowedMenu } from './menu';

const sources = (appMenuAllowed?: string[] | string) => ({
  orderTypesList: {
    orderTypes: [
      { id: '1', name: '大货订单', orderStatuses: [{ id: 's1' }, { id: 's2' }], showCompleted: true },
      { id: '2', name: '样品订单', orderStatuses: [], productCategory: 'samples' },
    ],
  },
  productionCategoriesList: {
    productionCategories: {
      nodes: [
        { id: '7', name: '染色' },
        { id: '8', name: '打样', batchCategory: 'samples' },
      ],
    },
  },
  viewer: { viewer: { role: { appMenuAllowed } } },
});

/**
 * Deliberately not in menu order: the expected groups start with the samples all the same, so the
 * role's list decides what appears but not where.
 */
const everything = ['Productions', 'Order', 'SampleSelfProductions', 'SampleProductions', 'SampleOrder'];
const texts = (allowed?: string[] | string) =>
  getAllowedMenu(sources(allowed)).map(({ name, data }) => [name, ...data.map(({ text }) => text)]);

// The allowed list may come as an array or as its JSON text; an absent, null or empty one opens
// nothing.
test.each([
  [
    everything,
    [
      ['样品', '样品订单', '打样外发', '打样内部'],
      ['销售', '大货订单', '样品订单'],
      ['生产', '染色外发', '打样外发'],
    ],
  ],
  [JSON.stringify(['Order']), [['销售', '大货订单', '样品订单']]],
  [['SampleSelfProductions'], [['样品', '打样内部']]],
  [undefined, []],
  ['null', []],
  ['', []],
])('a role that may open %j sees %j', (allowed, menu) => {
  expect(texts(allowed)).toEqual(menu);
});

// With `showCompleted` the filter gets null for `completed`, otherwise false; a type without
// statuses has no status to start from.
test('an order type opens its list at the first status', () => {
  const [orders] = getAllowedMenu(sources(['Order']));
  expect(orders?.data.map(({ params }) => params)).toEqual([
    { title: '大货订单', defaultFilterValue: { orderTypeId: '1', orderStatusId: 's1', completed: null } },
    {
      title: '样品订单',
      defaultFilterValue: { orderTypeId: '2', orderStatusId: undefined, completed: false },
    },
  ]);
});

test('the menu is built anew only when an answer has changed', () => {
  const answers = sources(everything);
  // Both calls get a fresh outer object around the same answers, so reuse must depend on the
  // answers inside; toBe demands the identical menu.
  expect(getAllowedMenu({ ...answers })).toBe(getAllowedMenu({ ...answers }));
  expect(getAllowedMenu({})).toEqual([]);
});

test('the turnover is offered to those who may see amounts', () => {
  const report = { appMenuAllowed: ['CustomerShipmentReport'] };
  const permits = [{ name: 'view_price', value: true }];
  const offered = (role: object) =>
    getAllowedMenu({ viewer: { viewer: { role: { ...report, ...role } } } }).flatMap(({ data }) =>
      data.map(({ text }) => text),
    );
  // The report alone isn't enough for the amounts: it takes `view_price` on Order, or the role
  // named root.
  expect(offered({})).toEqual(['样品发货统计', '发货统计']);
  expect(offered({ permissions: [{ resource: 'Order', permits }] })).toContain('发货金额');
  expect(offered({ name: 'root' })).toContain('发货金额');
});

/*
 * Runs a small order contract through the real server, to test how arguments, relations and inputs
 * are answered from names, rules and stored rows alone. One server is built from the contract, the
 * rules and the seed, and is put back before each test, so a test may void or merge what it likes.
 * Requests go through `ask` with one employee's token, and turn the first error into an exception.
 * What a change left behind is then read straight from `company`, past GraphQL.
 */
import { readFileSync } from 'node:fs';
import { buildSchema } from 'graphql';
import { createServer } from '../createServer';
import { shared } from '../rules/shared';
import { initials } from './names';
import type { Rules } from './rules';
import { StoredFile } from './StoredFile';

/**
 * The contract below uses `OrderBy`, `Label`, `IdInput`, `Done` and others without declaring them,
 * so they have to come from these two areas. The path is relative to the folder in which the tests
 * are started.
 */
const common = ['base', 'enums'].map((area) => readFileSync(`schema/${area}.graphql`, 'utf8')).join('');
const extended = (parts: string) => buildSchema(common + parts);

/** A contract as an area would write it, with each of its conventions. */
const contract = `
  extend type Query {
    viewer: Employee
    order(id: ID, orderNumber: String): Order
    orders(
      page: Int, perPage: Int, orderBy: OrderBy, ids: [ID!], completed: Boolean, urgent: Boolean
      customerId: ID, sellerIds: [ID!], tagIds: [ID!], colorTag: ColorTag, pyCustomerNameCont: String
      orderNumberOrCustomerNameCont: String, startDate: Date, endDate: Date, dueAtGteq: DateTime, dueAtLteq: DateTime
      productNameCont: String @from(path: "items.product.name"), large: Boolean, hasImages: Boolean, customer: CustomerFilter
    ): OrderPage!
    customers: [Customer!]!
  }
  extend type Mutation {
    createOrder(input: OrderInput!): OrderPayload!
    updateOrder(input: OrderInput!): OrderPayload!
    deleteOrder(input: IdInput!): Done!
    deleteCustomer(input: IdInput!): Done!
    mergeCustomers(input: MergeInput!): Done!
    batchDeleteOrders(input: IdsInput!): Done!
    failLate(input: IdInput!): Done!
  }
  type Employee { id: ID! name: String orders: [Order!]! @from(path: "Order.sellers") }
  type Customer { id: ID! name: String! orders: [Order!]! products: [Product!]! @from(path: "orders.items.product")
    bought: [OrderItem!]! @from(path: "Order.customer.items") }
  type Product { id: ID! name: String! sold: [OrderItem!]! @from(path: "OrderItem.product") }
  type Tag { id: ID! name: String! kind: String }
  type Order {
    id: ID! orderNumber: String! customer: Customer creator: Employee sellers: [Employee!]! tags: [Tag!]!
    colorTagLabel: Label completed: Boolean! urgent: Boolean! dueAt: DateTime createdAt: DateTime! note: String
    items(quantityGteq: Float): [OrderItem!]! images: [Attachment!]! totalQuantity: Float!
  }
  type OrderItem { id: ID! order: Order product: Product quantity: Float! quantityUnit: Unit quantityUnitLabel: Label }
  type OrderPage { nodes: [Order!]! pageInfo: PageInfo! totalQuantity: Float! }
  type OrderPayload { order: Order error: Error }
  enum Unit { "米" meter "公斤" kg }
  input CustomerFilter { nameCont: String, ids: [ID!] }
  input MergeInput { id: ID! otherIds: [ID!]! }
  input OrderInput {
    id: ID orderNumber: String customerId: ID sellerIds: [ID!] tags: [String!] colorTag: ColorTag dueAt: DateTime
    urgent: Boolean remark: String @from(path: "note") items: [ItemInput!] images: [Upload!] imageIdsToDelete: [ID!]
  }
  input ItemInput { id: ID productId: ID quantity: Float quantityUnit: Unit }
`;

/**
 * The keys tell what a rule is for: `Order?large` answers a filter, `OrderPage.totalQuantity` a
 * field, `new Order` fills in a new record. The page's total adds up `rows` and not `nodes`, so it
 * covers the pages that aren't shown too. In `Order?large` the `>` binds before `===`, so `large:
 * false` finds the orders of up to 100.
 */
const rules: Rules = {
  ...shared,
  'Query.viewer': (_, { viewer }) => viewer,
  'Order.totalQuantity': (order, company) =>
    company.list(order, 'items.quantity').reduce((sum, quantity) => sum + quantity, 0),
  'OrderPage.totalQuantity': ({ rows }, company) =>
    rows.reduce((sum: number, row: any) => sum + company.read(row, 'totalQuantity'), 0),
  'Order?large': (order, wanted, company) => company.read(order, 'totalQuantity') > 100 === wanted,
  'new Order': (_, company) => ({ orderNumber: `SO${company.all('Order').length + 1}` }),
  'new Tag': ({ place }) => ({ kind: place }),
  'keeps Customer': ['orders'],
  'called Order': '订单',
  'parts Order': ['items'],
  'Mutation.failLate': ({ id }, company) => {
    // Both a plain value and the parts are changed before the error, so that the test can see
    // whether each of them is undone.
    company.update('Order', id, { note: 'half done', items: [{ quantity: 1 }] });
    throw new Error('broken');
  },
};

const server = createServer({
  schema: extended(contract),
  rules,
  // Lists without an `orderBy` are expected in the order of creation, so moving a line here
  // changes the answers below.
  seed(company) {
    company.create('Employee', { id: 'wang', name: '王小明' });
    company.create('Employee', { id: 'li', name: '李红' });
    company.create('Customer', { id: 'hengda', name: '恒达服饰' });
    company.create('Customer', { id: 'jinxiu', name: '锦绣纺织' });
    company.create('Product', { id: 'twill', name: '斜纹布 T210' });
    company.create('Product', { id: 'satin', name: '缎面 S88' });
    const order = (id: string, values: object) => company.create('Order', { id, ...values });
    // Due 50 minutes before order two, but on the day before: this pair shows whether an end date
    // holds its whole day and no more. Its 90 stays under the limit of `large`. `urgent` and
    // `completed` are left out, and a filter for `false` has to find it all the same.
    order('one', {
      customerId: 'hengda',
      sellerIds: ['wang'],
      colorTag: 'red',
      dueAt: '2026-03-09T23:10:00+08:00',
      createdAt: '2026-03-01T08:00:00+08:00',
      items: [{ productId: 'twill', quantity: 90, quantityUnit: 'meter' }],
    });
    // 80 and 40 make 120, so this is the only large order. Its tag is given as a text, which makes
    // a `Tag` that a later test expects to be used again.
    order('two', {
      customerId: 'jinxiu',
      sellerIds: ['wang', 'li'],
      urgent: true,
      dueAt: '2026-03-10T00:00:00+08:00',
      createdAt: '2026-03-02T08:00:00+08:00',
      tags: ['急'],
      items: [
        { productId: 'satin', quantity: 80 },
        { productId: 'twill', quantity: 40 },
      ],
    });
    // Has neither a due date nor items: it has to stand last when sorted by `DueAt`, and adds 0 to
    // the totals.
    order('three', { customerId: 'hengda', completed: true, createdAt: '2026-03-03T08:00:00+08:00' });
  },
});
const { company } = server;
/**
 * Opened once, before the first reset, so a session has to outlive `reset`.
 */
const token = company.sessions.open('wang').jwtToken;

beforeEach(() => server.reset());

/**
 * Keeps only the message of the first error. A test that looks at an error's code has to call
 * `server.ask` itself.
 */
async function ask(query: string, variables?: object) {
  const { data, errors } = await server.ask(query, variables, token);
  if (errors) throw new Error(errors[0].message);
  return data;
}

test('refuses to start while a filter, an input, a mutation or a rule maps to nothing', () => {
  // `name` is there as an input that does map to a field, next to `gloss`, which doesn't.
  const parts = `extend type Query { viewer: Employee colours(shade: String, gleam: Int): [Colour!]! }
    extend type Mutation { paint(input: IdInput!): Done! createColour(input: ColourInput!): Done! }
    type Employee { id: ID! } type Colour { id: ID! name: String } input ColourInput { name: String gloss: Int }`;
  const start = () => createServer({ schema: extended(parts), rules: { ...shared, 'Colour.tone': () => 1 } });
  // `[^]*` also runs across line breaks. One error has to name all five, in this order, so a start
  // that stops at the first problem fails here.
  expect(start).toThrow(/Colour.tone[^]*shade[^]*gleam[^]*paint[^]*gloss/);
});

// Each row holds the arguments and the ids expected, in order. `dueAtLteq: "2026-03-09"` compares
// ten characters, so 23:10 on that day passes and midnight after it doesn't. `pyCustomerNameCont:
// "jx"` finds 锦绣纺织 by its initials JXFZ. Sorted by `CustomerName` the orders are one, three, two,
// so the second page of two holds only `two`. An empty text, an empty list and null leave all
// three.
test.each([
  ['', 'one two three'],
  ['ids: ["three", "one"]', 'one three'],
  ['completed: false', 'one two'],
  ['urgent: true', 'two'],
  ['customerId: "hengda"', 'one three'],
  ['customerId: "", ids: [], productNameCont: null', 'one two three'],
  ['sellerIds: ["li", "nobody"]', 'two'],
  ['colorTag: red', 'one'],
  ['pyCustomerNameCont: "jx"', 'two'],
  ['orderNumberOrCustomerNameCont: "恒达"', 'one three'],
  ['orderNumberOrCustomerNameCont: "so2"', 'two'],
  ['productNameCont: "t210"', 'one two'],
  ['startDate: "2026-03-02", endDate: "2026-03-02"', 'two'],
  ['dueAtLteq: "2026-03-09"', 'one'],
  ['dueAtGteq: "2026-03-09 23:30"', 'two'],
  ['large: true', 'two'],
  ['hasImages: true', ''],
  ['customer: { nameCont: "服饰", ids: null }', 'one three'],
  ['orderBy: { field: "CreatedAt", direction: DESC }', 'three two one'],
  ['orderBy: { field: "DueAt", direction: ASC }', 'one two three'],
  ['orderBy: { field: "DueAt", direction: DESC }', 'two one three'],
  ['orderBy: { field: "CustomerName", direction: ASC }, page: 2, perPage: 2', 'two'],
])('orders(%s)', async (args, ids) => {
  // Without arguments the parentheses have to go as well, since GraphQL doesn't parse an empty
  // pair.
  const { orders } = await ask(`{ orders${args && `(${args})`} { nodes { id } } }`);
  expect(orders.nodes.map(({ id }: { id: string }) => id).join(' ')).toBe(ids);
});

test('reads relations both ways, labels, totals and pages', async () => {
  // `sold`, `bought` and the viewer's `orders` are followed backwards, from the record that is
  // named to those that name it. `quantityGteq: 50` filters within one order: of the 80 and 40 in
  // order two only the 80 is left, while the total still counts both.
  const answer = await ask(`{
    orders(page: 1, perPage: 2, orderBy: { field: "CreatedAt" }) {
      totalQuantity pageInfo { currentPage totalPages totalCount }
      nodes { colorTagLabel { name zh_CN } items(quantityGteq: 50) { product { name } quantityUnitLabel { zh_CN } } }
    }
    customers { products { name sold { quantity } } bought { quantity } }
    viewer { orders { id } }
    order(orderNumber: "SO2") { id } none: order(id: "") { id }
  }`);
  // The total is 90 + 120 + 0, and three orders at two a page make two pages. A product stands
  // once under a customer, however many orders lead to it, but `sold` holds the items of all
  // customers. The label 米 is the text before `meter` in the enum; where no value is stored the
  // label is null.
  expect(answer).toEqual({
    orders: {
      totalQuantity: 210,
      pageInfo: { currentPage: 1, totalPages: 2, totalCount: 3 },
      nodes: [
        {
          colorTagLabel: { name: 'red', zh_CN: '红色' },
          items: [{ product: { name: '斜纹布 T210' }, quantityUnitLabel: { zh_CN: '米' } }],
        },
        { colorTagLabel: null, items: [{ product: { name: '缎面 S88' }, quantityUnitLabel: null }] },
      ],
    },
    customers: [
      {
        products: [{ name: '斜纹布 T210', sold: [{ quantity: 90 }, { quantity: 40 }] }],
        bought: [{ quantity: 90 }],
      },
      {
        products: [
          { name: '缎面 S88', sold: [{ quantity: 80 }] },
          { name: '斜纹布 T210', sold: [{ quantity: 90 }, { quantity: 40 }] },
        ],
        bought: [{ quantity: 80 }, { quantity: 40 }],
      },
    ],
    viewer: { orders: [{ id: 'one' }, { id: 'two' }] },
    order: { id: 'two' },
    none: null,
  });
});

test('creates and changes a record with its relations', async () => {
  const { createOrder } = await ask(
    `mutation ($input: OrderInput!) { createOrder(input: $input) { order { id orderNumber creator { id } note } } }`,
    {
      input: {
        customerId: 'jinxiu',
        remark: '先打样',
        tags: ['急', '新'],
        items: [{ productId: 'satin', quantity: 7 }],
      },
    },
  );
  // The id is made by the server, so it is set apart before the rest is compared.
  const { id, ...order } = createOrder.order;
  expect(order).toEqual({ orderNumber: 'SO4', creator: { id: 'wang' }, note: '先打样' });
  // Order two already has the tag 急. There are two tags and not three, so a known name is found
  // again and only 新 is made. `kind` holds the place that the rule `new Tag` was given.
  expect(company.all('Tag').map(({ name, kind }) => `${kind} ${name}`)).toEqual([
    'Order.tags 急',
    'Order.tags 新',
  ]);
  const [item] = company.list(company.need('Order', id), 'items');
  // An item with an id is changed in place, one without is added. `customerId` isn't sent, and has
  // to stay as it was.
  await ask(`mutation ($input: OrderInput!) { updateOrder(input: $input) { order { id } } }`, {
    input: {
      id,
      sellerIds: ['li'],
      items: [
        { id: item.id, quantity: 9 },
        { productId: 'twill', quantity: 1 },
      ],
    },
  });
  expect(company.list(company.need('Order', id), 'items.quantity')).toEqual([9, 1]);
  expect(company.need('Order', id)).toMatchObject({ customerId: 'jinxiu', sellerIds: ['li'] });
});

test('voids with the parts, refuses while others depend on it, and undoes what fails', async () => {
  const remove = (id: string) =>
    server.ask(`mutation { deleteCustomer(input: { id: "${id}" }) { id } }`, {}, token);
  // Order two names this customer, and `keeps Customer` lists `orders`, so the refusal comes with
  // its own code.
  expect((await remove('jinxiu')).errors[0]).toMatchObject({ code: 40003 });
  await ask(`mutation { deleteOrder(input: { id: "two" }) { id } }`);
  // The seed has three items, and the two of the voided order go with it because of `parts Order`.
  expect(company.all('OrderItem')).toHaveLength(1);
  // A voided order no longer holds its customer back, so the same request now passes.
  expect(await remove('jinxiu')).toEqual({ data: { deleteCustomer: { id: 'jinxiu' } } });

  await expect(ask(`mutation { failLate(input: { id: "one" }) { id } }`)).rejects.toThrow('broken');
  // `one` exists and `gone` doesn't: the batch has to fail as a whole, without voiding the first.
  await expect(ask(`mutation { batchDeleteOrders(input: { ids: ["one", "gone"] }) { id } }`)).rejects.toThrow(
    '找不到',
  );
  // `need` still finds the order, so the batch has left it alone; the note and the quantity of 90
  // show that `failLate` was undone, parts included.
  expect(company.need('Order', 'one').note).toBeUndefined();
  expect(company.list(company.need('Order', 'one'), 'items.quantity')).toEqual([90]);
});

test('a merged record takes over what named the others', async () => {
  await ask(`mutation { mergeCustomers(input: { id: "jinxiu", otherIds: ["hengda"] }) { id } }`);
  expect(company.all('Customer').map(({ id }) => id)).toEqual(['jinxiu']);
  // The orders it already had come first, then those it took over.
  expect(company.list(company.need('Customer', 'jinxiu'), 'orders.id')).toEqual(['two', 'one', 'three']);
});

test('a change names only what is there: a refusal tells what is gone, and a merged record stands for the one into which it went', async () => {
  const create = (input: object) =>
    ask('mutation ($input: OrderInput!) { createOrder(input: $input) { order { id } } }', { input });
  // Voided directly, so that the next request names a record that once existed. Its refusal can
  // tell the name, while an id that never existed is only not found.
  company.void('Product', 'satin');
  const count = company.all('Order').length;
  await expect(create({ items: [{ productId: 'satin', quantity: 1 }] })).rejects.toThrow('缎面 S88 已被删除');
  await expect(create({ customerId: 'nobody' })).rejects.toThrow('找不到');
  // Neither refusal may leave a half-made order behind.
  expect(company.all('Order')).toHaveLength(count);

  await ask(`mutation { mergeCustomers(input: { id: "jinxiu", otherIds: ["hengda"] }) { id } }`);
  // The id of the merged customer is still accepted and stored as the one that took its place. An
  // unknown id within a list is dropped, whereas the single unknown `customerId` above was
  // refused.
  await create({ customerId: 'hengda', sellerIds: ['li', 'nobody'] });
  expect(company.all('Order').at(-1)).toMatchObject({ customerId: 'jinxiu', sellerIds: ['li'] });
});

test('takes files of a multipart request in their order and serves them', async () => {
  const form = new FormData();
  const query =
    'mutation ($input: OrderInput!) { updateOrder(input: $input) { order { images { id url filename } } } }';
  // In a multipart request the files' places hold null here, and `map` tells which part belongs to
  // which place. Part `0` goes to `images.0`, so the order of the files is kept.
  form.append(
    'operations',
    JSON.stringify({ query, variables: { input: { id: 'one', images: [null, null] } } }),
  );
  form.append('map', '{"0":["variables.input.images.0"],"1":["variables.input.images.1"]}');
  form.append('0', new Blob(['front'], { type: 'image/jpeg' }), 'front.jpg');
  form.append('1', new Blob(['back'], { type: 'image/jpeg' }), 'back.jpg');
  // The content type isn't set by hand, as it has to carry the boundary that is made for the form.
  const headers = { Authorization: `Bearer ${token}` };
  const answer = await server.fetch('http://10.0.0.5:8080/graphql', { method: 'POST', headers, body: form });
  const { images } = (await answer.json()).data.updateOrder.order;
  expect(images).toMatchObject([{ filename: 'front.jpg' }, { filename: 'back.jpg' }]);
  // The url is built on the host that was asked, so a device that reached the server by that
  // address can load the file from it too.
  expect(images[0].url).toMatch(/^http:\/\/10\.0\.0\.5:8080\/files\/.+\.jpg$/);
  // Asked without the token: a file is served to whoever has its url, as an image tag sends no
  // such header.
  expect(await (await server.fetch(images[1].url)).text()).toBe('back');

  const page = company.keep(new StoredFile('page.html', 'text/html', new Uint8Array()));
  // The base lets a url without a host be parsed as well; only its path is used.
  const shown = async (url: string) =>
    (await server.fetch(`http://x${new URL(url, 'http://x').pathname}`)).headers;
  // A page of HTML is to be downloaded and not shown, since a browser would run its scripts under
  // the server's own address. An image may be shown in place.
  expect((await shown(page.url)).get('content-disposition')).toBe('attachment');
  expect((await shown(images[1].url)).get('content-disposition')).toBeNull();

  await ask(
    `mutation { updateOrder(input: { id: "one", imageIdsToDelete: ["${images[0].id}"] }) { order { id } } }`,
  );
  // Only the image that was named goes; an update without `images` doesn't clear the others.
  expect(company.list(company.need('Order', 'one'), 'images.filename')).toEqual(['back.jpg']);
});

test('a name is found by its initials, also those at the end and the beginning of a letter', () => {
  const names = ['林海燕', '罗永福', '马小军', '荣绒', '沙洒', '他塔'];
  // The letters are capitals, and `contains` raises what was typed to match them.
  expect(names.map(initials)).toEqual(['LHY', 'LYF', 'MXJ', 'RR', 'SS', 'TT']);
});

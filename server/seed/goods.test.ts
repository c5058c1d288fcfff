/*
 * Checks that the goods in the seeded company agree with each other: stocks with their bookings,
 * arrivals with purchases, dates of rolls, sums of movements, and links between records. One
 * server is seeded when the module loads, and the tests share its `company`. Most of them collect
 * the records that break a rule and expect that list to be empty, so a failure shows the culprits.
 */
import { createServer } from '../createServer';
import type { Row } from '../engine/records';
import { figures } from '../rules/factoryStocks';
import { seed } from './company';

const server = createServer({ seed });
const { company } = server;

test('each stock at a factory is the sum of its bookings, and each booking has its document', () => {
  const stocks = company.all('RawClothsStock');
  const bookingsOf = ({ id }: Row) => company.records.leadingTo('FactoryStockHistory', 'stockId', id);
  // A stock is wrong if one of its figures is negative or strays from the sum of its bookings. The
  // margin of 0.005 allows for rounding in sums of decimals.
  const wrong = stocks.filter((stock) =>
    figures.some((name) => {
      const total = bookingsOf(stock).reduce((sum, booking) => sum + booking[name], 0);
      return stock[name] < 0 || Math.abs(total - stock[name]) > 0.005;
    }),
  );
  expect(wrong.map((stock) => [stock.rawNum, stock.quantity])).toEqual([]);
  expect(company.all('FactoryStockHistory').filter((booking) => !company.read(booking, 'document'))).toEqual(
    [],
  );
});

test('what was bought and has arrived lies in a warehouse or at a factory', () => {
  const arrived = company.all('RawClothsReception').filter(({ status }) => status === 'arrived');
  const lost = arrived.filter(
    (purchase) =>
      company.read(purchase, 'items.receivedQuantity') !== company.read(purchase, 'items.quantity'),
  );
  // Without this an empty list of arrivals would pass the next check too.
  expect(arrived.length).toBeGreaterThan(50);
  expect(lost).toEqual([]);
});

test('no roll left before the day on which it was made', () => {
  // Compares just the first ten characters, the day, so a roll may leave at an earlier hour of the
  // day on which it was made.
  const early = company
    .all('BatchCloth')
    .filter(({ shippedAt, createdAt }) => shippedAt && shippedAt.slice(0, 10) < createdAt.slice(0, 10));
  expect(early).toEqual([]);
});

test.each(['finished', 'raw', 'intermediary', 'material'])(
  'what moved of %s goods adds up',
  async (category) => {
    // The period starts and ends today. The spelling of the argument names has to match the
    // schema, or the query comes back with errors.
    const period = ['Start', 'End']
      .map((end) => `warehouseHistroy${end}Date: "${company.today()}"`)
      .join(', ');
    // Hides the imported `figures` inside this test. The order of the names is the order in which
    // the sums are unpacked below.
    const figures = 'previousQuantity inQuantity outQuantity remainderQuantity';
    const { data, errors } = await server.ask(
      `{ products(variantCategory: ${category}, ${period}) { warehouseHistoryMeta { ${figures} } } }`,
      {},
      company.sessions.open(company.all('Employee')[0]!.id).jwtToken,
    );
    expect(errors).toBeUndefined();
    const moved = data.products.warehouseHistoryMeta;
    const [before, came, left, after] = figures.split(' ').map((name) => {
      // A figure is a text that may hold several amounts: "120米、30码" would be split and added up
      // to 150. A missing figure counts as 0.
      const amounts: string[] = moved[name]?.split('、') ?? [];
      return amounts.reduce((sum, amount) => sum + Number.parseFloat(amount), 0);
    }) as [number, number, number, number];
    // Rules out the case where nothing was read and 0 + 0 - 0 = 0 would hold.
    expect(after).toBeGreaterThan(0);
    expect(before + came - left).toBeCloseTo(after);
  },
);

/** Every tab of a list has something to show. */
test.each([
  ['RawClothsReception', 'status', ['auditing', 'purchased', 'arrived', 'rejected']],
  ['RawClothsReception', 'shipperType', ['Supplier', 'Factory']],
  ['RawClothsReception', 'receptionType', ['to_warehouse', 'to_factory']],
  ['RawClothsReception', 'currencyUnit', ['rmb', 'usd']],
  ['RawClothsShipment', 'status', ['picking', 'ready_to_ship', 'shipped', 'delivered']],
  ['RawClothsShipment', 'variantCategory', ['raw', 'intermediary', 'material', 'finished']],
  ['RawClothsTransfer', 'status', ['shipped', 'arrived']],
  ['PurchaseRefund', 'refundType', ['return', 'financial', 'exchange']],
])('%s by %s', (type, field, expected) => {
  const found = new Set(company.all(type).map((row) => company.read(row, field)));
  // Further values may turn up; a missing one fails.
  expect([...found]).toEqual(expect.arrayContaining(expected));
});

test('all that a made-up record names is there', () => {
  const lost = new Map<string, number>();
  for (const type of Object.keys(company.shape.schema.getTypeMap())) {
    for (const row of company.all(type)) {
      for (const { key, types } of company.shape.links(type)) {
        const named = company.shape.typesNamed(row, key, types);
        // Brings a single id and a list of ids into one form; null becomes an empty list and is
        // passed over.
        for (const id of [row[key] ?? []].flat() as string[]) {
          // A link whose types can't be told is skipped. Where several types are possible, it is
          // enough that one of them has the id.
          if (!named.length || named.some((each) => company.records.get(each, id))) continue;
          // Counts by type and field, so a failure reads like `Order.customerId: 3`.
          lost.set(`${type}.${key}`, (lost.get(`${type}.${key}`) ?? 0) + 1);
        }
      }
    }
  }
  expect(Object.fromEntries(lost)).toEqual({});
});

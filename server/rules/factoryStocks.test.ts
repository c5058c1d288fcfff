import { createServer } from '../createServer';
import type { Row } from '../engine/records';
import { bring, gone, stockAt, take, undo } from './factoryStocks';

const server = createServer({
  seed(company) {
    company.create('Employee', { id: 'wang', name: '王芳' });
    company.create('Warehouse', { id: 'store', name: '成品仓' });
    for (const id of ['dyer', 'finisher']) company.create('Factory', { id, name: id });
    company.create('ProductVariant', { id: 'red', quantityUnit: 'meter', variantCategory: 'finished' });
    const made = { productVariantId: 'red', quantityUnit: 'meter', quantity: 320, batchCount: 4 };
    company.create('Production', { id: 'plan', sn: 'SC1', factoryId: 'dyer', status: 'to_ship', ...made });
  },
});
const { company } = server;
const { jwtToken } = company.sessions.open('wang');

async function send(name: string, input: object): Promise<string | undefined> {
  const { type } = company.shape.schema.getMutationType()!.getFields()[name]!.args[0]!;
  const change = `mutation ($input: ${type.toString()}) { ${name}(input: $input) { __typename } }`;
  return (await server.ask(change, { input }, jwtToken)).errors?.[0].message;
}

const place = { factoryId: 'dyer', productVariantId: 'red', quantityUnit: 'meter', rawNum: '7' };
const held = (stock: Row) => {
  const { quantity, batchCount, defectiveQuantity } = company.need('RawClothsStock', stock.id);
  return [quantity, batchCount, defectiveQuantity];
};
const document = () => company.create('RawClothsChange', {});

beforeEach(() => server.reset());

test('goods move by bookings that name their document, and go back with it', () => {
  const stock = stockAt(company, place);
  const [came, left, used] = [document(), document(), document()];
  bring(company, stock, came, { quantity: 100, batchCount: 4, defectiveQuantity: 2, defectiveBatchCount: 1 });
  expect(stockAt(company, place).id).toBe(stock.id);

  expect(() => take(company, stock, left, { quantity: 101 })).toThrow('只剩 100 米 / 4 匹');
  // One of the three flawed metres was counted among the good ones.
  take(company, stock, left, { quantity: 60, batchCount: 9, defectiveQuantity: 3 });
  expect(held(stock)).toEqual([39, 0, 0]);
  expect(() => undo(company, came)).toThrow('工厂已使用');
  undo(company, left);
  undo(company, left);
  expect(held(stock)).toEqual([100, 4, 2]);

  take(company, stock, left, { quantity: 100 });
  expect(held(stock)).toEqual([0, 0, 2]);
  take(company, stock, used, { quantity: 5, batchCount: 1 }, true);
  expect(held(stock)).toEqual([-5, -1, 2]);
  for (const each of [used, left, came]) undo(company, each);
  expect(held(stock)).toEqual([0, 0, 0]);
});

test('what a plan has made leaves it once, on whatever way', async () => {
  const plan = company.need('Production', 'plan');
  const state = () => [
    gone(company, plan).quantity,
    ...['dyer', 'finisher'].map((id) =>
      company.records
        .leadingTo('RawClothsStock', 'factoryId', id)
        .reduce((all, { quantity }) => all + quantity, 0),
    ),
  ];
  const goods = (quantity: number) => ({ items: [{ productionId: 'plan', quantity, batchCount: 1 }] });
  const steps: [change: string, input: object, after: number[]][] = [
    ['batchPutIntoRawClothsStocks', goods(98), [98, 98, 0]],
    ['createReception', { warehouseId: 'store', ...goods(200) }, [298, 98, 0]],
    // The plan has 22 m left: the rest lies in its factory's stock.
    ['createReception', { warehouseId: 'store', ...goods(50) }, [320, 70, 0]],
    ['batchCreateRawClothsTransferFromProduction', { toFactoryId: 'finisher', ...goods(40) }, [320, 30, 0]],
  ];
  for (const [change, input, after] of steps) {
    expect(await send(change, input)).toBeUndefined();
    expect(state()).toEqual(after);
  }

  const [transfer] = company.all('RawClothsTransfer');
  const [early, late] = company.all('Reception');
  const back: [change: string, record: Row, after: number[]][] = [
    ['deleteRawClothsTransfer', transfer!, [320, 70, 0]],
    ['deleteReception', late!, [298, 98, 0]],
    ['deleteReception', early!, [98, 98, 0]],
  ];
  for (const [change, { id }, after] of back) {
    expect(await send(change, { id })).toBeUndefined();
    expect(state()).toEqual(after);
  }

  // Goods that leave the stock itself still belong to the plan, and have left it already.
  const [stock] = company.all('RawClothsStock').filter(({ quantity }) => quantity);
  const items = [{ rawClothsStockId: stock!.id, quantity: 98, batchCount: 1 }];
  expect(
    await send('batchCreateReceptionsFromRawClothsStock', { warehouseId: 'store', items }),
  ).toBeUndefined();
  expect(company.all('Reception')).toMatchObject([{ productionId: 'plan', factoryId: 'dyer' }]);
  expect(state()).toEqual([98, 0, 0]);
});

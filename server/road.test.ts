import { createServer } from './createServer';

const server = createServer({
  seed(company) {
    const { id: roleId } = company.create('Role', { name: 'root' });
    company.create('Employee', { id: 'wang', name: '王芳', roleId });
    company.create('Warehouse', { id: 'raw', name: '坯布仓' });
    company.create('StockPosition', { id: '9000000001', name: 'A1', warehouseId: 'raw' });
    company.create('Factory', { id: 'dyer', name: '鸿运印染' });
    company.create('Supplier', { id: 'mill', name: '魏桥纺织' });
    company.create('ProductVariant', { id: 'poplin', quantityUnit: 'meter', variantCategory: 'raw' });
  },
});
const { company } = server;
const { jwtToken } = company.sessions.open('wang');

async function send(name: string, input: object) {
  const { type } = company.shape.schema.getMutationType()!.getFields()[name]!.args[0]!;
  const change = `mutation ($input: ${type.toString()}) { ${name}(input: $input) { __typename } }`;
  const { errors } = await server.ask(change, { input }, jwtToken);
  if (errors) throw new Error(`${name}: ${errors[0].message}`);
}

const figures = (type: string, ...names: string[]) =>
  company.all(type).map((row) => names.map((name) => company.read(row, name)));

beforeEach(() => server.reset());

test('a supplier is owed what came, in the warehouse and at the factory', async () => {
  const bought = { productVariantId: 'poplin', purchasedQuantity: 1000, price: 6.85 };
  const { id } = company.create('RawClothsReception', {
    status: 'purchased',
    variantCategory: 'raw',
    shipperType: 'Supplier',
    shipperId: 'mill',
    items: [bought],
  });
  const [{ id: line }] = company.list(company.need('RawClothsReception', id), 'items');
  const arrive = (where: object, quantity: number, direct: boolean) =>
    send('receiveRawClothsReception', {
      id,
      ...where,
      direct,
      items: [{ id: line, quantity, batchCount: 5 }],
    });
  await arrive({ receptionType: 'to_warehouse', warehouseId: 'raw' }, 600.4, true);
  await arrive({ receptionType: 'to_factory', factoryId: 'dyer' }, 396, false);
  await send('markRawClothsReceptionAsArrived', { id });
  // The factory hasn't signed yet.
  expect(figures('Payable', 'amount')).toEqual([[4112.74]]);
  const [sent] = company.all('RawClothsShipmentItem');
  await send('markRawClothsShipmentItemAsDelivered', {
    id: sent!.id,
    receivedQuantity: 390,
    receivedBatchCount: 5,
  });
  expect(figures('Payable', 'amount')).toEqual([[6784.24]]);
  expect(
    figures('RawClothsReceptionItem', 'receivedQuantity', 'financialQuantity', 'financialBatchCount'),
  ).toEqual([[990.4, 990.4, 10]]);
});

test('a roll that is made while it is picked was among the goods without rolls, and lies there again when voided', async () => {
  company.create('WarehouseStock', {
    warehouseId: 'raw',
    productVariantId: 'poplin',
    quantityUnit: 'meter',
    quantity: 500,
    batchCount: 5,
  });
  const stock = () => figures('WarehouseStock', 'quantity', 'batchCount')[0];
  const typed = {
    manual: true,
    productVariantId: 'poplin',
    stockPositionId: '9000000001',
    actualUnit: 'yard',
  };
  await send('createBatchCloth', { ...typed, shortcut: true, actualValue: 100 });
  expect(stock()).toEqual([408.56, 4]);
  await send('createBatchCloth', { ...typed, actualValue: 100 });
  expect(stock()).toEqual([408.56, 4]);
  await send('deleteBatchCloth', { id: company.all('BatchCloth')[0]!.id });
  expect(stock()).toEqual([500, 5]);
});

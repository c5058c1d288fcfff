import { type Kind, kindsOf, worksWithOne } from '../../App/Utilities/documentPages.ts';
import { createServer } from '../createServer.ts';

/** Li's role opens what a test says; he is named on what is called "his". */
function opened(pages: string[], permissions: Record<string, string> = {}) {
  const server = createServer({
    seed(company) {
      company.create('Role', { id: 'role', name: 'role', appMenuAllowed: pages });
      for (const [resource, name] of Object.entries(permissions)) {
        company.create('Permission', { roleId: 'role', resource, permits: [{ name, value: true }] });
      }
      company.create('Employee', { id: 'li', name: '李娜', roleId: 'role' });
      company.create('Employee', { id: 'wang', name: '王芳' });
      for (const [id, who] of Object.entries({ his: 'li', hers: 'wang' })) {
        company.create('Comment', { id: `${id} comment`, creatorId: who });
        company.create('Production', { id, status: 'working' });
        company.create('Procedure', { id: `${id} step`, productionId: id, assigneeIds: [who] });
        company.create('Customer', { id: `${id} customer`, name: id, connectorIds: [who] });
      }
      company.create('Reception', {
        id: 'reception',
        attachmentIds: [company.create('Attachment', { id: 'photo' }).id],
      });
    },
  });
  const { company } = server;
  return async (name: string, input: object) => {
    const { type } = company.shape.schema.getMutationType()!.getFields()[name]!.args[0]!;
    const text = `mutation ($input: ${type.toString()}) { ${name}(input: $input) { __typename } }`;
    const { errors } = await server.ask(text, { input }, company.sessions.open('li').jwtToken);
    return errors?.[0]?.code !== 40002;
  };
}

test('each change of the contract belongs to a kind of documents, or is everybody’s', () => {
  const { company } = createServer();
  const changes = Object.keys(company.shape.fields('Mutation'));
  expect(changes.filter((change) => !kindsOf(change))).toEqual([]);
});

test('who opens no page changes only what he is named on, and what is everybody’s', async () => {
  const may = opened([]);
  const asked: [change: string, input: object, allowed: boolean][] = [
    ['deleteCustomer', { id: 'hers customer' }, false],
    ['deleteCustomer', { id: 'his customer' }, true],
    ['updateProcedure', { id: 'hers step' }, false],
    ['updateProcedure', { id: 'his step' }, true],
    ['passProduction', { id: 'hers' }, false],
    ['passProduction', { id: 'his' }, true],
    ['followProduction', { id: 'hers' }, true],
    ['deleteComment', { id: 'hers comment' }, false],
    ['deleteComment', { id: 'his comment' }, true],
    ['deleteAttachment', { id: 'photo' }, false],
  ];
  for (const [change, input, allowed] of asked) {
    expect([change, input, await may(change, input)]).toEqual([change, input, allowed]);
  }
});

test.each([
  [['Productions'], {}, { deleteProduction: true, deleteReception: false, deleteAttachment: true }],
  [['RepayPayables'], {}, { deleteProduction: false, deletePayable: false, deleteAttachment: false }],
  [[], { Shipment: 'pass_ship' }, { deleteShipment: true, shipTransferShipment: true, deleteOrder: false }],
  [[], { Order: 'view_price' }, { updateOrder: false }],
])('a role with the pages %j and the permits %j may ask for %j', async (pages, permissions, expected) => {
  const may = opened(pages, permissions);
  const asked = Object.keys(expected).map(async (change) => [change, await may(change, { id: 'photo' })]);
  expect(Object.fromEntries(await Promise.all(asked))).toEqual(expected);
});

test('who opens a single page may do what its screens lead to', () => {
  const led = {
    ProductVariantsWithStock: ['createReceptionFromRawClothsStock', 'updateProductionStatuses'],
    StrikeOffs: ['createFactory', 'batchCreateProductVariants', 'createPayable', 'createShipment'],
    Offers: ['batchCreateProductions'],
    PreorderList: ['batchCreateProductVariants'],
    Colors: ['createFactory'],
    RawClothList: ['createWarehouseStock'],
    CategoryStockReport: ['createWarehouseStock', 'createRawClothsChange'],
    ProcessingPayables: ['updateSample'],
    RawClothShipments: ['updateShipmentItemStock'],
    TransferShipments: ['createBatchCloth', 'updateBatchCloth', 'batchUpdateBatchCloths'],
    Refunds: ['createBatchCloth', 'putBatchClothIntoStock'],
    IncomingStorageList: ['deleteContact'],
  };
  const refused = Object.entries(led).flatMap(([page, changes]) =>
    changes.filter((change) => !worksWithOne({ pages: [page] }, kindsOf(change) as Kind[])),
  );
  expect(refused).toEqual([]);
});

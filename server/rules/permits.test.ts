/*
 * Checks which changes a staff member may ask for, mostly by sending real GraphQL mutations to a
 * server seeded with a small company. Those tests go through opened, which gives one role its
 * pages and permits and returns a function that asks as that role's employee. The answer it gives
 * is whether the request got past the permission check, not whether the change succeeded. The
 * seeded records come in pairs, "his" and "hers", so that the same change can be tried on a record
 * that names the asker and on one that doesn't. Where only the role matters, mayAsk is called
 * directly, without a server.
 */
import { isSorted, mayAsk } from '../../App/Utilities/rights.ts';
import { createServer } from '../createServer.ts';

/** Li's role opens what a test says; he is named on what is called "his". */
function opened(pages: string[], permissions: Record<string, string> = {}) {
  const server = createServer({
    seed(company) {
      // The role isn't named 'root', so grants answers false for every permit that isn't stored
      // below.
      company.create('Role', { id: 'role', name: 'role', appMenuAllowed: pages });
      // One Permission per resource with a single permit: as permissions is keyed by resource, a
      // test can't give two permits on the same one.
      for (const [resource, name] of Object.entries(permissions)) {
        company.create('Permission', { roleId: 'role', resource, permits: [{ name, value: true }] });
      }
      company.create('Employee', { id: 'li', name: '李娜', roleId: 'role' });
      company.create('Employee', { id: 'wang', name: '王芳' });
      // Both rounds write the same kinds of record, so a different answer for "his" and "hers"
      // comes from who is named, not from the kind of record.
      for (const [id, who] of Object.entries({ his: 'li', hers: 'wang' })) {
        company.create('Comment', { id: `${id} comment`, creatorId: who });
        company.create('Production', { id, status: 'working' });
        // The step hangs on the production of the same id, which makes its assignee a helper of
        // that production through 'procedures.assignees'. This is how passProduction is open on
        // 'his' and closed on 'hers'.
        company.create('Procedure', { id: `${id} step`, productionId: id, assigneeIds: [who] });
        company.create('Customer', { id: `${id} customer`, name: id, connectorIds: [who] });
        company.create('SubStatusHistory', { id: `${id} order step`, allocEmployeeIds: [who] });
        // The receivable and the payable share an id on purpose or not, but isNamed looks an id up
        // in every type: both are found, and both must be his for a change of 'his bill'.
        company.create('Receivable', { id: `${id} bill`, creatorId: who });
        company.create('Payable', { id: `${id} bill`, creatorId: who });
      }
      // With documentIds filled, isTheirs no longer counts the creator, so creatorId 'li' doesn't
      // make this bill his.
      company.records.put({
        __typename: 'Receivable',
        id: 'his bill of a shipment',
        creatorId: 'li',
        documentIds: ['1'],
      });
      for (const contactableType of ['Customer', 'Supplier'])
        company.create('Contact', { id: `of a ${contactableType.toLowerCase()}`, contactableType });
      company.create('Order', { id: 'his order', sellerIds: ['li'] });
      // This payeeType makes neededFor ask for updateRawClothsReception in place of deletePayable.
      company.create('Payable', { id: 'charge', payeeType: 'RawClothsReception' });
      // The photo hangs on a reception, so deleteAttachment on it is decided by updateReception.
      company.create('Reception', {
        id: 'reception',
        attachmentIds: [company.create('Attachment', { id: 'photo' }).id],
      });
    },
  });
  const { company } = server;
  return async (name: string, input: object) => {
    // The input type is read from the schema, so any change can be asked by name alone. A name
    // that the schema lacks throws here instead of passing for an allowed change.
    const { type } = company.shape.schema.getMutationType()!.getFields()[name]!.args[0]!;
    const text = `mutation ($input: ${type.toString()}) { ${name}(input: $input) { __typename } }`;
    const { errors } = await server.ask(text, { input }, company.sessions.open('li').jwtToken);
    // Only code 40002 on the first error counts as refused. A change that fails for another
    // reason, such as a record that isn't there, still gives true.
    return errors?.[0]?.code !== 40002;
  };
}

test('somebody has said of each change of the contract whose it is', () => {
  const { company } = createServer();
  const changes = Object.keys(company.shape.fields('Mutation'));
  // Filtering instead of counting makes a failure list the very changes that isSorted doesn't
  // know.
  expect(changes.filter((change) => !isSorted(change))).toEqual([]);
});

test('who opens no page changes only what he is named on, and what is everybody’s', async () => {
  const may = opened([]);
  // All rows share one server and run in turn, so a row meets whatever earlier ones have changed.
  // In batchUpdateProcedures both ids are to be changed and one step is hers, so being named on
  // the other isn't enough.
  const asked: [change: string, input: object, allowed: boolean][] = [
    ['deleteCustomer', { id: 'hers customer' }, false],
    ['deleteCustomer', { id: 'his customer' }, true],
    ['mergeCustomers', { id: 'his customer', otherIds: ['hers customer'] }, false],
    ['updateProcedure', { id: 'hers step' }, false],
    ['updateProcedure', { id: 'his step' }, true],
    ['batchUpdateProcedures', { ids: ['his step', 'hers step'], assigneeIds: [] }, false],
    ['deleteAllDyeVatProgresses', { procedureId: 'his step' }, true],
    ['updateSubStatusHistories', { subStatusHistories: [{ id: 'his order step' }] }, true],
    ['passProduction', { id: 'hers' }, false],
    // Whoever has a step in a plan leads it on, and doesn't void it.
    ['passProduction', { id: 'his' }, true],
    ['deleteProduction', { id: 'his' }, false],
    ['followProduction', { id: 'hers' }, true],
    ['deleteComment', { id: 'hers comment' }, false],
    ['deleteComment', { id: 'his comment' }, true],
    ['deleteReceivable', { id: 'his bill' }, true],
    // He has only shipped the goods.
    ['deleteReceivable', { id: 'his bill of a shipment' }, false],
    ['deleteAttachment', { id: 'photo' }, false],
  ];
  for (const [change, input, allowed] of asked) {
    // The change and its input stand on both sides only so that a failure shows which row it was.
    expect([change, input, await may(change, input)]).toEqual([change, input, allowed]);
  }
});

// Each row holds pages, permits and the expected answers. With the page Productions,
// deleteAttachment is true though deleteReception is false, since the photo asks for
// updateReception, not for the deletion of its reception.
test.each([
  [['Productions'], {}, { deleteProduction: true, deleteReception: false, deleteAttachment: true }],
  [['RepayPayables'], {}, { deleteProduction: false, deletePayable: false, deleteAttachment: false }],
  // The keeper's: what he ships, and no more.
  [
    ['OutStorages', 'IncomingStorageList'],
    {},
    {
      deleteShipment: true,
      deleteReceivable: false,
      deleteReceivableItem: false,
      resetProductionToPending: false,
    },
  ],
  [['RawClothReceptionsPurchase'], {}, { deletePayable: false }],
  [[], { Shipment: 'pass_ship' }, { deleteShipment: false, shipTransferShipment: true, deleteOrder: false }],
  [[], { Production: 'update_raw_cloths_usage' }, { updateRawClothsUsage: true, deleteProduction: false }],
  [[], { Order: 'view_price' }, { updateOrder: false }],
])('a role with the pages %j and the permits %j may ask for %j', async (pages, permissions, expected) => {
  const may = opened(pages, permissions);
  // Every change gets the id 'photo', on which the seed names nobody, so the answers rest on the
  // role. They are asked at once on one server and must not depend on their order.
  const asked = Object.keys(expected).map(async (change) => [change, await may(change, { id: 'photo' })]);
  expect(Object.fromEntries(await Promise.all(asked))).toEqual(expected);
});

test('who sells samples takes back what is his own, and a permit opens what being named doesn’t', async () => {
  const may = opened(['Order', 'SampleOrder', 'RawBatchCloths', 'OutStorages', 'SampleProductions']);
  // dueAt is null but still a key of the input, so the updateOrder rule can't let it by as mere
  // urgency or completion and goes on to updateOrderItem. The last entry asks a second server,
  // whose role has the permit but no page.
  expect([
    await may('deleteProduction', { id: 'hers' }),
    await may('deleteCustomer', { id: 'his customer' }),
    await may('updateOrder', { id: 'his order', dueAt: null }),
    await may('createShipmentFromOrderAuto', { orderId: 'his order' }),
    await opened([], { Shipment: 'pass_ship' })('createShipmentFromOrderAuto', { orderId: 'his order' }),
  ]).toEqual([false, true, true, false, true]);
  const finals = ['deleteShipment', 'deleteBatchCloth', 'mergeBatchCloth', 'deleteStockCheck'];
  // No permissions are passed, so this looks at what the two pages open by themselves.
  expect(finals.filter((change) => mayAsk({ pages: ['RawBatchCloths', 'OutStorages'] }, change))).toEqual([]);
});

test('goods leave at once with who may ship them, and samples with who sells them', async () => {
  const [sells, ships] = [opened(['Order']), opened(['Order'], { Shipment: 'pass_ship' })];
  // The customer is hers, so being named can't explain a yes: only batchCategory and the permit
  // differ between the three requests.
  const about = { customerId: 'hers customer', autoShip: true, items: [] };
  expect([
    await sells('createShipment', { ...about, batchCategory: 'goods' }),
    await sells('createShipment', { ...about, batchCategory: 'samples' }),
    await ships('createShipment', { ...about, batchCategory: 'goods' }),
  ]).toEqual([false, true, true]);
});

test('who picks for a sale from the yard also ends the picking, and doesn’t void the sale', async () => {
  const may = opened([], { SpotOrderShipment: 'allocate_functions' });
  // The seed has no shipment 'yard'; true for alloc_completed says only that the permission check
  // let it through.
  const step = (action: string) => may('actionSpotOrderShipment', { shipmentId: 'yard', action });
  expect([await step('alloc_completed'), await step('cancel')]).toEqual([true, false]);
});

test('whoever works with purchases deletes a charge that hangs on one', async () => {
  const may = opened(['RawClothReceptionsPurchase']);
  // Both are payables, but only 'charge' belongs to a reception. 'hers bill' needs deletePayable
  // itself, which this page doesn't open.
  expect([
    await may('deletePayable', { id: 'charge' }),
    await may('deletePayable', { id: 'hers bill' }),
  ]).toEqual([true, false]);
});

test('a contact is deleted by who works with the customer or the supplier to whom it leads', async () => {
  // neededFor asks for deleteContact and also for the change that bearers gives for the contact's
  // type. Each page opens exactly one of the two contacts, so it is the second demand that
  // decides.
  const may = async (page: string) => {
    const ask = opened([page]);
    return [
      await ask('deleteContact', { id: 'of a customer' }),
      await ask('deleteContact', { id: 'of a supplier' }),
    ];
  };
  expect(await may('CustomerList')).toEqual([true, false]);
  expect(await may('RawClothReceptionsPurchase')).toEqual([false, true]);
});

test('who opens a single page may do what its screens lead to', () => {
  const led = {
    CustomerList: 'createShipment createOrder',
    Offers: 'batchCreateProductions createCustomer',
    TransferShipments: 'createBatchCloth batchUpdateBatchCloths createLogisticsCompany createInvoiceTitle',
    FactoryExitOrderWizard: 'updateColor updateProductVariant updateBatchCloth',
    ProcessingPayables: 'updateSample createOrUpdateFactoryPatternColor',
    Products: 'batchCreateShipments2',
    PreorderList: 'batchCreateProductVariants createCustomer createBatchCloth getBatchClothOutOfStock',
    StrikeOffs: 'createFactory batchCreateProductVariants createPayable createShipment createOrder',
    Colors: 'createFactory',
    RawClothList: 'createWarehouseStock',
    ProductVariantsWithStock: 'createReceptionFromRawClothsStock updateProductionStatuses',
    RawClothShipments: 'createBatchCloth updateShipmentItemStock',
    OutStorages: 'updateProductionStatuses createReception createRawClothsUsage batchCreateShipments2',
    CategoryStockReport: 'createWarehouseStock createRawClothsChange',
    Refunds: 'createBatchCloth putBatchClothIntoStock',
    IncomingStorageList: 'deleteContact',
  };
  // Each page is tried alone and without permits, so a change can't pass thanks to another page.
  // The list holds the refused changes without their page.
  const refused = Object.entries(led).flatMap(([page, changes]) =>
    changes.split(' ').filter((change) => !mayAsk({ pages: [page] }, change)),
  );
  expect(refused).toEqual([]);
});

import { createServer } from './createServer.ts';

const server = createServer({
  seed: (company) => {
    company.create('ProductVariant', { id: 'twill', name: '斜纹布', quantityUnit: 'meter' });
    company.create('OrderItem', { id: 'line', productVariantId: 'twill' });
    company.create('ReceptionItem', { id: 'arrived', productVariantId: 'twill' });
    company.create('Shipment', { id: 'shipment', items: [{ productVariantId: 'twill', quantity: 5 }] });
    company.create('SpotOrderShipment', { id: 'spot', items: [{ productVariantId: 'twill', quantity: 5 }] });
    company.create('BatchCloth', { productVariantId: 'twill', receptionItemId: 'arrived', note: '<b>&' });
  },
});

test.each([
  ['line/qc_report.png?columns=vat_num,number', 200],
  ['arrived/qc_report.png?columns=note,unknown&about=avg_score', 200],
  ['shipment/memo.png', 200],
  ['spot/memo.png', 200],
  ['nobody/memo.png', 404],
])('the document %s is a picture', async (path, status) => {
  const answer = await server.fetch(`http://localhost/documents/${path}`);
  expect(answer.status).toBe(status);
  const start = new Uint8Array(await answer.arrayBuffer()).slice(1, 4);
  expect(new TextDecoder().decode(start) === 'PNG').toBe(status === 200);
});

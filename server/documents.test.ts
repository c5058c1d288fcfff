/*
 * Checks the drawn documents at two depths. One test asks a seeded server for whole pictures and
 * looks only at the status and the file's signature; the other calls the layout directly and reads
 * lines and positions out of its SVG.
 */
import { createServer } from './createServer.ts';
import { sheet } from './documents.ts';

const server = createServer({
  seed: (company) => {
    company.create('ProductVariant', { id: 'twill', name: '斜纹布', quantityUnit: 'meter' });
    company.create('OrderItem', { id: 'line', productVariantId: 'twill' });
    company.create('ReceptionItem', { id: 'arrived', productVariantId: 'twill' });
    company.create('Shipment', { id: 'shipment', items: [{ productVariantId: 'twill', quantity: 5 }] });
    company.create('SpotOrderShipment', { id: 'spot', items: [{ productVariantId: 'twill', quantity: 5 }] });
    // The note holds signs that have a meaning in SVG, so the case that asks for the note column
    // needs them escaped to get its picture.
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

test('what is too long for its column goes on in the next line, and none of it is left out', () => {
  const rolls = Array.from({ length: 30 }, (_, at) => `${100 + at}.5\u00a0米`);
  const svg = sheet({
    title: '送货单',
    about: [],
    columns: [
      ['产品', 100],
      ['细码', 300],
    ],
    rows: [['全棉斜纹磨毛弹力布 2026', rolls.join('\u3000')]],
  });
  // Only body cells match: nothing stands between their y and the end of the tag, where headings
  // carry a font weight.
  const texts = [...svg.matchAll(/<text x="(\d+)" y="(\d+)" >([^<]*)/g)].map(([, x, y, text]) => ({
    x,
    y: Number(y),
    text,
  }));
  const column = (x: string) => texts.filter((each) => each.x === x);
  // 26 is the margin of 20 and the inset of 6. Of the column's 100, 90 are left for text: six
  // letters take 84, a seventh would make 98.
  expect(column('26').map(({ text }) => text.trim())).toEqual(['全棉斜纹磨毛', '弹力布 2026']);
  expect(column('126').flatMap(({ text }) => text.trim().split('\u3000'))).toEqual(rolls);
  expect(Number(/height="(\d+)"/.exec(svg)![1])).toBeGreaterThan(column('126').at(-1)!.y);
});

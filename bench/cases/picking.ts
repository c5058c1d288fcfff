/*
 * Sets up a shipment line and 200 rolls for it on a server of its own, reads their codes into the
 * picking page at 10 a second, and then checks the server's records and its log of requests. The
 * records tell whether each roll was picked in turn, the log what that cost.
 */
import { createServer } from '../../server/createServer.ts';
import { shoot } from '../gun.ts';
import type { Case } from '../measure.ts';
import { openPage } from '../openPage.ts';

const codes = Array.from({ length: 200 }, (_, index) => String(2_603_000_001 + index));

export const run: Case = async () => {
  const server = createServer();
  const { company, hooks } = server;
  const { id: productVariantId } = company.create('ProductVariant', { name: '001', variantCode: '001' });
  const { id: shipmentId } = company.create('Shipment', {
    number: 'CK1',
    status: 'picking',
    batchCategory: 'goods',
  });
  // The 200 rolls of 50 meters come to exactly the 10,000 that the line asks for.
  const line = company.create('ShipmentItem', {
    shipmentId,
    productVariantId,
    status: 'picking',
    quantity: 10_000,
    quantityUnit: 'meter',
    expectedBatchCount: codes.length,
  });
  for (const code of codes) {
    const quantity = { unifieldLabelValue: 50, unifieldLabelUnit: 'meter' };
    company.create('BatchCloth', { code, productVariantId, stockStatus: 'in_stock', ...quantity });
  }
  const { id: roleId } = company.create('Role', { name: 'root' });
  const { id: keeper } = company.create('Employee', { name: '仓管', roleId });
  // The session is opened on the server and its token goes into the page's address, so nobody has
  // to sign in.
  const { jwtToken: token } = company.sessions.open(keeper);
  const about = new URLSearchParams({
    token,
    line: line.id,
    shipment: shipmentId,
    variant: productVariantId,
  });
  const { page, close } = await openPage(`/pickRolls?${about}`, server);
  await page.getByText('码枪监听中').waitFor();
  await page.getByText('布匹列表').waitFor();

  // As over a fair connection.
  hooks.next({ delay: 40, times: Number.POSITIVE_INFINITY });
  // What the page asked for while loading must not count for the rolls.
  hooks.log.length = 0;
  await shoot(page, codes, 1000 / 10);
  await page.getByText('7 / 7').waitFor({ timeout: 60_000 });
  // The last code has to be on the page before it closes, or the records might be read too early.
  await page.getByLabel(`操作 ${codes.at(-1)}`).waitFor();
  await close();

  // Sorted by the number each roll was given when picked, the records should match `codes` place
  // by place.
  const picked = company.records
    .leadingTo('BatchCloth', 'shipmentItemId', line.id)
    .toSorted((one, other) => one.allocatedNumber - other.allocatedNumber);
  const wrong = codes.filter((code, index) => picked[index]?.code !== code).length;
  // Readings of the line are counted apart and taken off the total: 200 rolls may cause 400 other
  // requests and 200 readings.
  const readings = hooks.count('pickedForShipmentItem');
  return [
    { name: 'Rolls lost, doubled or out of turn, of 200 picked at 10 a second', value: wrong, limit: 0 },
    { name: 'Requests for each picked roll', value: (hooks.log.length - readings) / codes.length, limit: 2 },
    { name: 'Times that the line is read for each of them', value: readings / codes.length, limit: 1 },
  ];
};

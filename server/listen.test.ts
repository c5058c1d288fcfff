/*
 * Starts the company server once on a real port, beside a small browser build in a temporary
 * folder, and speaks to it with `fetch` as a browser or printer would. The requests share that
 * server and its records. After the last one the port is closed before the folder goes.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { createServer } from './createServer';
import { listen } from './listen';
import { seedStaff } from './seed/staff';

const server = createServer({ seed: seedStaff });
const { company } = server;
const app = mkdtempSync(`${tmpdir()}/app-`);
writeFileSync(`${app}/index.html`, '<title>app</title>');
writeFileSync(`${app}/entry.js`, 'start()');

let running: Awaited<ReturnType<typeof listen>>;
beforeAll(async () => {
  // Without a port given, `listen` asks for port 0 and the system picks a free one, so addresses
  // start from `running.url`.
  running = await listen(server, { app });
});
afterAll(async () => {
  await running.close();
  rmSync(app, { recursive: true });
});

test('serves the app and the company from one port', async () => {
  const read = async (path: string) => {
    const answer = await fetch(running.url + path);
    return [answer.status, answer.headers.get('content-type'), await answer.text()];
  };
  expect(await read('/entry.js')).toEqual([200, 'text/javascript; charset=utf-8', 'start()']);
  // A path without an extension is a place inside the app and gets the page; `/gone.js` has one
  // and must exist.
  expect(await read('/orders/deep?x=1')).toEqual([200, 'text/html; charset=utf-8', '<title>app</title>']);
  expect((await read('/gone.js'))[0]).toBe(404);
  // Written as `%2f`, the slashes reach the server as they are. `appFile` decodes the path and
  // then normalizes it to `/etc/passwd.txt`, which is looked up below the app's folder.
  expect((await read('/..%2f..%2fetc/passwd.txt'))[0]).toBe(404);
  const query = '{ viewer { id } }';
  const headers = { 'Content-Type': 'application/json' };
  const answer = await fetch(`${running.url}/graphql`, {
    method: 'POST',
    headers,
    body: JSON.stringify({ query }),
  });
  expect(await answer.json()).toEqual({ data: { viewer: null } });
});

test('draws a label for a record, in the size that the printer asks for', async () => {
  const [style] = company.all('LabelStyle');
  const roll = company.create('BatchCloth', { unifieldLabelValue: 62.4, unifieldLabelUnit: 'meter' });
  const draw = (id: string) =>
    fetch(
      `${running.url}/api/v1/batch_cloths/${id}/label_image?label_style_id=${style.id}&resize_width=300&resize_height=200&auto_rotate=true`,
    );
  const picture = Buffer.from(await (await draw(roll.id)).arrayBuffer());
  // A PNG has its name in bytes 1 to 3, its width at byte 16 and its height at byte 20.
  expect([picture.toString('latin1', 1, 4), picture.readUInt32BE(16), picture.readUInt32BE(20)]).toEqual([
    'PNG',
    300,
    200,
  ]);
  expect((await draw('gone')).status).toBe(404);
});

test('goes away and comes back with the same sign-ins', async () => {
  const customer = company.create('Customer', { name: '恒达', contacts: [{ name: '张芳' }] });
  const { jwtToken } = company.sessions.open(company.all('Employee')[0].id);
  const contacts = (headers = { Authorization: `Bearer ${jwtToken}` }) =>
    fetch(`${running.url}/api/v1/customers/${customer.id}/contacts.json`, { headers });
  // While this is set, the socket is cut without an answer, so `fetch` rejects instead of giving a
  // status.
  server.hooks.down = true;
  await expect(contacts()).rejects.toThrow();
  server.hooks.down = false;
  expect((await (await contacts()).json()).data).toMatchObject([{ name: '张芳' }]);
  expect((await contacts({ Authorization: '' })).status).toBe(401);
});

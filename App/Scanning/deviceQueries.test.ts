/*
 * Checks against a server in the same process that the password of a network reaches the phone
 * only as a yes or no. The global fetch is led to that server, a session is opened for the seeded
 * employee, and then both the answer and the client's cache are looked at.
 */
import { client } from '@/Data/connection/client';
import { ask } from '@/Data/connection/request';
import { changeSession } from '@/Data/session';
import { createServer } from '../../server/createServer.ts';
import { devices } from './deviceQueries';

const server = createServer({
  seed(company) {
    company.create('Employee', { id: 'wang', name: '王小明' });
    for (const password of ['', 'fabric-2020']) {
      const wifi = company.create('Wifi', { ssid: 'office', encryptType: 'wpa2', password });
      company.create('Device', { name: '打印机', no: 'P1', currentWifiId: wifi.id });
    }
  },
});
globalThis.fetch = ((url: string, init) => server.fetch(`http://localhost${url}`, init)) as typeof fetch;

test('of a network password the phone learns only whether there is one', async () => {
  await changeSession({ token: server.company.sessions.open('wang').jwtToken });
  for (const keep of [true, false]) {
    const answer = await ask(devices.options.document, { page: 1 }, {}, keep);
    const passwords = answer.devices.nodes.map((device: any) => device.currentWifi.password);
    expect(passwords).toEqual([false, true]);
  }
  // The network's name proves that the cache was filled; an empty one would pass the next check
  // too.
  expect(JSON.stringify(client.extract())).toContain('office');
  expect(JSON.stringify(client.extract())).not.toContain('fabric-2020');
});

/*
 * Creates firmware versions, four devices and three Wi-Fi networks for each of them. A device and
 * its networks point at each other, so the device comes first, then the networks with its id, and
 * an update names the current one.
 */
import type { Company } from '../engine/company.ts';
import { day } from './dice.ts';

export function seedDevices(company: Company) {
  for (const version of ['1.6', '1.7', '1.8']) company.create('Firmware', { version });
  const places: [name: string, status: string, firmwareVersion: string, services: string[]][] = [
    ['一号验布台', 'online', '1.7', ['measure_length', 'measure_weight', 'printer']],
    ['二号验布台', 'online', '1.8', ['measure_length', 'printer']],
    ['发货区打印机', 'online', '1.8', ['printer']],
    ['样布间打印机', 'offline', '1.6', ['printer']],
  ];
  for (const [index, [name, status, firmwareVersion, services]] of places.entries()) {
    const device = company.create('Device', {
      name,
      no: `SL-${2101 + index}`,
      status,
      privateIp: `192.168.8.${21 + index}`,
      publicIp: '122.225.40.18',
      firmwareVersion,
      lastStartedAt: day(-3 - index, '07:52:10'),
      services: services.map((serviceType) => ({ serviceType })),
    });
    // These rows go straight to the records, so they bring their own type name and id.
    const wifis = [
      ['JC-Warehouse', 'wpa2', 'jincheng2020'],
      ['JC-Office', 'wpa2', ''],
      ['JC-Guest', 'open', ''],
    ].map(([ssid, encryptType, password]) =>
      company.records.put({
        __typename: 'Wifi',
        id: company.newId(),
        deviceId: device.id,
        ssid,
        encryptType,
        password,
      }),
    );
    // The first in the list becomes the current network, so the order above matters.
    company.update('Device', device.id, { currentWifiId: wifis[0].id });
  }
}

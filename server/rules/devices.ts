/*
 * Plays devices that take commands, such as joining a Wifi or printing a label. A command is a
 * stored row with the time it was sent, and its status is worked out from that time whenever it is
 * read. The fields of a device look for the latest successful command of a kind and otherwise give
 * stored or empty values. No timer or later write is involved.
 */
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { labelled } from '../labels.ts';

/** Milliseconds until a device has taken a command, has done it, or counts as gone. */
const taken = 600;
const done = 1800;
const lost = 3000;
/** Upgrades take some ten minutes. */
const upgraded = 600_000;

/** How far a command is follows from its age: the device itself is played by the clock. */
function progress(command: Row, company: Company) {
  // Online, a command is pending at 500 ms, ack at 600 and settled from 1800 on. Otherwise it
  // waits until 3000 ms and then answers timeout. The device's status is read at the time of
  // asking, not at that of sending.
  const age = Date.now() - command.sentAt;
  if (company.read(command, 'device.status') !== 'online') return age < lost ? 'pending' : 'timeout';
  if (age < taken) return 'pending';
  if (age < done) return 'ack';
  const wifi = company.find('Wifi', command.wifiId);
  // A Wifi that is not open needs a password of at least eight characters; a missing one fails
  // too, as undefined >= 8 is false.
  return wifi && wifi.encryptType !== 'open' && !(wifi.password?.length >= 8) ? 'error' : 'success';
}

function send(company: Company, deviceId: string, more: object = {}) {
  const device = company.need('Device', deviceId);
  const id = company.newId();
  // sentAt must come from Date.now(), since progress and last subtract it from that clock.
  const row: Row = { __typename: 'Command', id, deviceId: device.id, sentAt: Date.now(), ...more };
  return company.records.put(row);
}

/** The latest command of a kind that the device has carried out. */
function last(device: Row, kind: string, company: Company, least = 0) {
  // least can ask for more age than success does: an upgrade sent five minutes ago already answers
  // success, but the firmware version changes only after ten.
  return company.records
    .leadingTo('Command', 'deviceId', device.id)
    .filter((command) => command.command === kind && progress(command, company) === 'success')
    .findLast((command) => Date.now() - command.sentAt >= least);
}

function print(company: Company, device: string, labels: { resourceType: string; resourceId: string }[]) {
  if (!company.find('Device', device)) throw new Refusal('找不到打印设备，请重新连接');
  // The records are looked up before the first command is stored, so a failing lookup leaves no
  // half-sent batch.
  for (const { resourceType, resourceId } of labels) company.need(resourceType, resourceId);
  return labels.map((label) => send(company, device, { label }));
}

/**
 * printBatchCloth sends one label per entry of labelTypes: the length of that list sets the number
 * of copies, and its values are not passed on.
 */
export const devices: Rules = {
  /** The style as it looks on some record's label. */
  'LabelStyle.previewUrl': ({ id, attachedModel }, company) => {
    const [sample] = company.all(attachedModel);
    // labelled leads from a path segment to a model name, so the segment is found by searching it
    // backwards.
    const place = Object.keys(labelled).find((each) => labelled[each] === attachedModel);
    return sample ? `${company.origin}/api/v1/${place}/${sample.id}/label_image?label_style_id=${id}` : null;
  },

  'Command.responseStatus': progress,
  'Device.currentWifi': (device, company) =>
    company.find('Wifi', last(device, 'connectWifi', company)?.wifiId ?? device.currentWifiId) ?? null,
  'Device.lastStartedAt': (device, company) => {
    const restart = last(device, 'restart', company);
    return restart ? company.timeOf(restart.sentAt + done) : device.lastStartedAt;
  },
  'Device.firmwareVersion': (device, company) => {
    const upgrade = last(device, 'upgradeFirmware', company, upgraded);
    return company.find('Firmware', upgrade?.firmwareId)?.version ?? device.firmwareVersion;
  },
  /** A scan finds what is in reach; before the first one nothing is known. */
  'Device.freshWifis': (device, company) =>
    last(device, 'scanWifi', company)
      ? company.all('Wifi').filter(({ deviceId }) => deviceId === device.id)
      : [],

  'Mutation.sendDeviceCommand': ({ id, command }, company) => ({ command: send(company, id, { command }) }),
  'Mutation.upgradeFirmware': ({ id, firmwareId }, company) => ({
    command: send(company, id, { command: 'upgradeFirmware', firmwareId }),
  }),
  'Mutation.connectWifi': ({ id, wifiId }, company) => ({
    command: send(company, id, { command: 'connectWifi', wifiId }),
  }),

  'Mutation.printBatchCloth': ({ id, labelTypes, batchClothId }, company) => ({
    command: print(
      company,
      id,
      labelTypes.map(() => ({ resourceType: 'BatchCloth', resourceId: batchClothId })),
    ),
  }),
  'Mutation.batchPrintBatchCloth': ({ id, batchClothIds }, company) => ({
    command: print(
      company,
      id,
      batchClothIds.map((resourceId: string) => ({ resourceType: 'BatchCloth', resourceId })),
    ),
  }),
  'Mutation.sendPrintCommand': ({ id, ...label }, company) => ({ command: print(company, id, [label])[0] }),
  'Mutation.batchSendPrintCommands': ({ id, items }, company) => ({ commands: print(company, id, items) }),
};

/*
 * Declares what can be asked and ordered of devices, their networks and firmware. The fragments
 * are spread by name, so a device has the same fields whether it comes from the list, by its id or
 * with a command. Commands answer with an id and a responseStatus; queryCommand takes that id to
 * ask for the status again.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';

/** `password` only tells whether the server holds one. */
export const wifiFragment = graphql(`
  fragment wifi on Wifi {
    id ssid encryptType password
  }
`);

export const deviceFragment = graphql(`
  fragment device on Device {
    id name no status privateIp publicIp firmwareVersion lastStartedAt
    services { serviceType serviceTypeLabel { ...label } }
    currentWifi { ...wifi }
    freshWifis { ...wifi }
  }
`);

/**
 * Shared by devices and knownDevices, so the two differ in nothing but their fetch policy.
 */
const allDevices = {
  property: 'devices',
  document: graphql(`
    query devices($page: Int, $perPage: Int) { devices(page: $page, perPage: $perPage) { nodes { ...device } } }
  `),
  // Asks for the first page alone, of up to 100 devices.
  variables: () => ({ page: 1, perPage: 100 }),
} as const;

export const devices = query(allDevices);

/** For who doesn't ask whether they are switched on. */
export const knownDevices = query({ ...allDevices, fetchPolicy: 'cache-a-while' });

export const device = query({
  document: graphql(`query device($id: ID!) { device(id: $id) { ...device } }`),
  variables: ({ route }) => ({ id: route.params?.id }),
});

export const sendDeviceCommand = mutation(
  'sendDeviceCommand',
  'command { id responseStatus device { ...device } }',
);

/** Tells how far a command is: `ask({ id })`. */
export const queryCommand = query({
  property: 'queryCommand',
  document: graphql(
    `query command($id: ID!) { command(id: $id) { id responseStatus device { ...device } } }`,
  ),
  start: 'onDemand',
});

/** The newest first. */
export const firmwares = query({
  document: graphql(`
    query firmwares($page: Int, $perPage: Int, $orderBy: FirmwareOrder) {
      firmwares(page: $page, perPage: $perPage, orderBy: $orderBy) { nodes { id version } }
    }
  `),
  variables: () => ({ page: 1, perPage: 10, orderBy: { direction: 'DESC' as const, field: 'Version' } }),
});

/**
 * Brings no device along, unlike sendDeviceCommand, just what is needed to follow the command by
 * its id.
 */
export const upgradeFirmware = mutation('upgradeFirmware', 'command { id responseStatus }');

export const updateWifi = mutation('updateWifi', 'wifi { ...wifi }');

export const connectWifi = mutation('connectWifi', 'command { id responseStatus }');

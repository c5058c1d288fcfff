/*
 * Runs the device screens against a simulated company and a replaced Bluetooth module. Before each
 * test the stored link is removed and one online device with two networks is created. The tests
 * then open a screen, tap through it and check three things: what is shown, which messages were
 * reported, and what ended up in storage or in the company's records.
 */
import { screen, waitFor, within } from '@testing-library/react-native';
import { storage } from '@/Platform/storage';
import { company, hooks, openScreen, reports, signInAs, tap, type } from '@/Shell/testing';
import { linkDevice, readLinkedDevice } from './linkedDevice';

/**
 * The second printer has no name, so its row shows the address in place of it and is tapped by
 * that.
 */
const paired = [
  { name: 'QR-380A', mac: '66:22:3C:0A:51:7E' },
  { name: '', mac: 'DC:0D:30:5B:90:C2' },
];

/** The phone's Bluetooth: the second printer is off. */
const bluetooth = {
  printers: async () => paired,
  // Only the first address connects; any other rejects, which leads to the hook's failure toast.
  connect: async (mac: string) => {
    if (mac !== paired[0]!.mac) throw new Error('read failed, socket might closed or timeout');
  },
  addListener: () => ({ remove: () => {} }),
};

let device: { id: string };
let office: { id: string };

// The device runs 1.7 while firmware 1.8 exists as well, which gives the upgrade test a version to
// offer.
beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  (globalThis as any).expo.modules.Printer = bluetooth;
  await storage.remove('printLocalSetting');
  for (const version of ['1.7', '1.8']) company.create('Firmware', { version });
  device = company.create('Device', {
    name: '一号验布台',
    status: 'online',
    privateIp: '192.168.8.21',
    firmwareVersion: '1.7',
    services: [{ serviceType: 'printer' }],
  });
  const wifi = (ssid: string, encryptType: string) =>
    company.records.put({ __typename: 'Wifi', id: company.newId(), deviceId: device.id, ssid, encryptType });
  // The device starts on JC-Warehouse, which leaves JC-Office as the network to move to.
  company.update('Device', device.id, { currentWifiId: wifi('JC-Warehouse', 'wpa2').id });
  office = wifi('JC-Office', 'wpa2');
});

/**
 * Compares the whole list of reports, so an additional message fails the test too. A second call
 * within one test must name the earlier messages again.
 */
const told = (...expected: string[]) => waitFor(() => expect(reports).toEqual(expected));
/**
 * Names of the checked rows from top to bottom. A printer's row may also hold its address, so only
 * the first text of each row counts.
 */
const checked = () =>
  screen
    .queryAllByRole('radio', { checked: true })
    .map((row) => within(row).getAllByText(/./)[0]!.props.children);

test('the user chooses where this phone prints', async () => {
  company.create('Device', { name: '旧打印机' });
  await openScreen('DevicesManager');
  await tap('一号验布台');
  expect(await screen.findByText('当前已链接')).toBeVisible();
  expect(checked()).toEqual(['一号验布台']);
  expect(await readLinkedDevice()).toEqual({
    printDeviceAddress: device.id,
    printDeviceId: device.id,
    printDevicePrivateIp: '192.168.8.21',
    printDeviceName: '一号验布台',
    printDeviceStatus: 'online',
  });

  // Connecting a printer leaves the linked device checked. The failed attempt after it clears the
  // chosen printer, so QR-380A loses its mark as well and only the device's remains.
  await tap('QR-380A');
  await waitFor(() => expect(checked()).toEqual(['一号验布台', 'QR-380A']));
  await tap(paired[1]!.mac);
  await told('short 连不上打印机，请检查是否已开机');
  expect(checked()).toEqual(['一号验布台']);
});

test('the linked device is followed to a new address', async () => {
  // Links the device with an old address, status and name. Opening the screen brings address and
  // status up to date, but the name stays 仓库, since updateLinkedDevice doesn't touch it.
  await linkDevice({ ...device, name: '仓库', privateIp: '192.168.8.99', status: 'offline' });
  await openScreen('DevicesManager');
  await told('short 连接设备状态已更新');
  expect(await readLinkedDevice()).toMatchObject({
    printDeviceName: '仓库',
    printDevicePrivateIp: '192.168.8.21',
    printDeviceStatus: 'online',
  });
});

const manage = () => openScreen('DevicesLinkManager', { id: device.id, title: '一号验布台' });

test('a device that the company has deleted is told to be gone', async () => {
  // Linked first and deleted afterwards: the link in storage outlasts the device, so the top row
  // is still there to be tapped.
  await linkDevice(device as never);
  company.void('Device', device.id);
  await openScreen('DevicesManager');
  await tap('一号验布台（已删除，请重新选取）');
  await screen.findByText('找不到相关信息');
  expect(screen.queryByText('设备重启')).toBeNull();
});

test('a device is restarted and upgraded', async () => {
  await manage();
  await tap('设备重启');
  await tap('确定');
  await told('short 重启成功');
  await tap('设备升级');
  expect(screen.getByText(/您确定要升级到 1.8 固件版本吗/)).toBeVisible();
  await tap('确定');
  await told('short 重启成功', 'short 升级指令发送成功，设备将在 10分钟左右完成升级工作，请耐心等待');
  // The messages alone don't prove what was sent, so the recorded commands and their order are
  // checked too.
  const commands = company.all('Command').map(({ command }) => command);
  expect(commands).toEqual(['restart', 'upgradeFirmware']);
});

test.each([
  ['offline', 'timeout'],
  ['online', 'no id'],
])('a restart fails when the device is %s and answers with %s', async (status, answer) => {
  company.update('Device', device.id, { status });
  // Only the online case gets a prepared answer, whose own message is then shown. The offline case
  // ends in the general failure text.
  if (answer === 'no id') hooks.next({ code: 1, message: '设备忙' }, 'sendDeviceCommand');
  await manage();
  await tap('设备重启');
  await tap('确定');
  await told(answer === 'timeout' ? 'short 重启失败' : 'short 设备忙');
});

/** Notes that the device has looked for networks. */
const scanned = () =>
  company.records.put({
    __typename: 'Command',
    id: company.newId(),
    deviceId: device.id,
    command: 'scanWifi',
    sentAt: Date.now() - 5000,
  });

test('a device moves to another network, whose password is asked for once', async () => {
  scanned();
  await manage();
  await tap('JC-Office');
  await tap('加入网络');
  // The first tap on 加入网络 came with an empty password, which the window ignores, so nothing was
  // sent.
  expect(hooks.count('updateWifi')).toBe(0);
  await type('密码', 'jincheng2027');
  await tap('加入网络');
  await waitFor(() => expect(company.all('Command').at(-1)).toMatchObject({ wifiId: office.id }));
  // Network names in the order shown: the list starts with the one the device is on, so a move
  // swaps the two.
  const current = () => screen.getAllByText(/^JC-/).map(({ props }) => props.children);
  await waitFor(() => expect(current()).toEqual(['JC-Office', 'JC-Warehouse']));
  expect(company.need('Wifi', office.id).password).toBe('jincheng2027');
  expect(reports).toEqual([]);
});

test('only the root role moves a device', async () => {
  // Any employee will do whose role isn't root.
  const other = company.all('Employee').find((each) => company.read(each, 'role.name') !== 'root')!;
  await signInAs(other.name);
  scanned();
  await manage();
  await tap('JC-Office');
  await told('short 您无权进行此项操作');
  // The refusal comes before any request to connect is made.
  expect(hooks.count('connectWifi')).toBe(0);
});

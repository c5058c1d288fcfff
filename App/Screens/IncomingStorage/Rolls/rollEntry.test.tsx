import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { crashReports } from '@/Platform/crashReports';
import { linkDevice, unlinkDevice } from '@/Scanning/Devices/linkedDevice';
import {
  answerOnce,
  company,
  hooks,
  openScreen,
  pressTwice,
  ready,
  reports,
  secondThought,
  tap,
  tapInVain,
  type,
} from '@/Shell/testing';
import { goBack } from '@/Store/navigation';

type Values = Record<string, unknown>;

/** The entry of rolls for a line that came, as its card opens it. */
async function enter(line: Values = {}, variantCategory = 'finished') {
  const variant = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'kg', variantCategory });
  const reception = company.create('Reception', { status: 'arrived', arrivedAt: company.now() });
  const item = company.create('ReceptionItem', {
    receptionId: reception.id,
    productVariantId: variant.id,
    quantityUnit: 'kg',
    receivedQuantity: 100,
    grossWeightIncrement: 0.8,
    netWeightDecrement: 0.3,
    ...line,
  });
  await openScreen('IncomingStorageDetail', { data: { id: reception.id } });
  await tap('录入布匹');
  await screen.findByLabelText('主单位数量');
  return { variant, item };
}

const rolls = () => company.all('BatchCloth');
const sent = () =>
  hooks.log
    .filter(({ operation }) => operation === 'allocBatchClothToReception')
    .map(({ variables }) => variables.input.batchClothsInfo[0]);
const told = (...texts: string[]) => waitFor(() => expect(reports).toEqual(texts));
const today = () => company.today().replaceAll('-', '');

beforeEach(unlinkDevice);

test('rolls of a vat follow one another, each made once, numbered, weighed and labelled as was chosen', async () => {
  await linkDevice(company.create('Device', { name: '打印机', status: 'online' }) as never);
  const { item } = await enter({ dyeVatNumber: '12' });
  await screen.findByDisplayValue('12');
  await screen.findByDisplayValue('1');
  await type('主单位数量', '20.5');
  await screen.findByText('净重20.2公斤, 毛重21.3公斤');
  await tap('双');
  hooks.next({ lost: true }, 'allocBatchClothToReception');
  await pressTwice('保存');
  // The vat stays, and the next roll has the next number.
  await screen.findByDisplayValue('2');
  await waitFor(() => expect(screen.getByLabelText('主单位数量')).toHaveDisplayValue(''));
  expect(screen.getByText('手动入仓 (1 匹)')).toBeOnTheScreen();
  expect(sent()).toMatchObject([
    {
      quantity: 20.5,
      quantityUnit: 'kg',
      grossWeight: 21.3,
      netWeight: 20.2,
      dyeVat: { strict: true, value: `${today()}-12-1` },
    },
  ]);
  await waitFor(() => expect(hooks.count('printBatchCloth')).toBe(1));
  expect(hooks.log.find(({ operation }) => operation === 'printBatchCloth')!.variables.input).toMatchObject({
    batchClothId: rolls()[0]!.id,
    printNumber: 2,
  });

  await secondThought();
  await tap('否');
  await type('主单位数量', '20.5');
  await tap('保存');
  await screen.findByDisplayValue('3');
  expect(rolls()).toMatchObject([{ receptionItemId: item.id }, { receptionItemId: item.id }]);
  // The reception below is loaded once, when it comes back into sight.
  expect(hooks.count('reception')).toBe(1);
  goBack();
  await waitFor(() => expect(hooks.count('reception')).toBe(2));
  expect(hooks.count('printBatchCloth')).toBe(1);
});

test('raw cloth gets no vat of its own number', async () => {
  await enter({ dyeVatNumber: 'P261223' }, 'raw');
  await type('主单位数量', '20.5');
  await tap('保存');
  await told('success 手动入仓成功');
  expect(sent()[0].dyeVat).toBeUndefined();
});

test('a second quantity isn’t asked where it follows from the first, and nothing is sent before that is known', async () => {
  const code = 'reception_length_weight_coefficient_convert';
  company.update('Setting', company.all('Setting').find((each) => each.code === code)!.id, { flag: true });
  const answer = hooks.hold('setting', { times: Number.POSITIVE_INFINITY });
  await enter({
    conversionSourceUnit: 'kg_gross_weight',
    conversionTargetUnit: 'meter',
    conversionCoefficient: 3.2,
  });
  await tapInVain('保存');
  answer();
  await ready('保存');
  expect(screen.queryByText('副单位')).toBeNull();
});

test('a roll weighs what the line says by now, though the page below was read before', async () => {
  const { item } = await enter();
  await act(async () => goBack());
  company.update('ReceptionItem', item.id, { netWeightDecrement: 0.5 });
  await tap('录入布匹');
  await type('主单位数量', '20');
  await screen.findByText('净重19.5公斤, 毛重20.8公斤');
  await tap('保存');
  await waitFor(() => expect(sent()).toMatchObject([{ quantity: 20, netWeight: 19.5 }]));
});

test('a roll is made as it was when it was saved, though its number comes late', async () => {
  await enter();
  await type('主单位数量', '20');
  const number = hooks.hold('nextVatCountOf');
  await type('缸号', '12');
  await tap('保存');
  await type('主单位数量', '30');
  number();
  await waitFor(() => expect(rolls()).toHaveLength(1));
  expect(sent()).toMatchObject([{ quantity: 20 }]);
  expect(screen.getByLabelText('主单位数量')).toHaveDisplayValue('30');
});

test('who leaves before his last roll has its number is told that it was not made', async () => {
  await enter();
  await type('主单位数量', '20');
  const number = hooks.hold('nextVatCountOf');
  await type('缸号', '12');
  await tap('保存');
  goBack();
  number();
  await told('warn 最后一匹布匹没有创建，请重新录入');
  expect(rolls()).toHaveLength(0);
});

test('a roll without a label stays made, and the next one can be entered', async () => {
  await enter();
  await type('主单位数量', '20');
  await tap('单');
  await tap('保存');
  await told('success 手动入仓成功', 'error 打印失败，请先到设置页面连接打印设备');
  expect(rolls()).toHaveLength(1);
  expect(screen.getByLabelText('主单位数量')).toHaveDisplayValue('');
});

test('nothing is made while the printer that is to label it is off', async () => {
  const printer = company.create('Device', { name: '打印机', privateIp: '192.168.8.21', status: 'offline' });
  await linkDevice(printer as never);
  await enter();
  await type('主单位数量', '20');
  await tap('单');
  await tap('内');
  await tap('保存');
  await told('error 设备目前不在线');
  expect(rolls()).toHaveLength(0);
  await tap('否');
  await tap('保存');
  await told('error 设备目前不在线', 'success 手动入仓成功');
});

test.each<[string, object, string]>([
  ['a number that is taken', { message: '卷号已存在' }, 'error 卷号不能重复'],
  ['a check without an answer', { lost: true }, 'error 与服务器断开连接，请检查您的网络状态'],
])('%s makes no roll', async (_, answer, message) => {
  await enter();
  await type('缸号', '12');
  await screen.findByDisplayValue('1');
  await type('主单位数量', '20');
  hooks.next(answer, 'batchClothDyeVatCheck');
  await tap('保存');
  await waitFor(() => expect(reports.at(-1)).toBe(message));
  expect(rolls()).toHaveLength(0);
  expect(screen.getByDisplayValue('20')).toBeOnTheScreen();
});

test.each([
  ['before it is checked', 'batchClothDyeVatCheck', '卷号不能重复'],
  ['between its check and the roll', 'allocBatchClothToReception', '卷号已存在'],
])('whose number a colleague takes %s goes on with the next one', async (_, request, refusal) => {
  const { variant } = await enter();
  await type('缸号', '12');
  await screen.findByDisplayValue('1');
  await type('主单位数量', '20');
  answerOnce(request, (send) => {
    const dyeVat = { value: `${today()}-12-1`, vatNum: '12', vatCount: 1 };
    const theirs = company.create('BatchCloth', { productVariantId: variant.id, unifieldLabelValue: 20 });
    company.records.put({ ...theirs, dyeVat });
    return send();
  });
  await tap('保存');
  await told(`error ${refusal}`);
  await screen.findByDisplayValue('2');
  await secondThought();
  await tap('保存');
  await waitFor(() => expect(rolls()).toHaveLength(2));
  expect(sent().at(-1)).toMatchObject({ dyeVat: { value: `${today()}-12-2` } });
});

test('a roll that reached the server later than anybody waited for it is not made once more', async () => {
  await enter();
  await type('缸号', '12');
  await screen.findByDisplayValue('1');
  await type('主单位数量', '20');
  const request = Promise.withResolvers<void>();
  answerOnce('allocBatchClothToReception', (send) => {
    void request.promise.then(send);
    throw new TypeError('Network request failed');
  });
  await tap('保存');
  await waitFor(() => expect(reports.at(-1)).toBe('error 网络中断，刚才的操作没有成功，请重新提交'));
  request.resolve();
  await waitFor(() => expect(rolls()).toHaveLength(1));
  await secondThought();
  await tap('保存');
  await waitFor(() => expect(reports.at(-1)).toBe('success 手动入仓成功'));
  expect(rolls()).toHaveLength(1);
});

test('a doubtful quantity is made only when it is meant; nothing is sent that is none', async () => {
  const { variant } = await enter();
  company.create('BatchCloth', { productVariantId: variant.id, unifieldLabelValue: 20 });
  for (const typed of ['', '0', 'x']) {
    await type('主单位数量', typed);
    await tap('保存');
  }
  expect(reports).toEqual(['error 请输入主单位数量', 'error 请输入数量', 'error 主单位数量只能填写数字']);
  await type('主单位数量', '200');
  await tap('保存');
  await screen.findByText(/超过该规格以往布匹的两倍/);
  await tap('取消');
  expect(rolls()).toHaveLength(1);
  await tap('保存');
  await tap('继续创建');
  await waitFor(() => expect(rolls()).toHaveLength(2));
});

test('what is measured besides follows the main unit, and goes along only with its unit', async () => {
  await enter({ quantityUnit: 'meter' });
  await type('主单位数量', '50');
  await type('副单位数量', '12');
  await screen.findByText('净重11.7公斤, 毛重12.8公斤');
  await tap('保存');
  await told('error 请选择副单位');
  await fireEvent.press(screen.getAllByText('公斤').at(-1)!);
  await tap('保存');
  await waitFor(() => expect(rolls()).toHaveLength(1));
  const weight = { secondaryQuantity: 12, secondaryQuantityUnit: 'kg', grossWeight: 12.8, netWeight: 11.7 };
  expect(sent()[0]).toMatchObject({ quantity: 50, quantityUnit: 'meter', ...weight });

  await secondThought();
  await type('主单位数量', '20');
  await type('副单位数量', '9');
  await fireEvent.press(screen.getAllByText('公斤')[0]!);
  expect(screen.getByLabelText('副单位数量')).toHaveDisplayValue('');
  await tap('保存');
  await waitFor(() => expect(rolls()).toHaveLength(2));
  expect(sent()[1]).toMatchObject({ quantity: 20, quantityUnit: 'kg', grossWeight: 20.8 });
  expect(sent()[1].secondaryQuantity).toBeUndefined();
});

test('a server that knows no checks, and doesn’t answer with the roll, makes it all the same', async () => {
  jest.spyOn(crashReports, 'report').mockImplementation(() => undefined);
  hooks.strict = true;
  await enter();
  await type('缸号', '12');
  await screen.findByDisplayValue('1');
  await type('主单位数量', '20.5');
  await tap('否');
  await tap('保存');
  await screen.findByDisplayValue('2');
  expect(screen.getByText('手动入仓 (1 匹)')).toBeOnTheScreen();
  await told('success 手动入仓成功');
  expect(rolls()).toHaveLength(1);
});

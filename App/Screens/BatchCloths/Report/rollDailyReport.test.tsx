/*
 * Runs the daily report screen against made-up company data, checking when the report query is
 * sent, with which variables, and how chosen columns are stored. The log of operations shows what
 * was asked, the screen what came of it.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { company, hooks, openScreen, tap } from '@/Shell/testing';
import printSetting from '@/Store/printSetting';
import store from '@/Store/store';

/**
 * Makes four rolls but returns the two that the list should show. The one with an earlier creation
 * time and the manual one are there to be left out, hence the expected count of 2.
 */
function setup() {
  const variant = company.create('ProductVariant', {
    name: 'JC01',
    variantCode: 'C01',
    quantityUnit: 'meter',
    variantCategory: 'finished',
  });
  const make = (more: object) =>
    company.create('BatchCloth', {
      productVariantId: variant.id,
      unifieldLabelUnit: 'meter',
      unifieldLabelValue: 50,
      stockStatus: 'in_stock',
      machineCode: 'Y01',
      ...more,
    });
  const rolls = [make({}), make({ machineCode: 'Y02' })];
  make({ createdAt: '2026-01-01T08:00:00+08:00' });
  make({ manual: true });
  return rolls;
}

const asked = (operation: string) => hooks.log.filter((each) => each.operation === operation);

test("the day's report loads when it is looked at, and again when the list was filtered", async () => {
  const [roll] = setup();
  await openScreen('BatchClothsList');
  await screen.findByText('全部布匹 ( 2 )');
  await screen.findByText(`NO.${roll!.code}`);
  expect(asked('batchClothsQc')).toEqual([]);

  await tap('查看报告');
  await screen.findByText(/^总计 2 匹/);
  expect(screen.getByText('暂无')).toBeVisible();
  await tap('全部布匹 ( 2 )');
  await tap('查看报告');
  // Going to the list and back with unchanged filters must not send a second query.
  expect(asked('batchClothsQc')).toHaveLength(1);

  await tap('色号');
  await tap('验布机');
  await tap('验布机：请输入关键词');
  await tap('Y02');
  await tap('完成');
  await screen.findByText(/^总计 1 匹/);
  // The last request carries the new filter. Its period spans 86,400,000 − 1 ms, from the first to
  // the last millisecond of one day.
  const { startTime, endTime, machineCodes } = asked('batchClothsQc').at(-1)!.variables!;
  expect([machineCodes, Date.parse(endTime as string) - Date.parse(startTime as string)]).toEqual([
    ['Y02'],
    86_399_999,
  ]);

  // Without a period the list holds all days, the report today's alone.
  await fireEvent.press(screen.getAllByLabelText('清除')[0]!);
  await screen.findByText('未选到货时间，报告只含今天的布匹');
});

test('the columns of the report are chosen once and kept', async () => {
  setup();
  await openScreen('BatchClothsList');
  await tap('查看报告');
  await screen.findAllByText('测量长度');
  // Optional columns are hidden until they are switched on.
  expect(screen.queryByText('标签长度')).toBeNull();
  await tap('设置');
  await tap('显示标签长度');
  await tap('显示缸号');
  await tap('关闭');
  await screen.findAllByText('标签长度');
  expect(screen.queryByText('缸号')).toBeNull();
  expect(store.getState().printSetting.payload).toMatchObject({
    batchCloths_labelLengthValue: true,
    batchCloths_vatNum: false,
  });
  // The store outlives this test, so the two choices are put back for whatever runs after it.
  store.dispatch(
    printSetting.printSettingSuccess({ batchCloths_labelLengthValue: false, batchCloths_vatNum: true }),
  );
});

/*
 * Runs the flaw screens against the test company, from opening the list to what is stored in the
 * end. The first test records a flaw whose answer gets lost and voids another. The second follows
 * one deduction through recording, dividing and editing, where the roll must keep at least as much
 * as was deducted from it.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, tap, type } from '@/Shell/testing';

/**
 * Compares the whole list of reports, so one message too many fails as well.
 */
const tells = (...expected: string[]) => waitFor(() => expect(reports).toEqual(expected));

test('a flaw is recorded and a wrong one voided', async () => {
  const variant = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  const { id } = company.create('BatchCloth', {
    productVariantId: variant.id,
    unifieldLabelValue: 60,
    unifieldLabelUnit: 'meter',
    sample: false,
  });
  const [stain] = ['污渍', '破洞'].map((name) => company.create('DefectType', { name }));
  // A place of 0 is chosen because it is falsy and must still be shown as "0 米".
  const wrong = company.create('Defect', { batchClothId: id, defectTypeId: stain!.id, location: 0 });
  const defects = () => company.all('Defect').filter(({ batchClothId }) => batchClothId === id);

  await openScreen('BatchClothDefects', { id });
  await screen.findByText('0 米');
  await tap('添加瑕疵记录');
  await tap('瑕疵类型');
  await tap('破洞');
  await tap('完成');
  await tap('连续瑕疵');
  // Cut to 12.3 while typing; rounding would give 12.4. The finish of 3 then lies before it and is
  // refused.
  await type('瑕疵起始位置', '12.39');
  await type('瑕疵结束位置', '3');
  await tap('保存');
  await tells('error 瑕疵起始位置不能大于瑕疵结束位置');
  await type('瑕疵结束位置', '14');
  await tap('2');
  // Recorded once, although nobody hears of it.
  hooks.next({ lost: true }, 'createDefect');
  await tap('保存');
  await screen.findByText('12.3 - 14米');
  // The wrong flaw and the new one: the lost answer must not lead to a third.
  expect(defects()).toHaveLength(2);
  expect(defects()[1]).toMatchObject({ start: 12.3, finish: 14, deductPoints: 4 });

  await tap('批量选择');
  await tap('0 米');
  await tap('批量作废瑕疵');
  await tap('确认作废');
  await waitFor(() => expect(screen.queryByText('0 米')).toBeNull());
  expect(defects()).toHaveLength(1);
  expect(company.find('Defect', wrong.id)).toBeUndefined();
});

test('no more is deducted than the roll holds, and what is left of it holds that much', async () => {
  const variant = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  const own = { unifieldLabelValue: 50, unifieldLabelUnit: 'meter', sample: false };
  const { id, code } = company.create('BatchCloth', {
    code: '2601000001',
    productVariantId: variant.id,
    ...own,
  });
  company.create('DefectType', { name: '污渍' });

  // The flag brings up the field for the deducted quantity.
  await openScreen('BatchClothDefects', { id, flag: true });
  await tap('添加瑕疵记录');
  await tap('瑕疵类型');
  await tap('污渍');
  await tap('完成');
  await type('瑕疵位置', '48');
  await type('扣损数量', '500');
  await tap('保存');
  await tells('error 布匹数量 50 米，少于扣损的 500 米，请先核对瑕疵');
  await type('扣损数量', '10');
  // A place of 480 on a roll of 50 is only questioned; cancelling returns to the form, where it
  // can be corrected.
  await type('瑕疵位置', '480');
  await tap('保存');
  await screen.findByText('瑕疵位置 480 米，布匹只有 50 米');
  await tap('取消');
  await type('瑕疵位置', '48');
  await tap('保存');
  await screen.findByText('10 米');

  await openScreen('DivideClothSelect', { sampleCode: code });
  await screen.findByText('长度：50 米');
  // Taking 45 off 50 leaves 5, less than the 10 deducted, and is refused. Taking 40 leaves exactly
  // 10, which is enough.
  await type('分离数量', '45');
  await tap('确认');
  const tooLittle = 'error 布匹数量 5 米，少于扣损的 10 米，请先核对瑕疵';
  await waitFor(() => expect(reports.at(-1)).toBe(tooLittle));
  await type('分离数量', '40');
  await tap('确认');
  await screen.findByText('长度：10 米');

  await openScreen('BatchClothDetail', { id });
  await tap('更多操作');
  await tap('编辑布匹');
  // Editing the roll keeps to the same rule: 5 is refused with the same message, and the stored
  // quantity stays at 10.
  await type('主单位', '5');
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe(tooLittle));
  expect(company.need('BatchCloth', id).unifieldLabelValue).toBe(10);
});

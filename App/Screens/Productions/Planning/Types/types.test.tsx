/*
 * Drives two of the forms for planning through their screens, against a simulated company whose
 * records are checked afterwards. Each test goes from refused input to a successful save within
 * one opened screen, so the order of the taps matters.
 */
import { waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, tap, type } from '@/Shell/testing';

test('a type of production whose first step was refused gets it with the next try, and is not made again', async () => {
  const kind = company.create('ProcedureKind', { name: '烫金' });
  await openScreen('CreateProductionType');
  await type('生产类型名称', '烫金加工');
  await tap('生产工序');
  await tap('烫金');
  await tap('完成');
  await tap('指定操作人');
  await tap('保存');
  expect(reports.at(-1)).toBe('error 请选择切换工序操作人');
  await tap('所有人');
  // The refusal is meant for the second mutation alone, so the type of production is already made
  // when the error comes.
  hooks.next({ message: '服务器繁忙' }, 'createProcedureType');
  await tap('保存');
  await waitFor(() => expect(reports.at(-1)).toMatch(/服务器繁忙/));
  await tap('保存');
  await waitFor(() => expect(reports.at(-1)).toBe('success 更新成功'));
  // Two saves reached the server, yet there must be one type, and the step must point to it.
  const [made, ...others] = company.all('ProductionType');
  expect(others).toEqual([]);
  expect(company.all('ProcedureType')).toMatchObject([
    { productionTypeId: made!.id, procedureKindId: kind.id, passMode: 'all' },
  ]);
});

test('the number of a card is never emptied nor that of another plan, and blanks around it are dropped', async () => {
  // SC1 is there only to be in the way; the plan that is edited is the second one.
  const [, plan] = ['SC1', 'SC2'].map((sn) => company.create('Production', { sn, status: 'pending' }));
  await openScreen('UpdateProductionSn', { production: { id: plan!.id, sn: 'SC2' } });
  await type('卡号', '  ');
  await tap('保存');
  expect(reports.at(-1)).toBe('error 卡号不能为空');
  await type('卡号', 'SC1');
  await tap('保存');
  await waitFor(() => expect(reports.at(-1)).toBe('error 生产单号 SC1 已存在'));
  await type('卡号', ' SC9 ');
  await tap('保存');
  await waitFor(() => expect(reports.at(-1)).toBe('success 修改成功'));
  expect(company.need('Production', plan!.id).sn).toBe('SC9');
});

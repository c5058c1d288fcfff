/*
 * Drives the two colour forms as a user would, by opening a screen, typing and tapping, then
 * compares the reported messages and the records of the test company. The steps within a test
 * build on each other, because a refused attempt leaves the form filled in for the next one.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, secondThought, tap, type } from '@/Shell/testing';

const input = (operation: string) => hooks.asked(operation).input;
const picture = (name: string) => company.create('Attachment', { url: `/files/${name}.png` });

test('a new colour goes to the product that lacked it', async () => {
  const createCallBack = jest.fn();
  const factory = company.create('Factory', { name: '恒越印染' });
  await openScreen('CreateColor', { createCallBack });
  // Nothing is filled in yet, so the required code stops the form.
  await tap('创建色号');
  expect(reports).toEqual(['error 请填写色号']);
  // Takes the code beforehand, so that the creation is refused. It is voided afterwards and no
  // longer counts among the colours below.
  const { id } = company.create('Color', { code: 'C0099' });
  await type('色号', 'C0099');
  await tap('创建色号');
  await waitFor(() => expect(reports.at(-1)).toBe('error 色号 C0099 已存在'));
  company.void('Color', id);
  await type('色号', 'C0100');
  await tap('工厂');
  await tap('恒越印染');
  await tap('创建色号');
  await waitFor(() => expect(reports.at(-1)).toBe('success 创建色号成功'));
  // An empty rest shows that the refused attempt left no colour behind.
  const [color, ...others] = company.all('Color');
  expect(others).toEqual([]);
  expect(color).toMatchObject({ code: 'C0100', factoryId: factory.id });
  expect(createCallBack).toHaveBeenCalledWith({
    colorIds: [
      { value: color!.id, label: 'C0100', data: expect.objectContaining({ code: 'C0100' }), images: [] },
    ],
  });
});

test('a photo that went with an earlier try does not hold up the next one', async () => {
  const [kept, removed] = [picture('a'), picture('b')];
  const factory = company.create('Factory', { name: '恒越印染' });
  const color = company.create('Color', {
    code: 'C0001',
    imageIds: [kept.id, removed.id],
    factoryId: factory.id,
  });
  await openScreen('CreateColor', {
    colorId: color.id,
    colorCode: 'C0001',
    imageUrls: [kept, removed].map(({ id, url }) => ({ id, url })),
    factoryId: { value: factory.id, label: factory.name },
  });
  await type('色号', 'C0002');
  await screen.findByText('恒越印染');
  await tap('删除图片 2');
  await tap('确定');
  // The clash makes the update fail after the picture has already been deleted, since CreateColor
  // removes pictures first.
  const { id } = company.create('Color', { code: 'C0002' });
  await tap('更新色号');
  await waitFor(() => expect(reports).toEqual(['error 色号 C0002 已存在']));
  company.void('Color', id);
  await secondThought();
  // The colour no longer has the second picture, so a deletion that fails for it must not stop
  // this update.
  await tap('更新色号');
  await waitFor(() => expect(reports.at(-1)).toBe('success 更新色号成功'));
  expect(company.find('Color', color.id)).toMatchObject({ code: 'C0002', factoryId: factory.id });
  // The list carries only added pictures. It is empty here, and yet the kept picture survives.
  expect(input('updateColor').images).toEqual([]);
  expect([kept, removed].map(({ id }) => !!company.find('Attachment', id))).toEqual([true, false]);
});

test('a factory has a code of its own for a colour', async () => {
  const color = company.create('Color', { code: 'C0001' });
  const factory = company.create('Factory', { name: '恒越印染' });
  await openScreen('CreateFactoryColor', { colorId: color.id });
  // The first save lacks both values and the second only the code. Each reports just the first one
  // missing, which gives the two errors in this order.
  await tap('保存');
  await tap('工厂');
  await tap('恒越印染');
  await tap('保存');
  expect(reports).toEqual(['error 请选择工厂', 'error 请填写工厂色号']);
  await type('工厂色号', 'HY-1');
  await tap('保存');
  await waitFor(() => expect(reports.at(-1)).toBe('success 更新成功'));
  expect(company.all('FactoryColor')).toMatchObject([
    { colorId: color.id, factoryId: factory.id, code: 'HY-1' },
  ]);
});

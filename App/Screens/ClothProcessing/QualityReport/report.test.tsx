/*
 * Opens the report screen on rolls created for the test and checks what it shows and sends, once
 * for a single roll and once for a parent with two children.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, tap } from '@/Shell/testing';

/**
 * Gives each roll a variant of its own. `more` is spread last, so it can add to the defaults or
 * replace them.
 */
const roll = (code: string, more: object = {}) =>
  company.create('BatchCloth', {
    code,
    productVariantId: company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' }).id,
    unifieldLabelValue: 60,
    unifieldLabelUnit: 'meter',
    sample: false,
    ...more,
  });

test('the report of a roll tells its defects, and marks it with a colour', async () => {
  const { id } = roll('2601000001', { number: 7 });
  const { id: defectTypeId } = company.create('DefectType', { name: '破洞' });
  company.create('Defect', { batchClothId: id, defectTypeId, location: 12.5, deductPoints: 4 });
  await openScreen('DefaultBatchClothReport', { id });
  await screen.findByText('每日验布卷号：7');
  // The roll has no customer, hence the "/". The pattern allows for the line break between the
  // place and the points.
  for (const text of ['破洞', '客户：/', /12.5 米\s*- 4 分/])
    expect(screen.getByText(text)).toBeOnTheScreen();
  await tap('标记颜色');
  await tap('红色');
  await waitFor(() => expect(reports).toEqual(['success 标记成功']));
  expect(company.find('BatchCloth', id)?.colorTag).toBe('red');
});

test('a parent roll is reported roll by roll', async () => {
  const parent = roll('2601000001');
  const children = ['2601000002', '2601000003'].map((code, at) =>
    roll(code, { parentId: parent.id, number: at + 1 }),
  );
  await openScreen('DefaultBatchClothReport', { id: children[0]!.id, type: true, batchCloth: { children } });
  await screen.findByText('每日验布卷号：1');
  expect(screen.queryByText('标记颜色')).toBeNull();
  // Holding the answer keeps the refetch under way, so the checks before `answer()` see the moment
  // between two rolls: the old facts are gone and nothing can be shared.
  const answer = hooks.hold('clothForReport');
  await tap('2601000003');
  expect(screen.queryByText('每日验布卷号：1')).toBeNull();
  expect(screen.queryByText('生成质检报告分享版')).toBeNull();
  answer();
  await screen.findByText('每日验布卷号：2');
});

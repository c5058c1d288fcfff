/*
 * Checks both screens for inspected rolls against five rolls that differ in flaws, stock status,
 * date and category. The tests filter and sort through the screen, then look at the codes that are
 * left or at the variables of the query. The last one signs in as somebody else to see the costs
 * disappear.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, signInAs, tap } from '@/Shell/testing';

const period = { startDate: '2026-03-01', endDate: '2026-03-07' };
/**
 * The filter with which the screens are opened. Each test adds the quality that belongs to its
 * screen.
 */
const opened = { sample: false, inStore: null, inspected: true, variantCategory: 'finished', ...period };

function setup() {
  const parent = company.create('DefectType', { name: '织造' });
  const [hole, stain] = ['破洞', '污渍'].map((name) =>
    company.create('DefectType', { name, parentId: parent.id }),
  );
  const variant = company.create('ProductVariant', {
    name: 'JC01',
    variantCode: 'C1',
    quantityUnit: 'meter',
    variantCategory: 'finished',
  });
  // By default a roll is finished, in stock and created within the period. `more` overrides any of
  // this.
  const roll = (code: string, flaws: object[], more: object = {}) => {
    const { id } = company.create('BatchCloth', {
      code,
      productVariantId: variant.id,
      unifieldLabelValue: 50,
      unifieldLabelUnit: 'meter',
      stockStatus: 'in_stock',
      sample: false,
      manual: false,
      createdAt: '2026-03-03T02:00:00Z',
      ...more,
    });
    for (const flaw of flaws) company.create('Defect', { batchClothId: id, ...flaw });
  };
  const [holed, stained] = [{ defectTypeId: hole!.id }, { defectTypeId: stain!.id }];
  // Two flaws of one kind on one roll count twice. With the raw roll below that makes 3 holes, and
  // with the stain 4 flaws in all.
  roll('2603000001', [holed, holed]);
  roll('2603000002', [stained], { stockStatus: 'shipped', qcStatus: 'defective' });
  // Has no flaws, so the list of flawed rolls must leave it out.
  roll('2603000003', []);
  // Lies a month before the period, so neither the list nor the counts include it.
  roll('2603000004', [holed], { createdAt: '2026-02-03T02:00:00Z' });
  // Carries a dye vat so that the test can prove it is not shown for raw goods.
  roll('2603000005', [holed], { variantCategory: 'raw', dyeVat: { value: '1', vatCount: 3 } });
}

/**
 * The codes on the screen, in the order in which they are drawn.
 */
const shown = () => screen.queryAllByText(/^26030000/).map(({ props }) => props.children);
const asked = () => hooks.asked('batchCloths');

test('the flawed rolls of a period, in stock or not, by kind of flaw, category and order', async () => {
  setup();
  await openScreen('Defectives', {
    dataRange: { date: 'week' },
    defaultFilterValue: { ...opened, defecting: true },
  });
  await screen.findByText('本周质检瑕疵');
  await screen.findByText(/^货号：JC01, 颜色：C1, 共计 2 匹布，合 100 米, -, -, 成品总价共/);
  // Compared as sets, since the order does not matter here.
  expect(new Set(shown())).toEqual(new Set(['2603000001', '2603000002']));

  await tap('请输入关键词');
  await tap('织造 - 破洞 - 3');
  await tap('完成');
  await waitFor(() => expect(shown()).toEqual(['2603000001']));

  await tap('坯布布匹');
  // The kind of flaw chosen before still applies in the new category.
  await waitFor(() => expect(shown()).toEqual(['2603000005']));
  // The filter menu is offered for finished goods only.
  expect(screen.queryByText('筛选')).toBeNull();
  expect(screen.queryByText('卷号: 3')).toBeNull();

  await tap('织造 - 破洞 - 3');
  await tap('全部 - 4');
  await tap('完成');
  // "全部" is sent as null, while category and period stay as they were.
  await waitFor(() =>
    expect(asked()).toMatchObject({ defectTypeId: null, variantCategory: 'raw', ...period }),
  );
});

test('defective rolls stay defective whatever is filtered, and are sorted as one likes', async () => {
  setup();
  await openScreen('DefectiveBatchCloths', { defaultFilterValue: { ...opened, qcStatus: 'defective' } });
  await screen.findByText('次品布匹');
  await waitFor(() => expect(shown()).toEqual(['2603000002']));
  await tap('美标');
  await tap('美标，降序');
  const orderBy = { field: 'FpsPoints', direction: 'ASC' };
  await waitFor(() => expect(asked()).toMatchObject({ orderBy, qcStatus: 'defective', inStore: null }));
  await tap('半成品布匹');
  // Changing the category keeps the chosen order.
  await waitFor(() => expect(asked()).toMatchObject({ orderBy, variantCategory: 'intermediary' }));
});

test('what the rolls have cost is for those who may see it', async () => {
  setup();
  await openScreen('DefectiveBatchCloths', { defaultFilterValue: { ...opened, qcStatus: 'defective' } });
  await screen.findByText(/成品总价共/);
  await signInAs('马小军');
  // The sentence closes right after the quantities, so the costs are left out as a whole and not
  // shown as zero.
  await screen.findByText(/共计 1 匹布，合 50 米, -, - 。/);
  expect(screen.queryByText(/成品总价共/)).toBeNull();
});

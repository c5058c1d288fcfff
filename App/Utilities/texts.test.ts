/*
 * Checks the helpers that turn records into short texts, and with them those for errors, form
 * fields and routes. Each test passes plain objects straight to the functions and compares the
 * whole result, so order, blanks and separators count too.
 */
import { getErrorCode, getErrorExtensions, getErrorMessage, getErrorMessageCode } from './errors';
import { getHiddenFields, selectFiledsByName } from './fields';
import { orderVisibility, productVisibility } from './optionConstants';
import { getCurrentRoute, getParentRoute, getParentRouteKey } from './routes';
import {
  getAddress,
  getAddressText,
  getQuantitySummaryForType,
  getQuantityTextWithMark,
  getTextWithMark,
  getTextWithPrefix,
} from './texts';

// Each row holds an error, its message, its code as a number and its code as text. A code may come
// as a number or a string; without one, the expected values are 0 and an empty text.
test.each([
  [{ message: '编号重复', code: 20111, extensions: { variantCodes: 'A1,A2' } }, '编号重复', 20111, '20111'],
  [{ message: '有关联数据', code: '40003' }, '有关联数据', 40003, '40003'],
  [new TypeError('Failed to fetch'), '网络连接失败，请检查您的网络状态', 0, ''],
  [new Error(''), '操作失败，请稍后重试', 0, ''],
  ['已取消', '已取消', 0, ''],
  [undefined, '操作失败，请稍后重试', 0, ''],
])('the error %p has a text and a code', (error, message, code, codeText) => {
  expect([getErrorMessage(error), getErrorMessageCode(error), getErrorCode(error)]).toEqual([
    message,
    code,
    codeText,
  ]);
});

test('what the server said beside the message is found by its path', () => {
  expect(getErrorExtensions({ extensions: { variantCodes: 'A1,A2' } }, ['variantCodes'])).toBe('A1,A2');
  expect(getErrorExtensions(new Error('x'), ['variantCodes', 'first'])).toBeUndefined();
});

test('allowances carry their sign', () => {
  expect(getTextWithMark(5, 'all', '%')).toBe('±5%');
  expect(getTextWithMark('3', 'non_positive', '%')).toBe('-3%');
  // 5% of 33.3 is 1.665, which is rounded to two decimals.
  expect(getQuantityTextWithMark(5, 'non_negative', '米', 33.3)).toBe('+1.67 米');
  expect(getTextWithPrefix('', ' · ')).toBe('');
});

// Units of a kind are listed in their given order and not added up. `kg` has no entry among the
// kinds and so falls to weight; no pieces give a dash.
test('what was ordered by the metre and by the yard counts as length, all of it', () => {
  const arrayData = [
    { type: 'yard', value: 120 },
    { type: 'kg', value: 3.5 },
    { type: 'meter', value: 1221 },
  ];
  const texts = (['length', 'weight', 'piece'] as const).map((type) =>
    getQuantitySummaryForType({ arrayData }, type),
  );
  expect(texts).toEqual(['120 码、1221 米', '3.5 公斤', '-']);
});

test('an address is one line', () => {
  const street = '建国路1号';
  expect(getAddress({ province: '北京市', city: '北京市', area: '朝阳区', street })).toBe(
    '北京市朝阳区建国路1号',
  );
  expect(getAddress(null)).toBe('');
  // Without a province the city is kept, and the gap follows only the country.
  const abroad = { category: '仓库', country: '日本', city: '大阪市', street };
  expect(getAddressText(abroad, ' ')).toBe('( 仓库 ) 日本 大阪市建国路1号');
  expect(getAddressText({ ...abroad, category: '', country: null })).toBe('大阪市建国路1号');
});

// The missing name `gone` is skipped without leaving a hole.
test('fields keep their order, names that of the wish list', () => {
  const fields = [{ name: 'unit' }, { name: 'price' }, { name: 'note' }];
  expect(selectFiledsByName(['note', 'unit', 'gone'])(fields)).toEqual([{ name: 'unit' }, { name: 'note' }]);
});

// One setting can hide two fields, and the same settings give other fields with another table.
test('a company hides fields of its forms', () => {
  const settings = ['receiver', 'stockAlertThreshold', 'unknown'].map((name) => ({ name, value: 'hidden' }));
  expect(getHiddenFields([...settings, { name: 'tags', value: 'default' }], orderVisibility)).toEqual([
    'organization_connector',
  ]);
  expect(getHiddenFields(settings, productVisibility)).toEqual([
    'stockAlertThreshold',
    'stockAlertThresholdUnit',
  ]);
});

test('a step of a wizard belongs to the route that holds the wizard', () => {
  // Index 1 picks `CreateOrder`, whose index 0 picks `index`; the first route isn't on that path,
  // so its own index plays no part.
  const nav = {
    index: 1,
    routes: [
      { key: 'a', routeName: 'Root', index: 2, routes: [] },
      { key: 'b', routeName: 'CreateOrder', index: 0, routes: [{ key: 'c', routeName: 'index' }] },
    ],
  };
  expect([getCurrentRoute(nav), getParentRoute(nav), getParentRouteKey(nav)]).toEqual([
    'index',
    'CreateOrder',
    'b',
  ]);
});

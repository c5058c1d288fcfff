/*
 * Draws one value of the company's own fields at a time and compares the texts on screen, in their
 * order, with the expected ones.
 */
import { render, screen } from '@testing-library/react-native';
import { CustomFieldValues } from './CustomFieldValues';
import type { CustomValue } from './values';

/**
 * The pattern needs at least one character, so empty texts are left out.
 */
const texts = () => screen.queryAllByText(/./).map(({ children }) => children[0]);

const field = (type: CustomValue['column']['type'], value: string | null, values: string[] | null = null) =>
  ({ id: type, column: { id: type, name: type, label: '包装', type }, value, values }) as CustomValue;

test.each([
  ['a plain one', field('radio_field', '卷装'), ['包装：', '卷装']],
  ['an empty one', field('input_field', null), ['包装：', '暂无']],
  ['photos', field('attachments_field', null, ['/files/1.jpg']), ['包装：']],
  [
    'a table, whose broken lines show their text, and empty ones nothing',
    field('table_field', null, [
      '{"颜色":"红","数量":2,"save":true}',
      '{"颜色":',
      '',
      'null',
      '{"颜色":"红"}',
    ]),
    ['颜色：', '红', '数量：', '2', '包装：', '{"颜色":', '颜色：', '红'],
  ],
  ['a table without anything but marks', field('table_field', null, ['{"save":true}']), []],
])('the company’s own fields show %s', async (_, value, expected) => {
  // React reports repeated keys through `console.error`. The table has 颜色 in two of its lines, so
  // a clash of keys would show here.
  const complain = jest.spyOn(console, 'error');
  await render(<CustomFieldValues values={[value]} />);
  expect(texts()).toEqual(expected);
  expect(complain).not.toHaveBeenCalled();
});

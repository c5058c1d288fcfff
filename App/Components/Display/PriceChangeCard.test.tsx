/*
 * Renders the card for several sets of changed columns and compares the price before and after
 * with the expected texts.
 */
import { render, screen } from '@testing-library/react-native';
import { PriceChangeCard } from './PriceChangeCard';

const label = (zh_CN: string) => ({ name: zh_CN, zh_CN });
/**
 * The line as it stands; a column that a case doesn't list is read from here.
 */
const change = {
  id: '1',
  price: 12.5,
  unit: label('米'),
  currencyUnit: label('元'),
  operator: null,
  productVariant: null,
};
const createdAt = '2027-01-04T10:00:00+08:00';
type Changed = [column: string, previousValue: string | null, currentValue: string];

// Each case holds a title, the changed columns and the two prices expected. A price of 0 must show
// as a price, not as missing.
test.each<[string, Changed[], string[]]>([
  ['only the price', [['单价', '13.12345', '12.5']], ['13.12345 元 / 米', '12.5 元 / 米']],
  ['only the unit', [['数量单位', 'yard', 'meter']], ['12.5 元 / 码', '12.5 元 / 米']],
  ['a price that was not set before', [['单价', null, '15']], ['12.5 元 / 米', '15 元 / 米']],
  [
    'price and currency',
    [
      ['货币单位', 'usd', 'rmb'],
      ['单价', '2', '0'],
    ],
    ['2 美元 / 米', '0 元 / 米'],
  ],
])('%s has changed', async (_, changed, prices) => {
  const dataChangeAttributes = changed.map(([column, previousValue, currentValue]) => ({
    column,
    previousValue,
    currentValue,
    createdAt,
  }));
  await render(<PriceChangeCard change={{ ...change, dataChangeAttributes }} />);
  // Only prices contain a slash between spaces, and they are found in drawing order: before, then
  // after.
  expect(screen.getAllByText(/ \/ /).map(({ children }) => children[0])).toEqual(prices);
  // Without a variant, cloth, type and code each fall back to a dash.
  expect(screen.getByText('坯布 - · - -')).toBeOnTheScreen();
});

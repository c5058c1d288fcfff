/*
 * Pins how the figures read at their edges: counts of 0, empty lists, quantities of 0 and absent
 * fields.
 */
import { figures } from './figures';

const read = figures.sales.sections.大货!.出仓单量!;

// In the second case the count of 0 and "0 公斤" both vanish, while the bracket with its space
// stays.
test.each([
  [3, [], '3 单 ()'],
  [0, ['12.5 米', '0 公斤'], ' (12.5 米)'],
  [2, ['12.5 米', '3 公斤'], '2 单 (12.5 米, 3 公斤)'],
  [0, [], ''],
])('%j documents with %j read "%s"', (goodsShipmentCount, goodsShipmentQuantities, text) => {
  expect(read({ goodsShipmentCount, goodsShipmentQuantities })).toBe(text);
});

test('a score of 0 says nothing, a count of 0 does', () => {
  const { 个数: count, 平均美标得分: score } = figures.producer.sections.参与生产计划!;
  const stats = { productionsProducerAndPasserCount: 0, productionsBatchClothsFpsPoint: 0 };
  expect([count!(stats), score!(stats), count!({})]).toEqual(['0个', '', '']);
});

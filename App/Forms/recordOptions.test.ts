/*
 * Pins the exact labels and values that the option builders return for plain objects; nothing is
 * rendered or fetched.
 */
import { labelStyleOption, productOption, unitOption, variantOption } from './recordOptions';

const label = (name: string, zh_CN: string) => ({ name, zh_CN });
/**
 * The cast lets the object hold little more than what `variantOption` reads. `skuCost` is set
 * throughout, so the first two labels differ by the `showsCost` argument alone.
 */
const variant = {
  id: 'v',
  name: 'JC0001',
  variantCode: 'C1',
  variantTypeLabel: label('color', '色号'),
  quantityUnitLabel: label('meter', '米'),
  availableImages: [{ id: 'i', url: '/1.jpg' }],
  rawCloth: { id: 'r', name: '斜纹坯' },
  skuCost: 9,
} as Parameters<typeof variantOption>[0];

test('records are named the same wherever they are chosen', () => {
  // 800 dots at 203 dpi are 800 / 203 * 25.4 = 100.1, shown as 100mm. Without a size the builder
  // falls back to 0 dots at 1 dpi, hence 0mm.
  const size = { width: 800, height: 400, dpi: 203 };
  const style = { id: 's', name: '小标', previewUrl: '/s.png', labelSize: size };
  expect([
    variantOption(variant).label,
    variantOption(variant, true).label,
    variantOption({ ...variant, rawCloth: null, variantTypeLabel: null }).label,
    productOption({ id: 'p', name: 'JC0001', title: '斜纹' }).label,
    labelStyleOption(style).label,
    labelStyleOption({ ...style, labelSize: null }).label,
  ]).toEqual([
    '色号: C1 ( JC0001 - 斜纹坯 )',
    '色号: C1 ( JC0001 - 斜纹坯 ) - 成本价 9 元',
    'C1 ( JC0001 - 暂无坯布 )',
    'JC0001 - 斜纹',
    '小标 - 100mm x 50mm',
    '小标 - 0mm x 0mm',
  ]);
});

test('a record without a unit has none chosen: its form asks for one, and nobody sends an empty name', () => {
  expect([unitOption(label('meter', '米')), unitOption(label('', ''))]).toEqual([
    { value: 'meter', label: '米' },
    undefined,
  ]);
});

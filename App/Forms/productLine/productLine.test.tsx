import { waitFor } from '@testing-library/react-native';
import { company, openScreen, reports, tap, type } from '@/Shell/testing';
import orderFormDraft from '@/Store/orderFormDraft';
import { pack, unpack } from '@/Store/packing';
import refundDirectlyFormDraft from '@/Store/refundDirectlyFormDraft';
import shipmentFormDraft from '@/Store/shipmentFormDraft';
import store from '@/Store/store';
import { ProductItemFormScreen } from './ProductItemFormScreen';
import type { ProductLine } from './ProductLine';

const steps = {
  product: { getComponent: () => ProductItemFormScreen, options: { headerShown: false } },
  result: { getComponent: () => () => null },
};
const open = (params: object) => openScreen('product', params, steps);

const drafts = {
  Order: 'orderFormDraft',
  Shipment: 'shipmentFormDraft',
  Refund: 'refundDirectlyFormDraft',
} as const;
type Flow = keyof typeof drafts;
const linesOf = (flow: Flow = 'Order') =>
  Object.values(store.getState()[drafts[flow]].products) as ProductLine[];

beforeEach(() => {
  store.dispatch(orderFormDraft.orderFormClearDraft());
  store.dispatch(shipmentFormDraft.shipmentFormClearDraft());
  store.dispatch(refundDirectlyFormDraft.refundDirectlyFormClearDraft());
});

/** A product in three colours; `metres` of each lie in stock, a roll for every forty. */
function goods(...metres: number[]) {
  const price = { price: 16.8, cost: 9, currencyUnit: 'rmb' };
  const product = company.create('Product', { name: 'JC0001', title: '全棉斜纹', defaultPrice: price });
  return metres.map((length, index) => {
    const color = company.create('Color', { code: `C${index + 1}` });
    const variant = company.create('ProductVariant', {
      productId: product.id,
      colorId: color.id,
      skuCost: 9,
    });
    for (let left = length; left > 0; left -= 40) {
      const value = Math.min(left, 40);
      company.create('BatchCloth', {
        productVariantId: variant.id,
        stockStatus: 'in_stock',
        allocStatus: 'pickable',
        unifieldLabelValue: value,
        unifieldLabelUnit: 'meter',
      });
    }
    return variant.id;
  });
}

const label = (code: string) => `色号: ${code} ( JC0001 - 暂无坯布 ) - 成本价 9 元`;

async function choose(...codes: string[]) {
  await tap('货号或品名');
  await tap('JC0001 - 全棉斜纹');
  await tap('完成');
  await tap('花色');
  for (const code of codes) await tap(label(code));
  await tap('完成');
}

test('two colours with a quantity each make two lines, also after a restart', async () => {
  const [red, blue] = goods(120, 80);
  await open({ formType: 'Order' });
  await choose('C1', 'C2');
  await tap('需求数量');
  await tap('切换到详细模式');
  await type('C1', '100');
  await type('C2', '50');
  await tap('保存');
  await tap('米');
  await tap('提交');

  await waitFor(() => expect(linesOf()).toHaveLength(2));
  const kept = (await unpack(pack(linesOf())!)) as ProductLine[];
  expect(kept.map(({ id, yard_count, unit, price }) => [id, yard_count, unit?.value, price])).toEqual(
    expect.arrayContaining([
      [red, '100', 'meter', '16.8'],
      [blue, '50', 'meter', '16.8'],
    ]),
  );
  expect(reports).toEqual([]);
});

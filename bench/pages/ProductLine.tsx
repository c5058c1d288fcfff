/*
 * Shows the form of a product line and puts `measured` on the global object, where a script in the
 * page can read the count of drawings and call the two timings. Both timings work on the same 200
 * lines, so the cost of saving a draft can be set against that of plainly writing its text. The
 * fields are wrapped for counting while the module loads, before the form is first drawn.
 */
import { Provider } from 'react-redux';
import { ProductItemFormScreen } from '@/Forms/productLine/ProductItemFormScreen';
import { productItemFields } from '@/Forms/productLine/productItemFields';
import { storage } from '@/Platform/storage';
import { StoreNavigator } from '@/Shell/Navigator';
import orderFormDraft from '@/Store/Drafts/orderFormDraft';
import store, { keeper } from '@/Store/store';

const variant = {
  id: '8f14e45f-ceea-467f-a5ae-9bd92ce1e1a6',
  name: 'JC0003',
  variantCode: 'C0018',
  variantTypeLabel: { name: 'color', zh_CN: '色号' },
  quantityUnitLabel: { name: 'meter', zh_CN: '米' },
  availableImages: [{ id: '1', url: 'https://example.com/files/cloth-plain-plain-1d2b4f.png' }],
  rawCloth: { id: '9caeb4d1-cb9b-4457-a8e2-4acec45b7756', name: '坯布 32支汗布' },
  quantityInWarehouseStock: 401.3,
  batchCountInWarehouseStock: 6,
  countInStockStatus: 6,
  batchCloths2: {
    totalUnifieldQuantitySummary: { format: '401.3 米', arrayData: [{ type: 'meter', value: 401.3 }] },
  },
};
const line = (id: string, yard_count: string) => ({
  id,
  whether_return: false,
  product: { value: 'p', label: 'JC0003 - 全棉斜纹 21×21' },
  specification: {
    value: id,
    label: '色号: C0018 ( JC0003 - 坯布 32支汗布 ) - 成本价 11.8 元',
    data: variant,
  },
  yard_count,
  price: '16.8',
  unit: { value: 'meter', label: '米' },
  tax_rate: '0',
  width: '150',
  gramWeight: '215',
});

const lines = Object.fromEntries(
  Array.from({ length: 200 }, (_, index) => [`line ${index}`, line(`line ${index}`, '100')]),
);

const measured = {
  /** How often a field was drawn. */
  draws: 0,

  /** Changes one of 200 lines; gives the milliseconds until the draft is on the disk. */
  async saveDraft() {
    store.dispatch(orderFormDraft.orderFormSaveProducts(lines));
    // Gets the full draft out of the way before the clock starts, or its writing would count
    // towards the one changed line.
    await keeper.flush();
    const start = performance.now();
    // The start time serves as the quantity, so a repeated call brings a new value and there is a
    // change to save.
    store.dispatch(orderFormDraft.orderFormSaveProduct(line('line 7', String(start))));
    await keeper.flush();
    return performance.now() - start;
  },

  /** The least that a draft of 200 lines can cost: its text, written. */
  async writeText() {
    const start = performance.now();
    // Making the text is timed along with writing it.
    await storage.set('text', JSON.stringify(lines));
    return performance.now() - start;
  },
};
Object.assign(globalThis, { measured });

for (const field of productItemFields.fields) {
  // The field's own `render` is taken out before it is replaced; reading it inside the new
  // function would make that call itself without end. Fields that have none are left as they are.
  const { render } = field;
  if (!render) continue;
  field.render = (drawing: any) => {
    measured.draws += 1;
    return render(drawing);
  };
}

// The keeper is opened for a fixed user and company once it has started. The page doesn't wait for
// this before it draws.
void keeper.start().then(() => keeper.openFor({ userId: 'u', companyId: 'c' }));

const routes = { product: { getComponent: () => ProductItemFormScreen, options: { headerShown: false } } };

export const ProductLine = () => (
  <Provider store={store}>
    <StoreNavigator routes={routes} />
  </Provider>
);

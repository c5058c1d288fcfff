/*
 * Drives ProductVariantPicker through a real form and checks what the form sends. Each test
 * creates its goods first, then opens the screen with a category, taps through the lists by their
 * visible texts and reads the last submission through picked. The category and the mock are shared
 * by the whole module, so open sets both up anew before the screen is drawn.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { withData } from '@/Data/withData';
import { company, openScreen, reports, secondThought, tap } from '@/Shell/testing';
import { createFormElement } from '../../createFormElement';
import { defineForm } from '../../defineForm';
import { FormScreen } from '../../FormScreen';
import { useForm } from '../../useForm';
import { useSubmit } from '../../useSubmit';
import { mustPick, type PickedVariant, ProductVariantPicker } from './ProductVariantPicker';

const sent = jest.fn();
let category: 'finished' | 'raw' | 'material' | undefined;

const definition = defineForm<{ productVariant: PickedVariant | undefined }>()({
  fields: [
    {
      name: 'productVariant',
      rules: mustPick('productVariant'),
      // Reads the category at render time; undefined lets the picker fall back to finished goods.
      render: ({ input }) => <ProductVariantPicker {...input} required variantCategory={category} />,
    },
  ],
});

const Line = withData([], function Line() {
  const form = useForm<{ productVariant: PickedVariant | undefined }>();
  // The form stays open after a submission, as the first test goes on to choose another product.
  const { submit } = useSubmit({ form, send: sent, leave: false });
  const Fields = createFormElement(form, definition);
  return (
    <FormScreen title="明细" submit={submit}>
      <Fields />
    </FormScreen>
  );
});

const open = async (variantCategory?: typeof category) => {
  category = variantCategory;
  sent.mockClear();
  await openScreen('Line', {}, { Line: { getComponent: () => Line, options: { headerShown: false } } });
};

/** Products in the colours C1 and C2. */
const goods = (...names: string[]) =>
  names.map((name) => {
    const product = company.create('Product', { name, title: '斜纹' });
    const variants = ['C1', 'C2'].map((code) => {
      // The product's name is part of the code, so that C1 of two products can be told apart on
      // the screen.
      const colorId = company.create('Color', { code: `${name}-${code}` }).id;
      return company.create('ProductVariant', { productId: product.id, colorId, skuCost: 9 }).id;
    });
    return { id: product.id, variants };
  });

/**
 * Expects product names of four characters: "JC01-C1" is cut to "JC01". The 9 is the skuCost given
 * in goods.
 */
const colour = (code: string) => `色号: ${code} ( ${code.slice(0, 4)} - 暂无坯布 ) - 成本价 9 元`;
/**
 * Undefined until something was sent, which lets waitFor try again.
 */
const picked = () => sent.mock.lastCall?.[0].productVariant;

test('first the product, then its colours; another product takes them back', async () => {
  const [first, second] = goods('JC01', 'JC02');
  await open();
  await tap('提交');
  await tap('货号或品名');
  await tap('JC01 - 斜纹');
  await tap('完成');
  await tap('提交');
  // One message for each refused submission: at first the product is missing, then only its
  // colour.
  expect(reports).toEqual(['error 请选择货号或品名', 'error 请选择花色']);

  await tap('花色');
  await screen.findByText(colour('JC01-C1'));
  expect(screen.queryByText(colour('JC02-C1'))).toBeNull();
  await tap(colour('JC01-C1'));
  await tap(colour('JC01-C2'));
  await tap('完成');
  await tap('提交');
  // Two colours are sent as a list of ids, in the order they were ticked; a single one, as at the
  // end of this test, is a plain id.
  await waitFor(() => expect(picked()?.value).toEqual(first!.variants));
  expect(picked().upData).toMatchObject({ value: first!.id, type: 'selectProduct' });

  await tap('货号或品名');
  await tap('JC02 - 斜纹');
  await tap('完成');
  await tap('花色');
  await tap(colour('JC02-C1'));
  await tap('完成');
  await secondThought();
  await tap('提交');
  await waitFor(() => expect(picked()?.value).toBe(second!.variants[0]));
});

test('a colour chosen at once brings its product along', async () => {
  const [first] = goods('JC01', 'JC02');
  await open();
  await tap('花色');
  // Without a product a single tap chooses, so no 完成 follows.
  await tap(colour('JC01-C2'));
  await screen.findByText('JC01 - 斜纹');
  await tap('提交');
  await waitFor(() =>
    expect(picked()).toMatchObject({ value: first!.variants[1], upData: { value: first!.id } }),
  );
});

test('a raw cloth is chosen at once, by what can still be allotted of it', async () => {
  goods('JC01');
  const { id } = company.create('ProductVariant', { name: '斜纹坯', variantCategory: 'raw' });
  const roll = { stockStatus: 'in_stock', allocStatus: 'pickable', unifieldLabelUnit: 'meter' };
  // The roll's 40 metres are what the option for 斜纹坯 shows below, whereas the 300 kilograms of 府绸坯
  // come from a WarehouseStock record.
  company.create('BatchCloth', { productVariantId: id, unifieldLabelValue: 40, ...roll });
  const loose = company.create('ProductVariant', {
    name: '府绸坯',
    variantCategory: 'raw',
    quantityUnit: 'kg',
  });
  company.create('WarehouseStock', { productVariantId: loose.id, quantityUnit: 'kg', quantity: 300 });
  await open('raw');
  await tap('提交');
  expect(reports).toEqual(['error 请选择坯布']);
  await tap('坯布');
  await screen.findByText('府绸坯 ( 可配库存 300 公斤 )');
  await tap('斜纹坯 ( 可配库存 40 米 )');
  await tap('提交');
  await waitFor(() => expect(picked()).toMatchObject({ value: id, upData: {} }));
});

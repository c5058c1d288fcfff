import { useEffect, useRef } from 'react';
import { useData } from '@/Data/withData';
import type { Form } from '@/Forms/form';
import { unitOption } from '@/Forms/recordOptions';
import { useFieldValue, withoutNulls } from '@/Forms/useForm';
import { sameValue } from '@/Utilities/sameValue';
import { fetchProduct } from '../queries';
import { fetchAllFinishedProductVariantWithoutWarehouse } from '../variantQueries';
import { type NewProduct, productIdOf } from './newProduct';
import { baseOf } from './productBase';

/**
 * Fills in what is known of a product that gets further variants: the unit in which the others are kept and, where the
 * user has chosen it by its number, all that the form would change on it.
 */
export function useExistingProduct(form: Form<NewProduct>, opened?: string) {
  const { product, productVariants } = useData(
    [fetchProduct, fetchAllFinishedProductVariantWithoutWarehouse],
    {},
  );
  const chosen = productIdOf(useFieldValue(form, 'product'));
  const category = useFieldValue(form, 'product_category');

  const ownCategory = useRef(category);
  useEffect(() => {
    if (!chosen) ownCategory.current = category;
  }, [chosen, category]);

  /** The entries that the chosen product has covered: they return when it was chosen by mistake. */
  const covered = useRef<{ own: Partial<NewProduct>; told: Partial<NewProduct> }>({ own: {}, told: {} });
  function uncover() {
    const { own, told } = covered.current;
    covered.current = { own: {}, told: {} };
    const untouched = (Object.keys(told) as (keyof NewProduct)[]).filter((name) =>
      sameValue(form.getFieldValue(name), told[name]),
    );
    form.setFieldsValue(Object.fromEntries(untouched.map((name) => [name, own[name]])));
  }

  async function fill(id: string) {
    const [record, variants] = await Promise.all([
      opened ? undefined : product.ask({ id }),
      productVariants.ask({ page: 1, perPage: 1, productId: id }),
    ]);
    if (id !== (opened ?? productIdOf(form.getFieldValue('product')))) return;
    const [sibling] = variants.productVariants.nodes;
    const known = {
      ...(record?.product && baseOf(record.product)),
      unit: sibling && unitOption(sibling.quantityUnitLabel),
    };
    // What the product doesn't have may have been typed already.
    const told = Object.entries(known).filter(([, value]) => (Array.isArray(value) ? value.length : value));
    const values = withoutNulls<NewProduct>(Object.fromEntries(told));
    if (!opened) {
      covered.current = {
        own: { ...form.getFieldsValue(), product_category: ownCategory.current },
        told: { ...values, product_category: form.getFieldValue('product_category') },
      };
    }
    form.setFieldsValue(values);
  }

  const id = opened ?? chosen;
  // A draft brings what the user has made of it.
  const filled = useRef(chosen);
  useEffect(() => {
    if (id !== filled.current) uncover();
    // Without an answer the user fills it in.
    if (id && (opened || id !== filled.current)) fill(id).catch(() => undefined);
    filled.current = id;
  }, [id]);

  return product.product;
}

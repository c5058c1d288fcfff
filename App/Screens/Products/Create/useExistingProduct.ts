import { useEffect, useRef } from 'react';
import { useData } from '@/Data/withData';
import type { Form } from '@/Forms/form';
import { unitOption } from '@/Forms/recordOptions';
import { useFieldValue, withoutNulls } from '@/Forms/useForm';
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
    form.setFieldsValue(withoutNulls<NewProduct>(Object.fromEntries(told)));
  }

  const id = opened ?? chosen;
  // A draft brings what the user has made of it.
  const filled = useRef(chosen);
  useEffect(() => {
    // Without an answer the user fills it in.
    if (id && (opened || id !== filled.current)) fill(id).catch(() => undefined);
    filled.current = id;
  }, [id]);

  return product.product;
}

import { useEffect, useRef } from 'react';
import { useData } from '@/Data/withData';
import type { Form } from '@/Forms/form';
import { unitOption } from '@/Forms/recordOptions';
import { useFieldValue, withoutNulls } from '@/Forms/useForm';
import { sameValue } from '@/Utilities/sameValue';
import { useNewest } from '@/Utilities/useNewest';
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
  const number = useFieldValue(form, 'product');
  // A number that was chosen before is hidden then, and not sent.
  const isGenerated = useFieldValue(form, 'autoGenName');
  const chosen = isGenerated ? undefined : productIdOf(number);
  const newest = useNewest(() => opened ?? chosen);
  const category = useFieldValue(form, 'product_category');

  const ownCategory = useRef(category);
  useEffect(() => {
    if (!chosen) ownCategory.current = category;
  }, [chosen, category]);

  /** The entries that the chosen product has covered: they return when it was chosen by mistake. */
  const covered = useRef<Partial<NewProduct>>({});
  function uncover() {
    const [own, read] = [covered.current, form.getFieldValue('read') ?? {}];
    covered.current = {};
    const untouched = (Object.keys(read) as (keyof NewProduct)[]).filter((name) =>
      sameValue(form.getFieldValue(name), read[name]),
    );
    form.setFieldsValue({
      ...Object.fromEntries(untouched.map((name) => [name, own[name]])),
      read: undefined,
    });
  }

  async function fill(id: string) {
    const [record, variants] = await Promise.all([
      opened ? undefined : product.ask({ id }),
      productVariants.ask({ page: 1, perPage: 1, productId: id }),
    ]);
    if (id !== newest()) return;
    const [sibling] = variants.productVariants.nodes;
    const known = {
      ...(record?.product && baseOf(record.product)),
      unit: sibling && unitOption(sibling.quantityUnitLabel),
    };
    // What the product doesn't have may have been typed already.
    const told = Object.entries(known).filter(([, value]) => (Array.isArray(value) ? value.length : value));
    const values = withoutNulls<NewProduct>(Object.fromEntries(told));
    const held = form.getFieldsValue();
    if (values.unit && values.unit.value !== held.unit?.value) {
      // What was typed for a metre is no price of a kilogram. It comes back with the metre.
      const { price, lowestPrice, cost } = held;
      form.propose({ price, lowestPrice, cost }, {});
    }
    if (opened) {
      form.setFieldsValue(values);
      return;
    }
    covered.current = { ...held, product_category: ownCategory.current };
    form.setFieldsValue({ ...values, read: { ...values, product_category: held.product_category } });
  }

  const id = opened ?? chosen;
  // A draft brings what the user has made of it.
  const filled = useRef(chosen);
  useEffect(() => {
    if (!opened && id !== filled.current) uncover();
    // Without an answer the user fills it in.
    if (id && (opened || id !== filled.current)) fill(id).catch(() => undefined);
    filled.current = id;
  }, [id]);

  return product.product;
}

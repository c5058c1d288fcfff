/*
 * Edits the product behind a variant and saves it under the product's own id. The query's answer
 * goes through valuesOf into the form, the effect then puts the company's default units where the
 * product has none, and on sending baseInput turns the values back into a request. FormScreen gets
 * the query as well, since there is nothing to edit before it has answered.
 */
import { useEffect } from 'react';
import { gramWeightUnits, widthUnits } from '@/Data/enumQueries';
import type { ProductVariantQuery } from '@/Data/generated/graphql';
import { gramWeightUnitSetting, widthUnitSetting } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { fillEmpty, unitDefaults } from '@/Forms/productLine/prefill';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { updateProduct } from '../queries';
import { fetchProductVariantWithProps } from '../variantQueries';
import { baseFields, baseInput, baseOf, type ProductBase } from './productBase';

/**
 * The name is plain text here, unlike in the form of a new product, where the number is a choice
 * that may stand for an existing product.
 */
type Values = ProductBase & { name: string };

const updateProductFields = defineForm<Values>()({
  composeGpl: [widthUnits, gramWeightUnits, widthUnitSetting, gramWeightUnitSetting],
  fields: [{ name: 'name', label: '货号', required: true }, ...Object.values(baseFields)],
});

type Product = NonNullable<NonNullable<ProductVariantQuery['productVariant']>['product']>;

const valuesOf = (product: Product) => ({ name: product.name, ...baseOf(product) });

/** Changes what the product of a variant is called, made of and measured as. */
export const UpdateProductForm = withData(
  [fetchProductVariantWithProps, updateProduct, widthUnitSetting, gramWeightUnitSetting],
  function UpdateProductForm({ productVariant, updateProduct, ...settings }) {
    const product = productVariant.productVariant?.product;
    const form = useEditForm<Values, ProductVariantQuery>(
      productVariant,
      ({ productVariant: variant }) => variant?.product && valuesOf(variant.product),
    );
    const { widthUnitSetting, gramWeightUnitSetting } = settings;
    // Runs again when the product or a unit setting changes. Only empty fields are filled, so a
    // product measured in 'in' keeps that unit.
    useEffect(() => {
      if (product) fillEmpty(form, unitDefaults(settings));
    }, [product, widthUnitSetting, gramWeightUnitSetting]);

    const sending = useSubmit({
      form,
      // The id is asserted, so this may run only once the product is loaded.
      send: ({ name, ...base }) =>
        updateProduct({ variables: { input: { id: product!.id, name, ...baseInput(base) } } }),
      success: '创建成功',
    });

    return (
      <FormScreen
        title="新增产品"
        action="提交产品信息"
        busyTitle="正在提交..."
        fields={updateProductFields}
        query={productVariant}
        {...sending}
      />
    );
  },
);

/*
 * Describes the form for stock that predates the app: a product, its quantity, a number of rolls
 * and the unit. The product leads, since choosing one passes its data on to the unit field, and
 * the unit in turn labels the quantity. The byRoll prop, given by the screen that shows the form,
 * switches between entry roll by roll and a plain quantity with a roll count.
 */
import { ImageSelectField } from '@/Components/Pickers/ImageSelectField';
import { fetchQuantityUnitTypes } from '@/Data/enumQueries';
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { props } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { notNegative } from '@/Forms/fields/notNegative';
import { type EnteredQuantity, QuantityField } from '@/Forms/fields/QuantityField';
import { followUnit } from '@/Forms/followUnit';
import { pagedOptions } from '@/Forms/queryOptions';
import { enumOptions, rawVariantOption, variantText } from '@/Forms/recordOptions';
import { fetchAllRawProductVariant } from '@/Screens/Products/variantQueries';
import { typeToLabel } from '@/Utilities/labels';

export type OpenedGoods = {
  productVariant: Choice;
  initialQuantity?: EnteredQuantity;
  initialBatchCount?: string;
  unit: Choice;
};

/** The colours of a product have one name. */
const goodsOption = (
  variant: Parameters<typeof variantText>[0] & Parameters<typeof rawVariantOption>[0],
) => ({
  ...rawVariantOption(variant),
  tipLabel: variantText(variant),
});

/** Goods that lay somewhere before the company worked with the app, wherever that was. */
export const openedGoods = defineForm<OpenedGoods>()({
  composeGpl: [
    fetchAllRawProductVariant,
    fetchQuantityUnitTypes,
    props<{ byRoll: boolean; initialData: { variantCategory: ProductVariantCategory; isOpening: true } }>(),
  ],
  fields: [
    {
      name: 'productVariant',
      label: '产品',
      placeholder: '请选择产品',
      required: true,
      // The former product is read from the form, so this depends on the form still holding the
      // earlier choice while the change is handled.
      onChange: ({ form, value }) =>
        followUnit(form, 'unit', { cloth: value?.data, former: form.getFieldValue('productVariant')?.data }),
      render: ({ input, getProps }) => (
        <ImageSelectField<Choice>
          {...input}
          {...pagedOptions(getProps('productVariants'), 'productVariants', goodsOption, 'nameCont')}
          filedStyle="verticalWithImg"
        />
      ),
    },
    {
      name: 'initialQuantity',
      label: '数量',
      placeholder: '请填写数量',
      countedIn: 'unit',
      rules: [notNegative('数量')],
      // Read anew on each render, so the quantity follows the unit field; until a unit is chosen,
      // the product's own one stands in.
      render: ({ input, form, getProps }) => {
        const kept = form.getFieldValue('productVariant')?.data?.quantityUnitLabel;
        const unit = form.getFieldValue('unit')?.label ?? typeToLabel(kept);
        return <QuantityField {...input} unit={unit} byRoll={getProps('byRoll')} />;
      },
    },
    {
      name: 'initialBatchCount',
      label: '匹数',
      type: 'number',
      rules: [notNegative('匹数')],
      // With byRoll the rolls are entered one by one in the quantity field, so a separate count
      // isn't asked for.
      showIf: ({ getProps }) => !getProps('byRoll'),
    },
    {
      name: 'unit',
      label: '单位',
      required: true,
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('quantityUnitTypes')),
    },
  ],
});

/*
 * Edits what one variant is made of and sends it back as ids. `valuesOf` turns the queried record
 * into form values, `variantFields` describes the inputs, and `useSubmit` maps the values to the
 * input of the mutation. Colour and pattern share the field `productName`, so its `kind` has to be
 * kept from loading to sending.
 */
import type { VariantMakeUpQuery } from '@/Data/generated/graphql';
import { isOn } from '@/Data/permits';
import { skuNeedRawClothSetting } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { type Specification, SpecificationField } from '@/Forms/fields/SpecificationField';
import { pagedOptions } from '@/Forms/queryOptions';
import { namedOption } from '@/Forms/recordOptions';
import { type Known, useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { fetchAllRawCloths } from '@/Screens/RawCloths/queries';
import { fetchVariantMakeUp, updateProductVariant } from '../variantQueries';

type Values = { isDraft: boolean; productName: Specification; rawCloth?: Choice };

const variantFields = defineForm<Values>()({
  name: '产品',
  composeGpl: [skuNeedRawClothSetting, fetchAllRawCloths],
  fields: [
    { name: 'isDraft', label: '支持改色 ( 坯 )', type: 'switch' },
    {
      name: 'productName',
      label: '产品规格',
      placeholder: '请选择产品规格',
      required: true,
      render: ({ input }) => <SpecificationField {...input} />,
    },
    {
      name: 'rawCloth',
      label: '坯布',
      required: true,
      type: 'choice',
      options: ({ getProps }) => pagedOptions(getProps('rawCloths'), 'rawCloths', namedOption, 'nameCont'),
      // The companies that have it on don't keep raw cloths for their variants.
      showIf: ({ getProps }) => !isOn(getProps('skuNeedRawClothSetting')),
    },
  ],
});

/**
 * A pattern goes before a colour where a variant has both; with neither, the required field starts
 * empty. A variant of colour C1 gives `{ kind: 'color', value: <its id>, label: 'C1' }`.
 */
const valuesOf = ({
  draft,
  rawCloth,
  factoryPattern,
  color,
}: NonNullable<VariantMakeUpQuery['productVariant']>): Known<Values> => ({
  isDraft: draft,
  rawCloth: rawCloth && namedOption(rawCloth),
  productName: factoryPattern
    ? { kind: 'pattern', value: factoryPattern.id, label: factoryPattern.variantCode }
    : color && { kind: 'color', value: color.id, label: color.code },
});

/** Changes what a variant is made of. Callers hold more or less of it, so that it is read anew. */
export const UpdateProductVariantForm = withData(
  [fetchVariantMakeUp, updateProductVariant],
  function UpdateProductVariantForm({ variantMakeUp, updateProductVariant }) {
    const variant = variantMakeUp.productVariant;
    // The record can be null, and then there are no known values to start from.
    const form = useEditForm<Values, VariantMakeUpQuery>(
      variantMakeUp,
      ({ productVariant }) => productVariant && valuesOf(productVariant),
    );

    const sending = useSubmit({
      form,
      // The id of the kind that was not chosen is sent as null instead of being left out, so a
      // change from pattern to colour names both: picking C2 sends its id as `colorId` and null as
      // `patternColorId`. The raw cloth differs: without a value it is undefined, and the request
      // goes out without `rawClothId`.
      send: ({ isDraft, productName: { kind, value }, rawCloth }) =>
        updateProductVariant({
          variables: {
            input: {
              id: variant!.id,
              draft: isDraft,
              colorId: kind === 'color' ? value : null,
              patternColorId: kind === 'pattern' ? value : null,
              rawClothId: rawCloth?.value,
            },
          },
        }),
      success: '更新成功',
    });

    return (
      <FormScreen
        title="更新产品信息"
        action="提交更新"
        fields={variantFields}
        query={variantMakeUp}
        {...sending}
      />
    );
  },
);

/*
 * Holds the form that creates a product with its variants, or adds variants to the product whose
 * id is in the route params. The inner form restores unfinished input, fills in defaults, gathers
 * the company's own fields and sends everything as one batch. The answer then goes back to the
 * opener as options. The outer component only decides when to start over: it forgets the draft and
 * mounts a fresh form under a new key.
 */
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { InfoRow } from '@/Components/Display/InfoRow';
import { fetchCurrentStaffSettingVisibility } from '@/Data/currentStaffQueries';
import { gramWeightUnitSetting, widthUnitSetting } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import { getSimpleInputFormField } from '@/Forms/customFields/getSimpleInputFormField';
import type { Field } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { fillEmpty, unitDefaults } from '@/Forms/productLine/prefill';
import { productOption, variantOption } from '@/Forms/recordOptions';
import { nothingReturned } from '@/Forms/records/madeOrNot';
import { useSubmit } from '@/Forms/useSubmit';
import { ClearDraftButton } from '@/Forms/wizard/ClearDraftButton';
import { storage } from '@/Platform/storage';
import { paramsOf } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { getHiddenFields } from '@/Utilities/fields';
import { productVisibility } from '@/Utilities/optionConstants';
import { productProperties, productVariantProperties } from '../queries';
import { batchCreateProductVariants } from '../variantQueries';
import { type NewProduct, newProductInput } from './newProduct';
import { newProductFields } from './newProductFields';
import { useExistingProduct } from './useExistingProduct';
import { forgetUnfinished, useUnfinishedProduct } from './useUnfinishedProduct';

/** Whether new variants may still change their colour is remembered from one product to the next. */
const lastIsDraft = 'CreateNewProduct_isDraft';

/** The company's own texts of products and of variants. They show on demand, and only where it has both. */
function ownFields(
  ofProduct: readonly { id: string; name: string }[],
  ofVariants: typeof ofProduct,
): Field[] {
  // One empty list is enough to drop the switch and the fields of both.
  if (!ofProduct.length || !ofVariants.length) return [];
  return [
    { name: 'showDynamic', label: '显示自定义字段', tag: 'dynamic', type: 'switch' },
    ...[...ofProduct, ...ofVariants].map((property) => ({
      ...getSimpleInputFormField(property),
      // Reads the switch from the form, so the own fields appear and vanish with it.
      showIf: ({ form }: any) => form.getFieldValue('showDynamic'),
    })),
  ] as Field[];
}

const NewProductForm = withData(
  [
    batchCreateProductVariants,
    fetchCurrentStaffSettingVisibility,
    widthUnitSetting,
    gramWeightUnitSetting,
    productProperties,
    productVariantProperties,
    props<{ onClear: () => void }>(),
  ],
  function NewProductForm({ batchCreateProductVariants, onClear, navigation, route, ...given }) {
    const params = paramsOf<'CreateNewProduct'>(route);
    const { productId, variantCategory, orderTypeId, sample } = params;
    const { form, isBegun, whileSending } = useUnfinishedProduct(navigation, productId);

    // Runs once per mounted form. Storage answers later, and only the text "true" counts, so a
    // first use without an entry gives false.
    useEffect(() => {
      void storage.get(lastIsDraft).then((last) => fillEmpty(form, { isDraft: last === 'true' }));
    }, []);
    const { widthUnitSetting, gramWeightUnitSetting } = given;
    // The settings may arrive after the form has opened, so the units are filled in again when
    // either of them changes.
    useEffect(() => fillEmpty(form, unitDefaults(given)), [widthUnitSetting, gramWeightUnitSetting]);

    const product = useExistingProduct(form, productId);

    const ofProduct = given.productProperties.properties?.nodes;
    const visible = given.productVariantProperties.viewer?.setting?.propertyVisibility;
    // Skips variant properties that are hidden or have no id. Until the queries answer both lists
    // are empty, so no own fields are offered. The memo keeps the object the same between renders,
    // on which the fields below depend.
    const properties = useMemo(
      () => ({
        ofProduct: ofProduct ?? [],
        ofVariants: (visible ?? []).flatMap(({ id, name, value }) =>
          id && value !== 'hidden' ? [{ id, name }] : [],
        ),
      }),
      [ofProduct, visible],
    );
    // When variants are added to an existing product, the company's own fields aren't offered.
    const fields = useMemo(
      () => (productId ? [] : ownFields(properties.ofProduct, properties.ofVariants)),
      [properties],
    );
    const visibility = given.viewerVisibility.viewer?.setting?.visibility;
    const hidden = useMemo(() => getHiddenFields(visibility ?? [], productVisibility), [visibility]);

    const create = async (values: NewProduct) => {
      const read = form.getFieldValue('read');
      const context = { productId, variantCategory, orderTypeId, sample, properties, read };
      const request = { variables: { input: newProductInput(values, context) } };
      const { batchCreateProductVariants: made } = await batchCreateProductVariants(request);
      // An answer without a product or without variants counts as a failure, so the callback can
      // rely on at least one variant.
      if (!made.product || !made.productVariants.length) {
        throw nothingReturned('产品');
      }
      // Remembered only after a successful creation and not awaited, so storage can't hold up the
      // result. An unset switch is stored as "false".
      void storage.set(lastIsDraft, String(!!values.isDraft));
      return { product: made.product, variants: made.productVariants };
    };
    const sending = useSubmit({
      form,
      // The running request is passed through whileSending, which comes from the hook that keeps
      // the unfinished product.
      send: (values) => whileSending(create(values)),
      success: '创建成功',
      callback: ({ product, variants }) => {
        // With three new variants, the mode 'single' hands back the first alone and any other mode
        // all three in a list.
        const options = variants.map((variant) => variantOption(variant));
        params.createNewProduct?.({
          // With its width and weight: a line of an order takes them over.
          product: { ...productOption(product), data: product },
          specification: params.callBackMode === 'single' ? options[0] : options,
        });
      },
    });

    // The field definitions are imported ready-made; host carries what differs from one opening to
    // the next, such as the own and the hidden fields.
    return (
      <FormScreen
        title="创建产品"
        action="提交产品信息"
        busyTitle="正在提交..."
        fields={newProductFields}
        host={{ fields, hidden, productId, orderTypeId }}
        end={isBegun && <ClearDraftButton draft="创建产品" onClear={onClear} />}
        {...sending}
      >
        {product && (
          <View style={styles.product}>
            <InfoRow extra={productOption(product).label}>货号</InfoRow>
          </View>
        )}
      </FormScreen>
    );
  },
);

/** A new product with its variants, or further variants of the product that it was opened for. */
export const CreateNewProduct = withData([], function CreateNewProduct({ route }) {
  // Counts the clearings. Its value matters only as the key of the form.
  const [cleared, setCleared] = useState(0);
  const clear = () => {
    // Must come before the new key, or the fresh form could pick up the draft that was just
    // cleared.
    forgetUnfinished(paramsOf<'CreateNewProduct'>(route).productId);
    setCleared(cleared + 1);
  };
  // A changed key makes React discard the old form with all its state and run the mount effects
  // again, which brings the defaults back.
  return <NewProductForm key={cleared} onClear={clear} />;
});

const styles = StyleSheet.create({
  product: { marginBottom: 10, paddingHorizontal: 20, backgroundColor: Colors.snow },
});

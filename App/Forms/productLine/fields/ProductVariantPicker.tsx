import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { ImageSelectField } from '@/Components/Pickers/ImageSelectField';
import { SelectField } from '@/Components/Pickers/SelectField';
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { createAttachment } from '@/Data/recordQueries';
import { productVariantPermission } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import { fetchAllProductsPaginationForCompment } from '@/Screens/Products/queries';
import {
  fetchAllFinishedProductVariantForCompoment,
  fetchAllRawProductVariantForCompomnet,
} from '@/Screens/Products/variantQueries';
import { Colors } from '@/Theme/Themes';
import { getTextWithPrefix } from '@/Utilities/texts';
import { useNewest } from '@/Utilities/useNewest';
import type { Form, Rule } from '../../form';
import { pagedOptions } from '../../queryOptions';
import { productOption, rawVariantOption } from '../../recordOptions';
import { allottableText } from '../allottableText';
import type { ChosenVariant, ProductOption, Variant } from '../ProductLine';
import { addPatternPicture } from './addPatternPicture';
import { PatternField } from './PatternField';

// The field of a line that is about one variant, or about several of one product:
//
//   {
//     name: 'productVariant',
//     rules: mustPick('productVariant'),
//     render: ({ input, getProps }) => (
//       <ProductVariantPicker {...input} required variantCategory={getProps('variantCategory')} />
//     ),
//   }

/** What was chosen, or what is still missing. The product is kept meanwhile. */
export type PickedVariant =
  | { value: string; data: ChosenVariant; upData?: Partial<ProductOption>; errTip?: undefined }
  | {
      value: readonly string[];
      data: readonly ChosenVariant[];
      upData?: Partial<ProductOption>;
      errTip?: undefined;
    }
  | { value?: undefined; data?: undefined; upData?: Partial<ProductOption>; errTip?: string };

type Props = {
  value?: PickedVariant | null;
  onChange?: (picked: PickedVariant | undefined) => void;
  variantCategory?: ProductVariantCategory;
  /** Where goods of several kinds are offered together. */
  variantCategories?: readonly ProductVariantCategory[];
  required?: boolean;
  disable?: boolean;
  /** Beside the label of a raw cloth or a material, as to create one. */
  extraButton?: ReactNode;
  /** "samples" or "goods". */
  samples?: string;
  warehouseId?: string;
  /** A raw cloth or a material goes by this name, too, and takes a picture. */
  asProduct?: boolean;
};

/** Refuses the form with what the picker says is missing. */
export const mustPick =
  (name: string) =>
  (form: Form): readonly Rule[] => {
    const missing: string | undefined = form.getFieldValue(name)?.errTip;
    return missing ? [{ check: () => false, message: missing }] : [];
  };

const names: { [category in ProductVariantCategory]?: string } = { raw: '坯布', material: '物料' };

/** Chooses the goods of a line: patterns of a product, or a raw cloth or a material at once. */
export function ProductVariantPicker(given: Props) {
  const { value, onChange, variantCategory = 'finished', required = false } = given;
  const kind = names[variantCategory];
  const name = kind && given.asProduct ? '产品' : kind;

  const report = (variants: readonly ChosenVariant[], upData: ProductOption | undefined) => {
    const [first] = variants;
    const product = upData && { upData };
    if (!first) {
      const missing = name ?? (upData ? '花色' : '货号或品名');
      onChange?.(required ? { errTip: `请选择${missing}`, ...product } : product);
    } else if (variants.length > 1) {
      onChange?.({ value: variants.map((variant) => variant.value), data: variants, upData: upData ?? {} });
    } else {
      onChange?.({ value: first.value, data: first, upData: upData ?? {} });
    }
  };

  // Also after the form was reset.
  const isUntouched = !value;
  useEffect(() => {
    if (isUntouched && required) report([], undefined);
  }, [isUntouched, required]);

  const chosen = [value?.data ?? []].flat() as ChosenVariant[];
  const common = { ...given, variantCategory, chosen, report };
  if (name) return <ClothPicker {...common} name={name} />;
  const product = value?.upData?.value ? (value.upData as ProductOption) : undefined;
  const productId = product?.type === 'selectProduct' ? product.value : undefined;
  return <PatternPicker {...common} product={product} productId={productId} />;
}

type Picking = Omit<Props, 'value' | 'onChange'> & {
  chosen: readonly ChosenVariant[];
  report: (variants: readonly ChosenVariant[], upData: ProductOption | undefined) => void;
};

/** Adds a picture to what is chosen, and shows it unless something else was chosen while it was sent. */
function useAddPicture(
  send: Parameters<typeof addPatternPicture>[0],
  chosen: ChosenVariant | undefined,
  choose: (pictured: ChosenVariant) => void,
) {
  const show = useNewest((before: ChosenVariant, now: ChosenVariant) => {
    if (chosen === before) choose(now);
  });
  return async (fileName: string, uri: string) => {
    const pictured = await addPatternPicture(send, chosen!, fileName, uri);
    if (pictured) show(chosen!, pictured);
  };
}

/** First the product, then one or several of its patterns; or the pattern at once, which brings its product along. */
const PatternPicker = withData(
  [
    fetchAllProductsPaginationForCompment,
    productVariantPermission,
    fetchAllFinishedProductVariantForCompoment,
    createAttachment,
    props<Picking & { product?: ProductOption; productId?: string }>(),
  ],
  function PatternPicker(picker) {
    const { products, productVariantsForCompoment: variants, chosen, product, productId, report } = picker;
    const { required = false, disable } = picker;

    const chooseProduct = (option?: ProductOption) => {
      const isSame = option?.value === product?.value;
      // The photo was of a pattern of any product.
      if (variants.variables.image) void variants.refetch({ image: null });
      report(isSame ? chosen : [], option && { ...option, type: 'selectProduct' });
    };
    const choosePatterns = (given: ChosenVariant | readonly ChosenVariant[] | undefined) => {
      const patterns = [given ?? []].flat() as ChosenVariant[];
      const owner = patterns[0]?.data.product;
      report(patterns, productId || !owner ? product : productOption(owner));
    };
    const addPicture = useAddPicture(picker.createAttachment, chosen[0], (now) => report([now], product));

    return (
      <View>
        <SelectField
          label="货号或品名"
          placeholder="请选择货号或品名"
          required={required}
          disable={disable}
          value={product}
          onChange={chooseProduct}
          {...pagedOptions(products, 'products', productOption, 'nameOrTitleCont')}
        />
        <View style={styles.line} />
        <PatternField
          input={{
            label: '花色',
            placeholder: '请选择花色',
            required,
            value: chosen.length > 1 ? chosen : chosen[0],
            onChange: choosePatterns,
          }}
          list={variants}
          showsCost={isPermitted(picker.productVariantPermission, 'view_cost')}
          ofProduct={!!productId}
          onPicture={addPicture}
          disable={disable}
        />
      </View>
    );
  },
);

const ClothPicker = withData(
  [fetchAllRawProductVariantForCompomnet, createAttachment, props<Picking & { name: string }>()],
  function ClothPicker({ productVariantsForCompoment: variants, name, chosen, report, ...picker }) {
    const addPicture = useAddPicture(picker.createAttachment, chosen[0], (now) => report([now], undefined));
    return (
      <ImageSelectField<ChosenVariant>
        label={name}
        placeholder={`${picker.asProduct ? '请选择' : '请输入'}${name}`}
        required={picker.required}
        disable={picker.disable}
        extraButton={picker.extraButton}
        filedStyle={picker.asProduct ? 'verticalWithImgUpload' : 'verticalWithImg'}
        onImageChange={(_, fileName, uri) => addPicture(fileName, uri)}
        value={chosen[0]}
        onChange={(cloth) => report([cloth], undefined)}
        {...pagedOptions(variants, 'productVariants', clothOption, 'nameCont')}
      />
    );
  },
);

/** A raw cloth or a material with what can still be allotted of it. */
function clothOption(variant: Variant) {
  const { name, variantCode, material } = variant;
  const kind = material?.materialType?.name;
  const stock = allottableText(variant);
  return {
    ...rawVariantOption(variant),
    label: kind ? `${kind} - ${name}` : name + getTextWithPrefix(variantCode),
    extraLabel: stock ? `( 可配库存 ${stock} )` : undefined,
  };
}

const styles = StyleSheet.create({
  line: { height: 1, marginVertical: 5, backgroundColor: Colors.background },
});

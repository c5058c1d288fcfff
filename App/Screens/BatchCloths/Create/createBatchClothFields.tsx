/*
 * Defines the form for what rolls made in a row share: the cloth, its measures, the vat and the
 * position. `isRawCloth` splits it in two: finished cloth asks for a product, a variant, width and
 * weight, raw cloth for a single variant and a `vatCode`. The fields act on one another: a product
 * narrows the variants, a variant clears the vat and can fill in its product, and a vat starts the
 * numbering. Options and settings come from the queries in `composeGpl`, and the link to the
 * screen from `initialData`.
 */
import { StyleSheet, Text, TextInput, View } from 'react-native';
import { ModalInputField } from '@/Components/Inputs/ModalInputField';
import { ModalInputFieldStyles } from '@/Components/Inputs/ModalInputFieldStyles';
import { ImageSelectField } from '@/Components/Pickers/ImageSelectField';
import { SelectField } from '@/Components/Pickers/SelectField';
import { Touchable } from '@/Components/Touchable';
import { gramWeightUnits, widthUnits } from '@/Data/enumQueries';
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { createAttachment } from '@/Data/recordQueries';
import { gramWeightUnitSetting, widthUnitSetting } from '@/Data/settingQueries';
import { type Data, props } from '@/Data/withData';
import { defineForm, type Field } from '@/Forms/defineForm';
import { notNegative } from '@/Forms/fields/notNegative';
import type { Form } from '@/Forms/form';
import { addPicture } from '@/Forms/productLine/fields/addPicture';
import type { ChosenVariant, LineValues } from '@/Forms/productLine/ProductLine';
import { pagedOptions } from '@/Forms/queryOptions';
import { enumOptions, productOption, rawVariantOption, variantText } from '@/Forms/recordOptions';
import { PositionField, positionCode } from '@/Scanning/Codes/PositionField';
import { fetchAllProductsPagination } from '@/Screens/Products/queries';
import {
  fetchAllFinishedProductVariant,
  fetchAllRawProductVariantWithAliasName,
} from '@/Screens/Products/variantQueries';
import { Shades } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { getSettingDefaultValue } from '@/Utilities/labels';
import { type ValueWithUnit, ValueWithUnitField } from './ValueWithUnitField';

/** What the rolls about to be made have in common. */
export type BatchClothValues = {
  product?: LineValues['product'];
  specification?: ChosenVariant;
  /** Raw cloth, in place of a product and its variant. */
  productVariant?: ChosenVariant;
  width?: ValueWithUnit;
  gramWeight?: ValueWithUnit;
  /**
   * Text that moves on to the number of the next roll, and so may differ from what was typed.
   */
  dyeVat?: string;
  /**
   * Sent as the roll's `batchNumber`.
   */
  vatCode?: string;
  /**
   * The position's code; if empty, the request carries null.
   */
  stock_position?: string;
};

/**
 * Finished cloth comes first and raw cloth second, the same order in which the request picks its
 * variant; if the two differed, the list could be kept for one variant and rolls made of another.
 * Undefined until one is chosen.
 */
export const variantOf = (form: Form<BatchClothValues>) =>
  form.getFieldValue('specification') ?? form.getFieldValue('productVariant');

type Given = {
  initialData: {
    isRawCloth: boolean;
    variantCategories: readonly ProductVariantCategory[];
    /** The product to which the variants are narrowed, and how one is chosen. */
    selectedProduct?: string;
    selectProduct: (productId: string | undefined) => void;
    /** Gives the next roll its number in this vat. */
    numberRoll: (vat: string) => void;
  };
};

/**
 * A field can ask `getProps` only for what is listed here. `as const` keeps the exact tuple, from
 * which the types of those props are worked out.
 */
const composeGpl = [
  fetchAllFinishedProductVariant,
  fetchAllProductsPagination,
  createAttachment,
  fetchAllRawProductVariantWithAliasName,
  widthUnits,
  gramWeightUnits,
  widthUnitSetting,
  gramWeightUnitSetting,
  props<Given>(),
] as const;

/**
 * The value type is left open because the fields hold different things: options, plain texts and
 * numbers with units.
 */
type FieldHere = Field<BatchClothValues, any, Data<typeof composeGpl>>;
type Settings = Pick<Data<typeof composeGpl>, 'widthUnitSetting' | 'gramWeightUnitSetting'>;

/** The company's units, for numbers that have none yet. */
function addUnits(form: Form<BatchClothValues>, settings: Settings) {
  // Each name leads to its own setting: 'width' reads `widthUnitSetting`, 'gramWeight' reads
  // `gramWeightUnitSetting`.
  for (const name of ['width', 'gramWeight'] as const) {
    const { inputValue = '', unit } = form.getFieldValue(name) ?? {};
    const usual = getSettingDefaultValue(settings[`${name}UnitSetting`].setting?.val);
    // Fills a gap only. An input of '180' without a unit keeps its '180' and gets the usual unit,
    // while a unit that is already there stays; this makes repeated calls harmless.
    if (!unit && usual) form.setFieldsValue({ [name]: { inputValue, unit: usual } });
  }
}

/**
 * Builds a field that finds its options and setting by its name, so the queries have to follow the
 * pattern of `widthUnits` and `widthUnitSetting`.
 */
const measure = (name: 'width' | 'gramWeight', label: string): FieldHere => ({
  name,
  label,
  rules: [notNegative(label)],
  showIf: ({ getProps }) => !getProps('initialData').isRawCloth,
  // The unit is locked only if the setting's flag is exactly false; with no setting it can be
  // chosen.
  render: ({ input, getProps }) => (
    <ValueWithUnitField
      {...input}
      placeholder="请输入"
      keyboardType="default"
      maxLength={10}
      unitsData={enumOptions(getProps(`${name}Units`))}
      disable={getProps(`${name}UnitSetting`).setting?.flag === false}
    />
  ),
});

export const createBatchClothFields = defineForm<BatchClothValues, { dyeVatText: string }>()({
  name: '产品',
  composeGpl,

  init({ form, getProps, setState }) {
    // The text in the vat dialog is kept apart from the field's value and starts empty.
    setState({ dyeVatText: '' });
    addUnits(form, {
      widthUnitSetting: getProps('widthUnitSetting'),
      gramWeightUnitSetting: getProps('gramWeightUnitSetting'),
    });
  },
  // Runs again with new props, so a setting that comes after `init` still supplies its unit.
  onPropsChange: ({ form, nextProps }) => addUnits(form, nextProps),

  layout: [
    ['product', 'specification', 'productVariant'],
    ['width', 'gramWeight'],
    ['dyeVat', 'vatCode', 'stock_position'],
  ],
  fields: [
    {
      name: 'product',
      label: '货号或品名',
      placeholder: '请选择货号或品名',
      required: true,
      showIf: ({ getProps }) => !getProps('initialData').isRawCloth,
      // Marks a product picked in this field. The variant's `onChange` looks for the mark before
      // it fills in a product.
      normalize: (product) => product && { ...product, type: 'selectProduct' },
      // An emptied field passes undefined, so the screen hears of that as well.
      onChange: ({ getProps, value }) => getProps('initialData').selectProduct(value?.value),
      render: ({ input, getProps }) => (
        <SelectField
          {...input}
          {...pagedOptions(getProps('products'), 'products', productOption, 'nameOrTitleCont')}
        />
      ),
    },
    {
      name: 'specification',
      label: '规格',
      placeholder: '请选择规格',
      required: true,
      goesWith: ['product'],
      showIf: ({ getProps }) => !getProps('initialData').isRawCloth,
      onChange({ form, value }) {
        // The vat was one of the former variant.
        form.setFieldsValue({ dyeVat: '' });
        const { product } = value?.data ?? {};
        // Stops if the variant was cleared or has no product, and leaves a product picked by hand
        // alone. Otherwise the variant's own product is filled in, so choosing a variant first
        // also completes the product field.
        if (!product || form.getFieldValue('product')?.type === 'selectProduct') return;
        form.setFieldsValue({ product: { value: product.id, label: product.name } });
      },
      // Takes the tools whole because `addPicture` needs them. The label names the raw cloth if
      // there is one: 'A1' made from 'B2' reads 'A1 ( B2 )'.
      render: (tools) => (
        <ImageSelectField
          {...tools.input}
          {...pagedOptions(
            tools.getProps('productVariants'),
            'productVariants',
            (variant) => ({
              value: variant.id,
              label: variantText(variant) + (variant.rawCloth ? ` ( ${variant.rawCloth.name} )` : ''),
              images: variant.availableImages.map(({ url }) => url),
            }),
            'variantCodeCont',
          )}
          filedStyle="verticalWithImgUpload"
          onImageChange={(_, fileName, uri) => addPicture(tools, fileName, uri)}
        />
      ),
    },
    {
      name: 'productVariant',
      label: '坯布',
      placeholder: '请选择坯布',
      required: true,
      showIf: ({ getProps }) => getProps('initialData').isRawCloth,
      render: ({ input, getProps }) => (
        <ImageSelectField
          {...input}
          {...pagedOptions(getProps('rawProductVariants'), 'productVariants', rawVariantOption, 'nameCont')}
          filedStyle="verticalWithImg"
        />
      ),
    },
    measure('width', '门幅'),
    measure('gramWeight', '克重'),
    {
      name: 'dyeVat',
      label: '缸号',
      placeholder: '请输入缸号',
      initialValue: '',
      // Spaces alone and a missing value both become an empty text, so later checks need to test
      // for emptiness only.
      normalize: (text) => text?.trim() ?? '',
      // An empty vat, as set when the variant changes, asks for no number.
      onChange({ getProps, value }) {
        // The form takes the vat first.
        if (value) queueMicrotask(() => getProps('initialData').numberRoll(value));
      },
      // The dialog edits `dyeVatText`, and `beforeChange` hands that text over in place of the
      // field's numbered value. The button for an automatic number puts today's date there as
      // eight digits, where it can still be edited.
      render: ({ input, getState, setState }) => (
        <ModalInputField<string>
          {...input}
          width={250}
          // The field goes on to the number of the next roll, while here the vat is typed.
          beforeChange={() => getState('dyeVatText')}
          inner={() => (
            <View>
              <TextInput
                autoFocus
                aria-label="编辑缸号"
                value={getState('dyeVatText')}
                onChangeText={(dyeVatText) => setState({ dyeVatText })}
                placeholder="请输入缸号"
                placeholderTextColor={Shades.ash}
                underlineColorAndroid="transparent"
                style={styles.editor}
              />
              <Touchable
                onPress={() => setState({ dyeVatText: formatDate(new Date(), 'YYYYMMDD') })}
                style={[ModalInputFieldStyles.buttonContainer, styles.automatic]}
              >
                <Text style={ModalInputFieldStyles.buttonText}>自动生成编号</Text>
              </Touchable>
            </View>
          )}
        />
      ),
    },
    {
      name: 'vatCode',
      label: '坯号',
      placeholder: '请填写坯号',
      showIf: ({ getProps }) => getProps('initialData').isRawCloth,
    },
    {
      name: 'stock_position',
      label: '入仓位置',
      placeholder: '请输入入仓位置或扫码输入',
      normalize: positionCode,
      render: ({ input }) => <PositionField {...input} byHand="选择仓位" />,
    },
  ],
});

/**
 * Spreads the shared input style into a new object, so the height and centring apply to the vat
 * editor alone.
 */
const styles = StyleSheet.create({
  editor: { ...ModalInputFieldStyles.flattenInput, height: 56, textAlign: 'center' },
  automatic: { marginTop: 12 },
});

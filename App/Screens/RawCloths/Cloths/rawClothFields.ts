/*
 * Defines the form for a raw cloth and translates between its values and the API. A stored cloth
 * passes through valuesOf to fill the form, and what the user leaves there passes through
 * rawClothInput, or through newRawClothInput when the cloth is being made. Units, measures and
 * pictures belong only to the making: their fields are hidden while editing, valuesOf does not
 * fill them, and only newRawClothInput sends them. The loss rate changes its scale on the way, a
 * percentage in the form and a fraction in the API.
 */
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import { gramWeightUnits, priceUnits, quantityUnits, widthUnits } from '@/Data/enumQueries';
import type {
  GramWeightUnit,
  PriceUnit,
  QuantityUnit,
  RawClothDetailFragment,
  WidthUnit,
} from '@/Data/generated/graphql';
import { gramWeightUnitSetting, widthUnitSetting } from '@/Data/settingQueries';
import { type Data, props } from '@/Data/withData';
import { propertyInputs, propertyValues } from '@/Forms/customFields/properties';
import { type Choice, defineForm, type Tools } from '@/Forms/defineForm';
import { measureUnit } from '@/Forms/fields/measureUnit';
import { notNegative } from '@/Forms/fields/notNegative';
import { pictureUploads } from '@/Forms/fields/pictures';
import { unitDefaults } from '@/Forms/productLine/prefill';
import { enumOptions, labelsIn, namedOption, valuesIn } from '@/Forms/recordOptions';
import type { Known } from '@/Forms/useForm';
import { suppliersGrouped } from '@/Screens/Suppliers/queries';
import { floatNumberToFixed, floatNumberToFixedInSubmit, numberText } from '@/Utilities/numbers';
import { PriceUnitConversion } from '@/Utilities/unitConversions';

/**
 * Fields that are copied by name, unchanged, in both directions. A name added here joins the
 * Changeable type, valuesOf and rawClothInput at once, but it must also be selected by the
 * rawClothDetail fragment, and it needs its own entry in the layout and the fields below. `as
 * const` keeps the literal names, from which the mapped types are built.
 */
const texts = [
  'name',
  'alias',
  'density',
  'yarnCount',
  'spec',
  'variantSpec',
  'compositionsNote',
  'compsNote',
  'variantCompositionsNote',
  'variantCompsNote',
  'note',
] as const;

/** What is told of a raw cloth whenever it is edited. */
type Changeable = { [text in (typeof texts)[number]]?: string } & {
  /**
   * Narrows the optional `name` of the mapped type to a required one.
   */
  name: string;
  /**
   * A percentage as typed, such as '2.5' for a stored 0.025.
   */
  lossRate?: string;
  /**
   * Goes out only together with priceUnit; see rawClothInput.
   */
  price?: string;
  priceUnit?: Choice | null;
  warningQuantity?: string;
  /**
   * Sent by label, unlike supplierIds, which are sent by value.
   */
  tags?: readonly Choice[];
  developerId?: Choice | null;
  supplierIds?: readonly Choice[];
  /**
   * Has no field in the form definition. While it is unset, rawClothInput leaves the company's own
   * properties out of the request.
   */
  showDynamic?: boolean;
};

/** All that is told of a raw cloth, with what is settled once, when it is made. */
export type RawClothValues = Changeable & {
  /**
   * Optional in the type because a new form starts without it, though the field itself is
   * required.
   */
  quantityUnit?: Choice;
  width?: string;
  widthUnit?: Choice;
  gramWeight?: string;
  gramWeightUnit?: Choice;
  variantWidth?: string;
  variantWidthUnit?: Choice;
  variantGramWeight?: string;
  variantGramWeightUnit?: Choice;
  images?: readonly PictureEntry[];
};

/**
 * What the form loads before it can offer choices: the unit enums, the two unit settings, and
 * isEdit, which has to be passed as a prop since isNew and `usual` decide by it.
 */
const composeGpl = [
  quantityUnits,
  priceUnits,
  widthUnits,
  gramWeightUnits,
  widthUnitSetting,
  gramWeightUnitSetting,
  props<{ isEdit: boolean }>(),
] as const;

/**
 * The tools given to functions such as showIf and options, typed so that getProps knows the data
 * composed above.
 */
type Drawing = Tools<RawClothValues, object, Data<typeof composeGpl>>;

/**
 * Hides a field while an existing cloth is edited. It is spread into a field through `measure` or
 * `once`, so a field that newRawClothInput alone sends should carry one of them.
 */
const isNew = ({ getProps }: Drawing) => !getProps('isEdit');
const measure = { type: 'number', maxLength: 10, showIf: isNew } as const;
const once = { showIf: isNew } as const;
/**
 * The preset units count for a new cloth only. While editing it gives undefined, so the `?.` in
 * the defaults below yields no unit, and nothing is preset that the user cannot see.
 */
const usual = (known: Data<typeof composeGpl>) => (known.isEdit ? undefined : unitDefaults(known));

/**
 * The rules of lossRate look at the percentage as typed. The upper limit is written as a negated
 * comparison so that an empty rate passes: Number(undefined) is NaN, and NaN > 100 is false. With
 * 120 the comparison is true, and the message is shown. `goesWith` ties the price to its unit, so
 * a price without a unit is reported when the form is submitted.
 */
export const rawClothFields = defineForm<RawClothValues>()({
  composeGpl,
  defaults: {
    widthUnit: (known) => usual(known)?.widthUnit,
    // The finished cloth starts with the same units as the raw one; there is no separate setting
    // for it.
    variantWidthUnit: (known) => usual(known)?.widthUnit,
    gramWeightUnit: (known) => usual(known)?.gramWeightUnit,
    variantGramWeightUnit: (known) => usual(known)?.gramWeightUnit,
  },
  layout: [
    [
      'name',
      'alias',
      'quantityUnit',
      'width',
      'widthUnit',
      'gramWeight',
      'gramWeightUnit',
      'variantWidth',
      'variantWidthUnit',
      'variantGramWeight',
      'variantGramWeightUnit',
      'lossRate',
      'price',
      'priceUnit',
      'warningQuantity',
      'images',
      'density',
      'yarnCount',
      'spec',
      'variantSpec',
      'compositionsNote',
      'tags',
      'compsNote',
      'variantCompositionsNote',
      'variantCompsNote',
      'note',
    ],
    ['developerId', 'supplierIds'],
  ],
  fields: [
    { name: 'name', label: '坯布名称', required: true },
    { name: 'alias', label: '坯布别名' },
    {
      name: 'quantityUnit',
      label: '坯布单位',
      required: true,
      type: 'choice',
      // The choices come from the enum query in composeGpl, not from a list kept here.
      options: ({ getProps }) => enumOptions(getProps('quantityUnits')),
      ...once,
    },
    { name: 'width', label: '门幅', ...measure },
    { ...measureUnit('widthUnit', '门幅单位'), ...once },
    { name: 'gramWeight', label: '克重', ...measure },
    { ...measureUnit('gramWeightUnit', '克重单位'), ...once },
    { name: 'variantWidth', label: '默认成品门幅', ...measure },
    { ...measureUnit('variantWidthUnit', '默认成品门幅单位', 'widthUnit'), ...once },
    { name: 'variantGramWeight', label: '默认成品克重', ...measure },
    { ...measureUnit('variantGramWeightUnit', '默认成品克重单位', 'gramWeightUnit'), ...once },
    {
      name: 'lossRate',
      label: '预设损耗率',
      type: 'number',
      unit: '%',
      rules: [
        notNegative('预设损耗率'),
        { check: (rate) => !(Math.trunc(Number(rate)) > 100), message: '预设损耗率不允许超过 100%' },
      ],
    },
    {
      name: 'price',
      label: '坯布价格',
      type: 'number',
      rules: [notNegative('坯布价格')],
      goesWith: ['priceUnit'],
    },
    {
      name: 'priceUnit',
      label: '价格单位',
      type: 'choice',
      options: ({ getProps }) => enumOptions(getProps('priceUnits')),
    },
    { name: 'warningQuantity', label: '库存预警数量', type: 'number', countedIn: 'quantityUnit' },
    { name: 'images', label: '图片', type: 'pictures', ...once },
    { name: 'density', label: '密度' },
    { name: 'yarnCount', label: '纱支' },
    { name: 'spec', label: '规格', placeholder: '规格' },
    { name: 'variantSpec', label: '成品规格', placeholder: '成品规格' },
    { name: 'compositionsNote', label: '坯布成分及占比', type: 'note' },
    { name: 'tags', label: '标签', placeholder: '请选择坯布标签', type: 'tags', of: 'raw_cloth' },
    { name: 'compsNote', label: '坯布comp', type: 'note' },
    { name: 'variantCompositionsNote', label: '默认成品成分', type: 'note' },
    { name: 'variantCompsNote', label: '默认成品英文成分', type: 'note' },
    { name: 'developerId', label: '开发人员', type: 'person' },
    { name: 'note', label: '备注' },
    { name: 'supplierIds', label: '供应商', type: 'people', of: suppliersGrouped },
  ],
});

/** What a form begins with that changes a raw cloth. */
export function valuesOf(cloth: RawClothDetailFragment): Known<RawClothValues> {
  // The stored fraction becomes a percentage: 0.025 gives 2.5. It is rounded because the
  // multiplication leaves binary remainders, as 0.07 * 100 gives 7.000000000000001. A missing rate
  // counts as 0, and a result of 0 turns into null before it becomes text. A price type without an
  // entry in PriceUnitConversion is shown by its own name. The company's own properties are spread
  // last, so they would win over a field with the same key.
  const { lossRate, price, developer } = cloth;
  return {
    ...(Object.fromEntries(texts.map((name) => [name, cloth[name]])) as Known<Changeable>),
    lossRate: numberText(floatNumberToFixed((lossRate ?? 0) * 100) || null),
    price: numberText(price?.value),
    priceUnit: price?.type && { value: price.type, label: PriceUnitConversion[price.type] ?? price.type },
    warningQuantity: numberText(cloth.warningQuantity),
    tags: cloth.tags.map(namedOption),
    developerId: developer && namedOption(developer),
    supplierIds: cloth.suppliers.map(namedOption),
    ...propertyValues(cloth.properties),
  };
}

/**
 * Taken from propertyInputs itself, so that the two cannot drift apart.
 */
type Properties = Parameters<typeof propertyInputs>[0];

/** What a request says of a raw cloth. The company's own fields go along where the user has them shown. */
export const rawClothInput = (values: Partial<RawClothValues>, properties: Properties) => ({
  ...(Object.fromEntries(texts.map((name) => [name, values[name]])) as {
    /**
     * The cast restores the key names that Object.fromEntries loses. Of the entries that follow,
     * lossRate goes back to a fraction with four decimals, '2.5' to 0.025; an empty text gives
     * undefined, while '0' is a non-empty string and is sent as zero. The price value is null
     * unless both amount and unit are there, so an amount never goes out without its unit.
     */
    [text in (typeof texts)[number]]?: string;
  }),
  lossRate: values.lossRate ? floatNumberToFixedInSubmit(Number(values.lossRate) / 100, 4) : undefined,
  warningQuantity: floatNumberToFixed(values.warningQuantity),
  developerId: values.developerId?.value,
  price: {
    value: values.price && values.priceUnit ? floatNumberToFixed(values.price, 4) : null,
    type: values.priceUnit?.value as PriceUnit | undefined,
  },
  supplierIds: valuesIn(values.supplierIds),
  tags: labelsIn(values.tags),
  properties: values.showDynamic ? propertyInputs(properties, values) : undefined,
});

/**
 * Adds to the common input what is told only once. `name` is repeated to give it its required
 * type, and the measures use `|| undefined` so that a field left empty is omitted and not sent as
 * an empty string. The casts are needed because a Choice does not know which enum its value
 * belongs to.
 */
export const newRawClothInput = (values: RawClothValues, properties: Properties) => ({
  ...rawClothInput(values, properties),
  name: values.name,
  quantityUnit: values.quantityUnit?.value as QuantityUnit | undefined,
  width: values.width || undefined,
  widthUnit: values.widthUnit?.value as WidthUnit | undefined,
  gramWeight: values.gramWeight || undefined,
  gramWeightUnit: values.gramWeightUnit?.value as GramWeightUnit | undefined,
  variantWidth: values.variantWidth || undefined,
  variantWidthUnit: values.variantWidthUnit?.value as WidthUnit | undefined,
  variantGramWeight: values.variantGramWeight || undefined,
  variantGramWeightUnit: values.variantGramWeightUnit?.value as GramWeightUnit | undefined,
  images: pictureUploads(values.images),
});

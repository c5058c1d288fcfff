/*
 * Describes the form that makes a product with its first variants, or further variants of a
 * product it was opened for. The queries and props in composeGpl reach the fields through
 * getProps, and conditions built on them and on the form's values decide what is shown. With a
 * productId, the fields that describe the product itself disappear and those of the variants
 * remain. Some fields feed others: unit and currency label the prices, and a threshold takes over
 * the quantity unit.
 */
import { currencyUnits, gramWeightUnits, quantityUnits, widthUnits } from '@/Data/enumQueries';
import { currencyToSend, isOn, isPermitted } from '@/Data/permits';
import {
  fetchCurrencySetting,
  gramWeightUnitSetting,
  productPermission,
  skuNeedRawClothSetting,
  widthUnitSetting,
} from '@/Data/settingQueries';
import { type Data, props } from '@/Data/withData';
import { type Choice, defineForm, type Tools } from '@/Forms/defineForm';
import { notNegative } from '@/Forms/fields/notNegative';
import { fillEmpty } from '@/Forms/productLine/prefill';
import { enumOptions } from '@/Forms/recordOptions';
import { getCurrencyUnit } from '@/Utilities/labels';
import { productVariantType } from '@/Utilities/optionConstants';
import { ArticleNumberField } from './ArticleNumberField';
import { ColorsField, PatternsField } from './ColorwayFields';
import { NewCategoryField } from './NewCategoryField';
import { NewRawClothField } from './NewRawClothField';
import type { NewProduct } from './newProduct';
import { baseFields } from './productBase';

/**
 * Declared as a constant tuple, so that Data can derive from it the type of each thing getProps
 * returns; a query missing here is unknown to the fields below.
 */
const composeGpl = [
  quantityUnits,
  currencyUnits,
  fetchCurrencySetting,
  widthUnits,
  gramWeightUnits,
  widthUnitSetting,
  gramWeightUnitSetting,
  skuNeedRawClothSetting,
  productPermission,
  props<{
    /** The product that gets the variants, where the form was opened for one. */
    productId?: string;
    orderTypeId?: string;
  }>(),
] as const;

type Drawing = Tools<NewProduct, object, Data<typeof composeGpl>>;

const isNew = ({ getProps }: Drawing) => !getProps('productId');
const setsPrices = ({ getProps }: Drawing) => isPermitted(getProps('productPermission'), 'update_price');
/**
 * Compares with the value of the chosen button, so colours and patterns are never shown together,
 * and neither shows while no type is chosen.
 */
const comesAs =
  (type: 'color' | 'pattern') =>
  ({ form }: Drawing) =>
    form.getFieldValue('productVariantType')?.value === type;

/** "元 / 米" */
function priceText({ form, getProps }: Drawing) {
  const unit = form.getFieldValue('unit');
  const settings = getProps('currencySetting');
  const picked = form.getFieldValue('currencyUnit')?.value;
  // The currency in the label passes through currencyToSend with the settings, so it need not be
  // the one picked.
  const currency = getCurrencyUnit(
    currencyToSend(settings, picked),
    getProps('currencyUnits').__type?.enumValues,
  );
  // Without a unit the label is the currency alone, with no slash after it.
  return unit ? `${currency} / ${unit.label}` : currency;
}

/**
 * Shared by the three price fields, which thus appear and vanish together with the right to update
 * prices. goesWith names the two fields that priceText reads.
 */
const price = {
  type: 'number',
  showIf: setsPrices,
  unit: priceText,
  goesWith: ['unit', 'currencyUnit'],
} as const;

/** Only ids and labels outlive the form. */
const plain = (choices?: readonly Choice[]) => choices?.map(({ value, label }) => ({ value, label }));

/**
 * The title is taken out to stand right below the number, while the remaining base fields follow
 * further down. Both are shown only for a new product.
 */
const { title, ...others } = baseFields;
/**
 * Relies on the order of productVariantType, pattern before color. Were it turned round, the form
 * would start with the wrong type and ask for patterns first.
 */
const [pattern, color] = productVariantType;

/** A product with its first variants: what everybody fills in comes first. */
export const newProductFields = defineForm<NewProduct>()({
  composeGpl,
  // Settings can change while the form is open. Only an empty currency is filled, so one that the
  // user has picked stays.
  onPropsChange: ({ form, nextProps: { currencyUnits, currencySetting } }) => {
    const main = currencySetting.mainCurrencyUnit?.val;
    fillEmpty(form, { currencyUnit: enumOptions(currencyUnits)?.find(({ value }) => value === main) });
  },
  fields: [
    {
      name: 'product_category',
      label: '产品分类',
      placeholder: '请选择产品分类',
      required: true,
      showIf: isNew,
      render: ({ input }) => <NewCategoryField {...input} />,
    },
    {
      name: 'product',
      label: '货号',
      placeholder: '请选择或填写货号',
      required: true,
      // With a generated number there is nothing to enter, so this required field goes away as
      // soon as the switch is on.
      showIf: (tools) => isNew(tools) && !tools.form.getFieldValue('autoGenName'),
      render: ({ input, form, getProps }) => (
        <ArticleNumberField {...input} form={form} orderTypeId={getProps('orderTypeId')} />
      ),
    },
    { name: 'autoGenName', label: '自动生成货号', type: 'switch', showIf: isNew },
    { ...title, showIf: isNew },
    {
      name: 'productVariantType',
      isSent: false,
      label: '规格类型',
      required: true,
      type: 'buttons',
      options: [color, pattern],
      initialValue: color,
    },
    {
      name: 'colorIds',
      label: '色号',
      placeholder: '请选择色号',
      required: true,
      normalize: plain,
      showIf: comesAs('color'),
      render: ({ input, form }) => <ColorsField {...input} form={form} />,
    },
    {
      name: 'factoryPatternIds',
      label: '花号',
      placeholder: '请选择花号',
      required: true,
      normalize: plain,
      showIf: comesAs('pattern'),
      render: ({ input }) => <PatternsField {...input} />,
    },
    {
      name: 'unit',
      label: '数量单位',
      required: true,
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('quantityUnits')),
      initialValue: { value: 'meter', label: '米' },
    },
    { name: 'price', label: '标准售价', ...price, rules: [notNegative('标准售价')] },
    { name: 'lowestPrice', label: '最低售价', ...price, rules: [notNegative('最低售价')] },
    { name: 'cost', label: '成本价', ...price, rules: [notNegative('成本价')] },
    {
      name: 'currencyUnit',
      label: '货币单位',
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('currencyUnits')),
      // A company with a single currency gets no choice, yet the value filled in above still
      // serves the price labels.
      showIf: ({ getProps }) => getProps('currencySetting').multiCurrency?.flag,
    },
    {
      name: 'raw_cloths',
      label: '坯布',
      placeholder: '请选择坯布',
      // Offered only while the setting is off.
      showIf: ({ getProps }) => !isOn(getProps('skuNeedRawClothSetting')),
      render: ({ input, form }) => <NewRawClothField {...input} form={form} />,
    },
    { name: 'images', label: '图片', type: 'pictures' },
    { name: 'isDraft', label: '支持改色 ( 坯 )', type: 'switch' },
    ...Object.values(others).map((field) => ({ ...field, showIf: isNew })),
    {
      name: 'stockAlertThreshold',
      label: '库存预警',
      type: 'number',
      rules: [notNegative('库存预警')],
      showIf: isNew,
      // A figure without a unit warns of nothing.
      onChange: ({ form, value }) =>
        value && fillEmpty(form, { stockAlertThresholdUnit: form.getFieldValue('unit') }),
    },
    {
      name: 'stockAlertThresholdUnit',
      label: '库存预警单位',
      type: 'choice',
      // The same list as for the quantity unit, so the unit copied from there when a threshold is
      // typed is one of these options.
      options: ({ getProps }) => enumOptions(getProps('quantityUnits')),
      showIf: isNew,
    },
    {
      name: 'lowestQuantity',
      label: '起订量',
      type: 'number',
      rules: [notNegative('起订量')],
      countedIn: 'unit',
      showIf: isNew,
    },
  ],
});

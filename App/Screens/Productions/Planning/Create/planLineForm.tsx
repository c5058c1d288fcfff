/*
 * Describes the form for one line of a plan: the product, its quantity and the measures it has to
 * meet. Queries and company settings supply options and defaults, while the host's props decide
 * which measures are shown. Choosing another product overwrites the loss rate and the measures
 * with those of that product, so figures typed before are replaced. Numbers stay texts in the
 * form, and planInput turns them into what is sent.
 */
import { StyleSheet, View } from 'react-native';
import { TextButton } from '@/Components/TextButton';
import { fetchQuantityUnitTypes, gramWeightUnits, widthUnits } from '@/Data/enumQueries';
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { isOn } from '@/Data/permits';
import { gramWeightUnitSetting, productionCreateZeroQuantity, widthUnitSetting } from '@/Data/settingQueries';
import { props } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { measureUnit } from '@/Forms/fields/measureUnit';
import { notNegative } from '@/Forms/fields/notNegative';
import { followUnit } from '@/Forms/followUnit';
import { AllowanceField } from '@/Forms/productLine/fields/AllowanceField';
import { mustPick, ProductVariantPicker } from '@/Forms/productLine/fields/ProductVariantPicker';
import type { ChosenVariant, ProductOption } from '@/Forms/productLine/ProductLine';
import { measuresWithUnits } from '@/Forms/productLine/prefill';
import { enumOptions } from '@/Forms/recordOptions';
import { opens } from '@/Store/navigation';
import { getSettingDefaultValue } from '@/Utilities/labels';
import { floatToPercent, numberText } from '@/Utilities/numbers';
import type { PlanLineValues } from './planValue';

/**
 * Props from whoever shows the form, which the fields read through getProps. Where isComplete is
 * left out, the form behaves as for a plan that isn't complete.
 */
type Host = { isComplete?: boolean; variantCategory?: ProductVariantCategory; batchCategory?: string };

/** What the screen gives that creates a product. */
type CreatedGoods = { product: ProductOption; specification: ChosenVariant };

/**
 * The label serves the message alone, so the check can be borrowed without one, as the allowance
 * does below.
 */
const upTo100 = (label: string) => ({
  // The comparison is negated so that an empty text, which counts as 0, and a text that is no
  // number both pass here. A typed 250 is refused.
  check: (typed: string) => !(Math.trunc(Number(typed)) > 100),
  message: `${label}不允许超过 100%`,
});

/** What is to be made, how much of it, and how exactly it has to turn out. */
export const planLineForm = defineForm<PlanLineValues>()({
  composeGpl: [
    fetchQuantityUnitTypes,
    widthUnits,
    gramWeightUnits,
    widthUnitSetting,
    gramWeightUnitSetting,
    productionCreateZeroQuantity,
    props<Host>(),
  ],
  defaults: {
    widthUnit: ({ widthUnitSetting: { setting } }) => getSettingDefaultValue(setting?.val),
    gramWeightUnit: ({ gramWeightUnitSetting: { setting } }) => getSettingDefaultValue(setting?.val),
    // The zero is a text, as typed numbers are throughout this form.
    yard_count: ({ productionCreateZeroQuantity }) => isOn(productionCreateZeroQuantity) && '0',
  },
  layout: [
    ['productVariant'],
    ['yard_count', 'unit', 'batch_count'],
    [
      'meterWeight',
      'moreOrLessWithMark',
      'ratedLossRate',
      'meterWeightCheckRate',
      'meterCheckRate',
      'gramWeight',
      'gramWeightUnit',
      'width',
      'widthUnit',
      'grossHeight',
    ],
  ],
  fields: [
    {
      name: 'productVariant',
      label: '产品',
      rules: mustPick('productVariant'),
      // Counts on the form still holding the former choice while this runs: that is how the old
      // variant is told from the new one.
      onChange: ({ form, value }) => {
        // The data of a choice may be one variant or a list of them. Flattening makes a list of
        // both, and its first entry sets the figures.
        const [chosen] = [value?.data ?? []].flat() as ChosenVariant[];
        const before = [form.getFieldValue('productVariant')?.data ?? []].flat() as ChosenVariant[];
        // Clearing the choice or picking the same variant again leaves the typed figures alone.
        if (!chosen || chosen.value === before[0]?.value) return;
        const { rawCloth, product } = chosen.data;
        followUnit(form, 'unit', { cloth: chosen.data, former: before[0]?.data });
        // The cloth's loss rate is converted to per cent for the form, and planInput divides it by
        // 100 again. A variant without raw cloth, or without a loss rate, counts as 0.
        form.setFieldsValue({
          ratedLossRate: numberText(floatToPercent(rawCloth?.lossRate) ?? 0),
          ...measuresWithUnits(product ?? {}),
        });
      },
      render: ({ input, form, getProps }) => (
        <View>
          <ProductVariantPicker
            {...input}
            required
            variantCategory={getProps('variantCategory')}
            samples={getProps('batchCategory')}
          />
          <View style={styles.create}>
            <TextButton
              title="创建产品"
              onPress={opens('CreateNewProduct', () => ({
                callBackMode: 'single',
                variantCategory: getProps('variantCategory'),
                // Puts the new product into the same shape as a picked one. linesOf later reads
                // the variant from data and the product's value and label from upData, so both
                // have to be filled.
                createNewProduct: ({ product, specification }: CreatedGoods) =>
                  form.choose('productVariant', {
                    value: specification.value,
                    data: specification,
                    upData: product,
                  }),
              }))}
            />
          </View>
        </View>
      ),
    },
    {
      name: 'yard_count',
      label: '生产数量',
      required: true,
      type: 'number',
      // Follows the unit chosen in the next field, and is undefined until there is one.
      unit: ({ form }) => form.getFieldValue('unit')?.label,
      rules: [notNegative('生产数量')],
      countedIn: 'unit',
    },
    {
      name: 'unit',
      label: '单位',
      required: true,
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('quantityUnitTypes')),
    },
    { name: 'batch_count', label: '匹数', type: 'digits' },
    {
      name: 'meterWeight',
      label: '克重要求',
      type: 'number',
      unit: 'g',
      rules: [notNegative('克重要求')],
      // The counterpart of the three fields below that show for a complete plan. planInput makes
      // the same split, so a value left in a hidden field isn't sent.
      showIf: ({ getProps }) => !getProps('isComplete'),
    },
    {
      name: 'moreOrLessWithMark',
      label: '溢短装',
      placeholder: '请填写溢短装',
      rules: [{ ...upTo100('溢短装'), check: ({ value }) => upTo100('').check(value ?? '') }],
      // The value of this field is an object of number and mark, so the rule above takes the
      // number out before it applies the shared check. { value: '120' } is refused, and a missing
      // number counts as an empty text.
      render: ({ input }) => <AllowanceField {...input} />,
    },
    {
      name: 'ratedLossRate',
      label: '坯布额定损耗率',
      type: 'number',
      unit: '%',
      rules: [notNegative('坯布额定损耗率'), upTo100('坯布额定损耗率')],
    },
    {
      name: 'meterWeightCheckRate',
      label: '克重误差',
      type: 'number',
      unit: '%',
      rules: [notNegative('克重误差'), upTo100('克重误差')],
      showIf: ({ getProps }) => getProps('isComplete'),
    },
    {
      name: 'meterCheckRate',
      label: '米数误差',
      type: 'number',
      unit: '%',
      rules: [notNegative('米数误差'), upTo100('米数误差')],
      showIf: ({ getProps }) => getProps('isComplete'),
    },
    { name: 'gramWeight', label: '克重', type: 'number', maxLength: 10, rules: [notNegative('克重')] },
    measureUnit('gramWeightUnit', '克重单位'),
    { name: 'width', label: '门幅', type: 'number', maxLength: 10, rules: [notNegative('门幅')] },
    measureUnit('widthUnit', '门幅单位'),
    {
      name: 'grossHeight',
      label: '毛高',
      type: 'number',
      rules: [notNegative('毛高')],
      // This condition has to agree with planInput, which sends grossHeight and the two check
      // rates for a complete plan only. Shown otherwise, the field would collect a figure that
      // goes nowhere.
      showIf: ({ getProps }) => getProps('isComplete'),
    },
  ],
});

const styles = StyleSheet.create({ create: { alignItems: 'flex-end', paddingVertical: 14 } });

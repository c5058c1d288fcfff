/*
 * Defines the form in which one line of goods is entered: its fields, their checks and starting
 * values, and a layout that depends on formType and isRaw. The fields read what they need through
 * getProps. A choice in one field reaches others through onChange: a product brings its measures,
 * a new first pattern goes to takeOver, and a cloth to followUnit. The chosen unit and label
 * styles are also written to the print settings, and init fills a new line from the props of the
 * same names. Finally render groups the fields into blocks, and still calls renderField for those
 * that are hidden.
 */
import { StyleSheet, Text, View } from 'react-native';
import { OptionButtonsField } from '@/Components/Inputs/OptionButtonsField';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { ImageSelectField } from '@/Components/Pickers/ImageSelectField';
import { SelectField } from '@/Components/Pickers/SelectField';
import type { Data } from '@/Data/withData';
import printSetting from '@/Store/printSetting';
import { Shades } from '@/Theme/Themes';
import { selectFiledsByName, selectFiledsByTag } from '@/Utilities/fields';
import { getTextWithPrefix } from '@/Utilities/texts';
import { defineForm, type Field, type FieldOf } from '../defineForm';
import { FormItemWrapper } from '../FormItemWrapper';
import { LabelStylesField } from '../fields/LabelStylesField';
import { measureUnit } from '../fields/measureUnit';
import { followUnit } from '../followUnit';
import { pagedOptions } from '../queryOptions';
import { enumOptions, productOption, rawVariantOption } from '../recordOptions';
import { AllowanceField } from './fields/AllowanceField';
import { AmountField } from './fields/AmountField';
import { addPicture } from './fields/addPicture';
import { FillButton } from './fields/FillButton';
import { PatternField } from './fields/PatternField';
import { amountOf } from './lines';
import {
  allOf,
  chosenPatterns,
  composeGpl,
  mapToProps,
  type ProductItemData,
  patternList,
  priceText,
  showsCost,
  stockToShow,
  unitText,
} from './lineTools';
import type { ChosenVariant, LineValues } from './ProductLine';
import { fillEmpty, measuresWithUnits, priceEach, takeOver, unitDefaults } from './prefill';

/**
 * The fraction is cut off before comparing, so 100.9 counts as 100 and passes, while 101 fails.
 * Asking for "not above 100" lets text through that is no number, since NaN is above nothing.
 * Empty input counts as 0, and negative figures pass too.
 */
const isUpTo100 = (percentage = '') => !(Math.trunc(Number(percentage)) > 100);

/** The fields below the unit, by the flow. */
const furtherFields = ({ formType, isRaw }: { formType?: string; isRaw: boolean }) =>
  formType === 'Refund'
    ? []
    : formType === 'Item'
      ? ['tax_rate']
      : [
          'tax_rate',
          'moreOrLessWithMark',
          ...(isRaw ? [] : ['aliasName']),
          ...(formType === 'Order'
            ? ['preCost', 'width', 'widthUnit', 'gramWeight', 'gramWeightUnit', 'labelStyleIds']
            : []),
        ];

/** Nothing is taken out of stock for what a customer sends back. */
function fillButton(kind: 'quantity' | 'rolls', tools: Parameters<typeof allOf>[1]) {
  // For a refund, allOf isn't even asked. If it finds nothing to fill in, the function returns
  // false, and the field gets no button.
  const all = tools.getProps(['initialData', 'formType']) !== 'Refund' && allOf(kind, tools);
  const [name, label] = kind === 'quantity' ? ['yard_count', '需求数量'] : ['batch_count', '匹数'];
  return !!all && <FillButton label={label!} onPress={() => tools.form.setFieldsValue({ [name!]: all })} />;
}

/** What a line's fields read. */
type Known = Data<typeof composeGpl> & ReturnType<typeof mapToProps>;

/** The fields one by one, for forms that take only some of them: `fields: [productFields.product, …]`. */
const productFields = {
  product: {
    name: 'product',
    label: '货号或品名',
    placeholder: '请选择货号或品名',
    rules: [{ required: true, message: '请选择货号或品名' }],
    // The type marks a product that was chosen in this field, and the specification field reads it
    // for ofProduct. An emptied choice passes through unchanged; spreading it would make an object
    // that counts as filled in for the required rule.
    normalize: (product) => product && { ...product, type: 'selectProduct' },
    // While this runs, the form still holds the former product, which is what the comparison with
    // held relies on. selectProduct hears of an emptied choice too, as undefined.
    onChange: ({ form, getProps, value }) => {
      const { formType, selectProduct } = getProps('initialData');
      selectProduct(value?.value);
      const { product: held, price, preCost } = form.getFieldsValue();
      const isOther = value?.value !== held?.value;
      // What was typed for other goods holds only until these tell their own.
      if (held && isOther) form.propose({ price, preCost }, {});
      // The measures are fields of an order alone, so the other flows don't take them over.
      // Choosing the same product again makes isOther false and leaves a width that was typed by
      // hand.
      if (isOther && formType === 'Order' && value?.data) form.setFieldsValue(measuresWithUnits(value.data));
    },
    render: ({ input, getProps }) => (
      <SelectField
        {...input}
        {...pagedOptions(getProps('products'), 'products', productOption, 'nameOrTitleCont')}
      />
    ),
  },
  specification: {
    name: 'specification',
    label: '花色',
    placeholder: '请选择花色',
    rules: [{ required: true, message: '请选择花色' }],
    goesWith: ['product'],
    onChange: (tools) => {
      // The value may be one option, a list of them or nothing. Wrapping and flattening gives a
      // list in each case, with undefined becoming [].
      const chosen = [tools.value ?? []].flat() as ChosenVariant[];
      const [first] = chosen;
      // What counts is whether the first pattern changes. From C1, C2 to C1, C3 nothing is taken
      // over, but from C1, C2 to C2 it is. An emptied choice skips this step, while priceEach
      // still runs with [].
      if (first && first.value !== chosenPatterns(tools)[0]?.value) takeOver(first, tools);
      priceEach(chosen, tools);
    },
    render: (tools) => (
      <PatternField
        input={tools.input}
        list={patternList(tools)}
        showsCost={showsCost(tools)}
        ofProduct={tools.form.getFieldValue('product')?.type === 'selectProduct'}
        onPicture={(fileName, uri) => addPicture(tools, fileName, uri)}
      />
    ),
  },
  productVariant: {
    name: 'productVariant',
    label: '坯布',
    placeholder: '请选择坯布',
    rules: [{ required: true, message: '请选择坯布' }],
    // Both cloths are handed over, the new one and the one that the form still holds. Either may
    // be undefined, on a first choice or an emptied one.
    onChange: ({ form, value }) =>
      followUnit(form, 'unit', { cloth: value?.data, former: form.getFieldValue('productVariant')?.data }),
    render: ({ input, getProps }) => (
      <ImageSelectField
        {...input}
        {...pagedOptions(getProps('rawProductVariants'), 'productVariants', rawVariantOption, 'nameCont')}
        filedStyle="verticalWithImg"
      />
    ),
  },
  yard_count: {
    name: 'yard_count',
    label: '需求数量',
    placeholder: '请填写需求数量',
    countedIn: 'unit',
    render: (tools) => (
      <AmountField
        {...tools.input}
        required
        patterns={chosenPatterns(tools)}
        unit={unitText(tools)}
        stock={getTextWithPrefix(
          stockToShow(tools)?.text,
          tools.getProps(['initialData', 'formType']) === 'Item' ? '可配库存 ' : '',
        )}
        rightButton={fillButton('quantity', tools)}
      />
    ),
  },
  batch_count: {
    name: 'batch_count',
    label: '匹数',
    placeholder: '请填写匹数',
    render: (tools) => {
      const { input, getProps } = tools;
      const patterns = chosenPatterns(tools);
      // Number(undefined) is NaN, which is falsy like 0, so neither an unknown stock nor an empty
      // one is shown.
      const rolls = Number(stockToShow(tools)?.rolls);
      const stock = rolls ? `可配库存 ${rolls} 匹` : undefined;
      const rightButton = getProps(['initialData', 'formType']) !== 'Item' && fillButton('rolls', tools);
      // Several patterns may need a figure each, which is what AmountField is for. With one
      // pattern or none a plain text field will do, and amountOf gets the figure for it out of the
      // value.
      return patterns.length > 1 ? (
        <AmountField {...input} patterns={patterns} unit="匹" rightButton={rightButton} />
      ) : (
        <TextInputField
          {...input}
          value={amountOf(input.value, patterns[0]?.value ?? '')}
          keyboardType="numeric"
          extraLabel={stock}
          rightButton={rightButton}
        />
      );
    },
  },
  price: {
    name: 'price',
    label: '价格',
    placeholder: '请填写价格',
    goesWith: ['unit'],
    render: (tools) => {
      // isHidden in the layout below reads the same prop and leaves out the wrapper. The two have
      // to agree, or an empty row would remain. The same goes for preCost and showsCost.
      if (tools.getProps('hidesPrice')) return null;
      const formType = tools.getProps(['initialData', 'formType']);
      return (
        <AmountField
          {...tools.input}
          required={formType === 'Shipment' || formType === 'Refund'}
          patterns={chosenPatterns(tools)}
          unit={priceText(tools)}
        />
      );
    },
  },
  unit: {
    name: 'unit',
    label: '单位',
    placeholder: '请选择单位',
    // The settings get just the value and the label, without anything else that the option
    // carries. An emptied choice is passed on as it is.
    onChange: ({ dispatch, value }) => {
      const selectedUnit = value && { value: value.value, label: value.label };
      dispatch(printSetting.printSettingSuccess({ selectedUnit }));
    },
    render: ({ input: { value, onChange, placeholder }, getProps }) => {
      // A slow answer mustn't hide the unit that the line will have.
      const units = enumOptions(getProps('quantityUnitTypes')) ?? (value && [value]);
      // The chosen button is looked up by value, because the held unit needn't be the same object
      // as the option in the list.
      return (
        <OptionButtonsField
          data={units}
          value={units?.find((unit) => unit.value === value?.value)}
          onChange={onChange}
          placeholder={placeholder}
        />
      );
    },
  },
  tax_rate: {
    name: 'tax_rate',
    label: '税点',
    placeholder: '请填写税点',
    initialValue: '0',
    // Takes off one percent sign at the end, plain or full-width, so that 6% is kept as 6. With
    // the sign left on, Number would give NaN, and the check for 100 would let 120% pass.
    normalize: (typed = '') => typed.replace(/[%％]$/, ''),
    rules: [{ check: isUpTo100, message: '税点不允许超过 100%' }],
    render: ({ input, getProps }) => (
      <TextInputField
        {...input}
        required={getProps(['initialData', 'formType']) === 'Item'}
        keyboardType="numeric"
        unit="%"
      />
    ),
  },
  moreOrLessWithMark: {
    name: 'moreOrLessWithMark',
    label: '溢短装',
    placeholder: '请填写溢短装',
    rules: [{ check: ({ value }) => isUpTo100(value), message: '溢短装不允许超过 100%' }],
    render: ({ input }) => <AllowanceField {...input} />,
  },
  aliasName: {
    name: 'aliasName',
    label: '客户款号',
    placeholder: '请填写客户款号',
    render: ({ input }) => <TextInputField {...input} />,
  },
  preCost: {
    name: 'preCost',
    label: '预估成本价',
    placeholder: '请填写预估成本价',
    goesWith: ['unit'],
    render: (tools) => showsCost(tools) && <TextInputField {...tools.input} keyboardType="numeric" />,
  },
  width: {
    name: 'width',
    label: '门幅',
    placeholder: '请填写门幅',
    render: ({ input }) => <TextInputField {...input} maxLength={10} />,
  },
  widthUnit: measureUnit('widthUnit', '门幅单位'),
  gramWeight: {
    name: 'gramWeight',
    label: '克重',
    placeholder: '请填写克重',
    render: ({ input }) => <TextInputField {...input} maxLength={10} />,
  },
  gramWeightUnit: measureUnit('gramWeightUnit', '克重单位'),
  labelStyleIds: {
    name: 'labelStyleIds',
    label: '不干胶样式',
    placeholder: '请选择不干胶样式',
    // The settings get a copy, so that store and form don't share one array. An emptied choice is
    // stored as null, which init turns into undefined.
    onChange: ({ dispatch, value }) =>
      dispatch(printSetting.printSettingSuccess({ labelStyleIds: value ? [...value] : null })),
    render: ({ input }) => <LabelStylesField {...input} />,
  },
} satisfies {
  /**
   * Ties each key to the field for that value of a line, so a misspelt key or a wrong value type
   * fails to compile. With satisfies, unlike an annotation, productFields keeps the exact set of
   * its keys.
   */
  [K in keyof LineValues]?: FieldOf<LineValues, { initialData: ProductItemData }, Known, K>;
};

/** One line of goods, as orders, shipments and refunds take it. */
export const productItemFields = defineForm<LineValues>()({
  name: '创建产品',
  composeGpl,
  mapToProps,

  init: ({ form, getProps }) => {
    fillEmpty(form, {
      unit: getProps('selectedUnit') ?? undefined,
      labelStyleIds: getProps('labelStyleIds') ?? undefined,
      ...unitDefaults({
        widthUnitSetting: getProps('widthUnitSetting'),
        gramWeightUnitSetting: getProps('gramWeightUnitSetting'),
      }),
    });
  },

  // Covers unit settings that change after init has run. Comparing both with the former props
  // keeps other changes of props from touching the form.
  onPropsChange: ({ form, nextProps, props }) => {
    const { widthUnitSetting, gramWeightUnitSetting } = props;
    if (
      nextProps.widthUnitSetting !== widthUnitSetting ||
      nextProps.gramWeightUnitSetting !== gramWeightUnitSetting
    ) {
      fillEmpty(form, unitDefaults(nextProps));
    }
  },

  render: (fields, renderField, _setState, _getState, _form, getProps) => {
    const data = getProps('initialData');
    /** Who may not see a price still hands it on with the line. */
    const isHidden = ({ name }: Field<LineValues>) =>
      name === 'preCost' ? !showsCost({ getProps }) : name === 'price' && !!getProps('hidesPrice');
    // A hidden field is still passed to renderField, but without a wrapper, so it leaves no empty
    // row. The index counts hidden fields as well: after a hidden first field, the next one has
    // index 1.
    const block = (chosen: readonly Field<LineValues>[]) => {
      const rows = chosen.map((field, index) =>
        isHidden(field) ? (
          renderField(field as never)
        ) : (
          <FormItemWrapper key={field.name} index={index}>
            {renderField(field as never)}
          </FormItemWrapper>
        ),
      );
      // With nothing to see, the white box and its margin are left out. This also covers an empty
      // list, for which every is true: a refund has no further fields and gets no empty box.
      return chosen.every(isHidden) ? rows : <View style={styles.block}>{rows}</View>;
    };
    const named = (...names: string[]) => block(selectFiledsByName(names)(fields) as never);
    const title = (text: string) => <Text style={styles.title}>{text}</Text>;
    return (
      <View style={styles.form}>
        {data.isRaw ? named('productVariant') : named('product', 'specification')}
        {title('数量和匹数')}
        {named('yard_count', 'batch_count')}
        {named('price')}
        {title('单位')}
        {named('unit')}
        {named(...furtherFields(data))}
        {data.formType !== 'Refund' && block(selectFiledsByTag('dynamic')(fields) as never)}
      </View>
    );
  },

  fields: Object.values(productFields),
});

const styles = StyleSheet.create({
  form: { paddingTop: 10, backgroundColor: Shades.page },
  block: { marginBottom: 10, backgroundColor: 'white' },
  title: { paddingHorizontal: 20, paddingVertical: 6, fontSize: 12, color: Shades.slate },
});

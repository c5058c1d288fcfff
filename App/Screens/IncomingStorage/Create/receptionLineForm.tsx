/*
 * Builds the form for one line of a reception, once for dyed goods and once for the others.
 * Product and pattern work both ways: a product picked by hand narrows the patterns, while a
 * pattern picked first fills in its product. The pattern also settles the unit, which in turn
 * labels the amount. The label styles picked last are kept in the printSetting store and offered
 * to the next line.
 */
import { SelectField } from '@/Components/Pickers/SelectField';
import { fetchQuantityUnitTypes } from '@/Data/enumQueries';
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { createAttachment } from '@/Data/recordQueries';
import { props } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { notNegative } from '@/Forms/fields/notNegative';
import { followUnit } from '@/Forms/followUnit';
import { AmountField } from '@/Forms/productLine/fields/AmountField';
import { addPicture } from '@/Forms/productLine/fields/addPicture';
import { PatternField } from '@/Forms/productLine/fields/PatternField';
import { patternsOf } from '@/Forms/productLine/lines';
import { fillEmpty } from '@/Forms/productLine/prefill';
import { pagedOptions } from '@/Forms/queryOptions';
import { enumOptions, productOption } from '@/Forms/recordOptions';
import { fetchAllProductsPagination } from '@/Screens/Products/queries';
import { fetchAllFinishedProductVariant } from '@/Screens/Products/variantQueries';
import printSetting from '@/Store/printSetting';
import type { RootState, useAppDispatch } from '@/Store/store';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { lineFields, lineSettings } from '../lineFields';
import type { ReceptionLineValues } from './receptionValue';

/**
 * Handed in by whoever shows the form. The narrowing product is held there, as the queries for the
 * patterns depend on more than this form's fields.
 */
type Given = {
  initialData: {
    variantCategories: readonly ProductVariantCategory[];
    /** The product to which the patterns are narrowed, and how one is chosen. */
    selectedProduct?: string;
    /**
     * Gets undefined when the product is emptied, which ends the narrowing.
     */
    selectProduct: (productId: string | undefined) => void;
  };
  /** The line names its dye vat, or the number of its raw cloth. */
  isNumbered: boolean;
};

/**
 * Typed by hand for the handler that is added to a field spread in from lineFields.
 */
type Chosen = { dispatch: ReturnType<typeof useAppDispatch>; value: ReceptionLineValues['labelStyleIds'] };

/** One line of goods that come in. Dyed ones belong to products and come out of vats, others are known by themselves. */
const lineForm = (isDyed: boolean) => {
  // Shared by the fields that make sense for dyed goods alone; the other form has them in its
  // layout but doesn't show them.
  const showIf = () => isDyed;
  const goods = isDyed ? '花色' : '产品';
  const number = isDyed ? '缸号' : '坯号';
  return defineForm<ReceptionLineValues>()({
    composeGpl: [
      fetchAllProductsPagination,
      fetchAllFinishedProductVariant,
      fetchQuantityUnitTypes,
      createAttachment,
      ...lineSettings,
      props<Given>(),
    ],
    // The other half of the onChange of labelStyleIds: what it stores is read here, and a stored
    // null becomes undefined before it is filled in.
    mapToProps: ({ printSetting }: RootState) => ({ lastLabelStyles: printSetting.payload.labelStyleIds }),

    init: ({ form, getProps }) =>
      fillEmpty(form, { labelStyleIds: getProps('lastLabelStyles') ?? undefined }),

    layout: [
      ['product', 'specification', 'seller'],
      ['yard_count', 'unit', 'batch_count', 'vat_count'],
      ['dyeVatNumber', 'aliasName', 'labelStyleIds'],
    ],

    fields: [
      {
        name: 'product',
        label: '货号或品名',
        placeholder: '请选择货号或品名',
        required: true,
        showIf,
        // Marks a product picked by hand. The pattern field looks for this mark to tell it from a
        // product that was filled in from a pattern. An emptied choice passes unmarked.
        normalize: (product) => product && { ...product, type: 'selectProduct' },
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
        label: goods,
        placeholder: `请选择${goods}`,
        required: true,
        goesWith: ['product'],
        onChange: ({ form, value }) => {
          const [first, ...others] = patternsOf({ specification: value });
          // With the patterns emptied, unit and product stay as they are.
          if (!first) return;
          // The first pattern sets the measure for the rest. Two patterns kept in metres let the
          // unit follow; one in metres and one in kilograms empty it. A single pattern agrees with
          // itself.
          const unit = first.data.quantityUnitLabel?.name;
          // Read from the form, which must still hold the previous choice at this point;
          // followUnit gets both the old and the new pattern.
          const [former] = patternsOf({ specification: form.getFieldValue('specification') });
          // What has no unit in common is asked for anew.
          if (others.every(({ data }) => data.quantityUnitLabel?.name === unit))
            followUnit(form, 'unit', { cloth: first.data, former: former?.data });
          else form.setFieldsValue({ unit: undefined });
          const { product } = first.data;
          // A product picked by hand is left alone. Otherwise it follows the first pattern, and is
          // emptied if that pattern has none, so no product of an earlier pattern lingers.
          if (isDyed && form.getFieldValue('product')?.type !== 'selectProduct')
            form.setFieldsValue({ product: product ? productOption(product) : undefined });
        },
        render: (tools) => (
          <PatternField
            input={tools.input}
            list={tools.getProps('productVariants')}
            showsCost={false}
            ofProduct={tools.form.getFieldValue('product')?.type === 'selectProduct'}
            onPicture={(fileName, uri) => addPicture(tools, fileName, uri)}
          />
        ),
      },
      { name: 'seller', label: '关联销售', showIf, type: 'people' },
      {
        name: 'yard_count',
        label: '入仓数量',
        placeholder: '请填写入仓数量',
        rules: [notNegative('入仓数量')],
        countedIn: 'unit',
        render: ({ input, form }) => {
          const patterns = patternsOf({ specification: form.getFieldValue('specification') });
          const [first, ...others] = patterns;
          // The unit in which the pattern is kept. The stock is given in it even when the user
          // counts the line in another.
          const kept = typeToLabel(first?.data.quantityUnitLabel);
          // Given for a single pattern only, as one figure can't speak for several. A stock of 0
          // is falsy, so no text is shown for it.
          const stock = others.length ? undefined : first?.data.quantityInStock;
          return (
            <AmountField
              {...input}
              patterns={patterns}
              unit={form.getFieldValue('unit')?.label ?? kept}
              stock={stock ? `库存数量 ${floatNumberToFixed(stock)} ${kept}` : undefined}
            />
          );
        },
      },
      {
        name: 'unit',
        label: '单位',
        required: true,
        type: 'buttons',
        options: ({ getProps }) => enumOptions(getProps('quantityUnitTypes')),
      },
      { name: 'batch_count', label: '匹数', type: 'number', rules: [notNegative('匹数')] },
      { name: 'vat_count', label: '分缸数', placeholder: '请填分缸数', showIf, type: 'number' },
      { name: 'aliasName', label: '款号', showIf },
      {
        ...lineFields.labelStyleIds,
        // Stores a copy of the list, or null once it is emptied, so that the next line doesn't
        // begin with styles that were taken away.
        onChange: ({ dispatch, value }: Chosen) =>
          dispatch(printSetting.printSettingSuccess({ labelStyleIds: value ? [...value] : null })),
      },
      {
        ...lineFields.dyeVatNumber,
        label: number,
        placeholder: `请填写${number}`,
        // Whether a number is asked for comes from outside; isDyed only decides what it is called.
        showIf: ({ getProps }) => getProps('isNumbered'),
      },
      lineFields.grossWeightIncrement,
      lineFields.netWeightDecrement,
      lineFields.convertCoefficient,
    ],
  });
};

/**
 * Both are built once when the module loads, so each keeps its identity between renders.
 */
export const dyedLineForm = lineForm(true);
export const otherLineForm = lineForm(false);

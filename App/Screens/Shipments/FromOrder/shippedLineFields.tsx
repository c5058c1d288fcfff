/*
 * Defines the fields of one line in a shipment form: what is shown, how it is checked and which
 * field fills another. The queries and props listed in `composeGpl` reach the field functions
 * through `getProps`, the entered values through `form`. The quantity drives the number of rolls:
 * typing and the fill button both end in `countRolls`, which leaves alone a figure that the user
 * gave. The chosen unit decides in what the stock is counted and what stands beside the quantity
 * and the price.
 */
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { fetchQuantityUnitTypes } from '@/Data/enumQueries';
import { props } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { notNegative } from '@/Forms/fields/notNegative';
import { isWhole } from '@/Forms/fields/numberRules';
import type { Form } from '@/Forms/form';
import { AllowanceField } from '@/Forms/productLine/fields/AllowanceField';
import { FillButton } from '@/Forms/productLine/fields/FillButton';
import { enumOptions } from '@/Forms/recordOptions';
import { figureIn } from '@/Screens/Orders/takenByShipment';
import { fetchProductVariantWithOrderProduct } from '@/Screens/Products/variantQueries';
import { type Cloth, stockIn, type Unit } from '@/Utilities/amounts';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, OutOfCount } from '@/Utilities/numbers';
import { type Goods, type ShippedLine, startOf, unitText } from './goodsToShip';

type Stock = {
  productVariant?: {
    quantityUnitLabel?: { name: string } | null;
    product?: Cloth | null;
    batchCloths2: { totalUnifieldQuantitySummary: { arrayData: readonly { type: string; value: number }[] } };
  } | null;
};

/** All that lies in stock, in the unit in which the line is shipped. */
function allOf({ productVariant: variant }: Stock, unit: Unit) {
  // Without a variant the list of totals is empty, and `stockIn` is called all the same.
  const { arrayData = [] } = variant?.batchCloths2.totalUnifieldQuantitySummary ?? {};
  return stockIn(unit, arrayData, { own: variant?.quantityUnitLabel?.name, cloth: variant?.product });
}

/** The order tells how many rolls the whole quantity is. How many a part of it is, nobody knows yet. */
function countRolls(form: Form<ShippedLine>, goods: Goods, qty: string | undefined) {
  // Worked out from the goods and not from the form, so it stays the same however the line is
  // changed.
  const whole = startOf(goods);
  const held = form.getFieldValue('batch_count');
  // A count that was typed is kept, and so is one that differs from the starting count. Only an
  // empty count or the starting one may be replaced.
  if (form.isTyped('batch_count') || (held && held !== whole.batch_count)) return;
  // Say the goods start with a quantity of '300' and 6 rolls. Changing it to '200' clears the
  // rolls, and going back to '300' brings the 6 back, because an empty count passes the check
  // above.
  form.setFieldsValue({ batch_count: qty === whole.qty ? whole.batch_count : undefined });
}

/** One line of a shipment that is made of an order. */
export const shippedLineFields = defineForm<ShippedLine>()({
  composeGpl: [
    fetchQuantityUnitTypes,
    fetchProductVariantWithOrderProduct,
    props<{
      goods: Goods;
      /** Of the variant, the warehouse and the kind of rolls, whose stock is shown. */
      id: string;
      warehouseId?: string;
      sample?: boolean;
      /**
       * Without it the price field is withheld, and `useShipping` puts in the agreed price.
       */
      hasPrice: boolean;
    }>(),
  ],
  layout: [['preOrderDay', 'qty', 'unit', 'batch_count', 'price', 'moreOrLessWithMark', 'aliasName']],
  fields: [
    {
      name: 'preOrderDay',
      label: '预占天数',
      required: true,
      type: 'digits',
      showIf: ({ getProps }) => getProps('goods').isPreOrder,
    },
    {
      name: 'qty',
      label: '需求数量',
      placeholder: '请填写需求数量',
      countedIn: 'unit',
      required: true,
      rules: [notNegative('需求数量')],
      onChange: ({ value, form, getProps }) => countRolls(form, getProps('goods'), value),
      render: ({ input, form, getProps }) => {
        const stock = getProps('productVariant');
        const unit = form.getFieldValue('unit');
        // Follows the unit now chosen in the form, so that the button fills in an amount that fits
        // the unit shown beside it.
        const all = allOf(stock, unit);
        // This text is shown just as it came, if `figureIn` finds a figure in it. The button
        // depends on `all` instead, so one can appear without the other.
        const inStock = stock.productVariant?.batchCloths2.totalUnifieldQuantitySummary.format;
        const takeAll = () => {
          form.setFieldsValue({ qty: all });
          // The same step that typing takes, called here by hand so that the rolls follow the
          // button too.
          countRolls(form, getProps('goods'), all);
        };
        return (
          <TextInputField
            {...input}
            keyboardType="numeric"
            unit={unitText(getProps('goods'), { unit })}
            extraLabel={figureIn(inStock) ? inStock : undefined}
            rightButton={!!all && <FillButton label="需求数量" onPress={takeAll} />}
          />
        );
      },
    },
    {
      name: 'batch_count',
      label: '匹数',
      placeholder: '请填写匹数',
      rules: [
        isWhole('匹数'),
        { check: (typed) => Number(typed) <= OutOfCount, message: '输入的匹数不能超过 1 亿' },
      ],
      render: ({ input, getProps }) => {
        // If the conversion gives nothing, the hint about stock is left out.
        const rolls = floatNumberToFixed(
          getProps('productVariant').productVariant?.warehouseCountInStockStatus,
        );
        return (
          <TextInputField
            {...input}
            keyboardType="number-pad"
            extraLabel={rolls ? `可配库存 ${rolls} 匹` : undefined}
          />
        );
      },
    },
    {
      name: 'price',
      label: '单价',
      required: true,
      type: 'number',
      goesWith: ['unit'],
      rules: [notNegative('单价')],
      isWithheld: ({ getProps }) => !getProps('hasPrice'),
      // The currency is that of the goods, while the unit is read from the form, so the label
      // changes with the chosen unit.
      unit: ({ form, getProps }) => {
        const goods = getProps('goods');
        const unit = unitText(goods, { unit: form.getFieldValue('unit') });
        return `${typeToLabel(goods.currencyUnitLabel)} / ${unit}`;
      },
    },
    {
      name: 'unit',
      label: '单位',
      required: true,
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('quantityUnitTypes')),
    },
    {
      name: 'moreOrLessWithMark',
      label: '溢短装',
      placeholder: '请填写溢短装',
      rules: [{ check: ({ value }) => !(Math.trunc(Number(value)) > 100), message: '溢短装不允许超过 100%' }],
      // The rule above asks for "not greater than 100" because an undefined value becomes NaN:
      // that is not greater, so an empty field passes. Written as `<= 100`, the rule would refuse
      // it.
      render: ({ input }) => <AllowanceField {...input} />,
    },
    { name: 'aliasName', label: '款号' },
  ],
});

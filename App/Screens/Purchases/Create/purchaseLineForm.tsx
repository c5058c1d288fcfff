/*
 * Defines the form for one line of a purchase. Choosing the goods drives the rest: the change
 * handler looks up their cost, lets the unit follow and proposes a price, and the labels of price
 * and quantity then read goods and unit back from the form. Settings, enums and the host's props
 * reach the fields through `getProps`. For a line that is saved already, price, unit and allowance
 * are hidden, which leaves goods, numbers and quantities to edit.
 */
import { IconButton } from '@/Components/IconButton';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { currencyUnits, fetchQuantityUnitTypes } from '@/Data/enumQueries';
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { isOn, isPermitted } from '@/Data/permits';
import { fetchCurrencySetting, purchaseCreateZeroQuantity, rawClothPermission } from '@/Data/settingQueries';
import { props } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { notNegative } from '@/Forms/fields/notNegative';
import { followUnit } from '@/Forms/followUnit';
import { AllowanceField } from '@/Forms/productLine/fields/AllowanceField';
import {
  mustPick,
  type PickedVariant,
  ProductVariantPicker,
} from '@/Forms/productLine/fields/ProductVariantPicker';
import type { ChosenVariant, KnownVariant } from '@/Forms/productLine/ProductLine';
import { enumOptions } from '@/Forms/recordOptions';
import type { Further } from '@/Forms/wizard/lineStep';
import { opens } from '@/Store/navigation';
import { getCurrencyUnit, typeToLabel } from '@/Utilities/labels';
import { quantityText } from '@/Utilities/rollQuantities';
import { numberLabel } from '../boughtGoods';
import { costOf, unitBoughtIn } from './purchaseLines';
import type { PurchaseLineValues } from './purchaseValue';

type LineHost = Further & {
  /**
   * Narrows the picker and decides how `rawNum` is labelled. Only "raw" can offer the button that
   * makes new goods.
   */
  variantCategory?: ProductVariantCategory | null;
  /** What it is called, where the purchase is there already; else the one chosen in the first step. */
  currencyUnit?: string;
  /**
   * Its `value` decides which cost holds for the goods, its `label` is shown beside the price.
   * Without it, both fall back to the main currency.
   */
  currency?: { value: string; label: string } | null;
  /** The goods stay, as those that an order needs. */
  isFixed?: boolean;
  /** A line of a purchase that is there already: its price is corrected by itself. */
  isSaved?: boolean;
};

/**
 * The picked data may be one variant, a list or nothing; wrapping and flattening makes a list of
 * all three. The first variant speaks for the whole pick, so with two picked, unit and price come
 * from the first. Undefined where nothing is picked.
 */
const chosen = (picked?: PickedVariant) => ([picked?.data ?? []].flat() as ChosenVariant[])[0]?.data;

type Reads = {
  form: { getFieldValue: <K extends keyof PurchaseLineValues>(name: K) => PurchaseLineValues[K] | undefined };
};

/**
 * The unit chosen in the form wins over the variant's own. Before either is known this is
 * undefined, which its callers have to bear.
 */
const unitText = ({ form }: Reads) =>
  form.getFieldValue('unit')?.label ??
  typeToLabel(chosen(form.getFieldValue('productVariant'))?.quantityUnitLabel);

/** A line of a purchase: what is bought, at which price and how much of it. */
export const purchaseLineForm = defineForm<PurchaseLineValues>()({
  composeGpl: [
    fetchCurrencySetting,
    currencyUnits,
    fetchQuantityUnitTypes,
    purchaseCreateZeroQuantity,
    rawClothPermission,
    props<LineHost>(),
  ],
  defaults: {
    // Only a new line starts at zero, and only with the setting on. It is the text '0', since the
    // form holds numbers as texts.
    purchasedQuantity: ({ isSaved, purchaseCreateZeroQuantity }) =>
      !isSaved && isOn(purchaseCreateZeroQuantity) && '0',
  },
  fields: [
    {
      name: 'productVariant',
      label: '产品',
      rules: mustPick('productVariant'),
      // Reads the goods chosen before from the form itself, so it has to run before the form
      // stores the new value.
      onChange: ({ form, value, getProps }) => {
        const variant = chosen(value);
        const former = chosen(form.getFieldValue('productVariant'));
        // The same first variant again, such as when a second one is added behind it, leaves unit
        // and price alone.
        if (!variant || variant.id === former?.id) return;
        const main = getProps('currencySetting').mainCurrencyUnit?.val;
        // With no currency chosen, the main one is passed twice, so costs that name no currency
        // hold. With main "rmb" and "usd" chosen, a last purchase price of 38 yields no price at
        // all.
        const { price, unit } = costOf(variant, getProps('currency')?.value ?? main, main);
        // Hands on the unit the goods are bought in under the name of the variant's own, as a
        // material can have a different one.
        const kept = (goods?: KnownVariant) => goods && { quantityUnitLabel: unitBoughtIn(goods) };
        // Must come before the price is judged: the next step reads the unit from the form, which
        // may have just changed here.
        followUnit(form, 'unit', { cloth: kept(variant), former: kept(former) });
        // A cost counts only for its own unit: one per meter is no price for a line that is set to
        // kg.
        const isPriced = price && (!unit || unit.value === form.getFieldValue('unit')?.value);
        // A price that came with the goods chosen before goes with them; what was typed stays.
        if (isPriced || !form.isTyped('price')) form.propose({ price }, unit ? { unit } : {});
      },
      render: ({ input, getProps }) => {
        const variantCategory = getProps('variantCategory') ?? undefined;
        const mayCreate = variantCategory === 'raw' && isPermitted(getProps('rawClothPermission'), 'create');
        // A further line stays free to choose its goods, even where those of the order are fixed.
        const isFixed = getProps('isFixed') && !getProps('isFurther');
        // Newly made goods enter the field like picked ones. Their `data` is a single variant and
        // no list, which `chosen` allows for.
        const createNewProduct = ({ productVariant: made }: { productVariant: ChosenVariant }) =>
          input.onChange({ value: made.value, data: made });
        return (
          <ProductVariantPicker
            {...input}
            required
            variantCategory={variantCategory}
            disable={isFixed}
            extraButton={
              mayCreate && (
                <IconButton
                  name="ios-add-circle-outline"
                  size={20}
                  label="新建坯布"
                  disabled={isFixed}
                  onPress={opens('CreateRawClothProductVariant', { createNewProduct })}
                />
              )
            }
          />
        );
      },
    },
    {
      name: 'price',
      label: '单价',
      type: 'number',
      required: true,
      rules: [notNegative('单价')],
      goesWith: ['unit'],
      showIf: ({ getProps }) => !getProps('isSaved'),
      // Looks for the currency in the saved purchase, then in the first step, then in the
      // company's setting. A missing half is dropped together with the slash.
      unit: ({ form, getProps }) => {
        const { mainCurrencyUnit } = getProps('currencySetting');
        const values = getProps('currencyUnits').__type?.enumValues;
        const currency =
          getProps('currencyUnit') ??
          getProps('currency')?.label ??
          getCurrencyUnit(mainCurrencyUnit?.val, values);
        return [currency, unitText({ form })].filter(Boolean).join(' / ');
      },
    },
    {
      name: 'rawNum',
      // Drawn by hand because the label depends on the kind of goods; the placeholder repeats it.
      render: ({ input, getProps }) => {
        const label = numberLabel(getProps('variantCategory'));
        return <TextInputField {...input} label={label} placeholder={`请填写${label}`} />;
      },
    },
    { name: 'factoryNumber', label: '纺织厂编号' },
    {
      name: 'purchasedQuantity',
      label: '采购数量',
      placeholder: '请填写采购数量',
      countedIn: 'unit',
      rules: [{ required: true, message: '请填写采购数量' }, notNegative('采购数量')],
      render: ({ input, form }) => {
        const variant = chosen(form.getFieldValue('productVariant'));
        const { rawClothsStocksQuantity: stock } = (variant ?? {}) as { rawClothsStocksQuantity?: number };
        // The stock is given in the variant's own unit, even where the buyer has chosen another
        // one for the quantity. A stock of 0 is shown too; only an unknown one is left out.
        return (
          <TextInputField
            {...input}
            keyboardType="numeric"
            unit={unitText({ form })}
            extraLabel={
              stock != null && `实时库存 ${quantityText(stock, typeToLabel(variant?.quantityUnitLabel))}`
            }
          />
        );
      },
    },
    {
      name: 'unit',
      label: '单位',
      required: '请选择单位',
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('quantityUnitTypes')),
      showIf: ({ getProps }) => !getProps('isSaved'),
    },
    { name: 'batchCount', label: '匹数', type: 'digits' },
    {
      name: 'moreOrLessWithMark',
      label: '溢短装',
      placeholder: '请填写溢短装',
      // The check below is negated so that an allowance without a number passes: it compares as
      // NaN, which is never above 100. Exactly 100 passes, 100.5 doesn't.
      showIf: ({ getProps }) => !getProps('isSaved'),
      rules: [{ check: (allowance) => !(Number(allowance.value) > 100), message: '溢短装不允许超过 100%' }],
      render: ({ input }) => <AllowanceField {...input} />,
    },
  ],
});

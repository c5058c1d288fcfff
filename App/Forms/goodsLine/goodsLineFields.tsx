/*
 * Defines the fields of a line of moved goods: variant, quantity, unit and number of rolls. The
 * chosen variant drives the others: picking one adjusts the unit, and the quantity and rolls read
 * it back from the form to show what can be allotted. Queried data and the props of the host both
 * arrive through `getProps`.
 */
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { fetchQuantityUnitTypes } from '@/Data/enumQueries';
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { isOn } from '@/Data/permits';
import { batchClothWarehouseStockMode } from '@/Data/settingQueries';
import { props } from '@/Data/withData';
import { followUnit } from '@/Forms/followUnit';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { defineForm } from '../defineForm';
import { notNegative } from '../fields/notNegative';
import { allottableText } from '../productLine/allottableText';
import {
  mustPick,
  type PickedVariant,
  ProductVariantPicker,
} from '../productLine/fields/ProductVariantPicker';
import { enumOptions } from '../recordOptions';
import { chosenIn, type GoodsValues } from './goodsLines';

/**
 * All are optional, as one host may know less than another: the step for goods lines passes no
 * `asProduct`.
 */
type Host = {
  variantCategory?: ProductVariantCategory;
  /** "goods" or "samples". */
  batchCategory?: string;
  warehouseId?: string;
  asProduct?: boolean;
};

/**
 * Always a list, so that callers can destructure it: empty where nothing is picked, one entry for
 * a single variant, all of them for several.
 */
const chosen = (productVariant?: PickedVariant) => chosenIn({ productVariant });

/** What can still be allotted, where one variant is chosen. */
const stock = (text: string | number | null | undefined) => (text ? `可配库存 ${text}` : undefined);

/** A line of goods that are only moved, with what its quantity is called. */
export const goodsFields = (quantity: string) =>
  defineForm<GoodsValues>()({
    composeGpl: [fetchQuantityUnitTypes, batchClothWarehouseStockMode, props<Host>()],
    fields: [
      {
        name: 'productVariant',
        label: '产品',
        rules: mustPick('productVariant'),
        // The former pick is read from the form itself, so this relies on the form still holding
        // it when the change is reported. Where several variants are picked, the first alone
        // decides the unit.
        onChange: ({ form, value }) => {
          const [former] = chosen(form.getFieldValue('productVariant'));
          followUnit(form, 'quantityUnit', { cloth: chosen(value)[0]?.data, former: former?.data });
        },
        render: ({ input, getProps }) => (
          <ProductVariantPicker
            {...input}
            required
            variantCategory={getProps('variantCategory')}
            samples={getProps('batchCategory')}
            warehouseId={getProps('warehouseId')}
            asProduct={getProps('asProduct')}
          />
        ),
      },
      {
        name: 'quantity',
        label: quantity,
        placeholder: '请填写数量',
        rules: [notNegative(quantity)],
        countedIn: 'quantityUnit',
        // A unit picked in the form goes before the variant's own. With a second variant chosen
        // the stock is left out, since the figure would be that of the first alone.
        render: ({ input, form }) => {
          const [variant, another] = chosen(form.getFieldValue('productVariant'));
          const own = variant?.data.quantityUnitLabel;
          return (
            <TextInputField
              {...input}
              keyboardType="numeric"
              unit={form.getFieldValue('quantityUnit')?.label ?? typeToLabel(own)}
              extraLabel={!another && stock(allottableText(variant?.data))}
            />
          );
        },
      },
      {
        name: 'quantityUnit',
        label: '单位',
        required: true,
        type: 'buttons',
        options: ({ getProps }) => enumOptions(getProps('quantityUnitTypes')),
      },
      {
        name: 'batchCount',
        label: '匹数',
        placeholder: '请填写匹数',
        rules: [notNegative('匹数')],
        // The setting decides which of two counts is shown. With a count of 12 the label reads
        // "可配库存 12 匹"; without a variant there is no count and so no label.
        render: ({ input, form, getProps }) => {
          const [variant, another] = chosen(form.getFieldValue('productVariant'));
          const { batchCountInWarehouseStock, countInStockStatus } = variant?.data ?? {};
          const isKeptLoose = isOn(getProps('batchClothWarehouseStockMode'));
          const count = floatNumberToFixed(isKeptLoose ? batchCountInWarehouseStock : countInStockStatus);
          return (
            <TextInputField
              {...input}
              keyboardType="numeric"
              extraLabel={!another && stock(count && `${count} 匹`)}
            />
          );
        },
      },
    ],
  });

export const goodsLineFields = goodsFields('数量');

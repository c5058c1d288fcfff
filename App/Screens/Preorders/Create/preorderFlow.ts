/*
 * Defines a wizard that gathers a customer, a warehouse and product lines in a draft and creates a
 * preorder without an order behind it. `start` settles what happens to lines left in the draft,
 * and `mayGoOn` saves the variant category and checks the currency before the flow moves on. The
 * values then reach the product step through `forLines`, and the summary through `head` and
 * `card`. `takes` and `send` work on the same values and lines, first as a comparison with free
 * stock and then as the input of the mutation.
 */
import { currencyUnits, fetchShipmentBatchCategory } from '@/Data/enumQueries';
import type { CurrencyUnit, ProductVariantCategory, ShipmentBatchCategory } from '@/Data/generated/graphql';
import { fetchCurrencySetting } from '@/Data/settingQueries';
import { props } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { type Currencies, currencyFields } from '@/Forms/fields/CurrencyField';
import { customerFields } from '@/Forms/fields/customerFields';
import { rollsOf } from '@/Forms/goodsLine/goodsLines';
import { fetchFreeGoods, takenOfWarehouse } from '@/Forms/goodsLine/takenOfWarehouse';
import { keepsPrices } from '@/Forms/productLine/linesToKeep';
import { stillLoading } from '@/Forms/stillLoading';
import { defineFlow } from '@/Forms/wizard/defineFlow';
import { flowDraft } from '@/Forms/wizard/flowDraft';
import { mayReplaceDraft } from '@/Forms/wizard/mayReplaceDraft';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import { getCurrencyUnit } from '@/Utilities/labels';
import {
  floatNumberToFixed,
  floatNumberToFixedInSubmit,
  getExchangeRate,
  wholeNumber,
} from '@/Utilities/numbers';
import { quantityText } from '@/Utilities/rollQuantities';
import { daysText } from '../holdDays';
import { createPreorder } from '../queries';
import { goodsDefaults, goodsFields, type PreorderValues } from './preorderFields';
import { type PreorderLine, preorderLineStep } from './preorderLines';

type Values = PreorderValues & {
  organization_id?: Choice | null;
  currencyUnit?: Choice | null;
  exchangeRate?: string;
};
type Opened = { variantCategory?: ProductVariantCategory };

/**
 * One draft serves every variant category, which is why `start` has to compare the category that
 * was saved with the lines.
 */
const draft = flowDraft<Values, PreorderLine>('preOrderFormDraft');

const customer = customerFields();

const fields = defineForm<Values>()({
  composeGpl: [fetchWarehouses, fetchShipmentBatchCategory, props<Currencies>()],
  defaults: goodsDefaults,
  fields: [
    customer.organization_id,
    { ...customer.organization_connector, required: '请填写联系人' },
    { ...customer.connector_phone, label: '联络电话', placeholder: '请先选择联系人' },
    { ...customer.receiver_address, required: true },
    ...goodsFields,
    currencyFields.currencyUnit,
    currencyFields.exchangeRate,
  ],
});

/**
 * Opened without a category, the flow is for 'finished'. Comparing, saving, choosing products and
 * sending all go through here, so that they use the same default.
 */
const categoryOf = ({ variantCategory = 'finished' }: Opened) => variantCategory;

/** Keeps stock for a customer who hasn't ordered yet. */
export const { Index, Dynamic, Product, Result } = defineFlow<Opened>()({
  draft,
  data: [createPreorder, fetchCurrencySetting, currencyUnits, fetchFreeGoods],
  record: '预占单',
  harm: '重复预占',
  // The id of the chosen customer, undefined until there is one.
  owner: ({ organization_id }) => organization_id?.value,

  // A preorder holds goods of one kind: those of an unfinished one can't become part of another.
  start: async ({ opened }) => {
    const { lines, source } = draft.now();
    // An empty draft goes on at once, whatever category was saved with it. Lines with no saved
    // category match none, so they lead to the question, too.
    if (!lines.length || source?.variantCategory === categoryOf(opened)) return true;
    if (!(await mayReplaceDraft(draft.name, '预占单'))) return false;
    // Must follow the question: a user who declines keeps the lines, and `start` returns false.
    draft.saveLines({});
    return true;
  },
  // Another round keeps what the flow was opened with, and so its variant category.
  again: (opened) => opened,
  fields,
  // Supplies the `Currencies` that `fields` declares as props. A missing `multiCurrency` setting
  // counts as a single currency.
  host: (_, { currencySetting }) => ({
    multiCurrency: !!currencySetting.multiCurrency?.flag,
    mainCurrency: currencySetting.mainCurrencyUnit?.val,
  }),
  mayGoOn: ({ values, now }, { currencySetting }) => {
    // Saved before the checks, and so even when they hold the user back. Lines that are added
    // later then have a category beside them for `start` to compare.
    draft.saveSource('variantCategory', categoryOf(now.opened));
    // `??` goes on to the prices only if `stillLoading` gives null or undefined; any other answer
    // stands as the result. Once `multiCurrency` is there, `stillLoading` gets false instead of
    // the query.
    return (
      stillLoading(!currencySetting.multiCurrency && currencySetting) ??
      keepsPrices(draft, values.currencyUnit)
    );
  },

  line: preorderLineStep(draft),
  forLines: ({ opened, values }) => ({
    variantCategory: categoryOf(opened),
    warehouseId: values.warehouseId?.value,
    batchCategory: values.batchCategory?.value,
    asProduct: true,
    currency: values.currencyUnit,
  }),

  head: ({ values }) => ({
    title: values.organization_id?.label,
    rows: [
      ['联系人', values.organization_connector?.label],
      ['联系电话', values.connector_phone?.label],
      ['收货地址', values.receiver_address?.label],
      ['仓库', values.warehouseId?.label],
      ['产品类别', values.batchCategory?.label],
      !!values.note && ['备注', values.note],
    ],
  }),
  // Without a chosen currency the price is labelled with the main one. An empty name falls back to
  // that of the raw cloth, as `||` is used. With no rolls the figure for them is left out
  // altogether, rather than shown as 0.
  card: (line, { values }, { currencySetting, currencyUnits }) => {
    const main = currencySetting.mainCurrencyUnit?.val;
    const currency = values.currencyUnit?.label ?? getCurrencyUnit(main, currencyUnits.__type?.enumValues);
    const { name, rawCloth, batchCloths2 } = line.productVariant.data;
    return {
      name: name || rawCloth?.name,
      details: [
        ['预占天数：', daysText(line.preOrderDay)],
        // The stock as it was when the goods were chosen.
        ['库存数量：', batchCloths2?.totalUnifieldQuantitySummary?.format],
      ],
      figures: [
        `需求数量：${quantityText(line.quantity, line.quantityUnit)}`,
        ...(rollsOf(line) ? [`匹数：${rollsOf(line)} 匹`] : []),
      ],
      price: line.price
        ? [floatNumberToFixed(line.price, 4), `${currency} / ${line.quantityUnit?.label ?? ''}`]
        : undefined,
    };
  },
  // Only the free stock is compared: these lines belong to no order, so there is no order line
  // that another preorder could hold already.
  takes: ({ values, lines }, { freeGoods }) =>
    takenOfWarehouse(lines, values.warehouseId?.value, freeGoods.ask),
  // Currency and exchange rate go together or not at all, since spreading an undefined value adds
  // no keys. The draft's texts become numbers only here. The cast to 'meter' is for the type
  // alone: a line in yards is sent with its own unit.
  send: ({ values, lines, opened }, { createPreorder }) =>
    createPreorder({
      variables: {
        input: {
          customerId: values.organization_id!.value,
          contactId: values.organization_connector?.value,
          addressId: values.receiver_address?.value,
          warehouseId: values.warehouseId!.value,
          productCategory: values.batchCategory?.value as ShipmentBatchCategory,
          variantCategory: categoryOf(opened),
          note: values.note,
          ...(values.currencyUnit && {
            currencyUnit: values.currencyUnit.value as CurrencyUnit,
            exchangeRate: getExchangeRate(values.exchangeRate),
          }),
          items: lines.map((line) => ({
            productVariantId: line.id,
            holdInterval: wholeNumber(line.preOrderDay),
            quantity: floatNumberToFixed(line.quantity),
            quantityUnit: line.quantityUnit?.value as 'meter',
            batchCount: wholeNumber(line.batchCount),
            price: floatNumberToFixedInSubmit(line.price, 4),
          })),
        },
      },
    }),
  made: ({ createPreorder }) => createPreorder,
});

/*
 * Leads through a refund that starts from no purchase: first the shipper and the reason, then one
 * line per product, then a preview that is sent. Both steps keep their values in one shared draft,
 * which also remembers whether prices are hidden. That flag is saved on the way from the first
 * step to the lines, because the line form, the checks and the preview read it later. A line is
 * checked when it is the last one, and all lines are checked once more before sending.
 */
import { createElement } from 'react';
import { ImageSelectField } from '@/Components/Pickers/ImageSelectField';
import { fetchProductVariantCategory, fetchShipperType } from '@/Data/enumQueries';
import type {
  CreatePurchaseRefundInput,
  ProductVariantCategory,
  ShipperType,
} from '@/Data/generated/graphql';
import { isForbidden } from '@/Data/permits';
import { props } from '@/Data/withData';
import { type Choice, extendForm } from '@/Forms/defineForm';
import { followUnit } from '@/Forms/followUnit';
import { kept } from '@/Forms/productLine/lines';
import type { ChosenVariant, Variant, VariantOption } from '@/Forms/productLine/ProductLine';
import { orderOptions, pagedOptions } from '@/Forms/queryOptions';
import { enumOptions, labelsIn, rawVariantOption } from '@/Forms/recordOptions';
import { defineFlow } from '@/Forms/wizard/defineFlow';
import { flowDraft, type Taken } from '@/Forms/wizard/flowDraft';
import { lineStep } from '@/Forms/wizard/lineStep';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { fetchOrdersIndex } from '@/Screens/Orders/queries';
import { fetchAllRawProductVariant } from '@/Screens/Products/variantQueries';
import { suppliersGrouped } from '@/Screens/Suppliers/queries';
import { floatNumberToFixed, OutOfCount, wholeNumber } from '@/Utilities/numbers';
import { quantityText } from '@/Utilities/rollQuantities';
import { getTextWithPrefix } from '@/Utilities/texts';
import { purchaseItemPermission } from '../queries';
import {
  anyGoodsFields,
  purchaseRefundFields,
  type RefundedGoods,
  type RefundValues,
  refundBase,
  refundedGoodsInput,
} from './refundFields';
import { createPurchaseRefund } from './refundQueries';

/**
 * The shipper sits in one of two fields, depending on `shipperType`. Code that needs it reads
 * `factoryShipperId ?? supplierId`, so a factory goes first if both are set.
 */
type DirectRefund = RefundValues & {
  /** "Supplier" or "Factory", and the one of that kind. */
  shipperType?: Choice;
  factoryShipperId?: Choice;
  supplierId?: Choice;
  orderId?: Choice;
  /** What kind of goods goes back. */
  variantCategory?: Choice;
};

/**
 * While a line is being typed its product may still be absent. A finished `Line` has one, and its
 * `id` is the id of the variant, which is sent as `productVariantId`.
 */
type LineValues = RefundedGoods & { productVariant?: ChosenVariant; batchCount?: string };
type Line = RefundedGoods & { id: string; productVariant: VariantOption; batchCount?: string };

const draft = flowDraft<DirectRefund, Line>('purchaseRefundFormDraft');

/** Whoever sees no prices leaves them to others. */
const hidesPrice = () => !!draft.now().source?.hidesPrice;

type Reads = { form: { getFieldValue: (name: 'shipperType') => Choice | undefined } };
/**
 * Builds a `showIf` for one kind of shipper. Before a kind is chosen the comparison fails for
 * both, so neither the factory nor the supplier field shows.
 */
const goesTo =
  (type: ShipperType) =>
  ({ form }: Reads) =>
    form.getFieldValue('shipperType')?.value === type;

/**
 * `reason` and `orderId` get their place in the layout here; `reason` is defined again because it
 * is required in this form, while the shared fields leave it optional.
 */
const fields = extendForm(purchaseRefundFields)<DirectRefund>()({
  composeGpl: [fetchShipperType, fetchOrdersIndex, fetchProductVariantCategory],
  layout: [
    [
      'shipperType',
      'factoryShipperId',
      'supplierId',
      'refundType',
      'warehouseId',
      'orderId',
      'reason',
      'variantCategory',
      'noticerIds',
    ],
  ],
  fields: [
    {
      name: 'shipperType',
      label: '来源单位',
      required: true,
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('shipperType')),
    },
    {
      name: 'factoryShipperId',
      label: '加工厂',
      required: true,
      type: 'person',
      of: factoriesGrouped,
      showIf: goesTo('Factory'),
    },
    {
      name: 'supplierId',
      label: '供应商',
      required: true,
      type: 'person',
      of: suppliersGrouped,
      showIf: goesTo('Supplier'),
    },
    {
      name: 'orderId',
      label: '关联订单',
      type: 'choice',
      options: ({ getProps }) => orderOptions(getProps('ordersIndex')),
    },
    { name: 'reason', label: '退货原因', required: true },
    {
      name: 'variantCategory',
      isSent: false,
      label: '产品类别',
      required: true,
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('productVariantCategory')),
    },
  ],
});

/** Goods in stock, by their name and code. */
const goodsOption = (variant: Variant): ChosenVariant => ({
  ...rawVariantOption(variant),
  label: variant.name + (variant.variantCode === variant.name ? '' : getTextWithPrefix(variant.variantCode)),
});

/**
 * The category chosen in the first step arrives as `initialData`, handed over by `forLines` below.
 */
const lineFields = extendForm(anyGoodsFields)<LineValues>()({
  composeGpl: [
    fetchAllRawProductVariant,
    props<{ initialData: { variantCategory?: ProductVariantCategory } }>(),
  ],
  layout: [['productVariant', 'quantity', 'batchCount', 'price', 'unit']],
  fields: [
    {
      name: 'productVariant',
      label: '产品',
      placeholder: '请选择产品',
      required: true,
      // `value` is the new pick, and the product still held by the form is passed as the former
      // one. That only works while the form hasn't taken over the new value yet.
      onChange: ({ form, value }) =>
        followUnit(form, 'unit', { cloth: value?.data, former: form.getFieldValue('productVariant')?.data }),
      render: ({ input, getProps }) =>
        createElement(ImageSelectField<ChosenVariant>, {
          ...input,
          ...pagedOptions(getProps('productVariants'), 'productVariants', goodsOption, 'nameCont'),
          filedStyle: 'verticalWithImg',
        }),
    },
    { name: 'batchCount', label: '退货匹数', type: 'digits' },
  ],
});

/** What keeps a line from going back. */
function problemOf({ quantity, batchCount, price }: Line) {
  // An absent text gives NaN and "0" gives 0, so both count as not filled in. Two rolls without a
  // quantity are enough.
  if (!Number(quantity) && !Number(batchCount)) return '请填写数量或匹数';
  // This has to come before the price checks, or someone who has no price field would be asked for
  // a price.
  if (!price && hidesPrice()) return undefined;
  if (!price) return '请填写单价！';
  if (!(Number(price) > 0)) return '单价应为正数！';
  if (Number(price) > OutOfCount) return '单价不能超过1亿元！';
  // For example, 3 metres at 50000000 make 150 million and are refused, though the price alone
  // passes the check above. A line with rolls only has no amount to compare and gets through.
  if (Number(quantity) * Number(price) > OutOfCount) return '退货金额不能大于1亿元！';
  return undefined;
}

/**
 * The order's two properties are left out altogether when no order was chosen. Expects values that
 * passed the required fields, since the type and the shipper are read without a fallback.
 */
const refundInput = ({ values, lines }: Taken<DirectRefund, Line>): CreatePurchaseRefundInput => ({
  ...refundBase(values),
  ...(values.orderId && { refundableType: 'Order', refundableId: values.orderId.value }),
  shipperType: values.shipperType!.value as ShipperType,
  shipperId: (values.factoryShipperId ?? values.supplierId)!.value,
  items: lines.map((line) => ({
    ...refundedGoodsInput(line),
    productVariantId: line.id,
    batchCount: wholeNumber(line.batchCount),
  })),
});

/** Sends goods back to a supplier or a factory, whatever they were bought with. */
export const { Index, Dynamic, Product, Result } = defineFlow()({
  draft,
  data: [createPurchaseRefund, purchaseItemPermission],
  record: '采购退货单',
  title: '新建采购退货',
  harm: '重复退货',
  owner: ({ factoryShipperId, supplierId }) => (factoryShipperId ?? supplierId)?.value,
  fields,
  line: lineStep({
    draft,
    fields: lineFields,
    // Without a product there is nothing to send back, so such values give no line.
    linesOf: ({ productVariant, ...values }: LineValues): Line[] =>
      productVariant ? [{ ...values, id: productVariant.value, productVariant: kept(productVariant) }] : [],
    valuesOf: ({ productVariant, quantity, batchCount, price, unit }) => ({
      productVariant,
      quantity,
      batchCount,
      price,
      unit,
    }),
    textOf: (line) => `${line.productVariant.label}，${quantityText(line.quantity, line.unit)}`,
    // The unit isn't looked at: a form in which only a unit is set still counts as untouched.
    isUntouched: ({ productVariant, quantity, batchCount, price }) =>
      !productVariant && !quantity && !batchCount && !price,
    // Only the last line is held up here; `check` below catches the earlier ones.
    refusalOf: (line, isLast) => (isLast ? problemOf(line) : undefined),
  }),
  // Used for its side effect: it writes the permission into the draft, from where `hidesPrice` can
  // read it without a component's props. Returning undefined raises no objection to going on.
  mayGoOn: (_, { purchaseItemPermission }) => {
    draft.saveSource('hidesPrice', isForbidden(purchaseItemPermission, 'view_price'));
    return undefined;
  },
  // These are the props that the line fields ask for: `currency` and `hidesPrice` for the price,
  // `initialData` for the choice of goods.
  forLines: ({ values }) => ({
    currency: '元',
    hidesPrice: hidesPrice(),
    initialData: { variantCategory: values.variantCategory?.value },
  }),
  showsProgress: true,
  head: ({ values }) => ({
    title: (values.factoryShipperId ?? values.supplierId)?.label,
    rows: [
      ['退货类型', values.refundType?.label],
      ['仓库', values.warehouseId?.label],
      ['关联订单', values.orderId?.label],
      ['退货原因', values.reason],
      ['抄送人', labelsIn(values.noticerIds).join('，')],
    ],
  }),
  // The number of rolls appears only if one was typed, and a line without a price shows none.
  // Prices keep up to five decimals, as in the request, so 6.12345 isn't shortened in the preview.
  card: (line) => ({
    figures: [
      `退货数量：${quantityText(line.quantity, line.unit)}`,
      ...(line.batchCount ? [`退货匹数：${floatNumberToFixed(line.batchCount)} 匹`] : []),
    ],
    price: line.price ? [floatNumberToFixed(line.price, 5), `元 / ${line.unit?.label ?? ''}`] : undefined,
  }),
  // Lines that were followed by another one weren't checked before.
  check: ({ lines }) => lines.map(problemOf).find(Boolean),
  // No purchase tells how much there was: picking the goods does.
  takes: () => [],
  send: (taken, { createPurchaseRefund }) =>
    createPurchaseRefund({ variables: { input: refundInput(taken) } }),
  made: ({ createPurchaseRefund }) => createPurchaseRefund,
});

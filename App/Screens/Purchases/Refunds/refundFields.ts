import { fetchPurchaseRefundType, fetchQuantityUnitTypes } from '@/Data/enumQueries';
import type { PurchaseRefundType, QuantityUnit } from '@/Data/generated/graphql';
import { props } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { notNegative } from '@/Forms/fields/notNegative';
import { firstWarehouse, warehouseOptions } from '@/Forms/fields/warehouseOptions';
import { enumOptions, valuesIn } from '@/Forms/recordOptions';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import { floatNumberToFixed, floatNumberToFixedInSubmit } from '@/Utilities/numbers';

// What is told of goods that go back, however the refund was begun.

export type RefundValues = {
  refundType?: Choice;
  warehouseId?: Choice;
  reason?: string;
  noticerIds?: readonly Choice[];
};

export const purchaseRefundFields = defineForm<RefundValues>()({
  composeGpl: [fetchPurchaseRefundType, fetchWarehouses],
  defaults: { warehouseId: firstWarehouse },
  fields: [
    {
      name: 'refundType',
      label: '退货类型',
      required: true,
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('purchaseRefundType')),
    },
    {
      name: 'warehouseId',
      label: '仓库',
      required: true,
      type: 'choice',
      options: ({ getProps }) => warehouseOptions(getProps('warehouses')),
    },
    { name: 'reason', label: '退货原因' },
    { name: 'noticerIds', label: '抄送人', type: 'people' },
  ],
});

/** What a request says of a refund to a supplier. */
export const refundBase = ({ refundType, warehouseId, reason, noticerIds }: RefundValues) => ({
  refundType: refundType!.value as PurchaseRefundType,
  warehouseId: warehouseId!.value,
  reason,
  noticerIds: valuesIn(noticerIds),
});

/** How much of some goods goes back, and at which price; numbers are texts, as they were typed. */
export type RefundedGoods = { quantity?: string; price?: string; unit?: Choice };

const goodsForm = (needsBoth: boolean) =>
  defineForm<RefundedGoods>()({
    composeGpl: [fetchQuantityUnitTypes, props<{ currency: string; hidesPrice?: boolean }>()],
    fields: [
      {
        name: 'quantity',
        label: '退货数量',
        type: 'number',
        required: needsBoth,
        rules: [notNegative('退货数量')],
        countedIn: 'unit',
        unit: ({ form }) => form.getFieldValue('unit')?.label,
      },
      {
        name: 'price',
        label: '单价',
        type: 'number',
        required: needsBoth,
        rules: [notNegative('单价')],
        goesWith: ['unit'],
        unit: ({ form, getProps }) =>
          [getProps('currency'), form.getFieldValue('unit')?.label].filter(Boolean).join(' / '),
        isWithheld: ({ getProps }) => getProps('hidesPrice'),
      },
      {
        name: 'unit',
        label: '单位',
        required: '请选择价格单位',
        type: 'buttons',
        options: ({ getProps }) => enumOptions(getProps('quantityUnitTypes')),
      },
    ],
  });

export const boughtGoodsFields = goodsForm(true);
/** For a form where rolls may be counted in place of a quantity, and the price can follow later. */
export const anyGoodsFields = goodsForm(false);

export const refundedGoodsInput = ({ quantity, price, unit }: RefundedGoods) => ({
  quantity: floatNumberToFixed(quantity),
  // As precise as the price at which they were bought.
  price: floatNumberToFixedInSubmit(price, 5),
  quantityUnit: unit?.value as QuantityUnit | undefined,
});

/*
 * Holds what both ways of making a refund have in common: the form fields, and the step from their
 * values to the request. Each form spreads `refundBase` into its input and adds its lines and what
 * the refund is made against. The `name` of a field has to match a key of `RefundValues`, because
 * `refundBase` reads the values by those keys.
 */
import type { CreateRefundInput, CurrencyUnit } from '@/Data/generated/graphql';
import type { Choice } from '@/Forms/defineForm';
import { warehouseOptions } from '@/Forms/fields/warehouseOptions';
import { valuesIn } from '@/Forms/recordOptions';
import { formatDate } from '@/Utilities/dates';
import { getExchangeRate } from '@/Utilities/numbers';

/** What is told of every refund, however it was begun. */
export type RefundValues = {
  reason?: string;
  returnedAt?: Date;
  /**
   * Optional only while the form is being filled in: `refundBase` reads it with `!`, so the field
   * has to stay required.
   */
  warehouseId?: Choice;
  noticerIds?: readonly Choice[];
  exchangeRate?: string;
};

/**
 * Asks for no more than the warehouses, so the field fits both forms although their other props
 * differ.
 */
type Drawing = { getProps: (key: 'warehouses') => Parameters<typeof warehouseOptions>[0] };

export const reasonField = { name: 'reason', label: '退货原因', required: true } as const;
export const returnedAtField = {
  name: 'returnedAt',
  label: '退货时间',
  type: 'date',
  required: true,
} as const;
/** For a form that has the warehouses from `fetchWarehouses`. */
export const warehouseField = {
  name: 'warehouseId',
  label: '仓库',
  required: true,
  type: 'choice',
  options: ({ getProps }: Drawing) => warehouseOptions(getProps('warehouses')),
} as const;
export const noticersField = { name: 'noticerIds', label: '抄送人', type: 'people' } as const;

/** What a request says of a refund. */
export const refundBase = (values: RefundValues, currencyUnit: string | null | undefined) =>
  ({
    refundType: 'return',
    reason: values.reason ?? '',
    returnedAt: formatDate(values.returnedAt) || null,
    warehouseId: values.warehouseId!.value,
    noticerIds: valuesIn(values.noticerIds),
    currencyUnit: currencyUnit as CurrencyUnit,
    exchangeRate: getExchangeRate(values.exchangeRate),
  }) satisfies Partial<CreateRefundInput>;

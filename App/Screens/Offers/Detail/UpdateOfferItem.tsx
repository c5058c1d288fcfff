/*
 * Edits the quantity, price, tax rate, note and company-defined fields of one offer line. The
 * route names the line, but the form is filled from the freshly queried offer, in which the line
 * is looked up by id. On sending, the values are mapped back to the server's shape, with the
 * custom fields gathered into a list.
 */
import { useMemo } from 'react';
import type { OfferItemFragment, OfferQuery } from '@/Data/generated/graphql';
import { productPermission } from '@/Data/settingQueries';
import { useIsPermitted } from '@/Data/sight';
import { props, withData } from '@/Data/withData';
import { getSimpleInputFormField } from '@/Forms/customFields/getSimpleInputFormField';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { notNegative } from '@/Forms/fields/notNegative';
import { stillLoading } from '@/Forms/stillLoading';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { unitFor } from '@/Utilities/figure';
import { floatNumberToFixedInSubmit, numberText, OutOfCount } from '@/Utilities/numbers';
import { fetchOffer, offerCustomAttrs, updateOfferItem } from '../queries';
import { offered } from './offerLine';

type Values = { quantity?: string; price?: string; taxRate?: string; note?: string };

const offerItemFields = defineForm<Values>()({
  composeGpl: [props<{ unit: string; currency: string; showsPrice: boolean }>()],
  fields: [
    {
      name: 'quantity',
      label: '数量',
      type: 'number',
      unit: ({ getProps }) => getProps('unit'),
      rules: [notNegative('数量')],
    },
    {
      name: 'price',
      label: '单价',
      type: 'number',
      // Built from both units: a currency of 元 and a unit of 份 read as 元 / 份.
      unit: ({ getProps }) => `${getProps('currency')} / ${getProps('unit')}`,
      rules: [notNegative('单价')],
      showIf: ({ getProps }) => getProps('showsPrice'),
    },
    {
      name: 'taxRate',
      label: '税点',
      type: 'number',
      unit: '%',
      required: true,
      rules: [
        notNegative('税点'),
        { check: (rate) => Math.trunc(Number(rate)) <= 100, message: '税点不允许超过 100%' },
      ],
    },
    { name: 'note', label: '备注' },
  ],
});

/**
 * Custom values lie flat beside the fixed fields, each under the id of its attribute. The send
 * step relies on this, picking them up again by the same ids.
 */
const valuesOf = (item: OfferItemFragment) => ({
  quantity: numberText(item.quantity),
  price: numberText(item.price),
  taxRate: String(item.taxRate ?? 0),
  note: item.note,
  ...Object.fromEntries(item.customValues.map(({ customAttr, value }) => [customAttr.id, value])),
});

/**
 * A constant, so that useMemo below does not see a new array on each render while the attributes
 * load.
 */
const none: readonly { id: string; name: string }[] = [];

/** Puts one line of an offer right. */
export const UpdateOfferItem = withData(
  [fetchOffer, offerCustomAttrs, updateOfferItem],
  function UpdateOfferItem({ offer: query, customAttrs, updateOfferItem, route }) {
    const { data: item } = paramsOf<'UpdateOfferItem'>(route);
    const showsPrice = useIsPermitted(productPermission, 'view_price');
    // Accepts both the query and its bare answer, and gives undefined while the offer is absent or
    // if the line is no longer in it.
    const lineIn = ({ offer }: Partial<OfferQuery>) => offer?.items.find(({ id }) => id === item.id);
    const form = useEditForm<Values, OfferQuery>(query, (answer) => {
      const line = lineIn(answer);
      return line && valuesOf(line);
    });
    const attrs = customAttrs.customAttrs?.nodes ?? none;
    const ownFields = useMemo(() => attrs.map(getSimpleInputFormField), [attrs]);
    const sending = useSubmit({
      form,
      // An empty quantity or price counts as 0, so it cannot exceed the limit. The attributes must
      // have loaded, because customValues is built from them and would otherwise be an empty list.
      check: ({ quantity, price }) =>
        Math.trunc(Number(quantity ?? 0)) * Number(price ?? 0) > OutOfCount
          ? '金额不能超过1亿元！'
          : stillLoading(!customAttrs.customAttrs && customAttrs),
      // Emptied fields are sent explicitly: quantity and tax rate as 0, price and note as null,
      // custom fields as an empty text.
      send: (values) =>
        updateOfferItem({
          variables: {
            input: {
              id: item.id,
              ...form.changes(values, ({ quantity, price, taxRate, note, ...own }) => ({
                quantity: floatNumberToFixedInSubmit(quantity) ?? 0,
                price: floatNumberToFixedInSubmit(price) ?? null,
                taxRate: floatNumberToFixedInSubmit(taxRate) ?? 0,
                note: note ?? null,
                customValues: attrs.map(({ id }) => ({
                  customAttrId: id,
                  value: (own as Record<string, string | undefined>)[id] ?? '',
                })),
              })),
            },
          },
        }),
      success: '更新询样单成功',
    });
    // Falls back on the line from the route until the query answers, so the units can be shown
    // from the first render.
    const line = lineIn(query) ?? item;
    return (
      <FormScreen
        title="编辑询样单项"
        fields={offerItemFields}
        host={{
          fields: ownFields,
          unit: unitFor(offered(line), 'quantity'),
          currency: unitFor(line, 'amount'),
          showsPrice,
        }}
        query={query}
        {...sending}
      />
    );
  },
);

/*
 * Makes a refund out of lines of one shipment: the user chooses lines, fills in each on
 * `RefundedLine`, and all of them go out in one request. A finished line comes back through
 * `onComplete`, which stores beside it the price and unit that the goods had at that moment.
 * Before sending, `takes` fetches the shipment again and fills `sold`, which `send` then reads for
 * prices that the viewer may not see. `leftOf` reckons what can still come back, both for the
 * line's screen and for `takes`.
 */
import { useEffect, useRef } from 'react';
import type { Fact } from '@/Components/Display/Facts';
import { MissingPage } from '@/Components/MissingRecord';
import type { ShipmentToRefundQuery } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { fetchCurrencySetting, orderItemPermission } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import { agreedAnew, type Entered } from '@/Forms/agreedAnew';
import { createFormElement } from '@/Forms/createFormElement';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { currencyFields } from '@/Forms/fields/CurrencyField';
import { notNegative } from '@/Forms/fields/notNegative';
import { notFilledIn } from '@/Forms/productLine/LineToComplete';
import { lineScreen } from '@/Forms/productLine/lineScreen';
import { type OpenLine, useLinesToComplete } from '@/Forms/productLine/useLinesToComplete';
import { nothingReturned, perhapsMade } from '@/Forms/records/madeOrNot';
import { stillLoading } from '@/Forms/stillLoading';
import { nameOfLeft } from '@/Forms/takes';
import { useFieldValue, useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import { isOpen, leave, navigate, paramsOf } from '@/Store/navigation';
import { less, sumIn } from '@/Utilities/amounts';
import { figure, linePrice, perUnit, unitFor } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, numberText, OutOfCount } from '@/Utilities/numbers';
import { createRefund, fetchShipmentToRefund } from '../queries';
import {
  noticersField,
  type RefundValues,
  reasonField,
  refundBase,
  returnedAtField,
  warehouseField,
} from './refundFields';

export type ShipmentToRefund = {
  /**
   * The chooser hands over a whole shipment, but this screen needs only these two. The rate may be
   * missing, in which case the fetched shipment's own is used.
   */
  data: { id: string; exchangeRate?: number | null };
  /** The route of the chooser that has led here: it closes with this one. */
  from?: string;
};

type Shipment = NonNullable<ShipmentToRefundQuery['shipment']>;
type Goods = Shipment['items'][number];
type Returned = { quantity?: string } & Entered;
export type LineToRefund = OpenLine<Goods, Returned> & {
  /** How much of it the customer still has. */
  left: number;
  /** Who may not see prices pays back what the goods were sold for. */
  showsPrice: boolean;
};

/** How much of one line comes back, and what is paid back for it. */
export const RefundedLine = lineScreen<Returned, LineToRefund>()({
  title: '订单产品出仓-产品详情',
  fields: defineForm<Returned>()({
    composeGpl: [props<{ unit: string; priceUnit: string; showsPrice: boolean }>()],
    fields: [
      {
        name: 'quantity',
        label: '退货数量',
        required: true,
        type: 'number',
        unit: ({ getProps }) => getProps('unit'),
        rules: [{ check: (quantity) => Number(quantity) > 0, message: '退货数量必须大于 0' }],
      },
      {
        name: 'price',
        label: '单价',
        required: true,
        type: 'number',
        unit: ({ getProps }) => getProps('priceUnit'),
        // When this is hidden, `send` ignores the line's price and takes that of the goods.
        showIf: ({ getProps }) => getProps('showsPrice'),
        rules: [notNegative('单价')],
      },
    ],
  }),
  // The keys must match the props named in `composeGpl` above, since the fields read them by name.
  host: ({ goods, showsPrice }) => ({
    unit: unitFor(goods, 'quantity'),
    priceUnit: perUnit(goods),
    showsPrice,
  }),
  // With 12 left the quantity starts from 12. At 0 or below, say -3 after too much came back,
  // `undefined` is passed instead, so no number is proposed that the rule above would turn down.
  start: ({ goods, left }) => ({
    quantity: numberText(left > 0 ? left : undefined),
    price: numberText(goods.price),
  }),
  // An amount that exactly equals the limit passes. A price that is `undefined` makes the product
  // NaN, which is not greater than anything, so the line passes here as well.
  check: ({ quantity, price }) =>
    Number(quantity) * Number(price) > OutOfCount ? '退货金额不能大于1亿元！' : undefined,
});

const baseFields = defineForm<RefundValues>()({
  composeGpl: [fetchWarehouses, props<{ multiCurrency: boolean }>()],
  layout: [['reason', 'returnedAt', 'warehouseId', 'noticerIds'], ['exchangeRate']],
  fields: [
    reasonField,
    returnedAtField,
    warehouseField,
    noticersField,
    {
      ...currencyFields.exchangeRate,
      required: '请填写对主货币汇率',
      // This governs only whether the field is seen: the screen's effect puts a rate into the form
      // either way.
      showIf: ({ getProps }) => getProps('multiCurrency'),
    },
  ],
});

/** What the card of a line tells. */
const factsOf = (goods: Goods, line: Returned | undefined, showsPrice: boolean): Fact[] => [
  [`${typeToLabel(goods.productVariant.variantTypeLabel) || '编号'}：`, goods.productVariant.variantCode],
  ['款号：', goods.aliasName || notFilledIn],
  ['下单数量：', figure(goods, 'quantity')],
  showsPrice && ['下单单价：', goods.price == null ? notFilledIn : linePrice(goods)],
  // Goods without rolls have no labels.
  ['实际发货数量：', figure(goods, 'quantity', goods.labelQuantity || goods.shippedQuantity)],
  line?.quantity && ['退货数量：', figure(goods, 'quantity', line.quantity)],
  showsPrice && line?.price && ['退货单价：', linePrice(goods, line.price)],
];

/**
 * One shared array keeps the same identity from render to render while there are no items. A fresh
 * `[]` each time would look like a change to whatever compares by reference.
 */
const none: readonly never[] = [];

/** What left for a line, less what came back or is on its way. */
function leftOf(goods: Goods, { refunds }: Shipment) {
  const { id, quantityUnitLabel: unit, productVariant } = goods;
  // Not every server tells what was billed.
  const value = goods.shippedQuantity || goods.labelQuantity;
  // A refund already in store counts with what was really taken in, an earlier one with what was
  // announced. If 100 m left, one stored refund took in 8 of 10 m, one still on its way says 20 m
  // and a refused one says 5 m, then 100 - 8 - 20 = 72 m are left.
  const back = refunds
    // Nothing will come back of what nobody has agreed to.
    .filter(({ creationAuditing }) => creationAuditing?.status !== 'refused')
    .flatMap(({ inStoredAt, items }) =>
      items
        .filter(({ shipmentItem }) => shipmentItem?.id === id)
        .map((item) => ({
          value: inStoredAt ? item.batchQuantity : item.quantity,
          // That of the shipment may have been corrected since.
          unit: item.quantityUnitLabel,
          cloth: productVariant.product,
        })),
    );
  // Each amount carries its own unit, as a refund may be in another than the shipment's line. The
  // total is asked for in the line's unit, the one in which the new quantity is entered.
  return sumIn(unit, [{ value, unit }, ...less(back)]).sum;
}

/** Goods that a customer sends back of those that left with one shipment. */
export const CreateRefundShipment = withData(
  [fetchShipmentToRefund, fetchCurrencySetting, orderItemPermission, createRefund],
  function CreateRefundShipment({
    shipmentToRefund: query,
    currencySetting,
    createRefund,
    route,
    ...rights
  }) {
    const { data, from } = paramsOf<'CreateRefundShipment'>(route);
    const { shipment } = query;
    const form = useForm<RefundValues>({ returnedAt: new Date() });
    // Without one the amounts mean nothing, so an emptied rate comes back.
    const isMain = !!shipment && shipment.currencyUnitLabel.name === currencySetting.mainCurrencyUnit?.val;
    // The rate handed over comes first, then the shipment's, then 1 if the shipment is in the main
    // currency. So `null` from the chooser and 6.8 on the shipment give 6.8. In another currency
    // without a rate nothing is filled in, and the user has to type one.
    const rate = numberText(data.exchangeRate ?? shipment?.exchangeRate ?? (isMain ? 1 : undefined));
    const hasRate = !!useFieldValue(form, 'exchangeRate');
    // The effect depends on whether there is a rate, not on its text, so typing over it is left
    // alone. It runs when the field becomes empty and when a rate first arrives with the shipment.
    useEffect(() => {
      if (!hasRate && rate) form.setFieldsValue({ exchangeRate: rate });
    }, [hasRate, rate]);

    const showsPrice = isPermitted(rights.orderItemPermission, 'view_price');
    const { chosen, cards } = useLinesToComplete<Goods, Returned>({
      draft: 'refundFormDraft',
      all: shipment?.items ?? none,
      // What follows the spread replaces the opening's own `onComplete`, which is still called
      // from within the new one.
      open: (opening) =>
        navigate('CreateRefundShipmentProductEdit', {
          ...opening,
          // The price and unit as they were when the line was filled in are kept as `agreed`.
          // `takes` gives them to `agreedAnew` together with the refetched goods, so a change in
          // between can be told.
          onComplete: (line) => {
            const { price, quantityUnitLabel: unit } = opening.goods;
            opening.onComplete({ ...line, agreed: { price, unit } });
          },
          left: leftOf(opening.goods, shipment!),
          showsPrice,
        }),
      facts: (goods, line) => factsOf(goods, line, showsPrice),
    });

    /** The lines of the shipment as they were right before sending. */
    const sold = useRef<readonly Goods[]>(none);
    // Yields `undefined` before `takes` has run, and for a line that is no longer in the refetched
    // shipment.
    const soldNow = (goods: Goods) => sold.current.find(({ id }) => id === goods.id);
    const sending = useSubmit({
      form,
      // The number of lines is looked at first. After that the currency settings must have
      // arrived, because they decide whether the user gets to see the exchange rate.
      check: () =>
        chosen.length
          ? stillLoading(!currencySetting.multiCurrency && currencySetting)
          : '请至少选择一个产品',
      // `left` is reckoned from the fresh shipment and `seen` from the one in the render that made
      // this function. If 50 were shown and someone else has since announced 20, `left` is 30
      // while `seen` is still 50. `sold` is a ref because `send` needs the new lines at once,
      // without waiting for a render.
      takes: async () => {
        const { shipment: now } = await query.refetch();
        sold.current = now?.items ?? none;
        return chosen.map(({ goods, line }) => ({
          ...agreedAnew(goods.productVariant, '出仓单价', line, soldNow(goods)),
          id: goods.id,
          name: nameOfLeft(goods.productVariant, '可退数量'),
          left: now && leftOf(goods, now),
          seen: leftOf(goods, shipment!),
          by: line.quantity,
          unit: goods.quantityUnitLabel,
        }));
      },
      // A viewer without the right to see prices sends the price of the refetched line, or of the
      // chosen one if that line is gone. Others send what they entered, to four places.
      send: async (values) => {
        const answer = await createRefund({
          variables: {
            input: {
              ...refundBase(values, shipment!.currencyUnitLabel.name),
              refundableType: 'BaseShipment',
              refundableId: data.id,
              connectorId: null,
              factoryId: null,
              items: chosen.map(({ goods, line }) => ({
                itemRefundableId: goods.id,
                itemRefundableType: 'ShipmentItem' as const,
                quantity: floatNumberToFixed(line.quantity),
                price: showsPrice ? floatNumberToFixed(line.price, 4) : (soldNow(goods) ?? goods).price,
                quantityUnit: goods.quantityUnit,
              })),
            },
          },
        });
        // An answer without a refund becomes an error here, so that it does not count as a refund
        // made.
        if (!answer.createRefund.refund) throw nothingReturned('退货单');
        return answer;
      },
      doubt: perhapsMade('退货单', '重复退货'),
      success: '退货创建成功',
      // The user may have closed the screen while the request was under way, and then nothing else
      // is closed. Otherwise this screen goes first and then the chooser, if one led here.
      leave: () => {
        if (!isOpen(route.key)) return;
        leave(route.key);
        if (from) leave(from);
      },
    });

    // This has to come after all hooks, which React needs in the same order at each render. The
    // code above therefore copes with a missing shipment; `shipment!` stands only in callbacks for
    // lines, which come from a shipment.
    if (!shipment) return <MissingPage title="退货" query={query} />;
    const Fields = createFormElement(form, baseFields);
    return (
      <FormScreen title="退货" action="提交退货单" isNext={chosen.length > 0} {...sending}>
        <Fields multiCurrency={!!currencySetting.multiCurrency?.flag} />
        {cards}
      </FormScreen>
    );
  },
);

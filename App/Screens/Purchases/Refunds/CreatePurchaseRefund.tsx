/*
 * Lets the user pick lines of a purchase, complete each on a screen of its own, and send them back
 * as one refund. `useLinesToComplete` pairs each chosen item with what was typed for it, and both
 * the cards and the submission read from those pairs. Quantities are proposed from what earlier
 * refunds left over, and those refunds are read again when submitting. Someone who may not see
 * prices gets none shown, yet the refund still carries one.
 */
import { isForbidden } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { FormScreen } from '@/Forms/FormScreen';
import { notFilledIn } from '@/Forms/productLine/LineToComplete';
import { lineScreen } from '@/Forms/productLine/lineScreen';
import { type OpenLine, useLinesToComplete } from '@/Forms/productLine/useLinesToComplete';
import { unitOption } from '@/Forms/recordOptions';
import { perhapsMade } from '@/Forms/records/madeOrNot';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { navigate, paramsOf } from '@/Store/navigation';
import { figure, linePrice, unitFor } from '@/Utilities/figure';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, numberText } from '@/Utilities/numbers';
import { quantityText } from '@/Utilities/rollQuantities';
import { purchaseItemPermission } from '../queries';
import {
  boughtGoodsFields,
  purchaseRefundFields,
  type RefundedGoods,
  type RefundValues,
  refundBase,
  refundedGoodsInput,
} from './refundFields';
import { createPurchaseRefund, fetchRefundsOfPurchase } from './refundQueries';
import { type BoughtGoods, creditedPrice, proposedToReturn, returnedOfPurchase } from './returnedOfPurchase';

/** A purchase whose goods go back. */
export type BoughtToRefund = {
  data: {
    id: string;
    /**
     * Without a number, submitting skips the comparison with earlier refunds.
     */
    number?: string | null;
    currencyUnitLabel?: Label | null;
    items: readonly BoughtGoods[];
  };
  refundableType: 'RawClothsReception';
  itemRefundableType: 'RawClothsReceptionItem';
};

export type BoughtLineToRefund = OpenLine<BoughtGoods, RefundedGoods> & {
  currencyUnit: string;
  /** Who may not see prices sends goods back for what they were bought. */
  hidesPrice: boolean;
  /** How much of it hasn't gone back yet. */
  left?: number;
};

/** How much of one line goes back. */
export const RefundedPurchaseLine = lineScreen<RefundedGoods, BoughtLineToRefund>()({
  title: '采购单-产品详情',
  fields: boughtGoodsFields,
  // Proposals only: the user may change them before the line is taken over.
  start: ({ goods, left }) => ({
    quantity: numberText(left),
    price: numberText(creditedPrice(goods)),
    unit: goods.quantityUnitLabel && unitOption(goods.quantityUnitLabel),
  }),
  host: ({ currencyUnit, hidesPrice }) => ({ currency: currencyUnit, hidesPrice }),
  // An empty text and `0` both become zero and are refused, and text that is no number is refused
  // likewise.
  check: ({ quantity }) => (Number(quantity) ? undefined : '请填写退货数量'),
});

/** Sends goods of a purchase back to whoever they came from. */
export const CreatePurchaseRefund = withData(
  [createPurchaseRefund, fetchRefundsOfPurchase, purchaseItemPermission],
  function CreatePurchaseRefund({ createPurchaseRefund, refundsOfPurchase, purchaseItemPermission, route }) {
    const { data, refundableType, itemRefundableType } = paramsOf<'CreatePurchaseRefund'>(route);
    const form = useForm<RefundValues>();
    const currencyUnit = typeToLabel(data.currencyUnitLabel);
    const hidesPrice = isForbidden(purchaseItemPermission, 'view_price');

    const { chosen, cards } = useLinesToComplete<BoughtGoods, RefundedGoods>({
      all: data.items,
      // What is left is worked out as the line opens, from the refunds loaded by then.
      open: (opening) =>
        navigate('CreatePurchaseRefundProductEdit', {
          ...opening,
          currencyUnit,
          hidesPrice,
          left: proposedToReturn(data, opening.goods, refundsOfPurchase),
        }),
      // Serves a card before and after completion: until there is a line, the goods' own quantity
      // and credited price stand in.
      facts: (goods, line) => {
        const unit = line?.unit?.label ?? unitFor(goods, 'quantity');
        const { quantity } = line ?? goods;
        // Tests for the line and not for its price, so a price left empty shows as not filled in
        // instead of falling back to the credited one.
        const price = line ? line.price : creditedPrice(goods);
        const { variantCode } = goods.productVariant;
        return [
          !!variantCode && ['颜色：', variantCode],
          !hidesPrice && goods.amount && ['采购总价：', figure(goods, 'amount')],
          ['采购数量：', figure(goods, 'purchasedQuantity')],
          !hidesPrice && ['采购单价：', linePrice(goods, goods.price ?? 0)],
          ['退货数量：', quantity ? quantityText(quantity, unit) : notFilledIn],
          !hidesPrice && [
            '退货单价：',
            price ? `${floatNumberToFixed(price, 5)} ${currencyUnit} / ${unit}` : notFilledIn,
          ],
        ];
      },
    });

    const sending = useSubmit({
      form,
      // Gives `true` or the message to show. The refunds are then fetched anew, since a colleague
      // may have returned some of the same goods while this form was open.
      check: () => !!chosen.length || '请至少选择一个产品',
      takes: async () =>
        data.number ? returnedOfPurchase(data, chosen, await refundsOfPurchase.refetch()) : [],
      send: (values) => {
        // The order of the spreads matters: with prices hidden, the credited price must come after
        // the typed line to replace whatever price that holds.
        const items = chosen.map(({ goods, line }) => ({
          ...refundedGoodsInput(line),
          ...(hidesPrice && { price: creditedPrice(goods) }),
          itemRefundableId: goods.id,
          itemRefundableType,
        }));
        const input = { ...refundBase(values), refundableId: data.id, refundableType, items };
        return createPurchaseRefund({ variables: { input } });
      },
      doubt: perhapsMade('采购退货单', '重复退货'),
      success: '产品采购单退货成功',
    });

    const Fields = createFormElement(form, purchaseRefundFields);
    return (
      <FormScreen title="产品采购单退货" isNext={chosen.length > 0} {...sending}>
        <Fields>{cards}</Fields>
      </FormScreen>
    );
  },
);

/*
 * Defines the screen on which one line of goods is filled in before it can be shipped. The values
 * begin with what `startOf` makes of the goods, are edited in the shared fields, and pass `check`
 * before the line is taken. `host` translates what the opener handed over into the names those
 * fields read.
 */
import { orderCustomAttrs } from '@/Data/settingQueries';
import { getSimpleInputFormField } from '@/Forms/customFields/getSimpleInputFormField';
import { lineScreen } from '@/Forms/productLine/lineScreen';
import type { OpenLine } from '@/Forms/productLine/useLinesToComplete';
import { dialog } from '@/Utilities/dialog';
import { OutOfCount } from '@/Utilities/numbers';
import { type Goods, type ShippedLine, startOf } from './goodsToShip';
import { shippedLineFields } from './shippedLineFields';

export type LineToShip = OpenLine<Goods, ShippedLine> & {
  isUpdatePrice?: boolean;
  warehouseId?: string;
  isSample?: boolean;
  /** Whose own fields the line has. */
  formType?: string;
  shipmentType?: string;
  /** Asks about goods that leave for nothing. */
  needAlertZeroPrice?: boolean;
};

/** Completes a line of goods before a shipment is made of it. */
export const ShippedOrderLine = lineScreen<ShippedLine, LineToShip>()({
  data: [orderCustomAttrs],
  title: '产品详情',
  notice: ({ goods }) =>
    `当前待发货数量 ${goods.unshipmentsQuantityWithUnit ?? goods.orderItem?.unshipmentsQuantityWithUnit ?? ''}`,
  fields: shippedLineFields,
  start: ({ goods }) => startOf(goods),
  check: ({ qty, price, batch_count }, { goods, needAlertZeroPrice, isUpdatePrice }) => {
    // Empty, missing and zero all fail `Number`, so "0" counts as not filled in, while rolls alone
    // are enough here.
    if (!Number(qty) && !Number(batch_count)) return '请填写数量或匹数';
    // 30000000 at 5.5 makes 165000000 and is refused.
    if (Math.trunc(Number(qty)) * Number(price) > OutOfCount) return '金额不能超过1亿元！';
    const wasFree = !Number(goods.price);
    // Who sees no prices couldn't fill one in.
    if (!needAlertZeroPrice || !isUpdatePrice || !wasFree || Number(price)) return undefined;
    // The answer is handed back as the result of the check, so the line waits for it.
    return dialog.confirm({ title: '请确认', message: '有产品价格为0 请检查后确认是否继续？' });
  },
  host: ({ goods, ...opened }, { customAttrs }) => ({
    goods,
    id: goods.productVariant.id,
    warehouseId: opened.warehouseId,
    sample: opened.isSample,
    hasPrice: !!opened.isUpdatePrice,
    fields: customAttrs.customAttrs?.nodes.map(getSimpleInputFormField),
  }),
});

/*
 * Describes the screen on which one order line gets the days for which it is kept. The opened line
 * brings the order's goods: `start` turns their figures into text for the locked fields, and
 * `host` passes them on to the functions that draw units and price. The stock beside quantity and
 * rolls comes from the loaded variant instead.
 */
import { TextInputField } from '@/Components/Inputs/TextInputField';
import type { OrderToShipQuery } from '@/Data/generated/graphql';
import { props } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { lineScreen } from '@/Forms/productLine/lineScreen';
import type { OpenLine } from '@/Forms/productLine/useLinesToComplete';
import { fetchProductVariant } from '@/Screens/Products/variantQueries';
import { perUnit, unitFor } from '@/Utilities/figure';
import { numberText } from '@/Utilities/numbers';
import { holdDaysField } from '../holdDays';

export type OrderedGoods = NonNullable<OrderToShipQuery['order']>['items'][number];

/** All but the days is agreed in the order, and only shown. */
export type ReservedLine = { preOrderDay?: string; qty?: string; batch_count?: string; price?: string };

export type LineToReserve = OpenLine<OrderedGoods, ReservedLine> & {
  productVariantId: string;
  /**
   * Undefined where no warehouse was chosen before the line was opened.
   */
  warehouseId?: string;
  showPrice: boolean;
};

/**
 * A missing or empty text gives false, so the label never reads "可配库存 undefined".
 */
const stock = (text: string | undefined) => !!text && `可配库存 ${text}`;

const isLocked = () => true;

/** For how long the rolls of one line of an order are kept. */
export const ReservedOrderLine = lineScreen<ReservedLine, LineToReserve>()({
  title: '订单产品预占-产品详情',
  fields: defineForm<ReservedLine>()({
    composeGpl: [fetchProductVariant, props<{ goods: OrderedGoods; showPrice: boolean }>()],
    fields: [
      { name: 'preOrderDay', ...holdDaysField },
      {
        name: 'qty',
        label: '需求数量',
        placeholder: '请填写需求数量',
        required: true,
        isLocked,
        render: ({ input, getProps }) => (
          <TextInputField
            {...input}
            unit={unitFor(getProps('goods'), 'quantity')}
            extraLabel={stock(
              getProps('productVariant').productVariant?.batchCloths2.totalUnifieldQuantitySummary.format,
            )}
          />
        ),
      },
      {
        name: 'batch_count',
        label: '匹数',
        placeholder: '请填写匹数',
        isLocked,
        render: ({ input, getProps }) => {
          // The unit is added only to a count that is there; otherwise `stock` would get the text
          // "undefined 匹" and show it.
          const count = getProps('productVariant').productVariant?.countInStockStatus;
          return <TextInputField {...input} extraLabel={stock(count ? `${count} 匹` : undefined)} />;
        },
      },
      {
        name: 'price',
        label: '单价',
        // It may not be agreed on yet, and nobody can give it here.
        placeholder: '未填写',
        type: 'number',
        isLocked,
        showIf: ({ getProps }) => getProps('showPrice'),
        unit: ({ getProps }) => perUnit(getProps('goods')),
      },
    ],
  }),
  // Whatever the fields read with `getProps` from the opened line has to be returned here: `goods`
  // for the units, `showPrice` for the price.
  host: ({ goods, showPrice }) => ({ goods, showPrice }),
  start: ({ goods }) => ({
    qty: numberText(goods.quantity),
    batch_count: numberText(goods.batchCount),
    price: numberText(goods.price),
  }),
});

/*
 * Shows how far one line of a refund has gone back and offers the ways to send more of it. A
 * company setting and the kind of goods decide whether quantities are typed in or rolls are
 * entered, and the status decides whether anything is offered at all. Rolls are scanned on one
 * screen or picked from stock on another, where each pick is booked by `sendBack`. Typed
 * quantities go through a modal.
 */
import { useState } from 'react';
import { GoodsLineCard, stillMissing } from '@/Components/Display/GoodsLineCard';
import type { PurchaseRefundFragment } from '@/Data/generated/graphql';
import { isForbidden, isOn } from '@/Data/permits';
import { warehouseStockDetailMode } from '@/Data/settingQueries';
import { surely } from '@/Data/surely';
import { props, withData } from '@/Data/withData';
import { useLookup } from '@/Forms/records/useLookup';
import { fetchRecommandedShipmentItemBatchCloths } from '@/Screens/BatchCloths/pickingQueries';
import { fetchPurchaseRefundItemBatchCloths } from '@/Screens/Picking/queries';
import { returnBatchClothToShipper } from '@/Screens/Refunds/queries';
import { navigate, opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { figure } from '@/Utilities/figure';
import { floatNumberToFixed, getPercentage } from '@/Utilities/numbers';
import { sendsGoods } from '@/Utilities/purchaseSteps';
import { comesInRolls } from '@/Utilities/rollQuantities';
import { Toast } from '@/Utilities/Toast';
import { purchaseItemPermission } from '../queries';
import { ReturnedStockModal } from './ReturnedStockModal';
import { fetchRollsOfRefund } from './refundQueries';

type Props = {
  item: PurchaseRefundFragment['items'][number];
  refund: PurchaseRefundFragment;
};

/** A line of a purchase refund: how much of it has gone back, and the ways to send more. */
export const RefundedLine = withData(
  [
    warehouseStockDetailMode,
    fetchRecommandedShipmentItemBatchCloths,
    returnBatchClothToShipper,
    fetchRollsOfRefund,
    purchaseItemPermission,
    props<Props>(),
  ],
  function RefundedLine({ item, refund: { id: refundId, status, refundType, warehouse }, ...data }) {
    const { id, productVariant: variant, quantity, batchQuantity } = item;
    // The modal is mounted only while this is true, so it starts afresh each time it opens.
    const [typing, setTyping] = useState(false);
    const lookUp = useLookup();
    const isOpen = status !== 'pending_approval';
    const hidesPrice = isForbidden(data.purchaseItemPermission, 'view_price');
    // Whoever sent them back may have seen no prices.
    const isUnpriced = refundType === 'return' && batchQuantity > 0 && !item.refundedMoney;
    // With this off, goods are typed in by quantity whatever their kind, and neither the roll
    // buttons nor the look at booked rolls is offered.
    const keepsRolls = isOn(data.warehouseStockDetailMode);
    // Rolls are the main way only if the setting is on and the goods come in rolls; either one
    // failing makes the line loose.
    const isLoose = !keepsRolls || !comesInRolls(variant.variantCategory);

    /** Books the roll once, also when the answer is lost. */
    async function sendBack({ code }: { code: string }) {
      const input = { refundItemId: id, items: [{ batchClothCode: code }] };
      // The last argument tells whether the booking went through: it reads the refund's rolls and
      // looks for this code on this line. Sending again without that answer could book a roll
      // twice.
      await surely(data.returnBatchClothToShipper, { input }, async () => {
        const { purchaseRefund } = await data.rollsOfRefund.ask({ id: refundId });
        const line = purchaseRefund?.items.find((each) => each.id === id);
        return line?.batchCloths.some((roll) => roll.code === code);
      });
      Toast.success('退货成功');
    }
    const chooseRolls = sends('returnBatchClothToShipper', () =>
      lookUp(async () => {
        // Used for the question whether there is stock and again as the filter of the picking
        // screen, so both mean the same kind of roll: in stock, not held, not allocated and no
        // sample.
        const free = {
          productVariantId: variant.id,
          allocating: false,
          holding: false,
          stockStatus: 'in_stock',
          sample: false,
        } as const;
        const { batchCloths } = await data.recommandedBatchCloths.ask(free);
        // Returning nothing leaves the user on this line with the message instead of an empty
        // picking screen.
        if (!batchCloths.nodes.length) {
          Toast.fail('抱歉，该产品没有在库布匹');
          return;
        }
        // The navigation is handed back to `lookUp` rather than carried out here.
        return () =>
          navigate('PickedBatchClothDetail', {
            defaultFilterValue: { ...free, warehouseId: warehouse?.id, shipmentItemId: null },
            mode: 'outOfStock',
            noWarehouse: true,
            onItemPress: sendBack,
          });
      }),
    );
    const scan = opens('PurchaseRefundPicking', { product: item, id, refundId, warehouse });
    const type = sends('updatePurchaseRefundItemStock', () => setTyping(true));
    // Label and action change together. A loose line leads with typing a quantity, a line of rolls
    // with scanning.
    const [enter, open] = isLoose ? ['录入数量', type] : ['录入布匹', scan];
    // Some packages of yarn bear a label all the same.
    const [byLabel, find] = isLoose ? ['录入布匹', scan] : ['选择布匹', chooseRolls];
    // An open refund isn't enough: its type must also send goods in its present status. Otherwise
    // the card has neither large buttons nor a press.
    const isSending = isOpen && sendsGoods(refundType, status);

    // A loose line with the setting on has 录入数量 and 录入布匹; with it off, only 录入数量. A line of rolls
    // has 录入布匹 and 选择布匹. Looking at booked rolls needs no sending status, so it stays possible
    // after the goods have gone.
    return (
      <>
        <GoodsLineCard
          name={variant.name}
          title={variant.title}
          badges={[]}
          images={item.images.length ? item.images : variant.availableImages}
          values={{
            颜色: variant.variantCode,
            实退金额: !hidesPrice && (isUnpriced ? stillMissing : figure(item, 'refundedMoney')),
            '当前 / 总数量': `${floatNumberToFixed(batchQuantity)} / ${figure(item, 'quantity')}`,
          }}
          percentage={floatNumberToFixed(getPercentage(batchQuantity, quantity))}
          large={isSending ? { [enter]: open, ...(keepsRolls && { [byLabel]: find }) } : undefined}
          main={enter}
          onPress={isSending ? open : undefined}
          look={
            isOpen && keepsRolls
              ? () =>
                  navigate('RollsOnLine', {
                    id,
                    documentId: refundId,
                    read: fetchPurchaseRefundItemBatchCloths,
                  })
              : undefined
          }
        />
        {typing && <ReturnedStockModal item={item} refundId={refundId} onClose={() => setTyping(false)} />}
      </>
    );
  },
);

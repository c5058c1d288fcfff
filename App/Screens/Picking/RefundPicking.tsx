import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/Components/Button';
import { ScannedRolls } from '@/Components/Rolls/ScannedRolls';
import { ScreenFooter } from '@/Components/ScreenFooter';
import type { RefundItemFragment } from '@/Data/generated/graphql';
import { tellFailure } from '@/Data/refusals';
import { surely } from '@/Data/surely';
import { withData } from '@/Data/withData';
import { useOpener } from '@/Forms/records/useOpener';
import { useSubmit } from '@/Forms/useSubmit';
import { LengthWindow } from '@/Scanning/Codes/LengthWindow';
import { scanSound } from '@/Scanning/Codes/scanSound';
import { useCollected } from '@/Scanning/Codes/useCollected';
import { useNewRolls } from '@/Screens/BatchCloths/useNewRolls';
import {
  allocReturnToStock,
  batchCancelReturnFromRefund,
  returnBatchClothToStock,
} from '@/Screens/Refunds/queries';
import { navigate, paramsOf } from '@/Store/navigation';
import type { Refetch } from '@/Store/routes';
import { typeToLabel } from '@/Utilities/labels';
import { noop } from '@/Utilities/noop';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { inUnit } from '@/Utilities/rollQuantities';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';
import { showWork } from '@/Utilities/working';
import { EntryFrame } from './EntryFrame';
import { EntryProgress } from './EntryProgress';
import { fetchRefundItem, fetchRollToReturn } from './queries';
import { mismatch } from './returnedGoods';
import { useTypedLength } from './useTypedLength';

export type LineToTakeBack = Refetch & {
  /** The line, as the refund's own page has it. */
  product: RefundItemFragment;
  id: string;
  refundType?: string;
};

const none: readonly never[] = [];

/** Takes the rolls of one line back that a customer returns: they are scanned first, and go into stock together. */
export const RefundPicking = withData(
  [
    fetchRefundItem,
    fetchRollToReturn,
    returnBatchClothToStock,
    allocReturnToStock,
    batchCancelReturnFromRefund,
  ],
  function RefundPicking({ refundItem: query, rollToReturn, route, ...change }) {
    const { product, id, refetch } = paramsOf<'RefundPicking'>(route);
    const line = query.refundItem ?? product;
    const { productVariant: variant, quantity, quantityUnitLabel } = line;
    const given = line.batchCloths ?? none;
    const customerId = query.refundItem?.refund.customer?.id;
    const { refresh } = useOpener(refetch, query);

    const { codes, rolls, remove, sift } = useCollected({
      find: async (code) => (await rollToReturn.ask({ code })).batchCloth,
      refuse({ productVariant, stockStatus, shipmentItem }) {
        const soldTo = shipmentItem?.shipment?.customer?.id;
        return (
          mismatch(variant, productVariant) ??
          (stockStatus === 'in_stock'
            ? '该布匹已在仓库'
            : customerId && soldTo && soldTo !== customerId && '该布匹售予其他客户')
        );
      },
      given,
    });
    const rollsNow = useNewest(() => rolls);

    /** Which of them are on the line by now. */
    const arrived = async () =>
      new Set((await query.refetch()).refundItem?.batchCloths.map(({ code }) => code));

    const { submit, submitting } = useSubmit({
      check: async () => {
        codes.openCamera(false);
        // The last ones may still be looked up when the button is pressed.
        await codes.settled();
        return rollsNow().length > 0 || '尚未录入布匹';
      },
      send: () => {
        const returned = rollsNow().map(({ code }) => code);
        const items = returned.map((batchClothCode) => ({ batchClothCode }));
        return surely(change.returnBatchClothToStock, { input: { refundItemId: id, items } }, async () => {
          const there = await arrived();
          return returned.every((code) => there.has(code))
            ? { returnBatchClothToStock: { success: true } }
            : undefined;
        });
      },
      success: '退货成功！',
      doubt: false,
      callback: refresh,
      reload: () => Promise.all([refresh(), sift()]),
      leave: route.key,
    });

    const takeOff = useNewest(async (code: string) => {
      const end = showWork('处理中...');
      const input = { batchCloths: [{ refundItemId: id, batchClothCodes: [code] }] };
      await surely(change.batchCancelReturnFromRefund, { input }, async () =>
        (await arrived()).has(code) ? undefined : { batchCancelReturnFromRefund: { success: true } },
      )
        .then(() => Toast.success('取消配货成功'))
        .catch(tellFailure);
      end();
      await refresh();
    });
    const open = useNewest((code: string) =>
      navigate('BatchClothDetail', {
        code,
        product: line,
        refetch: () => {
          remove(code);
          return refresh();
        },
      }),
    );

    const [isManual, setManual] = useState(false);
    const newRolls = useNewRolls();
    const all = [...given, ...rolls];
    const { entry, emptied, ...typed } = useTypedLength({
      product: line,
      unitLabel: quantityUnitLabel,
      hasRolls: all.length > 0,
      firstRoll: all[0],
    });
    const { submit: takeByLength, submitting: isMaking } = useSubmit<string, void>({
      check: (length) => {
        const typedQuantity = floatNumberToFixed(length);
        return typedQuantity > 0 ? newRolls.isMeant(variant.id, typedQuantity) : '请输入长度';
      },
      send: async (length) => {
        const [quantity, unit] = [floatNumberToFixed(length), typed.unit ?? line.quantityUnit];
        const made = { productVariantId: variant.id, actualValue: quantity, actualUnit: unit };
        const input = { refundItemId: id, batchClothsInfo: [{ quantity, quantityUnit: unit }] };
        newRolls.prepare(made);
        const roll = await newRolls
          .make(made, noop, async (find) => {
            const answer = await change.allocReturnToStock({
              variables: { input },
              ...(find && {
                find: async () => {
                  const found = await find();
                  return found && { allocReturnToStock: { batchCloths: [found] } };
                },
              }),
            });
            return answer.allocReturnToStock.batchCloths[0];
          })
          .finally(() => emptied(length));
        scanSound.success({ quantity: roll?.unifieldLabelValue, index: all.length + 1 });
      },
      success: '退货成功',
      callback: refresh,
      reload: refresh,
    });

    const unit = typeToLabel(quantityUnitLabel);
    const returned = floatNumberToFixed(
      all.reduce(
        (sum, { unifieldLabelValue, unifieldLabelUnitLabel: label }) =>
          sum + inUnit(Number(unifieldLabelValue), label?.name, line.quantityUnit),
        0,
      ),
    );
    return (
      <EntryFrame
        codes={codes}
        manual={{ title: '手动退货', onPress: () => setManual(true) }}
        card={{
          images: line.images.length ? line.images : variant.availableImages,
          texts: [`产品：${variant.name}`, `颜色：${variant.variantCode ?? ''}`],
        }}
        progress={<EntryProgress count={all.length} current={returned} quantity={quantity} unit={unit} />}
      >
        <View style={{ flex: 1 }}>
          <ScannedRolls given={given} scanned={rolls} onOpen={open} onRemove={remove} onTakeBack={takeOff} />
        </View>
        {rolls.length > 0 && (
          <ScreenFooter>
            <Button title="确认退货" busyTitle="提交中..." busy={submitting} onPress={submit} />
          </ScreenFooter>
        )}
        <LengthWindow
          visible={isManual}
          onClose={() => setManual(false)}
          codes={codes}
          entered={`当前已退货 ${all.length} 匹 ${returned} ${unit}`}
          {...entry}
          onSave={() => takeByLength(entry.length)}
          buttons={
            <Button
              title="创建并退货"
              busyTitle="正在创建"
              busy={isMaking}
              onPress={() => takeByLength(entry.length)}
              style={{ flex: 1 }}
            />
          }
        />
      </EntryFrame>
    );
  },
);

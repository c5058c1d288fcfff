import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/Components/Button';
import { ScannedRolls } from '@/Components/Rolls/ScannedRolls';
import { ScreenFooter } from '@/Components/ScreenFooter';
import type { ProductionFragment } from '@/Data/generated/graphql';
import { surely } from '@/Data/surely';
import { withData } from '@/Data/withData';
import { useActions } from '@/Forms/records/useActions';
import { useOpener } from '@/Forms/records/useOpener';
import { useSubmit } from '@/Forms/useSubmit';
import { LengthWindow } from '@/Scanning/Codes/LengthWindow';
import { scanSound } from '@/Scanning/Codes/scanSound';
import { useCollected } from '@/Scanning/Codes/useCollected';
import { findPickingCloth } from '@/Screens/BatchCloths/queries';
import { useNewRolls } from '@/Screens/BatchCloths/useNewRolls';
import { createRawClothsUsage, fetchProductionBatchCloths } from '@/Screens/ProductionDetail/queries';
import { batchCancelReturnFromProduction, returnBatchClothToFactory } from '@/Screens/Productions/queries';
import { navigate } from '@/Store/navigation';
import type { Refetch } from '@/Store/routes';
import { typeToLabel } from '@/Utilities/labels';
import { noop } from '@/Utilities/noop';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { inUnit } from '@/Utilities/rollQuantities';
import { useNewest } from '@/Utilities/useNewest';
import { EntryFrame } from './EntryFrame';
import { EntryProgress } from './EntryProgress';
import { useTypedLength } from './useTypedLength';

export type PlanToFill = Refetch & { production: ProductionFragment };

const none: readonly never[] = [];

/** Puts scanned rolls into a plan: those that it is to mend, or raw cloth that it uses up. */
export const PlanRollsEntry = withData(
  [
    fetchProductionBatchCloths,
    findPickingCloth,
    returnBatchClothToFactory,
    batchCancelReturnFromProduction,
    createRawClothsUsage,
  ],
  function PlanRollsEntry({ productionBatchCloths: query, findCloth, route, ...change }) {
    const { production: plan, refetch } = route.params as PlanToFill;
    const mends = route.name === 'ProductionBatchClothRework';
    const { id, productVariant: variant, quantityUnit } = plan;
    const given = query.production?.batchCloths ?? none;
    const { refresh } = useOpener(refetch, query);
    const { act } = useActions({ routeKey: route.key, refresh, busy: '处理中...' });

    const { codes, rolls, remove, add, sift } = useCollected({
      find: async (code) => (await findCloth.ask({ code })).batchCloth,
      refuse: ({ stockStatus }) => stockStatus !== 'in_stock' && '该布匹不在仓库',
      given,
    });
    const rollsNow = useNewest(() => rolls);
    const arrived = async () =>
      new Set((await query.refetch()).production?.batchCloths.map(({ code }) => code));

    const { submit, submitting } = useSubmit({
      check: async () => {
        codes.openCamera(false);
        // The last ones may still be looked up when the button is pressed.
        await codes.settled();
        return rollsNow().length > 0 || '尚未录入布匹';
      },
      send: async () => {
        const sent = rollsNow();
        const isThere = async () => {
          const there = await arrived();
          return sent.every(({ code }) => there.has(code));
        };
        if (mends) {
          const items = sent.map(({ code }) => ({ batchClothCode: code }));
          await surely(change.returnBatchClothToFactory, { input: { productionId: id, items } }, async () =>
            (await isThere()) ? { returnBatchClothToFactory: { success: true } } : undefined,
          );
        } else {
          const batchClothIds = sent.map((roll) => roll.id);
          await surely(
            change.createRawClothsUsage,
            { input: { productionId: id, batchClothIds } },
            async () => ((await isThere()) ? { createRawClothsUsage: { success: true } } : undefined),
          );
        }
      },
      success: mends ? '返修成功！' : '投放坯布细码成功！',
      doubt: false,
      callback: refresh,
      reload: () => Promise.all([refresh(), sift()]),
      leave: route.key,
    });

    const takeBack = useNewest((code: string) => {
      const batchCloths = [{ productionId: id, batchClothCodes: [code] }];
      return void act({
        send: () => change.batchCancelReturnFromProduction({ variables: { input: { batchCloths } } }),
        success: '取消配货成功',
      });
    });
    const open = useNewest((code: string) =>
      navigate('BatchClothDetail', {
        code,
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
      product: { quantityUnitLabel: plan.quantityUnitLabel, batchCloths: given },
      unitLabel: plan.quantityUnitLabel,
      hasRolls: all.length > 0,
      firstRoll: all[0],
    });
    const { submit: mendNew, submitting: isMaking } = useSubmit<string, void>({
      check: (length) => {
        const quantity = floatNumberToFixed(length);
        return quantity > 0 ? newRolls.isMeant(variant!.id, quantity) : '请输入长度';
      },
      send: async (length) => {
        const made = {
          manual: true,
          shortcut: true,
          productVariantId: variant!.id,
          actualValue: floatNumberToFixed(length),
          actualUnit: typed.unit,
        };
        newRolls.prepare(made);
        const roll = await newRolls.make(made, noop);
        if (!roll) return;
        emptied(length);
        // Were it refused now, it would be a roll that nobody sees: it waits among the others instead.
        const { batchCloth } = await findCloth.ask({ code: roll.code });
        if (batchCloth) add([batchCloth]);
        const items = [{ batchClothCode: roll.code }];
        await change.returnBatchClothToFactory({ variables: { input: { productionId: id, items } } });
        remove(roll.code);
        scanSound.success({ quantity: roll.unifieldLabelValue, index: all.length + 1 });
      },
      success: '返修成功',
      doubt: false,
      callback: refresh,
      reload: refresh,
    });

    const unit = typeToLabel(plan.quantityUnitLabel);
    const total = floatNumberToFixed(
      all.reduce(
        (sum, { unifieldLabelValue, unifieldLabelUnitLabel: label }) =>
          sum + inUnit(Number(unifieldLabelValue), label?.name, quantityUnit),
        0,
      ),
    );
    return (
      <EntryFrame
        codes={codes}
        title={mends ? '配货' : '投放坯布细码'}
        manual={mends && variant ? { title: '手动创建', onPress: () => setManual(true) } : undefined}
        card={{
          images: plan.images.length ? plan.images : (variant?.availableImages ?? []),
          texts: [
            `产品：${variant?.name ?? ''}`,
            `颜色：${variant?.variantCode ?? ''}`,
            ...(mends ? [] : [`已录入数量: ${total} ${unit}`, `已录入匹数: ${all.length} 匹`]),
          ],
        }}
        progress={
          mends && <EntryProgress count={all.length} current={total} quantity={plan.quantity} unit={unit} />
        }
      >
        <View style={{ flex: 1 }}>
          <ScannedRolls
            given={given}
            scanned={rolls}
            hint={mends ? '请扫描要返修的布匹' : '请扫描要投放的坯布'}
            onOpen={open}
            onRemove={remove}
            onTakeBack={mends ? takeBack : undefined}
          />
        </View>
        {rolls.length > 0 && (
          <ScreenFooter>
            <Button
              title={mends ? '确认返修' : '确认投坯'}
              busyTitle="提交中..."
              busy={submitting}
              onPress={submit}
            />
          </ScreenFooter>
        )}
        <LengthWindow
          visible={isManual}
          onClose={() => setManual(false)}
          codes={codes}
          entered={`当前已返修 ${all.length} 匹 ${total} ${unit}`}
          {...entry}
          onSave={() => mendNew(entry.length)}
          buttons={
            <Button
              title="创建并返修"
              busyTitle="正在创建"
              busy={isMaking}
              onPress={() => mendNew(entry.length)}
              style={{ flex: 1 }}
            />
          }
        />
      </EntryFrame>
    );
  },
);

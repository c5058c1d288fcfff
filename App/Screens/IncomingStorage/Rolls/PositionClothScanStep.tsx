/*
 * Collects scanned rolls and puts them together into the position handed over by the route. Codes
 * are looked up one by one and gather in a list, which the totals, the tiles and the button all
 * read. Sending waits for the last lookups, takes the list as it is then, and removes just the
 * rolls the server has stored. Whatever failed or was scanned meanwhile stays for another press.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { TileGrid } from '@/Components/Rolls/RollTile';
import { ScannedClothRow } from '@/Components/Rolls/ScannedClothRow';
import { ScreenFooter } from '@/Components/ScreenFooter';
import type { BatchClothsMetaByCodeQuery, ScannedClothQuery } from '@/Data/generated/graphql';
import { useData, withData } from '@/Data/withData';
import { FormProgressBar } from '@/Forms/FormProgressBar';
import { useSubmit } from '@/Forms/useSubmit';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { ScanNavBar } from '@/Scanning/Codes/ScanNavBar';
import { useCollected } from '@/Scanning/Codes/useCollected';
import { findPickingCloth } from '@/Screens/BatchCloths/queries';
import { usePutIntoStock } from '@/Screens/BatchCloths/usePutIntoStock';
import { leave, paramsOf } from '@/Store/navigation';
import { sendsHere } from '@/Store/press';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Colors, Fonts, Texts } from '@/Theme/Themes';
import { noop } from '@/Utilities/noop';
import { Toast } from '@/Utilities/Toast';
import { getQuantitySummary, getTextWithPrefix } from '@/Utilities/texts';
import { useNewest } from '@/Utilities/useNewest';
import { fetchBatchClothsMetaByCode } from '../queries';

type Roll = NonNullable<ScannedClothQuery['batchCloth']>;

/** How much the rolls hold together. Who scans fast is told once he pauses. */
function Totals({ rolls }: { rolls: readonly Roll[] }) {
  const { batchClothsMeta: query } = useData([fetchBatchClothsMetaByCode], {});
  // Keeps the last answer while a new one is awaited, so the bar doesn't flicker with each scan
  // but may lag behind for a moment.
  const [totals, setTotals] = useState<BatchClothsMetaByCodeQuery>();
  useEffect(() => {
    // Asked about no roll at all, the server counts the whole stock.
    if (!rolls.length) return;
    let isNewest = true;
    // Each change of the list starts the 300 ms anew, so five quick scans end in one question
    // about all five rolls.
    const asking = setTimeout(() => {
      const codes = rolls.map(({ code }) => code);
      query.ask({ codes }).then((answer) => isNewest && setTotals(answer), noop);
    }, 300);
    // Stopping the timer isn't enough: a question already sent could answer after a later one and
    // overwrite its totals. The flag makes such an answer count for nothing.
    return () => {
      isNewest = false;
      clearTimeout(asking);
    };
  }, [rolls]);

  // With an empty list the totals kept from before are ignored. Until the first answer the number
  // of rolls is counted here and no quantities are shown.
  const { batchCloths, batchClothsMeta } = (rolls.length && totals) || {};
  const { arrayData = [] } = batchCloths?.totalBalanceQuantitySummary ?? {};
  // Units that add up to 0 are left out, so rolls measured only in meters show no weight.
  const quantities = arrayData.filter(({ value }) => !!value).map(getQuantitySummary);
  return (
    <SummaryBar
      content={`当前扫码布匹共计 ${[`${batchClothsMeta?.counts ?? rolls.length} 匹`, ...quantities].join('，')}。`}
    />
  );
}

/** Scans the rolls that lie in the position, and puts them there together. */
export const PositionClothScanStep = withData(
  [findPickingCloth],
  function PositionClothScanStep({ findCloth, route }) {
    const { uuid: stockPositionCode, name } = paramsOf<'cloths'>(route);
    // A code without a roll gives an empty result. A roll that has been shipped or delivered is
    // refused with the reason; for any other status refuse gives false.
    const { codes, rolls, remove, sift } = useCollected<Roll>({
      find: async (code) => (await findCloth.ask({ code })).batchCloth,
      refuse: ({ stockStatus }) =>
        (stockStatus === 'shipped' || stockStatus === 'delivered') &&
        '布匹状态为已出仓或已确认收货，无法进行该操作',
    });
    // Sending starts after a wait, when the rolls of the render in which the button was pressed
    // may be outdated. This reads the list as it is at the call.
    const rollsNow = useNewest(() => rolls);
    const put = usePutIntoStock();

    const { submit, submitting } = useSubmit({
      check: async () => {
        // The camera closes first, or it could keep adding codes while the open ones are awaited.
        codes.openCamera(false);
        // The last ones may still be looked up when the button is pressed.
        await codes.settled();
      },
      async send() {
        // Taken once and used for both the request and the count, as the list may grow during the
        // call.
        const sent = rollsNow();
        const stocks = sent.map(({ code }) => ({ batchClothCode: code, stockPositionCode }));
        const answer = await put({ stocks }, sent);
        const stored = answer.putBatchClothIntoStock.batchCloths;
        // If nothing was stored the list is left untouched, and the same rolls can be sent again.
        if (!stored?.length) throw new Error('入仓失败');
        for (const { code } of stored) remove(code);
        // Others may have been scanned meanwhile.
        return { missing: sent.length - stored.length, isEmpty: rollsNow().length === stored.length };
      },
      // Twice in the same place is once.
      doubt: false,
      reload: sift,
      // Leaves only when each sent roll was stored, none is left over and no code is still being
      // looked up. The call inside goes to the imported leave, as a method's name isn't in scope
      // within its own body.
      leave({ missing, isEmpty }) {
        if (missing) return Toast.warn(`还有 ${missing} 匹布没有入仓，请重试`);
        Toast.success('入仓成功');
        if (isEmpty && !codes.waiting) leave(route.key);
      },
    });

    // Groups stand in the order in which their first roll comes in the list. Rolls without a
    // product share one group under the empty key.
    const products = [...Map.groupBy(rolls, ({ productVariant }) => productVariant.product?.id ?? '')];
    return (
      <View style={FormScreenStyles.container}>
        <ScanNavBar codes={codes} title="选择入仓布匹" />
        <FormProgressBar alone total={2} current={2} />
        <ScanInput codes={codes} placeholder="手动输入布匹码" />
        <Totals rolls={rolls} />
        <ScrollView contentContainerStyle={styles.list}>
          {rolls.length === 0 && <Text style={styles.hint}>请扫描要放入该仓位的布匹</Text>}
          {products.map(([productId, group]) => {
            // A group exists only because a roll was put into it, so the first one is there. This
            // name is the product's and hides that of the position within the block.
            const { name, title } = group[0]!.productVariant;
            return (
              <View key={productId}>
                <Text style={styles.title}>{`货号: ${name} ${getTextWithPrefix(title, '- ')}`}</Text>
                <TileGrid perRow={4}>
                  {group.map((roll) => (
                    <ScannedClothRow key={roll.id} data={roll} onDelete={remove} />
                  ))}
                </TileGrid>
              </View>
            );
          })}
        </ScrollView>
        <ScreenFooter count={rolls.length ? `${name}：已扫 ${rolls.length} 匹` : undefined}>
          <Button
            title="确认入仓"
            busyTitle="入仓中..."
            busy={submitting}
            disabled={rolls.length === 0}
            onPress={sendsHere(submit)}
          />
        </ScreenFooter>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  list: { padding: 8 },
  title: { ...Texts.quiet, marginTop: 10, marginLeft: 4 },
  hint: { marginTop: 72, textAlign: 'center', fontSize: Fonts.size.regular, color: Colors.label },
});

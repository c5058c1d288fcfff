/*
 * The second step: rolls are counted by scanning or typing their codes, while the list shows those
 * not yet counted. useStockCount takes the codes for the check and position named by the route.
 * Submitting first waits for the codes still under way, then completes the check and leaves the
 * flow. Because several people may count the same check, the server's completedAt decides whether
 * it is finished, not the answer to this device's own request.
 */
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { MissingRecord } from '@/Components/MissingRecord';
import { ScreenFooter } from '@/Components/ScreenFooter';
import type { StockCheckBatchClothFragment } from '@/Data/generated/graphql';
import { surely } from '@/Data/surely';
import { withData } from '@/Data/withData';
import { FormProgressBar } from '@/Forms/FormProgressBar';
import { useSubmit } from '@/Forms/useSubmit';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { ScanNavBar } from '@/Scanning/Codes/ScanNavBar';
import { isOpen, paramsOf } from '@/Store/navigation';
import { sendsHere } from '@/Store/press';
import stockCheckDraft from '@/Store/stockCheck';
import store, { useAppDispatch } from '@/Store/store';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { typeToLabel } from '@/Utilities/labels';
import { getParentRouteKey } from '@/Utilities/routes';
import { useNewest } from '@/Utilities/useNewest';
import { completeStockCheck, fetchStockCheckUncheck } from '../stockCheckQueries';
import { CountProgress } from './CountProgress';
import { NoChips, ScannedClothChips } from './ScannedClothChips';
import { useStockCount } from './useStockCount';

/** Counts what lies in a position, and shows what is still to be found there. */
export const StockCheckScanStep = withData(
  [fetchStockCheckUncheck, completeStockCheck],
  function StockCheckScanStep({ stockCheckUncheck: query, completeStockCheck, route }) {
    // `uuid` is the id of the position, as the first step passes it.
    const { uuid, stockCheckId } = paramsOf<'incoming'>(route);
    const dispatch = useAppDispatch();
    // Read once when the screen is first drawn, so that `leave` later refers to the flow it was
    // opened in, even if the navigation state has moved on.
    const [flow] = useState(() => getParentRouteKey(store.getState().nav));
    const { codes } = useStockCount({ stockCheckId, positionId: uuid });

    // Asks the server anew, so it also notices a check that was completed from another device.
    const submitted = async () => !!(await query.ask()).stockCheck?.completedAt;
    const failures = useNewest(() => codes.failures);
    const { submit, submitting } = useSubmit({
      // A roll that isn't counted would be missing for good: the user must have seen which have failed.
      check: async () => {
        // Remembered before the wait. If code A had failed and B fails during the wait, B isn't
        // among those seen and the submit stops. The next touch starts with both A and B as seen
        // and can go through.
        const seen = failures();
        await codes.settled();
        // Who has left meanwhile is told how many codes were dropped.
        return isOpen(route.key) && failures().every((failed) => seen.includes(failed));
      },
      // When completing fails, the server is asked once more. If the check is complete by then,
      // whoever did it, that counts as success; if not, the first error is passed on.
      send: () =>
        surely(completeStockCheck, { input: { id: stockCheckId } }, submitted).catch(async (error) => {
          // Several count together, and a colleague may have been faster.
          const answer = await submitted();
          if (!answer) throw error;
          return answer;
        }),
      success: '提交成功',
      callback: () => dispatch(stockCheckDraft.stockCheckClearDraft()),
      leave: flow,
    });

    // Without onDelete and multiMode the tiles only show their roll: nothing can be deleted or
    // selected here. The function depends on the roll alone, so it never has to be renewed.
    const drawRoll = useCallback(
      (roll: StockCheckBatchClothFragment) => (
        <ScannedClothChips
          data={roll}
          status={`${typeToLabel(roll.stockStatusLabel)} - ${typeToLabel(roll.qcStatusLabel)}`}
        />
      ),
      [],
    );

    // Null means that the check wasn't found, and a notice takes the place of the list. While it
    // is undefined the list is drawn, and CountProgress shows zeros.
    return (
      <View style={FormScreenStyles.container}>
        <ScanNavBar codes={codes} title="仓位盘点" />
        <View style={styles.top}>
          <FormProgressBar total={2} current={2} />
        </View>
        <ScanInput codes={codes} placeholder="手动输入布匹码" />
        <CountProgress check={query.stockCheck} />
        <View style={styles.list}>
          {query.stockCheck === null ? (
            <MissingRecord query={query} />
          ) : (
            <PaginatedList
              {...pagedRows(query, 'stockCheck.uncheckedBatchCloths')}
              numColumns={4}
              ListEmptyComponent={<NoChips>在库布匹已全部盘点</NoChips>}
              renderItem={drawRoll}
            />
          )}
        </View>
        <ScreenFooter>
          <Button title="提交" busyTitle="提交中..." busy={submitting} onPress={sendsHere(submit)} />
        </ScreenFooter>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  // The progress bar makes up for the space of a form.
  top: { marginTop: 10, marginBottom: -10 },
  list: { flex: 1, paddingHorizontal: 7 },
});

/*
 * Draws the surplus and the loss of one check side by side and lets the viewer settle rolls
 * singly, by code or as a batch. Each list comes from its own query, and every roll is marked with
 * the list it came from. That mark, held against whether the approval is pending, decides which
 * operation a roll is offered. Codes enter through useStockCount, whose count is handed to
 * useSettling, and the refresh given there asks both queries again.
 */
import { useCallback, useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { useBatch } from '@/Components/Lists/useBatch';
import { MissingRecord } from '@/Components/MissingRecord';
import { useOffers } from '@/Components/useOffers';
import type { StockCheckBatchClothFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { ApprovalBar } from '@/Forms/records/ApprovalBar';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { ScanNavBar } from '@/Scanning/Codes/ScanNavBar';
import { paramsOf } from '@/Store/navigation';
import { sends } from '@/Store/press';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Colors, Texts } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { useNewest } from '@/Utilities/useNewest';
import { fetchStockCheckOver, fetchStockCheckUncheck } from '../stockCheckQueries';
import { CountProgress } from './CountProgress';
import { NoChips, ScannedClothChips } from './ScannedClothChips';
import { type StrayRoll, useSettling } from './useSettling';
import { useStockCount } from './useStockCount';

const looks = {
  surplus: { backgroundColor: '#B8E986', color: Colors.content },
  loss: { backgroundColor: '#E84B5E', color: Colors.snow },
};

/**
 * Both lists hold the same type of roll and are joined for selection, so the flag is what still
 * tells them apart. Undefined stays undefined instead of becoming an empty list.
 */
const mark = (rolls: readonly StockCheckBatchClothFragment[] | undefined, overchecked: boolean) =>
  rolls?.map((roll): StrayRoll => ({ ...roll, overchecked }));

/** Surplus and loss of a check that was counted, and what becomes of them. */
export const StockCheckDetail = withData(
  [fetchStockCheckOver, fetchStockCheckUncheck],
  function StockCheckDetail({ stockCheckOver, stockCheckUncheck, route }) {
    const offers = useOffers();
    const { stockCheckId } = paramsOf<'StockCheckDetail'>(route);
    // Either query can supply the check, so the figures don't depend on the surplus query alone.
    const check = stockCheckOver.stockCheck ?? stockCheckUncheck.stockCheck;
    const approvals = [stockCheckOver, stockCheckUncheck].map((query) => query.stockCheck?.creationAuditing);
    // One pending answer is enough. Without an approval in either answer this is false, and the
    // rolls are treated as after a decision.
    const isPending = approvals.some((approval) => approval?.status === 'pending');

    const { codes, count } = useStockCount({
      stockCheckId,
      positionId: check?.stockPosition?.id,
    });

    const surplusRows = pagedRows(stockCheckOver, 'stockCheck.overcheckedBatchCloths');
    const lossRows = pagedRows(stockCheckUncheck, 'stockCheck.uncheckedBatchCloths');
    // Marking copies every roll. Without the memo each render would hand new arrays to the lists
    // and to useBatch, though nothing has changed.
    const surplus = useMemo(() => mark(surplusRows.data, true), [surplusRows.data]);
    const losses = useMemo(() => mark(lossRows.data, false), [lossRows.data]);
    const shown = useMemo(() => [...(surplus ?? []), ...(losses ?? [])], [surplus, losses]);
    const { batchOperate, checkedValues, onChangeChecked, uncheck, startBatch, endBatch } = useBatch(shown);

    /** Before the decision a surplus was counted by mistake and a loss overlooked; after it, both are true. */
    const isVoided = useNewest((roll: StrayRoll) => roll.overchecked === isPending);
    // While approval is pending, a surplus roll gives true === true and is voided, and a loss
    // gives false === true and is counted. After the decision isPending is false, so the surplus
    // is counted and the loss voided.
    const settling = useSettling({
      stockCheckId,
      isVoided,
      count,
      // Both are asked again because each brings its own rolls, its own total and its own copy of
      // the approval.
      refresh: () => Promise.all([stockCheckOver.refetch(), stockCheckUncheck.refetch()]),
      onSettled: endBatch,
      onPicked: uncheck,
    });

    // Label and operation follow the same comparison as isVoided; if one changes, the other must
    // too, or a tile would announce something else than what is done. The selection is among the
    // dependencies because the tiles show which rolls are checked.
    const drawRoll = useCallback(
      (roll: StrayRoll) => (
        <ScannedClothChips
          data={roll}
          status={typeToLabel(roll.stockStatusLabel)}
          {...looks[roll.overchecked ? 'surplus' : 'loss']}
          deletes={roll.overchecked === isPending ? '作废' : '盘仓'}
          onDelete={sends(
            roll.overchecked === isPending ? 'deleteBatchCloth' : 'checkBatchCloth',
            settling.settle,
          )}
          multiMode={batchOperate}
          checkedValues={checkedValues}
          changeSelectedItem={onChangeChecked}
        />
      ),
      [isPending, batchOperate, checkedValues],
    );

    // Only a surplus query that has finished without a check leads here; while it loads, the
    // normal screen is drawn with zeros. The return has to stay below the hooks, which must run in
    // the same order on every render.
    if (!stockCheckOver.stockCheck && !stockCheckOver.loading) {
      return (
        <View style={FormScreenStyles.container}>
          <ScanNavBar codes={{ active: false }} title="仓位盘点" />
          <MissingRecord query={stockCheckOver} />
        </View>
      );
    }
    // In batch mode the bar offers cancelling and submitting the checked rolls. Otherwise a batch
    // can be started only when there are losses, and it starts with the operation that counts
    // rolls in. The field for typing codes needs both a pending approval and a viewer who is
    // offered that operation.
    return (
      <View style={FormScreenStyles.container}>
        <ScanNavBar
          codes={codes}
          title="仓位盘点"
          end={batchOperate && { title: '取消', onPress: endBatch }}
          link={
            batchOperate
              ? { title: '提交', onPress: () => settling.settleAll(checkedValues) }
              : !!losses?.length && { title: '批量操作', onPress: startBatch('checkBatchCloth') }
          }
        />
        {isPending && offers({ change: 'checkBatchCloth' }) && (
          <ScanInput codes={codes} placeholder="手动输入布匹码" />
        )}
        <CountProgress check={check}>
          <View style={styles.halves}>
            <Text style={styles.half}>
              盘盈匹数: {stockCheckOver.stockCheck?.overcheckedBatchClothsCount ?? 0}
            </Text>
            <Text style={styles.half}>
              盘亏匹数: {stockCheckUncheck.stockCheck?.uncheckedBatchClothsCount ?? 0}
            </Text>
          </View>
        </CountProgress>
        <SummaryBar content="绿色代表盘盈，红色代表盘亏" />
        <View style={styles.lists}>
          <PaginatedList
            {...surplusRows}
            data={surplus}
            numColumns={2}
            renderItem={drawRoll}
            ListEmptyComponent={<NoChips>没有盘盈</NoChips>}
          />
          <View style={styles.between} />
          <PaginatedList
            {...lossRows}
            data={losses}
            numColumns={2}
            renderItem={drawRoll}
            ListEmptyComponent={<NoChips>没有盘亏</NoChips>}
          />
        </View>
        <ApprovalBar approval={check?.creationAuditing} route={route} />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  halves: { flexDirection: 'row' },
  half: { ...Texts.text, flex: 1, textAlign: 'center' },
  lists: { flex: 1, flexDirection: 'row', paddingHorizontal: 4 },
  between: { width: 1, marginHorizontal: 3, backgroundColor: Colors.border },
});

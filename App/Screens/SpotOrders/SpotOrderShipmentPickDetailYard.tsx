/*
 * Takes roll codes from a scanner or from typing and picks the rolls for a shipment or removes
 * them, depending on the mode. `useCodes` passes each code to `take`, which has `useYardMoves`
 * make the change; a picked roll is then added to the shipment held by `useYard`. The lines and
 * their rolls are flattened into one list of rows, so scrolling works by position in that list.
 * Finishing waits for the codes still under way and leaves the screen only if no new one has
 * failed.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { PaginatedList, type PaginatedListRef } from '@/Components/Lists/PaginatedList';
import { MissingRecord } from '@/Components/MissingRecord';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { TextButton } from '@/Components/TextButton';
import { withData } from '@/Data/withData';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { ScanNavBar } from '@/Scanning/Codes/ScanNavBar';
import { scanSound } from '@/Scanning/Codes/scanSound';
import { useCodes } from '@/Scanning/Codes/useCodes';
import { useStayForCodes } from '@/Scanning/Codes/useStayForCodes';
import { leave, paramsOf } from '@/Store/navigation';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { Colors } from '@/Theme/Themes';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';
import { type RollsToStep, rollsToStep } from './RollStepper';
import { isGranted, showRemainPick } from './spotOrderQuantityRules';
import { showPickingFinish } from './spotOrderShipmentDetailRules';
import { fetchSpotOrderShipmentInYardDetail, spotOrderShipmentPermission } from './spotOrderShipmentQueries';
import { useYard } from './useYard';
import { useYardMoves } from './useYardMoves';
import { YardLineFacts } from './YardLineFacts';
import { YardNavigatorSheet } from './YardNavigatorSheet';
import { YardRollRow } from './YardRollRow';
import { type YardLine, type YardRoll, yardRows } from './yardRolls';

/**
 * `other` is the mode that the link in the navigation bar switches to; its title is also read from
 * there.
 */
const modes = {
  pick: { title: '配货模式', other: 'remove' },
  remove: { title: '移除模式', other: 'pick' },
} as const;

/** Picks rolls for all lines of a shipment by their codes, or takes them off again. */
export const SpotOrderShipmentPickDetailYard = withData(
  [fetchSpotOrderShipmentInYardDetail, spotOrderShipmentPermission],
  function SpotOrderShipmentPickDetailYard({
    spotOrderShipmentInYardDetail: query,
    spotOrderShipmentPermission: { permission },
    route,
  }) {
    const { shipmentId, index = 0 } = paramsOf<'SpotOrderShipmentPickDetailYard'>(route);
    const { shipment, add, refresh } = useYard(query);
    const items = shipment?.items ?? [];
    const [mode, setMode] = useState<keyof typeof modes>('pick');
    const [folded, setFolded] = useState<readonly string[]>([]);
    const [finishing, setFinishing] = useState(false);
    const [stepping, setStepping] = useState<RollsToStep>();

    const moves = useYardMoves(shipmentId, shipment?.status, refresh);

    // Without this rule all lines are open, whatever `folded` contains, and the fold buttons
    // belong to lines that can't be closed.
    const canFold = showRemainPick(shipment?.status, permission);
    const isOpen = ({ id }: YardLine) => !canFold || !folded.includes(id);
    // A line can have hundreds of rolls: each four are a row of their own.
    const rows = items.flatMap((line) => [{ id: line.id, line }, ...(isOpen(line) ? yardRows(line) : [])]);
    const list = useRef<PaginatedListRef>(null);
    // The first row of a line carries the id of that line, which is how it is found. If line A is
    // open with eight rolls, its rolls fill rows 1 and 2 and line B is at 3; with A folded, B is
    // at 1. A line that isn't found gives -1, which is raised to 0, the top. `useNewest` lets the
    // timer and the code handler below reach the rows of the latest render.
    const scrollTo = useNewest((line?: YardLine) => {
      const at = rows.findIndex(({ id }) => id === line?.id);
      if (rows.length) void list.current?.scrollToIndex({ index: Math.max(0, at), animated: true });
    });
    const isThere = !!shipment;
    // Runs when the shipment first arrives, not on later changes of its lines, so adding a roll
    // doesn't pull the list back to the starting line. Index 0 needs no scrolling, as the list
    // begins there. The timer is cleared if the screen goes away within the 300 ms.
    useEffect(() => {
      if (!index || !isThere) return;
      const timer = setTimeout(() => scrollTo(items[index]), 300);
      return () => clearTimeout(timer);
    }, [isThere]);

    const codes = useCodes(
      {
        cloth: {
          // Success is told only after the server has answered: if the move throws, the toast and
          // the sound below it are skipped.
          async take(code: string, read) {
            // The mode is read from what came with the code and not from the state, which the user
            // may have switched since.
            if (read.mode === 'pick') {
              const roll = await moves.pick(code);
              add(roll);
              Toast.short('布匹添加成功');
              scrollTo(items.find(({ productVariant }) => productVariant.id === roll?.productVariant?.id));
            } else {
              // Unlike a pick, a removal neither adds a roll here nor scrolls the list.
              await moves.remove(code);
              Toast.short('布匹删除成功');
            }
            scanSound.success({});
          },
        },
      },
      { mode },
    );

    useStayForCodes(codes);

    // `finish` calls this before and after a wait. Reading `codes.failures` directly would give it
    // the list from the render in which the button was pressed both times.
    const failures = useNewest(() => codes.failures);
    // Old failures don't hold the user back, new ones do. With failure a known at the press and b
    // added during the wait, the screen stays open; with only a in the list afterwards, it closes.
    // The comparison is by identity, so it relies on an old failure remaining the same object.
    const finish = async () => {
      const known = failures();
      setFinishing(true);
      await codes.settled();
      setFinishing(false);
      // A roll that was refused at the last moment would go along with the others.
      if (failures().some((failed) => !known.includes(failed))) return;
      // The last codes may have taken so long that the user went back by himself.
      leave(route.key);
    };
    // `folded` holds the ids of closed lines, so a line that isn't in it is open, as all are at
    // the start.
    const turnFold = ({ id }: YardLine) =>
      setFolded(folded.includes(id) ? folded.filter((each) => each !== id) : [...folded, id]);
    const removeTouched = useNewest(moves.removeTouched);
    // Works out the rolls to step through from the lines as they are when a roll is touched. A
    // defined `stepping` is what the navigator sheet gets as `given`, and closing sets it back to
    // undefined.
    const step = useNewest((roll: YardRoll) => setStepping(rollsToStep(items, roll)));

    // A row that has `rolls` is a group of rolls, and any other is the head of a line. The remove
    // handler is passed down only with the `allocate_functions` permission; without it the row
    // gets undefined.
    return (
      <View style={TabbedDetailStyles.container}>
        <ScanNavBar
          codes={codes}
          steady
          title={`批量配货-${modes[mode].title}`}
          link={{ title: modes[modes[mode].other].title, onPress: () => setMode(modes[mode].other) }}
        />
        <ScanInput codes={codes} placeholder="使用码枪扫描或手动输入布匹号" />
        {shipment ? (
          <PaginatedList
            ref={list}
            data={rows}
            noRefresh
            renderItem={(row) =>
              'rolls' in row ? (
                <YardRollRow
                  row={row}
                  onOpen={step}
                  onRemove={isGranted(permission, 'allocate_functions') ? removeTouched : undefined}
                />
              ) : (
                <View style={styles.line}>
                  <YardLineFacts
                    line={row.line}
                    status={shipment.status}
                    permissions={permission}
                    progress={canFold}
                  >
                    <TextButton
                      title={isOpen(row.line) ? '收起' : '展开'}
                      fontSize={14}
                      onPress={() => turnFold(row.line)}
                    />
                  </YardLineFacts>
                </View>
              )
            }
          />
        ) : (
          <MissingRecord query={query} />
        )}
        {showPickingFinish(shipment?.status, permission) && (
          <ScreenFooter>
            <Button
              title={`确定(${shipment!.allocatedBatchCount}匹/${shipment!.expectedBatchCount}匹)`}
              busy={finishing}
              onPress={finish}
            />
          </ScreenFooter>
        )}
        <YardNavigatorSheet given={stepping} onStep={setStepping} onClose={() => setStepping(undefined)} />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  line: { marginTop: 10, padding: 12, backgroundColor: Colors.snow },
});

/*
 * Shows the rolls of a shipment in a sheet, one line per page, with facts above and the list of
 * rolls below. The outer component owns the sheet and remembers a request to pick; the inner one
 * owns the current page and the roll being stepped through. A request to pick first closes the
 * sheet and is passed on only once the sheet is hidden. Touching a roll opens a panel at the
 * bottom that walks through the rolls of its line.
 */
import { useState } from 'react';
import { Animated, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { Pager } from '@/Components/Pager';
import { ModalHeader } from '@/Components/Sheets/ModalHeader';
import { SlidingSheet } from '@/Components/Sheets/SlidingSheet';
import { TextButton } from '@/Components/TextButton';
import { useGlide } from '@/Components/useGlide';
import { Colors, Shades } from '@/Theme/Themes';
import type { StatusSpotOrderShipment } from '@/Utilities/shipmentSteps';
import { useNewest } from '@/Utilities/useNewest';
import { RollStepper, type RollsToStep, rollsToStep } from './RollStepper';
import {
  isGranted,
  type SpotOrderPermission,
  showRemainPickAndPickingStatus,
} from './spotOrderQuantityRules';
import { showPickBatchCloths } from './spotOrderShipmentDetailRules';
import { YardLineFacts } from './YardLineFacts';
import { YardRollRow } from './YardRollRow';
import { type YardLine, type YardRoll, yardRows } from './yardRolls';

/**
 * index and the argument of pickDetailYard are both positions in data, counted from 0. onClose has
 * to make the owner set visible to false, since nothing here hides the sheet by itself.
 */
type Props = {
  visible: boolean;
  onClose: () => void;
  /** The lines of the shipment, and the one to begin with. */
  data: readonly YardLine[];
  index: number;
  status: StatusSpotOrderShipment;
  permissions: SpotOrderPermission;
  cancelPickBatchCloth: (code: string) => void;
  /** Leads to where rolls are picked for a line. */
  pickDetailYard: (index: number) => void;
};

/** The rolls of a shipment, line by line. */
export function DetailYardStatusModal({ visible, onClose, pickDetailYard, ...shown }: Props) {
  const { height } = useWindowDimensions();
  // The line to pick for once the sheet is gone; undefined when it is closed for any other reason.
  const [next, setNext] = useState<number>();
  return (
    <SlidingSheet
      visible={visible}
      onPressBeside={onClose}
      onBack={onClose}
      onHidden={() => {
        // Compared with undefined because 0 is the first line and a plain truth test would drop
        // it.
        if (next !== undefined) pickDetailYard(next);
        // Cleared so that closing the sheet normally next time does not lead to picking again.
        setNext(undefined);
      }}
      style={{ height: height - 100 }}
    >
      <Yards
        {...shown}
        onClose={onClose}
        onPick={(index) => {
          // Only noted here. Calling pickDetailYard at once would lead away while the sheet is
          // still open.
          setNext(index);
          onClose();
        }}
      />
    </SlidingSheet>
  );
}

/**
 * Without pickDetailYard the inner part cannot skip the wait for the sheet to hide; it can only
 * ask through onPick.
 */
type YardsProps = Omit<Props, 'visible' | 'pickDetailYard'> & { onPick: (index: number) => void };

function Yards({ data, index, status, permissions, cancelPickBatchCloth, onClose, onPick }: YardsProps) {
  // index counts only when this component mounts. Later changes of the prop do not turn the page.
  const [page, setPage] = useState(index);
  const [stepping, setStepping] = useState<RollsToStep>();
  // Drives the panel from 240 below its place up to 0. The panel is rendered only while stepping
  // is set, so it disappears at once on closing instead of sliding down.
  const risen = useGlide(!!stepping, 191);
  // Undefined when data is empty or has shrunk below the page, hence the fallback to an empty
  // list. Its id is also the key of the list, which therefore starts afresh for each line.
  const line = data[page];
  // Used twice: the facts show the progress, and the pager grows from 170 to 220 to hold it.
  const progress = showRemainPickAndPickingStatus(status, permissions);
  const remove = useNewest(cancelPickBatchCloth);
  // Takes a snapshot of the line's rolls at the touch, so later changes of data do not reach the
  // open panel.
  const step = useNewest((roll: YardRoll) => setStepping(rollsToStep(data, roll)));
  return (
    <>
      <ModalHeader
        title="查看细码"
        onLeave={onClose}
        leaveIcon="close"
        left={
          showPickBatchCloths(status, permissions) && (
            <TextButton title="配货" fontSize={14} onPress={() => onPick(page)} />
          )
        }
        right={<TextButton title="确认" fontSize={14} onPress={onClose} />}
      />
      <View style={{ height: progress ? 220 : 170 }}>
        <Pager
          index={page}
          onChange={(turned) => {
            setPage(turned);
            // The panel holds rolls of the line just left, so it must not stay open over another
            // one.
            setStepping(undefined);
          }}
        >
          {data.map((each) => (
            <ScrollView key={each.id} contentContainerStyle={styles.card}>
              <YardLineFacts line={each} status={status} permissions={permissions} progress={progress} />
            </ScrollView>
          ))}
        </Pager>
      </View>
      <View style={styles.marks}>
        {data.length > 1 &&
          data.map(({ id }) => <View key={id} style={[styles.mark, id === line?.id && styles.current]} />)}
      </View>
      <PaginatedList
        key={line?.id}
        data={line ? yardRows(line) : []}
        noRefresh
        ListEmptyComponent={null}
        renderItem={(row) => (
          <YardRollRow
            row={row}
            onOpen={step}
            onRemove={isGranted(permissions, 'allocate_functions') ? remove : undefined}
          />
        )}
        listStyle={styles.rolls}
      />
      {stepping && (
        <Animated.View
          style={{
            backgroundColor: Colors.snow,
            transform: [{ translateY: risen.interpolate({ inputRange: [0, 1], outputRange: [240, 0] }) }],
          }}
        >
          <RollStepper {...stepping} onStep={setStepping} onClose={() => setStepping(undefined)} />
        </Animated.View>
      )}
    </>
  );
}

/**
 * Marks are 25 wide with gaps of 2: 13 of them take 349, while 14 take 376 and have to shrink on a
 * width of 375.
 */
const styles = StyleSheet.create({
  card: { padding: 12 },
  marks: { height: 16, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 2 },
  // Many lines share the width.
  mark: { width: 25, flexShrink: 1, height: 2, backgroundColor: Shades.track },
  current: { backgroundColor: Shades.yardFigure },
  rolls: { backgroundColor: '#EFF0F1' },
});

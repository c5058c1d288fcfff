/*
 * Shows one screen on which rolls are picked for all lines of a shipment or a transfer. The two
 * exported components differ in their query and in how they find the lines in its answer;
 * `DocumentPicking` decides whether the page can open and keeps it open, and `BatchPicking` draws
 * it. There `usePicking` supplies what the parts share: the scanned codes, the line in view and
 * the functions that pick and remove. The tabs turn to another line, and a roll handed to
 * `setAtWork` goes to `RollOperations`.
 */
import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { MissingPage } from '@/Components/MissingRecord';
import type { Sheet } from '@/Components/Sheets/BottomSheetModal';
import { PickerModal } from '@/Components/Sheets/PickerModal';
import { TabButtons } from '@/Components/Tabs/TabButtons';
import type { ShipmentProductsQuery, TransferShipmentQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { ScanNavBar } from '@/Scanning/Codes/ScanNavBar';
import { navigate } from '@/Store/navigation';
import { Colors, Shades, Texts } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';
import { floatNumberToFixed, getPercentage } from '@/Utilities/numbers';
import { fetchShipmentProducts } from '../Shipments/shipmentQueries';
import { fetchTransferShipment } from '../Transfers/transferQueries';
import { lineTitle } from './linesToPick';
import { PickedPackages } from './PickedPackages';
import { PickedRolls } from './PickedRolls';
import { shipmentLines, transferLines } from './pickingKinds';
import { type RollAtWork, RollOperations } from './RollOperations';
import { type ShipmentLine, wantedRolls } from './shipmentLine';
import { type PickingLine, usePicking } from './usePicking';

/**
 * `as const` keeps the values literal, so `ViewName` comes out as 'cloth' | 'package' and a
 * further view needs only an entry here and its branch in the page.
 */
const views = [
  { value: 'cloth', label: '细码视图' },
  { value: 'package', label: '包号视图' },
] as const;

type ViewName = (typeof views)[number]['value'];

/** Picks rolls for all lines of a shipment: each finds its line by itself. */
export const BatchPickingStorageForShipment = withData(
  [fetchShipmentProducts],
  function BatchPickingStorageForShipment({ shipmentProducts: query }) {
    // Lines in any other status are left out, so one that leaves 'picking' loses its tab with the
    // next answer. Without a shipment the result is undefined, not an empty list.
    const linesOf = ({ shipment }: Partial<ShipmentProductsQuery>) =>
      shipment?.items.filter(({ status }) => status === 'picking');
    return <DocumentPicking query={query} id={query.shipment?.id} linesOf={linesOf} />;
  },
);

/** Picks for all lines of a transfer, which has no packages, and whose rolls are only divided. */
export const BatchPickingStorageForTransferShipment = withData(
  [fetchTransferShipment],
  function BatchPickingStorageForTransferShipment({ transferShipment: query }) {
    const linesOf = ({ transferShipment }: Partial<TransferShipmentQuery>) => transferShipment?.items;
    return <DocumentPicking query={query} id={query.transferShipment?.id} linesOf={linesOf} isTransfer />;
  },
);

/**
 * Joins what `usePicking` needs of a line with what `lineTitle` reads. Taking the latter from the
 * function's own parameter keeps the two in step.
 */
type Line = PickingLine & Parameters<typeof lineTitle>[0];

type Document<Answer> = {
  /** That of the document's own page, so that its lines are known already. */
  query: Partial<Answer> & {
    loading: boolean;
    error?: Error;
    refetch: () => Promise<Answer>;
  };
  id?: string;
  /**
   * Gets both the partial answer of a render and the full one of a refetch, so it has to cope with
   * a missing document.
   */
  linesOf: (answer: Partial<Answer>) => readonly Line[] | undefined;
  isTransfer?: boolean;
};

/** Follows the lines of the document: others add some, and void some, while its rolls are picked. */
function DocumentPicking<Answer>({ query, id, linesOf, isTransfer }: Document<Answer>) {
  const lines = linesOf(query);
  // Remembers that there were lines once. When the last of them is finished and the list shrinks
  // from one to none, the page stays with an empty list; going back to `MissingPage` would unmount
  // it and lose the state of the picking.
  const [wasOpen, setOpen] = useState(false);
  // Setting state while rendering makes React render this component again at once, before its
  // children. The check of `wasOpen` ends that after one round.
  if (lines?.length && !wasOpen) setOpen(true);
  if (!id || !wasOpen) return <MissingPage title="配货" query={query} />;
  return (
    <BatchPicking
      id={id}
      lines={lines ?? []}
      linesNow={async () => linesOf(await query.refetch()) ?? []}
      isTransfer={isTransfer}
    />
  );
}

type Props = {
  id: string;
  lines: readonly Line[];
  /**
   * Asks the server again, whereas `lines` are those of the latest render and may lag behind what
   * others have changed.
   */
  linesNow: () => Promise<readonly Line[]>;
  isTransfer?: boolean;
};

function BatchPicking({ id, lines, linesNow, isTransfer = false }: Props) {
  const { bottom } = useSafeAreaInsets();
  const [view, setView] = useState<ViewName>('cloth');
  const [isEntering, setEntering] = useState(true);
  // The roll whose operations are open; undefined means none, which is what closing sets.
  const [atWork, setAtWork] = useState<RollAtWork>();
  const chooser = useRef<Pick<Sheet, 'show'>>(null);

  // Each exported component passes a fixed `isTransfer`, so the kind doesn't change while the page
  // is mounted. For a transfer, `shipmentId` holds the transfer's id.
  const picking = usePicking(isTransfer ? transferLines : shipmentLines, {
    lines,
    linesNow,
    byVariant: true,
    shipmentId: id,
  });
  const { codes, shown, lineId } = picking;
  const line = shown?.line;
  // The totals come from the last line's shipment and not from the document's query. As long as
  // there is none, the foot shows '…' for the count.
  const shipment = picking.lastLine?.shipment;

  return (
    <View style={styles.page}>
      <ScanNavBar
        codes={codes}
        title="配货"
        {...(!isTransfer && {
          detail: views.find(({ value }) => value === view)?.label,
          // The ref is read at the press, not while rendering, when the sheet may not be mounted
          // yet. A transfer gets no such button and so stays in the 'cloth' view.
          onDetail: () => chooser.current?.show(),
        })}
        link={{ title: isEntering ? '结束录入' : '录入布匹', onPress: () => setEntering(!isEntering) }}
      />
      <PickerModal ref={chooser} title="视图选择" data={views} value={view} onSubmit={setView} />
      {isEntering && <ScanInput codes={codes} placeholder="使用码枪或手动输入布匹编号" />}
      {view === 'cloth' ? (
        <>
          <TabButtons
            buttons={lines.map((each) => ({
              id: each.id,
              title: lineTitle(each),
              isSelected: each.id === lineId,
              onClick: picking.turnToLine,
            }))}
          />
          {line && !isTransfer && <Progress line={line} />}
          <PickedRolls
            picking={picking}
            onOpen={({ code }) => navigate('BatchClothDetail', { code })}
            onOperate={setAtWork}
            operation={isTransfer ? '分匹' : undefined}
            onRemove={picking.remove}
          />
        </>
      ) : (
        <PickedPackages packages={shipment?.packages} onRemove={picking.removePackage} />
      )}
      <View style={[styles.foot, { paddingBottom: 8 + bottom }]}>
        <Total
          title="总计已配"
          quantities={shipment?.totalLabelQuantitiesWithUnit}
          count={shipment?.shippedCount}
        />
        {view === 'cloth' && (
          <Total
            title="本产品已配"
            quantities={line?.totalLabelQuantitiesWithUnit}
            count={line?.batchCount}
          />
        )}
      </View>
      <RollOperations
        codes={codes}
        roll={atWork}
        onClose={() => setAtWork(undefined)}
        isSample={shipment?.batchCategory === 'samples'}
        only={isTransfer ? 'dividing' : undefined}
        changed={(roll) => picking.removed(roll.lineId, 0)}
        pick={isTransfer ? picking.pickAloud : picking.pick}
      />
    </View>
  );
}

function Progress({ line }: { line: ShipmentLine }) {
  // More can be allocated than was wanted. At 120 the text says 120%, but the bar stops at 100% so
  // as not to outgrow its track.
  const percentage = getPercentage(line.allocatedQuantity, line.quantity);
  return (
    <View style={styles.progress}>
      <View style={styles.figures}>
        <Text style={styles.fact}>
          {floatNumberToFixed(line.allocatedQuantity)}/{figure(line, 'quantity')}, {line.batchCount}
          {wantedRolls(line, '/')}匹
        </Text>
        <Text style={styles.fact}>{percentage}%</Text>
      </View>
      <View style={styles.track}>
        <View style={[styles.fill, { width: `${Math.min(percentage, 100)}%` }]} />
      </View>
    </View>
  );
}

type TotalProps = { title: string; quantities?: string | null; count?: number };

/**
 * Missing or empty quantities drop out together with their comma. The count uses `??`, so 0 is
 * shown as 0 and only an unknown one as '…': '12米' and 3 give '12米，3匹' after the title.
 */
const Total = ({ title, quantities, count }: TotalProps) => (
  <Text style={styles.total}>
    {title}: {quantities ? `${quantities}，` : ''}
    {count ?? '…'}匹
  </Text>
);

/**
 * The foot's lower padding isn't here, as it depends on the device: 8 plus the safe area's inset,
 * so 42 for an inset of 34. `track` and `fill` need the same height for the bar to cover its
 * track.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  progress: { marginTop: 1, backgroundColor: Colors.snow },
  track: { height: 3, backgroundColor: Shades.faintBlue },
  fill: { height: 3, backgroundColor: Colors.primary },
  figures: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 14,
    paddingVertical: 8,
  },
  fact: Texts.paragraph,
  foot: { paddingTop: 8, paddingHorizontal: 14, gap: 3, backgroundColor: Colors.snow },
  total: Texts.text,
});

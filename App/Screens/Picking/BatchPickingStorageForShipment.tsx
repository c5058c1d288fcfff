import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Sheet } from '@/Components/Sheets/BottomSheetModal';
import { PickerModal } from '@/Components/Sheets/PickerModal';
import { TabButtons } from '@/Components/Tabs/TabButtons';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { ScanNavBar } from '@/Scanning/Codes/ScanNavBar';
import type { Screen } from '@/Store/nav';
import { navigate } from '@/Store/navigation';
import { Colors, Shades, Texts } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';
import { floatNumberToFixed, getPercentage } from '@/Utilities/numbers';
import { PickedPackages } from './PickedPackages';
import { PickedRolls } from './PickedRolls';
import { shipmentLines, transferLines } from './pickingKinds';
import { type RollAtWork, RollOperations } from './RollOperations';
import type { ShipmentLine } from './shipmentLine';
import { type PickingLine, usePicking } from './usePicking';

const views = [
  { value: 'cloth', label: '细码视图' },
  { value: 'package', label: '包号视图' },
] as const;

type ViewName = (typeof views)[number]['value'];

/** Picks rolls for all lines of a shipment: each finds its line by itself. */
export const BatchPickingStorageForShipment = (screen: Screen) => <BatchPicking {...screen} />;

/** Picks for all lines of a transfer, which has no packages, and whose rolls are only divided. */
export const BatchPickingStorageForTransferShipment = (screen: Screen) => (
  <BatchPicking {...screen} isTransfer />
);

function BatchPicking({ route, isTransfer = false }: Screen & { isTransfer?: boolean }) {
  const { data, items, tabs, isSample = false } = route.params!;
  const { bottom } = useSafeAreaInsets();
  const [view, setView] = useState<ViewName>('cloth');
  const [isEntering, setEntering] = useState(true);
  const [atWork, setAtWork] = useState<RollAtWork>();
  const chooser = useRef<Pick<Sheet, 'show'>>(null);

  const picking = usePicking(isTransfer ? transferLines : shipmentLines, {
    lines: items as readonly PickingLine[],
    byVariant: true,
    shipmentId: data.id,
  });
  const { codes, shown, lineId } = picking;
  const line = shown?.line;
  const shipment = picking.lastLine?.shipment;

  return (
    <View style={styles.page}>
      <ScanNavBar
        codes={codes}
        title="配货"
        {...(!isTransfer && {
          detail: views.find(({ value }) => value === view)?.label,
          onDetail: () => chooser.current?.show(),
        })}
        link={{ title: isEntering ? '结束录入' : '录入布匹', onPress: () => setEntering(!isEntering) }}
      />
      <PickerModal ref={chooser} title="视图选择" data={views} value={view} onSubmit={setView} />
      {isEntering && <ScanInput codes={codes} placeholder="使用码枪或手动输入布匹编号" />}
      {view === 'cloth' ? (
        <>
          <TabButtons
            buttons={(tabs as readonly { id: string; title: string }[]).map((tab) => ({
              ...tab,
              isSelected: tab.id === lineId,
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
        isSample={isSample}
        only={isTransfer ? 'dividing' : undefined}
        changed={(roll) => picking.removed(roll.lineId, 0)}
        pick={isTransfer ? picking.pickAloud : picking.pick}
      />
    </View>
  );
}

function Progress({ line }: { line: ShipmentLine }) {
  const percentage = getPercentage(line.allocatedQuantity, line.quantity);
  return (
    <View style={styles.progress}>
      <View style={styles.figures}>
        <Text style={styles.fact}>
          {floatNumberToFixed(line.allocatedQuantity)}/{figure(line, 'quantity')}, {line.batchCount}/
          {line.expectedBatchCount}匹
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

const Total = ({ title, quantities, count }: TotalProps) => (
  <Text style={styles.total}>
    {title}: {quantities ? `${quantities}，` : ''}
    {count ?? '…'}匹
  </Text>
);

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

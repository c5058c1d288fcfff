/*
 * Runs the screen on which rolls are scanned onto one line of a shipment or a transfer, or taken
 * off it. `usePicking` does the work and holds the page, while this screen holds the mode, the
 * window for a typed length and the rolls whose quantity is to be corrected. A scan goes from
 * `ScanInput` through `codes` to the picking, and a picked roll may then come back through
 * `onPicked` for the correction dialog. Tiles carry the last two digits of their place, so 7 reads
 * 07, and both 31 and 131 read 31.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { PercentageBar } from '@/Components/Display/PercentageBar';
import { withUnits } from '@/Components/Display/withUnits';
import { SortButton } from '@/Components/Filters/SortButton';
import { ToggleField } from '@/Components/Inputs/ToggleField';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { TextButton } from '@/Components/TextButton';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { ScanNavBar } from '@/Scanning/Codes/ScanNavBar';
import type { Screen } from '@/Store/nav';
import { navigate, paramsOf } from '@/Store/navigation';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';
import { getPercentage } from '@/Utilities/numbers';
import { ManualOutStorage } from './ManualOutStorage';
import { PickedRolls } from './PickedRolls';
import { shipmentLines, transferLines } from './pickingKinds';
import { type RollAtWork, RollOperations } from './RollOperations';
import { allocatedText, type ShipmentLine, wantedRolls } from './shipmentLine';
import { usePicking } from './usePicking';
import { useWaitingCode } from './useWaitingCode';

/** Two digits: the place of a roll among a hundred. */
const lastDigits = (place: number) => String(place).padStart(2, '0').slice(-2);

/** Picks rolls for one line of a shipment. */
export const PickingStorage = (screen: Screen) => <LinePicking {...screen} />;

/** Picks rolls for one line of a transfer, where they stay as they are. */
export const TransferShipmentPickingStorage = (screen: Screen) => <LinePicking {...screen} isTransfer />;

/**
 * Both kinds share this body. For a transfer, the lines are of another kind, rolls can't be
 * operated on, the toggle for correcting quantities and the cutting are left out, and stock is
 * offered from all warehouses.
 */
function LinePicking({ route, isTransfer = false }: Screen & { isTransfer?: boolean }) {
  // The line as the screen before passed it. It is used for its id and for opening a roll; the
  // figures on show come from `picking`.
  const { product } = paramsOf<'PickingStorage'>(route);
  // Goes to `usePicking`, and decides whether typing a length is offered.
  const [mode, setMode] = useState<'add' | 'remove'>('add');
  // While set, each roll that is picked is also put in line for the dialog in which its quantity
  // is corrected.
  const [corrects, setCorrects] = useState(false);
  /** The first one is in the dialog. Further ones may be picked while its quantity is typed. */
  const [atWork, setAtWork] = useState<readonly RollAtWork[]>([]);
  // While the window is open the dialog gets no roll. Those in `atWork` stay there and come up
  // once it is closed.
  const [isManual, setManual] = useState(false);

  const picking = usePicking(isTransfer ? transferLines : shipmentLines, {
    lines: [product],
    mode,
    tellsOnce: true,
    // Adds to the newest list, since several rolls can be picked before the next render and none
    // may be lost. Closing the dialog drops the first, so with A and B waiting, B comes up after
    // A. Operating on a roll from the list puts that one in place of the whole queue.
    onPicked(roll) {
      if (corrects) setAtWork((rolls) => [...rolls, { ...roll, lineId: product.id, isNew: true }]);
    },
  });
  // `line` is missing while nothing is shown. The window is drawn from `lastLine` instead, so it
  // doesn't depend on `shown`; only the buttons that open it are disabled without `line`.
  const { codes, shown, lastLine, direction } = picking;
  const line = shown?.line;
  // Feeds the scan field with a roll that was made but not picked, so that it can be tried again
  // from there.
  const waiting = useWaitingCode(picking.waiting);
  // Governs the button in the scan field and the one in the footer alike. In remove mode there is
  // nothing to make, and an open camera needs the room.
  const canType = mode === 'add' && !codes.cameraOpen;
  const shipment = line?.shipment;

  // False as long as the shipment isn't known. For samples, the search in stock doesn't filter by
  // `sample`, while for others it asks for rolls that aren't samples. It also decides how the
  // rolls to cut from are sorted.
  const isSample = shipment?.batchCategory === 'samples';
  // Narrows the search for a shipment to its own warehouse, both for rolls in stock and for those
  // to cut.
  const warehouseId = shipment?.warehouse?.id;

  // A function rather than a value, so that a missing warehouse or position becomes an error only
  // when a position is really needed, and not while the screen is drawn. The warehouse is tested
  // first because the position is read from it.
  const position = () => {
    if (!shipment?.warehouse) throw new Error('请选择出仓单仓库后再手动出仓');
    const { defaultPosition } = shipment.warehouse;
    if (!defaultPosition) throw new Error('出仓单仓库无默认仓位，请设置后操作');
    return defaultPosition.id;
  };

  return (
    <View style={styles.page}>
      <ScanNavBar
        codes={codes}
        title="配货"
        detail={mode === 'add' ? '增加细码' : '减少细码'}
        link={{
          title: mode === 'add' ? '减码模式' : '增码模式',
          // Switching to remove mode also takes away the buttons for a typed length, through
          // `canType`.
          onPress: () => setMode(mode === 'add' ? 'remove' : 'add'),
        }}
      />
      <ScanInput codes={codes} placeholder="使用码枪或手动输入布匹编号" {...waiting}>
        {canType && <TextButton title="手动出仓" disabled={!line} onPress={() => setManual(true)} />}
      </ScanInput>
      <PickedRolls
        picking={picking}
        numberOf={lastDigits}
        onOpen={({ code }) => navigate('BatchClothDetail', { code, product })}
        onOperate={isTransfer ? undefined : (roll) => setAtWork([roll])}
        onRemove={picking.remove}
        header={
          <View>
            <View style={styles.card}>
              {line && <Progress line={line} />}
              {!isTransfer && (
                <ToggleField label="是否设为更新数量模式" checked={corrects} onChange={setCorrects} />
              )}
            </View>
            <View style={styles.title}>
              <Text style={styles.titleText}>布匹列表</Text>
              <SortButton
                title="配货时间"
                direction={direction}
                onPress={() => void picking.sort(direction === 'DESC' ? 'ASC' : 'DESC')}
              />
            </View>
          </View>
        }
      />
      {canType && (
        <ScreenFooter>
          <Button title="手动出仓" look="ghost" disabled={!line} onPress={() => setManual(true)} />
        </ScreenFooter>
      )}
      {lastLine && (
        <ManualOutStorage
          open={isManual}
          onClose={() => setManual(false)}
          picking={picking}
          product={lastLine}
          unitLabel={lastLine.quantityUnitLabel}
          hasRolls={!!lastLine.batchCount}
          firstRoll={shown?.rolls[0]}
          picked={`${lastLine.batchCount} 匹 ${allocatedText(lastLine)}`}
          warehouse={lastLine.shipment.warehouse}
          noWarehouse={`请选择${isTransfer ? '调仓单来源' : '出仓单'}仓库后再手动出仓`}
          // A transfer takes rolls from any warehouse, and none is cut for it.
          inStock={{
            filter: {
              warehouseId: isTransfer ? null : warehouseId,
              sample: isSample ? null : false,
              inStore: true,
            },
          }}
          toCut={
            isTransfer
              ? undefined
              : {
                  filter: { warehouseId, stockStatus: 'in_stock' },
                  list: { orderBy: { field: isSample ? 'CreatedAt' : 'Sample', direction: 'DESC' } },
                  sample: isSample,
                }
          }
        />
      )}
      <RollOperations
        codes={codes}
        // The dialog would open under the fingers of who types the next length.
        roll={isManual ? undefined : atWork[0]}
        onClose={() => setAtWork(atWork.slice(1))}
        isSample={isSample}
        position={position}
        changed={() => picking.refresh()}
        pick={picking.pickAloud}
      />
    </View>
  );
}

/** How much of the line is picked. */
function Progress({ line }: { line: ShipmentLine }) {
  // The second quantity is shown in brackets only if its text differs from the first, so a line
  // with one unit doesn't show the same figure twice.
  const { productVariant, quantity, allocatedQuantity, allocatedSecondaryQuantityWithUnit: second } = line;
  // `??` falls back to the pictures of the variant only where the line has no list at all. A list
  // that is there but empty stays empty.
  const images = (line.images ?? productVariant.availableImages).map(({ url }) => url);
  return (
    <View style={styles.progress}>
      <View style={styles.product}>
        <View style={styles.texts}>
          <Text style={styles.name}>{productVariant.name}</Text>
          <View style={styles.facts}>
            {productVariant.rawCloth && <Text style={styles.fact}>坯布 {productVariant.rawCloth.name}</Text>}
            {!!productVariant.variantCode && (
              <Text style={styles.fact}>颜色 {productVariant.variantCode}</Text>
            )}
          </View>
        </View>
        <ImageGallery images={images} photoWidth={44} />
      </View>
      <View style={styles.figures}>
        <View style={styles.quantities}>
          <Text style={styles.fact}>
            已配 <Text style={styles.figure}>{withUnits(allocatedText(line))}</Text>
            {second && second !== allocatedText(line) ? ` (${second})` : ''}
          </Text>
          <Text style={styles.fact}>总数量 {withUnits(figure(line, 'quantity'))}</Text>
        </View>
        <Text style={styles.fact}>
          <Text style={styles.count}>{line.batchCount}</Text>
          {wantedRolls(line, ' / ')} 匹
        </Text>
      </View>
      <View style={styles.bar}>
        <PercentageBar percentage={getPercentage(allocatedQuantity, quantity)} />
      </View>
    </View>
  );
}

/**
 * `card` needs `overflow: 'hidden'` because `progress` inside it has a background of its own,
 * whose square corners would otherwise cover the rounded ones. `quantities` takes all the room
 * left in its row and wraps its texts, which keeps long figures from pushing the count out.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  card: { marginTop: 8, marginHorizontal: 3, borderRadius: 8, overflow: 'hidden' },
  progress: { paddingHorizontal: 14, paddingVertical: 10, gap: 8, backgroundColor: Colors.snow },
  product: { flexDirection: 'row', gap: 10 },
  texts: { flex: 1, gap: 3 },
  name: Texts.title,
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12, rowGap: 3 },
  fact: Texts.quiet,
  // The count stays where it is while the quantities grow: one glances at it from scan to scan.
  figures: { flexDirection: 'row', alignItems: 'baseline', gap: 12 },
  quantities: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 12, rowGap: 3 },
  figure: { fontWeight: 'bold', color: Colors.primary },
  count: { fontSize: 20, fontWeight: 'bold', color: Colors.primary },
  bar: { flexDirection: 'row', height: 20 },
  title: {
    paddingHorizontal: Metrics.marginHorizontal,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  titleText: Texts.body,
});

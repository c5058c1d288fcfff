/*
 * Shows one line of a refund with its progress and its rolls, prints labels for the rolls and lets
 * them be chosen for a stock position. The line and its rolls come from the route and are not
 * fetched here. Choosing and putting away is left to usePutAway, whose results feed the tiles, the
 * cancel button and the buttons at the foot. Printing runs apart from that: a dialog asks for the
 * number of copies, then useSubmit checks the settings and sends the request.
 */
import { StyleSheet, Text, View } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { NavBar } from '@/Components/NavBar';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { SelectableBatchClothTile } from '@/Components/Rolls/SelectableBatchClothTile';
import { SegmentedHeaderButtons } from '@/Components/Tabs/SegmentedHeaderButtons';
import { TextButton } from '@/Components/TextButton';
import { withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { readLinkedDevice } from '@/Scanning/Devices/linkedDevice';
import { paramsOf } from '@/Store/navigation';
import { useAppSelector } from '@/Store/store';
import orderListStyles from '@/Theme/orderListStyles';
import { Colors, Shades, Texts } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import { figure } from '@/Utilities/figure';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, getPercentage } from '@/Utilities/numbers';
import { batchPrintBatchCloth } from '../queries';
import { usePutAway } from '../usePutAway';

/**
 * The part of a roll that this page reads itself; the whole object is passed on to the tile.
 */
type Roll = {
  id: string;
  code: string;
  qcStatusLabel?: Label | null;
  stockStatusLabel?: Label | null;
  unifieldLabelValue: number;
  unifieldLabelUnitLabel: Label;
};

/** A line of a refund, as the refund's own page has it. */
export type RefundLine = {
  productVariant?: { name?: string; variantCode?: string | null; variantTypeLabel?: Label | null } | null;
  images?: readonly { url: string }[] | null;
  quantity: number;
  quantityUnitLabel: Label;
  /**
   * How much has come back so far. Measured against quantity, it gives the progress, which may
   * exceed 100%.
   */
  cachedBatchQuantity?: number;
  batchCloths?: readonly Roll[];
};

const noSize = '请至个人设置页面选择打印尺寸';

/** The rolls that came back with a line of a refund: their labels are printed, and they are put into positions. */
export const ReturnedRolls = withData(
  [batchPrintBatchCloth],
  function ReturnedRolls({ batchPrintBatchCloth, navigation, route }) {
    const { product: line } = paramsOf<'RefundItemDetail'>(route);
    // The default covers a line without rolls: the list is then empty, and both the print button
    // and the buttons at the foot are left out.
    const { productVariant: variant, batchCloths: rolls = [], cachedBatchQuantity, quantity } = line;
    // Both toggle and cancel can be missing. Without toggle a pressed tile opens the roll, and
    // without cancel the title row has no button on its left.
    const { tile, toggle, cancel, buttons } = usePutAway({ shown: rolls });

    const { printSize, printSizes } = useAppSelector((state) => state.printSetting.payload);
    // The check answers true or the message to report, and the sizes are looked at before the
    // printer is. With neither set up, the message about sizes comes first.
    const { submit: print } = useSubmit({
      async check() {
        if (!printSize?.value || !printSizes?.length) return noSize;
        const { printDeviceAddress } = await readLinkedDevice();
        return printDeviceAddress ? true : '打印失败，请先到设置页面连接打印设备';
      },
      async send(printNumber: number) {
        // The address is read again here, as check hands nothing over but its verdict.
        const { printDeviceAddress } = await readLinkedDevice();
        // One request covers all rolls of the line, whatever is selected in the list, with one
        // label type for each chosen size. The assertion on the address rests on check having
        // found one.
        const input = {
          id: printDeviceAddress!,
          labelTypes: printSizes.map(({ value }) => value),
          batchClothIds: rolls.map(({ id }) => id),
          printNumber,
        };
        return batchPrintBatchCloth({ variables: { input } });
      },
      success: '创建成功，打印请求已发送',
    });
    // The number of copies travels from the pressed button through print to send as printNumber.
    // Cancelling starts nothing.
    const askForCopies = () =>
      dialog.alert({
        title: '请确认',
        message: '确认批量打印吗？',
        buttons: [
          { text: '取消', cancel: true },
          { text: '打印一张', onPress: () => void print(1) },
          { text: '打印两张', onPress: () => void print(2) },
        ],
      });

    // The tile expects a status text, which is made here from the quality label. clickBatchCloth
    // stands after the spread of tile, so it wins over a property of the same name there.
    const drawRoll = (roll: Roll) => (
      <SelectableBatchClothTile
        data={{ ...roll, status: typeToLabel(roll.qcStatusLabel) }}
        {...tile}
        clickBatchCloth={toggle ?? (() => navigation.navigate('BatchClothDetail', { code: roll.code }))}
      />
    );

    // With 30 returned of 20 the text says 150%, while the bar stops at 100% of its track.
    const percentage = getPercentage(cachedBatchQuantity, quantity);
    return (
      <View style={orderListStyles.container}>
        <NavBar
          title="布匹列表"
          leftElement={cancel && <TextButton title="取消" onPress={cancel} />}
          rightElement={rolls.length > 0 && <TextButton title="打印本页布匹" onPress={askForCopies} />}
        />
        <View style={styles.line}>
          <ImageGallery images={line.images?.map(({ url }) => url) ?? []} photoWidth={76} />
          <View style={styles.texts}>
            <Text style={styles.name}>货号：{variant?.name}</Text>
            <Text style={styles.text}>
              {typeToLabel(variant?.variantTypeLabel)}：{variant?.variantCode}
            </Text>
            <Text style={styles.text}>
              当前 / 总数量{'  '}
              <Text style={styles.current}>{floatNumberToFixed(cachedBatchQuantity)}</Text> /{' '}
              {figure(line, 'quantity')}
            </Text>
            <View style={styles.progress}>
              <View style={styles.track}>
                <View style={[styles.fill, { width: `${Math.min(percentage, 100)}%` }]} />
              </View>
              <Text style={styles.text}>{percentage}%</Text>
            </View>
          </View>
        </View>
        <PaginatedList data={rolls} numColumns={5} noRefresh renderItem={drawRoll} />
        {rolls.length > 0 && <SegmentedHeaderButtons buttons={buttons} />}
      </View>
    );
  },
);

/**
 * The fill gets its width while drawing, as a share of the track, so the track needs a width of
 * its own, which flex gives it.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: 12, padding: 15, backgroundColor: Colors.snow },
  texts: { flex: 1, gap: 5 },
  name: Texts.name,
  text: Texts.quiet,
  current: { color: Colors.primary },
  progress: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  track: { flex: 1, height: 4, borderRadius: 2, overflow: 'hidden', backgroundColor: Shades.faintBlue },
  fill: { height: '100%', borderRadius: 2, backgroundColor: Colors.primary },
});

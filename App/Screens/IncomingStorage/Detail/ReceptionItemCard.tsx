/*
 * Draws the card of one received line and offers what can be done with it. The figures of the
 * line, with those that `looseOn` sums from its stock histories, decide which entry button stands
 * out and which facts and lists appear. Voiding, colour marking and rough stock belong to the
 * parent and come in as props, while the vat day and the product photo are dealt with here. The
 * card keeps only two pieces of state, the open camera and the picture just taken, and otherwise
 * redraws from the `data` it is given.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Facts } from '@/Components/Display/Facts';
import { isEnough } from '@/Components/Display/GoodsLineCard';
import { PercentageBar } from '@/Components/Display/PercentageBar';
import { withUnits } from '@/Components/Display/withUnits';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import type { ReceptionFragment, ReceptionItemFragment } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { useLookup } from '@/Forms/records/useLookup';
import { CameraCaptureModal } from '@/Scanning/Camera/CameraCaptureModal';
import { vatDate } from '@/Screens/BatchCloths/queries';
import { useNewPicture } from '@/Screens/Products/useNewPicture';
import { navigate, opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { Colors, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { floatNumberToFixed, getPercentage } from '@/Utilities/numbers';
import { comesInRolls } from '@/Utilities/rollQuantities';
import { conversionText } from '../lineFields';
import { LineCard } from './LineCard';
import { looseOn } from './looseOn';
import type { LineActions } from './useLineActions';

/**
 * `deleteItem` is called while the card renders and its result becomes the menu entry's `onPress`,
 * so it has to return a handler. `updateItemColorTag` and `onWarehouseQuantity` act when called
 * and are therefore wrapped in functions.
 */
type Props = LineActions & {
  data: ReceptionItemFragment;
  production: ReceptionFragment['production'] | undefined;
  /** Lines may carry a coefficient by which their length follows from their weight. */
  convertSetting: boolean;
  /** The company keeps its stock by quantity, without rolls. */
  batchClothWarehouseStockMode: boolean;
  onWarehouseQuantity: (item: ReceptionItemFragment) => void;
};

/** The day with which the vats of a line's new rolls begin: that of its inspection, else today. */
function useVatDate() {
  const { vatDate: query } = useData([vatDate], {});
  // A line without an inspection task asks nothing and falls through to today. The same happens
  // when the answer holds no day or an empty one, because of `||`. The fallback has the form
  // YYYYMMDD, so 30 December 2026 gives "20261230". A failed query is not caught here, so it does
  // not turn into today's date.
  return async ({ qualityControlTask: task }: ReceptionItemFragment) => {
    const answer = task && (await query.ask({ qualityControlTaskId: task.id }));
    return answer?.vatDate?.vatDate || formatDate(new Date(), 'YYYYMMDD');
  };
}

/** A line that is there: how much of it has become rolls, and what else can be done with it. */
export function ReceptionItemCard(props: Props) {
  const { data, production, deleteItem, updateItemColorTag, onWarehouseQuantity } = props;
  const { warehouseStockHistories: rough } = data;
  // The id of the product variant, not of the line. The photo is stored under it, whereas the roll
  // list and the colour mark go by `data.id`.
  const { id } = data.productVariant;
  const [showCamera, setShowCamera] = useState(false);
  /** Taken for the line as it stands: once that is read anew it has the picture, or it was refused. */
  const [picture, setPicture] = useState<{ of: ReceptionItemFragment; uri: string }>();
  const { sendPicture } = useNewPicture({
    busy: '上传中...',
    success: '上传成功',
  });
  const dateOf = useVatDate();
  const lookUp = useLookup();
  const conversion = conversionText(data);

  /** Rolls with another line's day would be taken for that line's: without the day nothing is entered. */
  const enterRolls = sends('allocBatchClothToReception', () =>
    lookUp(async () => {
      // The day has to be awaited before the screen is opened, since it travels there as a
      // parameter. When the query throws, `opens` is never reached and the user stays on this
      // screen.
      const dyeVatDate = await dateOf(data);
      return opens('ManualReception', { data, dyeVatDate });
    }),
  );
  const showRolls = () => navigate('ReceptionItemDetail', { receptionItemId: data.id, inStore: false });
  const showRough = () => navigate('WarehouseStockHistories', { data: rough });

  const hasRough = rough.length > 0;
  const loose = looseOn(data);
  // Both parts are made numbers first, so that `+` adds and cannot join text, and a missing figure
  // counts as 0. With 40 m in rolls and 60.5 m of rough stock, 100.5 is set against the received
  // quantity.
  const stored = Number(data.completedQuantity ?? 0) + Number(loose.quantity ?? 0);
  const isStored = isEnough(getPercentage(stored, data.receivedQuantity));
  // One reason is enough: a company that keeps stock by quantity, or a category of goods that does
  // not come in rolls.
  const isLoose = props.batchClothWarehouseStockMode || !comesInRolls(data.productVariant.variantCategory);
  // False once enough is in stock, and then neither entry button is highlighted. Otherwise exactly
  // one is: for 40 of 100 m that come in rolls the value is "rolls", and the roll button turns
  // primary. Both buttons can be pressed in every case, as this changes only their look.
  const next = !isStored && (isLoose ? 'loose' : 'rolls');
  return (
    <LineCard
      data={data}
      picture={picture?.of === data ? picture.uri : undefined}
      menu={
        <PopoverMenu
          data={[
            { label: '拍摄产品照片', onPress: sends('updateProductVariant', () => setShowCamera(true)) },
            { label: '查看码单', onPress: () => navigate('ReceptionItemYardDocument', { item: data }) },
            { label: '标记颜色', onPress: sends('updateReceptionItem', () => updateItemColorTag(data)) },
            {
              label: '更新入仓信息',
              onPress: opens('ReceptionItemInfoEdit', { item: data }),
            },
            { label: '作废产品', onPress: deleteItem(data) },
          ]}
        />
      }
    >
      <Facts
        facts={[
          production && ['生产计划：', production.sn],
          data.dyeVatNumber && ['缸号：', data.dyeVatNumber],
          data.aliasName && ['款号：', data.aliasName],
          props.convertSetting && conversion && ['转换系数：', conversion],
          hasRough && [
            '粗码入仓：',
            `${figure(data, 'receivedQuantity', loose.quantity)} / ${loose.batchCount} 匹`,
          ],
        ]}
      />
      <Progress
        title="匹数"
        text={`${data.totalBatchCount} / ${data.receivedBatchCount} 匹`}
        percentage={data.batchCountProgress}
      />
      <Progress
        title="数量"
        text={`${floatNumberToFixed(data.completedQuantity)} / ${figure(data, 'receivedQuantity')}`}
        percentage={data.quantityProgress}
      />
      <View style={styles.buttons}>
        <Button
          title="录入布匹"
          look={next === 'rolls' ? 'primary' : 'ghost'}
          onPress={enterRolls}
          style={styles.button}
        />
        <Button
          title="粗码入仓"
          look={next === 'loose' ? 'primary' : 'ghost'}
          onPress={sends('updateReceptionItemStock', () => onWarehouseQuantity(data))}
          style={styles.button}
        />
        {/* Where stock is kept without rolls, there are few to look at. */}
        {(!props.batchClothWarehouseStockMode || data.totalBatchCount > 0 || !hasRough) && (
          <Button title="布匹列表" look="ghost" onPress={showRolls} style={styles.button} />
        )}
        {(props.batchClothWarehouseStockMode || hasRough) && (
          <Button title="粗码库存" look="ghost" onPress={showRough} style={styles.button} />
        )}
      </View>
      {showCamera && (
        <CameraCaptureModal
          onCancel={() => setShowCamera(false)}
          onSuccess={(capture) => {
            // The camera closes and the picture is shown before the upload has ended. The upload
            // is not awaited. The picture is tied to this very `data` object, so as soon as the
            // line arrives as a new object the comparison above fails and the local file is no
            // longer shown.
            setShowCamera(false);
            setPicture({ of: data, uri: capture.uri });
            void sendPicture({ ...capture, fileName: `${id}.jpg`, id });
          }}
        />
      )}
    </LineCard>
  );
}

/**
 * The text is shown as it was put together by the caller, and the bar is drawn from a separate
 * percentage rounded to one decimal. The two are not derived from each other here, so a caller
 * must pass figures that belong together.
 */
const Progress = (bar: { title: string; text: string; percentage: number }) => (
  <View style={styles.progress}>
    <Text style={styles.done}>
      <Text style={styles.label}>{bar.title} </Text>
      {withUnits(bar.text)}
    </Text>
    <PercentageBar percentage={floatNumberToFixed(bar.percentage, 1)} />
  </View>
);

/**
 * Two to four buttons share the row. `flexWrap` lets them break into a second one on narrow
 * screens, and `flexGrow` makes them fill whatever row they land in.
 */
const styles = StyleSheet.create({
  progress: { flexDirection: 'row', alignItems: 'center', gap: 10, marginTop: 8 },
  done: { ...Texts.text, flex: 1 },
  label: { color: Colors.description },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 12 },
  button: { flexGrow: 1, minHeight: 40, paddingHorizontal: 8 },
});

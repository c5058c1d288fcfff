/*
 * Draws the card of a line that has been sent but not yet received, using the expected figures in
 * place of the received ones. It holds no state: the facts come straight from the line, and both
 * buttons hand the line to actions that the parent supplies.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Facts } from '@/Components/Display/Facts';
import type { ReceptionItemFragment } from '@/Data/generated/graphql';
import { sends } from '@/Store/press';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { conversionText } from '../lineFields';
import { LineCard } from './LineCard';
import type { LineActions } from './useLineActions';

type Props = LineActions & { data: ReceptionItemFragment };

/** A line that is on its way: what was sent. */
export function ShippedReceptionItemCard({ data, deleteItem, updateItemColorTag }: Props) {
  // Facts without a value evaluate to null, 0 or an empty string instead of a pair, and `Facts`
  // has to leave these out. The number of vats is the exception: it is listed in any case, and
  // both a missing one and 0 read "暂无". A line with 3 expected rolls and no defective ones shows
  // "3 匹" and no row for defects.
  return (
    <LineCard data={data}>
      <Facts
        facts={[
          ['分缸数：', data.dyeVatCount || '暂无'],
          data.aliasName && ['款号：', data.aliasName],
          data.dyeVatNumber && ['缸号：', data.dyeVatNumber],
          data.colorTagLabel && ['标记颜色：', typeToLabel(data.colorTagLabel)],
          data.expectedBatchCount && ['出厂正品匹数：', `${data.expectedBatchCount} 匹`],
          data.expectedQuantity && ['出厂正品数量：', figure(data, 'expectedQuantity')],
          data.expectedDefectiveBatchCount && ['出厂次品匹数：', `${data.expectedDefectiveBatchCount} 匹`],
          data.expectedDefectiveQuantity && ['出厂次品数量：', figure(data, 'expectedDefectiveQuantity')],
          data.grossWeightIncrement && ['毛重增重：', `${data.grossWeightIncrement} kg`],
          data.netWeightDecrement && ['净重减重 ：', `${data.netWeightDecrement} kg`],
          conversionText(data) && ['转换系数：', conversionText(data)],
        ]}
      />
      <View style={styles.buttons}>
        <Button title="作废产品" onPress={deleteItem(data)} style={styles.button} />
        <Button
          title="更新颜色"
          look="ghost"
          onPress={sends('updateReceptionItem', () => updateItemColorTag(data))}
          style={styles.button}
        />
      </View>
    </LineCard>
  );
}

/**
 * The buttons keep their natural width at the right edge.
 */
const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 10, marginTop: 12 },
  button: { minHeight: 40, paddingHorizontal: 12 },
});

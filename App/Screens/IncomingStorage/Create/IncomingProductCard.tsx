/*
 * Draws one line of goods that may go into a reception, in one of two states. Before its own
 * screen has completed it, the card shows the figures passed as props and offers just the button
 * to complete it. Afterwards the figures come from `line`, and a second button selects or
 * deselects it. The card holds no state: selection and editing are reported to the parent through
 * the two callbacks.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Card } from '@/Components/Display/Card';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { Colors, Fonts } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';
import { Facts } from '../Detail/Facts';
import { conversionText } from '../Detail/LineCard';
import type { CompletedLine, Goods } from './incomingGoods';

type Props = {
  goods: Goods;
  /** As its own screen has left it. */
  line?: CompletedLine;
  /**
   * Matters once there is a line, as the button to select is not shown before.
   */
  isSelected: boolean;
  /** Shown until the line is completed. */
  quantity?: Numeric;
  batchCount?: Numeric;
  /**
   * Serves both ways: the same button selects the line and takes the selection back.
   */
  onSelect: () => void;
  onEdit: () => void;
};

/**
 * The rows fall back on this with `||`, so a count of 0 reads as not filled in, just like an
 * absent one.
 */
const missing = (
  <Text style={{ fontSize: Fonts.size.small, lineHeight: 20, color: Colors.label }}>未填写</Text>
);

/** A line of goods that can go into the reception once it is complete. */
export function IncomingProductCard(props: Props) {
  const { goods, line, isSelected, onSelect, onEdit } = props;
  const { productVariant: variant, quantityUnitLabel, orderItem } = goods;
  // Once there is a line its own quantity counts, even an empty one; the prop is no fallback then.
  const good = floatNumberToFixed(line ? line.qty : props.quantity);
  // The defective goods that are expected are shown as part of the quantity: 100 good and 5
  // defective read as 105. The sum is formatted again, as adding two fractions can leave a tail,
  // the way 0.1 + 0.2 does.
  const quantity = floatNumberToFixed(good + floatNumberToFixed(line?.expectedDefectiveQuantity));
  const unit = line?.unit?.label ?? typeToLabel(quantityUnitLabel);
  const { grossWeightIncrement, netWeightDecrement, convertCoefficient } = line ?? {};
  // Without a coefficient this stays falsy, and so does its entry in the list of facts.
  const conversion = convertCoefficient && conversionText(convertCoefficient);
  // A completed line that isn't selected is dimmed. One that is still to be completed keeps its
  // full strength, since it can't be chosen yet.
  return (
    <Card style={[styles.card, line && !isSelected && styles.left]}>
      <View style={styles.top}>
        <ImageGallery
          images={variant.availableImages?.map(({ url }) => url) ?? []}
          photoWidth={50}
          photoHeight={50}
        />
        <View style={styles.texts}>
          <Text style={styles.name}>{variant.name}</Text>
          <Facts
            facts={[
              ['颜色：', line?.code || variant.variantCode || missing],
              ['数量：', quantity ? `${quantity} ${unit}` : missing],
              ['匹数：', (line ? line.batchCount : props.batchCount) || missing],
              ['分缸数：', line?.dyeVatCount || missing],
              ['款号：', line?.aliasName || orderItem?.aliasName || missing],
              grossWeightIncrement && ['毛重增量：', `${grossWeightIncrement} kg`],
              netWeightDecrement && ['净重减量：', `${netWeightDecrement} kg`],
              conversion && ['转换系数：', conversion],
            ]}
          />
        </View>
      </View>
      <View style={styles.buttons}>
        {line && (
          <Button
            title={isSelected ? '取消选择' : '选择该产品'}
            look="ghost"
            onPress={onSelect}
            style={styles.button}
          />
        )}
        <Button title={line ? '编辑产品信息' : '完善产品信息'} onPress={onEdit} style={styles.button} />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: 10, marginBottom: 10 },
  left: { opacity: 0.6 },
  top: { flexDirection: 'row', gap: 10 },
  texts: { flex: 1, gap: 6 },
  name: { fontSize: Fonts.size.medium, fontWeight: 'bold', color: Colors.content },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 10, marginTop: 12 },
  button: { minHeight: 40, paddingHorizontal: 12 },
});

/*
 * Draws one product line of the draft as a touchable card with pictures, label, quantity and,
 * unless it is zero, the number of rolls. It keeps no state: a touch on the card or on its delete
 * button hands the whole line back to the parent, which decides what happens.
 */
import { StyleSheet, Text } from 'react-native';
import { CardStyles } from '@/Components/Display/Card';
import { LabelledRow } from '@/Components/Display/RecordCard';
import { IconButton } from '@/Components/IconButton';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { AreaTexts, TouchableArea } from '@/Components/Touchable';
import { type GoodsLine, quantityText, rollsOf } from '@/Forms/goodsLine/goodsLines';
import { Colors, Texts } from '@/Theme/Themes';

type Props = {
  line: GoodsLine;
  onPress: (line: GoodsLine) => void;
  onRemove: (line: GoodsLine) => void;
};

/** A line of a new transfer. A touch edits it. */
export function TransferShipmentProductCard({ line, onPress, onRemove }: Props) {
  // `availableImages` may be missing; the gallery then gets an empty list.
  const { label, data } = line.productVariant;
  // Compared with 0 below, since `rolls && …` would leave a bare 0 outside a Text, which React
  // Native refuses.
  const rolls = rollsOf(line);
  return (
    <TouchableArea onPress={() => onPress(line)} style={[CardStyles.card, styles.card]}>
      <ImageGallery images={data.availableImages?.map(({ url }) => url) ?? []} />
      <AreaTexts style={styles.texts}>
        <Text style={styles.name}>{label}</Text>
        <LabelledRow label="数量：" width={48}>
          {quantityText(line)}
        </LabelledRow>
        {rolls !== 0 && (
          <LabelledRow label="匹数：" width={48}>
            {`${rolls} 匹`}
          </LabelledRow>
        )}
      </AreaTexts>
      <IconButton
        name="closeCircle"
        label={`删除${label}`}
        color={Colors.label}
        onPress={() => onRemove(line)}
      />
    </TouchableArea>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: 10 },
  texts: { flex: 1 },
  name: Texts.title,
});

/*
 * Draws one roll as a card that opens its detail page when pressed. The values are first gathered
 * as pairs of label and value, then printed two to a row below the head with code, inspection
 * status and pictures.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Badge } from '@/Components/Display/Badge';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { AreaTexts, TouchableArea } from '@/Components/Touchable';
import type { ReportedBatchClothFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Colors, Texts } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { printed } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { getTextWithPrefix } from '@/Utilities/texts';

type Value = string | number | null | undefined;
/**
 * The label comes first. An absent value still prints its label, with nothing after the colon.
 */
type Field = readonly [label: string, value: Value];

type Props = { cloth: ReportedBatchClothFragment };

/** A roll as it was measured and judged at inspection. */
export function RollReportClothCard({ cloth }: Props) {
  const { code, order, productVariant: variant, width, gramWeight } = cloth;
  // The order of the entries decides which ones share a row. Order number and seller come or go
  // together, so the pairs after them, such as label length and label weight, stay side by side.
  // An undefined entry still takes up its cell: a roll with a width but no gram weight shows an
  // empty left half and the width on the right.
  const fields: (Field | undefined)[] = [
    ...(order?.orderNumber
      ? [
          ['订单号', order.orderNumber] as const,
          ['销售', order.sellers.map(({ name }) => name).join(', ')] as const,
        ]
      : []),
    ['验布机', cloth.machineCode],
    ['瑕疵数', cloth.totalDefects ?? 0],
    ['缸号', cloth.dyeVat?.value],
    ['产品号', typeToLabel(variant.variantTypeLabel) + getTextWithPrefix(variant.variantCode)],
    ['货号', variant.name],
    ['品名', variant.title],
    ['标签长度', printed(cloth, 'labelLengthValue')],
    ['标签重量', printed(cloth, 'labelWeightValue')],
    ['测量长度', printed(cloth, 'actualLengthValue')],
    ['测量重量', printed(cloth, 'actualWeightValue')],
    ['美标得分', cloth.fpsPoints && floatNumberToFixed(cloth.fpsPoints)],
    ['布匹得分', cloth.qcLevel?.name],
    gramWeight ? ['克重', printed(cloth, 'gramWeight')] : undefined,
    width ? ['门幅', printed(cloth, 'width')] : undefined,
  ];
  // The position can serve as key because the texts hold no state of their own. `??` replaces only
  // null and undefined, so a defect count of 0 prints as "瑕疵数：0", whereas a roll without a dye vat
  // prints "缸号：".
  return (
    <TouchableArea onPress={() => navigate('BatchClothDetail', { code })} style={styles.card}>
      <View style={styles.head}>
        <AreaTexts style={styles.texts}>
          <Text style={styles.code}>NO.{code}</Text>
          <View style={styles.made}>
            <Badge>{typeToLabel(cloth.qcStatusLabel)}</Badge>
            <Text style={styles.text}>
              {formatTime(cloth.createdAt)} {cloth.creator?.name}
            </Text>
          </View>
        </AreaTexts>
        <ImageGallery images={variant.availableImages.map(({ url }) => url)} />
      </View>
      <View style={styles.fields}>
        {fields.map((field, index) => (
          <Text key={index} style={[styles.text, styles.field]}>
            {field && `${field[0]}：${field[1] ?? ''}`}
          </Text>
        ))}
      </View>
    </TouchableArea>
  );
}

/**
 * Two fields of 50% fill a row exactly. The space between them is therefore padding inside the
 * field; a column gap would exceed the full width and wrap each field onto its own row.
 */
const styles = StyleSheet.create({
  card: { marginTop: 10, marginHorizontal: 10, padding: 15, borderRadius: 8, backgroundColor: Colors.snow },
  head: { flexDirection: 'row', gap: 10 },
  texts: { flex: 1, gap: 8 },
  code: Texts.heading,
  made: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: 6 },
  fields: { marginTop: 10, flexDirection: 'row', flexWrap: 'wrap', rowGap: 6 },
  field: { width: '50%', paddingRight: 6 },
  text: { fontSize: 13, lineHeight: 18, color: Colors.description },
});

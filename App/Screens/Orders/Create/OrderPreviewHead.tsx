/*
 * Draws the coloured head of the order preview from the base values and lines of one taken order.
 * The pictures, the quantity and the amounts are worked out from the lines on each render and
 * nothing is kept here, so the head follows whatever order it is given.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Badge } from '@/Components/Display/Badge';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { picturesOf, quantityTotals, totalsOf } from '@/Forms/productLine/lineTotals';
import { PreviewBackdrop } from '@/Images/PreviewBackdrop';
import { Colors, Fonts, Shades, Texts } from '@/Theme/Themes';
import { dealNumber } from '@/Utilities/numbers';
import type { TakenOrder } from './orderFlowDraft';

type Props = { order: TakenOrder; currency: string; showPrice: boolean };

/** Whose order it will be, how much it holds and what it comes to. */
export function OrderPreviewHead({ order, currency, showPrice }: Props) {
  const { values: base, lines } = order;
  // An unset taxInclusive is passed as false, so a draft without that choice is totalled like one
  // that chose prices without tax.
  const { beforeTax, tax, total } = totalsOf(lines, !!base.taxInclusive);
  // The first tag is present either way, and the render skips the other two when they are falsy.
  // The text is also the key of its badge, so the tags of one order have to differ.
  const tags = [base.urgent ? '紧急' : '普通', base.createQCTask && '验布', base.custom_init_status?.label];
  // The name is the key of its column, so the three stay distinct. As const makes each pair a
  // tuple, which keeps name and value apart in type.
  const figures = [
    ['税前应收', beforeTax],
    ['税额小计', tax],
    ['价税合计', total],
  ] as const;

  // Without showPrice the amounts are still computed but not drawn; the quantity is drawn for
  // everyone.
  return (
    <View style={styles.head}>
      <PreviewBackdrop />
      <View style={styles.top}>
        <ImageGallery images={lines.flatMap(picturesOf)} photoWidth={62} border />
        <View style={styles.texts}>
          <Text numberOfLines={2} style={styles.customer}>
            {base.organization_id?.label}
          </Text>
          <View style={styles.tags}>
            {tags.map(
              (tag) =>
                tag && (
                  <Badge key={tag} backgroundColor={Shades.paleTag} textStyle={styles.tag}>
                    {tag}
                  </Badge>
                ),
            )}
          </View>
        </View>
      </View>
      <Text style={styles.quantity}>{`数量总计 ${quantityTotals(lines)}`}</Text>
      {showPrice && (
        <View style={styles.figures}>
          {figures.map(([name, value]) => (
            <View key={name} style={styles.figure}>
              <Text style={styles.name}>{`${name}(${currency})`}</Text>
              <Text style={styles.value}>{dealNumber(value)}</Text>
            </View>
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { padding: 15, paddingTop: 10, gap: 12, backgroundColor: Colors.primary },
  top: { flexDirection: 'row', gap: 12 },
  texts: { flex: 1, justifyContent: 'space-between', gap: 6 },
  customer: { fontSize: Fonts.size.h6, fontWeight: 'bold', color: Colors.snow },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  tag: { fontSize: 12 },
  quantity: Texts.onColor,
  /** Long amounts take a line of their own. */
  figures: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12, rowGap: 8 },
  figure: { flexGrow: 1, minWidth: '28%', gap: 2 },
  name: { fontSize: 12, color: 'rgba(255, 255, 255, 0.8)' },
  value: { fontSize: Fonts.size.h6, fontWeight: 'bold', color: Colors.snow },
});

/*
 * Renders one product line as a card. What the line itself holds is read through helpers such as
 * `priceOf` and `variantOf`, while what differs between flows arrives as finished texts and
 * numbers in the props. Leaving a prop out also removes its part of the card, as with the tax and
 * sum rows when there are no `totals`. The card keeps no state: a touch or a removal hands the
 * line back to the caller.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { IconButton } from '@/Components/IconButton';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { Touchable } from '@/Components/Touchable';
import { Colors, Fonts, Metrics, Texts } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { getTextWithMark, getTextWithPrefix } from '@/Utilities/texts';
import { isEmpty } from '../merging';
import { picturesOf, priceOf, taxRateOf, unitOf, variantOf } from './lineTotals';
import type { PreviewedLine } from './ProductLine';

type Props<L> = {
  line: L;
  /**
   * Position in the list, from 0: the first card goes without the dividing line that the others
   * have above them.
   */
  index: number;
  /** Left out, as the goods were chosen. */
  name?: string | null;
  /** Left out where nothing is sold: then there are no terms, either. */
  currencyUnit?: string;
  /** What is told of the goods; what has no value is left out. */
  details: readonly (readonly [label: string, value?: string | false | null])[];
  /** Short texts that stand side by side. */
  figures: readonly string[];
  /** Left out where prices are hidden. */
  totals?: { tax: number; total: number };
  /** Where a line has no totals of its own. */
  price?: readonly [amount: number | string, unit: string];
  onRemove: (line: L) => void;
  /** Makes the whole card answer a touch. */
  onPress?: (line: L) => void;
};

/** A line in the last step of a create flow. */
export function LinePreview<L extends PreviewedLine>(props: Props<L>) {
  const { line, index, currencyUnit, totals, onRemove, onPress } = props;
  // A price that was never entered is shown in words, so that it can't be taken for an amount.
  const own = isEmpty(line.price) ? '未填写' : priceOf(line);
  // A price from the caller wins. Otherwise the line's own is shown only together with totals, so
  // leaving out `totals` hides both. With the currency "USD" and the unit "米" the second text
  // reads "USD / 米".
  const price = props.price ?? (totals && [own, `${currencyUnit ?? ''} / ${unitOf(line)}`]);
  const variant = variantOf(line)?.data;
  const kind = typeToLabel(variant?.variantTypeLabel);
  // The empty object stands in for a line without a tolerance: both parts are then undefined, and
  // the text helpers below receive them so.
  const { value: allowance, mark } = line.moreOrLessWithMark ?? {};
  // `||` lets an empty label fall through to the next source, which `??` would not. A raw-cloth
  // line holds `productVariant` in place of the product and the specification. The result also
  // names the edit and delete buttons for screen readers.
  const name =
    props.name ||
    line.product?.label ||
    line.productVariant?.label ||
    line.specification?.data.name ||
    '暂无品名货号';

  // The variant's code comes first, headed by the label of its type; without that label the row is
  // dropped even if there is a code. Labels are the React keys of the rows, so no two details of a
  // card may share one.
  const details = [...(kind ? [[`${kind}：`, variant?.variantCode] as const] : []), ...props.details];
  // Only an undefined `currencyUnit` drops the tax rate and the tolerance. The texts themselves
  // are the React keys, so they have to differ within a card.
  const figures = [
    ...props.figures,
    ...(currencyUnit === undefined
      ? []
      : [
          `税点：${taxRateOf(line)} %`,
          `溢短装：${getTextWithMark(floatNumberToFixed(allowance), mark?.value, '%')}`,
        ]),
  ];
  // Card and title call the same handler, and without `onPress` both are disabled. The delete
  // button has no such condition, so a line can be removed even where it can't be opened.
  return (
    // Screen readers open the line by its name: the rest of the card holds buttons of its own.
    <Pressable
      accessible={false}
      focusable={false}
      disabled={!onPress}
      onPress={() => onPress?.(line)}
      style={[styles.card, index > 0 && styles.parted]}
    >
      <View style={styles.heading}>
        <Touchable
          label={`编辑${name}`}
          disabled={!onPress}
          onPress={() => onPress?.(line)}
          style={styles.name}
        >
          <Text style={styles.title}>{name + getTextWithPrefix(variant?.reorderCount)}</Text>
        </Touchable>
        <IconButton
          name="ios-trash-outline"
          label={`删除${name}`}
          color={Colors.label}
          onPress={() => onRemove(line)}
        />
      </View>
      <View style={styles.body}>
        <View style={styles.texts}>
          {details.map(
            ([label, value]) =>
              !!value && (
                <Text key={label} style={styles.detail}>
                  {label}
                  {value}
                </Text>
              ),
          )}
          <View style={styles.figures}>
            {figures.map((text) => (
              <Text key={text} style={styles.figure}>
                {text}
              </Text>
            ))}
          </View>
          {totals && (
            <>
              <Text style={styles.detail}>{`税额小计：${totals.tax} ${currencyUnit ?? ''}`}</Text>
              <Text style={styles.total}>{`价税合计：${totals.total} ${currencyUnit ?? ''}`}</Text>
            </>
          )}
        </View>
        <View style={styles.side}>
          <ImageGallery images={picturesOf(line)} />
          {price && (
            <>
              <Text style={styles.price}>{price[0]}</Text>
              <Text style={styles.unit}>{price[1]}</Text>
            </>
          )}
        </View>
      </View>
    </Pressable>
  );
}

/**
 * `side` has a fixed width of 92, and `texts` takes what is left of the row. A `figure` is at
 * least 45% wide, so two fit side by side (90%) and a third (135%) wraps onto the next row.
 */
const styles = StyleSheet.create({
  card: { paddingVertical: 12 },
  parted: { borderTopWidth: Metrics.hairlineWidth, borderTopColor: Colors.darkBorder },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  name: { flex: 1 },
  title: Texts.title,
  body: { flexDirection: 'row', gap: 10, marginTop: 6 },
  texts: { flex: 1, gap: 4 },
  detail: Texts.quiet,
  figures: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12, rowGap: 4 },
  figure: { ...Texts.quiet, minWidth: '45%' },
  total: Texts.text,
  side: {
    width: 92,
    paddingLeft: 10,
    alignItems: 'center',
    gap: 4,
    borderLeftWidth: Metrics.hairlineWidth,
    borderLeftColor: Colors.darkBorder,
  },
  price: { fontSize: Fonts.size.h6, color: Colors.bloodOrange },
  unit: { fontSize: 12, color: Colors.description },
});

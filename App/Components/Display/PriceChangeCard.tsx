/*
 * Shows what a line cost before and after a change, below the variant it concerns and beside who
 * changed it and when. A change arrives as a list of changed columns, each with its previous and
 * current value. The card asks priceOf for both sides of the same change; it takes the changed
 * columns from the list and the rest from the line, so each side reads as a full price with
 * currency and unit.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ShipmentPriceChangesQuery } from '@/Data/generated/graphql';
import { Colors, Metrics, Shades, Texts } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { currencyValueToLabel, type Label, typeToLabel, unitValueToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { Icon } from '../Icon';
import { ImageGallery } from '../Pictures/ImageGallery';
import { Card } from './Card';

/**
 * Taken from the query's own type, so the fields picked below follow it.
 */
type Changes = NonNullable<ShipmentPriceChangesQuery['shipment']>['priceChanges'];

/** The change of a price on a line of an order or of a shipment. */
type Change = Pick<Changes[number], 'price' | 'operator' | 'dataChangeAttributes' | 'productVariant'> & {
  unit: Label | null;
  currencyUnit: Label | null;
};

type Props = { change: Change };
/**
 * Names the field of a changed column that is read, so one function serves both prices.
 */
type Side = 'previousValue' | 'currentValue';

/** What a line cost before or after; what didn't change reads as it stands on the line. */
function priceOf({ dataChangeAttributes, ...line }: Change, side: Side) {
  // Columns are matched by their exact Chinese names, and the first match counts.
  const changed = (name: string) => dataChangeAttributes.find(({ column }) => column === name)?.[side];
  // Changed units and currencies come as codes, which the tables turn into labels; a code they
  // don't know falls back to the line's label. With usd to rmb, a price from 2 to 0 and the unit
  // unchanged, the sides read "2 美元 / 米" and "0 元 / 米".
  const currency = currencyValueToLabel[changed('货币单位') ?? ''] ?? typeToLabel(line.currencyUnit);
  const unit = unitValueToLabel[changed('数量单位') ?? ''] ?? typeToLabel(line.unit);
  // A price of 0 passes through ?? and is shown; only a missing or empty one reads as not filled
  // in, without currency or unit.
  const price = changed('单价') ?? line.price ?? '';
  return price === '' ? '未填写' : `${floatNumberToFixed(price, 5)} ${currency} / ${unit}`;
}

/** One change of what a line costs. */
export function PriceChangeCard({ change }: Props) {
  // Operator and variant may both be null, hence the optional access below. The time is that of
  // the first changed column and stands for the whole change.
  const { operator, dataChangeAttributes, productVariant: variant } = change;
  const kind = `${typeToLabel(variant?.variantTypeLabel) || '-'} ${variant?.variantCode || '-'}`;
  return (
    <Card style={styles.card}>
      <View style={styles.top}>
        <View style={styles.names}>
          <Text style={styles.name}>货号 {variant?.name}</Text>
          <Text style={styles.name}>品名 {variant?.title || '-'}</Text>
          <Text style={styles.tag}>
            坯布 {variant?.rawCloth?.name || '-'} · {kind}
          </Text>
        </View>
        <ImageGallery images={variant?.availableImages.map(({ url }) => url) ?? []} photoWidth={44} />
      </View>
      <View style={styles.bottom}>
        <View>
          <Text style={styles.quiet}>{operator?.name}</Text>
          <Text style={styles.quiet}>{formatTime(dataChangeAttributes[0]?.createdAt)}</Text>
        </View>
        <View style={styles.prices}>
          <Text style={styles.price}>{priceOf(change, 'previousValue')}</Text>
          <Icon name="arrow" size={16} color={Colors.label} />
          <Text style={styles.price}>{priceOf(change, 'currentValue')}</Text>
        </View>
      </View>
    </Card>
  );
}

/**
 * Card puts this style after its own, so the zero replaces its bottom margin of 10 and the top
 * margin alone parts the cards.
 */
const styles = StyleSheet.create({
  card: { marginTop: 10, marginBottom: 0, marginHorizontal: 10 },
  top: {
    flexDirection: 'row',
    gap: 10,
    paddingBottom: 12,
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.darkBorder,
  },
  names: { flex: 1, alignItems: 'flex-start', gap: 6 },
  name: Texts.text,
  tag: {
    paddingVertical: 3,
    paddingHorizontal: 6,
    borderRadius: 2,
    fontSize: 12,
    color: Shades.slate,
    backgroundColor: Shades.timeline,
  },
  bottom: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
    paddingTop: 12,
  },
  quiet: { ...Texts.note, lineHeight: 18 },
  prices: {
    flexShrink: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 6,
  },
  price: Texts.strong,
});

/*
 * Shows the facts of one ordered cloth: its names, the permitted over- or under-delivery, the
 * quantities wanted and picked, and on request the progress and the price. What appears depends on
 * the shipment's status and the viewer's permissions, which the rule functions judge; `progress`
 * is decided by the caller. `Progress` and `Price` are private parts that work from the same line
 * and keep no state.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { Fonts, Shades } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';
import { floatNumberToFixed, getPercentage } from '@/Utilities/numbers';
import type { StatusSpotOrderShipment } from '@/Utilities/shipmentSteps';
import { getTextWithMark, getTextWithPrefix } from '@/Utilities/texts';
import { QuantityFact } from './QuantityFact';
import { QuantityPairRow } from './QuantityPairRow';
import { type SpotOrderPermission, showHadPick, showShouldPick } from './spotOrderQuantityRules';
import { showPrice } from './spotOrderShipmentDetailRules';
import type { YardLine } from './yardRolls';

type Props = {
  line: YardLine;
  status: StatusSpotOrderShipment;
  permissions: SpotOrderPermission;
  /** Whether it says what is left to pick, and how far that has come. */
  progress: boolean;
  /** Beside the progress. */
  children?: ReactNode;
};

/** What a customer wants of one cloth, and what is picked of it. */
export function YardLineFacts({ line, status, permissions, progress, children }: Props) {
  // A missing or zero `expected` drops the bracket; with 2 the wanted quantity is followed by `
  // (2匹)`.
  const { productVariant: variant, expectedBatchCount: expected } = line;
  // Joined behind the name, each through a ' · ' prefix. `rawCloth` may be missing, so the last
  // entry can be undefined.
  const more = [variant.title, variant.variantCode, variant.rawCloth?.name];
  return (
    <View>
      <Text style={styles.name}>
        {variant.name}
        {more.map((text) => getTextWithPrefix(text, ' · '))}
      </Text>
      <Text style={styles.fact}>
        溢短装：{getTextWithMark(floatNumberToFixed(line.moreOrLess), line.moreOrLessMark, '%')}
      </Text>
      <QuantityPairRow
        split="  |  "
        firstText={
          showShouldPick(status, permissions) && (
            <QuantityFact name="应配">
              {figure(line, 'quantity') + (expected ? ` (${expected}匹)` : '')}
            </QuantityFact>
          )
        }
        secondText={
          showHadPick(status, permissions) && (
            <QuantityFact name="已配">
              {`${figure(line, 'shippedQuantity')} (${line.batchCount}匹)`}
            </QuantityFact>
          )
        }
      />
      {progress && (
        <View style={styles.row}>
          <Progress line={line} />
          {children}
        </View>
      )}
      {showPrice(permissions) && <Price line={line} isOff={status === 'discard'} />}
    </View>
  );
}

/**
 * Puts the quantity still to pick beside the percentage, above a bar of the same percentage.
 */
function Progress({ line }: { line: YardLine }) {
  // The tick and the green figure follow this field of the line, not the percentage computed here,
  // so neither may be derived from the other.
  const { allocateFinishedSuggestion: isEnough } = line;
  // May pass 100 when more is picked than was ordered. At 150 the text reads 150%, while the bar
  // is capped at the full width of its track.
  const percentage = getPercentage(line.shippedQuantity, line.quantity);
  return (
    <View style={styles.progress}>
      <View style={styles.figures}>
        <QuantityFact name="待配">
          {figure(line, 'quantity', line.pendingQuantityForDemandOrder)}
        </QuantityFact>
        <View style={styles.percentage}>
          {isEnough && <Icon name="tickDisc" size={14} color={green} />}
          <Text style={[styles.percent, isEnough && styles.enough]}>{percentage}%</Text>
        </View>
      </View>
      <View style={styles.track}>
        <View style={[styles.fill, { width: `${Math.min(percentage, 100)}%` }]} />
      </View>
    </View>
  );
}

/**
 * A discarded shipment is priced by what was wanted, any other by what is picked. That fits the
 * quantities above, where 已配 is not shown for the status `discard` but 应配 may be.
 */
function Price({ line, isOff }: { line: YardLine; isOff: boolean }) {
  // Label and field are chosen together so that they cannot drift apart, and `as const` keeps
  // `name` a literal key of the line. A missing or zero amount shows as '-'.
  const [label, name] = isOff
    ? (['应配小计', 'demandPrice'] as const)
    : (['已配小计', 'shippedPrice'] as const);
  return (
    <View style={styles.price}>
      <Text style={styles.fact}>单价：{line.price ? figure(line, 'price') : '-'}</Text>
      <Text style={styles.amount}>
        {label}：{line[name] ? figure(line, name) : '-'}
      </Text>
    </View>
  );
}

/**
 * Must stay above `styles`, which reads it while the module loads; `Progress` reads it later, when
 * it renders.
 */
const green = '#4DB400';

/**
 * The track's `overflow: 'hidden'` clips the square ends of the fill to the rounded shape.
 */
const styles = StyleSheet.create({
  name: {
    marginBottom: 6,
    fontSize: Fonts.size.medium,
    lineHeight: 22,
    fontWeight: '500',
    color: Shades.ink,
  },
  fact: { fontSize: Fonts.size.small, lineHeight: 20, color: Shades.lead },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 10 },
  progress: { flex: 1, padding: 10, borderRadius: 2, backgroundColor: '#F7FCFD' },
  figures: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10 },
  percentage: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  percent: { fontSize: Fonts.size.medium, color: Shades.yardFigure },
  enough: { color: green },
  track: { height: 4, marginTop: 6, borderRadius: 8, overflow: 'hidden', backgroundColor: Shades.track },
  fill: { height: 4, backgroundColor: Shades.yardFigure },
  // A long price keeps its line, and the amount takes the next one.
  price: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: 10,
    marginTop: 8,
  },
  amount: { fontSize: Fonts.size.small, lineHeight: 20, color: '#7B8B94' },
});

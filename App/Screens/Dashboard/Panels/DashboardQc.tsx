/*
 * Shows the inspection figures and their trend for one preset period. Two queries feed it, and
 * both have to be asked with the same period, so tabs, pull to refresh and the new-day hook all go
 * through one load function. The period lives in local state and also supplies the wording, the
 * chart's interval and the filters of the lists that open from the head. While the main query
 * loads, its figures are dimmed rather than removed.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import { props, withData } from '@/Data/withData';
import { navigate } from '@/Store/navigation';
import { Colors, Shades } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { dashboardQc, trendChartQC } from '../queries';
import { DashboardNumber } from './DashboardNumber';
import { FigureTrend } from './FigureTrend';
import { PanelPage } from './PanelPage';
import { daysOf, presets } from './period';
import { useNewDay } from './useNewDay';

/**
 * The second entry of each presets pair, taken from the list itself, so a preset added there is
 * accepted here as well.
 */
type Preset = (typeof presets)[number][1];

/** The days of a period that are over or under way: nothing is inspected tomorrow. */
function inspectedDays(period: Preset) {
  const [first, last] = daysOf(period);
  const today = new Date();
  // Dates compare by their time. On the 15th, a month that ends on the 30th gives the 15th as its
  // end date, while a period that ended on the 14th keeps its own end.
  return { startDate: formatDate(first), endDate: formatDate(last < today ? last : today) };
}

/** What the inspection of cloth has found in a period. */
export const DashboardQc = withData(
  [dashboardQc, trendChartQC, props<{ isViewPrice: boolean }>()],
  function DashboardQc({ dashboardQc: query, trendChartQC: trend }) {
    const [period, setPeriod] = useState<Preset>('yesterday');
    // Marks the tab at once and asks both queries again for the same date. Refetching just one
    // would leave the amounts and the chart on different periods.
    const load = (date: Preset) => {
      setPeriod(date);
      void query.refetch({ date });
      void trend.refetch({ date });
    };
    // Keeps the chosen tab but asks again, because a relative name such as 'yesterday' stands for
    // other dates on another day.
    useNewDay(() => load(period));

    const found = query.dashboardQc;
    // The lookup can't miss, since Preset is made from the entries of this same list; that is what
    // the non-null assertion rests on.
    const word = presets.find(([, preset]) => preset === period)![0];
    // Opens a list narrowed to what the pressed figure counts. The period goes along twice: by
    // name in dataRange and as plain dates in the filter. The dates are spread last, so they would
    // win over a date given in quality.
    const open = (route: 'DefectiveBatchCloths' | 'Defectives', quality: object) =>
      navigate(route, {
        dataRange: { date: period },
        defaultFilterValue: {
          variantCategory: 'finished',
          sample: false,
          inStore: null,
          inspected: true,
          ...quality,
          ...inspectedDays(period),
        },
      });
    const lengthUnit = typeToLabel(found?.lengthUnitLabel);
    const weightUnit = typeToLabel(found?.weightUnitLabel);
    // The page shows the amounts and the chart once found is there. The chart gets undefined while
    // its own query loads, which FigureTrend draws as a flat line of zeros instead of the former
    // period's values. Pressing the tab that is already selected does nothing, so it causes no
    // refetch.
    return (
      <PanelPage
        query={query}
        reload={() => load(period)}
        ready={!!found}
        above={
          <>
            <View style={[styles.top, query.loading && styles.old]}>
              <Fact
                value={`${found?.defectiveCount ?? '-'}`}
                caption="次品(匹)"
                onPress={() => open('DefectiveBatchCloths', { qcStatus: 'defective' })}
              />
              <Fact value={found?.defectiveRate?.toFixed(2) ?? '-'} sign=" %" caption="次品率" />
              <Fact
                value={`${found?.totalDefectsCount ?? '-'}`}
                caption="瑕疵(个)"
                onPress={() => open('Defectives', { defecting: true })}
              />
              <Fact value={found?.enoughRate?.toFixed(2) ?? '-'} sign="%" caption="足码率" />
            </View>
            <View role="tablist" style={styles.tabs}>
              {presets.map(([title, preset]) => (
                <Touchable
                  key={preset}
                  role="tab"
                  selected={preset === period}
                  onPress={() => preset !== period && load(preset)}
                  style={[styles.tab, preset === period && styles.selected]}
                >
                  <Text style={[styles.tabText, preset === period && styles.selectedText]}>{title}</Text>
                </Touchable>
              ))}
            </View>
          </>
        }
      >
        <View style={query.loading && styles.old}>
          <View style={styles.amounts}>
            <Inspected
              label={`验布长度(${lengthUnit})`}
              amount={found?.totalLength}
              growth={found?.totalLengthGrowth}
            />
            <Inspected
              label={`验布重量(${weightUnit})`}
              amount={found?.totalWeight}
              growth={found?.totalWeightGrowth}
            />
          </View>
          <Text style={styles.pill}>
            {`${word}验布：`}
            <Text style={styles.count}>{`${found?.totalCount ?? 0}匹`}</Text>
          </Text>
        </View>
        <FigureTrend
          title={`${word}验布趋势图`}
          unit={typeToLabel(trend.trendChart?.quantityUnitLabel)}
          data={trend.loading ? undefined : trend.trendChart?.data}
          interval={period}
        />
      </PanelPage>
    );
  },
);

/**
 * The value arrives as finished text, with '-' for an unknown figure, so that a real zero stays
 * distinguishable. Giving onPress is what makes a figure lead somewhere.
 */
type FactProps = { value: string; sign?: string; caption: string; onPress?: () => void };

/** A figure over the blue head; one that leads to its rolls has an arrow. */
function Fact({ value, sign, caption, onPress }: FactProps) {
  const content = (
    <>
      <View style={styles.fact}>
        <Text style={styles.value}>
          {value}
          {!!sign && <Text style={styles.sign}>{sign}</Text>}
        </Text>
        {onPress && <Icon name="forward" size={14} color="white" />}
      </View>
      <Text style={styles.caption}>{caption}</Text>
    </>
  );
  // Without a handler it is a plain view, so it isn't offered as something to press; the column
  // style keeps both kinds equally wide.
  if (!onPress) return <View style={styles.column}>{content}</View>;
  return (
    <Touchable onPress={onPress} style={styles.column}>
      {content}
    </Touchable>
  );
}

type InspectedProps = { label: string; amount?: number; growth?: number };

/** Red and upwards for more than the period before, green and downwards else. */
function Inspected({ label, amount, growth = 0 }: InspectedProps) {
  // No growth counts as not more: 3 gives red and up, while 0, -3 and a missing growth all give
  // green and down.
  const color = growth > 0 ? '#EA445A' : '#5E9A10';
  return (
    <View style={styles.amount}>
      <View style={styles.fact}>
        <Text style={styles.label}>{label}</Text>
        <Icon name={growth > 0 ? 'up' : 'down'} size={12} color={color} />
      </View>
      <DashboardNumber amount={amount} color={color} />
    </View>
  );
}

/**
 * The fact style serves both the figures in the head and the labels of the amounts, so a change to
 * it moves both. On the pill, overflow hidden lets the rounded corners clip the background of a
 * Text.
 */
const styles = StyleSheet.create({
  top: { flexDirection: 'row', marginTop: 20, marginHorizontal: 12 },
  column: { flex: 1, minHeight: 56, alignItems: 'center', justifyContent: 'center', gap: 4 },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  value: { fontSize: 20, color: Colors.snow },
  sign: { fontSize: 12 },
  caption: { fontSize: 12, color: Shades.paleText },
  tabs: {
    flexDirection: 'row',
    marginTop: 20,
    marginHorizontal: 12,
    marginBottom: 10,
    borderRadius: 8,
    backgroundColor: Shades.paleTag,
  },
  tab: { flex: 1, height: 44, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  selected: { backgroundColor: Colors.snow },
  tabText: { fontSize: 15, color: Colors.snow },
  selectedText: { fontWeight: 'bold', color: Shades.dashboardFigure },
  old: { opacity: 0.5 },
  amounts: { flexDirection: 'row' },
  amount: { flex: 1, alignItems: 'center' },
  label: { fontSize: 12, color: Shades.graphite },
  pill: {
    alignSelf: 'center',
    marginTop: 8,
    paddingVertical: 8,
    paddingHorizontal: 20,
    borderRadius: 18,
    overflow: 'hidden',
    backgroundColor: Shades.faintBlue,
    fontSize: 14,
    color: Shades.lead,
  },
  count: { fontWeight: 'bold', color: Shades.dashboardFigure },
});

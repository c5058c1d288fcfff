/*
 * Shows a staff member's figures for one kind of work at a time, with a period that can be
 * changed. The chosen work, the period of each kind and the design period are local state. Each
 * handler sets its state and hands the new values straight to `load`, which asks `businessStats`
 * again. The answer is read through the functions in `figures`, so a new figure there appears here
 * without a change to the rendering.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { DateRangeField } from '@/Components/Dates/DateRangeField';
import { LabelledRow } from '@/Components/Display/RecordCard';
import { Icon } from '@/Components/Icon';
import { LoadingPicture } from '@/Components/LoadingPicture';
import { Touchable } from '@/Components/Touchable';
import { props, withData } from '@/Data/withData';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { businessStats } from '../queries';
import { figures, type Work } from './figures';
import { RoleTabBar } from './RoleTabBar';

/** First and last day, as "YYYY-MM-DD". */
type Period = readonly [start: string, end: string];

/**
 * The tabs follow the order of the keys in `figures`. The cast is needed because `Object.keys` is
 * typed as plain strings.
 */
const tabs = Object.keys(figures) as Work[];

/** What a staff member did, by kind of work and for a period of each. */
export const Performance = withData([businessStats, props()], function Performance({ businessStats: query }) {
  // The period the query was set up with, which serves every kind of work until another is chosen
  // for it.
  const { startDate = '', endDate = '' } = query.scope as { startDate?: string; endDate?: string };
  const [work, setWork] = useState<Work>('sales');
  // Kept by kind of work: a week chosen under "sales" leaves the period of "design" as it was.
  const [periods, setPeriods] = useState<Partial<Record<Work, Period>>>({});
  // Undefined means no limit was chosen: the field then shows its `empty` text, and both design
  // variables go out as null.
  const [designed, setDesigned] = useState<Period>();
  const periodOf = (of: Work): Period => periods[of] ?? [startDate, endDate];

  // The design period falls back on the state, so it goes out with requests for the other kinds of
  // work, too. Whoever has just changed a period must pass it in, as the state in this closure is
  // still the old one until the next render.
  const load = ([start, end]: Period, [designedAtStart, designedAtEnd]: Partial<Period> = designed ?? []) =>
    void query.refetch({
      startDate: start,
      endDate: end,
      designedAtStart: designedAtStart ?? null,
      designedAtEnd: designedAtEnd ?? null,
    });

  // `periodOf(next)` and not `periodOf(work)`: after `setWork`, `work` still names the former tab
  // in this call.
  const choose = (next: Work) => {
    setWork(next);
    load(periodOf(next));
  };
  const changePeriod = (period: Period) => {
    // The spread keeps the periods of the other kinds, which a bare `{ [work]: period }` would
    // lose.
    setPeriods({ ...periods, [work]: period });
    load(period);
  };
  const changeDesigned = (period: Period) => {
    setDesigned(period);
    // The field for this is rendered under "design" only, so the other period to send is the one
    // of that kind.
    load(periodOf('design'), period);
  };

  const { title, sections } = figures[work];
  // While a request runs, an empty object takes the place of the answer. Every figure then shows
  // "-" instead of numbers that belong to the former period or tab. An answer without a first
  // entry reads the same.
  const stats = (!query.loading && query.businessStats?.[0]) || {};
  // Made once and placed in one of two spots: beside the title, or for "design" in a row with the
  // second period.
  const period = <PeriodField title="日期筛选" value={periodOf(work)} onChange={changePeriod} />;
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <View style={styles.card}>
        <RoleTabBar
          buttons={tabs.map((id) => ({ id, title: figures[id].tab, onClick: choose }))}
          selectStatus={work}
        />
        <View style={styles.divider} />
        <View style={styles.top}>
          <Text role="heading" style={styles.title}>
            {title}
          </Text>
          {work !== 'design' && period}
        </View>
        {work === 'design' && (
          <View style={styles.top}>
            {period}
            <PeriodField title="设计时间" value={designed} empty="全部设计时间" onChange={changeDesigned} />
          </View>
        )}
        {query.loading && (
          <View style={styles.loading}>
            <LoadingPicture />
          </View>
        )}
        {!!query.error && !query.loading && (
          <Touchable onPress={() => load(periodOf(work))} style={styles.retry}>
            <Text style={styles.retryText}>加载失败，点击重试</Text>
          </Touchable>
        )}
        {Object.entries(sections).map(([name, rows]) => (
          <View key={name} style={styles.section}>
            <Text style={styles.name}>{name}</Text>
            {Object.entries(rows).map(([label, read]) => (
              <LabelledRow key={label} label={`${label}：`}>
                {read(stats) || '-'}
              </LabelledRow>
            ))}
          </View>
        ))}
      </View>
    </ScrollView>
  );
});

type FieldProps = {
  title: string;
  value?: Period;
  /** Stands there while nothing is chosen. */
  empty?: string;
  onChange: (period: Period) => void;
};

/**
 * Shows a period as a button that opens the date range picker, and reports a new one as two
 * ordered days.
 */
function PeriodField({ title, value, empty, onChange }: FieldProps) {
  // Two days become one text, such as "24.05.01-24.05.31". A chosen period takes precedence over
  // `empty`.
  const text = value ? value.map((day) => formatDate(day, 'YY.MM.DD')).join('-') : empty;
  return (
    <DateRangeField
      title={title}
      value={value}
      onChange={(days) => {
        // Days written as "YYYY-MM-DD" sort as text in the order of the calendar. If the picker
        // gives "2024-05-31" before "2024-05-01", the earlier one still becomes the start. The `!`
        // below relies on the picker giving two days.
        const [start, end] = days.map((day) => formatDate(day)).sort();
        onChange([start!, end!]);
      }}
      inner={
        <Touchable label={`${title}：${text ?? ''}`} style={styles.period}>
          <Text style={styles.periodText}>{text}</Text>
          <Icon name="down" size={12} color={Colors.primary} />
        </Touchable>
      }
    />
  );
}

/**
 * The loading layer covers the whole card, but with `pointerEvents: 'none'` touches pass through
 * it, so that another tab or period can be chosen while a request runs.
 */
const styles = StyleSheet.create({
  page: { padding: 10, paddingBottom: 35 },
  card: { paddingHorizontal: 15, paddingBottom: 15, borderRadius: 8, backgroundColor: Colors.snow },
  divider: { height: Metrics.hairlineWidth, backgroundColor: Colors.darkBorder },
  top: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
  },
  title: Texts.name,
  period: { height: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
  periodText: Texts.link,
  loading: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  retry: { height: 44, alignItems: 'center', justifyContent: 'center' },
  retryText: { color: Colors.primary },
  section: { marginTop: 12 },
  name: Texts.title,
});

/*
 * Lays out the controls, the tabbed card and the ranked list that the sales and warehouse panels
 * share. The choice belongs to the caller: controls report partial changes through choose, and the
 * new choice and figures return as props. Its own state is the interval of the last answered
 * figures, so that labels don't run ahead of the data during a reload. The rows, the sort orders
 * on offer and the records a row can open follow from the ranking, the right to amounts and the
 * origin.
 */
import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { PaginatedList, type PaginatedListProps } from '@/Components/Lists/PaginatedList';
import type { Sheet } from '@/Components/Sheets/BottomSheetModal';
import { PickerModal } from '@/Components/Sheets/PickerModal';
import { Touchable } from '@/Components/Touchable';
import type { DashboardDimension, DashboardInterval } from '@/Data/generated/graphql';
import { DashboardBackdrop } from '@/Images/DashboardBackdrop';
import { navigate } from '@/Store/navigation';
import { Colors, Shades } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import {
  type Figures,
  type Order,
  orders,
  quantityLines,
  type Ranked,
  type Ranking,
  type Scope,
  scopes,
} from './figures';
import { PeriodSelector } from './PeriodSelector';
import { DashboardPillSwitch } from './PillSwitch';
import { datesOf, intervalOf, type Period } from './period';
import { RankingRow } from './RankingRow';

/** What the figures are narrowed to. */
export type Choice = { scope: Scope; period: Period; ranking: Ranking };

/** The two tabs of the white card. */
type Tab = { title: string; selected: boolean; onPress: () => void };

type Props = {
  /**
   * What has been asked for, which during loading may be ahead of the figures.
   */
  choice: Choice;
  /**
   * Takes just the parts that change. A ranking has to be passed whole, because the callers merge
   * only the top level.
   */
  choose: (changes: Partial<Choice>) => void;
  /**
   * The panel draws the rows itself, so renderItem is left out and can't be supplied by a caller.
   */
  rows: Omit<PaginatedListProps<Ranked>, 'renderItem'>;
  figures: Figures | undefined;
  loading: boolean;
  dimensions: readonly { label: string; value: DashboardDimension }[];
  /** Without amounts there is no order by them, either. */
  amounts: boolean;
  /** Heads the figures of the ranking. */
  ranked: string;
  /** As which panel it opens the records behind a row; left out, it opens none. */
  origin?: 'DashboardSale' | 'DashboardWarehouse';
  /**
   * The titles serve as React keys and so have to differ.
   */
  tabs: readonly [Tab, Tab];
  /** Between the choices and the white card. */
  above?: (interval: DashboardInterval) => ReactNode;
  /** In the white card. The kind of period is that of the figures on the screen. */
  card: (interval: DashboardInterval) => ReactNode;
};

/** Figures of a period over a ranking, as the panels of sales and of the warehouse have them. */
export function FiguresPanel(props: Props) {
  const { choice, choose, figures, loading, dimensions, amounts, origin, tabs } = props;
  const { scope, period, ranking } = choice;
  // The two pickers are opened through these refs from the headings above the ranking.
  const subjects = useRef<Sheet>(null);
  const sorts = useRef<Sheet>(null);

  // Until the answer to a new choice is there, the figures are those of the last one, and so are their labels. A panel
  // that has just opened doesn't know of which period they are, and hides them.
  const [known, setKnown] = useState(loading ? undefined : intervalOf(period));
  // Setting state while rendering makes React render again at once, before the children. The
  // comparison ends it: after the set, known equals the interval. Going from a day to a month,
  // known stays 'day' while loading and becomes 'month' with the answer.
  if (!loading && known !== intervalOf(period)) setKnown(intervalOf(period));
  // The callbacks need an interval even when none is known yet, so they get that of the choice;
  // the card drawn with it is invisible until known is set.
  const answered = known ?? intervalOf(period);

  // The units come from the same lines the trend is drawn with, and are handed to each ranking
  // row.
  const units = quantityLines(figures).map(({ unit }) => unit);
  const currency = amounts ? typeToLabel(figures?.currencyUnitLabel) : undefined;
  // Without amounts, 'Amount' is filtered out and the sort picker offers the remaining orders.
  const offered: readonly { label: string; value: Order }[] = orders.filter(
    ({ value }) => amounts || value !== 'Amount',
  );

  // Returns the handler for a row rather than opening anything itself. A row without an id, or a
  // panel without an origin, gets undefined and so has no press action.
  function open({ subject }: Ranked) {
    const id = subject?.id;
    if (!id || !origin) return undefined;
    const [startDate, endDate] = datesOf(period);
    // Not every dimension has a page of its own, hence Partial. The customer page gets its dates
    // under keys that carry the origin, such as startDateDashboardSale, so that dates from the two
    // panels don't share a key.
    const ways: Partial<Record<DashboardDimension, () => void>> = {
      customer: () =>
        navigate('CustomerDetail', {
          fromRoute: origin,
          id,
          name: subject.name,
          defaultFilterValue: { customerId: id, status: null, statuses: null },
          [`startDate${origin}`]: startDate,
          [`endDate${origin}`]: endDate,
        }),
      sku: () => navigate('ProductVariantDetail', { fromRoute: origin, data: { productVariantId: id } }),
      // Approver and seller both lead to the employee page, with the period's dates, whereas the
      // product page gets none.
      approver: () => navigate('EmployeeDetail', { id, startDate, endDate }),
      seller: () => navigate('EmployeeDetail', { id, startDate, endDate }),
    };
    // A ranking by 'warehouse' or 'supplier_or_factory' finds no entry here, so its rows have no
    // press action either.
    return ways[ranking.subject];
  }

  // Everything above the ranking is the list's header, so it scrolls away with the rows. The
  // choices stay at full strength during a reload, while the figures and rows are dimmed. The
  // pickers sit beside the list and are not part of what scrolls.
  return (
    <View style={styles.page}>
      <PaginatedList
        {...props.rows}
        renderItem={(row, index) => (
          <View style={loading && styles.old}>
            <RankingRow row={row} index={index} units={units} currency={currency} onPress={open(row)} />
          </View>
        )}
        ListHeaderComponent={
          <View>
            <DashboardBackdrop />
            <View style={styles.choices}>
              <DashboardPillSwitch
                configs={scopes}
                value={scope}
                onChange={(chosen) => choose({ scope: chosen })}
              />
              <PeriodSelector
                value={period}
                onChange={(chosen) => choose({ period: chosen })}
                style={styles.period}
              />
            </View>
            <View style={loading && styles.old}>
              {props.above?.(answered)}
              <View style={styles.card}>
                <View role="tablist" style={styles.tabs}>
                  {tabs.map(({ title, selected, onPress }) => (
                    <Touchable
                      key={title}
                      role="tab"
                      selected={selected}
                      onPress={() => !selected && onPress()}
                      style={[styles.tab, selected && styles.selected]}
                    >
                      <Text style={[styles.tabText, selected && styles.selectedText]}>{title}</Text>
                    </Touchable>
                  ))}
                </View>
                <View style={!known && styles.unknown}>{props.card(answered)}</View>
              </View>
            </View>
            <Text role="heading" style={styles.title}>
              排行榜
            </Text>
            <View style={styles.head}>
              <Heading
                name="统计维度"
                text={dimensions.find(({ value }) => value === ranking.subject)?.label ?? ''}
                onPress={() => subjects.current?.show()}
              />
              <Heading name="排序规则" text={props.ranked} onPress={() => sorts.current?.show()} />
            </View>
          </View>
        }
      />
      <PickerModal
        ref={subjects}
        title="统计维度"
        data={dimensions}
        value={ranking.subject}
        onSubmit={(subject) => choose({ ranking: { ...ranking, subject } })}
      />
      <PickerModal
        ref={sorts}
        title="排序规则"
        data={offered}
        value={ranking.order}
        onSubmit={(order) => choose({ ranking: { ...ranking, order } })}
      />
    </View>
  );
}

/**
 * Only the current choice is visible, so the label adds the name of the setting for screen
 * readers.
 */
const Heading = ({ name, text, onPress }: { name: string; text: string; onPress: () => void }) => (
  <Touchable label={`${name} ${text}`} onPress={onPress} style={styles.heading}>
    <Text style={styles.headingText}>{text}</Text>
    <Icon name="down" size={12} color={Colors.content} />
  </Touchable>
);

/**
 * The unknown style uses opacity, so the hidden card still takes up its space and the ranking
 * doesn't jump when the figures appear.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Shades.page },
  choices: { flexDirection: 'row', alignItems: 'center', marginTop: 12, marginHorizontal: 10 },
  period: { flex: 1 },
  old: { opacity: 0.5 },
  unknown: { opacity: 0 },
  card: { marginTop: 20, marginHorizontal: 12, borderRadius: 8, backgroundColor: Colors.snow },
  tabs: {
    flexDirection: 'row',
    backgroundColor: Shades.trend,
    borderTopLeftRadius: 8,
    borderTopRightRadius: 8,
  },
  tab: { flex: 1, height: 44, alignItems: 'center', justifyContent: 'center' },
  selected: { borderTopLeftRadius: 8, borderTopRightRadius: 8, backgroundColor: Colors.snow },
  tabText: { fontSize: 15, color: Colors.snow },
  selectedText: { fontWeight: '500', color: Shades.dashboardFigure },
  title: {
    marginTop: 10,
    marginHorizontal: 12,
    paddingTop: 16,
    paddingBottom: 12,
    paddingLeft: 16,
    borderTopLeftRadius: 8,
    borderTopRightRadius: 8,
    backgroundColor: Colors.snow,
    fontSize: 18,
    fontWeight: '500',
    color: Shades.graphite,
  },
  head: {
    marginHorizontal: 12,
    paddingLeft: 16,
    paddingRight: 21,
    flexDirection: 'row',
    justifyContent: 'space-between',
    backgroundColor: '#EEF4FF',
  },
  heading: { height: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
  headingText: { fontSize: 14, color: Shades.graphite },
});

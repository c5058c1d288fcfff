/*
 * Shows the orders of a period as quantities or as amounts, above a ranking. The choice of scope,
 * period and ranking is held here, while FiguresPanel draws the controls and hands changes back.
 * Each change is merged into the choice and turned into variables for a single query, whose answer
 * supplies the counts, the card and the ranked rows. The right to see prices decides whether
 * amounts appear in the card and in the ranking.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { props, withData } from '@/Data/withData';
import { Colors, Shades } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { useNewest } from '@/Utilities/useNewest';
import { dashboardSaleFragment } from '../queries';
import { type Choice, FiguresPanel } from './FiguresPanel';
import { quantityLines, rankingVariables, scopeVariable } from './figures';
import { PanelTotals } from './PanelTotals';
import { periodVariables, yesterday } from './period';
import { Trend } from './Trend';
import { useNewDay } from './useNewDay';

/**
 * The value goes into the ranking's subject and from there into the query, while the label is what
 * the picker and the heading show. The literal types kept by as const let FiguresPanel check each
 * value as a dimension.
 */
const dimensions = [
  { label: '客户', value: 'customer' },
  { label: '产品', value: 'sku' },
  { label: '负责人', value: 'approver' },
  { label: '关联销售', value: 'seller' },
] as const;

/**
 * Shared by every mount as the first state, so it must not be changed in place; choose builds a
 * new object instead.
 */
const start: Choice = {
  scope: 'goods',
  period: yesterday,
  ranking: { subject: 'customer', order: 'Amount' },
};

/** What was ordered in a period. */
export const DashboardSale = withData(
  [dashboardSaleFragment, props<{ isViewPrice: boolean }>()],
  function DashboardSale({ dashboardSaleFragment: query, isViewPrice }) {
    const [choice, setChoice] = useState(start);
    // Kept apart from the choice because both views read the same answer: changing tabs redraws
    // the card without a refetch.
    const [view, setView] = useState<'quantity' | 'amount'>('quantity');
    const { figures } = query;

    // Sheets report once they have closed, and something else may have been chosen meanwhile.
    const choose = useNewest((changes: Partial<Choice>) => {
      // The merge is shallow. A new period leaves scope and ranking alone, but a change of ranking
      // has to bring both its subject and its order, or the missing one would be lost.
      const next = { ...choice, ...changes };
      setChoice(next);
      // Built from next rather than from choice, because setChoice doesn't alter the choice this
      // call already holds; using that would ask for the former selection.
      void query.refetch({
        ...periodVariables(next.period),
        ...rankingVariables(next.ranking),
        productCategory: scopeVariable(next.scope),
      });
    });
    // An empty change keeps the selection but works out the period's variables again and
    // refetches.
    useNewDay(() => choose({}));

    const meta = figures?.ordersMeta;
    const currency = typeToLabel(figures?.currencyUnitLabel);
    // The chart takes a list of lines, so the amounts form a list of one; before any figures have
    // come it has no nodes.
    const amounts = [{ color: Shades.trend, unit: currency, nodes: figures?.amounts?.timeNodes ?? [] }];
    // Without the right to see prices the amounts tab can still be selected, but its card holds a
    // notice instead of the total and the trend. The overdue count is left out for the interval
    // 'day'. That interval comes from FiguresPanel and belongs to the figures shown, which may lag
    // behind the choice.
    return (
      <FiguresPanel
        choice={choice}
        choose={choose}
        rows={pagedRows(query, 'figures.toplist')}
        figures={figures}
        loading={query.loading}
        dimensions={dimensions}
        amounts={isViewPrice}
        ranked={isViewPrice ? '销售数量&金额' : '销售数量'}
        origin="DashboardSale"
        tabs={[
          { title: '销售数量', selected: view === 'quantity', onPress: () => setView('quantity') },
          { title: '销售金额', selected: view === 'amount', onPress: () => setView('amount') },
        ]}
        above={(interval) => (
          <View style={styles.counts}>
            <Count caption="下单数" value={meta?.totalCount} />
            <Count caption="待排数" value={meta?.totalPending} />
            {interval !== 'day' && <Count caption="已延期" value={meta?.totalOverdue} />}
            <Count caption="已完成" value={meta?.totalCompleted} />
          </View>
        )}
        card={(interval) =>
          view === 'quantity' ? (
            <>
              <PanelTotals figures={figures} />
              <Trend lines={quantityLines(figures)} interval={interval} decimals={1} />
            </>
          ) : isViewPrice ? (
            <>
              <Text style={styles.amount}>
                {figures?.amounts?.totalAmount} <Text style={styles.currency}>{currency}</Text>
              </Text>
              <Trend lines={amounts} interval={interval} />
            </>
          ) : (
            <Text style={styles.barred}>您无查看权限</Text>
          )
        }
      />
    );
  },
);

/** Nothing known is no zero. */
const Count = ({ caption, value = '-' }: { caption: string; value?: number | string }) => (
  <View style={styles.count}>
    <Text style={styles.number}>{value}</Text>
    <Text style={styles.caption}>{caption}</Text>
  </View>
);

const styles = StyleSheet.create({
  counts: { flexDirection: 'row', marginTop: 16, marginHorizontal: 12 },
  count: { flex: 1, alignItems: 'center', gap: 4 },
  number: { fontSize: 20, fontWeight: '500', color: Colors.snow },
  caption: { fontSize: 12, color: Shades.paleText },
  amount: {
    height: 84,
    lineHeight: 84,
    marginTop: 8,
    textAlign: 'center',
    fontSize: 28,
    fontWeight: '600',
    color: Shades.lead,
  },
  currency: { fontSize: 20 },
  barred: { height: 240, lineHeight: 240, textAlign: 'center', fontSize: 17, color: Colors.content },
});

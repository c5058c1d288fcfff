/*
 * Shows what left the warehouses or came into them, with a ranking below. Each direction has its
 * own query, and the chosen one decides which answer is drawn and which is asked again. The
 * direction is part of the same choice as scope, period and ranking, so one function merges a
 * change and refetches. FiguresPanel draws the controls and the list, and is mounted anew when the
 * direction changes.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { props, withData } from '@/Data/withData';
import { Colors, Shades } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';
import { useNewest } from '@/Utilities/useNewest';
import { dashboardWarehouseReception, dashboardWarehouseShipment } from '../queries';
import { type Choice, FiguresPanel } from './FiguresPanel';
import { quantityLines, type Ranking, rankingVariables, scopeVariable } from './figures';
import { PanelTotals } from './PanelTotals';
import { periodVariables, yesterday } from './period';
import { Trend } from './Trend';
import { useNewDay } from './useNewDay';

type Direction = 'shipment' | 'reception';

/** What a ranking can be made by, and how it begins. */
const sides = {
  shipment: {
    title: '成品出仓',
    dimensions: [
      { label: '客户', value: 'customer' },
      { label: '产品', value: 'sku' },
      { label: '关联销售', value: 'seller' },
      { label: '仓库名称', value: 'warehouse' },
    ],
    ranking: { subject: 'customer', order: 'Amount' },
  },
  reception: {
    title: '成品入仓',
    dimensions: [
      { label: '来源单位', value: 'supplier_or_factory' },
      { label: '产品', value: 'sku' },
      { label: '仓库名称', value: 'warehouse' },
    ],
    ranking: { subject: 'supplier_or_factory', order: 'Length' },
  },
} as const satisfies Record<Direction, { title: string; dimensions: object; ranking: Ranking }>;

/** What left the warehouses in a period, or came into them. */
export const DashboardWarehouse = withData(
  [dashboardWarehouseShipment, dashboardWarehouseReception, props<{ isViewPrice: boolean }>()],
  function DashboardWarehouse({
    dashboardWarehouseShipment: shipments,
    dashboardWarehouseReception: receptions,
    isViewPrice,
  }) {
    // The first ranking has to come from the same side as the first direction, because the two
    // sides can't be ranked by all the same subjects.
    const [choice, setChoice] = useState<Choice & { direction: Direction }>({
      scope: 'goods',
      period: yesterday,
      direction: 'shipment',
      ranking: sides.shipment.ranking,
    });
    const { direction } = choice;

    // Sheets report once they have closed, and something else may have been chosen meanwhile.
    const choose = useNewest((changes: Partial<typeof choice>) => {
      const next = { ...choice, ...changes };
      setChoice(next);
      // Period and ranking are asked in the same form on both sides; the scope is added below,
      // since the queries name it differently, batchCategory and category.
      const asked = { ...periodVariables(next.period), ...rankingVariables(next.ranking) };
      const scope = scopeVariable(next.scope);
      // The side that isn't shown keeps its former answer. That does no harm, as its tab goes
      // through choose and so asks it again with the current period and scope.
      if (next.direction === 'shipment') void shipments.refetch({ ...asked, batchCategory: scope });
      else void receptions.refetch({ ...asked, category: scope });
    });
    // Asks the shown side again with the same choice, its period turned into variables afresh.
    useNewDay(() => choose({}));

    const isOut = direction === 'shipment';
    const { figures, loading } = isOut ? shipments : receptions;
    const tab = (side: Direction) => ({
      title: sides[side].title,
      selected: side === direction,
      // The ranking changes along with the direction: 'customer' is no dimension of receptions,
      // and 'supplier_or_factory' none of shipments. Scope and period carry over.
      onPress: () => choose({ direction: side, ranking: sides[side].ranking }),
    });
    const sent = shipments.figures;
    // Tests for null rather than for falsy, so an amount of 0 is still formatted while an unknown
    // one stays blank.
    const amount = sent?.totalAmount == null ? '' : figure(sent, 'totalAmount');
    // The key gives each direction its own FiguresPanel, so the interval it remembers for one side
    // isn't used to label the other's figures. Receptions pass no origin, so their rows open
    // nothing, and they never show amounts, whatever the right to see prices.
    return (
      <FiguresPanel
        key={direction}
        choice={choice}
        choose={choose}
        rows={isOut ? pagedRows(shipments, 'figures.toplist') : pagedRows(receptions, 'figures.toplist')}
        figures={figures}
        loading={loading}
        dimensions={sides[direction].dimensions}
        amounts={isOut && isViewPrice}
        ranked={!isOut ? '入仓数量' : isViewPrice ? '发货数量&金额' : '发货数量'}
        origin={isOut ? 'DashboardWarehouse' : undefined}
        tabs={[tab('shipment'), tab('reception')]}
        card={(interval) => (
          <>
            <View style={styles.summary}>
              <Line label={isOut ? '发货单数' : '入仓单数'} value={`${figures?.totalCount ?? ''}`} />
              {isOut && isViewPrice && <Line label="发货金额" value={amount} />}
            </View>
            <PanelTotals figures={figures} />
            <Trend lines={quantityLines(figures)} interval={interval} decimals={1} />
          </>
        )}
      />
    );
  },
);

/**
 * Takes finished text, so the caller decides how an unknown value looks; here it is an empty
 * string.
 */
const Line = ({ label, value }: { label: string; value: string }) => (
  <View style={styles.line}>
    <Text style={styles.label}>{label}</Text>
    <Text style={styles.value}>{value}</Text>
  </View>
);

const styles = StyleSheet.create({
  summary: {
    marginHorizontal: 16,
    paddingVertical: 10,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Colors.border,
  },
  line: { flexDirection: 'row', justifyContent: 'space-between', paddingVertical: 5 },
  label: { fontSize: 14, color: Shades.granite },
  value: { fontSize: 14, fontWeight: 'bold', color: Shades.dashboardFigure },
});

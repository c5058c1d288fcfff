/*
 * Shows production plans in tabs by status and lets one operation be applied to several of them.
 * The route's name selects the tabs, operations and places from planListOf, and the current tab
 * then decides which of these are offered. Choosing an operation remembers it and starts batch
 * mode, in which the cards get the selection and the foot bar gives way to the bar that carries
 * the operation out. Closing that bar or changing the tab ends batch mode.
 */
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useBatch } from '@/Components/Lists/useBatch';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { FootBar } from '@/Components/Tabs/FootBar';
import { TextButton } from '@/Components/TextButton';
import type { ProductionCardFragment } from '@/Data/generated/graphql';
import { newestFirst } from '@/Data/variables';
import { withData } from '@/Data/withData';
import { DocumentList } from '@/Forms/records/DocumentList';
import { useDocumentList } from '@/Forms/records/useDocumentList';
import { navigate, opens } from '@/Store/navigation';
import { like } from '@/Store/press';
import { Colors, Fonts } from '@/Theme/Themes';
import { events } from '@/Utilities/events';
import { isRepair, type ProductionStatus } from '@/Utilities/productionSteps';
import { PlanOperationBar } from './PlanOperationBar';
import { ProductionCard } from './ProductionCard';
import { newerListFilters, planFilterMenu, planListFilters, planSorts } from './planFilters';
import { operationChanges, operationTitles, type PlanOperation, planListOf, statusTitles } from './planLists';
import { planViews } from './planViews';
import { fetchProductionsSimple } from './queries';

/** As the list is opened. */
const byDueDate = { field: 'DueAt', direction: 'DESC' } as const;

/**
 * Both are final as far as urgency goes: their tabs aren't sorted with urgent plans first.
 */
const isOver = (status: string) => status === 'shipped' || status === 'completed';

/** Production plans by how far they are, with what is done to several of them at once. */
export const ProductionList = withData(
  [fetchProductionsSimple],
  function ProductionList({ productions, route }) {
    const { own = false, newer = false, tabs, operations, places } = planListOf(route.name);
    // Undefined until the answer is there, which leaves the tabs without a number. Once it is
    // there, a status missing from it counts as 0.
    const counts = productions.productionsMeta?.statusCounts;
    // The second function builds the query's variables. Without filters no orderBy is sent; as
    // soon as there is one, the chosen order goes along, or newestFirst if none was chosen.
    const list = useDocumentList(
      productions,
      'productions',
      {
        status: tabs.map((id) => ({
          id,
          title: statusTitles[id],
          // Without an answer nobody knows.
          count: counts && (counts.find(({ name }) => name === id)?.count ?? 0),
          // Few companies have goods picked for a plan.
          ifAny: id === 'picking',
        })),
      },
      (filters, { status }) => ({
        // What is gone is urgent no more.
        urgentFirst: !isOver(status),
        ...(Object.keys(filters).length > 0 && { orderBy: filters.orderBy ?? newestFirst }),
      }),
    );
    const status = list.state.status as ProductionStatus;
    // What remains in batch is spread onto each card, so the cards get the mode and the checked
    // plans from it.
    const { startBatch, endBatch, ...batch } = useBatch(list.rows.data, true, list.gone);
    const [operation, setOperation] = useState<PlanOperation>('schedule');
    // The operations differ by status, so plans checked in one tab must not stay checked in the
    // next.
    useEffect(endBatch, [status]);
    useEffect(() => events.emit('updateHeaderData'), []);

    // A list whose preset filter is for repairs offers neither reception nor shipment; other lists
    // offer all that their tab has.
    const isOffered = (each: PlanOperation) =>
      !isRepair(route.params?.defaultFilterValue ?? {}) || (each !== 'reception' && each !== 'shipment');
    // The operation is set along with batch mode in a single press, so the bar opens for what was
    // tapped and not for the one before.
    const start = (each: PlanOperation) => {
      const begin = startBatch(operationChanges[each]);
      return like(begin, () => {
        setOperation(each);
        begin();
      });
    };
    // Operations come first, then places to go to. A tab's places may be one or a list: wrapping
    // and flattening turns both a and [a, b] into a flat list, and a tab without places into an
    // empty one.
    const choices = [
      ...(operations[status] ?? [])
        .filter(isOffered)
        .map((each) => ({ label: operationTitles[each], onPress: start(each) })),
      ...[places?.[status] ?? []].flat().map((place) => ({
        label: place.title,
        onPress: () => navigate(place.route),
      })),
    ];
    // Two or more choices share a menu, a single one gets a button with its own title, and with
    // none there is nothing beside the button for a new plan.
    const [only, ...others] = choices;
    // Gone during batch mode, so no other operation can be started before the present one is
    // closed.
    const right = batch.batchOperate ? undefined : (
      <View style={styles.right}>
        <TextButton
          title="新建"
          onPress={opens('CreateProduction', () => ({
            returns: true,
            batchCategory: route.name.startsWith('Sample') ? 'samples' : 'goods',
            listed: { flowType: own ? 'self' : 'outer', ...route.params?.defaultFilterValue },
          }))}
        />
        {others.length ? (
          <PopoverMenu data={choices} rightIcon={<Text style={styles.menu}>批量操作</Text>} />
        ) : (
          only && <TextButton title={only.label} onPress={only.onPress} />
        )}
      </View>
    );

    // Keeps its identity until something that a card shows changes. Of batch only the mode and the
    // checked plans are watched, so another member that cards come to depend on has to join the
    // list.
    const drawPlan = useCallback(
      (plan: ProductionCardFragment) => (
        <ProductionCard data={plan} self={own} newer={newer} listed={status} {...batch} />
      ),
      [own, newer, status, batch.batchOperate, batch.checkedValues],
    );
    return (
      <DocumentList
        list={list}
        title="生产列表"
        filters={newer ? newerListFilters : planListFilters}
        filterMenuItems={planFilterMenu}
        sortFilters={planSorts}
        defaultSortFilter={byDueDate}
        right={right}
        draw={drawPlan}
      >
        {batch.batchOperate ? (
          <PlanOperationBar operation={operation} plans={batch.checkedValues} onClose={endBatch} />
        ) : (
          <FootBar views buttons={planViews(route)} />
        )}
      </DocumentList>
    );
  },
);

const styles = StyleSheet.create({
  right: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  menu: { fontSize: Fonts.size.regular, color: Colors.primary },
});

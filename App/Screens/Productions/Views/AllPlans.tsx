/*
 * Shows production plans as cards, each of which opens its plan when touched. The route plays two
 * parts: its name chooses the set of filters, and its default filter decides whether an order
 * number outlives a change of filters. The list's own tabs give way to a single one that carries
 * the total and clears the list.
 */
import { useCallback, useRef } from 'react';
import { RecordCard } from '@/Components/Display/RecordCard';
import { fetchProductionStatuses } from '@/Data/enumQueries';
import type { AllProductionsQueryVariables, ProductionCardFragment } from '@/Data/generated/graphql';
import { useSeesCustomers } from '@/Data/sight';
import { withData } from '@/Data/withData';
import { enumFilter, type ListFilters } from '@/Forms/listFilters';
import { DocumentList } from '@/Forms/records/DocumentList';
import { useDocumentList } from '@/Forms/records/useDocumentList';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { openPlan } from '../openPlan';
import { colourTagFilter, orderTypeFilter, planFilters, shippedAtFilter } from '../planFilters';
import { fetchProductionsSimpleNoMeta } from '../queries';

type Filters = ListFilters<AllProductionsQueryVariables>;

const ofOrder: Filters = [
  ...planFilters,
  enumFilter(fetchProductionStatuses, 'status', '状态'),
  colourTagFilter,
  shippedAtFilter,
];
/**
 * Offers the type of order where `ofOrder` offers the status of the plan; the rest is the same.
 */
const ofVariant: Filters = [...planFilters, orderTypeFilter, colourTagFilter, shippedAtFilter];

function PlanCard({ plan }: { plan: ProductionCardFragment }) {
  // Who may not see customers gets the plan's number as the title. The first row repeats that
  // number either way, so the plan can still be told apart when the title is a customer.
  const seesCustomers = useSeesCustomers();
  const { id, sn, order, currentProcedure, producers, dueAt } = plan;
  const quantity = figure(plan, 'quantity');
  return (
    <RecordCard
      record={plan}
      title={seesCustomers ? plan.customerName || '暂无' : sn}
      badges={[
        (order?.urgent || plan.urgent) && ['紧急', 'red'],
        [typeToLabel(plan.statusLabel), 'orange'],
        currentProcedure && [currentProcedure.procedureType.name, 'blue'],
      ]}
      labelWidth={70}
      rows={[
        ['生产单号', sn],
        order && ['订单号', order.orderNumber],
        ['数量', `${quantity} ${plan.batchCount} 匹`],
        ['工厂', plan.factoryName || '暂无'],
      ]}
      images={plan.productVariant?.availableImages}
      foot={[
        producers.map(({ name }) => name).join(' | ') || '暂无负责人',
        dueAt && `${formatDate(dueAt)} 交付`,
      ]
        .filter(Boolean)
        .join('  ')}
      onPress={() => openPlan({ id })}
    />
  );
}

/** All plans of an order, of one of its lines, or of a variant: whatever the route names. */
export const AllPlans = withData([fetchProductionsSimpleNoMeta], function AllPlans({ productions, route }) {
  const isOrder = route.name === 'OrdersWithProductionDetail';
  // A ref rather than state: only the callback below reads it, and a change needs no render of its
  // own.
  const otherOrder = useRef<string>(undefined);
  const list = useDocumentList(productions, 'productions', {}, (filters) => {
    // Who turns from one order to another stays with that; the plans of a line are only narrowed.
    if (!('orderNumber' in (route.params?.defaultFilterValue ?? {}))) return {};
    // Opened for order A and filtered for B, this returns B, and still does when a later filter
    // names no order, as `??` then falls back to the ref. Until an order has been chosen it adds
    // nothing.
    otherOrder.current = filters.orderNumber ?? otherOrder.current;
    return otherOrder.current ? { orderNumber: otherOrder.current } : {};
  });
  // Captures nothing from this render, since `PlanCard` asks for the sight of customers itself;
  // the empty dependency list is therefore enough.
  const draw = useCallback((plan: ProductionCardFragment) => <PlanCard plan={plan} />, []);
  const total = productions.productions?.pageInfo.totalCount ?? 0;
  const all = {
    id: 'all',
    title: `全部生产计划（ ${total} ）`,
    isSelected: true,
    onClick: () => list.clear(),
  };
  // The spread comes first so that `tabs` replaces the list's own.
  return (
    <DocumentList list={{ ...list, tabs: [[all]] }} filters={isOrder ? ofOrder : ofVariant} draw={draw} />
  );
});

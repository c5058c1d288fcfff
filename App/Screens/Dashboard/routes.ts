/*
 * Maps the names of three dashboard reports to their pages and types the parameters each one
 * takes; every require sits inside a function, so a report's module loads only when that function
 * is called.
 */
import type { CustomerShipmentReportsQueryVariables } from '@/Data/generated/graphql';
import { defineRoutes, page, type Scope } from '@/Store/routes';

/** What the filter of a report shows at first. */
type Bar = { defaultStartDate?: string; defaultEndDate?: string; defaultActiveIndex?: number };

export default defineRoutes({
  StatisticsReport: page<Scope>(() => require('./Reports/StatisticsReport').StatisticsReport),
  CustomerShipmentReport: page<Bar & { defaultFilterValue?: CustomerShipmentReportsQueryVariables }>(
    () => require('./Reports/CustomerShipmentReport').CustomerShipmentReport,
  ),
  ProductionReport: page<Scope & Bar>(() => require('./Reports/ProductionReport').ProductionReport),
});

/*
 * Maps two scheduling screens to their parameter types; each module is required inside a function,
 * so it loads when that function is called.
 */
import { defineRoutes, page } from '@/Store/routes';
import type { PlanToSplit } from './Scheduling/CreateSubordinateProduction';
import type { PlansToSchedule } from './Scheduling/PendingProductionEdit';

export default defineRoutes({
  PendingProductionEdit: page<PlansToSchedule>(
    () => require('./Scheduling/PendingProductionEdit').PendingProductionEdit,
  ),
  CreateSubordinateProduction: page<PlanToSplit>(
    () => require('./Scheduling/CreateSubordinateProduction').CreateSubordinateProduction,
  ),
});

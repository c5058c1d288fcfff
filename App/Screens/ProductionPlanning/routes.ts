import { defineRoutes, page } from '@/Store/routes';
import type { PlansToSchedule } from './Scheduling/PendingProductionEdit';

export default defineRoutes({
  PendingProductionEdit: page<PlansToSchedule>(
    () => require('./Scheduling/PendingProductionEdit').PendingProductionEdit,
  ),
});

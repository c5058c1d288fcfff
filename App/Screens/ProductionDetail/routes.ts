import { type Approved, defineRoutes, page, type Refetch } from '@/Store/routes';
import type { PlanToOpen } from '../Productions/openPlan';

type OnePlan = Refetch & {
  data: PlanToOpen & {
    /** Of the plan that a part belongs to. */
    rawNums?: readonly string[];
  };
};

const plan = page<OnePlan>(() => require('./ProductionDetail').ProductionDetail);
const planWithParts = page<OnePlan>(() => require('./ProductionDetail').NewProductionDetail);

export default defineRoutes({
  ProductionDetail: plan,
  /** One above another, as that of a plan which goes on with the other's goods. */
  ProductionNestDetail: plan,
  NewProductionDetail: planWithParts,
  NewProductionNestDetail: planWithParts,
  NewSubordinateProductionDetail: planWithParts,
  NewSubordinateProductionNestDetail: planWithParts,
  AuditingProductionDetail: page<Approved & OnePlan>(
    () => require('./AuditingProductionDetail').AuditingProductionDetail,
  ),
});

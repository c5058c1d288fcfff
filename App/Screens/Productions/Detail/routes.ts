import { defineRoutes, page, record } from '@/Store/routes';
import type { PlanToOpen } from '../openPlan';
import type { PlansToFeed } from './BatchRawClothsUsage';
import type { PlaceOfStep } from './ProcedureLocation';
import type { StepToFollow } from './ProcedureProgressDetail';
import type { ProgressToEnter } from './UpdateProcedure';
import type { OwnFieldsToEdit, PlanToEdit } from './UpdateProduction';

type OnePlan = { data: PlanToOpen };

const plan = record<OnePlan>('updateProduction', () => require('./ProductionDetail').ProductionDetail);

const progress = record<StepToFollow>(
  'updateProduction',
  () => require('./ProcedureProgressDetail').ProcedureProgressDetail,
);

export default defineRoutes({
  ProductionDetail: plan,
  /** One above another, as that of a plan which goes on with the other's goods. */
  ProductionNestDetail: plan,
  /** For those who split plans into parts with cards of their own. */
  NewProductionDetail: plan,
  NewProductionNestDetail: plan,
  /** Such a part. */
  NewSubordinateProductionDetail: plan,
  NewSubordinateProductionNestDetail: plan,
  AuditingProductionDetail: record<OnePlan>(
    'updateProduction',
    () => require('./AuditingProductionDetail').AuditingProductionDetail,
  ),

  BatchRawClothsUsage: page<PlansToFeed>(() => require('./BatchRawClothsUsage').BatchRawClothsUsage),

  UpdateProcedure: page<ProgressToEnter>(() => require('./UpdateProcedure').UpdateProcedure),
  ProcedureProgressDetail: progress,
  /** What one staff member has done of a step. */
  PerformanceStaff: progress,
  ProcedureLocation: page<PlaceOfStep>(() => require('./ProcedureLocation').ProcedureLocation),

  UpdateProduction: page<PlanToEdit>(() => require('./UpdateProduction').UpdateProduction),
  UpdateProductionDynamic: page<OwnFieldsToEdit>(() => require('./UpdateProduction').UpdateProductionDynamic),
  UpdateProductionQuantity: page<PlanToEdit>(() => require('./smallEdits').UpdateProductionQuantity),
  UpdateProductionAttentions: page<{ id: string }>(() => require('./smallEdits').UpdateProductionAttentions),
});

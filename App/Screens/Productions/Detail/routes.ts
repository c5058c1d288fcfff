/*
 * Maps route names to the screens that show, feed and edit one plan and its steps. The screens are
 * reached only through require calls inside arrow functions, so a screen's module isn't evaluated
 * until its function is called, while the type imports vanish at compile time. Form entries also
 * carry a mutation's name, and the ways of editing a plan share one.
 */
import { defineRoutes, form, page } from '@/Store/routes';
import type { PlanToOpen } from '../openPlan';
import type { PlansToFeed } from './BatchRawClothsUsage';
import type { PlaceOfStep } from './ProcedureLocation';
import type { StepToFollow } from './ProcedureProgressDetail';
import type { ProgressToEnter } from './UpdateProcedure';
import type { OwnFieldsToEdit, PlanToEdit } from './UpdateProduction';

/**
 * The plan sits under `data`, which is the first place `planOf` looks for an id.
 */
type OnePlan = { data: PlanToOpen };

/**
 * Six route names share this one value, so a change here reaches them all.
 */
const plan = page<OnePlan>(() => require('./ProductionDetail').ProductionDetail);

const progress = page<StepToFollow>(() => require('./ProcedureProgressDetail').ProcedureProgressDetail);

/**
 * The keys are also passed as type arguments to `paramsOf` in the screens, so a key renamed here
 * has to be renamed there too.
 */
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
  AuditingProductionDetail: page<OnePlan>(
    () => require('./AuditingProductionDetail').AuditingProductionDetail,
  ),

  BatchRawClothsUsage: form<PlansToFeed>(
    'batchCreateRawClothsUsages',
    () => require('./BatchRawClothsUsage').BatchRawClothsUsage,
  ),

  UpdateProcedure: form<ProgressToEnter>(
    'createOrUpdateDyeVatProgress',
    () => require('./UpdateProcedure').UpdateProcedure,
  ),
  ProcedureProgressDetail: progress,
  /** What one staff member has done of a step. */
  PerformanceStaff: progress,
  ProcedureLocation: page<PlaceOfStep>(() => require('./ProcedureLocation').ProcedureLocation),

  UpdateProduction: form<PlanToEdit>(
    'updateProduction',
    () => require('./UpdateProduction').UpdateProduction,
  ),
  UpdateProductionDynamic: form<OwnFieldsToEdit>(
    'updateProduction',
    () => require('./UpdateProduction').UpdateProductionDynamic,
  ),
  UpdateProductionQuantity: form<PlanToEdit>(
    'updateProduction',
    () => require('./smallEdits').UpdateProductionQuantity,
  ),
  UpdateProductionAttentions: form<{ id: string }>(
    'updateProduction',
    () => require('./smallEdits').UpdateProductionAttentions,
  ),
});

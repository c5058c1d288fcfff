/*
 * Maps route names to the screens for planning and scheduling, along with the type of the
 * parameters each one takes. Screens are required inside functions, so a module loads only when
 * its function is called, and the imports above bring in types alone, which vanish at runtime. The
 * exported names within the require calls are plain property reads, so renaming a screen means
 * changing them here too.
 */
import type { Choice } from '@/Forms/defineForm';
import { defineRoutes, form, page, wizard } from '@/Store/routes';
import type { NewPlan } from './Create/planFlow';
import type { ItemsToPlan } from './FromOrder/BatchCreateProductionFromOrder';
import type { ItemToComplete } from './FromOrder/CompletedItem';
import type { PlanToCreate } from './FromOrder/CreateProductionFromOrder';
import type { PlanToSplit } from './Scheduling/CreateSubordinateProduction';
import type { PlansToSchedule } from './Scheduling/PendingProductionEdit';

/**
 * What UpdateColorCode needs of either record: the id to send and the present code to compare
 * with.
 */
type Coded = { id: string; code: string };

/**
 * The keys are the names that screens navigate to and pass to paramsOf, such as
 * 'UpdateProductionSn'; a changed key has to be changed there as well.
 */
export default defineRoutes({
  CreateProduction: form(
    'createProduction',
    wizard<NewPlan>(
      () => require('./Create/planFlow'),
      'cardingTech',
      'weaveTech',
      'finisheTech',
      'recipeGroups',
      'completeRecipeGroups',
      'recipe',
      'completeRecipe',
    ),
  ),
  BatchCreateProductionFromOrder: form<ItemsToPlan>(
    'batchCreateProductions',
    () => require('./FromOrder/BatchCreateProductionFromOrder').BatchCreateProductionFromOrder,
  ),
  BatchCreateProductionFromOrderProductEdit: page<ItemToComplete>(
    () => require('./FromOrder/CompletedItem').BatchCreateProductionFromOrderProductEdit,
  ),
  CreateProductionFromOrder: form<PlanToCreate>(
    'createProduction',
    () => require('./FromOrder/CreateProductionFromOrder').CreateProductionFromOrder,
  ),
  CreateProductionType: form(
    'createProductionType',
    () => require('./Types/CreateProductionType').CreateProductionType,
  ),
  UpdateProcedureFactory: form<{
    procedureType: { id: string };
    /**
     * A function among the parameters: the screen uses it as its callback after saving, and it may
     * be left out.
     */
    updateFactory?: (factory: Choice) => unknown;
  }>('updateProcedureType', () => require('./Types/UpdateProcedureFactory').UpdateProcedureFactory),
  UpdateProductionSn: form<{ production: { id: string; sn: string } }>(
    'updateProduction',
    () => require('./Types/UpdateProductionSn').UpdateProductionSn,
  ),
  /** Of the two the colour counts. */
  UpdateColorCode: form<{ color?: Coded | null; factoryPatternColor?: Coded | null }>(
    'updateFactoryPatternColor',
    () => require('./Types/UpdateColorCode').UpdateColorCode,
  ),
  PendingProductionEdit: form<PlansToSchedule>(
    'updateProductionStatuses',
    () => require('./Scheduling/PendingProductionEdit').PendingProductionEdit,
  ),
  CreateSubordinateProduction: form<PlanToSplit>(
    'createSubordinateProduction',
    () => require('./Scheduling/CreateSubordinateProduction').CreateSubordinateProduction,
  ),
});

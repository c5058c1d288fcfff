import type { Choice } from '@/Forms/defineForm';
import { defineRoutes, page, wizard } from '@/Store/routes';
import type { NewPlan } from './Create/planFlow';
import type { ItemsToPlan } from './FromOrder/BatchCreateProductionFromOrder';
import type { ItemToComplete } from './FromOrder/CompletedItem';
import type { PlanToCreate } from './FromOrder/CreateProductionFromOrder';
import type { PlanToSplit } from './Scheduling/CreateSubordinateProduction';
import type { PlansToSchedule } from './Scheduling/PendingProductionEdit';

type Coded = { id: string; code: string };

export default defineRoutes({
  CreateProduction: wizard<NewPlan>(
    () => require('./Create/planFlow'),
    'cardingTech',
    'weaveTech',
    'finisheTech',
    'recipeGroups',
    'completeRecipeGroups',
    'recipe',
    'completeRecipe',
  ),
  BatchCreateProductionFromOrder: page<ItemsToPlan>(
    () => require('./FromOrder/BatchCreateProductionFromOrder').BatchCreateProductionFromOrder,
  ),
  BatchCreateProductionFromOrderProductEdit: page<ItemToComplete>(
    () => require('./FromOrder/CompletedItem').BatchCreateProductionFromOrderProductEdit,
  ),
  CreateProductionFromOrder: page<PlanToCreate>(
    () => require('./FromOrder/CreateProductionFromOrder').CreateProductionFromOrder,
  ),
  CreateProductionType: page(() => require('./Types/CreateProductionType').CreateProductionType),
  UpdateProcedureFactory: page<{
    procedureType: { id: string };
    updateFactory?: (factory: Choice) => unknown;
  }>(() => require('./Types/UpdateProcedureFactory').UpdateProcedureFactory),
  UpdateProductionSn: page<{ production: { id: string; sn: string } }>(
    () => require('./Types/UpdateProductionSn').UpdateProductionSn,
  ),
  /** Of the two the colour counts. */
  UpdateColorCode: page<{ color?: Coded | null; factoryPatternColor?: Coded | null }>(
    () => require('./Types/UpdateColorCode').UpdateColorCode,
  ),
  PendingProductionEdit: page<PlansToSchedule>(
    () => require('./Scheduling/PendingProductionEdit').PendingProductionEdit,
  ),
  CreateSubordinateProduction: page<PlanToSplit>(
    () => require('./Scheduling/CreateSubordinateProduction').CreateSubordinateProduction,
  ),
});

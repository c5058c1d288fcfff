import { defineRoutes, page, type Scope } from '@/Store/routes';
import type { ProductionStatus } from '@/Utilities/productionSteps';

type PlansToList = Scope & {
  status?: ProductionStatus;
  /** Where the tab of that status stands. */
  defaultTabActiveIndex?: number;
  productVariantId?: string;
  productionsParams?: object;
};

const planList = page<PlansToList>(() => require('./ProductionList').ProductionList);

const allPlans = page<Required<Scope>>(() => require('./Views/AllPlans').AllPlans);

/** What the list of plans was opened with goes along from one view of production to the next. */
type View = { productionParams?: object; planRoute?: string };

export default defineRoutes({
  Productions: planList,
  SelfProductions: planList,
  SampleProductions: planList,
  SampleSelfProductions: planList,
  NewProductions: planList,

  /** Parts of plans that have cards of their own. */
  ProductionSubordinates: page(() => require('./ProductionSubordinates').ProductionSubordinates),

  OrdersWithProductions: page<View & Scope>(
    () => require('./Views/OrdersWithProductions').OrdersWithProductions,
  ),
  ProductionProducts: page<View>(() => require('./Views/ProducedGoods').ProductionProducts),
  ProductionProductVariants: page<View & { productId: string; routeKey?: string }>(
    () => require('./Views/ProducedGoods').ProductionProductVariants,
  ),
  /** All plans of an order or of one of its lines. */
  OrdersWithProductionDetail: allPlans,
  /** All plans of a variant. */
  ProductionProductVariantDetail: allPlans,
});

import type { ProductionFragment } from '@/Data/generated/graphql';
import type { Screen } from '@/Store/nav';
import { opens, replace } from '@/Store/navigation';
import { unitFor } from '@/Utilities/figure';
import { isOwnMake } from '@/Utilities/productionSteps';
import { planRoute } from './openPlan';

type Scheduled = {
  plan: ProductionFragment;
  route: Screen['route'];
  /** The page splits the plan into parts with cards of their own. */
  splits: boolean;
};

/** How the making of a plan's goods is planned: each opens the form for it. */
export function planScheduling({ plan, route, splits }: Scheduled) {
  const { id } = plan;
  const own = isOwnMake(plan);
  const isAtHome: boolean | undefined = route.params?.data?.self;
  const factory = isAtHome ? null : plan.factory;
  const unit = unitFor(plan, 'quantity');
  const planned = {
    unit,
    production: plan,
    factory,
    factoryId: factory?.id,
    rawClothId: plan.productVariant?.rawCloth?.id,
  };
  const addCards = opens('CreateSubordinateProduction', { ...planned, id });
  return {
    addCards,
    /** Who makes the goods at home names no factory, and so begins without a card. */
    schedule:
      splits && !own
        ? addCards
        : opens('PendingProductionEdit', { ...planned, self: own, dueAt: plan.dueAt, ids: [id] }),
    /** Plans the next of the ways that the goods' variant goes; after the last one, whatever is chosen. */
    goOn: opens('CreateProductionFromOrder', () => {
      const presets = plan.outputOrderItem?.productVariant.productionPresets ?? [];
      const at = presets.findIndex((preset) => preset.id === plan.currentProductionPreset?.id);
      return {
        isFromProduction: true,
        data: {
          parentId: id,
          factory,
          productionQuantity: plan.orderItem?.productionQuantity ?? 0,
          currentProductionQuantity: plan.quantity,
          unit,
          unitValue: plan.quantityUnitLabel.name,
          productionPreset: presets[at + 1],
        },
        // The new plan opens above the one that it follows on.
        callback: (next: string, key: string) => replace(key, planRoute(route.name), { data: { id: next } }),
      };
    }),
  };
}

import { useData } from '@/Data/withData';
import { createOrUpdateFactoryPatternColor } from '@/Screens/Products/colorQueries';
import { updateProductVariant } from '@/Screens/Products/variantQueries';
import { type PlanToSchedule, patternOf, type Scheduling } from './schedulingFields';

/**
 * Keeps what was still open of a plan's goods before it is scheduled: raw cloth, colour, and the factory's own code. A second
 * time does no harm.
 */
export function useOpenGoods(plan: PlanToSchedule | undefined) {
  const changes = useData([updateProductVariant, createOrUpdateFactoryPatternColor], {});
  return async ({ rawCloth, productName: look, factoryPatternColor, factoryId }: Scheduling) => {
    const variant = plan?.productVariant;
    if (variant && (rawCloth || look)) {
      const input = {
        id: variant.id,
        rawClothId: rawCloth?.value,
        colorId: look?.kind === 'color' ? look.value : undefined,
        patternColorId: look?.kind === 'pattern' ? look.value : undefined,
        draft: false,
      };
      await changes.updateProductVariant({ variables: { input } });
    }
    const factoryPatternId = patternOf(plan, look);
    if (factoryPatternId && factoryPatternColor && factoryId) {
      const input = { factoryId: factoryId.value, factoryPatternId, code: factoryPatternColor };
      await changes.createOrUpdateFactoryPatternColor({ variables: { input } });
    }
  };
}

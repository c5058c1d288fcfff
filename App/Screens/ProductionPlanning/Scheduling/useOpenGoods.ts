/*
 * Returns a function that writes up to two records through the caller's step, one after the other:
 * first the product variant, then the factory's code for a pattern colour. Each write is skipped
 * when its data is missing, and because each step is awaited, a rejected first one keeps the
 * second from starting.
 */
import { useData } from '@/Data/withData';
import type { Step } from '@/Forms/useSubmit';
import { createOrUpdateFactoryPatternColor } from '@/Screens/Products/colorQueries';
import { updateProductVariant } from '@/Screens/Products/variantQueries';
import { type PlanToSchedule, patternOf, type Scheduling } from './schedulingFields';

/** Keeps what was still open of a plan's goods before it is scheduled: raw cloth, colour, and the factory's own code. */
export function useOpenGoods(plan: PlanToSchedule | undefined) {
  const changes = useData([updateProductVariant, createOrUpdateFactoryPatternColor], {});
  return async ({ rawCloth, productName: look, factoryPatternColor, factoryId }: Scheduling, step: Step) => {
    const variant = plan?.productVariant;
    // The look is either a colour or a pattern, so at most one of colorId and patternColorId gets
    // a value.
    if (variant && (rawCloth || look)) {
      const input = {
        id: variant.id,
        rawClothId: rawCloth?.value,
        colorId: look?.kind === 'color' ? look.value : undefined,
        patternColorId: look?.kind === 'pattern' ? look.value : undefined,
        draft: false,
      };
      await step('variant', changes.updateProductVariant, { input });
    }
    const factoryPatternId = patternOf(plan, look);
    if (factoryPatternId && factoryPatternColor && factoryId) {
      const input = { factoryId: factoryId.value, factoryPatternId, code: factoryPatternColor };
      await step('code', changes.createOrUpdateFactoryPatternColor, { input });
    }
  };
}

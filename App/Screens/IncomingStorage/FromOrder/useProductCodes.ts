import { useData } from '@/Data/withData';
import type { Step } from '@/Forms/useSubmit';
import {
  createOrUpdateFactoryPatternColor,
  updateColor,
  updateFactoryPattern,
} from '@/Screens/Products/colorQueries';
import type { Chosen } from './incomingInput';

/** Keeps codes and colours that were put right on a line with the goods themselves, for good. */
export function useProductCodes() {
  const data = useData([updateColor, updateFactoryPattern, createOrUpdateFactoryPatternColor], {});

  return async ({ goods, line }: Chosen, chosenFactory: string | undefined, step: Step) => {
    const { color, factoryPattern: pattern } = goods.productVariant;
    const { code, color: name, factoryPatternCode } = line;
    if (color && code && code !== color.code)
      await step(`color ${color.id} ${code}`, data.updateColor, { input: { id: color.id, code } });
    if (!pattern) return;
    if (name && name !== pattern.color)
      await step(`pattern ${pattern.id} ${name}`, data.updateFactoryPattern, {
        input: { id: pattern.id, color: name },
      });
    const factoryId = chosenFactory ?? goods.factory?.id;
    const isKnown = factoryId === goods.factory?.id && factoryPatternCode === goods.factoryPatternColor?.code;
    if (factoryId && factoryPatternCode && !isKnown)
      await step(
        `code ${pattern.id} ${factoryId} ${factoryPatternCode}`,
        data.createOrUpdateFactoryPatternColor,
        {
          input: { factoryPatternId: pattern.id, factoryId, code: factoryPatternCode },
        },
      );
  };
}

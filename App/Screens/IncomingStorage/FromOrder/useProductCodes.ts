import { useData } from '@/Data/withData';
import type { Step } from '@/Forms/lastTry';
import {
  createOrUpdateFactoryPatternColor,
  updateColor,
  updateFactoryPattern,
} from '@/Screens/Products/colorQueries';
import type { Chosen } from './incomingInput';

/** Keeps codes and colours that were put right on a line with the goods themselves, for good. */
export function useProductCodes() {
  const data = useData([updateColor, updateFactoryPattern, createOrUpdateFactoryPatternColor], {});

  return async ({ goods, line }: Chosen, factoryId: string | undefined, step: Step) => {
    const { name: product, variantCode, color, factoryPattern: pattern } = goods.productVariant;
    const cloth = `${product} ${variantCode ?? ''}`;
    const { code, color: name, factoryPatternCode } = line;
    if (color && code && code !== color.code)
      await step(`${cloth} 的色号 ${code} `, data.updateColor, { input: { id: color.id, code } });
    if (!pattern) return;
    if (name && name !== pattern.color)
      await step(`${cloth} 的颜色 ${name} `, data.updateFactoryPattern, {
        input: { id: pattern.id, color: name },
      });
    const isKnown = factoryId === goods.factory?.id && factoryPatternCode === goods.factoryPatternColor?.code;
    // Each factory has its own code: none is taken over from the one that was chosen before.
    const isMeant = (line.codeOf ?? factoryId) === factoryId;
    if (factoryId && factoryPatternCode && isMeant && !isKnown)
      await step(`${cloth} 的工厂花号 ${factoryPatternCode} `, data.createOrUpdateFactoryPatternColor, {
        input: { factoryPatternId: pattern.id, factoryId, code: factoryPatternCode },
      });
  };
}

import { useRef } from 'react';
import { tellFailure } from '@/Data/refusals';
import { showWork } from '@/Utilities/working';
import { stillThere } from './stillThere';

/**
 * Looks up what decides whether and how a screen opens. Further taps ask nothing more meanwhile, and who has gone on when
 * the answer comes isn't called back:
 *
 *     const lookUp = useLookup();
 *     const open = () => lookUp(async () => {
 *       const { nodes } = (await freeRolls.ask({ productVariantId })).batchCloths;
 *       return nodes.length > 0 && (() => navigate('PickedBatchClothDetail', { productVariantId }));
 *     });
 *
 * `shown` tells the id of the record now on the screen, where that may turn to the next one.
 */
export function useLookup(shown?: () => string | undefined) {
  const underWay = useRef(false);
  return async (look: () => Promise<(() => void) | false | undefined>) => {
    if (underWay.current) return;
    underWay.current = true;
    const isThere = stillThere(shown);
    const end = showWork('加载中...');
    try {
      const open = await look();
      if (open && isThere()) open();
    } catch (error) {
      tellFailure(error);
    } finally {
      end();
      underWay.current = false;
    }
  };
}

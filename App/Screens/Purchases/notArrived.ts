import type { RawClothsReceptionItemFragment } from '@/Data/generated/graphql';
import { differenceOf } from '@/Forms/records/differenceOf';

/**
 * Names the lines of a purchase of which far from all has come: once it is marked as done, nothing more is passed on. `coming`
 * tells how much of a line is passed on just then.
 */
export const notArrived = (
  items: readonly RawClothsReceptionItemFragment[] = [],
  coming: (id: string) => number = () => 0,
) =>
  items.flatMap((item) => {
    const { purchasedQuantity: quantity, untransferredQuantity } = item;
    const has = quantity - untransferredQuantity + coming(item.id);
    return differenceOf({ ...item, quantity }, '到货', has).flatMap(({ isShort, text }) =>
      isShort ? text : [],
    );
  });

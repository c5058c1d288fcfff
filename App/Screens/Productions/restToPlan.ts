import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';

/**
 * What plans for a line of an order start with where others make a part of it: the rest, and no figure where nothing is left.
 * How many rolls that is, nobody knows yet.
 */
export const restToPlan = ({
  quantity,
  productionQuantity,
}: {
  quantity?: Numeric;
  productionQuantity?: Numeric;
}) =>
  Number(quantity) && Number(productionQuantity)
    ? {
        quantity: Math.max(0, floatNumberToFixed(Number(quantity) - Number(productionQuantity))) || null,
        batchCount: null,
      }
    : {};

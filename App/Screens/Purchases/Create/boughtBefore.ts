import type { BoughtForOrderQuery } from '@/Data/generated/graphql';
import type { Lines } from '@/Forms/wizard/flowDraft';
import { linesLeft } from '@/Screens/Orders/takenOfNeeds';
import type { PurchaseLine } from './purchaseValue';

export type AskBought = (order: { orderId: string }) => Promise<BoughtForOrderQuery>;

/** What earlier purchases bring of the goods of an order. */
export const boughtIn = ({ rawClothsReceptions }: BoughtForOrderQuery) =>
  rawClothsReceptions.nodes.filter(({ status }) => status !== 'rejected').flatMap(({ items }) => items);

export const counted = (line: PurchaseLine) => ({ ...line, quantity: line.purchasedQuantity });

/** What is still to be bought of the goods of an order: all of them, where nobody can tell. */
export async function leftToBuy(lines: Lines<PurchaseLine>, orderId: string, ask: AskBought) {
  const bought = await ask({ orderId }).then(boughtIn, () => []);
  return Object.fromEntries(
    linesLeft(Object.values(lines).map(counted), bought).map(({ quantity, ...line }) => [
      line.id,
      { ...line, purchasedQuantity: quantity },
    ]),
  );
}

import type { ProductionFragment } from '@/Data/generated/graphql';
import { openParts } from './planExits';
import { plansToFeed } from './plansToFeed';
import { leftOf } from './usePlansNow';

/** The parts of a plan that are worked at, and how much cloth each still needs. */
export const partsToFeed = (plan: ProductionFragment) =>
  openParts(plan).map((part) => {
    const related = part === plan ? plan : { ...part, subordinates: [], scheduledFrom: plan };
    return { ...part, left: leftOf(related, 'rawClothsUsagesQuantityCount') };
  });

/**
 * What the form for raw cloth is opened with on the page of a plan: those of its parts that still need some. Where they are made
 * at several factories, the cloth of all is offered.
 */
export function planFeeding(plan: ProductionFragment) {
  const parts = partsToFeed(plan);
  const needing = parts.filter(({ left }) => left === undefined || left > 0);
  const fed = needing.length ? needing : parts;
  const [factory, another] = new Map(fed.map((part) => [part.factory?.id, part.factory])).values();
  return { data: plansToFeed(fed), production: plan, factory: another === undefined ? factory : undefined };
}

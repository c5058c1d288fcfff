import { currentRoute, navigate } from '@/Store/navigation';

export type PlanToOpen = {
  id: string;
  /** Opened among the plans that the company makes itself. */
  self?: boolean;
};

/**
 * The pages on which a plan is seen: the older one, the newer one, which splits it into parts with cards of their own, and the
 * one of such a part.
 */
export type PlanPage = 'older' | 'newer' | 'part';

/** Codes, messages and bills name a part as they name a plan: the record itself tells which page is its own. */
export function planPage(
  route: string,
  plan: { scheduledFrom?: object | null } | null | undefined,
): PlanPage {
  if (plan ? plan.scheduledFrom : route.startsWith('NewSubordinate')) return 'part';
  return route.startsWith('New') ? 'newer' : 'older';
}

/**
 * The page of a plan that is opened on the given one: the newer page from the newer list and from other newer pages. The
 * navigator opens no screen above one of its own name, so that a plan opened on the page of another one has a second name.
 */
export function planRoute(from: string) {
  const kind = from.startsWith('New') ? 'NewProduction' : 'Production';
  return from === `${kind}Detail` ? (`${kind}NestDetail` as const) : (`${kind}Detail` as const);
}

export const openPlan = (data: PlanToOpen) => navigate(planRoute(currentRoute()?.name ?? ''), { data });

import { currentRoute, navigate } from '@/Store/navigation';

export type PlanToOpen = {
  id: string;
  /** Opened among the plans that the company makes itself. */
  self?: boolean;
  /** Loads anew what the caller shows. */
  onRefetch?: () => unknown;
};

/**
 * Opens the page of a plan: the newer one from the newer list and from other newer pages. The navigator opens no screen above
 * one of its own name, so that a plan opened on the page of another one has a second name.
 */
export function openPlan(data: PlanToOpen) {
  const from = currentRoute()?.name ?? '';
  const kind = from.startsWith('New') ? 'NewProduction' : 'Production';
  navigate(from === `${kind}Detail` ? `${kind}NestDetail` : `${kind}Detail`, { data });
}

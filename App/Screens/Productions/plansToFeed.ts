import { floatNumberToFixed } from '@/Utilities/numbers';
import { isOwnMake } from '@/Utilities/productionSteps';

type PlanToFeed = { id: string; quantity: number; flowType: string; compressionRate?: number | null };

/** Of cloth that shrinks more has to be put in than is to come out. */
export const clothFor = ({ quantity, ...plan }: Omit<PlanToFeed, 'id'>) =>
  floatNumberToFixed(quantity * (isOwnMake(plan) ? 1 : 1 + (plan.compressionRate ?? 0)));

/** What the screen for raw cloth is opened with. */
export const plansToFeed = <Plan extends PlanToFeed>(plans: readonly Plan[]) =>
  Object.fromEntries(
    plans.map((plan) => [plan.id, { ...plan, producedQuantity: plan.quantity, quantity: clothFor(plan) }]),
  );

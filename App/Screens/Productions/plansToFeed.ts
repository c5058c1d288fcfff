import { floatNumberToFixed } from '@/Utilities/numbers';
import { isOwnMake } from '@/Utilities/productionSteps';

type PlanToFeed = { id: string; quantity: number; flowType: string; compressionRate?: number | null };

/** What the screen for raw cloth is opened with: of cloth that shrinks more has to be put in than is to come out. */
export const plansToFeed = <Plan extends PlanToFeed>(plans: readonly Plan[]) =>
  Object.fromEntries(
    plans.map((plan) => {
      const share = isOwnMake(plan) ? 1 : 1 + (plan.compressionRate ?? 0);
      const quantity = floatNumberToFixed(plan.quantity * share);
      return [plan.id, { ...plan, producedQuantity: plan.quantity, quantity }];
    }),
  );

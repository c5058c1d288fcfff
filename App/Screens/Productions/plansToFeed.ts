import { floatNumberToFixed } from '@/Utilities/numbers';
import { isOwnMake } from '@/Utilities/productionSteps';

type PlanToFeed = { id: string; quantity: number; flowType?: string | null; compressionRate?: number | null };

/** Of cloth that shrinks more has to be put in than is to come out. */
export const clothFor = ({ quantity, ...plan }: Omit<PlanToFeed, 'id'>) =>
  floatNumberToFixed(quantity * (isOwnMake(plan) ? 1 : 1 + (plan.compressionRate ?? 0)));

/** What the screen for raw cloth is opened with: of a plan that has some already, what is `left`. */
export const plansToFeed = <Plan extends PlanToFeed>(plans: readonly (Plan & { left?: number })[]) =>
  Object.fromEntries(
    plans.map((plan) => {
      const { id, left, quantity } = plan;
      const whole = clothFor(plan);
      const isBegun = left !== undefined && left < whole;
      // How many rolls that will be is known of the whole alone.
      const rest = isBegun && { quantity: Math.max(0, left), batchCount: 0 };
      return [id, { ...plan, producedQuantity: quantity, quantity: whole, ...rest }];
    }),
  );

import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';
import type { Form } from '../form';

/**
 * Flawed goods are part of the `whole` that was proposed as good: that is less by what is typed as flawed, unless the user has
 * said himself how much is good. For the `onChange` of the flawed ones.
 */
export function goodBeside<V extends object>(
  form: Form<V>,
  whole: Numeric,
  [good, flawed]: readonly [good: keyof V & string, flawed: keyof V & string],
  typed: string | undefined,
) {
  const rest = (flaws: unknown) =>
    String(Math.max(0, floatNumberToFixed(Number(whole) - floatNumberToFixed(flaws as Numeric), 5)));
  const isProposed = !form.isTyped(good) && form.getFieldValue(good) === rest(form.getFieldValue(flawed));
  if (Number(whole) && isProposed) form.propose({ [good]: rest(typed) } as Partial<V>, {});
}

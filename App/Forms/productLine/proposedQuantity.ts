import { floatNumberToFixed, type Numeric, numberText } from '@/Utilities/numbers';
import { inUnit } from '@/Utilities/rollQuantities';

/** How much there is for a line, and the unit that this is counted in. */
export type Proposal = { quantity?: Numeric; unit?: string };

/** What a line starts with in the unit that is chosen: nothing where a length would become a weight. */
export const proposedIn = ({ quantity, unit }: Proposal, chosen: string | undefined) =>
  unit === chosen
    ? numberText(quantity)
    : numberText(floatNumberToFixed(inUnit(Number(quantity ?? 0), unit, chosen)) || undefined);

/**
 * The quantity of a line whose unit changes: what was proposed is counted anew, what the user has typed stays as it is.
 */
export const quantityInNewUnit = (
  quantity: string | undefined,
  proposal: Proposal,
  from: string | undefined,
  to: string | undefined,
) => (quantity === proposedIn(proposal, from) ? proposedIn(proposal, to) : quantity);

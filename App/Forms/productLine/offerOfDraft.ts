import type { Customer, CustomerValues } from '../fields/customerFields';
import type { FlowDraft } from '../wizard/flowDraft';

/** Notes in the draft, which may be left and finished after a restart, from which offer its lines were taken. */
export function noteOffer(draft: FlowDraft, from: { offerId?: string; customer?: Customer | null }) {
  draft.saveSource('offerId', from.offerId);
  draft.saveSource('offeredTo', from.customer?.id);
}

/** The customer that a draft holds, unless it was begun for something else than that offer: then it knows none of its terms. */
export const heldFor = (draft: FlowDraft<CustomerValues>, offerId: string | undefined) =>
  draft.now().source?.offerId === offerId ? draft.now().values.organization_id : undefined;

/** The offer to which a record belongs, unless it has become another customer's. */
export const offerOf = ({ source, values }: ReturnType<FlowDraft['now']>): string | undefined =>
  source?.offeredTo && source.offeredTo !== values.organization_id?.value ? undefined : source?.offerId;

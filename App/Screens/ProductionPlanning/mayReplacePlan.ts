import { mayReplaceDraft } from '@/Forms/wizard/mayReplaceDraft';
import { planDraft } from './Create/planValue';

/** Asks before a plan for this line of an order takes the place of an unfinished one for something else. */
export const mayReplacePlan = (orderItemId: string) => {
  const own = planDraft.now().lines.filter((line) => line.orderItemId === orderItemId);
  return mayReplaceDraft(
    planDraft.name,
    '生产计划',
    own.map(({ id }) => id),
  );
};

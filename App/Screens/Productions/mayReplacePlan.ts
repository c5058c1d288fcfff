import { mayReplaceDraft } from '@/Forms/wizard/mayReplaceDraft';
import { planDraft, servingLine } from './Planning/Create/planValue';

/** Asks before a plan for this line of an order takes the place of an unfinished one for something else. */
export const mayReplacePlan = (orderItemId: string) =>
  !!servingLine(planDraft.now().lines, orderItemId) || mayReplaceDraft(planDraft.name, '生产计划');

/*
 * Declares the screens for sampling tasks along with the parameters they take. Each `require` sits
 * in a function, so a screen's module is loaded only when that function is called. Forms also name
 * a mutation.
 */
import type { Opened } from '@/Forms/wizard/defineFlow';
import { defineRoutes, form, page, type Scope, wizard } from '@/Store/routes';
import type { MadeSample, SampledItem } from './Detail/CreateStrikeOffSample';

type Task = { strikeOffId: string };

/**
 * The parameters of `CreateStrikeOffSample` are told apart by `isUpdateFinance`: without it a task
 * id and an item are needed, with `true` a sample that was made.
 */
export default defineRoutes({
  StrikeOffs: page<Scope>(() => require('./StrikeOffListScreen').StrikeOffListScreen),
  StrikeOffCreateWizard: form(
    'batchCreateStrikeOffs',
    wizard<Opened>(() => require('./Create/strikeOffFlow')),
  ),
  StrikeOffDetail: page<Task & { data?: object }>(() => require('./Detail/StrikeOffDetail').StrikeOffDetail),
  StrikeOffEdit: form<Task>('updateStrikeOff', () => require('./Detail/StrikeOffEdit').StrikeOffEdit),
  StrikeOffTimeLine: page<Task>(() => require('./Detail/StrikeOffTimeLine').StrikeOffTimeLine),
  PendingStrikeOffEdit: form<{ id: string; dueAt?: string | null }>(
    'updateStrikeOffStatus',
    () => require('./Detail/PendingStrikeOffEdit').PendingStrikeOffEdit,
  ),
  /** Records the sample of a task, or with `isUpdateFinance` corrects what is payable for one. */
  CreateStrikeOffSample: form<
    { hiddenFinance?: boolean } & (
      | { isUpdateFinance?: false; id: string; data: SampledItem }
      | { isUpdateFinance: true; data: MadeSample }
    )
  >('updateSample', () => require('./Detail/CreateStrikeOffSample').CreateStrikeOffSample),
});

import type { StrikeOffItemFragment } from '@/Data/generated/graphql';
import type { Opened } from '@/Forms/wizard/defineFlow';
import { defineRoutes, form, page, type Scope, wizard } from '@/Store/routes';

export type SampledItem = StrikeOffItemFragment;

/** A sample that was made, as the lists of what is payable have it. */
export type MadeSample = {
  id: string;
  quantity: number;
  price: number | null;
  actualQuantity: number | null;
  actualPrice: number | null;
  colorTag: string | null;
  colorTagLabel: { name: string; zh_CN: string } | null;
  strikeOff: { id: string } | null;
};

type Task = { strikeOffId: string };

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

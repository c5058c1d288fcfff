import type { StrikeOffItemFragment } from '@/Data/generated/graphql';
import type { Opened } from '@/Forms/wizard/defineFlow';
import { defineRoutes, page, record, type Scope, wizard } from '@/Store/routes';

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
};

type Task = { strikeOffId: string };

export default defineRoutes({
  StrikeOffs: page<Scope>(() => require('./StrikeOffListScreen').StrikeOffListScreen),
  StrikeOffCreateWizard: wizard<Opened>(() => require('./Create/strikeOffFlow')),
  StrikeOffDetail: record<Task & { data?: object }>(
    'updateStrikeOff',
    () => require('./Detail/StrikeOffDetail').StrikeOffDetail,
  ),
  StrikeOffEdit: page<Task>(() => require('./Detail/StrikeOffEdit').StrikeOffEdit),
  StrikeOffTimeLine: page<Task>(() => require('./Detail/StrikeOffTimeLine').StrikeOffTimeLine),
  PendingStrikeOffEdit: page<{ id: string; dueAt?: string | null }>(
    () => require('./Detail/PendingStrikeOffEdit').PendingStrikeOffEdit,
  ),
  /** Records the sample of a task, or with `isUpdateFinance` corrects what is payable for one. */
  CreateStrikeOffSample: page<
    { hiddenFinance?: boolean } & (
      | { isUpdateFinance?: false; id: string; data: SampledItem }
      | { isUpdateFinance: true; data: MadeSample }
    )
  >(() => require('./Detail/CreateStrikeOffSample').CreateStrikeOffSample),
});

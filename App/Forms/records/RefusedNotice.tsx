import { NoticeBar } from '@/Components/Display/NoticeBar';
import type { DecisionFragment } from '@/Data/generated/graphql';

type Props = { approval: DecisionFragment | null };

/** Tells that a record was refused, and why: its own status goes on saying that it waits for approval. */
export function RefusedNotice({ approval }: Props) {
  if (approval?.status !== 'refused') return null;
  const reason = approval.histories.at(-1)?.opinion;
  return <NoticeBar content={['审核未通过', reason].filter(Boolean).join('：')} fontSize={13} />;
}

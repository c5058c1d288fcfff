import { Button } from '@/Components/Button';
import { ScreenFooter } from '@/Components/ScreenFooter';
import type { Screen } from '@/Store/nav';
import { leave, navigate } from '@/Store/navigation';

type Props = {
  approval: { id: string; canApprove?: boolean } | null | undefined;
  /** The screen of the record: after the decision it closes, unless it `stays`, and the list that opened it loads anew. */
  route: Screen['route'];
  /** The record goes on from its own screen, which stays open. */
  stays?: boolean;
  /** Reads the record anew: when no decision could be taken, a colleague may have been faster. */
  reload: () => unknown;
};

/**
 * The foot of a record's screen for whoever may decide about it:
 *
 *     <ApprovalBar approval={pattern.creationAuditing} route={route} reload={query.refetch} />
 */
export function ApprovalBar({ approval, route, reload, stays }: Props) {
  if (!approval?.canApprove) return null;
  const refetch = () => {
    void route.params?.auditingRefetch?.();
    if (stays) reload();
    else leave(route.key);
  };
  const decide = (approve: boolean) => () =>
    navigate('AuditingEdit', { auditingId: approval.id, approve, refetch, reload });
  return (
    <ScreenFooter>
      <Button title="拒绝审批" look="ghost" onPress={decide(false)} />
      <Button title="审批通过" onPress={decide(true)} />
    </ScreenFooter>
  );
}

import { Button } from '@/Components/Button';
import { ScreenFooter } from '@/Components/ScreenFooter';
import type { Screen } from '@/Store/nav';
import { leave, navigate } from '@/Store/navigation';

type Props = {
  approval: { id: string; canApprove?: boolean } | null | undefined;
  /** Where the record's status tells whether it can be decided now. */
  shown?: boolean;
  /** The screen of the record: after the decision it closes, and the list that opened it loads anew. */
  route?: Screen['route'];
  /** What happens instead where the screen stays open. */
  onDecided?: () => unknown;
  /** Reads the record anew: when no decision could be taken, a colleague may have been faster. */
  reload: () => unknown;
  refuse?: string;
  pass?: string;
};

/**
 * The foot of a record's screen for whoever may decide about it:
 *
 *     <ApprovalBar approval={pattern.creationAuditing} route={route} reload={query.refetch} />
 */
export function ApprovalBar({
  approval,
  shown = !!approval?.canApprove,
  route,
  onDecided = () => {
    void route?.params?.auditingRefetch?.();
    if (route) leave(route.key);
  },
  reload,
  refuse = '拒绝审批',
  pass = '审批通过',
}: Props) {
  if (!shown) return null;
  const decide = (approve: boolean) => () =>
    navigate('AuditingEdit', { auditingId: approval?.id, approve, refetch: onDecided, reload });
  return (
    <ScreenFooter>
      <Button title={refuse} look="ghost" onPress={decide(false)} />
      <Button title={pass} onPress={decide(true)} />
    </ScreenFooter>
  );
}

import type { ReactNode } from 'react';
import { Button } from '@/Components/Button';
import { NoticeBar } from '@/Components/Display/NoticeBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import type { Screen } from '@/Store/nav';
import { leave, navigate, paramsOf } from '@/Store/navigation';

type Approval = { id: string; canApprove?: boolean; reason?: string | null };

/**
 * What waits for a decision about a record, of all that can, by what each is called. Who comes from the card of one
 * decides that one, and no other.
 */
export function waitingFor(
  route: Screen['route'],
  known: Readonly<Record<string, Approval | null | undefined>>,
  other = '',
) {
  const all = Object.entries(known);
  const chosen: Approval | undefined = paramsOf<string>(route).approval;
  const [about, found] =
    (chosen
      ? (all.find(([, each]) => each?.id === chosen.id) ?? [other])
      : all.find(([, each]) => each?.canApprove)) ?? [];
  // Only the card knows why it was asked for.
  const approval = chosen ? { ...chosen, ...found } : found;
  return { approval, about: [about, approval?.reason].filter(Boolean).join('：') };
}

type Props = {
  approval: Approval | null | undefined;
  /** What is decided, and why it was asked for, where several things can wait. */
  about?: string;
  /** The screen of the record: after the decision it closes, unless it `stays`. */
  route: Screen['route'];
  /** The record goes on from its own screen, which stays open. */
  stays?: boolean;
  /** Buttons for everybody, also where there is nothing to decide. */
  children?: ReactNode;
};

/**
 * The foot of a record's screen for whoever may decide about it:
 *
 *     <ApprovalBar approval={pattern.creationAuditing} route={route} />
 */
export function ApprovalBar({ approval, about, route, stays, children }: Props) {
  if (!approval?.canApprove) return children ? <ScreenFooter>{children}</ScreenFooter> : null;
  const callback = () => {
    if (!stays) leave(route.key);
  };
  const decide = (approve: boolean) => () =>
    navigate('AuditingEdit', { auditingId: approval.id, approve, callback });
  return (
    <>
      {!!about && <NoticeBar content={about} />}
      <ScreenFooter>
        {children}
        <Button title="拒绝审批" look="ghost" onPress={decide(false)} />
        <Button title="审批通过" onPress={decide(true)} />
      </ScreenFooter>
    </>
  );
}

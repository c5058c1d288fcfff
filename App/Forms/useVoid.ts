import { dialog } from '@/Utilities/dialog';
import { getErrorMessageCode } from '@/Utilities/errors';
import { type Blocked, showBlockers } from './showBlockers';
import { type Submission, useSubmit } from './useSubmit';

/** The server's number for a void that other records stand in the way of. */
export const hasDependents = 40003;

type Voiding<A> = Pick<
  Submission<string, A>,
  'send' | 'success' | 'refetch' | 'reload' | 'callback' | 'leave'
> & {
  question: Parameters<typeof dialog.confirm>[0];
  /** What leads to the records in the way; `id` only when it isn't that of the voided record itself. */
  blocked?: Omit<Blocked, 'id'> & { id?: string };
};

/**
 * Asks, voids the record with the given id, and after a refusal shows the way to the records that keep it. A screen of
 * that record gives `leave: route.key`; one above it takes it along: `leave: () => leave(route.key, 1)`.
 */
export function useVoid<A>({ question, blocked, ...submission }: Voiding<A>) {
  const { submit, submitting } = useSubmit<string, A>({
    busy: '正在作废...',
    doubt: false,
    ...submission,
    check: () => dialog.confirm(question),
    refused(error, id) {
      if (!blocked || getErrorMessageCode(error) !== hasDependents) return false;
      void showBlockers({ id, ...blocked });
      return true;
    },
  });
  return { destroy: (id: string) => submit(id), destroying: submitting };
}

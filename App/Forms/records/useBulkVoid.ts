import { useData } from '@/Data/withData';
import { destroyDependencies } from '@/Screens/Todos/deleteListQueries';
import { getErrorMessageCode } from '@/Utilities/errors';
import { hasDependents, useVoid } from './useVoid';

type BulkVoid<R, A> = Pick<Parameters<typeof useVoid<A>>[0], 'question' | 'success' | 'leave'> & {
  /** The records that are to go: all of them do, or none. */
  chosen: readonly R[];
  /** Their kind, such as "Product". */
  destroyingType: string;
  nameOf: (record: R) => string;
  send: (ids: string[]) => Promise<A>;
};

/** Asks, and voids several records in one request. After a refusal it names those that others depend on. */
export function useBulkVoid<R extends { id: string }, A>(bulk: BulkVoid<R, A>) {
  const { chosen, destroyingType, nameOf, send, ...submission } = bulk;
  const { destroyDependencies: blockers } = useData([destroyDependencies], {});
  const ids = chosen.map(({ id }) => id);

  /** Of several the server doesn't say which ones are still needed. */
  async function nameNeeded(error: unknown): Promise<never> {
    if (ids.length === 1 || getErrorMessageCode(error) !== hasDependents) throw error;
    const groups = await Promise.all(ids.map((id) => blockers.ask({ id, destroyingType }))).catch(() => []);
    const needed = chosen.filter((_, index) =>
      groups[index]?.destroyDependencies.some(({ dependencies }) => dependencies.length > 0),
    );
    if (!needed.length) throw error;
    throw new Error(`${needed.map(nameOf).join('、')} 有关联数据，请取消勾选后重试`);
  }

  const { destroy, destroying } = useVoid({
    ...submission,
    send: () => send(ids).catch(nameNeeded),
    blocked: ids.length === 1 ? { destroyingType } : undefined,
  });
  return { destroy: () => (ids[0] ? destroy(ids[0]) : undefined), destroying };
}

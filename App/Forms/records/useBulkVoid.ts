import type { Change } from '@/Data/mutation';
import { useData } from '@/Data/withData';
import { destroyDependencies } from '@/Screens/Todos/deleteListQueries';
import { sends } from '@/Store/press';
import { getErrorMessageCode } from '@/Utilities/errors';
import { hasDependents, useVoid } from './useVoid';

type BulkVoid<R> = Pick<Parameters<typeof useVoid>[0], 'question' | 'success' | 'leave'> & {
  /** The records that are to go: all of them do, or none. */
  chosen: readonly R[];
  /** Their kind, such as "Product". */
  destroyingType: string;
  nameOf: (record: R) => string;
  by: Change<any, any>;
};

/** Asks, and voids several records in one request. After a refusal it names those that others depend on. */
export function useBulkVoid<R extends { id: string }>(bulk: BulkVoid<R>) {
  const { chosen, destroyingType, nameOf, by, ...submission } = bulk;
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

  const { voids, voiding } = useVoid({
    ...submission,
    by,
    send: () => by({ variables: { input: { ids } } }).catch(nameNeeded),
    blocked: ids.length === 1 ? { destroyingType } : undefined,
  });
  return { voidChosen: sends(by.change, () => ids[0] && voids(ids[0])()), voiding };
}

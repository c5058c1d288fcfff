import { useMemo, useState } from 'react';
import { useNewest } from '../useNewest';

/** Rows of a list that are being selected, to do something to all of them. Those no longer shown don't count. */
export function useBatch<Row extends { id: string }>(shown: readonly Row[] | undefined) {
  const [ids, setIds] = useState<readonly string[]>();
  const checkedValues = useMemo(() => (shown ?? []).filter(({ id }) => ids?.includes(id)), [shown, ids]);
  const onChangeChecked = useNewest(({ id }: Row) =>
    setIds(ids?.includes(id) ? ids.filter((other) => other !== id) : [...(ids ?? []), id]),
  );
  return {
    batchOperate: !!ids,
    checkedValues,
    onChangeChecked,
    startBatch: () => setIds([]),
    endBatch: () => setIds(undefined),
  };
}

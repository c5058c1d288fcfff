import { useEffect } from 'react';
import { useOpener } from '@/Forms/records/useOpener';
import type { Screen } from '@/Store/nav';

type Query = { reception?: object | null; refetch: () => Promise<unknown> };

/**
 * What follows a change of a reception. `onRefetch` loads it anew at once; the screen below, whose callback comes beside
 * the record or in it, follows when this one is left. `tellLater` is for a reception that is gone.
 */
export function useReceptionChange(query: Query, { params }: Screen['route']) {
  const { tellLater } = useOpener(params?.refetch ?? params?.data?.refetch);
  const onRefetch = () => {
    tellLater();
    return query.refetch();
  };
  const isGone = query.reception === null;
  useEffect(() => {
    // A colleague has voided it, and the list below still has it.
    if (isGone) tellLater();
  }, [isGone]);
  return { onRefetch, tellLater };
}

import { useOpener } from '@/Forms/records/useOpener';
import type { Screen } from '@/Store/nav';

type Query = { reception?: object | null; refetch: () => Promise<unknown> };

/** What follows a change of a reception, whose opener's callback comes beside the record or in it. */
export function useReceptionChange(query: Query, { params }: Screen['route']) {
  const { refresh, tellLater } = useOpener(params?.refetch ?? params?.data?.refetch, query, query.reception);
  return { onRefetch: refresh, tellLater };
}

import { useEffect } from 'react';
import { keeper } from '@/Store/store';

type Viewer = { id: string; company?: { id: string } | null };

/** Brings out the drafts and carts of the signed-in staff member, as soon as the server has told who that is. */
export function useKeptWork(viewer: Viewer | null | undefined) {
  const userId = viewer?.id;
  const companyId = viewer?.company?.id;
  useEffect(() => {
    if (userId && companyId) void keeper.openFor({ userId, companyId });
  }, [userId, companyId]);
}

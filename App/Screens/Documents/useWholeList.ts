import { useEffect, useState } from 'react';
import { noop } from '@/Utilities/noop';

type Page<Row> = { nodes: readonly Row[]; pageInfo: { currentPage: number; totalPages: number } };

type PagedQuery = {
  loading: boolean;
  isOld: boolean;
  error?: Error;
  refetch: () => Promise<unknown>;
  loadMoreEntries: (page: number) => Promise<unknown>;
};

/**
 * All rows of a list, page after page: half an account would be printed with a wrong end. There are none before the last
 * page has come, and the query tells meanwhile that it loads.
 */
export function useWholeList<Row>(list: PagedQuery, page: Page<Row> | null | undefined) {
  const { currentPage = 1, totalPages = 1 } = page?.pageInfo ?? {};
  // A failure belongs to what was shown then: another currency has pages of its own.
  const [lost, setLost] = useState<{ page: typeof page; error: Error }>();
  const failed = !list.loading && lost?.page === page ? lost?.error : undefined;
  const isWhole = !!page && !list.loading && currentPage >= totalPages;

  useEffect(() => {
    if (!page || list.loading || isWhole || failed) return;
    list.loadMoreEntries(currentPage + 1).catch((error) => setLost({ page, error }));
  }, [page, list.loading, failed]);

  return {
    rows: isWhole ? page.nodes : undefined,
    query: {
      loading: !list.error && !failed && !isWhole,
      isOld: list.isOld,
      error: list.error ?? failed,
      refetch: () => (failed ? setLost(undefined) : list.refetch().catch(noop)),
    },
    /** While it comes in several pages. */
    progress:
      !isWhole && totalPages > 1 ? `正在载入第 ${currentPage + 1} 页，共 ${totalPages} 页` : undefined,
  };
}

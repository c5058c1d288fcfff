import { useEffect, useRef, useState } from 'react';

type Rows = {
  data?: readonly unknown[] | null;
  currentPage?: number;
  totalPage?: number;
};

const none: readonly string[] = [];

/** How often a list was loaded anew under the same filters, and what stood there until then and is `gone`. */
export function useRenewals(edition: number, { data, currentPage = 1, totalPage = 1 }: Rows) {
  const [seen, setSeen] = useState({ renewals: 0, gone: none });
  const ids = (data as readonly { id?: string | null }[] | undefined)?.map(({ id }) => id);
  const last = useRef({ edition, ids });
  useEffect(() => {
    const before = last.current;
    last.current = { edition, ids };
    // Others were found under another filter, or remembered from an earlier visit.
    const isSameList = before.edition > 0 && before.edition !== edition && !!before.ids && !!ids;
    if (!isSameList) return;
    const left = new Set(ids);
    // A list that was pulled is as short as at first.
    const compared = currentPage < totalPage ? before.ids!.slice(0, ids.length) : before.ids!;
    const missing = compared.flatMap((id) => (id && !left.has(id) ? id : []));
    setSeen(({ renewals, gone }) => ({
      renewals: renewals + 1,
      gone: missing.length ? [...gone, ...missing] : gone,
    }));
  });
  return seen;
}

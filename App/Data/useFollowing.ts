import { useEffect, useRef } from 'react';

/** Loads a list anew when the record that it hangs on was loaded anew, as after a change that moved both. */
export function useFollowing(record: unknown, list: { refetch: () => unknown }) {
  const followed = useRef(record);
  useEffect(() => {
    if (followed.current === record) return;
    followed.current = record;
    void list.refetch();
  }, [record]);
}

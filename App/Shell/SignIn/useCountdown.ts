import { useEffect, useState } from 'react';

/** Seconds that are left, and how to start anew. */
export function useCountdown(): [left: number, start: (seconds: number) => void] {
  const [end, setEnd] = useState(0);
  const [now, setNow] = useState(0);
  const left = Math.max(0, Math.ceil((end - now) / 1000));

  // Counted by the clock: timers stand still while the app is in the background, where the SMS is read.
  useEffect(() => {
    if (!left) return;
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, [left > 0, end]);

  return [
    left,
    (seconds) => {
      setNow(Date.now());
      setEnd(Date.now() + 1000 * seconds);
    },
  ];
}

import { useRef, useState } from 'react';
import { RequestError } from '@/Data/RequestError';
import { tellFailure } from '@/Data/refusals';
import { useUnderWay } from './useUnderWay';

/** Runs one press at a time: while its promise is open, further presses do nothing and `running` is true. */
export function usePress(onPress?: () => unknown) {
  const [running, setRunning] = useState(false);
  const open = useRef(false);

  const press = async () => {
    if (open.current) return;
    const work = onPress?.();
    if (!(work instanceof Promise)) return;
    open.current = true;
    setRunning(true);
    try {
      await work;
    } catch (error) {
      // A failure that nobody has dealt with is told at least.
      if (!(error instanceof RequestError)) throw error;
      tellFailure(error);
    } finally {
      open.current = false;
      setRunning(false);
    }
  };

  return { running: useUnderWay(running), press };
}

import { useEffect } from 'react';
import { lookForServer, renewTokensNext } from '@/Data/connection/client';
import { events } from '@/Utilities/events';
import { useComingBack } from '@/Utilities/useComingBack';

const aWhile = 60_000;
const anHour = 3_600_000;

/**
 * Whoever walks back into reception needn't touch anything: what could not be loaded then comes by itself. So does what
 * colleagues have done while the phone was in the pocket.
 */
export function useLookout() {
  useComingBack((away) => {
    if (away >= anHour) renewTokensNext();
    if (away >= aWhile) events.emit('changed');
  });
  useEffect(() => {
    let timer: ReturnType<typeof setInterval> | undefined;
    const ends = [
      events.on('connectionLost', () => {
        clearInterval(timer);
        timer = setInterval(lookForServer, 5000);
      }),
      events.on('connectionBack', () => clearInterval(timer)),
      () => clearInterval(timer),
    ];
    return () => {
      for (const end of ends) end();
    };
  }, []);
}

import { useEffect, useRef, useState } from 'react';
import { phoneSplash } from '@/Platform/phoneSplash';
import { storage } from '@/Platform/storage';
import { reset } from '@/Store/navigation';
import { useAppSelector } from '@/Store/store';
import { events } from '@/Utilities/events';
import { useNewest } from '@/Utilities/useNewest';

type Answers = { loading: boolean; hasSplash: boolean };

/**
 * Opens the intro on a new phone, else the main tabs, after the company's splash if it has one. Gives the screen on
 * which the navigator opens; undefined until that is known. `onHome` runs once the main tabs open.
 */
export function useFirstScreen({ loading, hasSplash }: Answers, onHome: () => void) {
  const [isNewPhone, setNewPhone] = useState<boolean>();
  useEffect(() => {
    // A phone whose storage fails must not stay on the splash.
    storage.get('firstLaunch').then(
      (launched) => setNewPhone(!launched),
      () => setNewPhone(false),
    );
  }, []);

  const [screen, setScreen] = useState<'Landing' | 'Swiper' | 'Root'>();
  const started = useRef(false);
  const startUp = useNewest(() => {
    if (started.current) return;
    started.current = true;
    // Without a sign-in, the first refused request of the main tabs leads to the login.
    const home = isNewPhone ? 'Swiper' : 'Root';
    if (screen) reset(home);
    else setScreen(home);
    if (!isNewPhone) onHome();
  });
  useEffect(() => events.on('startUp', startUp), []);
  useEffect(() => {
    // Without reception, the first requests would hold the user on the splash until they are given up. A company's
    // picture that has come late has its own time.
    const timer = setTimeout(startUp, 5000);
    return () => clearTimeout(timer);
  }, [hasSplash]);

  const onSplash = useAppSelector(({ nav }) => nav.routes[0]?.routeName === 'Landing');
  const known = !loading && isNewPhone !== undefined;
  useEffect(() => {
    if (onSplash && known && !hasSplash) startUp();
  }, [onSplash, known, hasSplash]);

  // A server that answers at once spares the user a splash that would only flash up.
  useEffect(() => {
    const timer = setTimeout(() => setScreen((now) => now ?? 'Landing'), hasSplash ? 0 : 300);
    return () => clearTimeout(timer);
  }, [hasSplash]);
  useEffect(() => {
    if (screen) phoneSplash.end();
  }, [screen]);

  return screen;
}

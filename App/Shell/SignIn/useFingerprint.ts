import { useEffect } from 'react';
import { readSession } from '@/Data/session';
import type { checkRefreshToken } from '@/Data/signInQueries';
import { displayName } from '@/Platform/displayName';
import { recogniseOwner } from '@/Platform/fingerprint';

type Check = NonNullable<(typeof checkRefreshToken)['gives']>;

/**
 * Offers the fingerprint once, when the form opens and the last sign-in can still be renewed. Whatever is missing for
 * that, the user simply signs in by SMS.
 */
export function useFingerprint(checkRefreshToken: Check, recognised: (refreshToken: string) => void) {
  useEffect(() => {
    let waiting = true;
    const offer = async () => {
      const { refreshToken } = await readSession();
      if (!refreshToken) return;
      const { checkRefreshToken: answer } = await checkRefreshToken({
        variables: { input: { refreshToken } },
      });
      if (!answer?.valid || !(await recogniseOwner(`快速登录${displayName}`))) return;
      // Somebody may have signed in by SMS meanwhile.
      if (waiting) recognised(refreshToken);
    };
    offer().catch(console.warn);
    return () => {
      waiting = false;
    };
  }, []);
}

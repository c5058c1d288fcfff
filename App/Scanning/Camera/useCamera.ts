import { useEffect, useState } from 'react';
import { mayUseCamera } from '@/Platform/camera';

/** Whether there is a camera to look through. It is opened once the user has allowed it. */
export function useCamera() {
  const [state, setState] = useState<'asking' | 'open' | 'refused' | 'missing'>('asking');
  useEffect(() => {
    void mayUseCamera().then((may) => setState(may ? 'open' : 'refused'));
  }, []);
  return {
    state,
    // Browsers ask the user only now, and tell a refusal by its name.
    onMountError: (error: unknown) =>
      setState((error as Error).name === 'NotAllowedError' ? 'refused' : 'missing'),
  };
}

import { useEffect } from 'react';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';

/** Tells who leaves while a roll is still being made, so that it isn't made a second time. */
export function useUnfinishedRoll(submitting: boolean) {
  const isRunning = useNewest(() => submitting);
  useEffect(
    () => () => {
      if (isRunning()) Toast.warn('最后一匹布匹还在创建，请勿重复创建');
    },
    [],
  );
}

import { isIos } from './platform';

/** An iPhone opens no window over one that is still leaving. */
export const windowHasLeft = () => new Promise<void>((resolve) => setTimeout(resolve, isIos ? 500 : 0));

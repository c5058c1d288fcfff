import { createContext, type PropsWithChildren, use } from 'react';
import { type EdgeInsets, initialWindowMetrics, useSafeAreaInsets } from 'react-native-safe-area-context';

const Insets = createContext<EdgeInsets>(
  initialWindowMetrics?.insets ?? { top: 0, right: 0, bottom: 0, left: 0 },
);

/**
 * Tells everything below it how much of the whole screen lies under the system's bars. Android doesn't know that yet
 * when the app's code is loaded.
 */
export function ScreenInsets({ children }: PropsWithChildren) {
  return <Insets value={useSafeAreaInsets()}>{children}</Insets>;
}

/** For windows that cover the whole screen. Screens have their own, by `useSafeAreaInsets`. */
export const useScreenInsets = () => use(Insets);

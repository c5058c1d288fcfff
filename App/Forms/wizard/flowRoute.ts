import { createContext, useContext } from 'react';
import type { Screen } from '@/Store/nav';

/** The route that holds the steps of a create flow. */
export const FlowRoute = createContext<Screen['route'] | undefined>(undefined);

/** What the flow was opened with, for each of its steps, and the key by which it closes as a whole. */
export function useFlowRoute<Opened extends object>() {
  const { key = '', name = '', params = {} } = useContext(FlowRoute) ?? {};
  return { key, name, opened: params as Opened };
}

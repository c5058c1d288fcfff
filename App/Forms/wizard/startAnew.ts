import { type Params, replace } from '@/Store/navigation';
import store from '@/Store/store';
import { getParentRoute, getParentRouteKey } from '@/Utilities/routes';

/** Opens the shown flow anew at its first step, also from a step that edits: an emptied draft has nothing to preview. */
export function startAnew(params?: Params) {
  const { nav } = store.getState();
  replace(getParentRouteKey(nav), getParentRoute(nav), params);
}

import type { NavigationState } from '@react-navigation/native';
import { restart, syncHotUpdate } from '@/Platform/hotUpdate';
import { isAndroid } from '@/Platform/platform';
import codepush from '@/Store/codepush';
import { codepushNavigationAction } from '@/Store/nav';
import { currentRoute, navigator } from '@/Store/navigation';
import store from '@/Store/store';

/** Loads an update that is there, showing how far it is. Android starts it at once, an iPhone with its next start. */
export async function syncUpdate() {
  let left: NavigationState | undefined;

  try {
    const outcome = await syncHotUpdate(
      () => {
        left = navigator.getRootState() as NavigationState;
        store.dispatch(codepushNavigationAction());
      },
      (share) => store.dispatch(codepush.codepushProgress(share.toFixed(2))),
    );
    if (outcome === 'installed' && isAndroid) {
      await new Promise((resolve) => setTimeout(resolve, 300));
      await restart();
      left = undefined;
    }
  } finally {
    // The user goes on where the download interrupted, unless somebody had to sign in meanwhile.
    if (left && currentRoute()?.name === 'Codepush') navigator.resetRoot(left);
  }
}

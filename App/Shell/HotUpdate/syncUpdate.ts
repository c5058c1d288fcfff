import { isChanging } from '@/Data/connection/request';
import { restart, syncHotUpdate } from '@/Platform/hotUpdate';
import { isAndroid } from '@/Platform/platform';
import { queue } from '@/Scanning/Printing/queue';
import codepush from '@/Store/codepush';
import store from '@/Store/store';
import { wait } from '@/Utilities/wait';

const downloading = 'downloading';

/** Whether an update is on its way, of which the user is told above all screens. */
export const isDownloading = (state: ReturnType<typeof store.getState>) =>
  state.codepush.status === downloading;

/** A restart empties the open screens, breaks off what is being sent, and drops the labels that wait for a printer. */
function nothingIsLost() {
  const [first, ...above] = store.getState().nav.routes;
  return (
    ['Landing', 'Login', 'Root'].includes(first!.routeName) &&
    !above.length &&
    !isChanging() &&
    !queue.isBusy()
  );
}

async function untilNothingIsLost() {
  await wait(300);
  while (!nothingIsLost()) await wait(1000);
}

/**
 * Loads an update that is there, while the user goes on. Android starts it as soon as he has nothing open, an iPhone
 * with its next start.
 */
export async function syncUpdate() {
  const { dispatch } = store;
  try {
    const outcome = await syncHotUpdate(
      () => {
        dispatch(codepush.codepushProgress('0.00'));
        dispatch(codepush.codepushStatus(downloading));
      },
      (share) => dispatch(codepush.codepushProgress(share.toFixed(2))),
    );
    if (outcome !== 'installed' || !isAndroid) return;
  } finally {
    dispatch(codepush.codepushStatus(null));
  }
  await untilNothingIsLost();
  await restart();
}

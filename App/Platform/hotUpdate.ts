import { nativeApplicationVersion } from 'expo-application';
import Constants from 'expo-constants';
import * as Updates from 'expo-updates';
import { UPDATE_LABEL } from './settings';

/** The version of the installed build. */
export const installedVersion = nativeApplicationVersion ?? Constants.expoConfig?.version ?? '';

/** The hot update that is running, if any; its label counts the updates of a version, as in "v17". */
export const runningUpdate: { appVersion: string; label?: string } | undefined =
  Updates.isEnabled && !Updates.isEmbeddedLaunch
    ? { appVersion: installedVersion, label: UPDATE_LABEL }
    : undefined;

/** Builds that know no address for updates do without them. */
export const takesHotUpdates = () => Updates.isEnabled;

/** What a later start will run; the service would offer it again until then. */
let waiting: string | undefined;

/**
 * Fetches the newest update, if there is one. It is checked against the certificate of the build before it is
 * installed, and runs from the next start on. Rejects when the service or the download fails.
 */
export async function syncHotUpdate(
  onDownload: () => void,
  onProgress: (share: number) => void,
): Promise<'upToDate' | 'installed'> {
  const { isRollBackToEmbedded, manifest } = await Updates.checkForUpdateAsync();
  const offered = isRollBackToEmbedded ? 'embedded' : manifest?.id;
  if (!offered || offered === waiting) return 'upToDate';

  onDownload();
  const progress = Updates.addUpdatesStateChangeListener(({ context }) =>
    onProgress(context.downloadProgress),
  );
  try {
    await Updates.fetchUpdateAsync();
  } finally {
    progress.remove();
  }
  waiting = offered;
  return 'installed';
}

export const restart = () => Updates.reloadAsync();

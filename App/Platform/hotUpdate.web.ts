import Constants from 'expo-constants';

export const installedVersion = Constants.expoConfig?.version ?? '';

/** A page is as new as its server: loading it again is the update. */
export const runningUpdate: { appVersion: string; label?: string } | undefined = undefined;

export const takesHotUpdates = () => false;
export const syncHotUpdate = async (
  _onDownload: () => void,
  _onProgress: (share: number) => void,
): Promise<'upToDate' | 'installed'> => 'upToDate';

export const restart = async () => location.reload();

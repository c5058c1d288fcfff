import { nativeApplicationVersion } from 'expo-application';
import Constants from 'expo-constants';

/** The version of the installed build; a browser has none but the configured one. */
export const installedVersion = nativeApplicationVersion ?? Constants.expoConfig?.version ?? '';

/** The hot update that is running, if any; its label counts the updates of a version, as in "v17". */
export const runningUpdate: { appVersion: string; label?: string } | undefined = undefined;

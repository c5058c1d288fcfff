import { requireNativeModule } from 'expo';
import { applicationId } from 'expo-application';
import { File, Paths } from 'expo-file-system';
import { getContentUriAsync } from 'expo-file-system/legacy';
import { ActivityAction, startActivityAsync } from 'expo-intent-launcher';
import { crashReports } from './crashReports';

/** The app's own native part, `modules/installer`. */
type Installer = {
  /** Whether a package file is an edition of this very app, signed by its makers. */
  isThisApp: (path: string) => Promise<boolean>;
  mayInstall: () => boolean;
};

const installer = () => requireNativeModule<Installer>('Installer');

const READ_BY_INSTALLER = 1;

const apk = () => new File(Paths.cache, 'installer.apk');

/** Reported when the system doesn't let the app install packages yet. */
export const AppInstallPermission = -2;
/** Reported when no usable package has come. */
export const DownLoadFailed = -1;

type Listener = (event: number) => void;
const listeners = new Set<Listener>();
const tell = (event: number) => {
  for (const listener of listeners) listener(event);
};

async function fetchPackage(url: string) {
  if (!url.startsWith('https://')) throw new Error(`Not a safe address for an installer: ${url}`);
  if (apk().exists) apk().delete();
  const task = File.createDownloadTask(url, apk(), {
    onProgress: ({ bytesWritten, totalBytes }) => {
      const percentage = Math.trunc((100 * bytesWritten) / totalBytes);
      if (percentage > 0 && percentage < 100) tell(percentage);
    },
  });
  await task.downloadAsync();
  if (await installer().isThisApp(apk().uri.replace('file://', ''))) return;
  apk().delete();
  throw new Error(`A strange installer lies at ${url}`);
}

/** Fetches and starts the installer of a newer version, on Android phones. */
export const DownLoad = {
  /** Hears 1 to 99 for the percentage received, 100 for a package that is ready, and the two numbers above. */
  addListener(listener: Listener) {
    listeners.add(listener);
    return () => {
      listeners.delete(listener);
    };
  },

  downLoadAPK(url: string) {
    fetchPackage(url).then(
      () => tell(installer().mayInstall() ? 100 : AppInstallPermission),
      (error) => {
        crashReports.report(error);
        tell(DownLoadFailed);
      },
    );
  },

  async installApk() {
    await startActivityAsync('android.intent.action.VIEW', {
      data: await getContentUriAsync(apk().uri),
      type: 'application/vnd.android.package-archive',
      flags: READ_BY_INSTALLER,
    });
  },

  checkUnknowInstall(callback: (permitted: boolean) => void) {
    callback(installer().mayInstall());
  },

  async openUnknowInstall() {
    await startActivityAsync(ActivityAction.MANAGE_UNKNOWN_APP_SOURCES, { data: `package:${applicationId}` });
  },
};

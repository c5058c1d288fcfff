import { Platform } from 'react-native';
import { getRequest } from '@/Data/connection/http';
import { installedVersion } from '@/Platform/hotUpdate';
import { isProduction, PLATFORM, UPGRADE_MANIFEST_URL } from '@/Platform/settings';

/** `url` leads to the installer package on Android, to the store's page on an iPhone. */
export type Upgrade = { version: string; url: string };

/** Compares the first two numbers. Patches come as hot updates. */
export function isNewer(version: string, than: string) {
  const [[major = 0, minor = 0], [itsMajor = 0, itsMinor = 0]] = [version, than].map((text) =>
    text.split('.').map((part) => Number.parseInt(part, 10)),
  ) as [number[], number[]];
  return major > itsMajor || (major === itsMajor && minor > itsMinor);
}

/** The newer version that is published for this phone, if any. Test builds never look. */
export async function findUpgrade(): Promise<Upgrade | undefined> {
  if (!isProduction) return undefined;
  const manifest = await getRequest<Record<string, Upgrade>>(UPGRADE_MANIFEST_URL);
  const upgrade = manifest[PLATFORM ?? Platform.OS];
  return upgrade && isNewer(upgrade.version, installedVersion) ? upgrade : undefined;
}

/*
 * Plays an upgrade on Android from the first press to the installer, with the phone's modules
 * mocked. The tests steer the download through `mockPhone`: `arrive` reports bytes, and settling
 * `download` ends it. `stored` tells whose package the file holds, and the mocked installer
 * accepts only `ours`.
 */
import { act, render, screen } from '@testing-library/react-native';
import { startActivityAsync } from 'expo-intent-launcher';
import { AppState } from 'react-native';
import { tap } from '../testing';
import { isNewer } from './findUpgrade';
import { UpgradeDialog } from './UpgradeDialog';

// Without this, the button would open the link instead of downloading.
jest.mock('@/Platform/platform', () => ({ isAndroid: true }));
jest.mock('expo-intent-launcher');
jest.mock('expo-file-system/legacy', () => ({
  getContentUriAsync: async (uri: string) => uri.replace('file://', 'content:/'),
}));

/** The phone's part: the download under way, and what its file holds. */
const mockPhone = {
  download: Promise.withResolvers<void>(),
  arrive: (_bytesWritten: number) => {},
  stored: '',
};
/**
 * Installing is refused at first. The first test replaces `mayInstall`, and it stays permitted for
 * the tests after it.
 */
const installer = { isThisApp: () => mockPhone.stored === 'ours', mayInstall: () => false };

// Jest lifts this call to the top, so the factory may use outer variables only if their names
// begin with `mock`.
jest.mock('expo-file-system', () => ({
  Paths: { cache: 'file:///cache' },
  File: class {
    static createDownloadTask = (url: string, _: unknown, { onProgress }: any) => {
      // Each attempt gets a new promise, since the one of a failed download stays rejected.
      mockPhone.download = Promise.withResolvers();
      mockPhone.arrive = (bytesWritten) => onProgress({ bytesWritten, totalBytes: 2000 });
      mockPhone.stored = url.includes('strange') ? 'strange' : 'ours';
      return { downloadAsync: () => mockPhone.download.promise };
    };
    uri = 'file:///cache/installer.apk';
    exists = false;
    delete = () => {
      mockPhone.stored = '';
    };
  },
}));

beforeAll(() => {
  // Failed downloads are reported.
  jest.spyOn(console, 'error').mockImplementation();
  (globalThis as any).expo.modules.Installer = installer;
});

// Numbers are compared as numbers, so 10 beats 9, and the third one doesn't count. An empty
// version parses to NaN, for which both comparisons are false.
test.each([
  ['3.0', '2.9.5', true],
  ['2.10', '2.9', true],
  ['2.9.5', '2.9.1', false],
  ['2.9', '2.10.0', false],
  ['', '2.9', false],
])('%s is newer than %s: %s', (version, than, expected) => {
  expect(isNewer(version, than)).toBe(expected);
});

const settle = (what: () => void) => act(async () => what());

test('fetches the installer again after a failure, and starts it when that is permitted', async () => {
  const states = jest.spyOn(AppState, 'addEventListener');
  await render(<UpgradeDialog version="2.4" url="https://example.com/app.apk" />);
  expect(screen.getByText('梭澜 v2.4 现已发布')).toBeVisible();

  await tap('立即更新');
  // 800 of 2000 bytes are 40 percent.
  await settle(() => mockPhone.arrive(800));
  expect(screen.getByRole('progressbar')).toHaveAccessibilityValue({ now: 40 });
  await settle(() => mockPhone.download.reject(new Error('connection lost')));
  expect(screen.getByText('下载失败，请检查网络后重试')).toBeVisible();

  await tap('立即更新');
  await settle(() => mockPhone.download.resolve());
  expect(screen.getByText('梭澜需要您开启安装应用权限')).toBeVisible();
  await tap('前去开启');
  expect(startActivityAsync).toHaveBeenCalledWith(
    'android.settings.MANAGE_UNKNOWN_APP_SOURCES',
    expect.anything(),
  );
  installer.mayInstall = () => true;
  // Plays the return from the phone's settings by calling the app state listener that was added
  // last.
  await settle(() => states.mock.lastCall![1]('active'));
  await tap('立即安装');
  expect(startActivityAsync).toHaveBeenLastCalledWith(
    'android.intent.action.VIEW',
    expect.objectContaining({ data: 'content://cache/installer.apk' }),
  );
});

// The first address gives a package of another app, the second is not https. Both must end in the
// failure message.
test.each(['https://example.com/strange.apk', 'http://example.com/app.apk'])(
  'never installs %s',
  async (url) => {
    await render(<UpgradeDialog version="2.4" url={url} />);
    await tap('立即更新');
    if (url.startsWith('https')) await settle(() => mockPhone.download.resolve());
    expect(await screen.findByText('下载失败，请检查网络后重试')).toBeVisible();
    // A package that was turned down must not stay on the phone either: `delete` empties `stored`.
    expect(mockPhone.stored).not.toBe('strange');
  },
);

/*
 * Runs the photo pickers from the call to the callback, with the camera, library and image
 * conversion replaced by mocks. The pickers return nothing to await, so each test starts one,
 * presses a button of the sheet where there is one, lets timers and promises run out through
 * `settled`, and then looks at three outlets: the callback, the reported messages and the open
 * dialog.
 */
import { ImageManipulator } from 'expo-image-manipulator';
import { launchCameraAsync, launchImageLibraryAsync, requestCameraPermissionsAsync } from 'expo-image-picker';
import { Linking } from 'react-native';
import { dialogs } from './dialog';
import { events } from './events';
import { launchCamera, showImagePicker, showMultiplePicker } from './pictures';
import { choose } from './testing';

// The mock marks its output with ".small", so an expected uri also proves that the photo went
// through the conversion.
jest.mock('expo-image-manipulator', () => ({
  SaveFormat: { JPEG: 'jpeg' },
  ImageManipulator: {
    manipulate: jest.fn((uri: string) => ({
      release() {},
      renderAsync: async () => ({
        release() {},
        // Data comes back only when asked for, which lets the sheet's test prove that
        // showImagePicker requests it.
        saveAsync: async ({ base64 }: { base64?: boolean }) => ({
          uri: `${uri}.small`,
          base64: base64 ? 'AAAA' : undefined,
        }),
      }),
    })),
  },
}));

const found = (...assets: object[]) => ({ canceled: false, assets }) as never;
const left = { canceled: true, assets: null } as never;

const picked = jest.fn();
const reports: string[] = [];
// The listener is added once and keeps hold of this array, so it is emptied through its length
// between tests, not replaced.
events.on('showDropdownAlert', ({ message }) => reports.push(message));

beforeEach(() => {
  // The clock is fixed because file names carry the time. Months count from 0, so 2 is March.
  jest.useFakeTimers({ now: new Date(2026, 2, 9, 14, 5, 6) });
  picked.mockClear();
  reports.length = 0;
  // Permission is granted anew before each test, so the refusal in the last one must be set inside
  // it.
  jest.mocked(requestCameraPermissionsAsync).mockResolvedValue({ granted: true } as never);
});
afterEach(() => jest.useRealTimers());

/**
 * Advances fake timers and lets promises settle in between; waiting on real time would hang while
 * the clock is faked.
 */
const settled = () => jest.runAllTimersAsync();

test('a photo without a name gets one', async () => {
  jest.mocked(launchCameraAsync).mockResolvedValue(found({ uri: 'a', fileName: null }));
  launchCamera(picked);
  await settled();
  expect(picked.mock.calls).toEqual([[{ uri: 'a.small', fileName: 'image.jpg' }]]);
  // The limit of 1600 comes from launchCamera. The beforeEach above doesn't clear this mock, so
  // the full list of calls relies on this test being the first to make a picture.
  expect(jest.mocked(ImageManipulator).manipulate.mock.calls).toEqual([
    ['a', { maxWidth: 1600, maxHeight: 1600 }],
  ]);
});

test('several photos are named by the time, and are no more than was asked for', async () => {
  // The library returns three photos although two were asked for, as if it ignored the limit, so
  // the surplus has to be cut after it answers. The undefined argument keeps the default quality.
  jest.mocked(launchImageLibraryAsync).mockResolvedValue(found({ uri: 'a' }, { uri: 'b' }, { uri: 'c' }));
  showMultiplePicker(picked, undefined, 2);
  await settled();
  expect(picked.mock.calls).toEqual([
    [
      [
        { uri: 'a.small', fileName: '2026-03-09 14.05.06 1.jpg' },
        { uri: 'b.small', fileName: '2026-03-09 14.05.06 2.jpg' },
      ],
    ],
  ]);
});

test('the sheet leads to the library, and the picture brings its data', async () => {
  // The name keeps its stem but ends in .jpg, since the picture is saved as JPEG.
  jest.mocked(launchImageLibraryAsync).mockResolvedValue(found({ uri: 'a', fileName: '花型.HEIC' }));
  showImagePicker(picked);
  choose('从照片图库中选择...');
  await settled();
  expect(picked.mock.calls).toEqual([[{ uri: 'a.small', fileName: '花型.jpg', data: 'AAAA' }]]);
});

test('leaving is silent', async () => {
  jest.mocked(launchCameraAsync).mockResolvedValue(left);
  // Covers two ways of leaving: closing the camera, and cancelling the sheet before any source
  // opens. The last expectation also shows that the sheet is gone.
  launchCamera(picked);
  showImagePicker(picked);
  choose('取消');
  await settled();
  expect([picked.mock.calls, reports, dialogs.shown()]).toEqual([[], [], undefined]);
});

// Both failures end in the catch of `pick`: PermissionRefused opens a dialog, anything else
// becomes a toast. The final check expects one report, so the refusal must not have added its own.
test('a refusal leads to the settings, another failure is told', async () => {
  const openSettings = jest.spyOn(Linking, 'openSettings').mockResolvedValue();
  jest.mocked(requestCameraPermissionsAsync).mockResolvedValue({ granted: false } as never);
  launchCamera(picked);
  await settled();
  expect(dialogs.shown()?.title).toBe('请在iPhone的"设置-隐私相机"选项中，允许梭澜访问你的照片和相机');
  choose('确认');
  expect(openSettings).toHaveBeenCalled();

  jest.mocked(launchImageLibraryAsync).mockRejectedValue(new Error('存储空间不足'));
  showMultiplePicker(picked);
  await settled();
  expect([picked.mock.calls, reports]).toEqual([[], ['存储空间不足']]);
});

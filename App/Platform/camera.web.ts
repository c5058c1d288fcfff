/*
 * Takes a photo in the browser: `takePhoto` asks for a camera stream, and `capture` lays a
 * full-page view over the app until a button settles its promise. A refusal becomes
 * `PermissionRefused`, while other failures lead to the file picker.
 */
import { launchCameraAsync } from 'expo-image-picker';
import { PermissionRefused } from './PermissionRefused';
import { type Photo, photosOf } from './photos';

/** A browser asks by itself when a page opens the camera. */
export const mayUseCamera = async () => true;

const full = 'position:fixed;inset:0;width:100%;height:100%;';

function button(text: string, style: string) {
  const element = document.createElement('button');
  element.textContent = text;
  element.style.cssText = `position:absolute;bottom:32px;height:48px;padding:0 24px;border:0;border-radius:24px;font-size:16px;${style}`;
  return element;
}

/** Shows what the camera sees over the whole page, until the user takes the photo or leaves. */
function capture(stream: MediaStream): Promise<Photo | undefined> {
  const page = document.createElement('div');
  page.style.cssText = `${full}background:#000;z-index:10000`;
  const film = document.createElement('video');
  film.style.cssText = `${full}object-fit:contain`;
  film.playsInline = true;
  film.srcObject = stream;
  const take = button('拍照', 'right:24px;background:#108EE9;color:#fff');
  const leave = button('取消', 'left:24px;background:#fff;color:#232323');
  page.append(film, take, leave);
  document.body.append(page);

  return new Promise<Photo | undefined>((resolve, reject) => {
    // Leaving is no error: it resolves with nothing, so the file picker stays closed.
    leave.onclick = () => resolve(undefined);
    take.onclick = () => {
      const canvas = document.createElement('canvas');
      // The canvas takes the video's own size, not the size on screen, so the photo keeps the
      // stream's full resolution.
      canvas.width = film.videoWidth;
      canvas.height = film.videoHeight;
      canvas.getContext('2d')?.drawImage(film, 0, 0);
      canvas.toBlob(
        (blob) =>
          blob ? resolve({ uri: URL.createObjectURL(blob) }) : reject(new Error('拍照失败，请重试')),
        'image/jpeg',
      );
    };
    film.play().catch(reject);
  }).finally(() => {
    // Runs after a photo, a cancel or a failure alike; without it the camera would stay on and the
    // page covered.
    for (const track of stream.getTracks()) track.stop();
    page.remove();
  });
}

/** Without a camera of its own the browser offers files instead. */
export async function takePhoto(): Promise<Photo | undefined> {
  try {
    // The inner `await` matters: without it a rejection from `capture` would bypass this `catch`.
    return await capture(await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } }));
  } catch (error) {
    if ((error as Error).name === 'NotAllowedError') throw new PermissionRefused('未获得相机权限');
    return photosOf(await launchCameraAsync({ mediaTypes: 'images' }))[0];
  }
}

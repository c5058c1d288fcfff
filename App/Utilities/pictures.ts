import { takePhoto } from '@/Platform/camera';
import { PermissionRefused } from '@/Platform/PermissionRefused';
import { choosePhotos, type Photo, type Picture, toPicture } from '@/Platform/photos';
import { windowHasLeft } from '@/Platform/windowHasLeft';
import { formatDate } from './dates';
import { dialog } from './dialog';
import { getErrorMessage } from './errors';
import { explainPhotosRefusal } from './phonePermissions';
import { Toast } from './Toast';

type Shape = Parameters<typeof toPicture>[1];

/** The pictures made of what the user took or chose. None when the user left, or was told what went wrong. */
async function pick(photos: () => Promise<Photo[]>, shape: Shape): Promise<Picture[]> {
  try {
    const pictures: Picture[] = [];
    // One after the other: several photos in full size don't fit a small phone's memory.
    for (const photo of await photos()) pictures.push(await toPicture(photo, shape));
    return pictures;
  } catch (error) {
    if (error instanceof PermissionRefused) explainPhotosRefusal();
    else Toast.fail(getErrorMessage(error));
    return [];
  }
}

const fromCamera = async () => {
  const photo = await takePhoto();
  return photo ? [photo] : [];
};

/** Opens the camera at once for one photo. */
export function launchCamera(onPicked: (picture: Picture) => void, quality = 0.3) {
  void pick(fromCamera, { quality, maxWidth: 1600, maxHeight: 1600 }).then(([picture]) => {
    if (picture) onPicked(picture);
  });
}

/** Opens the photo library for several photos. */
export function showMultiplePicker(onPicked: (pictures: Picture[]) => void, quality = 0.7, most = 5) {
  void pick(() => choosePhotos(most > 0 ? most : 5), { quality }).then((pictures) => {
    const time = formatDate(new Date(), 'YYYY-MM-DD HH.mm.ss');
    if (pictures.length)
      onPicked(pictures.map((picture, at) => ({ ...picture, fileName: `${time} ${at + 1}.jpg` })));
  });
}

/** Asks whether to take a photo or to choose from the library. */
function askForSource(camera: () => unknown, library: () => unknown) {
  const open = (source: () => unknown) => () => void windowHasLeft().then(source);
  dialog.alert({
    title: '选择图片',
    buttons: [
      { text: '打开照相机', onPress: open(camera) },
      { text: '从照片图库中选择...', onPress: open(library) },
      { text: '取消', cancel: true },
    ],
  });
}

/** One photo from the camera, or several from the library. */
export function pickPictures(onPicked: (pictures: Picture[]) => void, quality?: number, most?: number) {
  askForSource(
    () => launchCamera((picture) => onPicked([picture]), quality),
    () => showMultiplePicker(onPicked, quality, most),
  );
}

/** One photo from the camera or the library. It comes with its Base64 text. */
export function showImagePicker(onPicked: (picture: Picture) => void, quality?: number) {
  const from = (photos: () => Promise<Photo[]>) => async () => {
    const [picture] = await pick(photos, { quality, maxWidth: 720, maxHeight: 1280, withData: true });
    if (picture) onPicked(picture);
  };
  askForSource(from(fromCamera), from(choosePhotos));
}

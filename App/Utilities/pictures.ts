import { takePhoto } from '@/Platform/camera';
import { PermissionRefused } from '@/Platform/PermissionRefused';
import { choosePhotos, type Photo, type Picture, toPicture } from '@/Platform/photos';
import { isIos } from '@/Platform/platform';
import { formatDate } from './dates';
import { dialog } from './dialog';
import { getErrorMessage } from './errors';
import { explainPhotosRefusal } from './permissions';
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
  void pick(() => choosePhotos(most), { quality }).then((pictures) => {
    const time = formatDate(new Date(), 'YYYY-MM-DD HH.mm.ss');
    if (pictures.length)
      onPicked(pictures.map((picture, at) => ({ ...picture, fileName: `${time} ${at + 1}.jpg` })));
  });
}

/** An iPhone opens nothing over a dialog that is still leaving. */
const dialogHasLeft = () => new Promise<void>((resolve) => setTimeout(resolve, isIos ? 500 : 0));

/** Asks whether to take a photo or to choose one. The picture comes with its Base64 text. */
export function showImagePicker(onPicked: (picture: Picture) => void) {
  const from = (photos: () => Promise<Photo[]>) => async () => {
    await dialogHasLeft();
    const [picture] = await pick(photos, { maxWidth: 720, maxHeight: 1280, withData: true });
    if (picture) onPicked(picture);
  };
  dialog.alert({
    title: '选择图片',
    buttons: [
      { text: '打开照相机', onPress: from(fromCamera) },
      { text: '从照片图库中选择...', onPress: from(choosePhotos) },
      { text: '取消', cancel: true },
    ],
  });
}

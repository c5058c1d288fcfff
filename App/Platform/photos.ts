import { type ImageLoadOptions, ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { type ImagePickerResult, launchImageLibraryAsync } from 'expo-image-picker';
import { keepPicture } from './keptPictures';

/** A picture as the phone holds it. */
export type Photo = { uri: string; fileName?: string | null };

/** A JPEG that is small enough to send. */
export type Picture = {
  uri: string;
  fileName: string;
  /** Its Base64 text, where that was asked for. */
  data?: string;
};

export const photosOf = ({ assets }: ImagePickerResult): Photo[] => assets ?? [];

/** Lets the user choose from the photo library; gives none when the user leaves it. */
export async function choosePhotos(most = 1): Promise<Photo[]> {
  const result = await launchImageLibraryAsync({
    mediaTypes: 'images',
    allowsMultipleSelection: most > 1,
    selectionLimit: most,
    orderedSelection: true,
  });
  return photosOf(result).slice(0, most);
}

type Shape = ImageLoadOptions & { quality?: number; withData?: boolean };

export async function toPicture(
  { uri, fileName }: Photo,
  { quality, withData, ...size }: Shape,
): Promise<Picture> {
  const photo = ImageManipulator.manipulate(uri, size);
  const image = await photo.renderAsync();
  const saved = await image.saveAsync({ format: SaveFormat.JPEG, compress: quality, base64: withData });
  // The next photo may need the room before the system sees that these are done with.
  photo.release();
  image.release();
  const name = fileName?.replace(/\.\w+$/, '') || 'image';
  return { uri: await keepPicture(saved.uri), fileName: `${name}.jpg`, data: saved.base64 };
}

import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { addressOf, type PictureEntry } from '@/Components/Pictures/usePictures';
import { type Entry, getEntryText } from './values';

const isPhotos = (entry: Entry): entry is Entry & { value: PictureEntry[] } =>
  entry.type === 'attachments_field' && Array.isArray(entry.value);

/** What a draft holds for a field, as previews show it: its photos, or a text. */
export const entryValue = (entry: Entry, joint: string) =>
  isPhotos(entry) ? (
    <ImageGallery images={entry.value.flatMap((picture) => addressOf(picture) ?? [])} />
  ) : (
    getEntryText(entry, joint)
  );

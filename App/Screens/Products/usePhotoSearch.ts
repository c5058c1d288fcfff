import { useEffect } from 'react';
import { showImagePicker } from '@/Utilities/pictures';
import { showWork } from '@/Utilities/working';

/** Asks for a photo, by which the server finds what looks like it. That takes a while: `searching` tells the user. */
export function usePhotoSearch(searching: boolean, search: (image: string) => void) {
  useEffect(() => (searching ? showWork('上传中...') : undefined), [searching]);
  return () => showImagePicker(({ data }) => search(`data:image/jpeg;base64,${data ?? ''}`));
}

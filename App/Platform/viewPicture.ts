import { File } from 'expo-file-system';
import type { ComponentRef, RefObject } from 'react';
import type { View } from 'react-native';
import { captureRef, releaseCapture } from 'react-native-view-shot';

/** Takes a JPEG of a view as it is drawn, also of what lies outside the screen. Whoever takes it drops it. */
export const takePicture = (
  view: RefObject<ComponentRef<typeof View> | null>,
  quality: number,
): Promise<string> =>
  // Without the last option a large view comes out blank on an iPhone.
  captureRef(view, { format: 'jpg', quality, useRenderInContext: true });

/** Deletes what `takePicture` or `fetchPicture` has made. */
export function dropPicture(uri: string) {
  // An iPhone names the pictures it takes by their path alone.
  if (!uri.startsWith('file:')) return releaseCapture(uri);
  const file = new File(uri);
  if (file.exists) file.delete();
}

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

export const dropPicture = releaseCapture;

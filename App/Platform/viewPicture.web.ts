/*
 * Captures a view as a data URI, which `fetch` decodes into a blob; its object URL holds the
 * picture until `dropPicture` revokes it.
 */
import type { ComponentRef, RefObject } from 'react';
import type { View } from 'react-native';
import { captureRef } from 'react-native-view-shot';

export async function takePicture(
  view: RefObject<ComponentRef<typeof View> | null>,
  quality: number,
): Promise<string> {
  const picture = await captureRef(view, { format: 'jpg', quality, result: 'data-uri' });
  return URL.createObjectURL(await (await fetch(picture)).blob());
}

export const dropPicture = (uri: string) => URL.revokeObjectURL(uri);

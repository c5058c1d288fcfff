/*
 * Drives both picture fields through a small form as a user would, by pressing labelled buttons,
 * and checks the list that the form ends up holding. The camera and photo library are mocks: a
 * test queues named photos before it presses the button that fetches them.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { Notices } from '../Notices/Notices';
import { ImagePickerField } from './ImagePickerField';
import { ImageUploadField } from './ImageUploadField';
import type { PictureEntry } from './usePictures';

const { take, choose, launchImageLibraryAsync }: typeof import('../../../__mocks__/expo-image-picker') =
  require('expo-image-picker');

/** What the form holds. */
let held: PictureEntry[] = [];
/**
 * A picked photo carries its name as base64 after the comma of its uri, so 'Yw==' reads as 'c'; a
 * stored picture is known by its url.
 */
const names = () =>
  held.map(({ uri, url }) => (uri ? Buffer.from(uri.split(',')[1], 'base64').toString() : url));

type Field = typeof ImageUploadField | typeof ImagePickerField;

/**
 * Always passes `value`, which starts undefined, so the field shows only what has come back
 * through onChange.
 */
function Form({ field: Field, ...props }: { field: Field } & Partial<React.ComponentProps<Field>>) {
  const [value, setValue] = useState<PictureEntry[]>();
  const onChange = (pictures: PictureEntry[]) => {
    held = pictures;
    setValue(pictures);
  };
  return (
    <>
      <Field label="底单" {...props} value={value} onChange={onChange} />
      <Notices />
    </>
  );
}

const press = async (name: string | RegExp) => fireEvent.press(await screen.findByRole('button', { name }));
/**
 * Waits, because a photo reaches the form some time after the press.
 */
const holds = (...expected: string[]) => waitFor(() => expect(names()).toEqual(expected));

test('photos join the stored ones, and the picture that goes is the one on screen', async () => {
  const stored = [{ url: 'a' }, { url: 'b' }];
  await render(<Form field={ImageUploadField} placeholder="点击上传图片" initialData={stored} />);
  // Nothing has been pressed yet: the field itself reports initialData when it mounts.
  await holds('a', 'b');

  take('c');
  await press(/底单/);
  await press('打开照相机');
  await holds('a', 'b', 'c');

  choose('d', 'e');
  await press('添加图片');
  await press('从照片图库中选择...');
  await holds('a', 'b', 'c', 'd', 'e');
  // Five allowed, less the three held at that moment.
  expect(launchImageLibraryAsync).toHaveBeenCalledWith(expect.objectContaining({ selectionLimit: 2 }));

  await press('查看图片，共 5 张');
  await press('删除');
  await press('确定');
  await holds('b', 'c', 'd', 'e');
});

test('the main picture is the one that the form holds as such, and the first one when it goes', async () => {
  // With onlyCamera a press on the tile goes straight to the camera, with no menu between.
  await render(<Form field={ImagePickerField} mainImage onlyCamera />);
  for (const [name, tile] of [
    ['a', '添加主图'],
    ['b', '添加图片'],
    ['c', '添加图片'],
  ]) {
    take(name);
    await press(tile);
    // Each photo must arrive before the next press, since the first one changes the tile's label.
    await waitFor(() => expect(names().at(-1)).toBe(name));
  }
  await press('查看图片 3');
  await press('设为主图');
  await press('删除图片 1');
  await press('确定');
  await holds('b', 'c');
  // c was marked at place 2 and is now at place 1: the mark moved with the picture when a was
  // deleted.
  expect(held.map(({ isCover }) => isCover)).toEqual([false, true]);
  await press('查看图片 2，主图');
  await press('删除');
  await press('确定');
  await holds('b');
  // Deleting the marked picture, this time from the viewer, passes the mark to the first one left.
  expect(held[0].isCover).toBe(true);
});

/*
 * Opens the gallery through its block and acts on the viewer by the names of its buttons and
 * pictures. Swipes and double taps are played as raw events, since no phone is there to produce
 * them. The last table checks the addresses that ask for smaller pictures.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ImageGallery } from './ImageGallery';
import { qiniuSuffix, scaledTo } from './qiniuSuffix';

/**
 * Two of the four are empty, so the second picture shown has the index 3 here.
 */
const images = ['', 'https://pictures/a.jpg', null, 'https://pictures/b.jpg?v=1'];

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const picture = (number: number) => screen.getByRole('img', { name: `图片 ${number}` });

/** Swipes to the second picture, as the phone reports it. */
async function swipe() {
  // The events must reach the scroll view itself, so this climbs from the picture to it. The width
  // comes first, as a scroll to 360 means the second page only on pages 360 wide.
  let pager = picture(1);
  while (pager.type !== 'RCTScrollView') pager = pager.parent!;
  await fireEvent(pager, 'layout', { nativeEvent: { layout: { width: 360 } } });
  await fireEvent.scroll(pager, { nativeEvent: { contentOffset: { x: 360 } } });
}

test('turns and deletes the picture that is on screen', async () => {
  const onDelete = jest.fn();
  await render(<ImageGallery images={images} onDelete={onDelete} />);
  await press('查看图片，共 2 张');
  expect(screen.getByText('1/2')).toBeOnTheScreen();
  await swipe();
  expect(screen.getByText('2/2')).toBeOnTheScreen();

  await press('旋转');
  await press('关闭');
  // The turn survives the closing because `ImageGallery` keeps it, by address, outside the viewer.
  await press('查看图片，共 2 张');
  const turned = (degrees: number) => ({ transform: [{ rotate: `${degrees}deg` }] });
  expect(picture(1)).toHaveStyle(turned(0));
  expect(picture(2)).toHaveStyle(turned(90));

  // Each opening begins with the first picture, hence the second swipe.
  await swipe();
  await press('删除');
  await press('取消');
  expect(onDelete).not.toHaveBeenCalled();
  await press('删除');
  await press('确定');
  // The index counts the empty addresses too; a place among the shown pictures would be 1.
  expect(onDelete).toHaveBeenCalledWith(3);
  expect(screen.queryByText('2/2')).toBeNull();
});

test('two taps enlarge the picture, and two more show it whole again', async () => {
  await render(<ImageGallery images={images} />);
  await press('查看图片，共 2 张');
  let touched = picture(1);
  while (!touched.props.onResponderRelease) touched = touched.parent!;
  // Carries just the touch record that the gesture code reads. The two taps of a pair are 200 ms
  // apart; the pairs are 1800 ms apart, so they do not run together.
  const tap = (timestamp: number) => {
    const touchHistory = { touchBank: [], numberActiveTouches: 0, indexOfSingleActiveTouch: -1 };
    const event = { nativeEvent: { timestamp, touches: [] }, touchHistory };
    return act(async () => {
      touched.props.onResponderGrant(event);
      touched.props.onResponderRelease(event);
    });
  };
  const scale = () => touched.props.style.transform.at(-1).scale;
  for (const time of [1000, 1200]) await tap(time);
  expect(scale()).toBe(2);
  for (const time of [3000, 3200]) await tap(time);
  expect(scale()).toBe(1);
});

test('a list of empty addresses opens nothing', async () => {
  await render(<ImageGallery images={['', null]} />);
  expect(screen.queryByRole('button')).toBeNull();
});

// An address that already has a query gets `&` instead of `?`, and local files and blobs stay as
// they are. The width 1.3 × 54 is 70.2 and is asked for as 70.
test.each([
  [images[1], 'https://pictures/a.jpg?imageView2/2/w/70'],
  [images[3], 'https://pictures/b.jpg?v=1&imageView2/2/w/70'],
  ['file:///photo.jpg', 'file:///photo.jpg'],
  ['blob:http://localhost/1', 'blob:http://localhost/1'],
  [undefined, ''],
])('asks for %s scaled down', (address, expected) => {
  expect(qiniuSuffix(address, scaledTo(1.3 * 54))).toBe(expected);
});

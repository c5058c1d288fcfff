import { fireEvent, render, screen } from '@testing-library/react-native';
import { ImageGallery } from './ImageGallery';
import { qiniuSuffix, scaledTo } from './qiniuSuffix';

const images = ['', 'https://pictures/a.jpg', null, 'https://pictures/b.jpg?v=1'];

test('deletes the picture that is on screen, by its place in the given list', async () => {
  const onDelete = jest.fn();
  await render(<ImageGallery images={images} onDelete={onDelete} />);
  await fireEvent.press(screen.getByLabelText('查看图片，共 2 张'));
  expect(screen.getByText('1/2')).toBeOnTheScreen();
  await fireEvent.press(screen.getByLabelText('删除'));
  await fireEvent.press(screen.getByText('取消'));
  expect(onDelete).not.toHaveBeenCalled();
  await fireEvent.press(screen.getByLabelText('删除'));
  await fireEvent.press(screen.getByText('确定'));
  expect(onDelete).toHaveBeenCalledWith(1);
  expect(screen.queryByText('1/2')).toBeNull();
});

test('a list of empty addresses opens nothing', async () => {
  await render(<ImageGallery images={['', null]} />);
  expect(screen.queryByRole('button')).toBeNull();
});

test.each([
  [images[1], 'https://pictures/a.jpg?imageView2/2/w/70'],
  [images[3], 'https://pictures/b.jpg?v=1&imageView2/2/w/70'],
  ['file:///photo.jpg', 'file:///photo.jpg'],
  [undefined, ''],
])('asks for %s scaled down', (address, expected) => {
  expect(qiniuSuffix(address, scaledTo(1.3 * 54))).toBe(expected);
});

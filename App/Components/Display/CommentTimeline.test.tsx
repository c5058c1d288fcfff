/*
 * Renders the timeline with two entries under a frozen clock and checks the texts and picture
 * buttons that appear.
 */
import { render, screen } from '@testing-library/react-native';
import { CommentTimeline } from './CommentTimeline';

test('tells when, who, what, and shows pictures only where there are some', async () => {
  // Against this noon, 10:20 is 1 h 40 min ago and reads as 2 hours; the second entry lies twelve
  // hours ahead and reads as just now.
  const now = new Date('2027-03-05T12:00:00+08:00');
  jest.useFakeTimers({ now });
  await render(
    <CommentTimeline
      timeline={[
        {
          createdAt: '2027-03-05T10:20:00+08:00',
          owner: { name: '王丽' },
          text: '排产',
          recipientImages: [],
        },
        {
          createdAt: '2027-03-06T00:00:00+08:00',
          text: '创建了订单',
          recipientImages: [{ url: 'https://pictures/a.jpg' }, { url: 'https://pictures/b.jpg' }],
        },
      ]}
    />,
  );
  jest.useRealTimers();
  expect(screen.getByText('2 小时前')).toBeOnTheScreen();
  expect(screen.getByText(/^王丽 排产\s*$/)).toBeOnTheScreen();
  expect(screen.getByText('刚刚')).toBeOnTheScreen();
  expect(screen.getByText(/^创建了订单\s*$/)).toBeOnTheScreen();
  // Exactly one button: the empty picture list adds none.
  expect(screen.getAllByRole('button')).toEqual([screen.getByLabelText('查看图片，共 2 张')]);
});

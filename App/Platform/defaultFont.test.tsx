/*
 * Checks the default font and text scaling on Android, using one plain text and one with its own
 * font.
 */
import { render, screen } from '@testing-library/react-native';
import { Platform, Text } from 'react-native';

test('Android draws all texts in the default font, but for those with their own, in the size that the user has set', async () => {
  // This must come before the `require`, since the module picks its font while loading.
  jest.replaceProperty(Platform, 'OS', 'android');
  (require('./defaultFont') as typeof import('./defaultFont')).setDefaultFont();
  await render(
    <>
      <Text allowFontScaling={false}>布匹</Text>
      <Text style={{ fontFamily: 'mono' }}>编号</Text>
    </>,
  );
  expect(screen.getByText('布匹')).toHaveStyle({ fontFamily: 'lucida grande' });
  expect(screen.getByText('布匹').props.allowFontScaling).toBe(true);
  expect(screen.getByText('编号')).toHaveStyle({ fontFamily: 'mono' });
});

import { Platform } from 'react-native';

test('on Android, where letters may be large, no line ends within a figure or its unit', () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const { withUnits } = require('./withUnits') as typeof import('./withUnits');
  expect(withUnits('共计 132 公斤，20 美元，5 米 3 匹')).toBe(
    '共计 132\u00a0公\u2060斤，20\u00a0美\u2060元，5\u00a0米 3\u00a0匹',
  );
});

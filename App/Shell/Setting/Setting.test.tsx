/*
 * Drives the setting page through two avatar changes, the first refused by the server and the
 * second accepted, and checks both the picture on screen and the stored employee.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, tap } from '../testing';

const { choose }: typeof import('../../../__mocks__/expo-image-picker') = require('expo-image-picker');

const routes = { Setting: { getComponent: () => require('./Setting').Setting } };

test('a new avatar shows once it is chosen, and goes again when it could not be saved', async () => {
  const { id } = company.called('Employee', '周雅琴');
  // A function, so that each call reads the stored record anew; `before` keeps the value from the
  // start.
  const avatar = () => company.find('Employee', id)?.avatar;
  const before = avatar();
  const change = async () => {
    choose('工牌');
    await tap('更换头像');
    await tap('从照片图库中选择...');
  };
  await openScreen('Setting', undefined, routes);
  await screen.findByText('周雅琴');

  hooks.next({ message: '服务器繁忙' }, 'updateEmployee');
  await change();
  await waitFor(() => expect(reports).toEqual(['error 服务器繁忙']));
  // Without an avatar element the left side is undefined, and `toBe` tells null from undefined,
  // hence the conversion.
  expect(screen.queryByTestId('avatar')?.props.source.uri).toBe(before ?? undefined);

  await change();
  await waitFor(() => expect(reports).toContain('success 头像更新成功'));
  expect(screen.getByTestId('avatar').props.source.uri).toMatch(/^data:/);
  expect(avatar()).not.toBe(before);
});

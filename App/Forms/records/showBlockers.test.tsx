/*
 * Opens the app on a blank order screen and answers the dialog of `showBlockers` in both ways:
 * closing it just removes it, while the other button opens the list with the same params.
 */
import { act, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { openScreen, tap } from '@/Shell/testing';
import store from '@/Store/store';
import { showBlockers } from './showBlockers';

const blank = { getComponent: () => () => <Text>订单</Text> };

test('a refused void says why, and leads to the records that stand in the way', async () => {
  await openScreen('Orders', undefined, { Orders: blank, DeleteList: blank });
  // The promise isn't awaited, since it settles only after a button is tapped.
  const show = () => act(async () => void showBlockers({ id: '7', destroyingType: 'Order' }));
  await show();
  await tap('关闭');
  expect(screen.queryByText('作废失败')).toBeNull();
  await show();
  await tap('查看关联数据');
  expect(store.getState().nav.routes.at(-1)).toMatchObject({
    routeName: 'DeleteList',
    params: { id: '7', destroyingType: 'Order' },
  });
});

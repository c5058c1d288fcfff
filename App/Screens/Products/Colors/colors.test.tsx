/*
 * Follows colours through their list and their detail screen: narrowing and widening the list,
 * reading what is linked to a colour, deleting a factory code and a picture, and opening the
 * pictures without the right to change them. Each test first creates its records in the test
 * company and then opens the screen on them.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, signInAs, tap, type } from '@/Shell/testing';
import { goBack } from '@/Store/navigation';

test('the list narrows to a code, widens again, and shows a colour that was just made', async () => {
  company.create('Color', { code: 'C0001' });
  company.create('Color', { code: 'C0002' });
  await openScreen('Colors');
  await screen.findByText('C0001');
  // The filter matches part of a code: "0002" is found in C0002 but not in C0001.
  await type('色号', '0002');
  await waitFor(() => expect(screen.queryByText('C0001')).toBeNull());
  await tap('全部色号');
  await screen.findByText('C0001');
  // Widening sends null for the code and starts again at page 1.
  expect(hooks.asked('colors')).toMatchObject({ pyCodeCont: null, page: 1 });

  await tap('创建色号');
  await type('色号', 'C0100');
  await tap('创建色号');
  // The new colour has to turn up without the test reloading the list.
  await screen.findByText('C0100');
});

test('a colour tells what is dyed in it, who ordered it and what factories call it', async () => {
  const images = ['a', 'b'].map((name) => company.create('Attachment', { url: `/files/${name}.png` }).id);
  const color = company.create('Color', { code: 'C0001', imageIds: images });
  const factory = company.create('Factory', { name: '恒越印染' });
  company.create('FactoryColor', { colorId: color.id, factoryId: factory.id, code: 'HY-1' });
  const product = company.create('Product', { name: 'JC0001' });
  const variant = company.create('ProductVariant', { productId: product.id, colorId: color.id });
  const status = company.create('OrderStatus', { name: '生产中' });
  const order = company.create('Order', {
    orderNumber: 'XS1',
    statusId: status.id,
  });
  // An order line knows no colour of its own. It leads to one through the variant, which is why
  // the order shows up under this colour.
  const line = { productVariantId: variant.id, quantity: 100, quantityUnit: 'meter' };
  company.create('OrderItem', { ...line, orderId: order.id });

  await openScreen('ColorDetail', { colorId: color.id });
  await screen.findByText('JC0001');
  await tap('下单记录 ( 1 )');
  await screen.findByText('XS1');
  await tap('工厂色号 ( 1 )');
  await screen.findByText('色号：HY-1');
  await tap('删除工厂色号HY-1');
  await tap('确定');
  await waitFor(() => expect(screen.queryByText('色号：HY-1')).toBeNull());
  // Deleting a factory code reports nothing when it succeeds, unlike deleting a picture below.
  expect(reports).toEqual([]);

  await tap('查看图片，共 2 张');
  await tap('删除');
  await tap('确定');
  await waitFor(() => expect(reports).toEqual(['success 删除成功']));
  // The viewer opens on the first picture, so that one goes and the second stays.
  expect(images.map((id) => !!company.find('Attachment', id))).toEqual([false, true]);
  expect(hooks.asked('productVariantRows')).toMatchObject({ colorId: color.id });
  // Called directly and not through a tap, so act has to flush the state changes.
  await act(async () => goBack());
});

test('who may not change a colour looks at its pictures, and removes none', async () => {
  const imageIds = [company.create('Attachment', { url: '/files/a.png' }).id];
  const { id: colorId } = company.create('Color', { code: 'C0001', imageIds });
  await signInAs('曹阿姨');
  await openScreen('ColorDetail', { colorId });
  await tap('查看图片，共 1 张');
  // Waiting for the picture first proves that the viewer is up; otherwise a missing delete button
  // would say nothing.
  await screen.findByLabelText('图片 1');
  await waitFor(() => expect(screen.queryByLabelText('删除')).toBeNull());
});

/*
 * Renders a card on its own, without a screen or server, from one made-up order. The first test
 * covers the quantities that depend on a shared unit, the second the selection mode.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { OrderCard } from './OrderCard';

type Props = ComponentProps<typeof OrderCard>;

const sight = { hideCustomer: false, showCost: false };

/**
 * Holds just the fields that the card reads here; the cast covers the rest.
 */
const order = {
  id: '1',
  orderNumber: 'XS-1',
  customerName: '白云服饰',
  status: { id: '2', name: '待发货' },
  sellers: [],
  images: [],
  items: [],
  totalQuantity: 200,
  shippedQuantity: 260,
  totalQuantityUnitLabel: { name: 'meter', zh_CN: '米' },
} as unknown as Props['data'];

// 260 shipped of 200 ordered gives 130%, so the figure isn't capped at 100. Without a common unit
// a sum means nothing, and total and progress both go.
test('tells how far the order is shipped, as long as its lines share a unit', async () => {
  const quantities = ['合计', '200 米', '发货进度', '130%'];
  const shown = () => quantities.filter((text) => screen.queryByText(text));
  await render(<OrderCard {...sight} data={order} />);
  expect(shown()).toEqual(quantities);
  await screen.rerender(<OrderCard {...sight} data={{ ...order, totalQuantityUnitLabel: null }} />);
  expect(shown()).toEqual([]);
});

test('while orders are being selected, a touch selects', async () => {
  const onChangeChecked = jest.fn();
  const card = (checkedValues: Props['checkedValues']) => (
    <OrderCard
      {...sight}
      data={order}
      batchOperate
      checkedValues={checkedValues}
      onChangeChecked={onChangeChecked}
    />
  );
  await render(card([]));
  await fireEvent.press(screen.getByRole('checkbox', { checked: false }));
  expect(onChangeChecked).toHaveBeenCalledWith(order);
  // Another object with the same id counts as checked, so selection goes by id.
  await screen.rerender(card([{ id: '1' }]));
  expect(screen.getByRole('checkbox')).toBeChecked();
});

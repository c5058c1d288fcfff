import { fillGaps } from './fillGaps';

test('what the contract calls never null counts as nothing of its kind where the server leaves it out', () => {
  const answer = {
    orders: {
      __typename: 'OrderPage',
      nodes: [
        null,
        {
          __typename: 'Order',
          id: '1',
          orderNumber: null,
          urgent: null,
          items: null,
          customer: null,
          dueAt: null,
        },
      ],
    },
  };
  fillGaps(answer);
  expect(answer.orders.nodes).toEqual([
    // Nobody can make up a customer; and an order may well have no date.
    { __typename: 'Order', id: '1', orderNumber: '', urgent: false, items: [], customer: null, dueAt: null },
  ]);
});

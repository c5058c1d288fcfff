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

test('a sum of decimals comes as it was meant', () => {
  const answer = {
    sums: [{ money: 99.89999999999999, rate: 7.900000000000004, at: 1798938000123, third: 1 / 3 }],
  };
  fillGaps(answer);
  expect(answer.sums).toEqual([{ money: 99.9, rate: 7.9, at: 1798938000123, third: 0.333333333333 }]);
});

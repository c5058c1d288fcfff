/*
 * Fills hand-made answers, each paired with the query it would answer, and checks the same object
 * afterwards, since the filling happens in place. The query tells which field stands behind an
 * alias and what a made-up record must hold, while `__typename` leads to the table of what can't
 * be null. Rows without a type, as in the sums, only have their numbers corrected.
 */
import { parse } from 'graphql';
import { fillGaps, missingId } from './fillGaps';

test('what the contract calls never null counts as nothing of its kind where the server leaves it out', () => {
  const order = { __typename: 'Order', id: '1', urgent: null, items: null, customer: null, dueAt: null };
  // The null row is dropped before the other is filled. The missing `number` is looked up as
  // `orderNumber`, the field behind the alias.
  const answer = { orders: { __typename: 'OrderPage', nodes: [null, { ...order, number: null }] } };
  fillGaps(
    answer,
    parse(`{
      orders { nodes { id number: orderNumber urgent items { id } customer { id } dueAt } }
    }`),
  );
  expect(answer.orders.nodes).toEqual([
    // Not every order is for a customer, nor has it a date.
    { __typename: 'Order', id: '1', number: '', urgent: false, items: [], customer: null, dueAt: null },
  ]);
});

test('a record that must be there has nothing in it but all that was asked of it, wherever that was', () => {
  const line = { __typename: 'OrderItem', id: 7, quantityUnitLabel: null, productVariant: null };
  const answer = { orderItem: line as object };
  // `productVariant` is asked for twice, once within a fragment: both selections go into the one
  // made-up record.
  fillGaps(
    answer,
    parse(`{
      orderItem {
        id
        productVariant { id name rawCloth { id } }
        ... on OrderItem { quantityUnitLabel { zh_CN } productVariant { pictures: images { url } color { id } } }
      }
    }`),
  );
  expect(answer.orderItem).toEqual({
    __typename: 'OrderItem',
    id: '7',
    quantityUnitLabel: { __typename: 'Label', zh_CN: '' },
    productVariant: {
      __typename: 'ProductVariant',
      id: missingId,
      name: '',
      rawCloth: null,
      pictures: [],
      color: null,
    },
  });
});

test('who has signed in is not made up', () => {
  const answer = { signInUser: { __typename: 'SignInUserPayload', jwtToken: 'new', user: null } };
  fillGaps(answer, parse('mutation { signInUser { jwtToken user { id } } }'));
  expect(answer.signInUser.user).toBeNull();
});

test('a sum of decimals comes as it was meant', () => {
  // Rounding to 12 digits would turn 1798938000123 into 1798938000120, so whole numbers are left
  // alone.
  const answer = {
    sums: [{ money: 99.89999999999999, rate: 7.900000000000004, at: 1798938000123, third: 1 / 3 }],
  };
  fillGaps(answer, parse('{ sums { money rate at third } }'));
  expect(answer.sums).toEqual([{ money: 99.9, rate: 7.9, at: 1798938000123, third: 0.333333333333 }]);
});

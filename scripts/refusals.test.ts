/*
 * Runs a small schema that names things differently through the same two steps as the real check:
 * gathering the requests, then validating them.
 */
import { buildSchema } from 'graphql';
import { refusalsOf, requestsIn } from './refusals.ts';

test('a name that a server doesn’t know is told with its file and with the right one; a guess does no harm', () => {
  const schema = buildSchema(`
    type Query { orders(unit: Money): [Order] }
    type Order { id: ID isUrgent: Boolean traces: Int }
    enum Money { rmb }
  `);
  // The fragment has a file of its own, so that the refusals must name that file and not the one
  // of the query.
  const [request] = requestsIn(
    [
      { file: 'fragments.ts', text: 'fragment order on Order { id urgent latestTraces followed @guess }' },
      {
        file: 'queries.ts',
        text: 'query orders($unit: CurrencyUnit) { orders(unit: $unit) { ...order } }',
      },
    ],
    [],
  );
  // `latestTraces` is spelt too differently from `traces` for a likeness; the word they share
  // brings the proposal.
  expect(refusalsOf(request!.document, schema)).toMatchObject({
    refusals: [
      {
        file: 'fragments.ts',
        text: 'Cannot query field "urgent" on type "Order". Did you mean "isUrgent"?',
      },
      {
        file: 'fragments.ts',
        text: 'Cannot query field "latestTraces" on type "Order". Did you mean "traces"?',
      },
    ],
    leftOut: ['followed'],
    types: ['CurrencyUnit $unit is Money there'],
  });
});

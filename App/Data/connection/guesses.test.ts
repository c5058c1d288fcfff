/*
 * Lets graphql's own `validate` play the server: a document is worded, refused and learnt from
 * until a round teaches nothing new, and fixed messages stand for two kinds of servers.
 */
import { buildSchema, parse, print, validate } from 'graphql';
import { dialect } from './guesses';

test('a type that is called otherwise is so for all requests; that one needs a value says nothing of the others', () => {
  const schema = buildSchema(`
    scalar Day
    type Query { sold(from: Day!): Int stock(from: Day): Int left(ids: [ID!]!): Int }
  `);
  const known = dialect();
  const refusalsOf = (text: string) => {
    const document = parse(text);
    for (let refusals = 0; ; refusals += 1) {
      const { sent } = known.worded(document);
      const messages = validate(schema, sent).map(({ message }) => message);
      if (!known.learn(document, messages)) return [refusals, messages, print(sent).split('\n')[0]];
    }
  };
  // The order counts, as all three share one dialect. `sold` goes from Date over String and Day to
  // Day!: Day is kept for every `Date $from`, so `stock` starts with it, but Day! for `sold`
  // alone.
  expect([
    refusalsOf('query sold($from: Date) { sold(from: $from) }'),
    refusalsOf('query stock($from: Date) { stock(from: $from) }'),
    refusalsOf('query left($ids: [ID!]) { left(ids: $ids) }'),
  ]).toEqual([
    [3, [], 'query sold($from: Day!) {'],
    [0, [], 'query stock($from: Day) {'],
    [1, [], 'query left($ids: [ID!]!) {'],
  ]);
});

test.each([
  'Cannot query field "widthUnit" on type "Plan". Did you mean "width" or "unit"?',
  "Field 'widthUnit' doesn't exist on type 'Plan' (Did you mean `width` or `unit`?)",
])('only what a server refuses is left out: %s', (refusal) => {
  // `width` and `unit` are quoted too, but not right after the word "field".
  const document = parse('query plan { plan { type @guess width @guess widthUnit @guess unit @guess } }');
  expect(dialect().learn(document, [refusal])).toEqual(['widthUnit']);
});

/*
 * Checks how much `leftOf` reports as still open for a plan and for the first of its cards. Each
 * case is written as pairs of planned and shipped figures, which are filled up into full plans,
 * linked in both directions and measured by shipped quantity. The last test measures cloth
 * instead.
 */
import { leftOf } from './usePlansNow';

type Figures = [quantity: number, shipped: number];

const planOf = ([quantity, shippedQuantity]: Figures) => ({
  id: '',
  sn: '',
  status: 'working' as const,
  flowType: 'outer' as const,
  compressionRate: 0.1,
  quantity,
  shippedQuantity,
  batchCount: 0,
  shippedBatchCount: 0,
  rawClothsUsagesQuantityCount: 0,
});

/** What is left of a plan of which so much was planned and has left, that of its cards included, and of its first card. */
function left(plan: Figures, ...cards: Figures[]) {
  const whole = { ...planOf(plan), subordinates: cards.map(planOf), scheduledFrom: null };
  const [card] = whole.subordinates;
  // A card finds what its plan and the other cards have taken only through `scheduledFrom`.
  // Without cards there is one result, for the plan alone.
  const known = card && { ...card, subordinates: [], scheduledFrom: whole };
  return [whole, ...(known ? [known] : [])].map((each) => leftOf(each, 'shippedQuantity'));
}

// With 300 planned, 250 shipped and cards for 100 and 50, the plan's own share is 150, so it
// stands at 150 - 250 = -100. The cards' 150 less those 100 leaves 50, which caps the first card.
test.each<[string, (number | undefined)[], (number | undefined)[]]>([
  ['a plan of which some has left', left([154, 50]), [104]],
  ['a plan of which too much has left', left([154, 308]), [-154]],
  ['a plan without a quantity', left([0, 50]), [undefined]],
  ['a plan that is all on its card', left([154, 0], [154, 0]), [0, 154]],
  ['a plan whose goods have left beside their card', left([154, 154], [154, 0]), [-154, 0]],
  ['a plan whose card has left', left([154, 154], [154, 154]), [0, 0]],
  ['a plan that has made a little more than its own share', left([154, 104], [54, 0]), [-4, 54]],
  ['a plan that has taken from two cards', left([300, 250], [100, 0], [50, 0]), [-100, 50]],
  ['a card that has made more than was planned', left([154, 60], [54, 60]), [100, -6]],
  [
    'a plan whose cards have left, which were for a little more',
    left([110, 113], [60, 60], [53, 53]),
    [-3, 0],
  ],
  ['a plan that is on two cards, each for all of it', left([100, 100], [100, 0], [100, 100]), [-100, 0]],
  ['a card without a quantity', left([154, 100], [0, 100]), [54, 54]],
])('what is left of %s', (_, told, expected) => expect(told).toEqual(expected));

// At a rate of 0.1, 100 planned need 110 of cloth, and none has been put in yet.
test('of cloth that shrinks a plan needs more than it brings', () =>
  expect(
    leftOf({ ...planOf([100, 0]), subordinates: [], scheduledFrom: null }, 'rawClothsUsagesQuantityCount'),
  ).toBe(110));

/*
 * Feeds joinKeys with timed key presses under fake timers and checks which texts come out as
 * codes. The helper press keeps its own clock for the time stamps and moves the timers along with
 * it. Most cases run through one table, once as if nobody else types and once as if the field is
 * shared.
 */
import { codeKinds } from '../Codes/codeKinds';
import { habits, joinKeys } from './joinKeys';

beforeEach(() => jest.useFakeTimers());
// joinKeys remembers in habits, which outlives a single call, whether the gun sends enter. Without
// the reset one test would change the timing of the next.
afterEach(() => {
  jest.useRealTimers();
  delete habits.enter;
});

const isWhole = (text: string) => !!(codeKinds.package.idIn(text) ?? codeKinds.cloth.idIn(text));

/** Presses keys; a number is a pause in milliseconds, "⏎" the enter key. Gives the texts that were read. */
function press(keys: (string | number)[], { apart = 5, shared = false, busy = false } = {}) {
  const reads: string[] = [];
  const joined = joinKeys({ isWhole, shared: () => shared, ended: (text) => reads.push(text) });
  let time = 1000;
  // When busy, only the time stamps go on and no timer fires, as in an app that gets its keys
  // late. Codes must then be told apart by the stamps alone.
  const pass = (pause: number) => {
    time += pause;
    if (!busy) jest.advanceTimersByTime(pause);
  };
  for (const part of keys) {
    if (typeof part === 'number') pass(part);
    else
      for (const key of part) {
        pass(apart);
        if (key === '⏎') joined.enter(time);
        else joined.add(key, time);
      }
  }
  // Gives the last code time to end, as no further key follows it.
  jest.advanceTimersByTime(1000);
  return reads;
}

/**
 * The first ten digits of the long code look just like a, b and c, so ten digits alone don't tell
 * whether an eleventh will come.
 */
const [a, b, c, long] = ['2603090001', '2603090002', '2603090003', '26030900041'];
const pack = 'P$9f86d081-884c-4d65-9a2f-eaa0c55ad015';
/**
 * Ten keys at 5 ms each make 50 ms a code, hence the 20 a second in the table.
 */
const many = Array.from({ length: 1000 }, (_, number) => String(2_603_090_000 + number));

test.each<[string, (string | number)[], string[]]>([
  ['one code', [a], [a]],
  ['codes that follow one another at once', [a, b, c], [a, b, c]],
  ['codes 40 ms apart', [a, 40, b, 40, c], [a, b, c]],
  ['codes 100 ms apart, a longer one among them', [long, 100, a, 100, b], [long, a, b]],
  ['a gun that pauses in the middle of a code', [a, b.slice(0, 4), 60, b.slice(4), c], [a, b, c]],
  ['a package among rolls', [a, pack, b], [a, pack, b]],
  ['a text that is no code', ['123'], ['123']],
  ['enter after each code', [`${a}⏎${long}⏎`, 40, `${b}⏎`], [a, long, b]],
  [
    'a longer code with a pause after its tenth key, and enter',
    [a, '⏎', long.slice(0, 10), 60, '1⏎'],
    [a, long],
  ],
  ['such a longer code as the very first one', [long.slice(0, 10), 60, '1⏎', `${a}⏎`], [long, a]],
  ['an enter that comes late', [a, 400, b, 60, '⏎', long.slice(0, 10), 60, '1⏎'], [a, b, long]],
  ['a gun without enter after one with it', [a, '⏎', b, 1100, c, a], [a, b, c, a]],
  ['1,000 codes at 20 a second without enter', many, many],
  ['1,000 codes at 20 a second with enter', many.map((code) => `${code}⏎`), many],
])('%s', (_, keys, codes) => {
  expect(press(keys)).toEqual(codes);
  // The second run must learn about enter anew, as the first one did.
  delete habits.enter;
  expect(press(keys, { shared: true })).toEqual(codes);
});

test('a slow gun without enter, with pauses anywhere', () => {
  // A fixed seed makes the pauses look random but come out the same on every run, so a failure can
  // be repeated.
  let dice = 7;
  const random = (most: number) => {
    dice = (dice * 48_271) % 2_147_483_647;
    return dice % most;
  };
  const keys = many.slice(0, 200).flatMap((code) => [...code.split(''), random(60)]);
  // About one pause in 20 is long, from 50 to 149 ms; the others stay below 40 ms.
  const pressed = keys.flatMap((key) => [key, random(20) ? random(40) : 50 + random(100)]);
  expect(press(pressed)).toEqual(many.slice(0, 200));
});

test('a gun that stops in the middle of a code goes on with it where nobody types', () => {
  // The 500 ms after the first letter exceed gun.longPause (350) but not gun.longestPause (1000),
  // so the rest still belongs to b.
  expect(press([a, 400, b.slice(0, 1), 500, b.slice(1), c])).toEqual([a, b, c]);
});

test('a busy app that hears codes late, in one go, still tells them apart', () => {
  expect(press([a, 200, long, 200, b], { busy: true })).toEqual([a, long, b]);
});

test('a code is read once nothing more belongs to it, not only in the end', () => {
  const reads: string[] = [];
  const keys = joinKeys({ isWhole, ended: (text) => reads.push(text) });
  keys.add(a, 0);
  // The first code waits the full 350 ms, in case an enter or another letter follows.
  jest.advanceTimersByTime(349);
  expect(reads).toEqual([]);
  jest.advanceTimersByTime(1);
  expect(reads).toEqual([a]);
  // The gun has shown that it sends no enter.
  keys.add(b, 1000);
  // Now 50 ms are enough, as no enter came after the first code.
  jest.advanceTimersByTime(50);
  expect(reads).toEqual([a, b]);
});

test('where people type, their letters are no code of a gun', () => {
  // With 120 ms between them, more than gun.pause, the nine digits come out as nine separate
  // texts.
  expect(press(['260309000'], { apart: 120, shared: true })).toEqual('260309000'.split(''));
});

/*
 * Checks the order, repeat and failure rules of CodeQueue on fake timers, so that durations are
 * exact and no test really waits. Each test reads codes into a queue from start() and compares
 * what read() returns, or the diary that the errands write.
 */
import { CodeQueue } from './CodeQueue';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const lasts = (time: number) => new Promise((resolve) => setTimeout(resolve, time));
const rest = (time: number) => jest.advanceTimersByTimeAsync(time);

async function settle(queue: CodeQueue) {
  // Asked for before the timers run but awaited after: fake time stands still unless it is
  // advanced, so awaiting first would never end.
  const settled = queue.settled();
  await jest.runAllTimersAsync();
  await settled;
}

/** A queue whose look-ups take as long as they are told, and the diary of what it did. */
function start({ repeat = 1000, slow = {} as Record<string, number> } = {}) {
  const diary: string[] = [];
  const queue = new CodeQueue({
    ahead: 2,
    repeat,
    drawn: async () => {},
    changed: () => {},
    answered: () => {},
    failed: (code, error) => diary.push(`${code} failed: ${(error as Error).message}`),
  });
  const read = (code: string, mode?: string) =>
    queue.read(code, mode, {
      // 'gone' fails in the look-up and 'full' in the change, which covers both places where an
      // errand can reject.
      async find() {
        diary.push(`find ${code}`);
        await lasts(slow[code] ?? 0);
        if (code === 'gone') throw new Error('no answer');
      },
      async take() {
        diary.push(`take ${code}`);
        await lasts(5);
        if (code === 'full') throw new Error('no room');
        diary.push(`done ${code}`);
      },
    });
  return { queue, read, diary };
}

test('codes are looked up ahead and dealt with one after another, in their order', async () => {
  const { queue, read, diary } = start({ slow: { a: 40, b: 10 } });
  for (const code of ['a', 'b', 'c', 'd']) read(code);
  await settle(queue);
  // With `ahead` at 2, three look-ups start at once, and d has to wait until a has left the line.
  // Although b is found after 10 ms and a after 40, a is taken first.
  expect(diary.slice(0, 4)).toEqual(['find a', 'find b', 'find c', 'take a']);
  expect(diary.filter((line) => !line.startsWith('find'))).toEqual(
    ['a', 'b', 'c', 'd'].flatMap((code) => [`take ${code}`, `done ${code}`]),
  );
});

test('a failure is told in its turn and stops none of the others', async () => {
  const { queue, read, diary } = start({ slow: { a: 20 } });
  for (const code of ['a', 'gone', 'full', 'b']) read(code);
  await settle(queue);
  // The look-up of 'gone' fails while a is still being looked up, yet its failure is told after a
  // is done.
  expect(diary.filter((line) => /failed|done/.test(line))).toEqual([
    'done a',
    'gone failed: no answer',
    'full failed: no room',
    'done b',
  ]);
});

test('a code counts once until it has been out of sight for a while, unless it is to do something else', async () => {
  const { queue, read } = start({ repeat: 60, slow: { slow: 150 } });
  expect([read('a', 'add'), read('b', 'add'), read('a', 'add'), read('a', 'remove')]).toEqual([
    true,
    true,
    false,
    true,
  ]);
  await settle(queue);
  // Each sighting restarts the 60 ms, even one that is turned down. The second read of b comes
  // over 80 ms after its turn but 40 ms after the last sighting, so it is still a repeat; 70 ms of
  // quiet make it new.
  await rest(40);
  expect(read('b', 'add')).toBe(false);
  await rest(40);
  expect(read('b', 'add')).toBe(false);
  await rest(70);
  expect(read('b', 'add')).toBe(true);
  expect(read('slow')).toBe(true);
  // 100 ms are more than `repeat`, but the look-up takes 150, and a code that still waits is never
  // new.
  await rest(100);
  expect(read('slow')).toBe(false);
});

test('who leaves drops what waits, but hears how a change on its way has ended', async () => {
  const { queue, read, diary } = start();
  for (const code of ['full', 'b', 'c']) read(code);
  await rest(3);
  // At 3 ms the change for 'full', which takes 5, is under way. Three codes are in the line and
  // that one is not counted, which gives 2.
  expect(queue.leave()).toBe(2);
  await rest(30);
  expect(diary.filter((line) => !line.startsWith('find'))).toEqual(['take full', 'full failed: no room']);
});

import { gun } from './gun';

type Options = {
  /** A text was read; `rest` has been pressed since, without a pause. */
  ended: (text: string, rest: string) => void;
  /** Tells a code that needs no further letter. Without it, only enter and silence end a text. */
  isWhole?: (text: string) => boolean;
  /** Whether people may be typing here, too. */
  shared?: () => boolean;
};

/** Whether the gun of this phone ends its codes with the enter key, once it has shown that. */
export const habits: { enter?: boolean } = {};

/** No code of ours has fewer letters, and hardly one has four times as many. */
const shortest = 10;

/**
 * Makes codes of the keys that a code gun presses. A gun that sends enter is waited for. Without enter a code ends in
 * silence, or with the next whole one: at 20 codes a second there is no silence.
 *
 * What counts is when a key was pressed, not when the app got to hear of it: a busy app hears two codes in one go.
 */
export function joinKeys({ ended, isWhole = () => false, shared = () => false }: Options) {
  /** What was pressed since the last read, cut where the gun paused after a whole code. */
  let parts = [''];
  let lastKey = Number.NEGATIVE_INFINITY;
  let lastRead = '';
  let timer: ReturnType<typeof setTimeout>;

  const heard = () => parts.join('');

  function patience() {
    const text = heard();
    if (shared() && text.length < gun.letters) return gun.pause;
    if (habits.enter) return gun.enterWithin;
    const mayBeLonger = habits.enter === undefined || isWhole(text.slice(0, -1));
    return isWhole(text) && !mayBeLonger ? gun.pause : gun.longPause;
  }

  function read(length: number) {
    const text = heard();
    lastRead = text.slice(0, length);
    const [first = '', ...others] = parts;
    parts = length < first.length ? [first.slice(length), ...others] : others.length > 0 ? others : [''];
    ended(lastRead, text.slice(length));
  }

  /** The length of the first code, where another one follows it. */
  function firstOfSeveral() {
    const [first = '', second = ''] = parts;
    for (let length = shortest; length <= first.length - shortest; length += 1) {
      if (isWhole(first.slice(0, length))) return length;
    }
    return isWhole(second) ? first.length : 0;
  }

  function readAllButTheLast() {
    for (let length = firstOfSeveral(); length > 0; length = firstOfSeveral()) read(length);
  }

  function endInSilence() {
    clearTimeout(timer);
    if (!heard()) return;
    if (heard().length >= gun.letters) habits.enter = false;
    // What is no code by itself belongs to the one before it: the gun has paused in its middle.
    const last = parts.at(-1)!;
    if (parts.length > 1 && !isWhole(last)) parts.splice(-2, 2, parts.at(-2)! + last);
    readAllButTheLast();
    read(heard().length);
  }

  function wait(again = false) {
    const silence = patience();
    const due = Date.now() + silence;
    clearTimeout(timer);
    timer = setTimeout(() => {
      // A timer that fires late may have overtaken keys that were pressed in time.
      if (again || Date.now() - due < silence) endInSilence();
      else wait(true);
    }, silence);
  }

  return {
    /** Gives all that was pressed since the last read. `time` comes from the key's event. */
    add(keys: string, time: number): string {
      const pause = time - lastKey;
      if (heard() && pause > patience()) endInSilence();
      else if (pause > gun.pause && isWhole(parts.at(-1)!)) parts.push('');
      parts.push(parts.pop()! + keys);
      lastKey = time;
      if (!habits.enter && isWhole(parts.at(-1)!) && parts.length > 1) habits.enter = false;
      if (heard().length >= 4 * shortest && firstOfSeveral()) habits.enter = false;
      if (habits.enter === false) readAllButTheLast();
      wait();
      return heard();
    },

    /** The enter key ends a text, however long it is. Tells whether it belongs to one, and not to a button. */
    enter(time: number): boolean {
      clearTimeout(timer);
      const text = heard();
      const isLate = !text && lastRead.length >= gun.letters && time - lastKey < gun.longPause;
      const isFromGun = isLate || text.length >= gun.letters;
      if (isFromGun) habits.enter = true;
      parts = [text];
      if (text) read(text.length);
      return isFromGun || (!!text && !shared());
    },

    /** Whatever comes now is another text. */
    end: endInSilence,
  };
}

import { gun } from './gun';

type Options = {
  /**
   * A text was read; `rest` has been pressed since, without a pause. `isQuick` tells that no hand has typed it; a code that a
   * stuttering gun types where people type, too, isn't.
   */
  ended: (text: string, rest: string, isQuick: boolean) => void;
  /** Tells a code that needs no further letter. Without it, only enter and silence end a text. */
  isWhole?: (text: string) => boolean;
  /** Whether people may be typing here, too. */
  shared?: () => boolean;
};

/** Whether the gun of this phone ends its codes with the enter key, once it has shown that. */
export const habits: { enter?: boolean } = {};

const listening = new Set<() => void>();

/** Reads at once what a gun has pressed, for who can't wait whether more follows. */
export function endAllKeys() {
  for (const end of listening) end();
}

/** No code has fewer letters. */
const shortest = 10;
/** So many letters without enter and without a pause are several codes. */
const several = 4 * shortest;

/**
 * Makes codes of the keys that a code gun presses. A gun that sends enter is waited for. Without enter, codes have ten
 * letters wherever that adds up, since at 20 codes a second no pause tells where one ends; a longer one stands alone.
 *
 * What counts is when a key was pressed, not when the app got to hear of it: a busy app hears two codes in one go.
 */
export function joinKeys({ ended, isWhole: isCode, shared = () => false }: Options) {
  const isWhole = (text: string) => !!isCode?.(text);
  /** What was pressed since the last read. */
  let heard = '';
  /** Where people type, too, a busy gun may pause between any two letters: what came right before, piece by piece. */
  let lead = '';
  /** Where the gun has paused in it. */
  let pauses: number[] = [];
  let lastKey = Number.NEGATIVE_INFINITY;
  let lastRead = '';
  let timer: ReturnType<typeof setTimeout>;

  function read(text: string) {
    lastRead = text;
    heard = heard.slice(text.length);
    pauses = pauses.map((place) => place - text.length).filter((place) => place > 0);
    const code = [text, lead + text].find(isWhole);
    lead = code || !shared() ? '' : lead + text;
    ended(code ?? text, heard, !shared() || text.length >= gun.letters);
  }

  function firstCode(text: string) {
    for (let length = shortest; length <= text.length; length += 1) {
      if (isWhole(text.slice(0, length))) return text.slice(0, length);
    }
    return undefined;
  }

  /** The shortest codes of which a text is made, if nothing is left over. */
  function codesIn(text: string) {
    const codes: string[] = [];
    for (let rest = text; rest; rest = rest.slice(codes.at(-1)!.length)) {
      const code = firstCode(rest);
      if (!code) return undefined;
      codes.push(code);
    }
    return codes;
  }

  /** What lies between pauses, where that is a code. A gun pauses in the middle of one, too. */
  function partsOf(text: string) {
    const parts: string[] = [];
    let start = 0;
    for (const end of [...pauses, text.length]) {
      const part = text.slice(start, end);
      if (!isWhole(part) && end < text.length) continue;
      if (isWhole(part) || parts.length === 0) parts.push(part);
      else parts.push(parts.pop()! + part);
      start = end;
    }
    return parts;
  }

  function patience() {
    if (shared() && heard.length < gun.letters) return gun.pause;
    // Where only whole codes count, a gun that stops in the middle of one goes on.
    if (habits.enter || (isCode && !isWhole(heard))) return gun.longestPause;
    return habits.enter === false && codesIn(heard) ? gun.pause : gun.longPause;
  }

  function endInSilence() {
    clearTimeout(timer);
    listening.delete(endInSilence);
    if (!heard) return;
    if (heard.length >= gun.letters) habits.enter = false;
    for (const text of codesIn(heard) ?? partsOf(heard)) read(text);
  }

  /** Reads what surely is a code while further ones arrive. */
  function readOn() {
    const sinceThePause = heard.slice(pauses.at(-1));
    if (sinceThePause.length >= several && firstCode(sinceThePause)) {
      habits.enter = false;
      pauses = [];
    }
    if (!habits.enter && pauses.length > 0 && isWhole(sinceThePause)) habits.enter = false;
    if (habits.enter !== false) return;
    const before = codesIn(heard.slice(0, pauses.at(-1) ?? 0));
    for (const code of before ?? []) read(code);
    while (pauses.length === 0 && heard.length >= 2 * shortest) {
      const code = firstCode(heard.slice(0, -shortest));
      if (!code) return;
      read(code);
    }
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
    /** Gives all that was pressed since the last read, and what led up to it. `time` comes from the key's event. */
    add(keys: string, time: number) {
      const pause = time - lastKey;
      if (heard && pause > patience()) endInSilence();
      else if (heard && pause > gun.pause) pauses.push(heard.length);
      // A hand needs longer to reach for the gun.
      if (pause >= gun.longPause) lead = '';
      heard += keys;
      listening.add(endInSilence);
      lastKey = time;
      readOn();
      wait();
      return { heard, lead };
    },

    /** The enter key ends a text, however long it is. Tells whether it belongs to one, and not to a button. */
    enter(time: number): boolean {
      clearTimeout(timer);
      const text = heard;
      const isLate = !text && lastRead.length >= gun.letters && time - lastKey < gun.longPause;
      const isFromGun = isLate || text.length >= gun.letters;
      if (isFromGun) habits.enter = true;
      if (text) read(text);
      listening.delete(endInSilence);
      return isFromGun || (!!text && !shared());
    },

    /** Whatever comes now is another text. */
    end: () => {
      endInSilence();
      lead = '';
    },
  };
}

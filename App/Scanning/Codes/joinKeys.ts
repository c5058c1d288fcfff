type Options = {
  /** A read ends when no key has followed for so many milliseconds. */
  silenceAfter: (text: string) => number;
  ended: (text: string) => void;
};

/**
 * Puts the keys of a code gun together. What counts is when a key was pressed, not when the app got to hear of it:
 * a busy app hears two codes in one go.
 */
export function joinKeys({ silenceAfter, ended }: Options) {
  let text = '';
  let last = 0;
  let timer: ReturnType<typeof setTimeout>;

  function end() {
    clearTimeout(timer);
    const read = text;
    text = '';
    ended(read);
  }

  function wait(silence: number, again: boolean) {
    const due = Date.now() + silence;
    clearTimeout(timer);
    timer = setTimeout(() => {
      // A timer that fires late may have overtaken keys that were pressed in time.
      if (again || Date.now() - due < silence) end();
      else wait(silence, true);
    }, silence);
  }

  return {
    /** Gives all that this read holds so far. `time` comes from the key's event. */
    add(keys: string, time: number): string {
      if (text && time - last > silenceAfter(text)) end();
      text += keys;
      last = time;
      wait(silenceAfter(text), false);
      return text;
    },
    end,
  };
}

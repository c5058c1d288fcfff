/** What is done about one code. */
type Errand = {
  /** Only asks, so it may run before its turn. */
  find: () => Promise<unknown>;
  take: (found: unknown) => unknown;
};

type Read = { mode: unknown; at: number; waiting: boolean };
type Turn = Errand & { code: string; read: Read; found?: Promise<unknown> };

type Options = {
  /** How many codes are looked up while the one before them has its turn. */
  ahead: number;
  /** A code read again this soon, in milliseconds, after it was read or dealt with is still the same one. */
  repeat: number;
  /** Resolves when the screen shows what the last code has changed: the next one may depend on it. */
  drawn: () => Promise<void>;
  changed: (waiting: readonly string[]) => void;
  /** `result` is what `take` has given. */
  answered: (code: string, result: unknown) => void;
  failed: (code: string, error: unknown) => void;
};

/** Answers codes in the order in which they were read, however fast they come and however slow the server is. */
export class CodeQueue {
  readonly #options: Options;
  readonly #line: Turn[] = [];
  /** By code, the longest unseen first. */
  readonly #reads = new Map<string, Read>();
  #work?: Promise<void>;
  #taking = false;
  #left = false;

  constructor(options: Options) {
    this.#options = options;
  }

  /** Tells whether the code is new, or else does nothing. The same code in another mode is a new one. */
  read(code: string, mode: unknown, errand: Errand): boolean {
    const now = Date.now();
    this.#forget(now);
    const last = this.#reads.get(code);
    const isNew = !last || last.mode !== mode || (!last.waiting && now - last.at >= this.#options.repeat);
    const read = isNew ? { mode, at: now, waiting: true } : last;
    this.#seen(code, read);
    if (!isNew) return false;

    this.#line.push({ ...errand, code, read });
    this.#lookAhead();
    this.#options.changed(this.#line.map(({ code }) => code));
    this.#work ??= this.#answerAll();
    return true;
  }

  /** Resolves when nothing waits anymore. */
  async settled() {
    while (this.#work) await this.#work;
  }

  /** Drops what waits and tells how much that was. A change that is already on its way to the server still lands. */
  leave(): number {
    this.#left = true;
    return this.#line.splice(0).length - Number(this.#taking);
  }

  #seen(code: string, read: Read) {
    read.at = Date.now();
    this.#reads.delete(code);
    this.#reads.set(code, read);
  }

  #forget(now: number) {
    for (const [code, { at, waiting }] of this.#reads) {
      if (waiting || now - at < this.#options.repeat) return;
      this.#reads.delete(code);
    }
  }

  #lookAhead() {
    for (const turn of this.#line.slice(0, 1 + this.#options.ahead)) {
      turn.found ??= turn.find();
      // A failure is dealt with when its turn comes.
      turn.found.catch(() => {});
    }
  }

  async #answerAll() {
    for (let turn = this.#line[0]; turn; turn = this.#line[0]) {
      await this.#answer(turn);
      if (this.#left) break;
      this.#line.shift();
      turn.read.waiting = false;
      // The camera may still be held over a code when the user comes back from what it has opened.
      if (this.#reads.get(turn.code) === turn.read) this.#seen(turn.code, turn.read);
      this.#lookAhead();
      this.#options.changed(this.#line.map(({ code }) => code));
      await this.#options.drawn();
    }
    this.#work = undefined;
  }

  async #answer({ code, found, take }: Turn) {
    try {
      const record = await found;
      if (this.#left) return;
      this.#taking = true;
      this.#options.answered(code, await take(record));
    } catch (error) {
      if (this.#taking || !this.#left) this.#options.failed(code, error);
    }
    this.#taking = false;
  }
}

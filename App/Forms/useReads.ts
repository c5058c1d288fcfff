import { useState, useSyncExternalStore } from 'react';

/** Reads a value for a component, which redraws when that value has changed. */
export type Note = <T>(key: string, read: () => T) => T;

class Reads {
  #noted = new Map<string, { read: () => unknown; value: unknown }>();
  #version = 0;

  note: Note = (key, read) => {
    const value = read();
    this.#noted.set(key, { read, value });
    return value;
  };

  version = () => {
    for (const { read, value } of this.#noted.values()) {
      if (Object.is(read(), value)) continue;
      this.#noted.clear();
      this.#version += 1;
      break;
    }
    return this.#version;
  };
}

/** A component that reads through the returned function redraws when one of those values has changed, and only then. */
export function useReads(subscribe: (listener: () => void) => () => void): Note {
  const [reads] = useState(() => new Reads());
  useSyncExternalStore(subscribe, reads.version);
  return reads.note;
}

export type Watched<T> = {
  get: () => T;
  set: (next: T) => void;
  /** Gives the function that ends the watch. */
  watch: (watcher: () => void) => () => void;
};

/** A value outside of the screens that widgets can follow with `useSyncExternalStore`. */
export function watched<T>(value: T): Watched<T> {
  const watchers = new Set<() => void>();
  return {
    get: () => value,
    set: (next) => {
      value = next;
      for (const watcher of watchers) watcher();
    },
    watch: (watcher) => {
      watchers.add(watcher);
      return () => {
        watchers.delete(watcher);
      };
    },
  };
}

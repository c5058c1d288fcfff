/** For what must be callable and has nothing to do. */
export function noop() {}

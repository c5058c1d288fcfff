// What the app still waits for after the last test of a file, such as a report that would fade, must not keep the
// process alive.
const timers = new Set();

for (const name of ['setTimeout', 'setInterval']) {
  const start = globalThis[name];
  globalThis[name] = (...given) => {
    const timer = start(...given);
    timers.add(timer);
    return timer;
  };
}

afterAll(() => {
  for (const timer of timers) timer.unref?.();
});

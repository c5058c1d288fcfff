/** Says in a line what keeps the work from starting. The suite ends with its count even then. */
export function giveUp(error: unknown): never {
  console.error((error as Error).message);
  if (process.env.npm_lifecycle_event === 'test') console.log('0 passed, 1 failed');
  process.exit(1);
}

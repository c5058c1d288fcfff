import { changesIn } from './merging';

/**
 * Corrects a record that was made before something after it was refused: sent again, it would be there twice. `changeable`
 * is what it can still take over from its form.
 */
export async function correctMade<I extends object>(
  name: string,
  before: I,
  now: I,
  changeable: readonly string[],
  update: (changes: ReturnType<typeof changesIn<I>>) => Promise<unknown>,
) {
  const changes = changesIn(before, now);
  const fields = Object.keys(changes);
  if (!fields.every((field) => changeable.includes(field)))
    throw new Error(`${name}已经创建，这些修改请到它的详情页提交`);
  if (fields.length) await update(changes);
}

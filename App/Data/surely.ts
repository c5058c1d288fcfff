import { answerIn, type Change, type Found } from './mutation';
import { LostAnswer, NoAnswer } from './RequestError';

/**
 * Makes a change that must be made once, whatever the connection does: cloth that is missing on a line costs as much as
 * cloth that is there twice. `look` asks the server whether it is made, and gives what it would have answered. A change
 * that never arrived is sent again.
 */
export async function surely<R, V>(
  change: Change<R, V>,
  variables: V,
  look: () => Promise<Found<R>>,
): Promise<R> {
  const send = () => change({ variables, find: look } as Parameters<Change<R, V>>[0]);
  try {
    return await send();
  } catch (error) {
    if (!(error instanceof NoAnswer) || error instanceof LostAnswer) throw error;
  }
  try {
    return await send();
  } catch (error) {
    // The first try may only have been late, and the second refused because of it.
    const made = error instanceof NoAnswer ? undefined : await look();
    if (made) return answerIn(made);
    throw error;
  }
}

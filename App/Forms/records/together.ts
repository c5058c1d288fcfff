import { NoAnswer } from '@/Data/RequestError';

/**
 * Sends what is done to several records at once. The server refuses all for the sake of one that a colleague has dealt
 * with, and that one may not be listed any more: `givenUp` then finds those, takes them out of the choice and names them.
 */
export async function together<A>(
  send: () => Promise<A>,
  givenUp: () => Promise<readonly string[]>,
): Promise<A> {
  try {
    return await send();
  } catch (error) {
    if (error instanceof NoAnswer) throw error;
    const names = await givenUp();
    if (!names.length) throw error;
    throw new Error(`${names.join('、')} 已有同事处理，不再选中，请核对后再次提交`);
  }
}

import { getErrorMessageCode } from '@/Utilities/errors';
import { wait } from '@/Utilities/wait';
import { NoAnswer } from '../RequestError';
import { tooManyRequests } from '../refusals';
import { serverIsBack } from './client';

const tries = 10;

/**
 * Asks once more when the server can be reached again, or a moment after it was asked too often. Only for questions: a
 * change without an answer may have been made. `isWanted` tells whether anybody still waits for the answer.
 */
export async function untilAnswered<T>(ask: () => Promise<T>, isWanted = () => true): Promise<T> {
  for (let asked = 1; ; asked += 1) {
    try {
      return await ask();
    } catch (error) {
      const wasTooMany = getErrorMessageCode(error) === tooManyRequests;
      if (!(wasTooMany || error instanceof NoAnswer) || asked === tries || !isWanted()) throw error;
      await (wasTooMany ? wait(1000) : serverIsBack());
      if (!isWanted()) throw error;
    }
  }
}

import { ask } from '@/Data/connection/request';
import { untilAnswered } from '@/Data/connection/untilAnswered';
import { events } from '@/Utilities/events';
import { wait } from '@/Utilities/wait';
import { queryCommand } from './deviceQueries';

/** Grows whenever somebody else may be signed in, who must not hear how the commands of the last user end. */
let session = 0;
events.on('sessionChanged', () => {
  session += 1;
});

type Manner = {
  /** What has its turn before. */
  after?: Promise<unknown>;
  /** Milliseconds before each question. */
  every?: number;
  /** Milliseconds before the first one. */
  first?: number;
  /** What a device answers while it isn't done. */
  running?: readonly string[];
  /** After so many questions the device counts as gone. */
  tries?: number;
};

/**
 * Asks how far a device is with a command until it is done. Gives its last word, and an empty text when there is none;
 * "ended" when the user has signed out meanwhile. It goes on when the screen is left.
 */
export async function followCommand(
  id: string,
  { after, every = 1000, first = every, running = ['pending', 'ack'], tries = Infinity }: Manner = {},
): Promise<string> {
  const own = session;
  await after;
  for (let asked = 0; asked < tries; asked += 1) {
    await wait(asked ? every : first);
    if (own !== session) return 'ended';
    // The device goes on while the phone has no connection.
    const answer = await untilAnswered(
      () => ask(queryCommand.options.document, { id }, {}),
      () => own === session,
    ).catch((error) => {
      if (own === session) throw error;
    });
    if (own !== session) return 'ended';
    const status = answer?.command?.responseStatus ?? '';
    if (!running.includes(status)) return status;
  }
  return 'timeout';
}

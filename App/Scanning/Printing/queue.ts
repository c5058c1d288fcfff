import { events } from '@/Utilities/events';
import { wait } from '@/Utilities/wait';

export type Target<Label> = {
  /** Labels for the same device wait for each other, whichever screen they come from. */
  device: string;
  /** "unsure": the label may have come out. Printed again on a guess, it would be there twice. */
  print: (label: Label) => Promise<unknown>;
  /** Milliseconds from one label to the next, for devices that take the next one before they have answered. */
  apart?: number;
};

type Outcome = {
  /** Of each label, in their order, whether it has certainly come out. */
  printed: boolean[];
  unsure: number;
  failed: number;
  dropped: number;
  error?: unknown;
};

/** How many jobs have labels that aren't printed yet. */
let jobs = 0;
const turns = new Map<string, Promise<void>>();
let run = { ended: false };

/**
 * Prints labels one after the other; screens may close meanwhile. A failure stops those of its job that haven't gone
 * out yet. What waits is kept in memory only: taken up again after a restart, labels would come out twice.
 */
export const queue = {
  async print<Label>(target: Target<Label>, labels: readonly Label[]): Promise<Outcome> {
    const outcome: Outcome = { printed: labels.map(() => false), unsure: 0, failed: 0, dropped: 0 };
    const own = run;

    async function print(label: Label, at: number) {
      try {
        if ((await target.print(label)) === 'unsure') outcome.unsure += 1;
        else outcome.printed[at] = true;
      } catch (error) {
        outcome.failed += 1;
        outcome.error ??= error;
      }
    }

    const printing: Promise<void>[] = [];
    async function send() {
      for (const [at, label] of labels.entries()) {
        if (outcome.failed || own.ended) {
          outcome.dropped += 1;
          continue;
        }
        const done = print(label, at);
        printing.push(done);
        await (target.apart ? wait(target.apart) : done);
      }
    }

    const turn = (turns.get(target.device) ?? Promise.resolve()).then(send);
    turns.set(target.device, turn);
    jobs += 1;
    await turn;
    await Promise.all(printing);
    jobs -= 1;
    return outcome;
  },

  isBusy: () => jobs > 0,

  /** Drops what hasn't gone out yet. */
  end() {
    run.ended = true;
    run = { ended: false };
  },
};

events.on('sessionChanged', () => queue.end());

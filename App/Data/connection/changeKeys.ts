import { uuid } from 'expo';
import type { DocumentNode } from 'graphql';
import { events } from '@/Utilities/events';
import type { Sender } from '../refusals';

/** Whoever has lost an answer presses again this soon, in milliseconds. Later, the same words may mean another roll. */
const soon = 60_000;

/** Changes without an answer, by what they ask for. `sender` is the opening of the form. */
const unanswered = new Map<string, { key: string; since: number; sender: Sender }>();
events.on('sessionChanged', () => unanswered.clear());

const contentOf = (document: DocumentNode, variables: unknown) => JSON.stringify([document, variables]);

/**
 * A key for each change, by which the server knows one that comes twice: the network may repeat a request whose answer
 * was lost, and so may the user. Who opens the form anew, and sends the same although he was asked, means another one.
 */
export const changeKeys = {
  of(document: DocumentNode, variables: unknown, sender: Sender): string {
    const content = contentOf(document, variables);
    const lost = unanswered.get(content);
    unanswered.delete(content);
    const isAgain = lost && lost.sender === sender && Date.now() - lost.since < soon;
    return isAgain ? lost.key : uuid.v4();
  },

  /** No answer has come: the same change keeps its key when it is sent again. */
  keep(key: string, document: DocumentNode, variables: unknown, sender: Sender) {
    unanswered.set(contentOf(document, variables), { key, since: Date.now(), sender });
  },
};

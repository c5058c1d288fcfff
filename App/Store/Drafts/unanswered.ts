import { upperSnake } from '../slice';
import type { RootState } from '../store';
import type { Draft } from './draft';

/** The drafts of the create flows. */
export type DraftName = {
  [Name in keyof RootState]: RootState[Name] extends Pick<Draft<string>, 'source' | 'products'>
    ? Name
    : never;
}[keyof RootState];

/** An action that all of these drafts have, by its name without theirs. */
export const draftAction = (draft: DraftName, name: string, fields?: object) => ({
  ...fields,
  type: upperSnake(draft.replace(/Draft$/, name)),
});

/** By what one would know the record again that was sent; `true` where nothing tells it from the next one. */
export type Unanswered = readonly string[] | true;

/**
 * Remembers with a draft that it was sent and that no answer has come: after a restart, too, the record may be there.
 * Whoever empties the draft begins another record.
 */
export const noteUnanswered = (draft: DraftName, unanswered?: Unanswered) =>
  draftAction(draft, 'DraftSourceSuccess', { name: 'unanswered', source: unanswered });

/** What has been done of a submission of several requests, and by what one knows its record again. */
export type Done = {
  marks: Unanswered;
  steps: { readonly [key: string]: { name: string; variables: any; answer: any } };
};

/** Remembers it with the draft: whoever comes back to it doesn't do the same twice. */
export const noteDone = (draft: DraftName, done?: Done) =>
  draftAction(draft, 'DraftSourceSuccess', { name: 'done', source: done });

export const doneOf = (state: RootState, draft: DraftName): Done | undefined => state[draft].source?.done;

export const unansweredOf = (state: RootState, draft: DraftName): Unanswered | undefined =>
  state[draft].source?.unanswered;

/** Whether the draft is one that was sent. Whoever has emptied it since is at the next record. */
export const wasSent = (state: RootState, draft: DraftName) => 'unanswered' in (state[draft].source ?? {});

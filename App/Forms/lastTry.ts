import {
  type Done,
  type DraftName,
  doneOf,
  noteDone,
  noteUnanswered,
  type Unanswered,
  unansweredOf,
  wasSent,
} from '@/Store/Drafts/unanswered';
import store from '@/Store/store';

/**
 * Sends one request of several, by the name of what it makes, such as "客户": a retry skips those that have succeeded, and
 * gives their answer. What the user has changed since goes out with `mend`, which gets that answer and what was sent before,
 * and gives the new one. Without it such a change is refused. Where two may have the same name, `key` tells them apart.
 */
export type Step = <A, V>(
  name: string,
  send: (request: { variables: V }) => Promise<A>,
  variables: NoInfer<V>,
  mend?: (made: A, before: V) => Promise<A>,
  key?: string,
) => Promise<A>;

/** A draft keeps what was sent as text. */
const sameContent = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/** Whether these are the marks of two records. */
const areApart = (one: Unanswered, other: Unanswered) =>
  one !== true && other !== true && !one.some((mark) => other.includes(mark));

/** The marks of a record that has changed between two tries. */
const allMarks = (one: Unanswered, other: Unanswered) =>
  one === true || other === true ? other : [...new Set([...one, ...other])];

/**
 * What a form knows of its last try: whether the answer got lost, and which of several requests have succeeded. A draft keeps
 * it, too: the app may end before the answer comes.
 */
export class LastTry {
  #unanswered: Unanswered | undefined;
  #done: Done | undefined;
  readonly #draft: () => DraftName | undefined;

  constructor(draft: () => DraftName | undefined) {
    this.#draft = draft;
  }

  isUnanswered = () => !!this.#unanswered;

  /** Whether the record with these marks may have been sent already, for all that is known. */
  isUnclear(marks: Unanswered) {
    const draft = this.#draft();
    const unanswered = draft ? unansweredOf(store.getState(), draft) : this.#unanswered;
    return !!unanswered && !areApart(unanswered, marks);
  }

  /** An answer is due for the record with these marks. */
  begin = (marks: Unanswered) => this.#expect(marks, true);

  /** The answer has come. It concerns no draft of the next user's. */
  hear = (isOwnDraft: boolean) => this.#expect(undefined, isOwnDraft);

  #expect(unanswered: Unanswered | undefined, isOwnDraft: boolean) {
    const draft = this.#draft();
    this.#unanswered = unanswered;
    // Whoever has emptied the draft since is at the next record.
    if (draft && isOwnDraft && (unanswered || wasSent(store.getState(), draft)))
      store.dispatch(noteUnanswered(draft, unanswered));
  }

  /** What was done for the last record isn't done for the one with these marks. */
  doneFor(marks: Unanswered): Done {
    const draft = this.#draft();
    const done = draft ? doneOf(store.getState(), draft) : this.#done;
    return done && !areApart(done.marks, marks) ? done : { marks, steps: {} };
  }

  #note(done: Done | undefined) {
    const draft = this.#draft();
    this.#done = done;
    if (draft && wasSent(store.getState(), draft)) store.dispatch(noteDone(draft, done));
  }

  /** All is done: what is sent next is another record. */
  end = () => this.#note(undefined);

  stepFor =
    (marks: Unanswered, isSignedIn: () => boolean): Step =>
    async (name, request, variables, mend, key = name) => {
      const { [key]: done } = this.doneFor(marks).steps;
      if (done && sameContent(done.variables, variables)) return done.answer;
      if (done && !mend) throw new Error(`${name}已经保存，之后的修改请到它的详情页提交`);
      const answer = done ? await mend!(done.answer, done.variables) : await request({ variables });
      // What is undefined would be gone after a restart.
      const before = this.doneFor(marks);
      const steps = { ...before.steps, [key]: { name, variables, answer: answer ?? null } };
      if (isSignedIn()) this.#note({ marks: allMarks(before.marks, marks), steps });
      return answer;
    };
}

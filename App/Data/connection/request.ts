import { CombinedGraphQLErrors, type TypedDocumentNode } from '@apollo/client';
import { crashReports } from '@/Platform/crashReports';
import { events } from '@/Utilities/events';
import { documentOf } from '../graphql';
import { LostAnswer, NoAnswer, RequestError, UnknownName } from '../RequestError';
import type { Sender } from '../refusals';
import { changeKeys } from './changeKeys';
import { client, noConnection } from './client';
import { missingId } from './fillGaps';
import { refusesNames } from './guesses';

type Variables = Record<string, unknown>;
type ServerError = {
  message: string;
  code?: number | null;
  extensions?: Record<string, unknown>;
};

/** The names that the server was found not to know. */
const unknown = new Set<string>();

function failure(error: unknown, withoutAnswer: NoAnswer) {
  if (!CombinedGraphQLErrors.is(error)) return withoutAnswer;
  const { message, code, extensions } = error.errors[0] as ServerError;
  if (!refusesNames(error)) return new RequestError(message, Number(code) || 0, extensions);
  if (!unknown.has(message)) crashReports.report(error);
  unknown.add(message);
  return new UnknownName('公司的服务器还不支持这项功能，请联系管理员');
}

/** Preparing a dozen requests takes longer than a frame: whatever was just opened is drawn first. */
const whenDrawn = ({ routeKey }: Sender) =>
  new Promise<unknown>((done) => {
    // Nothing is drawn for who stands above all screens, nor while the app is covered.
    if (routeKey) requestAnimationFrame(() => setTimeout(done));
    setTimeout(done, routeKey ? 50 : 0);
  });

/** What `remembered` may know, and since when: to look for anything else takes as long as to ask for it. */
const kept = new Map<string, number>();
const fiveMinutes = 300_000;

/** A blank behind what was typed or pasted to search for would find nothing. */
const trimmed = (variables: Variables) =>
  Object.fromEntries(
    Object.entries(variables).map(([name, value]) => [
      name,
      typeof value === 'string' ? value.trim() : value,
    ]),
  );

/** With `keep`, the answer is remembered for the next time that a screen asks the same. */
export async function ask<R, V>(
  document: TypedDocumentNode<R, V>,
  variables: Variables,
  sender: Sender,
  keep = false,
): Promise<R> {
  await whenDrawn(sender);
  try {
    const { data } = await client.query({
      query: documentOf(document) as TypedDocumentNode<R, Variables>,
      variables: trimmed(variables),
      context: { ...sender, queryDeduplication: false },
      fetchPolicy: keep ? 'network-only' : 'no-cache',
    });
    if (keep) {
      kept.set(keyOf(document, variables), Date.now());
      events.emit('remembered', document);
    }
    return data as R;
  } catch (error) {
    throw failure(error, new NoAnswer(noConnection));
  }
}

const keyOf = (...request: [TypedDocumentNode<any, any>, Variables]) => JSON.stringify(request);

const underWay = new Map<string, Promise<any>>();
events.on('sessionChanged', () => underWay.clear());

/** Before something is decided by what this query answers: what is still due may be as old as the line is slow. */
export function shareNoAnswer(document: TypedDocumentNode<any, any>) {
  const ofIt = keyOf(document, {}).slice(0, -'{}]'.length);
  for (const key of underWay.keys()) if (key.startsWith(ofIt)) underWay.delete(key);
}

/** As `ask`, but screens that want the same at the same time share one request, unless something changed since. */
export function askTogether<R, V>(...request: Parameters<typeof ask<R, V>>): Promise<R> {
  const [document, variables] = request;
  // A photo to search by is too large for a key, and nobody else takes the same one.
  if (variables.image) return ask(...request);
  const key = keyOf(document, variables);
  const answer = underWay.get(key) ?? ask(...request);
  underWay.set(key, answer);
  const forget = () => {
    if (underWay.get(key) === answer) underWay.delete(key);
  };
  answer.then(forget, forget);
  return answer;
}

/** What the last such request answered, if everything of it is still known. */
export function remembered<R, V>(document: TypedDocumentNode<R, V>, variables: Variables) {
  if (!kept.has(keyOf(document, variables))) return null;
  const query = documentOf(document) as TypedDocumentNode<R, Variables>;
  return client.readQuery({ query, variables }) as R | null;
}

/** Whether the server answered that in the last minutes. */
export const isRecent = (...request: Parameters<typeof keyOf>) =>
  Date.now() - (kept.get(keyOf(...request)) ?? 0) < fiveMinutes;

/** For a change on which what is remembered may depend, such as that of a role's permits: all is asked for anew. */
export const forgetAnswers = () => kept.clear();
events.on('rightRefused', forgetAnswers);

/** Tells the server what no screen shows, so that nothing is out of date by it. */
export async function note<R, V>(document: TypedDocumentNode<R, V>, variables: V) {
  try {
    const mutation = documentOf(document) as TypedDocumentNode<R, Variables>;
    await client.mutate({ mutation, variables: variables as Variables, fetchPolicy: 'no-cache' });
  } catch (error) {
    throw failure(error, new NoAnswer(noConnection));
  }
}

let changing = 0;

/** Whether a change is on its way, perhaps one whose form is closed: a restart of the app would break it off unheard. */
export const isChanging = () => changing > 0;

/** `isFound`: the caller finds out himself what has become of a lost change, so that the same words then mean another one. */
export async function change<R, V>(
  document: TypedDocumentNode<R, V>,
  variables: V,
  sender: Sender,
  isFound = false,
): Promise<R> {
  if (JSON.stringify([variables]).includes(`"${missingId}"`))
    throw new RequestError('所选内容中有资料已被删除，请更正后再提交');
  let answer: Answer;
  underWay.clear();
  changing += 1;
  const changeKey = changeKeys.of(document, variables, sender);
  try {
    const { data } = await client.mutate({
      mutation: documentOf(document) as TypedDocumentNode<typeof answer, Variables>,
      variables: variables as Variables,
      context: { ...sender, changeKey, isFound },
      fetchPolicy: 'no-cache',
    });
    answer = data!;
  } catch (error) {
    if (!isFound && !CombinedGraphQLErrors.is(error)) changeKeys.keep(changeKey, document, variables, sender);
    // The change may have reached the server all the same: done twice, it would cost real cloth.
    throw failure(error, new LostAnswer('没有收到服务器的答复，请先确认是否已经提交成功，再重新操作'));
  } finally {
    changing -= 1;
    underWay.clear();
  }
  for (const { error, hasRecord } of errorsIn(answer)) {
    if (!hasRecord && !isWarning(error)) throw new RequestError(error.message, Number(error.code) || 0);
  }
  return answer as R;
}

type Payload = { error?: ServerError | null; errors?: readonly ServerError[] | null };
type Answer = Record<string, Payload | null>;

const isRecord = (value: unknown) =>
  Array.isArray(value) ? value.length > 0 : typeof value === 'object' && value !== null;

const errorsIn = (answer: Answer) =>
  Object.values(answer).flatMap((payload) => {
    const { error, errors, ...rest } = payload ?? {};
    const first = error ?? errors?.[0];
    return first ? [{ error: first, hasRecord: Object.values(rest).some(isRecord) }] : [];
  });

/** The change was taken, but something is to be said about it, such as that a void waits for approval. */
const isWarning = ({ code }: ServerError) => Number(code) === 20800;

export const warningIn = (answer: unknown) =>
  typeof answer === 'object' && answer
    ? errorsIn(answer as Answer).find(({ error }) => isWarning(error))?.error.message
    : undefined;

/** What the server says beside the records it has made, such as that the new order waits for approval. */
export const noticeIn = (answer: unknown) =>
  typeof answer === 'object' && answer ? errorsIn(answer as Answer)[0]?.error.message : undefined;

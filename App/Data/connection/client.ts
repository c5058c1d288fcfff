import { ApolloClient, ApolloLink, CombinedGraphQLErrors, InMemoryCache } from '@apollo/client';
import { SetContextLink } from '@apollo/client/link/context';
import { ErrorLink } from '@apollo/client/link/error';
import { type DocumentNode, print } from 'graphql';
import { from } from 'rxjs';
import { crashReports } from '@/Platform/crashReports';
import { installedVersion, runningUpdate } from '@/Platform/hotUpdate';
import { GRAPHQL_ENDPOINT } from '@/Platform/settings';
import { events } from '@/Utilities/events';
import { Toast } from '@/Utilities/Toast';
import { wait } from '@/Utilities/wait';
import { changes } from '../generated/changes';
import { choices } from '../generated/choices';
import { documentOf } from '../graphql';
import { refused, type Sender } from '../refusals';
import { readSession, renewSession } from '../session';
import { fillGaps } from './fillGaps';
import { dialect, refusesNames } from './guesses';
import { fetchWithin, textOf } from './http';
import { requestBody } from './requestBody';
import { settingsIn, unset } from './settings';

declare module '@apollo/client' {
  interface DefaultContext extends Sender {
    /** By this the server knows a change that comes a second time, and doesn't make it again. */
    changeKey?: string;
    /** The caller asks what has become of a lost change, so there is no need to wait long for its answer. */
    isFound?: boolean;
  }
}

export const noConnection = '与服务器断开连接，请检查您的网络状态';

/** A silent connection must not hold anybody for ever; pictures take their time on a warehouse's reception. */
const patience = { query: 20_000, mutation: 120_000, subscription: 0 };

/** The version with the label of the hot update that is running, such as 2.4.1.17. */
export const applicationVersion = runningUpdate
  ? `${runningUpdate.appVersion}.${(runningUpdate.label ?? '').slice(1)}`
  : installedVersion;

const addHeaders = new SetContextLink(async (_, { operationName }) => {
  if (operationName !== 'refreshToken') await freshTokens();
  const { token } = await readSession();
  return {
    token,
    headers: { Authorization: token && `Bearer ${token}`, 'X-Application-Version': applicationVersion },
  };
});

let isLost = false;

function noteLoss() {
  if (isLost) return;
  isLost = true;
  events.emit('connectionLost');
}

function noteAnswer() {
  if (!isLost) return;
  isLost = false;
  // Requests that failed a moment ago are told of first.
  setTimeout(() => events.emit('connectionBack'));
}

const reactToErrors = new ErrorLink(({ error, operation }) => {
  if (!CombinedGraphQLErrors.is(error)) {
    noteLoss();
    return Toast.short(noConnection);
  }
  for (const { code } of error.errors as readonly { code?: number }[]) refused(code, operation.getContext());
});

/** Of a password that the server holds, the phone learns only that there is one. */
const hidePasswords = (name: string, value: unknown) => (name === 'password' ? !!value : value);

/** What the server was found to know otherwise than the app does. */
const known = dialect();
/** How often something was found: what is sent for a document is made anew then. */
let lessons = 0;
const made = new WeakMap<DocumentNode, { text: string; corrections: number; since: number }>();

function sentFor(query: DocumentNode) {
  const last = made.get(query);
  if (last?.since === lessons) return last;
  const { sent, corrections } = known.worded(query);
  const now = { text: print(sent), corrections, since: lessons };
  made.set(query, now);
  return now;
}

const toldOf = new Set<string>();

/** Tells the makers of the app once what a company's server doesn't know. */
function reportUnknown(name: string) {
  if (!toldOf.has(name)) crashReports.report(new Error(`The server doesn't know ${name}`));
  toldOf.add(name);
}

function learn(query: DocumentNode, errors: readonly { message: string }[]) {
  const refusals = errors.map(({ message }) => message);
  const leftOut = known.learn(query, refusals);
  if (!leftOut) return;
  lessons += 1;
  if (leftOut.length) reportUnknown(leftOut.join(', '));
}

/** Values that forms offer, as this app knows them: a server that calls their type otherwise would leave a form without units. */
function ownChoices(name: string) {
  const values = choices[name]?.();
  if (!values) return null;
  reportUnknown(`the type ${name}`);
  const enumValues = Object.entries(values).map(([value, label]) => ({
    __typename: '__EnumValue',
    name: value,
    description: label,
    value,
    label,
  }));
  return { __typename: '__Type', enumValues };
}

async function post(
  operation: ApolloLink.Operation,
  query = operation.query,
): Promise<ApolloLink.Result & { data?: any }> {
  const { variables, operationName, operationType, getContext } = operation;
  const { text: sent, corrections } = sentFor(query);
  const body = await requestBody({ query: sent, variables, operationName });
  const { headers: shared, changeKey, isFound } = getContext();
  const headers = {
    ...shared,
    // By the same key the server would know the change that it has refused, and refuse it again.
    ...(changeKey && { 'Idempotency-Key': corrections ? `${changeKey}-${corrections}` : changeKey }),
    ...(typeof body === 'string' && { 'Content-Type': 'application/json' }),
  };
  const request = { method: 'POST', headers, body };
  const time = patience[isFound ? 'query' : operationType];
  const text = await fetchWithin(time, GRAPHQL_ENDPOINT, request, textOf);
  const answer = JSON.parse(text, text.includes('"password"') ? hidePasswords : undefined);
  if (!answer.data && !answer.errors) throw new Error(noConnection);
  noteAnswer();
  const settings = settingsIn(query, variables);
  if (refusesNames(answer)) {
    // Nothing was looked up or done yet. Another request may have found out the same meanwhile.
    learn(query, answer.errors);
    if (sentFor(query).text !== sent) return post(operation, query);
    // One unknown code refuses them all.
    if (settings.length > 1) {
      const each = await Promise.all(settings.map(({ alone }) => post(operation, alone)));
      return (
        each.find(({ errors }) => errors) ?? { data: Object.assign({}, ...each.map(({ data }) => data)) }
      );
    }
    const [setting] = settings;
    if (setting) {
      reportUnknown(`the setting ${String(setting.code)}`);
      return { data: { [setting.name]: unset(setting.code, false) } };
    }
  }
  if (answer.data) for (const { name, code } of settings) answer.data[name] ??= unset(code, true);
  fillGaps(answer.data, query);
  if (answer.data && '__type' in answer.data && !answer.data.__type?.enumValues)
    answer.data.__type = ownChoices(variables.name);
  return answer;
}

/** Asks the server for nothing, only to learn whether it can be reached again. */
export async function lookForServer() {
  const headers = { 'Content-Type': 'application/json' };
  const request = { method: 'POST', headers, body: '{"query":"{ __typename }"}' };
  try {
    await fetchWithin(patience.query, GRAPHQL_ENDPOINT, request, (response) => response.json());
    noteAnswer();
  } catch {
    // The user has been told that the connection is lost.
  }
}

let looking: Promise<void> | undefined;

async function lookUntilBack() {
  for (;;) {
    // Waits first, also when another request was answered meanwhile: whoever asks again mustn't do so without a pause.
    await wait(500);
    if (!isLost) return;
    await lookForServer();
  }
}

/** Resolves when the server answers again. However many wait for that, it is asked once. */
export function serverIsBack(): Promise<void> {
  looking ??= lookUntilBack().finally(() => {
    looking = undefined;
  });
  return looking;
}

/** `Production` is the one kind of record that a fragment on `qcable` can meet. */
const fragmentMatcherData = { qcable: ['Production'] };

export const client = new ApolloClient({
  cache: new InMemoryCache({ possibleTypes: fragmentMatcherData }),
  link: ApolloLink.from([addHeaders, reactToErrors, new ApolloLink((operation) => from(post(operation)))]),
});

const day = 24 * 60 * 60_000;
/** On a bad line nobody waits longer for new tokens: the old ones serve for some days. */
const holdUp = 5000;

/** When the tokens are to be renewed. Whoever starts the app has new ones soon. */
let due = Date.now() + day;
let renewing: Promise<void> | undefined;

/** Gets new tokens for the old ones. A refusal ends no sign-in that is still good. */
export async function renewTokens() {
  const { refreshToken } = await readSession();
  due = Date.now() + day / 100;
  const { data } = await client.mutate({
    mutation: documentOf(changes.refreshToken),
    variables: { input: { refreshToken } },
    context: { isRenewal: true, isFound: true },
    fetchPolicy: 'no-cache',
  });
  const renewed = data!.refreshToken;
  await renewSession(refreshToken, { token: renewed.jwtToken, refreshToken: renewed.refreshToken });
  due = Date.now() + day;
}

/** An app may stay open for weeks. Its tokens are renewed before anything else is asked, once a day. */
async function freshTokens() {
  if (!renewing && (Date.now() < due || !(await readSession()).token)) return;
  renewing ??= renewTokens()
    .catch(console.warn)
    .finally(() => {
      renewing = undefined;
    });
  await Promise.race([renewing, wait(holdUp)]);
}

/** The user comes back after a while: who knows how long the tokens still serve. */
export function renewTokensNext() {
  due = 0;
}

// Nobody gets to see what was loaded for somebody else, not even from an answer that is still on its way.
events.on('sessionChanged', () => {
  client.stop();
  void client.cache.reset();
});

import { storage } from '@/Platform/storage';
import { isOpen, isSeen } from '@/Store/navigation';
import { events } from '@/Utilities/events';
import { noop } from '@/Utilities/noop';
import { neededBy, variablesOf } from '../graphql';
import type { QueryOptions, QueryResult, Source } from '../query';
import type { RequestError } from '../RequestError';
import { tooManyRequests } from '../refusals';
import { lookout } from '../sentOnce';
import { noteDue } from './arriving';
import { awaitAnswer, changesMade, isOutdated, isStill } from './changes';
import { missingId } from './fillGaps';
import { type Answer, addPage, askPages, listIn, withList } from './pages';
import { ask, askTogether, isRecent, remembered, shareNoAnswer } from './request';

type Variables = Record<string, unknown>;

/** The ids of no record. */
const noRecord: readonly unknown[] = [undefined, null, '', missingId];

/** Equal for the server, which never sees what is undefined. */
export const same = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/** The product to which further colours are narrowed: the given one, or the one last chosen in a filter. */
async function chosenProduct(id = ''): Promise<Variables> {
  const productId = id.length > 4 ? id : await storage.get('productIdAboutColor');
  return productId ? { productId } : {};
}

/** The screen shows why a request failed: who doesn't wait for the answer need not catch it. */
function quietly<T>(request: Promise<T>) {
  request.catch(() => undefined);
  return request;
}

type Way = { place?: Promise<Variables>; pages?: number; isRenewal?: boolean };

/** One query of a mounted screen: what it shows, and which answers may change that. */
export function liveQuery(
  { document, variables: choose, fetchPolicy, pages, start, changedBy }: QueryOptions,
  source: Source,
  redraw: (soon?: boolean) => void,
) {
  const sender = { routeKey: source.route.key };
  const keep = !!fetchPolicy;
  const follows = !keep || fetchPolicy === 'cache-and-network';
  const list = typeof pages === 'object' ? pages.field : pages;
  const byProduct = typeof pages === 'object' && pages.byProduct;
  const declared = variablesOf(document);
  const onlyDeclared = (all: Variables) =>
    Object.fromEntries(declared.filter((name) => name in all).map((name) => [name, all[name]]));

  /** Some queries are content with an answer that is remembered, until somebody refetches. */
  const isEnough = (variables: Variables) =>
    fetchPolicy === 'cache-first' || (fetchPolicy === 'cache-a-while' && isRecent(document, variables));

  /** Without these there is nothing to ask for, as on a screen that still looks up its record. */
  const needed = start === 'onDemand' ? [] : ['id', ...neededBy(document)];

  /** What the screen's route, its properties and the store ask for. */
  function read(from: Source) {
    const chosen: Variables | undefined = choose ? choose(from) : {};
    const waits = chosen && needed.some((name) => name in chosen && noRecord.includes(chosen[name]));
    return waits ? undefined : chosen && onlyDeclared(chosen);
  }

  let given = read(source);
  let inForce = given ?? {};
  let wanted = start !== 'onDemand';
  /** Whether a screen shows it: else it only feeds pickers. */
  let isShown = wanted;
  /** What pickers have offered since the last change, by the variables: who ends his search needs nothing new. */
  const offered = new Map<string, Answer>();
  let answer: Answer | undefined;
  /** The variables that `answer` answers. */
  let answered: Variables | undefined;
  /** `answer` is remembered from before, and the server is asked anew. */
  let remembers = false;
  let error: RequestError | undefined;
  let loading = wanted && !!given && !recall();
  let result: QueryResult<any, any, string>;

  /** Counts the requests for the whole answer: only the newest may show what it brings. */
  let newest = 0;
  /** The request that has brought `answer`. */
  let edition = 0;
  /** How many changes had been made when the newest one was sent. */
  let since = 0;
  let running: Promise<Answer> | undefined;
  const runningPages = new Map<string, Promise<Answer>>();
  let mounted = false;
  let later: ReturnType<typeof setTimeout> | undefined;

  function recall() {
    const kept = keep && remembered(document, inForce);
    if (kept) [answer, answered, remembers] = [kept, inForce, !isEnough(inForce)];
    return !!kept;
  }

  const tellDue = () => noteDue(sender, mounted && loading && start !== 'onDemand');

  function settle() {
    const scope = given ?? {};
    tellDue();
    result = {
      ...answer,
      edition,
      loading,
      isOld: remembers,
      error,
      variables: inForce,
      scope,
      refetch: (changes) => {
        isShown = true;
        shareNoAnswer(document);
        return refetch(changes);
      },
      offerNow,
      offerNext,
      ask: askOnce,
      peek,
      loadMoreEntries: (page, productId, ofProduct) => {
        // Only filters offer what belongs to a product.
        isShown ||= page === 1 && !ofProduct;
        return loadMoreEntries(page, productId, ofProduct);
      },
    };
  }

  function show(soon?: boolean) {
    settle();
    redraw(soon);
  }

  function turnTo(variables: Variables) {
    const held = same(answered, variables);
    if (same(inForce, variables) && (held || loading)) return;
    [inForce, error] = [variables, undefined];
    loading = !held && !recall();
    show();
  }

  async function send(number: number, variables: Variables, { place, pages = 1, isRenewal }: Way) {
    const { routeKey } = sender;
    // What the start of the app asks for is sent before the first screen is shown.
    const isCovered = !!routeKey && isOpen(routeKey) && !isSeen(routeKey);
    const by = { ...sender, isRenewal: isRenewal || isCovered };
    const request = (asked: Variables) => askTogether(document, asked, by, keep);
    const noteSeen = lookout(sender);
    try {
      const asked = { ...variables, ...(await place) };
      const now = await (pages > 1 ? askPages(request, asked, list!, pages) : request(asked));
      if (number === newest) {
        const lostItsList = list && same(answered, variables) && !listIn(now, list)?.nodes;
        if (!lostItsList) answer = now;
        [answered, error, edition, remembers] = [variables, undefined, number, false];
        if (isShown && isSeen(sender.routeKey)) noteSeen(now);
      }
      return now;
    } catch (failure) {
      if (number === newest) {
        // The answer to other variables would pass for the answer to these.
        if (!same(answered, variables)) answer = answered = undefined;
        error = failure as RequestError;
        // The user couldn't tell which options are missing.
        if (error.code === tooManyRequests && mounted) later = setTimeout(refetch, 3000);
      }
      throw failure;
    } finally {
      if (number === newest) {
        [loading, running] = [false, undefined];
        show(true);
      }
    }
  }

  function load(variables: Variables, way: Way = {}) {
    since = changesMade();
    wanted = true;
    clearTimeout(later);
    turnTo(variables);
    running = quietly(send(++newest, variables, way));
    return running;
  }

  /**
   * A list comes back as long as it was: whoever returns to it from a record looks for the same place. Where pages are
   * turned, the one that is open comes back.
   */
  function refetch(changes: Variables = {}, isRenewal = false) {
    const variables = { ...inForce, ...onlyDeclared(changes) };
    const { currentPage = 1, totalCount } = (list && listIn(answer, list)?.pageInfo) || {};
    const comesBack = totalCount !== undefined && !!variables.perPage && same(variables, answered);
    const isTurned = Number(variables.page) > 1;
    return load(variables, { pages: comesBack && !isTurned ? currentPage : 1, isRenewal });
  }

  function offerNow(changes: Variables = {}) {
    const variables = { ...inForce, ...onlyDeclared(changes) };
    wanted = true;
    if (same(answered, variables) || (loading && same(inForce, variables))) return;
    if (!isShown && answer && !answered?.image) offered.set(JSON.stringify(answered), answer);
    open(variables);
  }

  function offerNext(changes: Variables) {
    if (isShown) return void refetch(changes);
    const variables = { ...inForce, ...onlyDeclared(changes) };
    forget();
    answer = offered.get(JSON.stringify(variables));
    answered = answer && variables;
    inForce = variables;
    show();
  }

  /** An answer that is on its way is no longer wanted, either. */
  function forget() {
    clearTimeout(later);
    newest += 1;
    running = answer = answered = error = undefined;
    loading = false;
  }

  /**
   * Loads anew what was asked for before the last change, once the user sees it. A change that an effect sends upon an answer
   * would go round for ever: such an effect remembers what it has sent.
   */
  function renew() {
    const { routeKey } = sender;
    if (!mounted || !isOutdated(since, changedBy)) return;
    if (!isShown) {
      offered.clear();
      if (!answer && !running) return;
      forget();
      return show();
    }
    if (!isSeen(routeKey) || isStill(routeKey)) return;
    // One at a time: on a slow line, many changes in a row would drop each other's answers.
    const [busy = running] = runningPages.values();
    if (busy) void busy.then(renew, noop);
    // An answer for which nobody asks any more, as its record isn't known now, only stands there.
    else if (answer && same(answered, inForce)) awaitAnswer(refetch({}, true));
  }

  const askOnce = (variables: Variables = {}, way: Way = {}) =>
    ask(document, onlyDeclared({ ...given, ...variables }), { ...sender, ...way, aside: true });

  const peek = (variables?: Variables) => askOnce(variables, { isRenewal: true }).catch(() => undefined);

  function loadMoreEntries(page: number, productId?: string, ofProduct?: boolean): Promise<unknown> {
    const place = async () => ({ ...(byProduct && ofProduct && (await chosenProduct(productId))), page });
    if (page === 1) return load(inForce, { place: place() });
    const isNext = () => page > (listIn(answer, list!)?.pageInfo?.currentPage ?? 0);
    // The answer under way replaces the list to which this page would belong.
    if (running || !isNext()) return running ?? Promise.resolve(answer);

    const ofList = newest;
    const key = JSON.stringify([ofList, page, productId, ofProduct]);
    async function add() {
      const next = await ask(document, { ...inForce, ...(await place()) }, sender);
      const [held, entries] = [listIn(answer, list!), listIn(next, list!)];
      if (ofList === newest && entries?.nodes && isNext()) {
        // Where records have left the list meanwhile, others have moved up, past this page.
        if (Number(entries.pageInfo?.totalCount) < Number(held?.pageInfo?.totalCount))
          return load(inForce, { pages: page, isRenewal: true });
        answer = withList(answer, list!, addPage(held, entries));
        show(true);
      }
      return next;
    }
    const adding = runningPages.get(key) ?? add().finally(() => runningPages.delete(key));
    runningPages.set(key, adding);
    return quietly(adding);
  }

  function open(variables: Variables) {
    turnTo(variables);
    if (!isEnough(variables) || !same(answered, variables)) void load(variables);
  }

  /** Starts loading; gives the function that ends it. */
  function mount() {
    mounted = true;
    if (wanted && given) open(inForce);
    tellDue();
    const ends = [
      events.on('sessionChanged', ({ signedIn }) => {
        offered.clear();
        forget();
        show();
        if (signedIn && isShown && wanted && given) void load(inForce);
      }),
      events.on('outdated', () => follows && renew()),
      // Settings and units have no button to try again, and a form can't do without them.
      events.on('connectionBack', () => {
        if (error && !error.code) void refetch();
      }),
      // What one screen has loaded anew is there for those that are open already.
      events.on('remembered', (asked) => {
        if (asked !== document || fetchPolicy !== 'cache-a-while' || !answer || running) return;
        const now = remembered(document, inForce);
        if (!now || same(now, answer)) return;
        answer = now;
        show(true);
      }),
      // What the role may no longer do is offered no longer.
      events.on('rightRefused', () => {
        if (fetchPolicy === 'cache-a-while' && answer && !running) void refetch();
      }),
    ];
    return () => {
      mounted = false;
      noteDue(sender, false);
      clearTimeout(later);
      for (const end of ends) end();
    };
  }

  /** A new value from the source replaces what a refetch had laid over it; the others stay in force. */
  function follow(now: Variables | undefined) {
    const changed = declared.filter((name) => !same(given?.[name], now?.[name]));
    if (!changed.length && !given === !now) return;
    given = now;
    // Other rows begin with their first page, whichever was open.
    const fresh = now && 'page' in now ? [...changed, 'page'] : changed;
    const variables = { ...inForce, ...Object.fromEntries(fresh.map((name) => [name, now?.[name]])) };
    if (isShown && wanted && now) return open(variables);
    inForce = variables;
    // A picker asks when it is open next.
    if (isShown) return;
    forget();
    show();
  }

  settle();
  return { read, mount, follow, result: () => result, busy: () => !!running };
}

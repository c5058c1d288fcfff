import { type Change, isFinal, type owners } from '@/Utilities/rights';

type Person = { readonly id: string } | null | undefined;
export type People = readonly Person[];

/** A record with its owners, as far as its query tells them. */
export type Owned = { readonly [role in (typeof owners)[number]]?: Person | People };

/** What `submit` of `useSubmit` gives. It can be awaited. The compiler names it to who hands `submit` to a button as it is. */
export type SaySendsOrSendsHere = { readonly use: 'sends or sendsHere'; then: Promise<void>['then'] };

/**
 * What a press may give. One that only gives another press, opens a form or sends something without saying so, doesn't
 * compile.
 */
type Answer = void | undefined | null | boolean | number | string | Promise<unknown>;

/**
 * What a touch does, with the change to which that leads. The shared buttons and menus leave out what the viewer may not ask
 * for, and show in red what can't be taken back.
 */
export type Press<F extends (...args: any[]) => unknown = () => Answer> = F & {
  readonly change?: Change;
  /** It only opens the screen from which the change is sent. */
  readonly opens?: boolean;
  /** Its owners may ask for it, whatever their role opens. */
  readonly record?: Owned;
};

type Told<R> = R extends SaySendsOrSendsHere ? Promise<void> : R;

/** The same, once it is said whose that is. */
type Said<F extends (...args: any[]) => unknown> = (...args: Parameters<F>) => Told<ReturnType<F>>;

/** `onPress={sends('passProduction', pass)}` */
export const sends = <F extends (...args: any[]) => unknown>(
  change: Change | undefined,
  act: F,
  { opens, record }: Pick<Press, 'opens' | 'record'> = {},
): Press<Said<F>> => Object.assign(((...args) => act(...args)) as Said<F>, { change, opens, record });

/**
 * `onPress={sendsHere(submit)}`: whoever sees this button was let in for what it sends, as by the route of a form; or no
 * record changes by it.
 */
export const sendsHere = <F extends (...args: any[]) => unknown>(act: F) => sends(undefined, act);

/** Another way to do the same, as from a menu that closes first. */
export const like = <F extends (...args: any[]) => unknown>(press: Press<any>, act: F) =>
  sends(press.change, act, press);

/** The same, with what it is to be given: `onDelete={given(onDelete, roll)}`. */
export const given = <A extends unknown[]>(press: Press<(...args: A) => unknown>, ...args: A): Press =>
  like(press, () => void press(...args));

export const isRed = ({ change, opens }: Pick<Press, 'change' | 'opens'> = {}) =>
  !!change && !opens && isFinal(change);

/** What the forms behind the routes send, as `form` tells it. */
export const sentBehind: { [route: string]: Change | undefined } = {};

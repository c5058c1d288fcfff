import { type Change, isFinal, type owners } from '@/Utilities/rights';

type Person = { readonly id: string } | null | undefined;
export type People = readonly Person[];

/** A record with its owners, as far as its query tells them. */
export type Owned = { readonly [role in (typeof owners)[number]]?: Person | People };

/** What a press may give. One that only gives another press, or opens a form without saying so, doesn't compile. */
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

/** `onPress={sends('passProduction', pass)}` */
export const sends = <F extends (...args: any[]) => unknown>(
  change: Change | undefined,
  act: F,
  { opens, record }: Pick<Press, 'opens' | 'record'> = {},
): Press<F> => Object.assign(((...args) => act(...args)) as F, { change, opens, record });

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

import { defineSlice, merge } from '../slice';
import {
  dynamicSuccess,
  failure,
  type Line,
  type Lines,
  mergeProduct,
  mergeSource,
  noRequest,
  type Request,
  removeAllProduct,
  removeProduct,
  request,
  saveProducts,
  success,
  type Values,
} from './draftRules';

type DynamicKey<Key extends string> = `dynamic${Capitalize<Key>}`;

/** The unfinished work of a create flow: what its steps hand to each other and what survives a restart. */
export type Draft<ValuesKey extends string> = Request<Values> & {
  /** Look-up data of the flow by name: `orderTypeId`, `optionalColumns`, `address`, `contacts`. */
  source: Values | null;
  products: Lines;
  /** The company-defined fields, definition and form field together, by column name. */
  dynamicPayload?: Values | null;
} & Record<ValuesKey | DynamicKey<ValuesKey>, Values | null>;

/** The actions of every draft; a draft's own prefix stands before these names. */
const actions = {
  DraftRequest: [(data?: unknown) => ({ data }), request],
  DynamicDraftSuccess: [(payload: Values) => ({ payload }), dynamicSuccess],
  DraftSuccess: [(payload: Values) => ({ payload }), success],
  DraftFailure: [() => ({}), failure],
  DraftOrgRelatedRequest: [
    (data: unknown, callback?: OrgCallback | null, operateType?: string | null, resource?: string) => ({
      data,
      callback,
      operateType,
      resource,
    }),
  ],
  DraftSourceRequest: [() => ({})],
  DraftSourceSuccess: [(name: string, source: unknown) => ({ name, source }), mergeSource],
  DraftSourceFailure: [() => ({})],
  SaveProduct: [(payload: Line) => ({ payload }), mergeProduct],
  SaveProducts: [(payload?: Lines) => ({ payload }), saveProducts],
  RemoveProductItem: [(id: string) => ({ id }), removeProduct],
  RemoveAllProductItems: [() => ({}), removeAllProduct],
} as const;

/** Receives the addresses and contacts of the chosen customer. */
export type OrgCallback = (related: { address: any[]; contacts: any[] }) => void;

type Actions = typeof actions;
type Named<Prefix extends string> = { [Name in keyof Actions as `${Prefix}${Name}`]: Actions[Name] };

const capital = <Text extends string>(text: Text) =>
  (text.charAt(0).toUpperCase() + text.slice(1)) as Capitalize<Text>;

/** Makes a member of the form-draft family, with the prefix of its actions and the key of its base values. */
export function defineDraft<const Prefix extends string, const Key extends string>(prefix: Prefix, key: Key) {
  type State = Draft<Key>;
  const dynamicKey = `dynamic${capital(key)}` as const;
  const INITIAL_STATE = Object.freeze({
    ...noRequest,
    source: null,
    [key]: null,
    [dynamicKey]: null,
    products: {},
  }) as unknown as State;

  const save =
    (field: string) =>
    (state: State, { payload }: { payload: Values | null }) =>
      merge(state, { [field]: payload } as Partial<State>);
  const valuesDraft = save(key);
  const dynamicValuesDraft = save(dynamicKey);
  const clearDynamicDraft = (state: State) =>
    merge(state, { [dynamicKey]: null, dynamicPayload: null } as Partial<State>);
  const clearDraft = () => INITIAL_STATE;

  const own = {
    [`${prefix}ValuesDraft`]: [(payload: Values | null) => ({ payload }), valuesDraft],
    [`dynamic${capital(prefix)}ValuesDraft`]: [(payload: Values | null) => ({ payload }), dynamicValuesDraft],
    [`${prefix}ClearDynamicDraft`]: [() => ({}), clearDynamicDraft],
    [`${prefix}ClearDraft`]: [() => ({}), clearDraft],
  } as unknown as Record<
    `${Prefix}ValuesDraft` | `dynamic${Capitalize<Prefix>}ValuesDraft`,
    readonly [(payload: Values | null) => { payload: Values | null }, typeof valuesDraft]
  > &
    Record<`${Prefix}ClearDynamicDraft` | `${Prefix}ClearDraft`, readonly [() => object, typeof clearDraft]>;

  const shared = Object.fromEntries(
    Object.entries(actions).map(([name, entry]) => [prefix + name, entry]),
  ) as unknown as Named<Prefix>;

  const table = { ...own, ...shared };
  return {
    INITIAL_STATE,
    table,
    ...defineSlice<State, typeof table>(INITIAL_STATE, table),
    valuesDraft,
    dynamicValuesDraft,
    clearDynamicDraft,
    clearDraft,
  };
}

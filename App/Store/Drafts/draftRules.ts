import { merge } from '../slice';

/** A draft's request, and what the form of its first step holds. */
export type Request<Payload = any> = {
  data: unknown;
  fetching: boolean | null;
  payload: Payload | null;
  error: true | null;
};

/** Only the flow to which a line belongs knows what else that holds. */
export type Line = { id: string; addedAt?: number; [field: string]: unknown };
export type Lines = Record<string, Line>;
export type Values = Record<string, any>;

export const noRequest: Request = { data: null, fetching: null, payload: null, error: null };

export const request = <S extends Request>(state: S, { data }: { data?: unknown }) =>
  merge<Request>(state, { fetching: true, data, payload: null }) as S;

export const success = <S extends Request>(state: S, { payload }: { payload?: unknown }) =>
  merge<Request>(state, { fetching: false, error: null, payload }) as S;

/** As `success`, for slices whose payload is a record of settings: those not given stay. */
export const mergeSuccess = <S extends Request>(state: S, { payload }: { payload: object }) =>
  success(state, { payload: { ...state.payload, ...payload } });

export const failure = <S extends Request>(state: S) =>
  merge<Request>(state, { fetching: false, error: true, payload: null }) as S;

type Sourced = { source: Values | null };

export const mergeSource = <S extends Sourced>(state: S, action: { name: string; source: unknown }) =>
  merge<Sourced>(state, { source: { ...state.source, [action.name]: action.source } }) as S;

type Dynamic = Request & { dynamicPayload?: Values | null };

export const dynamicSuccess = <S extends Dynamic>(state: S, { payload }: { payload: Values }) =>
  merge<Dynamic>(state, {
    fetching: false,
    error: null,
    dynamicPayload: mergeColumns(state.dynamicPayload ?? {}, payload),
  }) as S;

/**
 * Keeps the definition and the form's field of a column together under its name. A field's `value` is replaced
 * whole: parts of an earlier choice must not survive in the new one.
 */
function mergeColumns(old: Values, given: Values): Values {
  return {
    ...old,
    ...Object.fromEntries(
      Object.entries(given).map(([key, value]) => [
        key,
        key !== 'value' && isRecord(value) && isRecord(old[key]) ? mergeColumns(old[key], value) : value,
      ]),
    ),
  };
}

const isRecord = (value: unknown): value is Values =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;

type Lined = { products: Lines };

export const mergeProduct = <S extends Lined>(state: S, { payload }: { payload: Line }) =>
  merge<Lined>(state, { products: { ...state.products, [payload.id]: payload } }) as S;

export const saveProducts = <S extends Lined>(state: S, { payload }: { payload?: Lines }) =>
  merge<Lined>(state, { products: { ...payload } }) as S;

export function removeProduct<S extends Lined>(state: S, { id }: { id: string }) {
  if (!(id in state.products)) return state;
  const { [id]: _, ...products } = state.products;
  return merge<Lined>(state, { products }) as S;
}

export const removeAllProduct = <S extends Lined>(state: S) => merge<Lined>(state, { products: {} }) as S;

type Edited = Request & { product?: Lines };

/** Saves what was changed on a line of an existing record. */
export const editProduct = <S extends Edited>(state: S, { payload }: { payload: Line }) =>
  merge<Edited>(state, {
    fetching: false,
    error: null,
    product: { ...state.product, [payload.id]: payload },
  }) as S;

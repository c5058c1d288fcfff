import type { ReactNode } from 'react';
import type { Data, Wrapper } from '@/Data/withData';
import type { RootState, useAppDispatch } from '@/Store/store';
import type { Form, Rule } from './form';

type Path = readonly [string, ...(string | number)[]];

type At<T, P extends readonly unknown[]> = P extends readonly [infer K, ...infer Rest]
  ? K extends keyof NonNullable<T>
    ? At<NonNullable<T>[K], Rest> | Extract<T, null | undefined>
    : undefined
  : T;

/** Reads by key, or by a path inside. */
type Reader<T> = {
  <K extends keyof T & string>(key: K): T[K];
  <const P extends Path>(path: P): At<T, P>;
};

/** What every hook and renderer of a form can do. */
export type Tools<V extends object, S extends object, P extends object> = {
  form: Form<V>;
  config: FormDefinition;
  /** The form body's own notes, such as a search text; they end with it. */
  getState: Reader<S>;
  setState: (partial: Partial<S>) => void;
  /** The host's properties, the store selection and the answers of the wrappers. */
  getProps: Reader<P>;
  dispatch: ReturnType<typeof useAppDispatch>;
};

/** To be spread on the input element of a field. */
export type Input<T> = {
  value: T | undefined;
  onChange: (value: T) => void;
  label?: string;
  title?: string;
  placeholder?: string;
  required: boolean;
};

/** How a field is called and found; its input takes the texts from here. */
type Caption<K extends string = string> = {
  name: K;
  label?: string;
  title?: string;
  placeholder?: string;
  /** Groups fields for the layout; company-defined ones carry "dynamic". */
  tag?: string;
};

type FieldOf<
  V extends object,
  S extends object,
  P extends object,
  K extends keyof V & string,
> = Caption<K> & {
  initialValue?: V[K];
  /** Turns an entered value into the kept one. */
  normalize?: (value: V[K], previous: V[K] | undefined) => V[K];
  rules?: readonly Rule<NonNullable<V[K]>>[] | ((form: Form<V>) => readonly Rule<NonNullable<V[K]>>[]);
  /** Runs when the user changes the field, while the form still holds the previous value. */
  onChange?: (change: Tools<V, S, P> & { field: Caption; value: V[K] }) => void;
  render: (drawing: Tools<V, S, P> & { field: Caption; input: Input<V[K]> }) => ReactNode;
};

export type Field<V extends object = any, S extends object = any, P extends object = any> = {
  [K in keyof V & string]: FieldOf<V, S, P, K>;
}[keyof V & string];

type Described<V extends object, S extends object, P extends object> = {
  /** What the form is called. */
  name?: string;
  /** Runs once, before the fields are first drawn. */
  init?: (tools: Tools<V, S, P>) => void;
  /** Runs whenever the host, the store selection or an answer gives new properties; not for the first ones. */
  onPropsChange?: (tools: Tools<V, S, P> & { nextProps: P; props: P; state: S }) => void;
  /** Lays the fields out; without it all are drawn in their order. */
  render?: (
    fields: readonly Field<V, S, P>[],
    renderField: (field: Field<V, S, P>) => ReactNode,
    setState: Tools<V, S, P>['setState'],
    getState: Reader<S>,
    form: Form<V>,
    getProps: Reader<P>,
  ) => ReactNode;
  fields: readonly Field<V, S, P>[];
};

export type FormDefinition<V extends object = any, O extends object = any> = Described<any, any, any> & {
  composeGpl?: readonly Wrapper[];
  mapToProps?: (state: RootState) => object;
  /** Only types: the values of the form, and the properties that its host gives. */
  readonly holds?: V;
  readonly takes?: O;
};

/** The properties that the host of a form gives it: those declared with `props` among the wrappers. */
type Taken<W extends readonly Wrapper[]> = Data<readonly Extract<W[number], { kind: 'props' }>[]>;

type Initial<O> = O extends { initialData?: infer I } ? { initialData: I } : unknown;

/**
 * Describes a form: `defineForm<Values, State>()({ … })`. Write `composeGpl` and `mapToProps` first, so that the hooks
 * and renderers below them know the properties these give.
 */
export const defineForm =
  <V extends object, S extends object = {}>() =>
  <const W extends readonly Wrapper[] = [], M extends object = {}>(
    definition: {
      /** The queries and changes whose results the fields read with `getProps`. */
      composeGpl?: W;
      mapToProps?: (state: RootState) => M;
    } & Described<V, S & Initial<Taken<W>>, Data<W> & M>,
  ): FormDefinition<V, Taken<W> & object> =>
    definition as never;

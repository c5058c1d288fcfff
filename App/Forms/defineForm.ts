import type { ReactNode } from 'react';
import type { SelectOption } from '@/Components/Pickers/options';
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import type { TagType } from '@/Data/generated/graphql';
import type { QueryWrapper } from '@/Data/query';
import type { Data, Wrapper } from '@/Data/withData';
import type { RootState, useAppDispatch } from '@/Store/store';
import type { Form, Rule } from './form';

/** A chosen record or value, as forms and drafts keep it. */
export type Choice<Data = any> = {
  value: string;
  label: string;
  data?: Data;
  /** A typed text that no record has yet: `useNewChoices` makes the record when the form is sent. */
  type?: 'new';
};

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

/** The properties of a field that are to be spread on its input element. */
export type Input<T> = {
  value: T | undefined;
  onChange: (value: T) => void;
  label?: string;
  title?: string;
  placeholder?: string;
  required: boolean;
  /** Of a field that is locked. */
  disabled?: true;
  disable?: true;
};

/** How a field is called and found; its input takes the texts from here. */
type Caption<K extends string = string> = {
  name: K;
  label?: string;
  title?: string;
  /** Of a field with a `type` it needn't be written: "请填写…" or "请选择…" with its label. */
  placeholder?: string;
  /** Marks the field, and refuses the form while it is empty; with the placeholder, unless another text is given. */
  required?: boolean | string;
  /** No request takes it: it tells what to send, or helps to fill in the others. Of any other field a test sees to that. */
  isSent?: false;
  /** Groups fields for the layout; company-defined ones carry "dynamic". */
  tag?: string;
};

/** A field that every form has needs no `render`: it names its `type`, or none for a line of text. */
type Plain<T, D> =
  | ([string] extends [T]
      ? {
          /**
           * "number" is a quantity or an amount, "digits" a whole number, "code" a text that is mostly digits, "note" one of
           * several lines.
           */
          type?: 'text' | 'number' | 'digits' | 'code' | 'phone' | 'note';
          unit?: string | ((drawing: D) => string | undefined);
          maxLength?: number;
        }
      : never)
  | ([NonNullable<T>] extends [boolean] ? { type: 'switch' | 'tick' } : never)
  | ([NonNullable<T>] extends [Date] ? { type: 'date' | 'datetime' } : never)
  | ([NonNullable<T>] extends [SelectOption]
      ? /** "buttons" show all options at once: for up to six. */
        { type: 'choice' | 'buttons'; options: Options<NonNullable<T>, D> } | ({ type: 'person' } & People)
      : never)
  | ([NonNullable<T>] extends [readonly (infer Option extends SelectOption)[]]
      ?
          | { type: 'choices'; options: Options<Option, D> }
          | ({ type: 'people' } & People)
          /** Of one kind. A text that no tag has makes a new one: the server takes tags by their labels. */
          | { type: 'tags'; of: TagType }
      : never)
  | ([NonNullable<T>] extends [readonly PictureEntry[]]
      ? { type: 'pictures'; maxFiles?: number; mainImage?: boolean }
      : never);

/** What there is to choose from: a list, or what `pagedOptions` gives for the records of a query. */
type Options<Option, D> =
  | readonly Option[]
  | ((drawing: D) => readonly Option[] | { optionsData?: readonly Option[] | null } | null | undefined);

type People = {
  /** Left out, the company's staff; else such as `factoriesGrouped`. The field asks for them when it is opened. */
  of?: QueryWrapper;
  /** The variable by which they are searched, where that isn't `pyNameCont`. */
  by?: string;
  /** The screen on which one who is missing is made, such as `CreateFactory`: it gives the new record to `callback`. */
  creator?: string;
};

type Unit = 'unit' | 'quantityUnit' | 'priceUnit' | 'currencyUnit';

type Price = 'cost' | `${string}${'price' | 'Price' | 'Cost'}`;
type Quantity = 'qty' | 'yard_count' | `${string}${'quantity' | 'Quantity'}`;

type PriceTie<V extends object> = {
  /**
   * Fields without which this one means something else, as a price without its unit. Unless the user has typed it, it
   * goes when they change, and comes back with them. Of a stored record it has to be given anew.
   */
  goesWith: readonly Name<V>[] | false;
  countedIn?: undefined;
};

type QuantityTie<V extends object> = {
  /** The unit of a quantity: unless the user has typed that, it is converted when another unit is chosen. */
  countedIn: Name<V> | false;
  goesWith?: undefined;
};

/** Beside a unit, each price and each quantity says what it belongs to, or that it stands by itself: `false`. */
type Ties<V extends object, K> =
  Extract<keyof V, Unit> extends never
    ? Partial<PriceTie<V> | QuantityTie<V>>
    : K extends Price
      ? PriceTie<V>
      : K extends Quantity
        ? QuantityTie<V>
        : Partial<PriceTie<V> | QuantityTie<V>>;

/** The same for values that no form holds, such as those of a cart. */
export type TiesOf<V extends object> = { readonly [K in Extract<keyof V, Price | Quantity>]-?: Ties<V, K> };

export type FieldOf<
  V extends object,
  S extends object,
  P extends object,
  K extends keyof V & string,
> = Caption<K> &
  Ties<V, K> & {
    initialValue?: V[K];
    /** Turns an entered value into the kept one. */
    normalize?: (value: V[K], previous: V[K] | undefined) => V[K];
    rules?: readonly Rule<NonNullable<V[K]>>[] | ((form: Form<V>) => readonly Rule<NonNullable<V[K]>>[]);
    /** Runs when the user changes the field, while the form still holds the previous value. */
    onChange?: (change: Tools<V, S, P> & { field: Caption; value: V[K] }) => void;
    /** Left out, the field always shows. A hidden one is neither checked nor sent. */
    showIf?: (tools: Tools<V, S, P>) => unknown;
    /**
     * Hides it from who may not see it. What was agreed holds for that user, too: the fields that it goes with are locked.
     */
    isWithheld?: (tools: Tools<V, S, P>) => unknown;
    /** Shows its value, but takes no other. */
    isLocked?: (tools: Tools<V, S, P>) => unknown;
  } & (
    | {
        type?: undefined;
        render: (drawing: Tools<V, S, P> & { field: Caption; input: Input<V[K]> }) => ReactNode;
      }
    | ({ render?: undefined } & Plain<V[K], Tools<V, S, P>>)
  );

export type Field<V extends object = any, S extends object = any, P extends object = any> = {
  [K in keyof V & string]: FieldOf<V, S, P, K>;
}[keyof V & string];

type Name<V> = keyof V & string;

export type Defaults<V extends object, Known> = {
  readonly [K in Name<V>]?: (known: Known, form: Form<V>) => V[K] | null | undefined | false;
};

type Described<V extends object, S extends object, P extends object> = {
  /** What the form is called. */
  name?: string;
  /** Runs once, before the fields are first drawn. */
  init?: (tools: Tools<V, S, P>) => void;
  /**
   * What a field starts with, read from the properties. It is filled in, in this order, in the moment in which it becomes
   * known, if the field is empty then: whoever empties it later, leaves it empty.
   */
  defaults?: Defaults<V, P>;
  /** Runs whenever the host, the store selection or an answer gives new properties; not for the first ones. */
  onPropsChange?: (tools: Tools<V, S, P> & { nextProps: P; props: P; state: S }) => void;
  /**
   * Cards of rows; a row is a field, or two side by side. What isn't named here follows in a card of its own, and the
   * company's own fields in another: without a layout that is the whole form.
   */
  layout?: readonly (readonly (Name<V> | readonly Name<V>[])[])[];
  /** For a form that is no such stack of cards. */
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

/** Wrappers by their property: a form may name one that the form below it has, too. */
const joined = (wrappers: readonly Wrapper[]) =>
  wrappers.filter(
    ({ kind, property }, at) =>
      kind === 'props' || wrappers.findIndex((other) => other.property === property) === at,
  );

/**
 * The same form with more fields: `extendForm(goodsLineFields)<PurchaseLineValues>()({ fields: […] })`. They follow those
 * that are there; one with a name that is there takes its place. A layout is that of all fields.
 */
export const extendForm =
  <V extends object, O extends object>(base: FormDefinition<V, O>) =>
  <Whole extends V, S extends object = {}>() =>
  <const W extends readonly Wrapper[] = [], M extends object = {}>(
    more: {
      composeGpl?: W;
      mapToProps?: (state: RootState) => M;
    } & Described<Whole, S & Initial<Taken<W> & O>, Data<W> & M & O>,
  ): FormDefinition<Whole, O & Taken<W> & object> => {
    const own: FormDefinition = more as never;
    const replacing = (name: string) => own.fields.find((field) => field.name === name);
    const first = base.fields.map((field) => replacing(field.name) ?? field);
    return {
      ...base,
      ...own,
      composeGpl: joined([...(base.composeGpl ?? []), ...(own.composeGpl ?? [])]),
      mapToProps: (state: RootState) => ({ ...base.mapToProps?.(state), ...own.mapToProps?.(state) }),
      init: (tools: Tools<any, any, any>) => {
        base.init?.(tools);
        own.init?.(tools);
      },
      defaults: { ...base.defaults, ...own.defaults },
      onPropsChange: (change: Parameters<NonNullable<FormDefinition['onPropsChange']>>[0]) => {
        base.onPropsChange?.(change);
        own.onPropsChange?.(change);
      },
      fields: [...first, ...own.fields.filter((field) => !first.includes(field))],
    } as never;
  };

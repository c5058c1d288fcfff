import type { ComponentType } from 'react';
import { sameValue } from '@/Utilities/sameValue';
import type { Note } from './useReads';

export type Rule<T = any> = { message: string } & (
  | { required: true }
  /** Both let an empty value pass: only `required` refuses it. */
  | { pattern: RegExp }
  | { check: (value: T) => boolean }
);

/** What the form has to know of a field, whoever draws it. */
type Field = {
  name: string;
  initialValue?: unknown;
  rules?: readonly Rule[] | ((form: any) => readonly Rule[]);
};

export type Checked<V> =
  | { errors?: undefined; message?: undefined; values: V }
  /** `message` is the first one, from top to bottom. */
  | { errors: { [K in keyof V]?: string[] }; message: string; values: Partial<V> };

const nothing = [null, undefined, '', [], {}];

export const isEmpty = (value: unknown) => nothing.some((one) => sameValue(value, one));

/** Texts are trimmed when they leave the form and not while they are typed, which would disturb Chinese input. */
const trimmed = (value: unknown) => (typeof value === 'string' ? value.trim() : value);

function passes(rule: Rule, value: any) {
  if ('required' in rule) return !isEmpty(value);
  if (isEmpty(value)) return true;
  return 'pattern' in rule ? String(value).search(rule.pattern) >= 0 : rule.check(value);
}

/**
 * The values of one form. They live here whether or not their field is on screen, and what was set lies over a
 * field's initial value: a screen can fill its form at any time, before the fields are drawn too.
 */
export class Form<V extends object = any> {
  /** Hears of every change; `typed` tells the user's own from those made by code. */
  onFieldsChange?: (changed: Partial<V>, typed: boolean) => void;

  #values: Partial<V>;
  /** The record that is edited, as the form took it; absent while it is on its way. */
  #record: Partial<V> | undefined = {};
  #fields = new Map<string, Field>();
  #shown = new Set<string>();
  #listeners = new Set<() => void>();

  constructor(values: Partial<V> = {}) {
    this.#values = values;
  }

  getFieldValue = <K extends keyof V & string>(name: K): V[K] | undefined => {
    if (name in this.#values) return this.#values[name];
    return this.#fields.get(name)?.initialValue as V[K] | undefined;
  };

  /** Every value the form holds, shown or not: what a draft keeps. To send a form, take those of `validateFields`. */
  getFieldsValue = (): Partial<V> => this.#all(this.getFieldValue);

  setFieldsValue = (values: Partial<V>) => this.#put(values, false);

  /** Nothing is to be sent before the record that is edited has come. */
  await() {
    this.#record = undefined;
  }

  isFilled = () => !!this.#record;

  /** Takes over a record that is edited; read anew it changes only what the user hasn't. */
  fill(record: Partial<V>) {
    const before: Partial<V> = this.#record ?? {};
    const isTouched = (name: keyof V) => name in this.#values && !sameValue(this.#values[name], before[name]);
    this.#record = record;
    const changes = Object.entries(record).filter(([name]) => !isTouched(name as keyof V));
    this.#values = { ...this.#values, ...Object.fromEntries(changes) };
    this.#report(Object.fromEntries(changes) as Partial<V>, false);
  }

  /** Back to the initial values; all fields when none are named. */
  resetFields = (
    names: readonly (keyof V & string)[] = Object.keys(this.#values) as (keyof V & string)[],
  ) => {
    const kept = { ...this.#values };
    for (const name of names) delete kept[name];
    this.#values = kept;
    this.#report(this.#all(this.getFieldValue, names), false);
  };

  /** Checks the fields on screen; a hidden one blocks nothing and is not among the values. */
  validateFields = (): Checked<V> => {
    if (!this.#record) return { errors: {}, message: '资料还没有加载完，请稍候', values: {} };
    const values: Record<string, unknown> = {};
    const errors: Record<string, string[]> = {};
    let message: string | undefined;
    for (const [name, { rules = [] }] of this.#fields) {
      if (!this.#shown.has(name)) continue;
      const value = trimmed(this.getFieldValue(name as keyof V & string));
      values[name] = value;
      const failed = (typeof rules === 'function' ? rules(this) : rules).filter(
        (rule) => !passes(rule, value),
      );
      if (!failed[0]) continue;
      errors[name] = failed.map((rule) => rule.message);
      message ??= failed[0].message;
    }
    return (message === undefined ? { values } : { errors, message, values }) as Checked<V>;
  };

  subscribe = (listener: () => void) => {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  };

  /** The rest is for the kit, which draws the fields. */

  readonly elements = new WeakMap<object, ComponentType<any>>();

  declare(fields: readonly Field[]) {
    for (const field of fields) this.#fields.set(field.name, field);
    return () => {
      for (const field of fields) if (this.#fields.get(field.name) === field) this.#fields.delete(field.name);
    };
  }

  show(name: string) {
    this.#shown.add(name);
    return () => void this.#shown.delete(name);
  }

  type(name: string, value: unknown) {
    this.#put({ [name]: value } as Partial<V>, true);
  }

  /** The same form for one who notes what is read from it. */
  watched(note: Note): Form<V> {
    const getFieldValue: this['getFieldValue'] = (name) =>
      note(`field ${name}`, () => this.getFieldValue(name));
    return Object.assign(Object.create(this), {
      getFieldValue,
      getFieldsValue: () => this.#all(getFieldValue),
    });
  }

  changed() {
    for (const listener of this.#listeners) listener();
  }

  #all(
    read: this['getFieldValue'],
    names: readonly string[] = [...this.#fields.keys(), ...Object.keys(this.#values)],
  ) {
    return Object.fromEntries(names.map((name) => [name, read(name as keyof V & string)])) as Partial<V>;
  }

  #put(values: Partial<V>, typed: boolean) {
    const names = Object.keys(values) as (keyof V)[];
    // Hooks that run on every new property may set the same again and again.
    if (names.every((name) => name in this.#values && Object.is(this.#values[name], values[name]))) return;
    this.#values = { ...this.#values, ...values };
    this.#report(values, typed);
  }

  #report(changed: Partial<V>, typed: boolean) {
    this.onFieldsChange?.(changed, typed);
    this.changed();
  }
}

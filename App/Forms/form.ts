import type { ComponentType } from 'react';
import { alike, changesIn, isEmpty, isMoved, merge, type Tied, termsOf, valueText } from './merging';
import { Proposals } from './proposals';
import { madeOf } from './sentFields';
import type { Note } from './useReads';

export type Rule<T = any> = { message: string } & (
  | { required: true }
  /** Both let an empty value pass: only `required` refuses it. */
  | { pattern: RegExp }
  | { check: (value: T) => boolean }
);

/** What the form has to know of a field, whoever draws it. */
type Field = Tied & {
  name: string;
  label?: string;
  title?: string;
  initialValue?: unknown;
  isWithheld?: unknown;
  isSent?: false;
  rules?: readonly Rule[] | ((form: any) => readonly Rule[]);
};

/** What the user knows a field by. */
const labelOf = ({ title = '', label = title }: Partial<Field> = {}) => label;

const unitBeside = ({ countedIn }: Partial<Field> = {}, values: Record<string, any>): string | undefined =>
  countedIn && values[countedIn]?.label;

export type Checked<V> =
  | { errors?: undefined; message?: undefined; values: V }
  /** `message` is the first one, from top to bottom. */
  | { errors: { [K in keyof V]?: string[] }; message: string; values: Partial<V> };

/** Texts are trimmed when they leave the form and not while they are typed, which would disturb Chinese input. */
const trimmed = (value: unknown) => (typeof value === 'string' ? value.trim() : value);

export function passes(rule: Rule, value: any) {
  if ('required' in rule) return !isEmpty(value);
  if (isEmpty(value)) return true;
  return 'pattern' in rule ? String(value).search(rule.pattern) >= 0 : rule.check(value);
}

/** Gives the record that is edited as it is by now; nothing once it is gone. */
type Reading<V> = () => Promise<Partial<V> | false | null | undefined>;

/**
 * The values of one form. They live here whether or not their field is on screen, and what was set lies over a
 * field's initial value: a screen can fill its form at any time, before the fields are drawn too.
 */
export class Form<V extends object = any> {
  /** Hears of every change; `typed` tells the user's own from those made by code. */
  onFieldsChange?: (changed: Partial<V>, typed: boolean) => void;

  #values: Partial<V>;
  /** What the form was opened with, such as a line that is changed. */
  readonly #opened: Partial<V>;
  /** The record that is edited, as the server had it last; absent while it is on its way. */
  #record: Partial<V> | undefined = {};
  #read: Reading<V> | null = null;
  #typed = new Set<string>();
  /** What a colleague has changed where the user did so, too, with what it was before. */
  #clashes = new Map<string, unknown>();
  /** The fields that were on screen when the user began to type. */
  #offered: ReadonlySet<string> | undefined;
  #fields = new Map<string, Field>();
  #proposals = new Proposals();
  #shown = new Set<string>();
  /** The fields with a text where a number should be, and what the input is called. */
  #doubts = new Set<{ name: string; label: string }>();
  #sent: { fields: ReadonlyMap<string, Field>; shown: ReadonlySet<string> } | undefined;
  #listeners = new Set<() => void>();
  #enter = (name: string, value: unknown) => this.type(name, value);
  #pointed: { name?: string; times: number } = { times: 0 };

  constructor(values: Partial<V> = {}) {
    this.#values = values;
    this.#opened = values;
    this.#note(values);
  }

  getFieldValue = <K extends keyof V & string>(name: K): V[K] | undefined => {
    if (name in this.#values) return this.#values[name];
    return this.#fields.get(name)?.initialValue as V[K] | undefined;
  };

  /** Every value the form holds, shown or not: what a draft keeps. To send a form, take those of `validateFields`. */
  getFieldsValue = (): Partial<V> => this.#all(this.getFieldValue);

  setFieldsValue = (values: Partial<V>) => this.#put(values, false);

  /**
   * Fills in what holds under these terms, such as the price of a metre: under others a quantity is converted, and a price
   * left open until the user chooses them. What was typed in their place is given up.
   */
  propose = (values: Partial<V>, terms: Partial<V>) => {
    const now = this.getFieldsValue();
    for (const name of Object.keys(values)) this.#typed.delete(name);
    this.#note(values, { ...now, ...terms });
    this.#put(this.#proposals.underNow(values, this.#fields, now) as Partial<V>);
  };

  /** As if the user had chosen it in that field, such as what he has just created for it: whatever follows from it, does. */
  choose = <K extends keyof V & string>(name: K, value: V[K]) => this.#enter(name, value);

  /** Nothing is to be sent before the record that is edited has come. */
  await() {
    this.#record = undefined;
  }

  isFilled = () => !!this.#record;

  /** Takes over the record that is edited. Read anew, it changes only what the user hasn't. */
  fill(record: Partial<V>) {
    const [before, typed] = [this.#record, this.#typed];
    const { filled, clashes } = merge({ before, record, held: this.#values, typed, ...this.#onScreen() });
    // Of a field that was changed twice, the user knows the first value.
    if (before) this.#clashes = new Map([...clashes, ...this.#clashes]);
    this.#record = record;
    this.#note(record);
    const now = { ...this.#values, ...filled };
    // What a colleague has priced by the metre holds no more where the user has chosen kilograms.
    const moved = [...this.#fields.values()].filter(
      (field) => field.name in filled && isMoved(field, record, now),
    );
    const under = moved.map((field) => [field.name, this.#proposals.under(field, now)]);
    this.#values = { ...now, ...Object.fromEntries(under) };
    this.#report(filled as Partial<V>, false);
  }

  /** Where the edited record can be read anew; without it, the form keeps to what it was opened with. */
  follow(read: Reading<V> | null) {
    this.#read = read;
  }

  canRenew = () => !!this.#read;

  /** Reads the edited record anew, and lays the user's own changes over it. */
  renew = async () => {
    const record = await this.#read?.();
    if (!record) throw new Error('这条数据已经不存在，可能已被同事作废');
    this.fill(record);
  };

  /** What the user must know before his own values take the place of a colleague's. */
  clashes = () =>
    [...this.#clashes].flatMap(([name, before]) => {
      const [mine, theirs] = [this.#values[name as keyof V], this.#record?.[name as keyof V]];
      const { fields, shown } = this.#onScreen();
      const [field, label] = [fields.get(name), labelOf(fields.get(name))];
      if (field?.isWithheld && !shown.has(name)) return `${label}已修改`;
      // 300 kilograms may be more than 700 metres.
      const text = (value: unknown, beside: Partial<V> = {}) =>
        [valueText(value), !isEmpty(value) && unitBeside(field, beside)].filter(Boolean).join(' ');
      if (!alike(mine, theirs))
        return `${label}：${text(theirs, this.#record)}（您填写的是：${text(mine, this.getFieldsValue())}）`;
      return this.#typed.has(name) ? [] : `${label}：${valueText(theirs)}（原来是：${valueText(before)}）`;
    });

  /** What the user himself has entered, as a question names it: "金额：100，付款方式：现金". */
  entered = () =>
    [...this.#onScreen().fields]
      .filter(([name]) => this.#typed.has(name) && !isEmpty(this.#values[name as keyof V]))
      .slice(0, 4)
      .map(([name, field]) => `${labelOf(field)}：${valueText(this.#values[name as keyof V])}`)
      .join('，');

  /** The user has been told of all clashes, and keeps what he has. */
  settle() {
    this.#clashes.clear();
  }

  /**
   * Of an input only what the user has changed, for a server that keeps what is absent: nothing of a colleague's is put
   * back, however late he saves.
   *
   *     updateContact({ variables: { input: { id, ...form.changes(values, inputOf) } } })
   */
  changes = <I extends object>(values: Partial<V>, inputOf: (values: Partial<V>) => I) => {
    const [record, now] = [this.#record ?? {}, this.whole(values)];
    const before: Partial<V> = { ...record };
    // The same number, typed for another unit, is another price.
    for (const field of this.#onScreen().fields.values())
      if (this.#typed.has(field.name) && isMoved(field, record, now)) delete before[field.name as keyof V];
    return changesIn<I>(inputOf(before), inputOf(now));
  };

  /** A field as the server had it last. */
  stored = <K extends keyof V & string>(name: K): V[K] | undefined => this.#record?.[name];

  /** For a change that needs all fields: the values, with those of the record that the user isn't shown. */
  whole = (values: Partial<V>): Partial<V> => {
    // What the user's own change has hidden is taken away.
    const { shown } = this.#onScreen();
    const isKept = (name: string) => !shown.has(name) && !this.#offered?.has(name);
    const kept = Object.entries(this.#record ?? {}).filter(([name]) => isKept(name));
    return madeOf(values, (own) => ({ ...(Object.fromEntries(kept) as Partial<V>), ...own }));
  };

  /** What the user has typed for a request to take. */
  toSend = () =>
    [...this.#onScreen().fields.values()].flatMap(({ name, isSent = true }) =>
      isSent && this.#typed.has(name) ? [name] : [],
    );

  /** Whether the user himself has changed it. */
  isTyped = (name: keyof V & string) => this.#typed.has(name);

  /** Whether he has typed a figure beside that unit: 100 metres, or 20 yuan for each. */
  hasTypedIn = (unit: keyof V & string) =>
    [...this.#fields.values()].some(
      (field) =>
        termsOf(field).includes(unit) &&
        this.#typed.has(field.name) &&
        !isEmpty(this.getFieldValue(field.name as keyof V & string)),
    );

  /** Back to the initial values; all fields when none are named. */
  resetFields = (
    names: readonly (keyof V & string)[] = Object.keys(this.#values) as (keyof V & string)[],
  ) => {
    const kept = { ...this.#values };
    for (const name of names) {
      delete kept[name];
      this.#typed.delete(name);
      // Nobody is asked for what was cleared away.
      this.#proposals.make(name, undefined, {});
    }
    this.#values = kept;
    this.#report(this.#all(this.getFieldValue, names), false);
  };

  /** Checks the fields on screen, or some of them; a hidden one blocks nothing and is not among the values. */
  validateFields = (names?: readonly (keyof V & string)[]): Checked<V> => {
    if (!this.#record) return { errors: {}, message: '资料还没有加载完，请稍候', values: {} };
    const values: Record<string, unknown> = {};
    const errors: Record<string, readonly string[]> = {};
    let message: string | undefined;
    const { fields, shown } = this.#onScreen();
    for (const [name, field] of fields) {
      if (names && !names.includes(name as keyof V & string)) continue;
      const isShown = shown.has(name);
      if (isShown) values[name] = trimmed(this.getFieldValue(name as keyof V & string));
      const failed = isShown ? this.#failuresOf(field, values[name]) : this.#lockOf(field);
      if (!failed[0]) continue;
      errors[name] = failed;
      message ??= failed[0];
    }
    return (message === undefined ? { values } : { errors, message, values }) as Checked<V>;
  };

  #failuresOf(field: Field, value: unknown): readonly string[] {
    const { rules = [] } = field;
    const broken = (typeof rules === 'function' ? rules(this) : rules).filter((rule) => !passes(rule, value));
    const [formats, others] = [true, false].map((isFormat) =>
      broken.filter((rule) => 'pattern' in rule === isFormat).map(({ message }) => message),
    );
    // Of what is no number, a rule for numbers doesn't tell the truth.
    const doubts = [...this.#doubts].filter(({ name }) => name === field.name);
    const isGone = (from: object) => this.#proposals.isLeftOpen(field, from, this.getFieldsValue());
    const isLeftOpen =
      // An empty field may not be sent, and the server would keep the price of a metre for a kilogram.
      isGone(this.#record ?? {}) ||
      // The quantity of a line that is changed went with its unit: nobody has taken it out.
      (!!field.countedIn && !this.#typed.has(field.name) && isGone(this.#opened));
    return [
      ...formats!,
      ...doubts.map(({ label }) => `${label}只能填写数字`),
      ...others!,
      ...(isLeftOpen ? [`请填写${labelOf(field)}`] : []),
    ];
  }

  /** The same for a price that the user may not see, and so can't give anew. */
  #lockOf(field: Field): readonly string[] {
    const isStuck = field.isWithheld && isMoved(field, this.#record ?? {}, this.getFieldsValue());
    return isStuck ? [`${labelOf(field)}已经确定，单位不能再修改`] : [];
  }

  subscribe = (listener: () => void) => {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  };

  /** Marks the field where the user has to put something right, until he changes it. */
  point(name: string | undefined) {
    this.#pointed = { name, times: this.#pointed.times + 1 };
    this.changed();
  }

  /** What follows is for `createFormElement`, which draws the fields. */

  /** How often that field was pointed at, where it still is: each time it comes into sight anew. */
  pointedAt = (name: string) => (this.#pointed.name === name ? this.#pointed.times : 0);

  readonly elements = new WeakMap<object, ComponentType<any>>();

  /** `enter` knows what follows from a value. */
  enterWith(enter: (name: string, value: unknown) => void) {
    this.#enter = enter;
  }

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

  /** What stands in that field is no number, until the user puts it right. */
  doubt(name: string, label: string) {
    const doubt = { name, label };
    this.#doubts.add(doubt);
    return () => void this.#doubts.delete(doubt);
  }

  type(name: string, value: unknown) {
    this.#offered ??= new Set(this.#shown);
    this.#typed.add(name);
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

  /** Who leaves the screen while it is being sent has sent the fields that he saw. */
  #onScreen() {
    if (this.#shown.size || !this.#sent) {
      this.#sent = { fields: new Map(this.#fields), shown: new Set(this.#shown) };
    }
    return this.#sent;
  }

  #all(
    read: this['getFieldValue'],
    names: readonly string[] = [...this.#fields.keys(), ...Object.keys(this.#values)],
  ) {
    return Object.fromEntries(names.map((name) => [name, read(name as keyof V & string)])) as Partial<V>;
  }

  /** Values that nobody has typed hold under those that stand beside them. */
  #note(values: Partial<V>, terms: Partial<V> = values) {
    for (const [name, value] of Object.entries(values)) this.#proposals.make(name, value, terms);
  }

  /** Of a proposal it is noted already under which terms it holds. */
  #put(values: Partial<V>, typed?: boolean) {
    const names = Object.keys(values) as (keyof V & string)[];
    // Hooks that run on every new property may set the same again and again.
    if (names.every((name) => name in this.#values && Object.is(this.#values[name], values[name]))) return;
    const before = this.getFieldsValue();
    this.#values = { ...this.#values, ...values };
    const now = this.getFieldsValue();
    if (typed)
      for (const name of names) this.#proposals.enter(this.#fields.get(name) ?? { name }, values[name], now);
    else if (typed === false) this.#note(values, now);
    if (names.some((name) => name === this.#pointed.name)) this.#pointed = { times: this.#pointed.times };
    this.#report(values, !!typed);
    const others = [...this.#fields.values()].filter(({ name }) => !(name in values));
    this.#put(this.#proposals.follow(others, before, now) as Partial<V>);
  }

  #report(changed: Partial<V>, typed: boolean) {
    this.onFieldsChange?.(changed, typed);
    this.changed();
  }
}

/** What an action changes. Returns the given state itself when nothing changes. */
type Rule<State> = (state: State, action: any) => State;

type Table<State> = Record<string, readonly [fields: (...given: any[]) => object, rule?: Rule<State>]>;

type UpperSnake<Name extends string, Done extends string = ''> = Name extends `${infer First}${infer Rest}`
  ? UpperSnake<Rest, `${Done}${First extends Lowercase<First> ? Uppercase<First> : `_${First}`}`>
  : Done;

/** Makes an action, and knows its own, so that a background task can wait for them. */
type Creator<Type extends string, Given extends any[], Fields> = {
  (...given: Given): { type: Type } & Fields;
  type: Type;
  match: (action: { type: string }) => action is { type: Type } & Fields;
};

type Creators<T extends Table<any>> = {
  [Name in keyof T & string]: Creator<UpperSnake<Name>, Parameters<T[Name][0]>, ReturnType<T[Name][0]>>;
};

/** The type of the action that a creator of that name makes. */
export const upperSnake = (name: string) => name.replace(/[A-Z]/g, (letter) => `_${letter}`).toUpperCase();

/** Makes a slice of the store from its start state and a table: creator's name → the action's fields, its rule. */
export function defineSlice<State extends object, const T extends Table<State>>(start: State, table: T) {
  const rules = new Map<string, Rule<State>>();
  const types: Record<string, string> = {};
  const creators: Record<string, unknown> = {};
  for (const [name, [fields, rule]] of Object.entries(table)) {
    const type = upperSnake(name);
    types[type] = type;
    const create = (...given: unknown[]) => ({ ...fields(...given), type });
    creators[name] = Object.assign(create, {
      type,
      match: (action: { type: string }) => action.type === type,
    });
    if (rule) rules.set(type, rule);
  }
  return {
    creators: creators as Creators<T>,
    types: types as { [Name in keyof T & string as UpperSnake<Name>]: UpperSnake<Name> },
    reducer: (state: State = start, action: { type: string }): State =>
      rules.get(action.type)?.(state, action) ?? state,
  };
}

export const merge = <State extends object>(state: State, changes: Partial<State>): State =>
  Object.freeze({ ...state, ...changes });

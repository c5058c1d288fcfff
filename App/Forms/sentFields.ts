import { noop } from '@/Utilities/noop';
import { isEmpty } from './merging';

// What is typed into a field that no request takes is lost without a word: tests hear of it.

let tellLost: ((fields: string[]) => void) | undefined;
export const onFieldsLost = (listener: typeof tellLost) => {
  tellLost = listener;
};

const watched = new WeakMap<object, { bare: object; read: Set<string> }>();

function noting<V extends object>(bare: V, read: Set<string>): V {
  const get = (target: V, name: string | symbol) => {
    read.add(String(name));
    return Reflect.get(target, name);
  };
  const values = new Proxy(bare, { get });
  watched.set(values, { bare, read });
  return values;
}

/** Sends the values of a form. Where tests listen, it watches whether each of these fields is read for that. */
export function sendFields<V extends object, A>(
  fields: readonly string[],
  values: V,
  send: (values: V) => A,
): A {
  if (!tellLost) return send(values);
  const read = new Set<string>();
  const answer = send(noting(values, read));
  const tell = () => {
    const lost = fields.filter((name) => !read.has(name) && !isEmpty(values[name as keyof V]));
    if (lost.length) tellLost!(lost);
  };
  // Where there is nothing to wait for, they are only taken down.
  if (answer instanceof Promise) void answer.then(tell, noop);
  return answer;
}

/** Other values made of them: of those that are only copied, none is sent yet. */
export function madeOf<V extends object, M extends object>(values: V, make: (values: V) => M): M {
  const { bare, read } = watched.get(values) ?? {};
  return bare ? noting(make(bare as V), read!) : make(values);
}

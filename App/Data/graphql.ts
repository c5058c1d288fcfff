import type { TypedDocumentNode } from '@apollo/client';
import { type FragmentDefinitionNode, type OperationDefinitionNode, parse } from 'graphql';
import { loadFragment } from './generated/fragments';
import type { graphql as Typed } from './generated/gql';
import { mixed } from './generated/mixed';
import { narrowings } from './generated/narrowings';
import { writeOut } from './narrowed';
import { wholeDocument } from './wholeDocument';

/** The text in which each fragment is declared. */
const fragments = new Map<string, string>();

/**
 * Declares an operation or a fragment; the generated types know its answer and its variables, so run
 * `npm run generate` after a change. Any operation may name any fragment, wherever that is declared.
 *
 * What it gives at run time is only the text: a start loads hundreds of declarations and sends a dozen.
 */
export const graphql = ((text: string) => {
  for (const [, name] of text.matchAll(/\bfragment (\w+) on \w+\s*\{/g)) fragments.set(name!, text);
  return text;
}) as unknown as typeof Typed;

function once<T>(make: (text: string) => T) {
  const made = new Map<string, T>();
  return (text: string) => {
    if (!made.has(text)) made.set(text, make(text));
    return made.get(text)!;
  };
}

const parsed = once(parse);

const written = once((text) => (text.includes('@narrowed') ? writeOut(text, narrowings) : text));
const textOf = (declared: TypedDocumentNode<any, any>) => written(declared as unknown as string);

function fragment(name: string) {
  if (!fragments.has(name)) loadFragment[name]?.();
  const definitions = parsed(fragments.get(name) ?? '').definitions;
  return definitions.find(
    (part): part is FragmentDefinitionNode => part.kind === 'FragmentDefinition' && part.name.value === name,
  )!;
}

const complete = once((text) =>
  wholeDocument(parsed(text).definitions[0] as OperationDefinitionNode, fragment, mixed),
);

/** The declared operation together with all fragments that it needs, ready to be sent. */
export const documentOf = <R, V>(declared: TypedDocumentNode<R, V>) =>
  complete(textOf(declared)) as TypedDocumentNode<R, V>;

/** The first field that an operation asks for, by which its answer is called. */
export const answerOf = (declared: unknown) => /\w+ [^{]*\{\s*(\w+)/.exec(declared as string)![1]!;

/** The names of the variables without which an operation can't be sent: `$id: ID!`. */
export const neededBy = (declared: TypedDocumentNode<any, any>) =>
  [...textOf(declared).matchAll(/\$(\w+)\s*:\s*[\w[\]!]+(?<=!)(?![\w\]!]|\s*=)/g)].map(([, name]) => name!);

/** The names of the variables that an operation declares. */
export const variablesOf = (declared: TypedDocumentNode<any, any>) =>
  [...textOf(declared).matchAll(/\$(\w+)\s*:/g)].map(([, name]) => name!);

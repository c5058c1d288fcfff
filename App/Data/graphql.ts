import { gql } from '@apollo/client';
import type { DocumentNode, FragmentDefinitionNode } from 'graphql';
import type { graphql as typed } from './generated/gql';

/** Every declared fragment by its name. */
const fragments = new Map<string, FragmentDefinitionNode>();

/**
 * Declares an operation or a fragment; the generated types know its answer and its variables. Fragments are used
 * by their name, wherever they are declared. Run `npm run generate` after a change.
 */
export const graphql = ((source: string): DocumentNode => {
  const document = gql(source);
  for (const part of document.definitions) {
    if (part.kind === 'FragmentDefinition') fragments.set(part.name.value, part);
  }
  return document;
}) as typeof typed;

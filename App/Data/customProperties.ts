import type { PropertyModel } from './generated/graphql';
import { graphql } from './graphql';
import { query } from './query';

const document = graphql(`
  query properties($attachedModel: PropertyModel!) {
    properties(attachedModel: $attachedModel) {
      nodes { id name }
    }
  }
`);

/** The plain text fields that the company has given to one kind of record. */
export const customProperties = <const P extends string>(property: P, attachedModel: PropertyModel) =>
  query({ property, document, variables: () => ({ attachedModel }) });

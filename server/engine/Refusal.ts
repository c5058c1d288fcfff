import { GraphQLError } from 'graphql';

/** An error that the company answers on purpose; callers read its numeric `code` beside the message. */
export class Refusal extends GraphQLError {
  /** `more`: what callers read beside the message, such as the codes that it is about. */
  constructor(message: string, code?: number, more: Record<string, unknown> = {}) {
    super(message, { extensions: code === undefined ? more : { code, ...more } });
  }
}

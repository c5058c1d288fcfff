import { GraphQLError } from 'graphql';

/** An error that the company answers on purpose; callers read its numeric `code` beside the message. */
export class Refusal extends GraphQLError {
  constructor(message: string, code?: number) {
    super(message, { extensions: code === undefined ? {} : { code } });
  }
}

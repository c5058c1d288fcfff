import { setTimeout } from 'node:timers/promises';
import { type GraphQLSchema, validate } from 'graphql';
import type { Plugin } from 'graphql-yoga';
import { readKnown } from './engine/contract.ts';
import { Refusal } from './engine/Refusal.ts';

/** What happens to an operation instead of, or before, its answer. */
type Interference = {
  /** Waits that many milliseconds first, or until something has happened. */
  delay?: number | Promise<unknown>;
  /** Never answers. */
  hang?: true;
  /** Does the work, then loses the connection before the answer is out. */
  lost?: true;
  /** Refuses with this code and message. */
  code?: number;
  message?: string;
  /** How many operations; all that follow when it is `Infinity`. */
  times?: number;
};

/** What a caller meets when the server can't be reached; a port closes the socket instead. */
export class NoConnection extends TypeError {
  constructor() {
    super('Failed to fetch');
  }
}

/** One sending of a request; its answer may get lost on the way back. */
export type Delivery = { lost?: boolean };

export type Received = { operation: string; variables: Record<string, any>; at: number };

let certain: GraphQLSchema | undefined;

/** Lets tests count what the server was asked, and make it slow, deaf or unwilling. */
export class Hooks {
  /** All operations since the last reset, oldest first. */
  readonly log: Received[] = [];
  /** As if the server were switched off. */
  down = false;
  /** Makes a change again that comes a second time, as a server does that doesn't know the keys of changes. */
  forgetful = false;
  /** Refuses what is only guessed of a company's server, as one may that doesn't know it. */
  strict = false;
  readonly #waiting: { operation?: string; interference: Interference; left: number }[] = [];

  /** The next operation of this name, or any next one, meets this. */
  next(interference: Interference, operation?: string) {
    this.#waiting.push({ operation, interference, left: interference.times ?? 1 });
  }

  /** The next operation of this name is answered once the function is called that this gives. */
  hold(operation: string, interference: Omit<Interference, 'delay'> = {}) {
    const { promise, resolve } = Promise.withResolvers<void>();
    this.next({ ...interference, delay: promise }, operation);
    return resolve;
  }

  count(operation: string) {
    return this.log.filter((received) => received.operation === operation).length;
  }

  /** What the last operation of this name was sent with. */
  asked(operation: string): Record<string, any> {
    return this.log.findLast((received) => received.operation === operation)?.variables ?? {};
  }

  reset() {
    this.log.length = 0;
    this.#waiting.length = 0;
    this.down = false;
    this.forgetful = false;
    this.strict = false;
  }

  readonly plugin: Plugin<{ delivery: Delivery }> = {
    onExecute: async ({ args, setResultAndStopExecution }) => {
      const unknown = this.strict ? validate((certain ??= readKnown()), args.document) : [];
      if (unknown.length) return setResultAndStopExecution({ errors: unknown });
      const operation = args.operationName ?? nameOf(args.document) ?? '';
      this.log.push({ operation, variables: args.variableValues ?? {}, at: Date.now() });
      const met = this.#waiting.find((each) => each.left > 0 && (each.operation ?? operation) === operation);
      if (!met) return;
      met.left--;
      const { delay, hang, lost, code, message } = met.interference;
      if (hang) await new Promise(() => {});
      await (typeof delay === 'number' ? setTimeout(delay) : delay);
      if (lost) args.contextValue.delivery.lost = true;
      if (code !== undefined || message) {
        setResultAndStopExecution({ data: null, errors: [new Refusal(message ?? '操作失败', code)] });
      }
    },
  };
}

function nameOf(document: { definitions: readonly any[] }): string | undefined {
  return document.definitions.find(({ kind }) => kind === 'OperationDefinition')?.name?.value;
}

/** Why a request failed: the server's refusal, or that no answer came. */
export class RequestError extends Error {
  override readonly name = 'RequestError';
  /** The server's number for the refusal; 0 when there is none. */
  readonly code: number;
  readonly extensions: Record<string, unknown>;

  constructor(message: string, code = 0, extensions: Record<string, unknown> = {}) {
    super(message);
    this.code = code;
    this.extensions = extensions;
  }
}

/** The server doesn't know a name in the question, so it has looked at none of it. */
export class UnknownName extends RequestError {}

/** Asks for something useful that not every server may know: then there is nothing. */
export async function ifKnown<T>(ask: () => Promise<T> | T): Promise<T | undefined> {
  try {
    return await ask();
  } catch (error) {
    if (error instanceof UnknownName) return undefined;
    throw error;
  }
}

/** Nothing came back, not even a refusal. */
export class NoAnswer extends RequestError {}

/** The same after a change: nobody knows whether the server has made it. */
export class LostAnswer extends NoAnswer {}

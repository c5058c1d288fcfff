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

/** Nothing came back, not even a refusal. */
export class NoAnswer extends RequestError {}

/** The same after a change: nobody knows whether the server has made it. */
export class LostAnswer extends NoAnswer {}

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

/** Nobody knows whether the server has done what it was asked. */
export class NoAnswer extends RequestError {}

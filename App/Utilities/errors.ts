/** What a failed request rejects with, as far as its texts and codes are read; anything else may come too. */
type Failure = { message?: unknown; code?: unknown; extensions?: unknown };

const read = (error: unknown): Failure =>
  typeof error === 'object' && error ? error : { message: typeof error === 'string' ? error : '' };

/** How phones and browsers say that no answer came. */
const noAnswer = /network request failed|failed to fetch|load failed|networkerror|abort/i;

/** A text for the user, never empty. */
export function getErrorMessage(error: unknown): string {
  const { message } = read(error);
  if (typeof message !== 'string' || !message.trim()) return '操作失败，请稍后重试';
  return noAnswer.test(message) ? '网络连接失败，请检查您的网络状态' : message;
}

/** The server's number for a refusal (40003: other records depend on the record); 0 when it gave none. */
export function getErrorMessageCode(error: unknown): number {
  return Number(read(error).code) || 0;
}

/** The server's number for a refusal as text; empty when there is none. */
export function getErrorCode(error: unknown): string {
  return String(getErrorMessageCode(error) || '');
}

/** What the server said beside the message, for example the conflicting codes at `['variantCodes']`. */
export function getErrorExtensions(error: unknown, path: string[]): unknown {
  return path.reduce<unknown>(
    (value, key) => (value as Record<string, unknown> | null | undefined)?.[key],
    read(error).extensions,
  );
}

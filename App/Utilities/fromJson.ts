/** What a JSON text says; undefined for none, and for a broken one. */
export function fromJson(text: string | null | undefined): any {
  try {
    return JSON.parse(text ?? '');
  } catch {
    return undefined;
  }
}

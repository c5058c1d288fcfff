import { fetchQrcodeUrl } from '@/Data/shortLinks';
import { plainSigns } from '@/Utilities/numbers';

/** What a code says: its plain text, or a kind of record and an id, as in `Shipment$7`. */
export type Code = { kind?: string; id: string };

/** Documents bear the company's address before their code, older ones a former address: what stands there says nothing. */
export function parseCode(text: string): Code | undefined {
  const code = plainSigns(text.slice(text.indexOf('?') + 1).trim());
  if (!code || code.includes('://')) return undefined;
  const [, kind, id] = /^(\w+)\$(.+)$/.exec(code) ?? [];
  return kind && id ? { kind, id } : { id: code };
}

/** The same for any text that a label may bear, a short link among them. */
export const readCode = async (text: string) => parseCode(await fetchQrcodeUrl(text));

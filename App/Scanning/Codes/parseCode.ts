import { SITE_URL } from '@/Platform/settings';
import { plainSigns } from '@/Utilities/numbers';

/** What a code says: its plain text, or a kind of record and an id, as in `Shipment$7`. */
export type Code = { kind?: string; id: string };

/** Documents bear the company's address before their code; other addresses say nothing. */
export function parseCode(text: string): Code | undefined {
  const site = `${SITE_URL}?`;
  const code = text.startsWith(site) ? text.slice(site.length) : plainSigns(text.trim());
  if (!code || code.includes('://')) return undefined;
  const [, kind, id] = /^(\w+)\$(.+)$/.exec(code) ?? [];
  return kind && id ? { kind, id } : { id: code };
}

import { SHORT_LINK_URL } from '@/Platform/settings';
import { getRequest } from './connection/http';

/** The letters by which a short link is told from other codes. */
const MARKER = 'kvr';

/** What a scanned text stands for: the long text behind a short link, else the text itself. */
export async function fetchQrcodeUrl(text = ''): Promise<string> {
  if (!text.includes(MARKER)) return text;
  const { longUrl } = await getRequest(`${SHORT_LINK_URL}s_restore?=&url=${encodeURIComponent(text)}`);
  if (typeof longUrl !== 'string' || !longUrl) throw new Error('当前二维码没有相匹配的信息');
  return longUrl;
}

/** Fetches and reads an answer, or rejects when both together take longer than that many milliseconds. */
export async function fetchWithin<T>(
  patience: number,
  url: string,
  request: RequestInit,
  read: (response: Response) => Promise<T>,
): Promise<T> {
  const givenUp = new AbortController();
  const timer = setTimeout(() => givenUp.abort(), patience);
  try {
    return await read(await fetch(url, { ...request, signal: givenUp.signal }));
  } finally {
    clearTimeout(timer);
  }
}

/** For REST services and devices. */
export const patience = 10_000;
export const fresh = { 'Cache-Control': 'no-cache' };

async function exchange(url: string, request: RequestInit): Promise<any> {
  try {
    return await fetchWithin(patience, url, request, (response) => response.json());
  } catch (error) {
    console.warn(url, error);
    throw error;
  }
}

/** The JSON document at an address, whatever the HTTP status says. */
export const getRequest = <T = any>(url: string, headers: Record<string, string> = {}): Promise<T> =>
  exchange(url, { headers: { ...fresh, ...headers } });

/** Sends JSON to a device on the local network. Rejects with its whole reply unless that tells of a success. */
export async function postRequest<T = any>(url: string, body: unknown): Promise<T> {
  const reply = await exchange(url, { method: 'POST', headers: fresh, body: JSON.stringify(body) });
  if (reply?.success !== true) throw reply;
  return reply.data;
}

import { fromJson } from '@/Utilities/fromJson';

/** No answer has come in time. Whoever was asked may still do what he was told. */
export class TimedOut extends Error {}

type Read<T> = (response: Response, heard: () => void) => Promise<T>;

/**
 * Fetches and reads an answer, or rejects when nothing has been heard for that many milliseconds. Who reads an answer at one
 * go hears nothing until its end; `textOf` tells of each part, so that a long one may take its time on a slow line.
 */
export async function fetchWithin<T>(
  patience: number,
  url: string,
  request: RequestInit,
  read: Read<T>,
): Promise<T> {
  const givenUp = new AbortController();
  let timer: ReturnType<typeof setTimeout>;
  const heard = () => {
    clearTimeout(timer);
    timer = setTimeout(() => givenUp.abort(), patience);
  };
  heard();
  try {
    const response = await fetch(url, { ...request, signal: givenUp.signal });
    heard();
    return await read(response, heard);
  } catch (error) {
    throw givenUp.signal.aborted ? new TimedOut('aborted') : error;
  } finally {
    clearTimeout(timer!);
  }
}

export const textOf: Read<string> = async (response, heard) => {
  if (!response.body) return response.text();
  const parts = response.body.getReader();
  const decoder = new TextDecoder();
  let text = '';
  for (;;) {
    const { done, value } = await parts.read();
    if (done) return text + decoder.decode();
    heard();
    text += decoder.decode(value, { stream: true });
  }
};

/** For REST services and devices. */
export const patience = 10_000;
export const fresh = { 'Cache-Control': 'no-cache' };

async function exchange<T>(url: string, request: RequestInit, read: (response: Response) => Promise<T>) {
  try {
    return await fetchWithin(patience, url, request, read);
  } catch (error) {
    console.warn(url, error);
    throw error;
  }
}

/** The JSON document at an address, whatever the HTTP status says. */
export const getRequest = <T = any>(url: string, headers: Record<string, string> = {}): Promise<T> =>
  exchange(url, { headers: { ...fresh, ...headers } }, (response) => response.json());

/**
 * Sends JSON to a device on the local network. Each maker's reply is another one, or none: only `success: false` is a
 * refusal, and rejects with the whole reply.
 */
export async function postRequest<T = any>(url: string, body: unknown): Promise<T | undefined> {
  const request = { method: 'POST', headers: fresh, body: JSON.stringify(body) };
  const reply = fromJson(await exchange(url, request, (response) => response.text()));
  if (reply?.success === false) throw reply;
  return reply?.data;
}

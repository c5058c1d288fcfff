import { TRACKER_TOKEN, TRACKER_URL } from '@/Platform/settings';
import { fetchWithin, fresh, patience } from './http';

type Ids = { XETCID: string; XETUID: string };

/** For which company and staff member usage events are counted. There is one in the process. */
export class EventTrackerIdentity {
  static #only?: EventTrackerIdentity;
  #ids?: Ids;

  constructor() {
    EventTrackerIdentity.#only ??= this;
    return EventTrackerIdentity.#only;
  }

  static ShareInstance = () => new EventTrackerIdentity();

  setXET(ids: Ids) {
    this.#ids = ids;
  }

  getXET() {
    return this.#ids;
  }

  clearXET() {
    this.#ids = undefined;
  }
}

/** Reports a usage event such as { event: 'open', payload: {} }. Without an identity nothing is sent. */
export function trackerRequest(body: { event: string; payload: object }): Promise<void> | undefined {
  const ids = EventTrackerIdentity.ShareInstance().getXET();
  if (!ids) return undefined;
  const headers = {
    ...fresh,
    'content-type': 'application/json',
    Authorization: TRACKER_TOKEN,
    'X-ET-CID': ids.XETCID,
    'X-ET-UID': ids.XETUID,
    'X-ET-PLATFORM': 'APP',
  };
  return fetchWithin(
    patience,
    TRACKER_URL,
    { method: 'POST', headers, body: JSON.stringify(body) },
    async () => undefined,
  ).catch((error) => console.warn('tracker', error));
}

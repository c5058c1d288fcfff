type Listener = (event: { context: { downloadProgress: number } }) => void;

/** The hot-update service. It is switched off until a test offers an update. */
export let isEnabled = false;
export const isEmbeddedLaunch = true;
export const reloadAsync = jest.fn(async () => {});

let offered: string | undefined;
let download = Promise.withResolvers<void>();
const listeners = new Set<Listener>();

export const checkForUpdateAsync = async () => ({
  isAvailable: !!offered,
  manifest: offered && { id: offered },
});
export const fetchUpdateAsync = () => download.promise;
export function addUpdatesStateChangeListener(listener: Listener) {
  listeners.add(listener);
  return { remove: () => listeners.delete(listener) };
}

/** Offers an update whose download the test then steers. */
export function offer(id: string) {
  isEnabled = true;
  offered = id;
  download = Promise.withResolvers();
  return {
    arrive(downloadProgress: number) {
      for (const listener of listeners) listener({ context: { downloadProgress } });
    },
    finish: download.resolve,
    fail: () => download.reject(new Error('connection lost')),
  };
}

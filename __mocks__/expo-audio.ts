/** A loudspeaker for tests. It notes the names of the files it plays; each ends after a tenth of a second. */
export const heard: string[] = [];

export const setAudioModeAsync = async () => {};

type Status = { didJustFinish?: boolean; error?: string };

export function createAudioPlayer({ testUri }: { testUri: string }) {
  const listeners = new Set<(status: Status) => void>();
  return {
    seekTo: async () => {},
    addListener(_: string, listener: (status: Status) => void) {
      listeners.add(listener);
      return { remove: () => listeners.delete(listener) };
    },
    play() {
      heard.push(testUri.replace(/.*\/|\.\w+$/g, ''));
      setTimeout(() => {
        for (const listener of listeners) listener({ didJustFinish: true });
      }, 100);
    },
  };
}

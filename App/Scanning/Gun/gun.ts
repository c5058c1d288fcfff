/** What a code gun is known by, where people type as well. */
export const gun = {
  /** No hand types so many letters … */
  letters: 6,
  /** … without a pause of so many milliseconds. */
  pause: 50,
  /** A busy gun may pause longer in the middle of a code … */
  longPause: 350,
  /** … but its next letter, or the enter key, comes by then. */
  longestPause: 1000,
};

export type GunProps = {
  onRead: (text: string) => void;
  /** Whether the keys of the gun arrive here: another field may have taken them. */
  onListening?: (listening: boolean) => void;
  /** Tells a code that needs no further letter. */
  isWhole?: (text: string) => boolean;
};

/** The field for typed codes hears the gun itself. */
export const codeField = 'codeField';

/** What a code gun is told by. */
export const gun = {
  /** No hand types so many letters … */
  letters: 6,
  /** … without ever pausing for so many milliseconds. */
  silence: 50,
};

export type GunProps = {
  onRead: (text: string) => void;
  /** Whether the keys of the gun arrive here: another field may have taken them. */
  onListening?: (listening: boolean) => void;
  /** Where nothing else can be typed, a read may be shorter and its keys slower. */
  letters?: number;
  silence?: number;
};

/** Label printers set eight dots to a millimetre. */
export const DOTS = 8;

type Print = {
  /** Of the paper, in millimetres. */
  width: number;
  height: number;
  /** Where the picture begins, in dots. */
  x: number;
  y: number;
  /** A byte for each dot of the picture, from black to white, line by line. */
  greys: Uint8Array;
  /** Dots in a line. */
  across: number;
  copies: string;
};

const ascii = (text: string) => Uint8Array.from(text, (letter) => letter.charCodeAt(0));

/** Eight dots to a byte. A clear bit prints a dot, so what fills up the last byte of a line is set. */
function bitmap(greys: Uint8Array, across: number) {
  const bytes = Math.ceil(across / 8);
  const dots = new Uint8Array((bytes * greys.length) / across).fill(0xff);
  for (let at = 0; at < greys.length; at += 1) {
    if (greys[at]! >= 128) continue;
    const column = at % across;
    dots[((at - column) / across) * bytes + (column >> 3)]! -= 0x80 >> (column & 7);
  }
  return { bytes, dots };
}

/** A picture in TSPL, the language of label printers. */
export function tspl({ width, height, x, y, greys, across, copies }: Print): Uint8Array {
  const { bytes, dots } = bitmap(greys, across);
  const lines = greys.length / across;
  const before = ascii(`SIZE ${width} mm,${height} mm\r\nCLS\r\nBITMAP ${x},${y},${bytes},${lines},0,`);
  const after = ascii(`\r\nPRINT 1,${copies}\r\n`);
  const all = new Uint8Array(before.length + dots.length + after.length);
  all.set(before);
  all.set(dots, before.length);
  all.set(after, before.length + dots.length);
  return all;
}

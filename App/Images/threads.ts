/** The points of a cubic curve: its start, two handles and its end. */
type Curve = readonly [number, number, number, number, number, number, number, number];

/** Threads side by side, from one curve over to another: the band that runs through all pictures. */
export function threads(from: Curve, to: Curve, count: number) {
  return Array.from({ length: count }, (_, thread) => {
    const part = thread / (count - 1);
    const [x, y, ...rest] = from.map((start, i) => (start + (to[i]! - start) * part).toFixed(1));
    return `M${x} ${y}C${rest.join(' ')}`;
  }).join('');
}

/** A thread that goes on from where the pen is in even waves, each `length` long and twice `height` high. */
export function wave(length: number, height: number, waves: number) {
  return `q${length / 4} ${-2 * height} ${length / 2} 0${`t${length / 2} 0`.repeat(2 * waves - 1)}`;
}

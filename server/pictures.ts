import { crc32, deflateSync } from 'node:zlib';

export type Colour = [red: number, green: number, blue: number];

/** A PNG file of what `colourAt` gives for each point. */
export function png(width: number, height: number, colourAt: (x: number, y: number) => Colour) {
  const rows = Buffer.alloc((width * 3 + 1) * height);
  for (let y = 0, at = 0; y < height; y++) {
    at++;
    for (let x = 0; x < width; x++) {
      const colour = colourAt(x, y);
      rows[at++] = colour[0];
      rows[at++] = colour[1];
      rows[at++] = colour[2];
    }
  }
  const head = Buffer.alloc(13);
  head.writeUInt32BE(width, 0);
  head.writeUInt32BE(height, 4);
  head.set([8, 2], 8);
  const signature = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]);
  return Buffer.concat([signature, chunk('IHDR', head), chunk('IDAT', deflateSync(rows)), chunk('IEND')]);
}

function chunk(type: string, data = Buffer.alloc(0)) {
  const body = Buffer.concat([Buffer.from(type), data]);
  const frame = Buffer.alloc(body.length + 8);
  frame.writeUInt32BE(data.length, 0);
  frame.set(body, 4);
  frame.writeUInt32BE(crc32(body), body.length + 4);
  return frame;
}

const clamp = (value: number) => Math.max(0, Math.min(255, Math.round(value)));
const shade = ([red, green, blue]: Colour, light: number): Colour => [
  clamp(red * light),
  clamp(green * light),
  clamp(blue * light),
];
const mix = (a: Colour, b: Colour, share: number): Colour => [
  clamp(a[0] + (b[0] - a[0]) * share),
  clamp(a[1] + (b[1] - a[1]) * share),
  clamp(a[2] + (b[2] - a[2]) * share),
];

function parse(hex: string): Colour {
  const value = Number.parseInt(hex, 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
}

/** How much of the second colour a pattern shows at a point; one repeat is 1 × 1. */
const motifs: Record<string, (x: number, y: number) => number> = {
  plain: () => 0,
  stripe: (x) => Number(x % 1 < 0.35),
  check: (x, y) => (Number(x % 1 < 0.4) + Number(y % 1 < 0.4)) / 2,
  dot: (x, y) => {
    const shifted = (x + (Math.floor(y) % 2) / 2) % 1;
    return Number(Math.hypot(shifted - 0.5, (y % 1) - 0.5) < 0.2);
  },
  flower: (x, y) => {
    const [across, down] = [((x + (Math.floor(y) % 2) / 2) % 1) - 0.5, (y % 1) - 0.5];
    const radius = Math.hypot(across, down);
    return Number(radius < 0.22 + 0.14 * Math.cos(5 * Math.atan2(down, across))) * (radius < 0.07 ? 0.3 : 1);
  },
  wave: (x, y) => Number((y + 0.2 * Math.sin(x * 2 * Math.PI)) % 1 < 0.4),
};

/** Over and under of the threads, as light. */
const weaves: Record<string, (x: number, y: number) => number> = {
  plain: (x, y) => ((x + y) % 2 ? 0.94 : 1.04),
  twill: (x, y) => ((x + y) % 4 < 2 ? 0.92 : 1.05),
  satin: (x, y) => ((x * 2 + y) % 5 === 0 ? 0.95 : 1.02),
};

const drawn = new Map<string, Buffer<ArrayBuffer>>();

/**
 * A piece of cloth as its name describes it, such as `cloth-twill-check-1f3a5f-e8d5b7.png`: weave, motif and colours;
 * as high as a phone when it begins with `poster`. `width` gives a smaller copy. It hangs in soft folds, so that plain
 * colours don't look like paint.
 */
export function drawCloth(name: string, width = 480) {
  const [, shape, weave, motif, ground, figure] =
    /^(cloth|poster)-(\w+)-(\w+)-([\da-f]{6})-([\da-f]{6})\.png$/.exec(name) ?? [];
  if (!weaves[weave] || !motifs[motif]) return undefined;
  const key = `${name} ${width}`;
  const known = drawn.get(key);
  if (known) return known;
  const height = shape === 'poster' ? Math.round(width * 2.1) : width;
  const [first, second] = [parse(ground), parse(figure)];
  const repeat = width / (shape === 'poster' ? 3 : 6);
  const picture = png(width, height, (x, y) => {
    const fold =
      1 + 0.09 * Math.sin((x * 1.7 + y) / (width / 9)) + 0.05 * Math.sin((x - y * 0.6) / (width / 17));
    const colour = mix(first, second, motifs[motif](x / repeat, y / repeat));
    return shade(colour, fold * weaves[weave](x >> 1, y >> 1));
  });
  drawn.set(key, picture);
  return picture;
}

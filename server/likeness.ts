import { createRequire } from 'node:module';
import type { Company } from './engine/company.ts';
import type { Row } from './engine/records.ts';
import { drawCloth } from './pictures.ts';

// Finds records by a photo: two pictures are alike when they show about the same colours in the same shares. That holds
// for a smaller copy, for another crop and in another light, and needs no training.

type Pixels = { width: number; height: number; data: Uint8Array };
type Decoders = Record<string, (file: Uint8Array) => Pixels>;

/** Takes a while to load, and only a search by photo needs it. */
let decoders: Decoders | undefined;

function decode(file: Uint8Array): Pixels {
  decoders ??= createRequire(`${process.cwd()}/package.json`)('jimp-compact').decoders as Decoders;
  return decoders[file[0] === 0x89 ? 'image/png' : 'image/jpeg'](Buffer.from(file));
}

/** The colour space in so many steps each way. */
const steps = 4;
const samples = 1500;

/** The share of each colour; one between two steps counts to both, so that a little more light changes little. */
function coloursIn({ width, height, data }: Pixels) {
  const shares = new Float64Array(steps ** 3);
  const stride = Math.max(1, Math.floor((width * height) / samples));
  const weight = stride / (width * height);
  for (let at = 0; at < width * height; at += stride) {
    const place = [0, 1, 2].map((channel) => (data[at * 4 + channel] / 255) * (steps - 1));
    for (let corner = 0; corner < 8; corner++) {
      let [index, part] = [0, weight];
      for (const [axis, value] of place.entries()) {
        const upper = (corner >> axis) & 1;
        const low = Math.min(Math.floor(value), steps - 2);
        index = index * steps + low + upper;
        part *= upper ? value - low : 1 - value + low;
      }
      shares[index] += part;
    }
  }
  return shares;
}

type Picture = { file: Uint8Array; colours?: Float64Array };

function look(file: Uint8Array): Picture {
  try {
    return { file, colours: coloursIn(decode(file)) };
  } catch {
    // Whatever it is, it may still be the very same file.
    return { file };
  }
}

const known = new WeakMap<Uint8Array, Picture>();

function pictureAt(company: Company, url: string) {
  const name = url.replace(/^.*\/files\//, '');
  const file = company.files.get(name)?.bytes ?? drawCloth(name, 96);
  if (!file) return undefined;
  const picture = known.get(file) ?? look(file);
  known.set(file, picture);
  return picture;
}

function areAlike(one: Picture, other: Picture) {
  if (!one.colours || !other.colours) return Buffer.compare(one.file, other.file) === 0;
  const common = one.colours.map((share, at) => Math.min(share, other.colours![at]));
  return common.reduce((sum, share) => sum + share, 0) > 0.83;
}

let asked: { photo: string; picture: Picture } | undefined;

/** Whether one of the pictures is like the photo, which comes as a data address. */
export function looksLike(company: Company, pictures: readonly Row[], photo: string) {
  if (asked?.photo !== photo)
    asked = { photo, picture: look(Buffer.from(photo.replace(/^data:.*?,/, ''), 'base64')) };
  const { picture } = asked;
  return pictures.some(({ url }) => {
    const other = pictureAt(company, url);
    return !!other && areAlike(picture, other);
  });
}

/** Finds records by a photo of one of the pictures that lie there. */
export const byPhoto =
  (...places: string[]) =>
  (row: Row, photo: string, company: Company) =>
    looksLike(
      company,
      places.flatMap((place) => company.list(row, place)),
      photo,
    );

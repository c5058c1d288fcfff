import { create } from 'qrcode';
import { SITE_URL } from '../App/Platform/settings.ts';
import type { Company } from './engine/company.ts';
import type { Row } from './engine/records.ts';
import { type Colour, png } from './pictures.ts';
import { balance } from './rules/quantities.ts';

type Labelled = 'BatchCloth' | 'Package' | 'Product' | 'ProductVariant' | 'Production';

/** The types whose records have labels, by their place in the REST interface. */
export const labelled: Record<string, Labelled> = {
  batch_cloths: 'BatchCloth',
  packages: 'Package',
  products: 'Product',
  product_variants: 'ProductVariant',
  productions: 'Production',
};

/** Letters three dots wide and five high, an octal digit for each line of dots. */
const alphabet = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ-./:';
const dots = [
  '75557 26227 71747 71717 55711 74717 74757 71222 75757 75717 25755 65656 34443 65556 74647 74644 34553 55755 72227',
  '11152 55655 44447 57755 65555 25552 65644 25573 65655 34216 72222 55557 55552 55775 55255 55222 71247',
  '00700 00002 11244 02020',
].flatMap((line) => line.split(' '));

const isDot = (text: string, column: number, line: number) => {
  const digit = dots[alphabet.indexOf(text[Math.floor(column / 4)])]?.[line];
  return column % 4 < 3 && !!digit && ((Number(digit) >> (2 - (column % 4))) & 1) === 1;
};

/** Stands before every code that names its kind of record. */
export const site = `${SITE_URL}?`;

const nameOf = (variant: Row | undefined, company: Company) =>
  variant ? [company.read(variant, 'name'), company.read(variant, 'variantCode')] : [];

/** What stands on a record's label: the text of its code, and lines beside it. In letters of `alphabet`. */
const contents: Record<Labelled, (row: Row, company: Company) => [code: string, ...lines: string[]]> = {
  BatchCloth: (row, company) => {
    const { value, unit } = balance(row);
    return [
      row.code,
      row.code,
      ...nameOf(company.read(row, 'productVariant'), company),
      `${value} ${{ meter: 'M', yard: 'Y', kg: 'KG', piece: 'PCS' }[unit]}`,
      row.width && `W ${row.width}`,
      row.gramWeight && `G ${row.gramWeight}`,
      row.dyeVat?.value,
    ];
  },
  Package: (row, company) => [`P$${row.id}`, `NO. ${row.number}`, `${company.read(row, 'batchCount')} PCS`],
  Product: (row) => [`${site}Product$${row.id}`, row.name],
  ProductVariant: (row, company) => [`${site}Product$${row.id}`, ...nameOf(row, company)],
  Production: (row) => [`${site}Production$${row.id}`, row.sn],
};

const black: Colour = [0, 0, 0];
const white: Colour = [255, 255, 255];

/** A label in black and white: its code at the left, the lines beside it. */
export function drawLabel(company: Company, row: Row, width: number, height: number) {
  const [code, ...lines] = contents[row.__typename as Labelled](row, company);
  const { size, data } = create(code).modules;
  const margin = Math.round(height * 0.08);
  const edge = Math.floor(Math.min(height - 2 * margin, width / 2 - margin) / size) * size;
  const texts = lines.filter(Boolean).map((line) => line.toUpperCase());
  const left = Math.round(edge + 2 * margin);
  const longest = Math.max(...texts.map((text) => text.length), 1);
  const dot = Math.max(
    1,
    Math.floor(Math.min((width - left - margin) / (longest * 4), edge / (texts.length * 7))),
  );
  return png(width, height, (x, y) => {
    if (x < margin || y < margin) return white;
    if (x < left) {
      const column = Math.floor(((x - margin) / edge) * size);
      const row = Math.floor(((y - margin) / edge) * size);
      return column < size && row < size && data[row * size + column] ? black : white;
    }
    const down = Math.floor((y - margin) / dot);
    const text = texts[Math.floor(down / 7)];
    return text && isDot(text, Math.floor((x - left) / dot), down % 7) ? black : white;
  });
}

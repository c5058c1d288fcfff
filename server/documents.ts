/*
 * Turns inspected rolls and the items of shipments and offers into PNG tables. The two exported
 * draw functions read the company's records into plain texts; from there on a sheet knows only its
 * title, facts, columns and rows. `sheet` breaks the texts into lines and lays them out as an SVG
 * string, without records or renderer, and `drawSheet` renders that string. Text widths are
 * estimated, not measured.
 */
import { createRequire } from 'node:module';
import type { Company } from './engine/company.ts';
import type { Row } from './engine/records.ts';
import { label, measured } from './rules/batchCloths.ts';
import { asLine, asText, balance, inUnit } from './rules/quantities.ts';
import { picked } from './rules/spotOrders.ts';

type Text = string | number | null | undefined;
type Cell = (roll: Row, company: Company) => Text;

/** The columns of a quality report, by the names that the app asks for. */
const columns: Record<string, [title: string, width: number, cell: Cell]> = {
  vat_num: ['缸号', 60, ({ dyeVat }) => dyeVat?.vatNum],
  number: ['编号', 120, ({ code }) => code],
  vat_count: ['卷号', 50, ({ dyeVat }) => dyeVat?.vatCount],
  level: ['等级', 50, (roll, company) => company.read(roll, 'qcLevel.name')],
  score: ['得分', 50, ({ fpsPoints }) => fpsPoints],
  label_value: ['标签数量', 90, (roll) => asText(label(roll))],
  actual_value: ['实测数量', 90, (roll) => asText(measured(roll))],
  deduct_value: ['扣减', 60, ({ unifieldDeductValue }) => unifieldDeductValue || ''],
  secondary_label_value: ['次单位', 80, ({ secondaryLabelValue }) => secondaryLabelValue],
  width: ['门幅', 60, ({ width }) => width],
  weight: ['克重', 60, ({ gramWeight }) => gramWeight],
  defects_count: ['疵点数', 60, (roll, company) => company.list(roll, 'defects').length || ''],
  defects: ['疵点', 120, (roll, company) => company.list(roll, 'defects.name').join('、')],
  defects_total: ['疵点扣分', 80, ({ fpsPoints }) => fpsPoints],
  inspector: ['质检员', 70, (roll, company) => company.read(roll, 'creator.name')],
  employees: ['操作人', 90, (roll, company) => company.list(roll, 'employees.name').join('、')],
  inspected_at: ['质检时间', 150, ({ createdAt }) => createdAt.slice(0, 16).replace('T', ' ')],
  note: ['备注', 120, ({ note }) => note],
};

const escaped = (text: Text) =>
  String(text ?? '').replace(/[&<>"]/g, (letter) => `&#${letter.charCodeAt(0)};`);

type Sheet = {
  title: string;
  /** What stands below the title. */
  about: readonly string[];
  columns: readonly (readonly [title: string, width: number])[];
  /**
   * Cells belong to columns by position, so a row may be shorter than `columns` but not longer:
   * the layout looks up a width for each cell.
   */
  rows: readonly (readonly Text[])[];
};

/** About as wide as it is drawn: Chinese letters are wider than others. */
const widthOf = (text: string) => text.length * 8.5 + (text.match(/[\u2e80-\uffff]/g)?.length ?? 0) * 5.5;

/** Breaks a text into lines that fit: at blanks and between Chinese letters, but never before a unit. */
function wrapped(text: Text, width: number) {
  // A run without blanks is cut after this many letters, 10 for a width of 90, so that each piece
  // fits a line. The width has to be at least 8.5, as `{1,0}` is no valid pattern.
  const longest = Math.floor(width / 8.5);
  // The order of the alternatives matters: a number, its hard blank and its unit are tried first,
  // or the last alternative would take `100.5` with the blank and leave 米 to start the next line.
  // Together the four match every character, so none is lost.
  const parts = new RegExp(
    `[\\d.]+\u00a0[^ \u3000]+|[\u2e80-\uffff]| +|[^ \u2e80-\uffff]{1,${longest}}`,
    'g',
  );
  const lines = [''];
  for (const part of String(text ?? '').match(parts) ?? []) {
    const line = lines.at(-1) + part;
    // Blanks at the end don't count, so a separator may hang over the edge. In a width of 290,
    // three rolls of 65 with two separators of 14 take 223; a fourth would make 302 and opens a
    // new line.
    if (widthOf(line.trimEnd()) <= width) lines[lines.length - 1] = line;
    else lines.push(part.trimStart());
  }
  return lines;
}

const lineHeight = 20;

/** A table with its title, as a picture file that every phone can show. */
export function sheet({ title, about, columns, rows }: Sheet) {
  const width = Math.max(480, 40 + columns.reduce((sum, [, each]) => sum + each, 0));
  const facts = about.flatMap((text) => wrapped(text, width - 40));
  const top = 60 + facts.length * 24;
  const write = (text: string, x: number, y: number, more = '') =>
    `<text x="${x}" y="${y}" ${more}>${escaped(text)}</text>`;
  // Moves down as the rows are drawn in order; afterwards it is the table's bottom, from which the
  // picture gets its height.
  let y = top;
  const drawn = [columns.map(([head]) => head), ...rows].map((texts, index) => {
    const cells = texts.map((text, at) => wrapped(text, columns[at]![1] - 10));
    const start = y;
    // A row is as high as its cell with the most lines needs: 32 for one line, 52 for two. The 1
    // gives the heading its height even when there are no columns.
    y += 12 + lineHeight * Math.max(1, ...cells.map((lines) => lines.length));
    let x = 20;
    const written = cells.map((lines, at) => {
      const left = x + 6;
      x += columns[at]![1];
      const more = index ? '' : 'font-weight="bold"';
      return lines.map((line, down) => write(line, left, start + 21 + down * lineHeight, more)).join('');
    });
    const ground = index
      ? `<path d="M20 ${start}H${width - 20}" stroke="#e3e6ea"/>`
      : `<rect x="20" y="${start}" width="${width - 40}" height="${y - start}" fill="#f2f5f8"/>`;
    // SVG paints in the order of its elements, so the ground comes first; otherwise the heading's
    // grey would cover its words.
    return ground + written.join('');
  });
  const above = facts.map((text, at) => write(text, 20, 68 + at * 24, 'fill="#667"'));
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${y + 20}" font-family="Noto Sans CJK SC, PingFang SC, Microsoft YaHei, sans-serif" font-size="14" fill="#222"><rect width="100%" height="100%" fill="#fff"/><text x="20" y="40" font-size="22" font-weight="bold">${escaped(title)}</text>${above.join('')}${drawn.join('')}</svg>`;
}

function drawSheet(about: Sheet) {
  // The renderer reads all fonts of the machine, so it loads with the first picture.
  const { Resvg } = createRequire(`${process.cwd()}/package.json`)('@resvg/resvg-js');
  // Twice the size: the narrowest sheet, 480 wide, gives 960 pixels.
  return new Resvg(sheet(about), { fitTo: { mode: 'zoom', value: 2 } })
    .render()
    .asPng() as Buffer<ArrayBuffer>;
}

/** Lines of all documents whose rolls are inspected: where their rolls name them, and the way to their order. */
const inspected = {
  OrderItem: ['possibleOrderItemId', 'order'],
  ShipmentItem: ['shipmentItemId', 'orderItem.order'],
  ReceptionItem: ['receptionItemId', 'orderItem.order'],
} as const;

/**
 * Tries the types in the order written above. Voided lines are passed over, and an id that none of
 * them has gives undefined.
 */
export const inspectedLine = (company: Company, id: string) =>
  Object.keys(inspected)
    .map((type) => company.find(type, id))
    .find(Boolean);

const goodsOf = (line: Row, company: Company) => {
  // Throws a Refusal when the variant is missing or voided, and then no picture is drawn.
  const variant = company.need('ProductVariant', line.productVariantId);
  return ['name', 'title', 'variantCode'].map((field) => company.read(variant, field) ?? '').join(' ');
};

/** The quality report of a line's rolls, with what the app asks for. */
export function drawQcReport(company: Company, line: Row, asked: URLSearchParams) {
  const names = (list: string) => asked.get(list)?.split(',') ?? [];
  const shown = names('columns').flatMap((name) => (columns[name] ? [columns[name]] : []));
  const about = new Set(names('about'));
  const vat = (roll: Row) => String(roll.dyeVat?.vatNum ?? '');
  const count = (roll: Row) => Number(roll.dyeVat?.vatCount ?? 0);
  // The line has to be of a type in `inspected`, as those that `inspectedLine` finds are; any
  // other fails here.
  const [named, toOrder] = inspected[line.__typename as keyof typeof inspected];
  const found = company.records.leadingTo('BatchCloth', named, line.id);
  // Sorting by count has to come before sorting by vat: `toSorted` is stable, so the rolls of one
  // vat keep their order by count. With both asked for, B 2, A 2, A 1 become A 1, A 2, B 2.
  const counted = asked.get('order') === 'VatCount' ? found.toSorted((a, b) => count(a) - count(b)) : found;
  const rolls =
    asked.get('mode') === 'grouped' ? counted.toSorted((a, b) => vat(a).localeCompare(vat(b))) : counted;
  // Rolls without points stay out of the average, while 0 points count. Points of 10, 20 and 25
  // give 18.33.
  const scores = rolls.flatMap(({ fpsPoints }) => fpsPoints ?? []);
  const order = company.read(line, toOrder);
  const notes: string[] = order ? company.list(order, 'warehouseAttentions.name') : [];
  const values: Row[] = line.__typename === 'OrderItem' ? company.list(line, 'customValues') : [];
  return drawSheet({
    title: '质检报告',
    about: [
      `${order?.orderNumber ?? ''}　${goodsOf(line, company)}　${rolls.length} 匹　${asLine(rolls.map(balance)) ?? ''}`,
      ...(about.has('avg_score') && scores.length
        ? [
            `平均美标得分：${Math.round((100 * scores.reduce((sum, each) => sum + each, 0)) / scores.length) / 100}`,
          ]
        : []),
      ...(about.has('warehouse_notes') && notes.length ? [`仓库注意事项：${notes.join('、')}`] : []),
      ...(about.has('properties')
        ? values.map((each) => `${company.read(each, 'customAttr.name')}：${each.value ?? ''}`)
        : []),
    ],
    columns: shown.map(([title, width]) => [title, width] as const),
    rows: rolls.map((roll) => shown.map(([, , cell]) => cell(roll, company))),
  });
}

const priced = (line: Row, company: Company) =>
  typeof line.price === 'number'
    ? `${line.price} ${company.shape.textOf('PriceUnit', company.read(line, 'priceUnit'))}`
    : '';

/** The list that the company lays out by itself for a shipment or an offer. */
export function drawMemo(company: Company, record: Row) {
  const isOffer = record.__typename === 'Offer';
  const rollsOf = (line: Row): Row[] =>
    record.__typename === 'SpotOrderShipment' ? picked(line, company) : company.list(line, 'batchCloths');
  const lines: Row[] = company.list(record, 'items');
  return drawSheet({
    title: isOffer ? '报价单' : '送货单',
    about: [
      `${record.number ?? record.code ?? ''}　${company.read(record, 'customer.name') ?? ''}`,
      `${record.createdAt.slice(0, 10)}`,
    ],
    columns: [
      ['产品', 260],
      [isOffer ? '单价' : '匹数', isOffer ? 120 : 90],
      [isOffer ? '数量' : '细码', isOffer ? 120 : 520],
    ],
    rows: lines.map((line) => {
      const rolls = isOffer ? [] : rollsOf(line);
      // The hard blank ties each amount to its unit and the wide blank parts the rolls, which is
      // what `wrapped` goes by when it breaks the list.
      return [
        line.productVariantId ? goodsOf(line, company) : company.read(line, 'product.name'),
        isOffer ? priced(line, company) : rolls.length,
        isOffer
          ? asText(inUnit(line))
          : rolls.map((roll) => asText(balance(roll)).replace(' ', '\u00a0')).join('\u3000'),
      ];
    }),
  });
}

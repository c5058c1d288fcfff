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
  inspected_at: ['质检时间', 130, ({ createdAt }) => createdAt.slice(0, 16).replace('T', ' ')],
  note: ['备注', 120, ({ note }) => note],
};

const escaped = (text: Text) =>
  String(text ?? '').replace(/[&<>"]/g, (letter) => `&#${letter.charCodeAt(0)};`);

type Sheet = {
  title: string;
  /** What stands below the title. */
  about: readonly string[];
  columns: readonly (readonly [title: string, width: number])[];
  rows: readonly (readonly Text[])[];
};

/** A table with its title, as a picture file that every phone can show. */
function drawSheet({ title, about, columns, rows }: Sheet) {
  const width = Math.max(480, 40 + columns.reduce((sum, [, each]) => sum + each, 0));
  const top = 60 + about.length * 24;
  const cells = (texts: readonly Text[], y: number, more = '') => {
    let x = 20;
    return texts
      .map((text, index) => {
        const cell = `<text x="${x + 6}" y="${y}" ${more}>${escaped(text)}</text>`;
        x += columns[index]![1];
        return cell;
      })
      .join('');
  };
  const lines = rows.map((texts, index) => {
    const y = top + 58 + index * 32;
    return `<path d="M20 ${y - 21}H${width - 20}" stroke="#e3e6ea"/>${cells(texts, y)}`;
  });
  const facts = about.map(
    (text, at) => `<text x="20" y="${68 + at * 24}" fill="#667">${escaped(text)}</text>`,
  );
  const heads = columns.map(([head]) => head);
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${top + 66 + rows.length * 32}" font-family="Noto Sans CJK SC, PingFang SC, Microsoft YaHei, sans-serif" font-size="14" fill="#222"><rect width="100%" height="100%" fill="#fff"/><text x="20" y="40" font-size="22" font-weight="bold">${escaped(title)}</text>${facts.join('')}<rect x="20" y="${top}" width="${width - 40}" height="32" fill="#f2f5f8"/>${cells(heads, top + 21, 'font-weight="bold"')}${lines.join('')}</svg>`;
  // It reads all fonts of the machine, so it loads with the first picture.
  const { Resvg } = createRequire(`${process.cwd()}/package.json`)('@resvg/resvg-js');
  return new Resvg(svg, { fitTo: { mode: 'zoom', value: 2 } }).render().asPng() as Buffer<ArrayBuffer>;
}

/** Lines of all documents whose rolls are inspected: where their rolls name them, and the way to their order. */
const inspected = {
  OrderItem: ['possibleOrderItemId', 'order'],
  ShipmentItem: ['shipmentItemId', 'orderItem.order'],
  ReceptionItem: ['receptionItemId', 'orderItem.order'],
} as const;

export const inspectedLine = (company: Company, id: string) =>
  Object.keys(inspected)
    .map((type) => company.find(type, id))
    .find(Boolean);

const goodsOf = (line: Row, company: Company) => {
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
  const [named, toOrder] = inspected[line.__typename as keyof typeof inspected];
  const found = company.records.leadingTo('BatchCloth', named, line.id);
  const counted = asked.get('order') === 'VatCount' ? found.toSorted((a, b) => count(a) - count(b)) : found;
  const rolls =
    asked.get('mode') === 'grouped' ? counted.toSorted((a, b) => vat(a).localeCompare(vat(b))) : counted;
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
      return [
        line.productVariantId ? goodsOf(line, company) : company.read(line, 'product.name'),
        isOffer ? priced(line, company) : rolls.length,
        isOffer ? asText(inUnit(line)) : rolls.map((roll) => asText(balance(roll))).join('  '),
      ];
    }),
  });
}

import type { Company } from './engine/company.ts';
import type { Row } from './engine/records.ts';
import { label, measured } from './rules/batchCloths.ts';
import { asLine, asText, balance } from './rules/quantities.ts';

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

/** The quality report of an order line's rolls, a picture with the columns that were asked for. */
export function drawQcReport(company: Company, line: Row, wanted: readonly string[]) {
  const shown = wanted.flatMap((name) => (columns[name] ? [columns[name]] : []));
  const rolls = company.records.leadingTo('BatchCloth', 'possibleOrderItemId', line.id);
  const width = Math.max(480, 40 + shown.reduce((sum, [, each]) => sum + each, 0));
  const height = 150 + rolls.length * 32;
  const cells = (texts: readonly Text[], y: number, more = '') => {
    let x = 20;
    return texts
      .map((text, index) => {
        const cell = `<text x="${x + 6}" y="${y}" ${more}>${escaped(text)}</text>`;
        x += shown[index][1];
        return cell;
      })
      .join('');
  };
  const variant = company.need('ProductVariant', line.productVariantId);
  const name = ['name', 'title', 'variantCode'].map((field) => company.read(variant, field)).join(' ');
  const total = `${rolls.length} 匹　${asLine(rolls.map(balance)) ?? ''}`;
  const rows = rolls.map((roll, index) => {
    const y = 142 + index * 32;
    const values = shown.map(([, , cell]) => cell(roll, company));
    return `<path d="M20 ${y - 21}H${width - 20}" stroke="#e3e6ea"/>${cells(values, y)}`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" font-family="sans-serif" font-size="14" fill="#222"><rect width="100%" height="100%" fill="#fff"/><text x="20" y="40" font-size="22" font-weight="bold">质检报告</text><text x="20" y="68" fill="#667">${escaped(`${company.read(line, 'order.orderNumber')}　${name}　${total}`)}</text><rect x="20" y="84" width="${width - 40}" height="32" fill="#f2f5f8"/>${cells(
    shown.map(([title]) => title),
    105,
    'font-weight="bold"',
  )}${rows.join('')}</svg>`;
}

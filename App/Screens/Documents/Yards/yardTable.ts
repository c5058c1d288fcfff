import type { DocumentColumn, DocumentRow, Slot } from '@/Components/Reports/tableRows';
import { toSlots } from '@/Components/Reports/tableRows';
import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';
import type { Chosen } from '../useSheetChoices';

/** A roll in its slot. */
export type YardRoll = {
  value: Numeric;
  deducted?: Numeric;
  /** Stands before what is deducted. */
  dash?: string;
  /** Follows the figure where rolls of several units may meet. */
  unit?: string;
  color?: string | null;
  corners?: Slot['corners'];
};

/** Rolls that stand together, with their count and their total. */
type YardGroup = {
  position?: string;
  vat?: string;
  count?: Numeric;
  total?: string;
  rolls?: readonly YardRoll[];
  groups?: readonly YardGroup[];
};

/** One product of a yard list. What no line of a list has takes no column. */
export type YardLine = YardGroup & {
  orders?: string;
  image?: { url: string } | null;
  name?: string | null;
  title?: string | null;
  code?: string | null;
  rawCloth?: string | null;
  aliasName?: string | null;
  rawNum?: string | null;
  /** The unit of the totals, where they don't tell it themselves. */
  unit?: string;
  price?: string;
  /** The tax that the price leaves out. */
  tax?: string;
  amount?: string;
  /** The company's own fields, by name. */
  attributes?: Readonly<Record<string, string | null>>;
};

export const slotOf = ({ value, deducted, dash = '-', unit, color, corners }: YardRoll): Slot => {
  // What came back may have been deleted since.
  if (value == null) return { text: '\u00a0', corners };
  const figure = floatNumberToFixed(value);
  const lost = floatNumberToFixed(deducted);
  return {
    text: `${figure}${lost ? dash + lost : ''}${unit ? ` ${unit}` : ''}`,
    color: color ?? undefined,
    corners,
  };
};

const rowOf = ({ rolls, groups, attributes, ...line }: YardLine): DocumentRow => ({
  ...line,
  ...attributes,
  rolls: toSlots((rolls ?? []).map(slotOf)),
  groups: groups?.map(rowOf),
});

const rollColumns: DocumentColumn[] = [
  { dataIndex: 'rolls', titleType: 'array', width: 700 },
  { dataIndex: 'count', title: '匹数' },
  { dataIndex: 'total', title: '数量小计', width: 170 },
];

/** The columns of the groups, one level within the other. */
function groupColumns(lines: readonly YardGroup[] = [], vatWord: string): DocumentColumn[] {
  const groups = lines.flatMap((line) => line.groups ?? []);
  if (!groups.length) return rollColumns;
  const inner = groupColumns(groups, vatWord);
  const isOuter = groups.some((group) => group.groups);
  return [
    {
      dataIndex: 'groups',
      titleType: isOuter ? 'nestedArrayNestedArray' : 'nestedArray',
      dataIndexs: [
        groups.some(({ position }) => position !== undefined)
          ? { dataIndex: 'position', title: '仓位', width: 120 }
          : { dataIndex: 'vat', title: vatWord, width: 120 },
        ...inner,
      ],
    },
  ];
}

/** The products of the same raw cloth stand together. */
export const byRawCloth = (lines: readonly YardLine[]) =>
  lines.toSorted((one, other) => (one.rawCloth ?? '').localeCompare(other.rawCloth ?? '', 'zh'));

/** The table of a yard list, with a row for each of its lines and the columns that they fill. */
export function yardTable(lines: readonly YardLine[], chosen: Chosen, vatWord: string) {
  const has = (name: keyof YardLine) => lines.some((line) => line[name]);
  const column = (shown: boolean, dataIndex: keyof YardLine, title: string, width: number) =>
    shown && has(dataIndex) ? [{ dataIndex, title, width }] : [];
  const attributes = new Set(lines.flatMap((line) => Object.keys(line.attributes ?? {})));
  const columns: DocumentColumn[] = [
    ...column(chosen.orderNumber, 'orders', '订单号', 150),
    ...column(chosen.picture, 'image', '图片', 120).map((picture) => ({
      ...picture,
      type: 'image' as const,
    })),
    { dataIndex: 'name', title: '货号', width: 150, textStyles: { fontSize: 18 } },
    ...column(chosen.title, 'title', '品名', 150),
    ...column(true, 'code', '颜色', 120),
    ...column(chosen.rawCloth, 'rawCloth', '坯布', 150),
    ...column(chosen.aliasName, 'aliasName', '款号', 120),
    ...column(true, 'rawNum', vatWord === '缸号' ? '坯号' : vatWord, 120),
    ...[...attributes].map((name) => ({ dataIndex: name, title: name, width: 150 })),
    ...groupColumns(lines, vatWord),
    ...column(true, 'unit', '单位', 70),
    ...column(true, 'price', '单价', 140),
    ...column(true, 'tax', '另加税', 80),
    ...column(true, 'amount', '金额', 140),
  ];
  return { columns, dataSource: lines.map(rowOf) };
}

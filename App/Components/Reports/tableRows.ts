import type { StyleProp, TextStyle } from 'react-native';

export type DocumentColumn = {
  /** The key of its value in a row. */
  dataIndex: string;
  title?: string;
  width?: number;
  /** The value is a picture. */
  type?: 'image';
  /** The value is a list: of values in numbered slots, or of rows with columns of their own. */
  titleType?: 'array' | 'nestedArray' | 'nestedArrayNestedArray';
  /** How many slots stand side by side. */
  titleCount?: number;
  /** The columns of the nested rows. */
  dataIndexs?: readonly DocumentColumn[];
  textStyles?: StyleProp<TextStyle>;
};

export type DocumentRow = { readonly [dataIndex: string]: any };

export const defaultWidth = 60;
export const slotsOf = ({ titleCount = 10 }: DocumentColumn) => titleCount;

export const isNested = ({ titleType }: DocumentColumn) =>
  titleType === 'nestedArray' || titleType === 'nestedArrayNestedArray';

const nestedRows = (row: DocumentRow, { dataIndex }: DocumentColumn): readonly DocumentRow[] =>
  row[dataIndex] ?? [];

/** So many slots stand side by side in a line, however many are numbered. */
const slotsInLine = 10;

/** What stands in a slot: a text, and small ones in its upper corners. */
export type Slot = { text: string; color?: string; corners?: readonly [left?: string, right?: string] };

/**
 * The values of an "array" column in whole lines, of which there are at least three. An empty slot is as high as the
 * others, corners included: a plain blank has no height.
 */
export function toSlots(values: readonly Slot[], inLine = slotsInLine, least = 3): Slot[] {
  const lines = Math.max(Math.ceil(values.length / inLine), least);
  const empty: Slot = { text: '\u00a0', corners: values.some(({ corners }) => corners) ? [] : undefined };
  return [...values, ...Array.from({ length: lines * inLine - values.length }, () => empty)];
}

export const widthOf = (columns: readonly DocumentColumn[], columnWidth = defaultWidth): number =>
  columns.reduce(
    (sum, column) =>
      sum +
      (isNested(column) ? widthOf(column.dataIndexs ?? [], columnWidth) : (column.width ?? columnWidth)),
    0,
  );

const isList = (column: DocumentColumn) => isNested(column) || column.titleType === 'array';

const linesIn = (row: DocumentRow, column: DocumentColumn) =>
  isNested(column)
    ? nestedRows(row, column).reduce((sum, nested) => sum + linesOf(nested, column.dataIndexs ?? []), 0)
    : Math.ceil((row[column.dataIndex]?.length ?? 0) / slotsInLine);

/** How many lines a row takes: one for each of its innermost rows, or for each line of its slots. */
export const linesOf = (row: DocumentRow, columns: readonly DocumentColumn[]): number =>
  Math.max(1, ...columns.filter(isList).map((column) => linesIn(row, column)));

/** Cuts a row after so many lines. Both parts keep its plain values, so that each can be read alone. */
function cut(
  row: DocumentRow,
  columns: readonly DocumentColumn[],
  lines: number,
): [first: DocumentRow, rest?: DocumentRow] {
  const lists = columns.filter(isList);
  // Lists side by side belong together line by line.
  if (lists.length !== 1 || linesOf(row, columns) <= lines) return [row];
  const [list] = lists as [DocumentColumn];
  if (!isNested(list)) {
    const slots: readonly unknown[] = row[list.dataIndex];
    const withSlots = (values: readonly unknown[]) => ({ ...row, [list.dataIndex]: values });
    return [withSlots(slots.slice(0, lines * slotsInLine)), withSlots(slots.slice(lines * slotsInLine))];
  }
  const nested = nestedRows(row, list);
  const inner = list.dataIndexs ?? [];

  const first: DocumentRow[] = [];
  let rest: DocumentRow | undefined;
  let room = lines;
  for (const next of nested) {
    if (room <= 0) break;
    const [part, other] = cut(next, inner, room);
    first.push(part);
    room -= linesOf(part, inner);
    rest = other;
  }
  const others = [...(rest ? [rest] : []), ...nested.slice(first.length)];
  const withRows = (rows: readonly DocumentRow[]) => ({ ...row, [list.dataIndex]: rows });
  return others.length ? [withRows(first), withRows(others)] : [row];
}

/** Lays rows on pages of so many lines each. One that doesn't fit goes on over the page, unless it is short. */
export function toPages(
  rows: readonly DocumentRow[],
  columns: readonly DocumentColumn[],
  lines: number,
): DocumentRow[][] {
  const pages: DocumentRow[][] = [[]];
  let room = lines;
  for (const row of rows) {
    let rest: DocumentRow | undefined = row;
    while (rest) {
      const size = linesOf(rest, columns);
      if (size > room && (room <= 0 || size <= lines / 2)) {
        pages.push([]);
        room = lines;
      }
      const [part, other]: ReturnType<typeof cut> = cut(rest, columns, room);
      pages.at(-1)!.push(part);
      room -= linesOf(part, columns);
      rest = other;
    }
  }
  return pages;
}

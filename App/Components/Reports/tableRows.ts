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

/** Whether its lines are made of slots, as those of a yard list are. */
export const hasSlots = (columns: readonly DocumentColumn[]): boolean =>
  columns.some(({ titleType, dataIndexs = [] }) => titleType === 'array' || hasSlots(dataIndexs));

/**
 * Cuts a row after so many lines, but for the slots of a nested row: they stay together. What stands before its list
 * tells in both parts what it is; what stands behind counts and sums up the whole row, and is told once.
 */
function cut(
  row: DocumentRow,
  columns: readonly DocumentColumn[],
  lines: number,
  isNestedRow = false,
): [first: DocumentRow, rest?: DocumentRow] {
  const lists = columns.filter(isList);
  // Lists side by side belong together line by line.
  if (lists.length !== 1 || linesOf(row, columns) <= lines) return [row];
  const [list] = lists as [DocumentColumn];
  const told = columns.slice(0, columns.indexOf(list)).map(({ dataIndex }) => [dataIndex, row[dataIndex]]);
  const parts = (first: readonly unknown[], rest: readonly unknown[]): [DocumentRow, DocumentRow?] =>
    rest.length
      ? [
          { ...row, [list.dataIndex]: first, goesOn: true },
          { ...Object.fromEntries(told), [list.dataIndex]: rest, isRest: true },
        ]
      : [row];
  if (!isNested(list)) {
    const slots: readonly unknown[] = row[list.dataIndex];
    return isNestedRow ? [row] : parts(slots.slice(0, lines * slotsInLine), slots.slice(lines * slotsInLine));
  }
  const nested = nestedRows(row, list);
  const inner = list.dataIndexs ?? [];

  let whole = 0;
  let room = lines;
  while (linesOf(nested[whole]!, inner) <= room) {
    room -= linesOf(nested[whole]!, inner);
    whole += 1;
  }
  const [part, rest] = cut(nested[whole]!, inner, room, true);
  if (whole && linesOf(part, inner) > room) return parts(nested.slice(0, whole), nested.slice(whole));
  return parts([...nested.slice(0, whole), part], [...(rest ? [rest] : []), ...nested.slice(whole + 1)]);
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
    let next: DocumentRow | undefined = row;
    while (next) {
      const [part, rest]: ReturnType<typeof cut> = cut(next, columns, room);
      const isShort = linesOf(next, columns) <= lines / 2;
      if (pages.at(-1)!.length && (linesOf(part, columns) > room || (rest && isShort))) {
        pages.push([]);
        room = lines;
      } else {
        pages.at(-1)!.push(part);
        room -= linesOf(part, columns);
        next = rest;
      }
    }
  }
  return pages;
}

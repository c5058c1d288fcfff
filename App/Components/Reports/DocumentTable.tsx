import { isValidElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { Shades } from '@/Theme/Themes';
import { SheetPicture } from './SheetPicture';
import {
  type DocumentColumn,
  type DocumentRow,
  defaultWidth,
  isNested,
  type Slot,
  slotsOf,
  widthOf,
} from './tableRows';

/** What all rows of a table have in common. */
export type TableLook = {
  columns: readonly DocumentColumn[];
  /** For columns that name no width. */
  columnWidth?: number;
  fontSize?: number;
  /** Draws each cell in place of the table's own. */
  renderCell?: (value: any, column: DocumentColumn, index: number) => ReactNode;
  /** A thicker line parts rows that hold rows of their own. */
  nestedArrayNeedSperate?: boolean;
  /** The parts of a row look like one: no line parts them, and only the first one tells what it is. */
  seamless?: boolean;
};

export type DocumentTableProps = TableLook & {
  dataSource?: readonly DocumentRow[];
  /** A short table is filled up to so many rows. */
  defaultRowNumber?: number;
  /** The empty rows at the end of a table that is long enough. */
  remainRowNumber?: number;
  /** Totals, in the columns of the table. */
  footerRow?: readonly DocumentRow[];
  /** The last line, across the whole table. */
  footer?: ReactNode;
  formContainerStyle?: StyleProp<ViewStyle>;
};

/** The empty rows that make a short table look like a printed form. */
export function emptyRowsOf({
  dataSource = [],
  defaultRowNumber = 0,
  remainRowNumber = 0,
}: DocumentTableProps) {
  const missing = defaultRowNumber - dataSource.length;
  return Array.from({ length: missing > 0 ? missing : remainRowNumber }, (): DocumentRow => ({}));
}

/** A ruled table for a sheet, as large as its columns and rows. */
export function DocumentTable(props: DocumentTableProps) {
  const { dataSource = [], footerRow = [], footer, formContainerStyle, ...look } = props;
  return (
    <View style={[{ width: widthOf(look.columns, look.columnWidth) }, formContainerStyle]}>
      <TableTitles {...look} />
      {dataSource.map((row, index) => (
        <TableRow key={index} {...look} row={row} separate={look.nestedArrayNeedSperate} />
      ))}
      {[...emptyRowsOf(props), ...footerRow].map((row, index) => (
        <TableRow key={index} {...look} row={row} />
      ))}
      <TableFooter {...look}>{footer}</TableFooter>
    </View>
  );
}

/** The titles of the columns, those of nested rows in the same line. */
export function TableTitles({ columns, columnWidth = defaultWidth, fontSize = 16 }: TableLook) {
  const draw = (title: string | undefined, width: number, key: string, isFirst: boolean) => (
    <View key={key} style={[styles.title, isFirst && styles.first, { width }]}>
      <Text style={[styles.text, { fontSize }]}>{title}</Text>
    </View>
  );
  const titlesOf = (group: readonly DocumentColumn[], isOutermost: boolean): ReactNode =>
    group.map((column, index) => {
      const { dataIndex, title, width = columnWidth } = column;
      if (isNested(column)) return titlesOf(column.dataIndexs ?? [], false);
      const isFirst = isOutermost && index === 0;
      if (column.titleType !== 'array') return draw(title, width, dataIndex, isFirst);
      const count = slotsOf(column);
      return Array.from({ length: count }, (_, slot) =>
        draw(`${slot + 1}`, width / count, `${dataIndex} ${slot}`, isFirst && slot === 0),
      );
    });
  return <View style={[styles.row, styles.titles]}>{titlesOf(columns, true)}</View>;
}

type RowProps = TableLook & {
  row: DocumentRow;
  separate?: boolean;
  /** It stands inside a cell of another row, whose lines it shares. */
  nested?: 'last' | 'upper';
};

export function TableRow({ row, separate, nested, ...look }: RowProps) {
  const { columns, columnWidth = defaultWidth, renderCell } = look;
  const holdsRows = columns.some(({ titleType }) => titleType === 'nestedArray');
  const isOpen = !!look.seamless && !!row.goesOn;
  const isRest = !!look.seamless && !!row.isRest;
  return (
    <View
      style={[
        styles.row,
        nested && styles.nested,
        nested !== 'last' && !isOpen && styles.ruled,
        separate && holdsRows && !isOpen && styles.separate,
      ]}
    >
      {columns.map((column, index) => {
        const { dataIndex } = column;
        const value = row[dataIndex];
        const isFirst = !nested && index === 0;
        if (!renderCell && isNested(column)) {
          const rows: readonly DocumentRow[] = value?.length ? value : [{}];
          return (
            <View key={dataIndex}>
              {rows.map((each, at) => (
                <TableRow
                  key={at}
                  {...look}
                  columns={column.dataIndexs ?? []}
                  row={each}
                  nested={at === rows.length - 1 && !isOpen ? 'last' : 'upper'}
                />
              ))}
            </View>
          );
        }
        const width = column.width ?? columnWidth;
        if (!renderCell && Array.isArray(value)) {
          return (
            <Slots
              key={dataIndex}
              column={column}
              width={width}
              values={value}
              fontSize={look.fontSize}
              isOpen={isOpen}
            />
          );
        }
        return (
          <View key={dataIndex} style={[styles.cell, isFirst && styles.first, { width }]}>
            {renderCell
              ? renderCell(value, column, index)
              : !isRest && drawValue(value, column, width, look.fontSize)}
          </View>
        );
      })}
    </View>
  );
}

function drawValue(value: any, { type, textStyles }: DocumentColumn, width: number, fontSize = 16) {
  if (value === null || isValidElement(value)) return value;
  if (type === 'image') {
    const side = width - 5;
    return value?.url && <SheetPicture url={value.url} style={{ width: side, height: side }} />;
  }
  return <Text style={[styles.text, roomy(fontSize), textStyles]}>{value}</Text>;
}

/** Half a line of free space above and below. */
const roomy = (fontSize: number): TextStyle => ({
  fontSize,
  lineHeight: Math.round(1.5 * fontSize),
  paddingVertical: Math.round(0.75 * fontSize),
});

type SlotsProps = {
  column: DocumentColumn;
  width: number;
  values: readonly Slot[];
  fontSize?: number;
  /** More lines of slots follow. */
  isOpen: boolean;
};

const slotPadding = 2;

/** How wide a letter is, for one that is as high as 1. */
const widthOfLetter = (letter: string) =>
  letter > '\u2000' ? 1 : letter >= '0' && letter <= '9' ? 0.57 : /[ .-]/.test(letter) ? 0.34 : 0.7;

/** A figure is never cut off: a longer text has smaller letters. */
function fitting(text: string, width: number, fontSize: number) {
  const needed = Array.from(text).reduce((sum, letter) => sum + widthOfLetter(letter), 0);
  return Math.min(fontSize, Math.floor((2 * (width - 2 * slotPadding - 1)) / needed) / 2);
}

/** Lines of slots; `toSlots` makes whole lines of a list. */
function Slots({ column, width, values, fontSize = 16, isOpen }: SlotsProps) {
  const lines = Math.ceil(values.length / 10) + (isOpen ? 1 : 0);
  const slotWidth = width / slotsOf(column);
  return (
    <View style={[styles.slots, { width }]}>
      {values.map(({ text, color, corners }, index) => (
        <View
          key={index}
          style={[styles.slot, { width: slotWidth }, Math.ceil((index + 1) / 10) < lines && styles.ruled]}
        >
          {corners && (
            <View style={styles.corners}>
              <Text style={styles.corner}>{corners[0] ?? '\u00a0'}</Text>
              <Text style={[styles.corner, styles.right]}>{corners[1]}</Text>
            </View>
          )}
          <Text
            numberOfLines={1}
            style={[
              styles.text,
              column.textStyles,
              { fontSize: fitting(text, slotWidth, fontSize) },
              !!color && { color },
            ]}
          >
            {text}
          </Text>
        </View>
      ))}
    </View>
  );
}

export function TableFooter({
  children,
  fontSize = 16,
}: Pick<TableLook, 'fontSize'> & { children?: ReactNode }) {
  if (typeof children !== 'string') return children;
  return (
    <View style={styles.footer}>
      <Text style={{ fontSize, color: 'black' }}>{children}</Text>
    </View>
  );
}

const line = Shades.sheetLine;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', backgroundColor: 'white' },
  // Rows inside a taller one share its height.
  nested: { flexGrow: 1 },
  titles: { borderTopWidth: 1, borderBottomWidth: 1, borderColor: line },
  ruled: { borderBottomWidth: 1, borderBottomColor: line },
  separate: { borderBottomWidth: 3 },
  title: {
    minHeight: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRightWidth: 1,
    borderColor: line,
  },
  cell: {
    minHeight: 25,
    paddingHorizontal: 2,
    alignItems: 'center',
    justifyContent: 'center',
    borderRightWidth: 1,
    borderColor: line,
  },
  first: { borderLeftWidth: 1 },
  // Beside a picture their lines share its height.
  slots: { flexDirection: 'row', flexWrap: 'wrap', alignContent: 'stretch', alignItems: 'stretch' },
  slot: {
    paddingVertical: 4,
    paddingHorizontal: slotPadding,
    alignItems: 'center',
    justifyContent: 'center',
    borderRightWidth: 1,
    borderColor: line,
  },
  corners: { alignSelf: 'stretch', minHeight: 14, flexDirection: 'row', justifyContent: 'space-between' },
  corner: { fontSize: 10, color: 'black' },
  right: { color: 'red' },
  text: { maxWidth: '100%', color: 'black', textAlign: 'center' },
  footer: {
    minHeight: 30,
    paddingHorizontal: 10,
    justifyContent: 'center',
    borderWidth: 1,
    borderTopWidth: 0,
    borderColor: line,
  },
});

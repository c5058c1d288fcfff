import { FlashList } from '@shopify/flash-list';
import { type ReactElement, useMemo } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import {
  DocumentTable,
  type DocumentTableProps,
  emptyRowsOf,
  TableFooter,
  type TableLook,
  TableRow,
  TableTitles,
} from './DocumentTable';
import { PageNumber, type Pages, sheetPadding, tallestSheet } from './sheet';
import { hasSlots, linesOf, toPages, widthOf } from './tableRows';

/** A report of one table. */
export type TableSheet = Omit<DocumentTableProps, 'formContainerStyle'> & {
  /** Stands above the table, on each page. */
  heading?: ReactElement;
  /** Stands below it, such as lines to sign on. */
  end?: ReactElement;
  /** What the heading and the footer need at least. */
  leastWidth?: number;
};

const sheetWidth = ({ columns, columnWidth, leastWidth = 0 }: TableSheet) =>
  Math.max(widthOf(columns, columnWidth), leastWidth) + 2 * sheetPadding;

/** The height of a line whose texts need no second one. */
const lineHeight = ({ fontSize = 16 }: TableSheet) => 3 * fontSize + 1;

const lookOf = ({
  columns,
  columnWidth,
  fontSize,
  renderCell,
  nestedArrayNeedSperate,
}: TableSheet): TableLook => ({
  columns,
  columnWidth,
  fontSize,
  renderCell,
  nestedArrayNeedSperate,
});

/** The report on pages to photograph: on one, unless its letters would become too small. */
export function pagesOf(sheet: TableSheet, leastHeight?: number): Pages {
  const { dataSource = [], columns } = sheet;
  const width = sheetWidth(sheet);
  const empty = emptyRowsOf(sheet).length;
  const lines = dataSource.reduce((sum, row) => sum + linesOf(row, columns), empty);
  const most = Math.floor(tallestSheet(width) / lineHeight(sheet));
  const parts = lines <= most ? [dataSource] : toPages(dataSource, columns, Math.ceil(most / 3));
  return {
    width,
    pages: parts.map((rows, at) => () => {
      const end = { remainRowNumber: empty, footerRow: sheet.footerRow, footer: sheet.footer };
      return (
        <View style={[styles.sheet, { minHeight: leastHeight }]}>
          <PageNumber value={{ at, of: parts.length }}>{sheet.heading}</PageNumber>
          <DocumentTable {...lookOf(sheet)} dataSource={rows} {...(at === parts.length - 1 && end)} />
          {at === parts.length - 1 && sheet.end}
        </View>
      );
    }),
  };
}

/** So many lines are drawn at once. What rows have in common stands beside them, so that it is always in sight. */
const LINES = 8;

/** The report on the screen, scrolling both ways. Only what is in sight is drawn, however long it is. */
export function TableReport(sheet: TableSheet) {
  const { dataSource, columns, columnWidth, footerRow = [] } = sheet;
  const look = { ...lookOf(sheet), seamless: hasSlots(columns) };
  const parts = useMemo(() => [[], ...toPages(dataSource ?? [], columns, LINES)], [dataSource, columns]);
  const place = { marginHorizontal: sheetPadding, width: widthOf(columns, columnWidth) };
  const phone = useWindowDimensions();
  return (
    <ScrollView horizontal style={styles.area} contentContainerStyle={styles.whole}>
      <View style={[styles.whole, { width: sheetWidth(sheet) }]}>
        <FlashList
          data={parts}
          extraData={sheet}
          keyExtractor={(_, index) => String(index)}
          getItemType={(_, index) => (index === 0 ? 'titles' : 'rows')}
          renderItem={({ item, index }) => (
            <View style={place}>
              {index === 0 && <TableTitles {...look} />}
              {item.map((row, at) => (
                <TableRow key={at} {...look} row={row} separate={look.nestedArrayNeedSperate} />
              ))}
            </View>
          )}
          // The titles of the columns stay in sight.
          stickyHeaderIndices={[0]}
          ListHeaderComponent={
            // In the middle of the sheet nobody would see it.
            <View style={[styles.sheet, { maxWidth: phone.width }]}>{sheet.heading}</View>
          }
          ListFooterComponent={
            <View style={[place, styles.end]}>
              {[...emptyRowsOf(sheet), ...footerRow].map((row, index) => (
                <TableRow key={index} {...look} row={row} />
              ))}
              <TableFooter {...look}>{sheet.footer}</TableFooter>
              {sheet.end}
            </View>
          }
          maintainVisibleContentPosition={{ disabled: true }}
        />
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, backgroundColor: 'white' },
  whole: { height: '100%' },
  end: { marginBottom: sheetPadding },
  sheet: { padding: sheetPadding, backgroundColor: 'white' },
});

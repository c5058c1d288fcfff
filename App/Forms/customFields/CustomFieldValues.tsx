import { StyleSheet, View } from 'react-native';
import { FieldItem } from '@/Components/Display/FieldItem';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { fromJson } from '@/Utilities/fromJson';
import { type CustomValue, getOptionalInputsFieldValue, textsOf } from './values';

/** What a record holds in the company's own fields. */
export function CustomFieldValues({ values }: { values: readonly CustomValue[] }) {
  return values.map((field) => {
    const { id, column } = field;
    switch (column.type) {
      case 'attachments_field':
        return (
          <FieldItem key={id} extra={<ImageGallery images={textsOf(field)} />}>
            {`${column.label}：`}
          </FieldItem>
        );
      case 'table_field':
        return <Table key={id} lines={textsOf(field)} />;
      default:
        return (
          <FieldItem key={id} extra={getOptionalInputsFieldValue(field)}>
            {column.label}
          </FieldItem>
        );
    }
  });
}

function Table({ lines }: { lines: readonly string[] }) {
  const cells = lines.flatMap((line, number) =>
    cellsOf(line).map(([column, value]) => (
      <FieldItem key={`${number} ${column}`} extra={String(value ?? '')}>
        {`${column}：`}
      </FieldItem>
    )),
  );
  return cells.length > 0 && <View style={styles.table}>{cells}</View>;
}

type Cell = string | number | boolean | null;

/** A line arrives as the text of an object, in which `save` is no column; a broken text holds nothing. */
function cellsOf(line: string): [column: string, value: Cell][] {
  const cells: Record<string, Cell> | null | undefined = fromJson(line);
  return typeof cells === 'object' ? Object.entries(cells ?? {}).filter(([column]) => column !== 'save') : [];
}

const styles = StyleSheet.create({
  table: { marginVertical: 6, paddingHorizontal: 10, borderRadius: 4, backgroundColor: '#F7F9FC' },
});

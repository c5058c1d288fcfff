import { StyleSheet, View } from 'react-native';
import { type Fact, Facts } from '@/Components/Display/Facts';
import { FieldItem } from '@/Components/Display/FieldItem';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { Shades } from '@/Theme/Themes';
import { fromJson } from '@/Utilities/fromJson';
import { type CustomValue, getOptionalInputsFieldValue, textsOf } from './values';

type Props = {
  values: readonly CustomValue[];
  /** Among the rows of a `FieldItem` each; else they look like `Facts`. */
  large?: boolean;
};

/** What a record holds in the company's own fields. */
export const CustomFieldValues = ({ values, large }: Props) =>
  values.map((field) => {
    const { id, column } = field;
    if (column.type === 'table_field') {
      const cells = textsOf(field).flatMap((line) => cellsOf(line, column.label));
      return (
        cells.length > 0 && (
          <View key={id} style={styles.table}>
            <Facts facts={cells} />
          </View>
        )
      );
    }
    const value =
      column.type === 'attachments_field' ? (
        <ImageGallery images={textsOf(field)} />
      ) : (
        getOptionalInputsFieldValue(field)
      );
    return large ? (
      <FieldItem key={id} extra={value}>
        {column.label}
      </FieldItem>
    ) : (
      <Facts key={id} facts={[[`${column.label}：`, value]]} />
    );
  });

type Cell = string | number | boolean | null;

/** A line arrives as the text of an object, in which `save` is no column; any other text stands as it is. */
function cellsOf(line: string, label: string): Fact[] {
  const cells: Record<string, Cell> | null | undefined = line ? fromJson(line) : null;
  if (typeof cells !== 'object') return [[`${label}：`, line]];
  return Object.entries(cells ?? {}).flatMap(([column, value]) =>
    column === 'save' ? [] : [[`${column}：`, String(value ?? '')] as const],
  );
}

const styles = StyleSheet.create({
  table: { marginVertical: 6, padding: 10, borderRadius: 4, backgroundColor: Shades.box },
});

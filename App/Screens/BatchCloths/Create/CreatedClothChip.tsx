import type { ComponentProps } from 'react';
import { StyleSheet, Text } from 'react-native';
import { SelectableBatchClothTile } from '@/Components/Rolls/SelectableBatchClothTile';
import { Shades } from '@/Theme/Themes';
import type { Label } from '@/Utilities/labels';

type Cloth = {
  id: string;
  code?: string;
  length: number;
  /** Where its label is. */
  status?: string;
  onDelete?: (cloth: Cloth) => void;
};

type Labelled = Cloth & { unifieldLabelValue: number; unifieldLabelUnitLabel: Label };

type Tile = ComponentProps<typeof SelectableBatchClothTile<Labelled>>;
type Props = Pick<Tile, 'clickBatchCloth' | 'statusBackgroundColor'> &
  Pick<Tile, 'multiMode' | 'checkedValues' | 'changeSelectedItem'> & { data?: Cloth; unit?: string };

/** A roll that was just made. */
export function CreatedClothChip({ data, unit, ...tile }: Props) {
  if (!data) return null;
  const { code = data.id, length, onDelete } = data;
  return (
    <SelectableBatchClothTile<Labelled>
      {...tile}
      data={{ ...data, unifieldLabelValue: length, unifieldLabelUnitLabel: { zh_CN: unit } }}
      deletable={!!onDelete && !tile.multiMode}
      onDelete={() => onDelete?.(data)}
      button={
        <Text numberOfLines={1} style={styles.code}>
          {code}
        </Text>
      }
    />
  );
}

const styles = StyleSheet.create({ code: { maxWidth: '100%', fontSize: 11, color: Shades.stone } });

/*
 * Turns one made roll into the tile used for selectable rolls, by adding the quantity and unit
 * under the names the tile reads and handing the selection props straight on.
 */
import type { ComponentProps } from 'react';
import { RollCode } from '@/Components/Rolls/RollCode';
import { SelectableBatchClothTile } from '@/Components/Rolls/SelectableBatchClothTile';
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
  // Leaves the place empty for a grid cell that has no roll.
  if (!data) return null;
  // Without a `code` the id is shown. Deleting needs both a handler and a tile that is not in
  // `multiMode`.
  const { code = data.id, length, onDelete } = data;
  return (
    <SelectableBatchClothTile<Labelled>
      {...tile}
      data={{ ...data, unifieldLabelValue: length, unifieldLabelUnitLabel: { zh_CN: unit } }}
      deletable={!!onDelete && !tile.multiMode}
      onDelete={() => onDelete?.(data)}
      button={<RollCode>{code}</RollCode>}
    />
  );
}

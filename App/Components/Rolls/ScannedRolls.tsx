import { memo, useCallback, useMemo } from 'react';
import type { Label } from '@/Utilities/labels';
import { ListHint } from '../Lists/ListHint';
import { PaginatedList } from '../Lists/PaginatedList';
import { SelectableBatchClothTile } from './SelectableBatchClothTile';

export type ScannedRoll = {
  id: string;
  code: string;
  unifieldLabelValue?: number | string | null;
  unifieldLabelUnitLabel: Label | null;
};

type Props = {
  /** Were there before the others. */
  given: readonly ScannedRoll[];
  scanned: readonly ScannedRoll[];
  /** Stands where there are none yet. */
  hint?: string;
  // These stay the same functions, or each code that is read would draw all tiles anew: `useNewest` sees to it.
  onOpen: (code: string) => void;
  /** Takes a scanned roll off the list, once the user has confirmed it. */
  onRemove?: (code: string) => void;
  /** Takes back one of those that were there before. */
  onTakeBack?: (code: string) => void;
};

/**
 * Rolls in the order in which they were scanned, numbered. A gun adds twenty a second to hundreds.
 *
 *   const { rolls, remove } = useCollected({ find, given });
 *   <ScannedRolls given={given} scanned={rolls} onOpen={open} onRemove={remove} />
 */
export const ScannedRolls = memo(function ScannedRolls(props: Props) {
  const { given, scanned, hint = '扫描到的布匹会列在这里', onOpen, onRemove, onTakeBack } = props;
  const rolls = useMemo(() => [...given, ...scanned], [given, scanned]);
  const drawTile = useCallback(
    (roll: ScannedRoll, index: number) => (
      <Tile
        roll={roll}
        number={index + 1}
        onOpen={onOpen}
        onRemove={index < given.length ? onTakeBack : onRemove}
      />
    ),
    [given.length, onOpen, onRemove, onTakeBack],
  );
  return (
    <PaginatedList
      data={rolls}
      itemKey="code"
      numColumns={5}
      noRefresh
      ListEmptyComponent={<ListHint>{hint}</ListHint>}
      renderItem={drawTile}
    />
  );
});

type TileProps = Pick<Props, 'onOpen' | 'onRemove'> & { roll: ScannedRoll; number: number };

const Tile = memo(function Tile({ roll, number, onOpen, onRemove }: TileProps) {
  return (
    <SelectableBatchClothTile
      data={{ ...roll, status: String(number) }}
      clickBatchCloth={() => onOpen(roll.code)}
      deletable={!!onRemove}
      onDelete={() => onRemove?.(roll.code)}
    />
  );
});

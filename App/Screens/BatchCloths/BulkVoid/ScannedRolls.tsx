import { memo, useCallback, useMemo } from 'react';
import { StyleSheet, Text } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { SelectableBatchClothTile } from '@/Components/Rolls/SelectableBatchClothTile';
import { Colors, Fonts } from '@/Theme/Themes';
import type { Label } from '@/Utilities/labels';

export type ScannedRoll = {
  id: string;
  code: string;
  unifieldLabelValue?: number | string | null;
  unifieldLabelUnitLabel?: Label | null;
};

type Props = {
  /** Were there before the others. */
  given: readonly ScannedRoll[];
  scanned: readonly ScannedRoll[];
  /** Stays the same function, or each code that is read would draw all tiles anew. */
  onOpen: (code: string) => void;
};

/** Rolls in the order in which they were scanned, numbered. A gun adds twenty a second to hundreds. */
export const ScannedRolls = memo(function ScannedRolls({ given, scanned, onOpen }: Props) {
  const rolls = useMemo(() => [...given, ...scanned], [given, scanned]);
  const drawTile = useCallback(
    (roll: ScannedRoll, index: number) => <Tile roll={roll} number={index + 1} onOpen={onOpen} />,
    [onOpen],
  );
  return (
    <PaginatedList
      data={rolls}
      itemKey="code"
      numColumns={5}
      noRefresh
      ListEmptyComponent={<Text style={styles.hint}>扫描到的布匹会列在这里</Text>}
      renderItem={drawTile}
    />
  );
});

type TileProps = { roll: ScannedRoll; number: number; onOpen: (code: string) => void };

const Tile = memo(function Tile({ roll, number, onOpen }: TileProps) {
  return (
    <SelectableBatchClothTile
      data={{ ...roll, status: String(number) }}
      clickBatchCloth={() => onOpen(roll.code)}
    />
  );
});

const styles = StyleSheet.create({
  hint: { marginTop: 80, fontSize: Fonts.size.regular, textAlign: 'center', color: Colors.label },
});

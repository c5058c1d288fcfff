/*
 * Draws one roll of the packing list with its quantity, quality status, code and, where known, vat
 * count. A count of 0 is shown too, since only a missing one hides the line.
 */
import { memo } from 'react';
import { StyleSheet, Text } from 'react-native';
import { RollCode } from '@/Components/Rolls/RollCode';
import { RollTile } from '@/Components/Rolls/RollTile';
import { Shades } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import type { PackedRoll } from './packingRules';

/**
 * The tile hands over its own code on deletion, so one function serves the whole list and memo can
 * skip tiles whose roll is unchanged.
 */
type Props = { cloth: PackedRoll; onDelete: (code: string) => void };

/** A roll that is to be packed. */
export const PackingClothTile = memo(({ cloth, onDelete }: Props) => (
  <RollTile
    roll={cloth}
    quantity={cloth.unifieldLabelValue}
    status={typeToLabel(cloth.qcStatusLabel)}
    maxWidth={90}
    height={100}
    onDelete={() => onDelete(cloth.code)}
  >
    <RollCode>{cloth.code}</RollCode>
    {cloth.dyeVat?.vatCount != null && (
      <Text numberOfLines={1} style={styles.line}>
        卷号: {cloth.dyeVat.vatCount}
      </Text>
    )}
  </RollTile>
));

const styles = StyleSheet.create({ line: { maxWidth: '100%', fontSize: 11, color: Shades.stone } });

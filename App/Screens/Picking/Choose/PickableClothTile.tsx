/*
 * Draws one roll in stock as a tile with its quality, its code and, where there is one, its
 * package number. It holds no state: the parent says whether the roll is selected and gets the
 * whole roll back at a touch. As it is memoized, unchanged props spare a redraw.
 */
import { memo } from 'react';
import { StyleSheet, Text } from 'react-native';
import { RollCode } from '@/Components/Rolls/RollCode';
import { RollTile } from '@/Components/Rolls/RollTile';
import { TileMark } from '@/Components/Rolls/TileMark';
import type { BatchClothsQuery } from '@/Data/generated/graphql';
import { Colors, Shades } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';

/** A roll as the lists of rolls in stock have it. */
export type StockRoll = BatchClothsQuery['batchCloths']['nodes'][number];

type Props = { item: StockRoll; selected: boolean; clickBatchCloth: (roll: StockRoll) => void };

/** A roll in stock that can be chosen, four in a row. */
export const PickableClothTile = memo(function PickableClothTile({ item, selected, clickBatchCloth }: Props) {
  const quality = typeToLabel(item.qcStatusLabel);
  // A missing status counts as a flaw here, since just the name 'normal' gives the light colour.
  // Selection covers this colour with amber, so on a chosen tile the text alone still tells the
  // quality.
  const color = item.qcStatusLabel?.name === 'normal' ? Colors.lightPrimary : Shades.flaw;
  return (
    <RollTile
      roll={item}
      status={selected ? `已选择 - ${quality}` : quality}
      statusBackgroundColor={selected ? '#f6bc55' : color}
      maxWidth={90}
      height={90}
      fontSize={16}
      onPress={() => clickBatchCloth(item)}
      corner={item.sample && <TileMark text="样" color="#FF952C" />}
    >
      <RollCode>{item.code}</RollCode>
      {item.packageNumber != null && (
        <Text numberOfLines={1} style={styles.line}>
          包号: {item.packageNumber}
        </Text>
      )}
    </RollTile>
  );
});

const styles = StyleSheet.create({ line: { maxWidth: '100%', fontSize: 11, color: Shades.stone } });

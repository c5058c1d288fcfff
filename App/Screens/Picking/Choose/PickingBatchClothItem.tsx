/*
 * Draws one proposed roll as a tile whose status says in words and colour whether it is selected.
 * Here the unselected tile is the one that stands out, in red, while a selected one keeps the
 * default colour of RollTile. The parent holds the choice and gets the roll at a touch.
 */
import { memo } from 'react';
import { StyleSheet, Text } from 'react-native';
import { RollCode } from '@/Components/Rolls/RollCode';
import { RollTile } from '@/Components/Rolls/RollTile';
import { TileMark } from '@/Components/Rolls/TileMark';
import type { BaseBatchClothFragment } from '@/Data/generated/graphql';
import { Colors } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';

type Props = {
  item: BaseBatchClothFragment;
  selected: boolean;
  onPress: (roll: BaseBatchClothFragment) => void;
};

/** A roll that is proposed for a shipment, four in a row. */
export const PickingBatchClothItem = memo(function PickingBatchClothItem({ item, selected, onPress }: Props) {
  // A dividedToCount of 2 puts the 剪 mark in the corner, 0 leaves it empty. The line above the
  // code needs an order with an order type.
  const { code, order, qcStatusLabel, dividedToCount } = item;
  return (
    <RollTile
      roll={item}
      status={`${selected ? '已选中' : '未选中'} - ${typeToLabel(qcStatusLabel)}`}
      statusBackgroundColor={selected ? undefined : 'red'}
      maxWidth={90}
      height={90}
      fontSize={16}
      onPress={() => onPress(item)}
      corner={dividedToCount > 0 && <TileMark text="剪" color="red" />}
    >
      {order?.orderType && (
        <Text numberOfLines={1} style={styles.order}>
          {order.orderType.name}
        </Text>
      )}
      <RollCode>{code}</RollCode>
    </RollTile>
  );
});

const styles = StyleSheet.create({
  order: { maxWidth: '100%', fontSize: 11, color: Colors.primary },
});

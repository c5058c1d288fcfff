import { StyleSheet, Text } from 'react-native';
import type { BaseBatchClothFragment } from '@/Data/generated/graphql';
import { currentRoute, navigate } from '@/Store/navigation';
import { Shades } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { RollCode } from './RollCode';
import { RollTile } from './RollTile';
import { TileMark } from './TileMark';

type Props = {
  item: BaseBatchClothFragment & { packageNumber?: number | null };
  /** Shows the roll's number in its dye vat. */
  needDyeVat?: boolean;
  /** In place of opening the roll's page. */
  onPress?: () => void;
  /** The chip of a sound roll. */
  normalColor?: string;
  height?: number;
};

/** A roll that is opened from another one stands above it. */
export function openRoll(code: string) {
  const nested = currentRoute()?.name === 'NestedBatchClothDetail';
  navigate(nested ? 'BatchClothDetail' : 'NestedBatchClothDetail', { code });
}

/** A roll in a list, four in a row: its state, what it was made for, where it is packed and whether it was cut. */
export function BatchClothListItem(props: Props) {
  const { item, needDyeVat, normalColor = Shades.tag, height = 106 } = props;
  const { code, order, dyeVat, qcStatusLabel } = item;
  const isSound = qcStatusLabel?.name === 'normal';
  const isPacked = item.children.length > 0;

  return (
    <RollTile
      roll={item}
      status={`${typeToLabel(item.stockStatusLabel)} - ${typeToLabel(qcStatusLabel)}`}
      statusBackgroundColor={isSound ? normalColor : Shades.flaw}
      maxWidth={90}
      height={height}
      fontSize={16}
      onPress={props.onPress ?? (() => openRoll(code))}
      corner={
        isPacked ? (
          <TileMark text="包" color="orange" />
        ) : (
          item.dividedToCount > 0 && <TileMark text="剪" color={isSound ? 'red' : Shades.azure} />
        )
      }
    >
      {order && (
        <Text numberOfLines={1} style={styles.order}>
          {order.orderType?.name}
        </Text>
      )}
      <RollCode style={styles.line}>{code}</RollCode>
      {isPacked ? (
        <Text numberOfLines={1} style={styles.line}>
          包号: {item.packageNumber}
        </Text>
      ) : (
        needDyeVat &&
        dyeVat?.vatCount != null && (
          <Text numberOfLines={1} style={styles.line}>
            卷号: {dyeVat.vatCount}
          </Text>
        )
      )}
    </RollTile>
  );
}

const styles = StyleSheet.create({
  order: { maxWidth: '100%', fontSize: 11, color: Shades.azure },
  line: { maxWidth: '100%', fontSize: 11, color: Shades.stone },
});

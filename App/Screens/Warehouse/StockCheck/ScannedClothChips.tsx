import { StyleSheet, Text } from 'react-native';
import { RollCode } from '@/Components/Rolls/RollCode';
import { RollTile } from '@/Components/Rolls/RollTile';
import { RollCheck } from '@/Components/Rolls/SelectableBatchClothTile';
import { useOffers } from '@/Components/useOffers';
import type { StockCheckBatchClothFragment } from '@/Data/generated/graphql';
import { given, type Press } from '@/Store/press';
import { Colors, Texts } from '@/Theme/Themes';

type Props<Roll extends StockCheckBatchClothFragment> = {
  data: Roll;
  status: string;
  /** Of the card, and of its texts. */
  backgroundColor?: string;
  color?: string;
  /** The screen asks before it does anything. */
  onDelete?: Press<(roll: Roll) => void>;
  /** What that does, for a screen reader. */
  deletes?: string;
  /** Rolls are being selected: a touch anywhere on the tile selects this one, or takes it out. */
  multiMode?: boolean;
  checkedValues?: readonly { id: string }[];
  changeSelectedItem?: (roll: Roll) => void;
};

/** A roll of a stock check. */
export function ScannedClothChips<Roll extends StockCheckBatchClothFragment>(props: Props<Roll>) {
  const { data, status, backgroundColor, color, onDelete, deletes, multiMode, checkedValues = [] } = props;
  // One that the viewer may not settle would keep all the others from it.
  const isSelectable = useOffers()(onDelete) && multiMode;
  const select = () => props.changeSelectedItem?.(data);
  const checked = checkedValues.some(({ id }) => id === data.id);
  return (
    <RollTile
      roll={data}
      status={status}
      backgroundColor={backgroundColor}
      color={color}
      maxWidth={80}
      height={80}
      onPress={isSelectable ? select : undefined}
      onDelete={onDelete && !multiMode ? given(onDelete, data) : undefined}
      deletes={deletes && `${deletes} ${data.code}`}
      question={false}
      corner={onDelete && isSelectable && <RollCheck roll={data} checked={checked} onPress={select} />}
    >
      <RollCode style={[styles.code, !!color && { color }]}>{`ID: ${data.code || data.id}`}</RollCode>
    </RollTile>
  );
}

/** Stands in the place of tiles that there are none of. */
export const NoChips = ({ children }: { children: string }) => <Text style={styles.none}>{children}</Text>;

const styles = StyleSheet.create({
  none: { ...Texts.label, marginTop: 40, textAlign: 'center' },
  // All ten digits on the narrowest terminals.
  code: { fontSize: 9, color: Colors.label },
});

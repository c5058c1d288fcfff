/*
 * Puts an inspected roll on a `RollTile`: its inspection status on the chip, then the number of
 * defects if there are some, then the caller's button. Without a roll it draws nothing.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { Shades } from '@/Theme/Themes';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { RollTile } from './RollTile';

type Inspected = {
  unifieldLabelValue: number;
  unifieldLabelUnitLabel: Label | null;
  /**
   * Only the name `defective` colours the chip; with another one the tile's default stays.
   */
  qcStatusLabel?: Label | null;
  defects: readonly unknown[];
};

type Props<Cloth extends Inspected> = {
  data?: Cloth;
  /**
   * The cross needs both this and `onDelete`, which is called only after `RollTile` has asked the
   * user.
   */
  deletable?: boolean;
  onDelete?: () => void;
  clickBatchCloth?: (cloth: Cloth) => void;
  /** At the bottom of the tile. */
  button?: ReactNode;
};

const flawed = Shades.flaw;

/** A roll with what its inspection has found. */
export function QcBatchClothTile<Cloth extends Inspected>(props: Props<Cloth>) {
  const { data, deletable = false, onDelete, clickBatchCloth, button } = props;
  if (!data) return null;
  return (
    <RollTile
      roll={data}
      status={typeToLabel(data.qcStatusLabel)}
      statusBackgroundColor={data.qcStatusLabel?.name === 'defective' ? flawed : undefined}
      onPress={clickBatchCloth && (() => clickBatchCloth(data))}
      onDelete={deletable ? onDelete : undefined}
    >
      {data.defects.length > 0 && <Text style={styles.defects}>{data.defects.length} 个瑕疵</Text>}
      {button}
    </RollTile>
  );
}

const styles = StyleSheet.create({ defects: { fontSize: 10, color: flawed } });

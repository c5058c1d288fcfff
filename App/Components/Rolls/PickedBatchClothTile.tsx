/*
 * Fills a `RollTile` for a picked roll: its list number on the chip, the vat and, if wanted, a
 * second quantity below, and a check mark in the corner while rolls are being selected. It keeps
 * no state of its own: the selection comes in through props, and presses and removals hand the
 * whole roll back to the screen.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { Colors, Shades } from '@/Theme/Themes';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { type Numeric } from '@/Utilities/numbers';
import { quantityText } from '@/Utilities/rollQuantities';
import { RollTile } from './RollTile';
import { RollCheck } from './SelectableBatchClothTile';

type Roll = {
  id: string;
  unifieldLabelValue?: Numeric;
  unifieldLabelUnitLabel: Label | null;
  secondaryLabelValue?: Numeric;
  secondaryLabelUnitLabel?: Label | null;
  dyeVat?: { vatNum?: string | null; vatCount?: number | null } | null;
  /**
   * Colours both quantities; when it is empty or null they keep their usual colours.
   */
  colorTag?: string | null;
  status?: string | null;
};

type Props<R extends Roll> = {
  data?: R | null;
  /** Its number in the list, as the screen counts. */
  index?: string | number;
  /**
   * Gives way to light yellow on a roll whose status is '新添加'.
   */
  statusBackgroundColor?: string;
  showSecondary?: boolean;
  /** The roll would be taken off with its whole package. */
  isPackage?: boolean;
  deletable?: boolean;
  onDelete?: (roll: R) => void;
  clickBatchCloth?: (roll: R) => void;
  /** Rolls are being selected. The screen keeps which. */
  multiMode?: boolean;
  /**
   * Compared by `id`, so a refetched copy of a roll still counts as checked. The tile is memoised:
   * a changed selection must come as a new array, as one altered in place goes unnoticed.
   */
  checkedValues?: readonly { id: string }[];
  changeSelectedItem?: (roll: R) => void;
  /** At the foot of the tile. */
  button?: ReactNode;
};

/** A roll that is picked for something, five in a row. */
export const PickedBatchClothTile = memo(function PickedBatchClothTile<R extends Roll>(props: Props<R>) {
  const {
    data,
    index = '',
    multiMode,
    checkedValues = [],
    deletable,
    onDelete,
    statusBackgroundColor,
  } = props;
  if (!data) return null;
  // While selecting, a press on the tile does the same as one on its check mark. If the handler
  // for the current mode is missing, the tile can't be pressed.
  const press = multiMode ? props.changeSelectedItem : props.clickBatchCloth;
  const { vatNum, vatCount } = data.dyeVat ?? {};
  // Vat '26-1' with count 3 reads '26-1 - 3', and with no count just '26-1'. A count of 0 is kept,
  // which a plain truth test would drop.
  const vat = [vatNum, vatCount].filter((part) => part != null && part !== '').join(' - ');
  return (
    <RollTile
      roll={data}
      color={data.colorTag}
      status={String(index)}
      statusBackgroundColor={
        data.status === '新添加' ? Colors.lightYellow : (statusBackgroundColor ?? Colors.lightPrimary)
      }
      onPress={press && (() => press(data))}
      onDelete={deletable ? () => onDelete?.(data) : undefined}
      question={props.isPackage ? '是否取消整包布匹配货？' : undefined}
      foot={props.button}
      corner={
        multiMode && (
          <RollCheck
            roll={data}
            checked={checkedValues.some(({ id }) => id === data.id)}
            onPress={() => props.changeSelectedItem?.(data)}
          />
        )
      }
    >
      {props.showSecondary && !!data.secondaryLabelValue && (
        <Text numberOfLines={1} style={[styles.secondary, !!data.colorTag && { color: data.colorTag }]}>
          {quantityText(data.secondaryLabelValue, typeToLabel(data.secondaryLabelUnitLabel))}
        </Text>
      )}
      {!!vat && (
        <Text numberOfLines={1} style={styles.vat}>
          {vat}
        </Text>
      )}
    </RollTile>
  );
}) as <R extends Roll>(props: Props<R>) => ReactNode;

const styles = StyleSheet.create({
  secondary: { maxWidth: '100%', fontSize: 12, fontWeight: 'bold', color: Shades.rollQuantity },
  vat: { maxWidth: '100%', fontSize: 10, color: Shades.granite },
});

import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Colors } from '@/Theme/Themes';
import type { Label } from '@/Utilities/labels';
import type { Numeric } from '@/Utilities/numbers';
import { CheckMark } from '../CheckMark';
import { Touchable } from '../Touchable';
import { RollTile } from './RollTile';

type Roll = {
  id: string;
  code?: string | null;
  /** The text of the tag, as the screen likes: the state of its quality, or a running number. */
  status?: string | null;
  unifieldLabelValue?: Numeric;
  unifieldLabelUnitLabel: Label | null;
};

type Props<R extends Roll> = {
  data?: R | null;
  statusBackgroundColor?: string;
  clickBatchCloth?: (roll: R) => void;
  deletable?: boolean;
  onDelete?: () => void;
  /** Asked before that, where the roll doesn't only leave the list. */
  question?: string;
  /** Rolls are being selected. The screen keeps which. */
  multiMode?: boolean;
  checkedValues?: readonly { id: string }[];
  changeSelectedItem?: (roll: R) => void;
  /** Under the quantity. */
  button?: ReactNode;
};

/** A roll that was scanned, picked or returned, five in a row. */
export function SelectableBatchClothTile<R extends Roll>(props: Props<R>) {
  const { data, clickBatchCloth, deletable, onDelete, multiMode, checkedValues = [] } = props;
  if (!data) return null;
  const checked = checkedValues.some(({ id }) => id === data.id);
  return (
    <RollTile
      roll={data}
      status={data.status}
      statusBackgroundColor={props.statusBackgroundColor}
      onPress={clickBatchCloth && (() => clickBatchCloth(data))}
      onDelete={deletable ? onDelete : undefined}
      question={props.question}
      corner={
        multiMode && (
          <RollCheck roll={data} checked={checked} onPress={() => props.changeSelectedItem?.(data)} />
        )
      }
    >
      {props.button}
    </RollTile>
  );
}

type Check = { roll: Pick<Roll, 'unifieldLabelValue'>; checked: boolean; onPress: () => void };

/** The box in the corner of a tile while rolls are being selected. */
export const RollCheck = ({ roll, checked, onPress }: Check) => (
  <Touchable
    role="checkbox"
    label={`选择 ${roll.unifieldLabelValue ?? ''}`}
    checked={checked}
    hitSlop={10}
    onPress={onPress}
    style={styles.check}
  >
    <CheckMark checked={checked} size={17} />
  </Touchable>
);

const styles = StyleSheet.create({
  check: { position: 'absolute', top: 2, right: 1, borderRadius: 9, backgroundColor: Colors.snow },
});

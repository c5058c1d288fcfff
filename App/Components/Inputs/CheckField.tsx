/*
 * Draws the tick box row. The on/off state lives in `useOnOff`: its value decides whether the box
 * is filled and ticked, and a press on the row calls its `turn`. The mode picks one colour for the
 * filled box, and red also reaches the label.
 */
import { StyleSheet, View } from 'react-native';
import { Colors, Shades } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { Touchable } from '../Touchable';
import { FieldLabel } from './FieldLabel';
import { FieldStyles, useRightSpace } from './FieldStyles';
import { type OnOff, useOnOff } from './useOnOff';

type Props = OnOff & {
  label?: string;
  required?: boolean;
  mode?: 'normal' | 'red';
  /** Of the box. */
  marginRight?: number;
  disable?: boolean;
};

/** A labelled tick box; the whole row turns it. `checked` only tells how it starts. */
export function CheckField(props: Props) {
  const { label, required, mode = 'normal', marginRight = 0, disable, checked, ...state } = props;
  // `??` lets a `checked` of false win over an `initialValue` of true; only null or undefined
  // falls through to `initialValue`.
  const [on, turn] = useOnOff({ ...state, initialValue: checked ?? state.initialValue });
  // Gives 20 points of padding where the field stands alone and false inside a row frame, which
  // would otherwise add its space twice.
  const rightSpace = useRightSpace();
  // Either false, which a style list ignores, or a text style, so one constant serves both as the
  // label's style and as the test for the box colour.
  const red = mode === 'red' && { color: Shades.danger };
  const color = red ? red.color : Colors.primary;
  return (
    <Touchable
      role="checkbox"
      label={label}
      checked={on}
      disabled={disable}
      onPress={turn}
      style={[FieldStyles.container, FieldStyles.field, styles.row, rightSpace]}
    >
      <FieldLabel label={label} required={required} labelStyle={red} />
      <View style={[styles.box, { marginRight }, on && { borderColor: color, backgroundColor: color }]}>
        {on && <Icon name="tick" size={16} color={Colors.snow} />}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { justifyContent: 'space-between' },
  box: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Shades.hint,
    borderRadius: 4,
  },
});

/*
 * Puts a title before a TypedInput and an icon button or a chevron behind it. Props not taken out
 * here go on to the input. A change passes through this row on its way to the parent, so that the
 * result of its check can be kept and a message shown below the line.
 */
import { type ComponentProps, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { IconButton } from '@/Components/IconButton';
import { TypedInput } from '@/Components/Inputs/TypedInput';
import type { InputResult } from '@/Components/Inputs/validateInput';
import type { IconName } from '@/Images/icons';
import { Colors, Shades } from '@/Theme/Themes';

type Props = Omit<ComponentProps<typeof TypedInput>, 'onChange'> & {
  titleSize?: number;
  titleColor?: string;
  require?: boolean;
  rightIcon?: IconName;
  rightColor?: string;
  /**
   * Receives the row's id, which is undefined if the row was given none.
   */
  onRightIconClick?: (id: unknown) => void;
  inputViewHeight?: number;
  /**
   * Replaces the input's own onChange, omitted above: the parent gets the bare error flag instead
   * of the whole result.
   */
  onChange?: (value: any, error: boolean) => void;
};

/**
 * Types whose value is picked rather than typed; they get the chevron, unless a right icon takes
 * its place.
 */
const chosen = ['image', 'date', 'picker'];

/** A labelled value of a procedure step, with what is wrong about the entered one. */
export function ProcedureFieldRow(props: Props) {
  const {
    title,
    titleSize = 14,
    titleColor = Colors.black,
    require = false,
    inputViewHeight,
    onChange,
    ...input
  } = props;
  // Read from props instead of being taken out above, so that type stays in input and reaches
  // TypedInput. The default of label counts only for the chevron.
  const { type = 'label', rightIcon, rightColor = Colors.rightArrow, onRightIconClick } = props;
  const [{ error, errorMessage }, setResult] = useState<InputResult>({ error: false });
  return (
    <View style={styles.row}>
      <View style={[styles.line, { minHeight: inputViewHeight }]}>
        {/* Drawn unseen, it keeps the titles in line. */}
        <Text style={[styles.mark, !require && { opacity: 0 }]}>*</Text>
        <Text style={[styles.title, { fontSize: titleSize, color: titleColor }]}>{title}</Text>
        <TypedInput
          {...input}
          title={title}
          touchStyle={styles.wholeRow}
          onChange={(value, result) => {
            setResult(result);
            // A wrong value is passed on as well, with true as the second argument, so the parent
            // must look at the flag before using it.
            onChange?.(value, result.error);
          }}
        />
        {rightIcon ? (
          <IconButton
            name={rightIcon}
            size={25}
            color={rightColor}
            onPress={() => onRightIconClick?.(props.id)}
          />
        ) : (
          <View style={styles.chevron}>
            {chosen.includes(type) && <Icon name="forward" size={15} color={Colors.rightArrow} />}
          </View>
        )}
      </View>
      {error && <Text style={styles.message}>{errorMessage}</Text>}
    </View>
  );
}

/**
 * The negative margins of wholeRow widen the touch area, and equal paddings put the content back
 * in place. The 19 on the right are the chevron's 15 and the gap of 4; the 125 on the left cover
 * the title's 110 and a gap of 4, which leaves 11 for the mark and its gap.
 */
const styles = StyleSheet.create({
  row: {
    paddingHorizontal: 10,
    backgroundColor: Colors.snow,
    borderBottomWidth: 1,
    borderBottomColor: Shades.rowLine,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  mark: { color: 'red' },
  title: { width: 110 },
  // A touch on the title or the chevron opens the picker, too.
  wholeRow: { marginLeft: -125, paddingLeft: 125, marginRight: -19, paddingRight: 19 },
  // Without one, too, so that the values stand in line.
  chevron: { width: 15, pointerEvents: 'none' },
  message: { paddingBottom: 6, fontSize: 12, color: 'red', textAlign: 'right' },
});

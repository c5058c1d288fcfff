/*
 * Draws one option of a picker with its mark, its texts and, where given, pictures, an action and
 * a delete button. It keeps no state: `place` decides how the row is marked, and touches go back
 * to the list through the callbacks. The action and the delete button stand outside the touchable
 * area of the option, so pressing them doesn't turn its tick.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Colors, Fonts, Metrics, Shades, Texts } from '@/Theme/Themes';
import { CheckMark } from '../CheckMark';
import { Icon } from '../Icon';
import { IconButton } from '../IconButton';
import { ImageGallery } from '../Pictures/ImageGallery';
import { TextButton } from '../TextButton';
import { Touchable } from '../Touchable';
import type { SelectOption } from './options';

/** How a ticked option is marked: at its right end, by a tick before it, or by its place in the order. */
export type Mark = 'radio' | 'tick' | 'number';

export type Action = { title: string; onPress: () => void };

type Props = {
  option: SelectOption;
  mark: Mark;
  /** Its place among the ticked ones, from 1; 0 when it isn't. */
  place: number;
  /**
   * With pictures, both the mark and the text call it, so either one turns the tick.
   */
  onPress: () => void;
  onDelete?: () => void;
  /** What else the option offers, at the right end. */
  action?: Action;
};

/**
 * Pictures split the row: the mark moves out of the `Touchable` to stand before the gallery, and
 * gets a `Pressable` of its own. That one is hidden from screen readers and the focus, since the
 * `Touchable` already carries the role and the checked state.
 */
export function PickerOption({ option, mark, place, onPress, onDelete, action }: Props) {
  const { label, extraLabel, tipLabel, images, wholeImages } = option;
  // The list adds 1 to the index among the ticked options: the first gives 1, and one that isn't
  // found gives -1 + 1 = 0.
  const checked = place > 0;
  // False for "radio", which draws its tick after the texts instead. With "number", place 3 shows
  // a 3, while place 0 falls through to the unchecked `CheckMark`.
  const before = mark !== 'radio' && (
    <View style={styles.mark}>
      {checked && mark === 'number' ? (
        <Text style={styles.number}>{place}</Text>
      ) : (
        <CheckMark checked={checked} />
      )}
    </View>
  );
  // Only "tick" colours the background of a checked row; the label changes its colour with all
  // three marks.
  return (
    <View style={[styles.row, images && styles.pictured, checked && mark === 'tick' && styles.checked]}>
      {images && (
        <>
          {before && (
            <Pressable accessible={false} focusable={false} onPress={onPress} hitSlop={12}>
              {before}
            </Pressable>
          )}
          <ImageGallery images={images} whole={wholeImages} />
        </>
      )}
      <Touchable
        role={mark === 'radio' ? 'radio' : 'checkbox'}
        checked={checked}
        onPress={onPress}
        style={styles.option}
      >
        {!images && before}
        <View style={styles.texts}>
          <Text style={[styles.label, checked && styles.checkedLabel]}>
            {label}
            {!!extraLabel && <Text style={styles.small}>{` ${extraLabel}`}</Text>}
          </Text>
          {!!tipLabel && <Text style={styles.small}>{tipLabel}</Text>}
        </View>
        {checked && mark === 'radio' && <Icon name="tick" size={20} color={Colors.primary} />}
      </Touchable>
      {action && <TextButton title={action.title} onPress={action.onPress} fontSize={Fonts.size.small} />}
      {onDelete && (
        <IconButton
          name="ios-close-circle-outline"
          label={`删除${label}`}
          size={20}
          color={Colors.steel}
          onPress={onDelete}
          style={styles.delete}
        />
      )}
    </View>
  );
}

/**
 * `mark` keeps 20 by 20 whether it holds a number or a check mark, so the texts don't move when a
 * tick is turned. The radius of 10 is half the height of `number`, which makes it round.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 15,
    backgroundColor: Colors.snow,
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.darkBorder,
  },
  pictured: { paddingVertical: 5 },
  checked: { backgroundColor: Shades.faintBlue },
  option: {
    flex: 1,
    minHeight: 50,
    paddingVertical: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
  },
  mark: { width: 20, height: 20 },
  number: {
    height: 20,
    lineHeight: 20,
    borderRadius: 10,
    overflow: 'hidden',
    fontSize: 12,
    textAlign: 'center',
    color: Colors.snow,
    backgroundColor: '#227CF8',
  },
  texts: { flex: 1, gap: 2 },
  label: Texts.large,
  checkedLabel: { color: Colors.primary },
  small: { fontSize: 12, color: Colors.description },
  delete: { width: 40, height: 40, marginRight: -10 },
});

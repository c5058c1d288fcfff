/*
 * Shows options as a group of radio buttons and reports the pressed one through `onChange`. It
 * keeps no state: the highlight is worked out at each draw from `value`, or from `initialValue`
 * while that is empty, so a press shows only once the parent passes the new value back. An effect
 * after the first draw reports the initial option to the parent.
 */
import { type ReactNode, useEffect } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { Colors, Fonts, Metrics, NewColors, Shades, Texts } from '@/Theme/Themes';
import { sameValue } from '@/Utilities/sameValue';
import { Touchable } from '../Touchable';
import { FieldLabel } from './FieldLabel';

type Props<Option extends { label: string }> = {
  data?: readonly Option[] | null;
  /** Compared as a whole: an option that differs in any of its fields is another one. */
  value?: Partial<Option> | null | false | 0 | '';
  /** Chosen while there is no `value`, and reported once so that the form holds it. */
  initialValue?: Option;
  onChange: (option: Option) => void;
  title?: string;
  required?: boolean;
  /**
   * Drawn beside the title, so it appears only when there is one.
   */
  extraTitle?: ReactNode;
  titleStyle?: StyleProp<TextStyle>;
  /** Stands where there are no options. */
  placeholder?: string;
  /**
   * Blocks presses and greys the chosen button; the report of `initialValue` at the start still
   * happens.
   */
  disabled?: boolean;
  /** Title and buttons on one line. */
  horizontal?: boolean;
  style?: StyleProp<ViewStyle>;
  /**
   * Applied last to each button, so it also wins over the colours of a chosen one.
   */
  optionStyle?: StyleProp<ViewStyle>;
  optionContainerStyle?: StyleProp<ViewStyle>;
};

/** A choice of one among a few, all of which are seen. */
export function OptionButtonsField<Option extends { label: string }>(props: Props<Option>) {
  const { data, value, initialValue, onChange, title, disabled = false, horizontal = false } = props;
  // `||` rather than `??`, because false, 0 and '' also mean that nothing is chosen yet.
  const chosen = value || initialValue;

  // The empty dependency list ties this to mounting. A parent that builds a new `initialValue`
  // object at each redraw would otherwise set off `onChange` again and again as long as it passes
  // no `value`.
  useEffect(() => {
    if (initialValue && !value) onChange(initialValue);
  }, []);

  return (
    <View role="radiogroup" aria-label={title} style={[styles.field, horizontal && styles.line, props.style]}>
      {title ? (
        <View style={[styles.title, horizontal && styles.besideButtons]}>
          <FieldLabel label={title} required={props.required} labelStyle={props.titleStyle} />
          {props.extraTitle}
        </View>
      ) : (
        <View style={styles.noTitle} />
      )}
      {data?.length ? (
        <View style={[styles.buttons, props.optionContainerStyle]}>
          {data.map((option, index) => {
            // Compares content, not identity, so a value rebuilt by the form still finds its
            // button. Two options with equal fields would both be drawn as chosen.
            const isChosen = sameValue(option, chosen);
            return (
              <Touchable
                key={index}
                role="radio"
                checked={isChosen}
                disabled={disabled}
                onPress={() => onChange(option)}
                style={[
                  styles.button,
                  isChosen && (disabled ? styles.chosenOff : styles.chosen),
                  horizontal && styles.onLine,
                  props.optionStyle,
                ]}
              >
                <Text style={[styles.text, isChosen && styles.chosenText]}>{option.label}</Text>
              </Touchable>
            );
          })}
        </View>
      ) : (
        <Text style={styles.placeholder}>{props.placeholder}</Text>
      )}
    </View>
  );
}

/**
 * A button's minimum height of 36 and its bottom margin of 10 make the 46 of `placeholder`, so the
 * field doesn't jump when a single row of options arrives. Change them together. `onLine` drops
 * that margin, which would push the buttons off centre beside the title.
 */
const styles = StyleSheet.create({
  field: { paddingLeft: 20, paddingRight: 10, backgroundColor: Colors.snow },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10 },
  title: { height: 44.5, flexDirection: 'row', alignItems: 'center', gap: 6 },
  besideButtons: { flex: 1 },
  noTitle: { height: 15 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', columnGap: 10 },
  button: {
    minWidth: 64,
    minHeight: 36,
    marginBottom: 10,
    paddingHorizontal: 16,
    paddingVertical: 6,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: Metrics.hairlineWidth,
    borderColor: Shades.control,
    backgroundColor: Shades.control,
  },
  onLine: { marginBottom: 0 },
  chosen: { borderColor: Shades.azure, backgroundColor: Shades.azure },
  chosenOff: { borderColor: NewColors.itemDesc, backgroundColor: NewColors.itemDesc },
  text: { fontSize: Fonts.size.small, color: Shades.slate },
  chosenText: { color: Colors.snow },
  // As high as a row of options, which may still be on their way.
  placeholder: { ...Texts.quiet, height: 46 },
});

import { type ComponentRef, type ReactNode, useEffect, useRef, useState } from 'react';
import {
  type KeyboardTypeOptions,
  Pressable,
  StyleSheet,
  Text,
  TextInput,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native';
import { isAndroid } from '@/Platform/platform';
import { Colors, Fonts, Shades } from '@/Theme/Themes';
import { floatNumberToFixed, numberTyped, OutOfCount, plainDigits } from '@/Utilities/numbers';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';
import { FieldLabel, type FieldLabelProps } from './FieldLabel';
import { FieldStyles, useRightSpace } from './FieldStyles';
import { useFigure } from './figures';

type Entry = string | number | null | undefined;

export type TextInputFieldProps = FieldLabelProps & {
  unit?: string;
  /** Drawn right of the label, such as a small button that fills in all that is left. */
  rightButton?: ReactNode;
  placeholder?: string;
  /** What screen readers call a field that shows no label. */
  spoken?: string;
  value?: Entry;
  initialValue?: Entry;
  /** A text that the screen puts in the place of what was typed, each time this changes. */
  fixedValue?: Entry;
  /** "numeric" refuses more than a quantity may be. A form refuses what is no number there, and under "number-pad". */
  keyboardType?: KeyboardTypeOptions;
  /** "mobile" for a phone number or another code, which is no figure; "unlimited" for one that is no quantity. */
  numericType?: 'mobile' | 'unlimited';
  multiline?: boolean;
  maxLength?: number;
  disable?: boolean;
  autoFocus?: boolean;
  /** Lets the first key replace what is proposed. */
  selectTextOnFocus?: boolean;
  onChange?: (text: string) => void;
  onChangeText?: (text: string) => void;
  onFocus?: () => void;
  onBlur?: () => void;
  /** For who listens to the keys. `areOthers` hears each text first: it may not be meant for the field. */
  keys?: { areOthers: (text: string) => boolean } & Pick<
    TextInputProps,
    'onChange' | 'onSubmitEditing' | 'submitBehavior'
  >;
  /** Draws suggestions under the field: what is touched there goes to `onChange`, and `blur` closes the keyboard. */
  renderBottomView?: (onChange: ((text: string) => void) | undefined, blur: () => void) => ReactNode;
};

const toText = (entry: Entry) => (entry == null ? '' : String(entry));

/** A labelled text or number to type. */
export function TextInputField(props: TextInputFieldProps) {
  const { label = '', unit, fixedValue, keyboardType, multiline = false, disable = false, onChange } = props;
  const input = useRef<ComponentRef<typeof TextInput>>(null);
  const [own, setOwn] = useState(props.initialValue);
  const text = toText('value' in props ? props.value : own);

  const [keyboard] = useState(keyboardType === 'number-pad' && isAndroid ? 'numeric' : keyboardType);
  const isFigure = /^num(eric|ber-pad)$/.test(keyboardType ?? '') && props.numericType !== 'mobile';
  useFigure(props.spoken ?? label, isFigure && !disable ? text : undefined);

  const change = (next: string) => {
    setOwn(next);
    onChange?.(next);
  };

  // A field that comes back on screen keeps what was typed after the last correction.
  const corrected = useRef(text ? fixedValue : undefined);
  const correct = useNewest(() => {
    if (fixedValue === corrected.current) return;
    corrected.current = fixedValue;
    if (fixedValue != null && toText(fixedValue) !== text) change(toText(fixedValue));
  });
  useEffect(correct, [fixedValue]);

  const { areOthers, ...listening } = props.keys ?? {};
  const type = (typed: string) => {
    if (areOthers?.(typed)) return;
    const clean = isFigure ? numberTyped : keyboardType && /num|pad/.test(keyboardType) && plainDigits;
    const entered = clean ? clean(typed) : typed;
    if (keyboardType === 'numeric' && !props.numericType && floatNumberToFixed(entered) > OutOfCount) {
      Toast.fail(`输入的${label || '值'}不能超过 1 亿`);
      return;
    }
    change(entered);
    props.onChangeText?.(entered);
  };

  const blur = useNewest(() => input.current?.blur());
  const stacked = multiline || label.length > 4;
  const rightSpace = useRightSpace();
  return (
    <>
      <Pressable
        // The way to the field for a finger that lands beside it; screen readers find the input itself.
        accessible={false}
        focusable={false}
        onPress={() => input.current?.focus()}
        style={[FieldStyles.field, styles.row, rightSpace, stacked && styles.stacked]}
      >
        {(!!label || props.required || !!props.rightButton) && (
          <View style={styles.label}>
            <FieldLabel {...props} label={stacked && unit ? `${label} (${unit})` : label} />
            {props.rightButton}
          </View>
        )}
        <TextInput
          ref={input}
          aria-label={props.spoken ?? (label || props.placeholder)}
          value={text}
          onChangeText={type}
          placeholder={props.placeholder}
          placeholderTextColor={Shades.hint}
          keyboardType={keyboard}
          // What can't be scrolled by typing is shown whole.
          multiline={multiline || disable}
          maxLength={props.maxLength}
          editable={!disable}
          autoFocus={props.autoFocus}
          selectTextOnFocus={props.selectTextOnFocus}
          onFocus={props.onFocus}
          onBlur={props.onBlur}
          {...listening}
          underlineColorAndroid="transparent"
          style={[
            styles.input,
            stacked || !label ? styles.under : styles.beside,
            !stacked && styles.inRow,
            !label && styles.alone,
            (multiline || disable) && styles.lines,
            disable && styles.locked,
          ]}
        />
        {!stacked && !!unit && <Text style={[styles.unit, !label && styles.remark]}>{unit}</Text>}
      </Pressable>
      {props.renderBottomView?.(onChange, blur)}
    </>
  );
}

const styles = StyleSheet.create({
  row: { marginBottom: 1, backgroundColor: Colors.snow },
  stacked: { flexDirection: 'column', alignItems: 'stretch', gap: 4 },
  label: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 10 },
  input: { padding: 0, minHeight: 32, fontSize: Fonts.size.regular, color: Colors.charcoal },
  inRow: { flex: 1, minWidth: 110 },
  alone: { minWidth: 90 },
  beside: { textAlign: 'right' },
  under: { textAlign: 'left' },
  // Grows with its text; browsers have a rule of their own for that.
  lines: { maxHeight: 130, textAlignVertical: 'top', ...({ fieldSizing: 'content' } as ViewStyle) },
  // One line stands in the middle of its row, beside its unit.
  locked: { minHeight: 0 },
  unit: { flexShrink: 0, fontSize: Fonts.size.small, color: Colors.charcoal },
  // What follows from the number may take more words than a unit.
  remark: { flexShrink: 1, textAlign: 'right' },
});

/*
 * Renders the value half of a form row and picks the control by `type`. Types that name a keyboard
 * become a text input; images, dates and pickers get their own controls, and whatever is left is
 * plain text. Texts, dates and picked options all pass through `report`, which adds the verdict of
 * `validateInput` before it calls `onChange`. The component keeps no value itself, so the caller
 * must hand back what it was told.
 */
import {
  type KeyboardTypeOptions,
  type StyleProp,
  StyleSheet,
  Text,
  TextInput,
  View,
  type ViewStyle,
} from 'react-native';
import { Colors } from '@/Theme/Themes';
import type { Time } from '@/Utilities/dates';
import { plainDigits } from '@/Utilities/numbers';
import { useNewest } from '@/Utilities/useNewest';
import { DatePicker, showDate } from '../Dates/DatePicker';
import type { DateMode } from '../Dates/DateWheel';
import { Touchable } from '../Touchable';
import { ImageSlot } from './ImageSlot';
import type { PickerPanelProps } from './PickerPanel';
import { PickerSlot } from './PickerSlot';
import { type InputResult, validateInput } from './validateInput';

type Props = Omit<PickerPanelProps, 'onChange' | 'onClick'> & {
  /** "label", "image", "date", "picker", or a text: "text", "number", "bankCard", "phone", "password", a keyboard. */
  type?: string;
  value?: Time;
  placeholder?: string;
  /**
   * The first argument depends on `type`: a string for texts, a `Date` for dates, the option's
   * value for a picker. An invalid entry arrives as well, so the caller has to look at `result`.
   */
  onChange?: (value: any, result: InputResult) => void;
  /** Rules such as "required" or "min:6". */
  validate?: readonly string[];
  /** What the field is called in messages. */
  title?: string;
  /** Stands in for the rules' own messages. */
  msg?: string;
  editable?: boolean;
  maxLength?: number;
  fontSize?: number;
  inputTextAlign?: 'left' | 'right';
  inputTextColor?: string;
  onSubmitEditing?: () => void;
  dateMode?: DateMode;
  minDate?: Time;
  imageUrls?: readonly string[];
  /**
   * Pictures come this way and not through `onChange`, so no rules are applied to them.
   */
  onImageChange?: (id: any, fileName: string, uri: string) => unknown;
  /** Handed back with a picked picture. */
  id?: unknown;
  /** A touch on the pictures adds none. */
  disable?: boolean;
  /** The style of what opens a picker, which may reach over the rest of its row. */
  touchStyle?: StyleProp<ViewStyle>;
};

/**
 * Short names of this component, looked up before the keyboards' real names.
 */
const keyboards: Record<string, KeyboardTypeOptions> = {
  text: 'default',
  password: 'default',
  number: 'numeric',
  bankCard: 'number-pad',
  phone: 'phone-pad',
};

const keyboardNames =
  'default email-address numeric phone-pad ascii-capable numbers-and-punctuation url number-pad name-phone-pad ' +
  'decimal-pad twitter web-search';

/**
 * Gives undefined for a type that names no keyboard, which is how "date" or "picker" is told from
 * a text. For example, "number" becomes "numeric", "url" stays as it is, and "image" gives
 * undefined.
 */
const keyboardOf = (type: string) =>
  keyboards[type] ?? (keyboardNames.split(' ').find((name) => name === type) as KeyboardTypeOptions);

/** The value half of a form row, of the kind that `type` names. What is entered is reported with its verdict. */
export function TypedInput(props: Props) {
  const { type = 'label', value, placeholder, title = '', msg, validate, fontSize = 14 } = props;
  const { inputTextAlign = 'right', inputTextColor = Colors.black, onChange } = props;

  // A date is written out to suit `dateMode`, and null or undefined becomes an empty text, while 0
  // stays "0".
  const text = value instanceof Date ? showDate(value, props.dateMode) : String(value ?? '');
  const look = {
    fontSize,
    textAlign: inputTextAlign,
    color: text ? inputTextColor : placeholderColor,
  };
  const report = useNewest((entered: unknown) =>
    onChange?.(entered, validateInput(entered, validate, { title, msg })),
  );
  // The read-only text for labels, dates and pickers. With an empty `text` it shows the
  // placeholder, in the placeholder's color.
  const shown = (
    <Text numberOfLines={1} style={look}>
      {text || placeholder}
    </Text>
  );

  // Must come before the switch, whose default would draw a text type as a mere label. Keyboards
  // with "num" or "pad" in their name have their text run through `plainDigits` before it is
  // checked, so "phone" does and "password" doesn't.
  if (keyboardOf(type)) {
    return (
      <View style={TypedInputStyles.inputView}>
        <TextInput
          aria-label={title || placeholder}
          value={text}
          onChangeText={(typed) => report(/num|pad/.test(keyboardOf(type)) ? plainDigits(typed) : typed)}
          placeholder={placeholder}
          placeholderTextColor={placeholderColor}
          keyboardType={keyboardOf(type)}
          secureTextEntry={type === 'password'}
          editable={props.editable}
          maxLength={props.maxLength ?? 256}
          onSubmitEditing={props.onSubmitEditing}
          underlineColorAndroid="transparent"
          style={[TypedInputStyles.itemInput, look]}
        />
      </View>
    );
  }
  switch (type) {
    case 'image':
      return (
        <ImageSlot
          label={title || '选择图片'}
          images={props.imageUrls ?? []}
          align={inputTextAlign}
          disabled={props.disable}
          style={props.touchStyle}
          onPicked={(fileName, uri) => props.onImageChange?.(props.id, fileName, uri)}
        />
      );
    // The wait of 800 ms is why a chosen date reaches the caller later than the touch on the
    // button.
    case 'date':
      return (
        <DatePicker
          title={title}
          mode={props.dateMode}
          minDate={props.minDate}
          start={value}
          // The picker has left before the screen turns to the date.
          onChange={(date) => setTimeout(report, 800, date)}
        >
          {(open) => (
            <Touchable onPress={open} style={[TypedInputStyles.inputTextView, props.touchStyle]}>
              {shown}
            </Touchable>
          )}
        </DatePicker>
      );
    // Without a `selectedValue` the shown text finds the start, since the panel compares it with
    // labels too: 工作中 finds the option whose value is "working".
    case 'picker':
      return (
        <PickerSlot
          pickerValue={props.pickerValue}
          pickerTitle={props.pickerTitle}
          pickerButton={props.pickerButton}
          selectedValue={props.selectedValue || text}
          onChange={report}
          style={props.touchStyle}
        >
          {shown}
        </PickerSlot>
      );
    // Takes "label", the default, and any type not known above.
    default:
      return <View style={TypedInputStyles.inputTextView}>{shown}</View>;
  }
}

/**
 * Declared below the component but read only when it renders, by which time the module has been
 * evaluated.
 */
const placeholderColor = Colors.lightGrey;

export const TypedInputStyles = StyleSheet.create({
  inputView: { flex: 1, height: 45, justifyContent: 'center' },
  inputTextView: { flex: 1, height: 45, justifyContent: 'center' },
  itemInput: { height: 45, padding: 0 },
});

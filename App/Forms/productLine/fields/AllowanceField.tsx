/*
 * Edits an allowance as one pair, a typed percentage and a mark that says which way it goes. The
 * props, value and onChange among them, go on to ModalInputField as they are, while formatValue
 * gives the text to show and inner draws the dialog. Both inputs there write to the same pair
 * through setValue, and each passes the other's half along, since leaving it out would drop it.
 */
import { useRef } from 'react';
import { Text, TextInput, View } from 'react-native';
import { useFigure } from '@/Components/Inputs/figures';
import { type ModalInput, ModalInputField } from '@/Components/Inputs/ModalInputField';
import { ModalInputFieldStyles } from '@/Components/Inputs/ModalInputFieldStyles';
import { OptionButtonsField } from '@/Components/Inputs/OptionButtonsField';
import { numberTyped } from '@/Utilities/numbers';
import { moreOrLessMark } from '@/Utilities/optionConstants';
import { getTextWithMark } from '@/Utilities/texts';
import type { LineValues } from '../ProductLine';

/**
 * An empty percentage is shown without mark or per cent sign, because formatValue then gives back
 * the empty value itself.
 */
type Allowance = LineValues['moreOrLessWithMark'];

type Props = {
  label?: string;
  placeholder?: string;
  /**
   * While inner gets undefined, it starts from the first entry of moreOrLessMark without a number,
   * so typing alone already yields a complete pair.
   */
  value?: Allowance;
  onChange: (value: Allowance) => void;
};

/** How much more or less than ordered may be delivered, in per cent. */
export function AllowanceField(props: Props) {
  // Lets the keyboard's submit key save the dialog.
  const dialog = useRef<ModalInput<Allowance>>(null);
  useFigure(props.label, props.value?.value);
  return (
    <ModalInputField<Allowance>
      {...props}
      ref={dialog}
      formatValue={({ value, mark }) => value && getTextWithMark(value, mark.value, '%')}
      inner={({ value: { value, mark } = { mark: moreOrLessMark[0]! }, setValue }) => (
        <>
          <View style={ModalInputFieldStyles.inputContent}>
            <TextInput
              aria-label={props.label}
              value={value}
              onChangeText={(text) => setValue({ value: numberTyped(text), mark })}
              keyboardType="numeric"
              autoFocus
              selectTextOnFocus
              onSubmitEditing={() => dialog.current?.save()}
              underlineColorAndroid="transparent"
              style={ModalInputFieldStyles.input}
            />
            <Text>%</Text>
          </View>
          <OptionButtonsField
            title="模式"
            data={moreOrLessMark}
            value={mark}
            onChange={(chosen) => setValue({ value, mark: chosen })}
            style={ModalInputFieldStyles.unitSelector.container}
            titleStyle={ModalInputFieldStyles.unitSelector.title}
            optionStyle={ModalInputFieldStyles.unitSelector.option}
            optionContainerStyle={ModalInputFieldStyles.unitSelector.optionContainer}
          />
        </>
      )}
    />
  );
}

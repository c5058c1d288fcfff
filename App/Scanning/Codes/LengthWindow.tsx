import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { InputModal } from '@/Components/Inputs/InputModal';
import { OptionButtonsField } from '@/Components/Inputs/OptionButtonsField';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { Colors, Texts } from '@/Theme/Themes';
import { lengthUnit } from '@/Utilities/optionConstants';
import { useGunInField } from '../Gun/useGunInField';
import type { Codes } from './useCodes';

type Unit = (typeof lengthUnit)[number];

type Props = PropsWithChildren<{
  visible: boolean;
  onClose: () => void;
  /** The codes of the screen below, which goes on to hear the gun. */
  codes: Pick<Codes, 'isWhole' | 'read'>;
  /** What was entered so far, in words. */
  entered?: string | false;
  length: string;
  onLength: (length: string) => void;
  /** The unit of the length, until another one is chosen. */
  unit?: string;
  chosenUnit?: Unit;
  /** Absent where the unit is settled, as by the rolls that are there already. */
  onUnit?: (unit: Unit) => void;
  /** What the first button does: the window closes then. */
  onSave: () => unknown;
  buttons: ReactNode;
}>;

/**
 * A length that is typed over a screen that scans, for a roll without a label.
 *
 *   <LengthWindow
 *     {...{ visible, onClose, codes, length, onLength, chosenUnit }}
 *     entered={`当前已退货 ${rolls.length} 匹`}
 *     unit="米"
 *     onUnit={rolls.length ? undefined : setUnit}
 *     onSave={submit}
 *     buttons={<Button title="创建并退货" busy={submitting} onPress={submit} />}
 *   />
 */
export function LengthWindow({ length, chosenUnit, onUnit, ...props }: Props) {
  const field = useGunInField(props.codes, length, props.onLength);
  return (
    <InputModal
      visible={props.visible}
      title="布匹信息"
      saveText=" "
      width={300}
      needKeyboardAware
      onSave={() => {
        props.onSave();
        props.onClose();
      }}
      onClose={props.onClose}
    >
      {!!props.entered && <Text style={styles.entered}>{props.entered}</Text>}
      <TextInputField
        {...field}
        autoFocus
        label="长度"
        unit={chosenUnit?.label ?? props.unit}
        placeholder="请输入长度"
        keyboardType="numeric"
      />
      {onUnit && <OptionButtonsField title="单位" data={lengthUnit} value={chosenUnit} onChange={onUnit} />}
      {props.children}
      <View style={styles.buttons}>{props.buttons}</View>
    </InputModal>
  );
}

const styles = StyleSheet.create({
  entered: { ...Texts.quiet, paddingHorizontal: 20, paddingVertical: 10 },
  buttons: { flexDirection: 'row', gap: 10, padding: 10, backgroundColor: Colors.snow },
});

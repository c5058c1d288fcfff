/*
 * A form field whose dialog takes either one figure or a list of rolls. What is typed and listed
 * is kept in the component's own state, apart from the form's value, and reaches the form when the
 * dialog is saved. By roll, the button and the enter key move the typed figure into the list and
 * leave the line ready for the next; by total, the enter key saves at once.
 */
import { type ComponentRef, useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, TextInput, View } from 'react-native';
import { Button } from '@/Components/Button';
import { type ModalInput, ModalInputField } from '@/Components/Inputs/ModalInputField';
import { ModalInputFieldStyles } from '@/Components/Inputs/ModalInputFieldStyles';
import type { Input } from '@/Forms/defineForm';
import { Colors, Fonts, Metrics, Texts } from '@/Theme/Themes';
import { floatNumberToFixed, numberTyped } from '@/Utilities/numbers';
import { Toast } from '@/Utilities/Toast';
import { QuantityChip } from './QuantityChip';

/** What is typed, and the rolls that have been listed. */
export type OpeningQuantity = { typed?: string; rolls: readonly string[] };

/**
 * An empty list, not undefined, so that the code below can count and spread rolls without asking.
 */
const nothing: OpeningQuantity = { rolls: [] };

/**
 * Rounds after every addition, so that remainders of binary fractions, as in 0.1 + 0.2 =
 * 0.30000000000000004, don't add up over many rolls. No rolls give 0.
 */
export const totalOf = (rolls: readonly string[]) =>
  rolls.reduce((sum, roll) => floatNumberToFixed(sum + floatNumberToFixed(roll)), 0);

/** Lists what is typed as one more roll. */
const listed = ({ typed, rolls }: OpeningQuantity): OpeningQuantity =>
  floatNumberToFixed(typed) > 0 ? { typed: '', rolls: [...rolls, typed!] } : { typed, rolls };

type Props = Input<OpeningQuantity | undefined> & {
  unit: string;
  /** The company keeps its stock roll by roll. */
  byRoll: boolean;
};

/** How much there is: one figure, or one for each roll. */
export function OpeningQuantityField({ unit, byRoll, ...input }: Props) {
  // Lets the enter key save from inside the dialog when there is one figure.
  const dialog = useRef<ModalInput<OpeningQuantity | undefined>>(null);
  const line = useRef<ComponentRef<typeof TextInput>>(null);
  const box = useRef<ComponentRef<typeof ScrollView>>(null);
  // Fifty rolls mustn't go because the dialog was closed and not saved.
  const [entered, enter] = useState<OpeningQuantity>(input.value ?? nothing);

  // By roll, a figure that is typed but not yet listed isn't part of the total.
  const shown = ({ typed, rolls }: OpeningQuantity) =>
    byRoll ? (
      <Text style={styles.shown}>
        {`${totalOf(rolls)} ${unit}`}
        <Text style={styles.count}>{` ( 共 ${rolls.length} 匹 )`}</Text>
      </Text>
    ) : (
      `${typed} ${unit}`
    );

  return (
    <ModalInputField<OpeningQuantity | undefined>
      {...input}
      ref={dialog}
      formatValue={shown}
      // Whoever saves right after typing means that roll, too.
      beforeChange={() => {
        // With '20' listed and '30' still in the line, both are saved. An empty line or a zero
        // adds nothing.
        const saved = byRoll ? listed(entered) : entered;
        // The state has to follow what is saved: the line is now empty, so opening and saving
        // again doesn't list the same roll twice.
        enter(saved);
        // Without a roll, or without a figure when counting by total, the form gets undefined and
        // not an object with nothing in it. By total a typed '0' does pass, and is left to the
        // form's own check.
        return saved.rolls.length || (!byRoll && saved.typed) ? saved : undefined;
      }}
      width={350}
      needKeyboardAware
      extraKeyboardScrollHeight={100}
      inner={() => {
        const add = () => {
          const next = listed(entered);
          // For an empty line or a zero, listed hands back the same rolls, so an unchanged length
          // means that there was nothing to add.
          if (next.rolls.length > entered.rolls.length) enter(next);
          else Toast.fail('请输入数量且数量大于 0');
          // Pressing the button can take the focus from the line; giving it back lets the next
          // roll be typed without a tap.
          line.current?.focus();
        };
        // Rolls are told apart by their place, since two can have the same quantity: of '20' and
        // '20', deleting the second leaves the first.
        return (
          <View style={styles.content}>
            {byRoll && (
              <ScrollView
                ref={box}
                // The roll that was listed last is in sight.
                onContentSizeChange={() => box.current?.scrollToEnd()}
                style={styles.box}
                contentContainerStyle={styles.rolls}
              >
                {entered.rolls.map((roll, index) => (
                  <QuantityChip
                    key={index}
                    quantity={roll}
                    unit={unit}
                    onDelete={() => enter({ ...entered, rolls: entered.rolls.toSpliced(index, 1) })}
                  />
                ))}
              </ScrollView>
            )}
            <View style={styles.row}>
              <TextInput
                ref={line}
                aria-label={input.label}
                value={entered.typed ?? ''}
                onChangeText={(typed) => enter({ ...entered, typed: numberTyped(typed) })}
                keyboardType="numeric"
                autoFocus
                submitBehavior="submit"
                // The same for browsers: the next roll is typed right after this one.
                blurOnSubmit={false}
                onSubmitEditing={() => (byRoll ? add() : dialog.current?.save())}
                underlineColorAndroid="transparent"
                style={[ModalInputFieldStyles.input, styles.input]}
              />
              <Text style={styles.unit}>{unit}</Text>
            </View>
            {byRoll && (
              <>
                <Button title="创建并提交" onPress={add} />
                <Text style={styles.total}>
                  {`共计 ${entered.rolls.length} 匹, ${totalOf(entered.rolls)} ${unit}`}
                </Text>
              </>
            )}
          </View>
        );
      }}
    />
  );
}

const styles = StyleSheet.create({
  content: { padding: 16, gap: 12, backgroundColor: Colors.snow },
  box: { height: 100, borderWidth: Metrics.hairlineWidth, borderColor: Colors.steel, borderRadius: 5 },
  rolls: { flexDirection: 'row', flexWrap: 'wrap', padding: 6 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 10 },
  input: { width: 130 },
  unit: { minWidth: 30, fontSize: Fonts.size.regular, color: Colors.charcoal },
  total: { ...Texts.quiet, textAlign: 'right' },
  shown: { flex: 1, textAlign: 'right', fontSize: Fonts.size.regular, color: Colors.charcoal },
  count: Texts.label,
});

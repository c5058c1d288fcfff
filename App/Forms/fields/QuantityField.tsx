import { type ComponentRef, useRef, useState } from 'react';
import { ScrollView, StyleSheet, Text, TextInput, View } from 'react-native';
import { Button } from '@/Components/Button';
import { useFigure } from '@/Components/Inputs/figures';
import { type ModalInput, ModalInputField } from '@/Components/Inputs/ModalInputField';
import { ModalInputFieldStyles } from '@/Components/Inputs/ModalInputFieldStyles';
import { TextButton } from '@/Components/TextButton';
import { Colors, Fonts, Metrics, Texts } from '@/Theme/Themes';
import { floatNumberToFixed, numberTyped } from '@/Utilities/numbers';
import { Toast } from '@/Utilities/Toast';
import type { Input } from '../defineForm';
import { QuantityChip } from './QuantityChip';

/** What is typed, or the rolls that have been listed. */
export type EnteredQuantity = { typed?: string; rolls: readonly string[] };

const nothing: EnteredQuantity = { rolls: [] };

export const totalOf = (rolls: readonly string[]) =>
  rolls.reduce((sum, roll) => floatNumberToFixed(sum + floatNumberToFixed(roll)), 0);

/** Lists what is typed as one more roll. */
const listed = ({ typed, rolls }: EnteredQuantity): EnteredQuantity =>
  floatNumberToFixed(typed) > 0 ? { typed: '', rolls: [...rolls, typed!] } : { typed, rolls };

type Props = Input<EnteredQuantity | undefined> & {
  unit: string;
  /** "either": the user says whether there is one figure or one for each roll, which the value then holds. */
  byRoll: boolean | 'either';
  /** What a roll makes in its second unit, such as "12 公斤". */
  converted?: (roll: string) => string | undefined;
};

/**
 * How much there is: one figure, or one for each roll.
 *
 *   render: ({ input }) => <QuantityField {...input} unit="米" byRoll="either" />
 *   send: ({ quantity: { typed, rolls } }) => (rolls.length ? { quantities: rolls.map(floatNumberToFixed) } : { quantity: typed })
 */
export function QuantityField({ unit, byRoll: way, converted, ...input }: Props) {
  const isByRoll = (value?: EnteredQuantity) => (way === 'either' ? !!value?.rolls.length : way);
  useFigure(input.label, input.value?.typed);
  const [turned, setTurned] = useState(isByRoll(input.value));
  const byRoll = way === 'either' ? turned : way;
  const dialog = useRef<ModalInput<EnteredQuantity | undefined>>(null);
  const line = useRef<ComponentRef<typeof TextInput>>(null);
  const box = useRef<ComponentRef<typeof ScrollView>>(null);
  // Fifty rolls mustn't go because the dialog was closed and not saved.
  const [entered, enter] = useState<EnteredQuantity>(input.value ?? nothing);

  const shown = ({ typed, rolls }: EnteredQuantity) =>
    isByRoll({ typed, rolls }) ? (
      <Text style={styles.shown}>
        {`${totalOf(rolls)} ${unit}`}
        <Text style={styles.count}>{` ( 共 ${rolls.length} 匹 )`}</Text>
      </Text>
    ) : (
      `${typed ?? ''} ${unit}`
    );

  return (
    <ModalInputField<EnteredQuantity | undefined>
      {...input}
      ref={dialog}
      formatValue={shown}
      // Whoever saves right after typing means that roll, too.
      beforeChange={() => {
        const saved = byRoll ? listed(entered) : { ...entered, rolls: [] };
        enter(saved);
        return saved.rolls.length || (!byRoll && saved.typed) ? saved : undefined;
      }}
      width={350}
      needKeyboardAware
      extraKeyboardScrollHeight={100}
      inner={() => {
        const add = () => {
          const next = listed(entered);
          if (next.rolls.length > entered.rolls.length) enter(next);
          else Toast.fail('请输入数量且数量大于 0');
          line.current?.focus();
        };
        const turn = () => {
          // The total is no roll. Rolls that are listed are there again when the switch was a slip.
          enter({ ...entered, typed: '' });
          setTurned(!byRoll);
          // Enter would press the switch again.
          line.current?.focus();
        };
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
                    converted={converted?.(roll)}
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
                // Another total takes the place of the one that is proposed.
                selectTextOnFocus={!byRoll}
                submitBehavior="submit"
                // The same for browsers: the next roll is typed right after this one.
                blurOnSubmit={false}
                onSubmitEditing={() => (byRoll ? add() : dialog.current?.save())}
                underlineColorAndroid="transparent"
                style={[ModalInputFieldStyles.input, styles.input]}
              />
              <Text style={styles.unit}>{unit}</Text>
            </View>
            {byRoll && <Button title="创建并提交" onPress={add} />}
            <View style={styles.foot}>
              {way === 'either' && (
                <TextButton title={byRoll ? '切换到粗码模式' : '切换到细码模式'} onPress={turn} />
              )}
              {byRoll && (
                <Text style={styles.total}>
                  {`共计 ${entered.rolls.length} 匹, ${totalOf(entered.rolls)} ${unit}`}
                </Text>
              )}
            </View>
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
  foot: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10 },
  total: {
    marginLeft: 'auto',
    ...Texts.quiet,
    textAlign: 'right',
  },
  shown: { flex: 1, textAlign: 'right', fontSize: Fonts.size.regular, color: Colors.charcoal },
  count: Texts.label,
});

/*
 * Lets a currency be picked from buttons and holds its rate beside it, both in the one value that
 * goes to the form through `onChange`. Picking the main currency sets the rate at once; picking
 * another empties it, asks the server and fills in the answer if nothing has changed meanwhile.
 * The rate can also be typed in a modal that opens from the title. Both ways go through `change`,
 * whose counter tells a late answer that it has been overtaken.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, Text } from 'react-native';
import { ModalInputField } from '@/Components/Inputs/ModalInputField';
import { OptionButtonsField } from '@/Components/Inputs/OptionButtonsField';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { Touchable } from '@/Components/Touchable';
import { currencyUnits } from '@/Data/enumQueries';
import type { CurrencyUnit } from '@/Data/generated/graphql';
import { fetchCurrencySetting } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import { latestExchangeRate } from '@/Screens/Receivables/queries';
import { Colors, Fonts } from '@/Theme/Themes';
import type { Numeric } from '@/Utilities/numbers';
import type { Input } from './defineForm';
import { FormItemWrapper } from './FormItemWrapper';
import type { Rule } from './form';
import { enumOptions } from './recordOptions';

type CurrencyAndRate = {
  /**
   * Either part may be absent: a rate can be typed before a currency is chosen, and a chosen
   * currency has no rate while its answer is awaited.
   */
  picker?: { value: string; label: string } | null;
  /** How much of the main currency one is worth. */
  text?: Numeric;
};

export const currencyRules: readonly Rule<CurrencyAndRate>[] = [
  { required: true, message: '请填写货币信息和汇率信息' },
  {
    // A rate of 0 passes here and is refused by the next rule, which has its own message. That
    // rule also refuses text that isn't a number, since `NaN > 0` is false.
    check: ({ picker, text }) => !!picker && text != null && text !== '',
    message: '请填写货币信息和汇率信息',
  },
  { check: ({ text }) => Number(text) > 0, message: '汇率不允许为 0 或为负数' },
];

/** A currency and its rate to the company's main one, which the server knows and the user may correct. */
export const CurrencyField = withData(
  [
    currencyUnits,
    fetchCurrencySetting,
    latestExchangeRate,
    props<Input<CurrencyAndRate | null | undefined>>(),
  ],
  function CurrencyField({ currencyUnits, currencySetting, latestExchangeRate, ...input }) {
    const { value, onChange } = input;
    const currencies = enumOptions(currencyUnits);
    const main = currencySetting.mainCurrencyUnit?.val;

    /** Only the last choice may still get its rate, and none once the form has gone. */
    const choices = useRef(0);
    const change = (next: CurrencyAndRate) => {
      // Typed rates count as well, so an answer that arrives after the user has corrected the rate
      // doesn't overwrite it.
      choices.current += 1;
      onChange(next);
    };
    useEffect(() => () => void (choices.current += 1), []);

    const choose = async (picker: { value: string; label: string }) => {
      // The old rate goes with the old currency, or it would stand beside the new one until the
      // answer comes, and stay there if the request fails.
      change({ picker, text: picker.value === main ? '1' : undefined });
      if (picker.value === main) return;
      // Read after `change` has raised the counter: if it went from 2 to 3, this choice is 3, and
      // any later change makes it 4, so the answer is dropped below. Read before `change`, it
      // would never match.
      const choice = choices.current;
      const currencies = { currencyUnit: picker.value as CurrencyUnit, toCurrencyUnit: main as CurrencyUnit };
      // Without an answer the rate is left to the user.
      const answer = await latestExchangeRate.ask(currencies).catch(() => undefined);
      if (!answer || choice !== choices.current) return;
      // An answer without a rate gives "0", which `currencyRules` refuses, so the user has to
      // enter one.
      change({ picker, text: String(answer.latestExchangeRate?.exchangeRate ?? 0) });
    };

    const rate = (
      <ModalInputField<CurrencyAndRate>
        label="对主货币汇率"
        value={value ?? {}}
        onChange={change}
        labelElement={
          <Touchable hitSlop={10}>
            <Text style={styles.rate}>
              {` ( 汇率: ${value?.text || '未填写'} ) `}
              <Text style={styles.link}>修改汇率</Text>
            </Text>
          </Touchable>
        }
        inner={({ value: typed, setValue }) => (
          <FormItemWrapper wrapperStyle={styles.window}>
            <TextInputField
              label="汇率"
              placeholder="请填写对主货币汇率"
              keyboardType="numeric"
              autoFocus
              value={typed?.text}
              onChange={(text) => setValue({ ...typed, text })}
            />
          </FormItemWrapper>
        )}
      />
    );
    return (
      <OptionButtonsField
        title={input.title}
        required={input.required}
        extraTitle={rate}
        data={currencies}
        value={currencies?.find((currency) => currency.value === value?.picker?.value)}
        onChange={choose}
      />
    );
  },
);

const styles = StyleSheet.create({
  rate: { fontSize: Fonts.size.small, color: Colors.description },
  link: { color: Colors.primary },
  window: { backgroundColor: Colors.snow },
});

import { useEffect, useRef } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useFigure } from '@/Components/Inputs/figures';
import { ModalInputField } from '@/Components/Inputs/ModalInputField';
import { OptionButtonsField } from '@/Components/Inputs/OptionButtonsField';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { Touchable } from '@/Components/Touchable';
import { currencyUnits } from '@/Data/enumQueries';
import type { CurrencyUnit } from '@/Data/generated/graphql';
import { fetchCurrencySetting } from '@/Data/settingQueries';
import { useData } from '@/Data/withData';
import { latestExchangeRate } from '@/Screens/Receivables/queries';
import { Colors, Texts } from '@/Theme/Themes';
import type { Numeric } from '@/Utilities/numbers';
import type { Input } from '../defineForm';
import { FormItemWrapper } from '../FormItemWrapper';
import type { Rule } from '../form';
import { enumOptions } from '../recordOptions';

type CurrencyAndRate = {
  picker?: { value: string; label: string } | null;
  /** How much of the main currency one is worth. */
  text?: Numeric;
};

const isRate = (rate: Numeric) => Number(rate) > 0;

const currencyRules: readonly Rule<CurrencyAndRate>[] = [
  { required: true, message: '请填写货币信息和汇率信息' },
  {
    check: ({ picker, text }) => !!picker && text != null && text !== '',
    message: '请填写货币信息和汇率信息',
  },
  { check: ({ text }) => isRate(text), message: '汇率不允许为 0 或为负数' },
];

/**
 * Asks what a currency is worth in the company's main one, which the user may correct. Only the last choice gets its
 * rate, and none once the form has gone; without an answer it is left to the user.
 */
function useRates() {
  const data = useData([currencyUnits, fetchCurrencySetting, latestExchangeRate], {});
  const main = data.currencySetting.mainCurrencyUnit?.val;
  const choices = useRef(0);
  const forget = () => void (choices.current += 1);
  useEffect(() => forget, []);

  const askRate = async (currency: string, take: (rate: string | undefined) => void) => {
    forget();
    take(currency === main ? '1' : undefined);
    if (currency === main) return;
    const choice = choices.current;
    const currencies = { currencyUnit: currency as CurrencyUnit, toCurrencyUnit: main as CurrencyUnit };
    const answer = await data.latestExchangeRate.ask(currencies).catch(() => undefined);
    if (answer && choice === choices.current) take(String(answer.latestExchangeRate?.exchangeRate ?? 0));
  };
  const currencies = enumOptions(data.currencyUnits);
  return { currencies, main: currencies?.find(({ value }) => value === main), askRate, forget };
}

type Option = { value: string; label: string };

/** As long as nothing is chosen, the company's main currency is. */
function useMainAtFirst(isEmpty: boolean, main: Option | undefined, choose: (main: Option) => void) {
  const start = isEmpty ? main : undefined;
  useEffect(() => {
    if (start) choose(start);
  }, [start?.value]);
}

type Held = Option | null | undefined;
type RateForm = {
  getFieldValue: (name: 'exchangeRate') => Numeric;
  setFieldsValue: (values: { currencyUnit?: Option; exchangeRate?: string }) => void;
};

/** Fills in the rate of a currency that an order or a caller has set: it leaves the rate empty. */
export function useRateOf(form: RateForm, currency: string | undefined) {
  const { currencies, main, askRate } = useRates();
  const asked = useRef<string>(null);
  const fillRate = (currency: string) => {
    asked.current = currency;
    // What is typed meanwhile stays.
    void askRate(
      currency,
      (rate) => form.getFieldValue('exchangeRate') || form.setFieldsValue({ exchangeRate: rate }),
    );
  };
  useEffect(() => {
    if (!currency || currency === asked.current || !main) return;
    if (currency !== main.value && !form.getFieldValue('exchangeRate')) fillRate(currency);
    else asked.current = currency;
  }, [currency, main]);
  return { currencies, main, fillRate };
}

type CurrencyProps = { form: RateForm; input: Input<Held>; startsEmpty?: boolean };

function CurrencyUnitField({ form, input, startsEmpty }: CurrencyProps) {
  const { currencies, main, fillRate } = useRateOf(form, input.value?.value);
  const isEmpty = !startsEmpty && !input.value?.value;
  useMainAtFirst(isEmpty, main, (currencyUnit) => form.setFieldsValue({ currencyUnit }));
  const choose = (currency: NonNullable<Held>) => {
    input.onChange(currency);
    if (currency.value === input.value?.value && form.getFieldValue('exchangeRate')) return;
    form.setFieldsValue({ exchangeRate: undefined });
    fillRate(currency.value);
  };
  const kept = input.disabled && input.value;
  return <OptionButtonsField {...input} data={kept ? [kept] : currencies} onChange={choose} />;
}

/** How the company keeps its money, as the host of a form with a chosen currency tells it. */
export type Currencies = { multiCurrency: boolean; mainCurrency?: string | null };

type Tools = { form: { getFieldValue: (name: any) => any }; getProps: (name: any) => any };

const hasSeveral = ({ getProps }: Tools): boolean => getProps('multiCurrency');

/** The currency of a record and its rate, each shown where it is asked for; the form takes `props<Currencies>()`. */
const chosen = (startsEmpty: boolean) =>
  ({
    currencyUnit: {
      name: 'currencyUnit',
      label: '货币单位',
      required: '请选择货币单位',
      showIf: hasSeveral,
      render: ({ form, input }: { form: RateForm; input: Input<Held> }) => (
        <CurrencyUnitField form={form} input={input} startsEmpty={startsEmpty} />
      ),
    },
    exchangeRate: {
      name: 'exchangeRate',
      label: '对主货币汇率',
      type: 'number',
      required: '请选择对主货币汇率',
      rules: [{ check: isRate, message: '汇率不允许为 0 或为负数' }],
      showIf: (tools: Tools) => {
        const currency: string | undefined = tools.form.getFieldValue('currencyUnit')?.value;
        return hasSeveral(tools) && (currency ? currency !== tools.getProps('mainCurrency') : startsEmpty);
      },
    },
  }) as const;

/** For a form that holds the currency and its rate apart. The company's main currency is chosen at first. */
export const currencyFields = chosen(false);

/** The same where the user has to say in which currency the money is. */
export const emptyCurrencyFields = chosen(true);

type Both = CurrencyAndRate | null | undefined;
type CurrencyForm = { setFieldsValue: (values: { currencyUnitAndExchangeRate: CurrencyAndRate }) => void };

/** For a form that holds the currency and its rate as one value. The company's main currency is chosen at first. */
export const currencyField = {
  name: 'currencyUnitAndExchangeRate',
  label: '货币单位',
  rules: currencyRules,
  render: (drawing: { form: CurrencyForm; input: Input<Both> }) => <CurrencyField {...drawing} />,
} as const;

function CurrencyField({ form, input }: { form: CurrencyForm; input: Input<Both> }) {
  const { value, onChange } = input;
  useFigure('汇率', value?.text);
  const { currencies, main, askRate, forget } = useRates();
  useMainAtFirst(!value?.picker, main, (picker) =>
    form.setFieldsValue({ currencyUnitAndExchangeRate: { picker, text: '1' } }),
  );

  const change = (next: CurrencyAndRate) => {
    forget();
    onChange(next);
  };
  const choose = (picker: { value: string; label: string }) => {
    if (picker.value !== value?.picker?.value || !value.text)
      void askRate(picker.value, (text) => onChange({ picker, text }));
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
}

const styles = StyleSheet.create({
  rate: Texts.quiet,
  link: { color: Colors.primary },
  window: { backgroundColor: Colors.snow },
});

import { TextInputField } from '@/Components/Inputs/TextInputField';
import { useDebounced } from '@/Components/useDebounced';
import type { Input } from '@/Forms/defineForm';
import type { Rule } from '@/Forms/form';

/**
 * As much of the text as is an amount: no sign, two decimals at most. Who is quick sends the text before the field has
 * put itself right.
 */
export const amountIn = (text = '') => /^(0|[1-9]\d*)(\.\d{1,2})?/.exec(text)?.[0] ?? '';

/** Who is quick must not be told that a credit was saved which is another than the one in the field. */
export const creditLineRule: Rule<string> = {
  check: (text) => Math.abs(Number(text) - Number(amountIn(text))) < 0.01,
  message: '请填写正确的信用额度',
};

/** Puts right what was typed once typing has rested. */
export function CreditLineField({ unit, ...input }: Input<string | undefined> & { unit?: string }) {
  const correct = useDebounced((text: string) => {
    if (Number.isFinite(Number(text))) input.onChange(amountIn(text));
  }, 1000);
  return (
    <TextInputField
      {...input}
      unit={unit}
      keyboardType="numeric"
      onChange={(text) => {
        input.onChange(text);
        correct(text);
      }}
    />
  );
}

import type { Rule } from '@/Forms/form';
import { debounce } from '@/Utilities/debounce';
import { isNumeric } from '@/Utilities/numbers';

/** As much of the text as is an amount: no sign, two decimals at most. */
const amountIn = (text: string) => /^(0|[1-9]\d*)(\.\d{1,2})?/.exec(text)?.[0] ?? '';

/** Who is quick must not be told that a credit was saved which is another than the one in the field. */
const isCredit: Rule<string> = {
  check: (text) => !(Math.abs(Number(text) - Number(amountIn(text))) >= 0.01),
  message: '请填写正确的信用额度',
};

type Typed = { value?: string; form: { setFieldsValue: (values: { creditLine: string }) => void } };

/** Puts right what was typed once typing has rested. */
const correct = debounce(({ value = '', form }: Typed) => {
  if (isNumeric(value)) form.setFieldsValue({ creditLine: amountIn(value) });
}, 1000);

/** How much a customer may owe. */
export const creditLineField = {
  name: 'creditLine',
  label: '信用额度',
  type: 'number',
  rules: [isCredit],
  onChange: (typed: Typed) => correct(typed),
} as const;

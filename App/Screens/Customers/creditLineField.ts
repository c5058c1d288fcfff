import type { Rule } from '@/Forms/form';

const isCredit: Rule<string> = { check: (text) => !(Number(text) < 0), message: '请填写正确的信用额度' };

/** How much a customer may owe. */
export const creditLineField = {
  name: 'creditLine',
  label: '信用额度',
  type: 'number',
  rules: [isCredit],
} as const;

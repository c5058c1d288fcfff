import { notNegative } from '@/Forms/fields/notNegative';
import { type Numeric, wholeNumber } from '@/Utilities/numbers';

/** For how long rolls are kept: the field, and how a line says it. Only whole days count. */
export const holdDaysField = {
  label: '预占天数',
  type: 'number',
  unit: '天',
  required: true,
  rules: [notNegative('预占天数')],
} as const;

export const daysText = (days: Numeric) => `${wholeNumber(days) ?? 0} 天`;

import { notNegative } from '@/Forms/fields/notNegative';
import type { Numeric } from '@/Utilities/numbers';

/** For how long rolls are kept: the field, and how a line says it. */
export const holdDaysField = {
  label: '预占天数',
  type: 'number',
  unit: '天',
  required: true,
  rules: [notNegative('预占天数')],
} as const;

export const daysText = (days: Numeric) => `${days || 0} 天`;

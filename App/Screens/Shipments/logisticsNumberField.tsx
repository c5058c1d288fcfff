import type { Input } from '@/Forms/defineForm';
import { ScanInputField } from '@/Scanning/Codes/ScanInputField';

/** The number of a parcel, typed or read off its label. */
export const logisticsNumberField = {
  name: 'logisticsNumber',
  label: '物流单号',
  placeholder: '请输入物流单号或扫码输入',
  render: ({ input }: { input: Input<string | null | undefined> }) => (
    <ScanInputField {...input} value={input.value ?? undefined} />
  ),
} as const;

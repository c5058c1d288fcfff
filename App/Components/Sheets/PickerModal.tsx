import type { Ref } from 'react';
import type { Sheet } from './BottomSheetModal';
import { WheelSheet } from './WheelSheet';
import type { WheelOption } from './wheelColumns';

type Props<Value> = {
  /** Its `show` opens the wheel. */
  ref?: Ref<Pick<Sheet, 'show'>>;
  data: readonly WheelOption<Value>[];
  value?: Value;
  title?: string;
  /** The height of the wheel. */
  contentHeight?: number;
  onSubmit: (value: Value) => void;
  onCancel?: () => void;
};

/** One of a few options, on a wheel at the bottom of the screen. */
export function PickerModal<Value>({ data, value, title = '请选择', onSubmit, ...sheet }: Props<Value>) {
  return (
    <WheelSheet
      {...sheet}
      title={title}
      wheels={{ data, cols: 1 }}
      value={[value]}
      onOk={([chosen]) => onSubmit(chosen)}
    />
  );
}

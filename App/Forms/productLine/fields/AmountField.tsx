import { type ReactNode, useRef, useState } from 'react';
import { useFigure } from '@/Components/Inputs/figures';
import { type ModalInput, ModalInputField } from '@/Components/Inputs/ModalInputField';
import { amountOf } from '../lines';
import type { Amount, ChosenVariant } from '../ProductLine';
import { AmountDialog } from './AmountDialog';

type Props = {
  label?: string;
  placeholder?: string;
  required?: boolean;
  value?: Amount;
  onChange: (value: Amount) => void;
  patterns: readonly ChosenVariant[];
  /** Stands after each number. */
  unit: string;
  /** What is left of the pattern. */
  stock?: string;
  rightButton?: ReactNode;
};

/** A number for all patterns chosen or, in detailed mode, one for each. */
export function AmountField({ value, onChange, patterns, unit, stock, ...row }: Props) {
  const dialog = useRef<ModalInput<Amount>>(null);
  // The texts of the mode that is not in use come back with it.
  const [aside, setAside] = useState<Amount>();
  const isSeveral = patterns.length > 1;
  useFigure(row.label, value);

  return (
    <ModalInputField<Amount | undefined>
      {...row}
      ref={dialog}
      value={isSeveral ? value : amountOf(value, patterns[0]?.value ?? '')}
      onChange={(amount) => onChange(amount!)}
      formatValue={(amount) => {
        const numbers = patterns.map((pattern) => amountOf(amount, pattern.value) || '—');
        return `${typeof amount === 'object' ? numbers.join(', ') : amount} ${unit}`;
      }}
      // Beside the label there is no room for the numbers of many patterns.
      filedStyle={isSeveral && typeof value === 'object' ? 'vertical' : 'horizontal'}
      extraLabel={stock}
      width={350}
      needKeyboardAware
      extraKeyboardScrollHeight={100}
      inner={({ value, setValue }) => (
        <AmountDialog
          label={row.label}
          value={value}
          onChange={setValue}
          aside={aside}
          onTurn={setAside}
          patterns={patterns}
          unit={unit}
          onDone={() => dialog.current?.save()}
        />
      )}
    />
  );
}

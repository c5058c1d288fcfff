import { useState } from 'react';
import type { QuantityUnit } from '@/Data/generated/graphql';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { lengthUnit } from '@/Utilities/optionConstants';

type Roll = { unifieldLabelUnitLabel?: Label | null };

export type LineOfRolls = {
  /** The unit of the line, as the server has it now: the seller may have changed it since the list was read. */
  unitLabel?: Label | null;
  /** As long as there is none, the unit of its rolls can be chosen. */
  hasRolls: boolean;
  firstRoll?: Roll;
};

const isLength = (unit?: string | null) => unit === 'meter' || unit === 'yard';

/** What keeps a typed length from being that of a roll. */
export function mistakeInLength(typed: string) {
  if (Number.isNaN(Number(typed))) return '长度只能填写数字';
  return floatNumberToFixed(typed) > 0 ? undefined : '请输入长度';
}

/** How long a roll of a line is, and in which unit, as typed in a `LengthWindow`. */
export function useTypedLength({ unitLabel, hasRolls, firstRoll }: LineOfRolls) {
  const [length, setLength] = useState('');
  const [chosen, setUnit] = useState<(typeof lengthUnit)[number]>();
  const hasLength = isLength(unitLabel?.name);
  const known = hasLength ? firstRoll?.unifieldLabelUnitLabel : undefined;
  const chosenUnit = hasLength
    ? (chosen ?? lengthUnit.find(({ value }) => value === known?.name))
    : undefined;
  return {
    /** No unit where it is that of the line. */
    unit: (chosenUnit?.value ?? known?.name ?? undefined) as QuantityUnit | undefined,
    /** What was typed since `sent` is the length of the next roll, and stays. */
    emptied: (sent: string) => setLength((now) => (now === sent ? '' : now)),
    /** Of the window. */
    entry: {
      length,
      onLength: setLength,
      unit: typeToLabel(known ?? unitLabel),
      chosenUnit,
      onUnit: !hasRolls && hasLength ? setUnit : undefined,
    },
  };
}
